/*
 * Holds what the whole process shares: the application object and how far its start has come, the
 * resource table, the settings and the sink for debug text. EnsureStarted runs InitInstance at the
 * first need, and StopApp takes the object away and may run its ExitInstance. Settings come from
 * two maps, where what SetProfile stored goes before what the INI file says. Help requests are
 * passed on to the host as prompts.
 */
#include "platform/app.h"

#include "platform/files.h"
#include "platform/numbers.h"
#include "platform/src/HostPrompt.h"
#include "platform/src/ProcessEnd.h"
#include "platform/work.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <string_view>
#include <thread>
#include <utility>

namespace dvp {

// What outlives its first use here is never destroyed: the application object's ExitInstance runs while the
// process ends, and may still use all of it.

// The application object

namespace {

CWinApp* application = nullptr;
enum class Start { NotYet, Failed, Done } start = Start::NotYet;
std::thread::id startedBy;

// A standard exception counts as a failed start; others pass through.
bool initialise(CWinApp& app)
{
    try {
        return app.InitInstance();
    } catch (const std::exception&) {
        return false;
    }
}

} // namespace

CWinApp::~CWinApp()
{
    // An object that has been replaced by a later RegisterApp must not unregister its successor.
    if (application == this)
        application = nullptr;
}

void RegisterApp(CWinApp* app)
{
    application = app;
    start = Start::NotYet;
}

bool EnsureStarted()
{
    // Once tried, the outcome stays until RegisterApp resets it. Without an application nothing is
    // tried, so one registered later can still start.
    if (start != Start::NotYet || !application)
        return start == Start::Done;
    start = Start::Done; // for what InitInstance itself calls
    startedBy = std::this_thread::get_id();
    if (!initialise(*application)) {
        // `start` still says Done here, so ExitInstance runs after a failed InitInstance too.
        StopApp();
        start = Start::Failed;
    }
    return start == Start::Done;
}

void StopApp()
{
    // Taken away first: if ExitInstance leads back here, the second call finds no object and does
    // not run it again.
    CWinApp* const app = std::exchange(application, nullptr);
    // Another thread may end the process while this one draws.
    const bool isInUse = ProcessEnds() && std::this_thread::get_id() != startedBy;
    if (std::exchange(start, Start::Failed) == Start::Done && app && !isInUse)
        app->ExitInstance();
}

// Resources

namespace {

const Resources* resources = nullptr;

} // namespace

Resources::~Resources() = default;

void SetResources(const Resources* all)
{
    // Only the pointer is kept, so the table must outlive its use.
    resources = all;
}

const Resources* GetResources()
{
    return resources;
}

// An unknown id gives an empty text, as does a missing table.
std::string LoadString(int id)
{
    const char* text = resources ? resources->text(id) : nullptr;
    return text ? text : "";
}

// Settings

namespace {

/// Sections and keys are the same in any case.
struct SettingName {
    std::string section, key;

