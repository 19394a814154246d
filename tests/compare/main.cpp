// Makes charts at random and compares pictures that must be equal. Differences are written down as the
// shortest program that shows them.

#include "Verdict.h"
#include "versions.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <malloc.h>
#include <map>
#include <sys/wait.h>
#include <unistd.h>

namespace {

namespace fs = std::filesystem;

constexpr const char* USAGE = R"(compare [OPTION VALUE]...
  --kind      graph, sgraph, pgraph, pie or 3d; else all
  --only      one comparison; else all
  --tested    1: only comparisons without known differences
  --charts    how many for each kind and comparison: 100
  --first     the first seed: 1
  --jobs      processes: 4
  --with      where another version is installed: instead, its charts are compared with those of this one;
              with --only worse only by what can be read in them
  --expected  what is known to differ between them, as "state,setting 3095,hot spot"
  --out       folder for programs and pictures that show differences: talvordl-differences among the temporary files
)";

struct Options {
    std::map<std::string, std::string> values = {{"--kind", ""}, {"--only", ""}, {"--tested", "0"},
        {"--charts", "100"}, {"--first", "1"}, {"--jobs", "4"}, {"--with", ""}, {"--out", ""},
        {"--expected", ""}, {"--answer", ""}};
    bool read(int count, char** arguments)
    {
        for (int i = 1; i < count; i += 2) {
            const auto found = values.find(arguments[i]);
            if (found == values.end() || i + 1 == count)
                return false;
            found->second = arguments[i + 1];
        }
        return true;
    }
    int number(const char* name) const { return std::atoi(values.at(name).c_str()); }
    bool has(const char* name) const { return !values.at(name).empty(); }
    bool allows(const char* name, const char* value) const
    {
        return values.at(name).empty() || values.at(name) == value;
    }
};

/// What the differences of one cause have in common: mostly the last steps that it takes.
std::string groupOf(const Trial& trial, const std::string& sort)
{
    std::string name = std::string(trial.comparison->name) + '-' + trial.recipe.kind->name + '-' + sort;
    for (const Steps* steps : {&trial.history, &trial.recipe.steps}) {
        const auto last = std::find_if(
            steps->rbegin(), steps->rend(), [](const Step& step) { return step.name != "data"; });
        if (last != steps->rend())
            name += '-' + last->name.substr(last->name.starts_with("DVP_") ? 4 : 0);
    }
    for (char& c : name)
        c = std::strchr(" /,:", c) ? '_' : c;
    return name.substr(0, 150);
}

/// The first of a group is written down whole, others are counted.
void report(const Trial& found, const fs::path& folder)
{
    const std::string sort = sortOf(verdict(found));
    // A chart that differs only after others is worth a look, too: they share more than they should. For one
    // that never ends, each step left out would take as long again.
    const Trial trial = sort.empty() || sort == kNeverEnds ? found : shortened(found, sort);
    const fs::path file = folder / groupOf(trial, sort.empty() ? "only after others" : sort);
    const int made = open((file.string() + ".c").c_str(), O_CREAT | O_EXCL | O_WRONLY, 0644);
    std::ofstream(file.string() + ".seeds", std::ios::app) << found.seed << '\n';
    if (made < 0)
        return;
    close(made);
    const std::string text = std::string("/* ") + trial.comparison->name + ", seed " +
                             std::to_string(found.seed) + "\n   " + verdict(trial, file.string()) + " */\n" +
                             codeOf(trial);
    std::ofstream(file.string() + ".c")
        << "#include <dvhost.h>\n#include <dvmsg.h>\n#include <talvordl.h>\n\n"
        << text;
    std::printf("%s\n", text.c_str());
    std::fflush(stdout);
}

void addTrials(int seed, const Options& options, std::vector<Trial>& trials)
{
    for (const Kind& kind : kKinds)
        for (const Comparison& comparison : options.has("--with") ? std::span(kVersions) : comparisons()) {
            const unsigned kinds = options.number("--tested") ? comparison.tested : comparison.kinds;
            if (kinds & kind.set && options.allows("--kind", kind.name) &&
                options.allows("--only", comparison.name))
                trials.push_back(makeTrial(comparison, kind, seed));
        }
}

