/*
 * Compares how two versions of the library draw the same trial. OtherVersion starts this program
 * again with the other libraries preloaded; there answerComparisons waits on a Unix socket and
 * forks a child for each connection. A comparison sends its trial, draws it itself as well, and
 * sets its own Outcome or Legibility against the answer. A trial travels as indices, a seed and
 * hashes of the steps left, so both processes must build the same steps from a seed. The
 * constructor has to run before the first comparison, as it sets the environment variables.
 */
#include "versions.h"

#include "Legibility.h"
#include "Verdict.h"

#include <QDataStream>
#include <QIODevice>
#include <QStringList>

#include <algorithm>
#include <csignal>
#include <cstdlib>
#include <cstring>
#include <ctime>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

namespace fs = std::filesystem;

/// Where the other version is asked: all processes find its name there.
constexpr const char* kSocketVariable = "COMPARE_SOCKET";
constexpr const char* kExpectedVariable = "COMPARE_EXPECTED";

/// All that one version makes of a trial
struct Outcome {
    Sight sight;
    QByteArray state;
    double seconds = 0; ///< of work, for a picture once all is prepared
};

// Processor time of this process alone, so waiting for others doesn't count.
double secondsOfWork()
{
    return static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
}

QByteArray stateOf(DVH chart)
{
    DVHGLOBAL block = 0;
    uint32_t size = 0;
    DVstore(chart, &block, &size);
    const QByteArray state(static_cast<const char*>(dvhost_lock(block)), static_cast<qsizetype>(size));
    dvhost_unlock(block);
    dvhost_free(block);
    return state;
}

Outcome outcomeOf(const Trial& trial)
{
    const SeenChart chart(trial.recipe);
    chart.make();
    run(trial.history, chart);
    // Sight and state are taken before renew draws once more, and the first drawing stays out of
    // the measured time.
    Outcome outcome{chart.sight(), stateOf(chart), 0};
    const double start = secondsOfWork();
    chart.renew();
    outcome.seconds = secondsOfWork() - start;
    return outcome;
}

QDataStream& operator<<(QDataStream& out, const Texts& texts)
{
    out << static_cast<quint32>(texts.size());
    for (const std::string& text : texts)
        out << QByteArray::fromStdString(text);
    return out;
}

QDataStream& operator>>(QDataStream& in, Texts& texts)
{
    quint32 count = 0;
    in >> count;
    for (QByteArray text; count > 0; --count) {
        in >> text;
        texts.push_back(text.toStdString());
    }
    return in;
}

QDataStream& operator<<(QDataStream& out, const Outcome& outcome)
{
    const auto& [settings, picture, places] = outcome.sight;
    const auto bytes =
        QByteArray::fromRawData(reinterpret_cast<const char*>(picture.constBits()), picture.sizeInBytes());
    return out << settings << picture.size() << picture.format() << bytes << places << outcome.state
               << outcome.seconds;
}

QDataStream& operator>>(QDataStream& in, Outcome& outcome)
{
    auto& [settings, picture, places] = outcome.sight;
    QSize size;
    QImage::Format format = {};
    QByteArray bytes;
    in >> settings >> size >> format >> bytes >> places >> outcome.state >> outcome.seconds;
    picture = QImage(size, format);
    // Bytes are copied only if they exactly fill the picture made from size and format; an empty
    // picture has none.
    if (picture.sizeInBytes() == bytes.size() && !bytes.isEmpty())
        std::memcpy(picture.bits(), bytes.constData(), static_cast<std::size_t>(bytes.size()));
    return in;
}

QDataStream& operator<<(QDataStream& out, const Legibility& legibility)
{
    const auto& [texts, covered, letters, plot, series] = legibility;
    // The letters go last, after their count. Reading must follow this order, not that of the
    // members.
    out << texts << covered << plot << series << static_cast<quint32>(letters.size());
    for (const auto& [text, height] : letters)
        out << QByteArray::fromStdString(text) << height;
    return out;
}

QDataStream& operator>>(QDataStream& in, Legibility& legibility)
{
    auto& [texts, covered, letters, plot, series] = legibility;
    quint32 count = 0;
    in >> texts >> covered >> plot >> series >> count;
    QByteArray text;
    for (double height = 0; count > 0; --count) {
        in >> text >> height;
        letters[text.toStdString()] = height;
    }
    return in;
}

/// Steps don't travel, but each process makes the same ones from a seed: it is enough to tell which are left.
Texts codesOf(const Steps& steps)
{
    Texts codes;
    for (const Step& step : steps)
        codes.push_back(std::to_string(std::hash<std::string>()(step.code)));
    return codes;
}

void keepOnly(const Texts& codes, Steps& steps)
{
    // The codes must be in the order of the steps, as one pass matches both: of A, B, A, C the
    // codes B, C keep the second and the fourth. The position lives outside the predicate, since
    // algorithms may copy that.
    auto next = codes.begin();
    std::erase_if(steps, [&](const Step& step) {
        const bool isLeft = next != codes.end() && codesOf({step}).front() == *next;
        next += isLeft;
        return !isLeft;
    });
}