    SettingName(std::string_view s, std::string_view k) : section(lower(s)), key(lower(k)) {}
    // Orders the map by section, then key, both already in lower case.
    auto operator<=>(const SettingName&) const = default;

private:
    static std::string lower(std::string_view text)
    {
        std::string result(text);
        // Only A to Z change, whatever the locale; bytes of other letters stay as they are.
        std::transform(result.begin(), result.end(), result.begin(),
            [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; });
        return result;
    }
};
using Settings = std::map<SettingName, std::string>;

std::string_view trimmed(std::string_view text)
{
    // With '\r' among the blanks, lines that end in "\r\n" read like those that end in "\n".
    constexpr std::string_view blanks = " \t\r";
    const std::size_t first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos)
        return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

/// Quotes keep the blanks at the ends of a value.
std::string_view unquoted(std::string_view text)
{
    const bool quoted =
        text.size() >= 2 && (text.front() == '"' || text.front() == '\'') && text.front() == text.back();
    return quoted ? text.substr(1, text.size() - 2) : text;
}

std::string contents(const char* path)
{
    constexpr std::uint64_t kMost = 1 << 20;
    CFile file;
    // A file beyond 1 MiB counts as empty, not as cut off.
    if (!file.OpenForReading(path) || file.GetLength() > kMost)
        return {};
    std::string text(file.GetLength(), '\0');
    text.resize(file.Read(text.data(), text.size()));
    return text;
}

Settings readSettings(const char* path)
{
    Settings settings;
    std::string section;
    const std::string text = path ? contents(path) : std::string();
    for (std::string_view rest = text; !rest.empty();) {
        // The last line may lack its '\n'. For "a=1" `end` becomes 3, and the prefix removed below
        // is min(4, 3), which empties `rest` and ends the loop.
        const std::size_t end = std::min(rest.find('\n'), rest.size());
        const std::string_view line = trimmed(rest.substr(0, end));
        rest.remove_prefix(std::min(end + 1, rest.size()));

        // The first '=' divides, so `Pen = "a=b"` gives the key Pen and the value a=b. Section
        // lines are tested first and may contain one. Of equal names the first in the file wins,
        // as try_emplace keeps what is there.
        const std::size_t equals = line.find('=');
        if (line.starts_with('[') && line.ends_with(']'))
            section = trimmed(line.substr(1, line.size() - 2));
        else if (!line.starts_with(';') && !line.starts_with('#') && equals != std::string_view::npos)
            settings.try_emplace(
                {section, trimmed(line.substr(0, equals))}, unquoted(trimmed(line.substr(equals + 1))));
    }
    return settings;
}

Settings& hostSettings()
{
    static Settings& all = *new Settings;
    return all;
}

const std::string* findSetting(const char* section, const char* key)
{
    // Read at the first lookup and then kept; later changes to the file or the variable have no
    // effect.
    static const Settings& fromFile = *new Settings(readSettings(std::getenv("DVPLATFORM_INI")));
    if (!section || !key)
        return nullptr;
    const SettingName name(section, key);
    for (const Settings* settings : {static_cast<const Settings*>(&hostSettings()), &fromFile})
        if (const auto found = settings->find(name); found != settings->end())
            return &found->second;
    return nullptr;
}

} // namespace

std::string GetProfileString(const char* section, const char* key, const char* fallback)
{
    const std::string* value = findSetting(section, key);
    return value ? *value : fallback ? fallback : "";
}

int GetProfileInt(const char* section, const char* key, int fallback)
{
    // A value that is present never yields the fallback, even if it is no number; ParseNumber
    // decides what it means.
    const std::string* value = findSetting(section, key);
    return value ? ToInt(ParseNumber(*value)) : fallback;
}

void SetProfile(const char* section, const char* key, const char* value)
{
    if (!section || !key)
        return;
    // A null value removes only the host's entry, so one from the file shows through again.
    if (value)
        hostSettings().insert_or_assign({section, key}, value);
    else
        hostSettings().erase({section, key});
}

// Messages to the host

namespace {

std::function<void(const char*)>& debugSink()
{
    static auto& sink = *new std::function<void(const char*)>;
    return sink;
}

} // namespace

void OutputDebugString(const char* text)
{
    if (!text || AtWork::isTooLate())
        return;
    // A copy: the sink may set another one.
    if (const auto sink = debugSink())
        sink(text);
    else
        std::fputs(text, stderr);
}

void SetDebugSink(std::function<void(const char*)> sink)
{
    debugSink() = std::move(sink);
}

void WinHelp(HWND owner, const char* file, int context)
{
    dvhost_prompt prompt = {};
    prompt.kind = DVHOST_PROMPT_HELP;
    prompt.owner = owner;
    prompt.text = file ? file : "";
    prompt.caption = "";
    prompt.context = context;
    AskHost(prompt);
}

} // namespace dvp
