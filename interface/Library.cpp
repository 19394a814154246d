#include "interface/Library.h"

#include "base/Debug.h"
#include "dialogs/LibraryDialogs.h"
#include "platform/texts.h"
#include "resources/LibraryResources.h"

#include <cstddef>
#include <dlfcn.h>
#include <filesystem>
#include <string>
#include <system_error>

namespace {

constexpr const char* kWindowClasses[] = {"DVGraphClass", "DVSGraphClass", "DVPieClass", "DVPGraphClass"};
/// Double clicks are told, and the left edge lies on a byte.
constexpr std::uint32_t kWindowClassStyle = 0x2008;

constexpr struct {
    const char* key;
    std::string IntlSettings::*text;
    std::size_t longest;
} kIntlTexts[] = {
    {"sThousand", &IntlSettings::sThousand, 3},
    {"sList", &IntlSettings::sList, 3},
    {"sTime", &IntlSettings::sTime, 3},
    {"sDate", &IntlSettings::sDate, 3},
    {"sDecimal", &IntlSettings::sDecimal, 3},
    {"s1159", &IntlSettings::s1159, 9},
    {"s2359", &IntlSettings::s2359, 9},
};
constexpr struct {
    const char* key;
    int IntlSettings::*number;
} kIntlNumbers[] = {
    {"iTLZero", &IntlSettings::iTLZero},
    {"iTime", &IntlSettings::iTime},
    {"iDate", &IntlSettings::iDate},
};

IntlSettings readIntlSettings()
{
    IntlSettings intl;
    for (const auto& [key, text, longest] : kIntlTexts)
        intl.*text = CutText(GetProfileString("intl", key, (intl.*text).c_str()), longest, 0);
    for (const auto& [key, number] : kIntlNumbers)
        intl.*number = GetProfileInt("intl", key, intl.*number);
    return intl;
}

/// With a slash at the end; empty when nobody knows.
std::string folderOfLibrary()
{
    Dl_info library{};
    if (!dladdr(reinterpret_cast<const void*>(&Library::get), &library) || !library.dli_fname)
        return {};
    std::error_code ignored;
    const std::string path = std::filesystem::absolute(library.dli_fname, ignored);
    return path.substr(0, path.rfind('/') + 1);
}

/// Found out while the library is loaded: the path may be a relative one, and hosts change their folder.
const std::string& libraryFolder = *new std::string(folderOfLibrary());

} // namespace

Library& Library::get()
{
    // Never destroyed: its ExitInstance runs while the process ends.
    static Library& library = []() -> Library& {
        auto* made = new Library;
        SetApp(made);
        return *made;
    }();
    return library;
}

bool Library::InitInstance()
{
    if (!GetResources())
        SetResources(&LibraryResources::instance());
    readTexts();
    for (const char* name : kWindowClasses)
        if (!RegisterClass(name, kWindowClassStyle))
            return false;
    dialogFactory() = libraryDialogs();
    intl = readIntlSettings();
    return true;
}

void Library::readTexts()
{
    constexpr int JAPANESE = 128;
    const std::string named = GetProfileString("talvordl", "texts", "");
    bool isFirst = true;
    for (const std::string& path : {named, libraryFolder + "kv932x.txt", libraryFolder + "kvres32x.txt"}) {
        TextFile texts;
        if (!texts.Load(path.c_str()))
            continue;
        if (isFirst && path.ends_with("kv932x.txt"))
            characterSet = JAPANESE;
        isFirst = false;
        LibraryResources::instance().translation.AddMissing(std::move(texts));
    }
}

int Library::ExitInstance()
{
    if (!charts.isEmpty())
        debugMessage(DebugMessage::ObjectsNotDestroyed);
    // One at a time: a chart may take others with it, and notifications find only what still lives.
    while (const auto chart = charts.removeAny())
        chart->DestroyWindow();
    for (const char* name : kWindowClasses)
        UnregisterClass(name);
    SetResources(nullptr);
    return 0;
}