QByteArray written(const Trial& trial)
{
    QByteArray bytes;
    // Pointers mean nothing in the other process, so comparison and kind go as indices: kVersions
    // + 1 is sent as 1.
    const auto& [kind, size, place, steps] = trial.recipe;
    QDataStream(&bytes, QIODevice::WriteOnly)
        << static_cast<qint32>(trial.comparison - kVersions) << trial.seed
        << static_cast<qint32>(kind - kKinds) << size.width << size.height << static_cast<qint32>(place)
        << codesOf(steps) << codesOf(trial.history);
    return bytes;
}

Trial trialFrom(const QByteArray& bytes)
{
    QDataStream in(bytes);
    qint32 comparison = 0, seed = 0, kind = 0, width = 0, height = 0, place = 0;
    Texts steps, history;
    in >> comparison >> seed >> kind >> width >> height >> place >> steps >> history;
    // makeTrial repeats all steps of the seed; size, place and both lists are then brought to what
    // the sender has left.
    Trial trial = makeTrial(kVersions[comparison], kKinds[kind], seed);
    trial.recipe.size = {width, height};
    trial.recipe.place = static_cast<Place>(place);
    keepOnly(steps, trial.recipe.steps);
    keepOnly(history, trial.history);
    return trial;
}

sockaddr_un address()
{
    sockaddr_un where = {};
    where.sun_family = AF_UNIX;
    // The structure starts zeroed and its last byte is spared, so the path stays terminated.
    std::strncpy(where.sun_path, std::getenv(kSocketVariable), sizeof where.sun_path - 1);
    return where;
}

void send(int connection, const QByteArray& bytes)
{
    for (qsizetype sent = 0; sent < bytes.size();) {
        const ssize_t some =
            write(connection, bytes.data() + sent, static_cast<std::size_t>(bytes.size() - sent));
        if (some <= 0)
            return;
        sent += some;
    }
}

QByteArray received(int connection)
{
    QByteArray all;
    char some[1 << 16];
    for (ssize_t count = 0; (count = read(connection, some, sizeof some)) > 0;)
        all.append(some, count);
    return all;
}

/// What the other version makes of it; nothing when it could not
template <class Answer>
std::optional<Answer> otherAnswerTo(const Trial& trial)
{
    const int connection = socket(AF_UNIX, SOCK_STREAM, 0);
    const sockaddr_un where = address();
    if (connect(connection, reinterpret_cast<const sockaddr*>(&where), sizeof where) != 0) {
        // Without a listener nothing was compared, so the run ends instead of passing as equal.
        std::fputs("The other version does not answer.\n", stdout);
        std::abort();
    }
    send(connection, written(trial));
    // The other side reads until the end of the stream, so it would wait forever without this. The
    // answer can still come back.
    shutdown(connection, SHUT_WR);
    const QByteArray answer = received(connection);
    close(connection);
    if (answer.isEmpty())
        return {};
    Answer made;
    QDataStream in(answer);
    in >> made;
    return made;
}

/// Other programs take their time, too: only what always takes longer counts.
bool isSlower(const Trial& trial, double own, double other)
{
    constexpr double noticed = 0.005, factor = 2;
    for (int again = 0; again < 5; ++again) {
        // Both limits must be exceeded: 12 ms against 4 ms goes on, 7 ms against 3 ms doesn't,
        // being less than 5 ms more. Repeats keep the own best and the other's worst time, so they
        // can clear a suspicion but not strengthen it.
        if (own < other + noticed || own < factor * other)
            return false;
        own = std::min(own, outcomeOf(trial).seconds);
        if (const auto outcome = otherAnswerTo<Outcome>(trial))
            other = std::max(other, outcome->seconds);
    }
    return true;
}

/// Differences that are known hide no others.
bool isExpected(const std::string& line)
{
    // Read once per process, so the variable must be set before the first call.
    static const QStringList expected = qEnvironmentVariable(kExpectedVariable).split(',');
    return expected.contains(QString::fromStdString(line.substr(0, line.find(':'))));
}

void leaveOut(Outcome& outcome)
{
    // Both outcomes go through here, as emptying one side alone would itself make a difference.
    std::erase_if(outcome.sight.settings, isExpected);
    std::erase_if(outcome.sight.places, isExpected);
    if (isExpected("picture"))
        outcome.sight.picture = {};
    if (isExpected("state"))
        outcome.state.clear();
}

std::optional<Difference> thisAndOther(const Trial& trial)
{
    auto other = otherAnswerTo<Outcome>(trial);
    if (!other)
        return {};
    Outcome own = outcomeOf(trial);
    leaveOut(own);
    leaveOut(*other);
    const QImage &left = own.sight.picture, &right = other->sight.picture;
    if (auto difference = compareSights(own.sight, other->sight))
        return difference;
    if (own.state != other->state) {
        // mismatch stops at the end of the shorter state: 10 bytes that begin 12 others give 10.
        const auto at = std::ranges::mismatch(own.state, other->state).in1 - own.state.begin();
        return Difference{"state, at " + std::to_string(at) + ": " + std::to_string(own.state.size()) +
                              " and " + std::to_string(other->state.size()) + " bytes",
            left, right};
    }
    // This comes last because it can draw the trial up to five more times on both sides.
    if (!isExpected("slower") && isSlower(trial, own.seconds, other->seconds))
        return Difference{"slower", left, right};
    return {};
}