/// Charts wait until a disk has their files.
fs::path ownFolder()
{
    const fs::path memory = "/dev/shm"; // containers share it, and have processes of the same number
    std::string own = (fs::exists(memory) ? memory : fs::temp_directory_path()) / "compare-XXXXXX";
    if (!mkdtemp(own.data())) {
        std::perror(own.c_str());
        std::exit(2);
    }
    return own;
}

/// The processes that draw are started from here, and find fonts loaded. No window here: it would start
/// threads, which they wouldn't have.
void drawFirstCharts()
{
    for (const Kind& kind : kKinds) {
        Random random(0);
        const Recipe recipe = makeRecipe(kind, random);
        SeenChart(recipe).make();
    }
}

/// Each worker takes every so many-th seed.
void work(const Options& options, int worker, const fs::path& folder)
{
    const fs::path own = ownFolder();
    fs::current_path(own);
    setenv("TMPDIR", own.c_str(), 1);
    drawFirstCharts();
    const int first = options.number("--first"), jobs = options.number("--jobs");
    for (int seed = first + worker; seed < first + options.number("--charts");) {
        std::vector<Trial> trials;
        constexpr std::size_t sharingProcess = 100; // starting one takes as long as some charts
        for (; trials.size() < sharingProcess && seed < first + options.number("--charts"); seed += jobs)
            addTrials(seed, options, trials);
        for (std::size_t at = 0; (at += equalOnes(std::span(trials).subspan(at))) < trials.size(); ++at)
            report(trials[at], folder);
    }
    fs::remove_all(own);
}

/// Takes away what an earlier run left.
void clear(const fs::path& folder)
{
    std::vector<fs::path> old;
    for (const auto& entry : fs::directory_iterator(folder))
        if (const fs::path type = entry.path().extension();
            type == ".c" || type == ".png" || type == ".seeds")
            old.push_back(entry.path());
    for (const fs::path& file : old)
        fs::remove(file);
}

/// Says how often each group was found. True when there is none.
bool summary(const fs::path& folder)
{
    std::multimap<std::ptrdiff_t, std::string> groups;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".seeds") {
            std::ifstream seeds(entry.path());
            groups.emplace(
                -std::count(std::istreambuf_iterator<char>(seeds), {}, '\n'), entry.path().stem().string());
        }
    for (const auto& [count, name] : groups)
        std::printf("%6td x %s\n", -count, name.c_str());
    return groups.empty();
}

} // namespace

int main(int count, char** arguments)
{
    Options options;
    if (!options.read(count, arguments)) {
        std::fputs(USAGE, stderr);
        return 2;
    }
    setenv("QT_QPA_PLATFORM", "offscreen", 0);
    setenv("DVPLATFORM_ATTENDED", "1", 0);
    // Pictures take the memory of those before: new pages would take as long as drawing.
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    if (options.has("--answer")) {
        drawFirstCharts();
        answerComparisons();
    }
    const std::string& out = options.values["--out"];
    const fs::path folder =
        out.empty() ? fs::temp_directory_path() / "talvordl-differences" : fs::absolute(out);
    fs::create_directories(folder);
    clear(folder);
    const fs::path own = ownFolder();
    std::optional<OtherVersion> other;
    if (options.has("--with"))
        other.emplace(options.values["--with"], options.values["--expected"], own);
    std::vector<pid_t> workers;
    for (int worker = 0; worker < options.number("--jobs"); ++worker)
        if (workers.push_back(fork()); workers.back() == 0) {
            work(options, worker, folder);
            std::_Exit(0);
        }
    bool isComplete = true;
    for (const pid_t worker : workers) {
        int status = 0;
        waitpid(worker, &status, 0);
        isComplete &= status == 0;
    }
    other.reset();
    fs::remove_all(own);
    if (!isComplete)
        std::puts("A process has ended before its charts were made.");
    return summary(folder) && isComplete ? 0 : 1;
}