/// Mostly what people make; also what only chance makes, and data by the thousand.
void anyChart(Trial& trial, Random& random)
{
    // Sorts 0 to 6 get a usual recipe and keep just the kind and place of the trial, 7 makes a
    // crowd, and the others stay as they came. Choices must depend on random alone, or the other
    // process would build different steps.
    const int sort = random.below(10);
    if (sort < 7) {
        const Place place = trial.recipe.place;
        trial.recipe = makeUsualRecipe(*trial.recipe.kind, random);
        trial.recipe.place = place;
    }
    if (sort == 7) {
        oneInACrowd(trial, random);
        trial.recipe = trial.recipe + trial.history;
        trial.history.clear();
    } else if (random.chance(40)) {
        userChoices(trial, random);
    }
    if (random.chance(10))
        trial.recipe.steps.push_back(makeOddSetting(*trial.recipe.kind, random));
}

std::optional<Difference> worseThanOther(const Trial& trial)
{
    const auto other = otherAnswerTo<Legibility>(trial);
    if (!other)
        return {};
    Texts worse = whatIsWorse(legibilityOf(trial, onScreen), *other, {1, 0.85});
    std::erase_if(worse, isExpected);
    if (worse.empty())
        return {};
    Trial seen = trial;
    // Legibility has no picture, so the first comparison is asked for one. Both share anyChart, so
    // the seed gives the same steps.
    seen.comparison = kVersions;
    const auto outcome = otherAnswerTo<Outcome>(seen);
    return Difference{
        worse.front(), outcomeOf(trial).sight.picture, outcome ? outcome->sight.picture : QImage()};
}

fs::path library(const fs::path& folder, const char* name)
{
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().filename() == name)
            return entry.path();
    std::printf("%s has no %s\n", folder.c_str(), name);
    std::exit(2);
}

} // namespace

// The order counts: trials are sent with their position in this table, and worseThanOther relies
// on the first entry.
const Comparison kVersions[2] = {
    {"versions", All, {Place::Nowhere, Place::Window}, 0, anyChart, thisAndOther,
        "/* another version shows it otherwise */"},
    {"worse", All, {Place::Nowhere, Place::Window}, 0, anyChart, worseThanOther,
        "/* in another version more can be read */"},
};

OtherVersion::OtherVersion(const fs::path& folder, const std::string& expected, const fs::path& own)
{
    setenv(kExpectedVariable, expected.c_str(), 1);
    // Libraries that are there already are not looked for elsewhere.
    const std::string libraries =
        library(folder, "libdvplatform.so.1").string() + ':' + library(folder, "libtalvordl.so.1").string();
    const fs::path socketFile = own / "versions";
    setenv(kSocketVariable, socketFile.c_str(), 1);
    const sockaddr_un where = address();
    const int listener = socket(AF_UNIX, SOCK_STREAM, 0);
    // Listening starts before the fork, so early connections queue until the other process is
    // ready.
    if (bind(listener, reinterpret_cast<const sockaddr*>(&where), sizeof where) != 0 ||
        listen(listener, 100) != 0) {
        std::perror(socketFile.c_str());
        std::exit(2);
    }
    m_process = fork();
    if (m_process == 0) {
        // The kernel ends this process with its parent, even when the destructor doesn't run.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        // Standard input stays open across exec, and answerComparisons accepts connections there.
        dup2(listener, STDIN_FILENO);
        fs::current_path(own);
        // Set only in the child, so the parent keeps its own libraries.
        setenv("LD_PRELOAD", libraries.c_str(), 1);
        execl("/proc/self/exe", "compare", "--answer", "1", nullptr);
        _exit(2);
    }
    // The child holds the listener now. Were it open here as well, connections would still queue
    // after that process died, and wait in vain.
    close(listener);
}

OtherVersion::~OtherVersion()
{
    kill(m_process, SIGKILL);
    waitpid(m_process, nullptr, 0);
}

void answerComparisons()
{
    // Children that end are cleared away by the system, as nobody waits for them.
    signal(SIGCHLD, SIG_IGN);
    beQuiet();
    for (;;) {
        const int connection = accept(STDIN_FILENO, nullptr, nullptr);
        // Each trial gets a fresh child, so one that crashes costs just its own answer: the asking
        // side then reads nothing.
        if (connection >= 0 && fork() == 0) {
            limitTime();
            QByteArray answer;
            QDataStream out(&answer, QIODevice::WriteOnly);
            const Trial trial = trialFrom(received(connection));
            // The type written must be the one that otherAnswerTo reads for this comparison, as
            // the stream doesn't name it.
            if (trial.comparison->compare == worseThanOther)
                out << legibilityOf(trial, onScreen);
            else
                out << outcomeOf(trial);
            send(connection, answer);
            // The child must end here, or it would go on accepting connections itself.
            _exit(0);
        }
        // The parent's copy has to be closed, or the asking side would never see the end of the
        // answer.
        close(connection);
    }
}
