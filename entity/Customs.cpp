/*
 * Copies settings between the stored copies in EntitySettings and the values in SettingsInForce
 * that drawing reads. Tables of member pointers tie the places of a setting together, and loops
 * over them copy in both directions, so a setting without a row is left out of both. putInForce
 * takes everything from one copy; storeInForce writes everything to the user copy but only the
 * menu settings to the primary one. Colors are kept as a color set and a monochrome set, and the
 * viewing style in force decides which of them is current.
 */
#include "entity/Customs.h"

#include <iterator>

namespace {

// One setting's three places, as pointers to members. The value type is a parameter because
// numbers and font names need pointers of different types; the generic lambdas below run over
// both.
template <class Value>
struct Copies {
    Value EntitySettings::*primary;
    Value EntitySettings::*user;
    Value SettingsInForce::*inForce;

    // Gives the member rather than its value, so that the same row serves for reading and for
    // writing.
    Value EntitySettings::*stored(CustomsCopy copy) const
    {
        return copy == CustomsCopy::User ? user : primary;
    }
};

using S = EntitySettings;
using F = SettingsInForce;

/// What popup menus change.
constexpr Copies<int> kMenuSettings[] = {
    {&S::nViewingStyle, &S::nUserViewingStyle, &F::nActiveViewingStyle},
    {&S::nFontSize, &S::nUserFontSize, &F::nActiveFontSize},
    {&S::nDataPrecision, &S::nUserDataPrecision, &F::nActiveDataPrecision},
    {&S::nDataShadows, &S::nUserDataShadows, &F::nActiveDataShadows},
    {&S::nShowAnnotations, &S::nUserShowAnnotations, &F::nActiveShowAnnotations},
    {&S::nMarkDataPoints, &S::nUserMarkDataPoints, &F::nActiveMarkDataPoints},
    {&S::nReserved3203, &S::nUserReserved3203, &F::nActiveOption3203},
};

/// What dialogs alone change. A menu item for one needs its row above: the host's copy would miss the choice.
constexpr Copies<int> kOtherSettings[] = {
    {&S::nMainTitleBold, &S::nUserMainTitleBold, &F::nActiveMainTitleBold},
    {&S::nMainTitleItalic, &S::nUserMainTitleItalic, &F::nActiveMainTitleItalic},
    {&S::nMainTitleUnderline, &S::nUserMainTitleUnderline, &F::nActiveMainTitleUnderline},
    {&S::nSubTitleBold, &S::nUserSubTitleBold, &F::nActiveSubTitleBold},
    {&S::nSubTitleItalic, &S::nUserSubTitleItalic, &F::nActiveSubTitleItalic},
    {&S::nSubTitleUnderline, &S::nUserSubTitleUnderline, &F::nActiveSubTitleUnderline},
    {&S::nLabelBold, &S::nUserLabelBold, &F::nActiveLabelBold},
    {&S::nLabelItalic, &S::nUserLabelItalic, &F::nActiveLabelItalic},
    {&S::nLabelUnderline, &S::nUserLabelUnderline, &F::nActiveLabelUnderline},
};

constexpr Copies<CString> kFonts[] = {
    {&S::szMainTitleFont, &S::szUserMainTitleFont, &F::szActiveMainTitleFont},
    {&S::szSubTitleFont, &S::szUserSubTitleFont, &F::szActiveSubTitleFont},
    {&S::szLabelFont, &S::szUserLabelFont, &F::szActiveLabelFont},
    {&S::szTableFont, &S::szUserTableFont, &F::szActiveTableFont},
};

/// One attribute in the stored copies of both color sets, and the color being drawn with.
struct ColorCopies {
    COLORREF S::*mono;
    COLORREF S::*userMono;
    COLORREF S::*color;
    COLORREF S::*userColor;
    COLORREF F::*current;
};

// A row's position is the index into both active color sets and into storedColor, so moving a row
// changes what an index means. Index 3 with mono and the user copy, for example, is
// dwUserMonoGraphForeColor.
constexpr ColorCopies kColors[] = {
    {&S::dwMonoDeskBackColor, &S::dwUserMonoDeskBackColor, &S::dwDeskBackColor, &S::dwUserDeskBackColor,
        &F::dwCurDeskBackColor},
    {&S::dwMonoDeskForeColor, &S::dwUserMonoDeskForeColor, &S::dwDeskForeColor, &S::dwUserDeskForeColor,
        &F::dwCurDeskForeColor},
    {&S::dwMonoShadowColor, &S::dwUserMonoShadowColor, &S::dwShadowColor, &S::dwUserShadowColor,
        &F::dwCurShadowColor},
    {&S::dwMonoGraphForeColor, &S::dwUserMonoGraphForeColor, &S::dwGraphForeColor, &S::dwUserGraphForeColor,
        &F::dwCurGraphForeColor},
    {&S::dwMonoGraphBackColor, &S::dwUserMonoGraphBackColor, &S::dwGraphBackColor, &S::dwUserGraphBackColor,
        &F::dwCurGraphBackColor},
    {&S::dwMonoTableForeColor, &S::dwUserMonoTableForeColor, &S::dwTableForeColor, &S::dwUserTableForeColor,
        &F::dwCurTableForeColor},
    {&S::dwMonoTableBackColor, &S::dwUserMonoTableBackColor, &S::dwTableBackColor, &S::dwUserTableBackColor,
        &F::dwCurTableBackColor},
};
static_assert(std::size(kColors) == COLOR_COUNT);
// putColorsInForce writes one element for each row, so the set must be as long as the table.
static_assert(std::size(kColors) == std::tuple_size_v<decltype(F::dwActiveColorSet)>);

} // namespace

COLORREF& storedColor(EntitySettings& settings, std::size_t color, bool mono, CustomsCopy copy)
{
    const ColorCopies& c = kColors[color];
    if (copy == CustomsCopy::User)
        return settings.*(mono ? c.userMono : c.userColor);
    return settings.*(mono ? c.mono : c.color);
}

void putInForce(const EntitySettings& settings, CustomsCopy from, SettingsInForce& inForce)
{
    const auto take = [&](const auto& table) {
        for (const auto& setting : table)
            inForce.*setting.inForce = settings.*setting.stored(from);
    };
    // The menu settings go first: they bring the viewing style that putColorsInForce reads to pick
    // the current colors.
    take(kMenuSettings);
    take(kOtherSettings);
    take(kFonts);
    putColorsInForce(settings, from, inForce);
}

void putColorsInForce(const EntitySettings& settings, CustomsCopy from, SettingsInForce& inForce)
{
    const bool user = from == CustomsCopy::User;
    for (std::size_t i = 0; i < std::size(kColors); ++i) {
        const ColorCopies& c = kColors[i];
        inForce.dwActiveMonoSet[i] = settings.*(user ? c.userMono : c.mono);
        inForce.dwActiveColorSet[i] = settings.*(user ? c.userColor : c.color);
        // Style 0 draws in color; any other number takes the monochrome set.
        inForce.*c.current =
            inForce.nActiveViewingStyle == 0 ? inForce.dwActiveColorSet[i] : inForce.dwActiveMonoSet[i];
    }
}

void storeInForce(const SettingsInForce& inForce, EntitySettings& settings, CustomsCopy to)
{
    const auto store = [&](const auto& table) {
        for (const auto& setting : table)
            settings.*setting.stored(to) = inForce.*setting.inForce;
    };
    // Kept from before the menu settings are stored, which overwrites it.
    const int marks = settings.nMarkDataPoints;
    store(kMenuSettings);
    if (to == CustomsCopy::Primary) {
        // Scientific and polar graphs leave the host's marks alone unless the command was about them.
        const bool keeps = settings.nObjectType == DVOT_SGRAPH || settings.nObjectType == DVOT_PGRAPH;
        // Marks in force that equal the user's were not changed by the command. With 0 in the
        // host's copy, 2 in the user's and 2 in force, the host's goes back to 0; with 1 in force,
        // 1 is stored.
        if (keeps && settings.nUserSetActive && inForce.nActiveMarkDataPoints == settings.nUserMarkDataPoints)
            settings.nMarkDataPoints = marks;
        return;
    }
    store(kOtherSettings);
    store(kFonts);
    // Both sets are stored whatever the viewing style, so the one not being shown is kept too.
    for (std::size_t i = 0; i < std::size(kColors); ++i) {
        settings.*kColors[i].userMono = inForce.dwActiveMonoSet[i];
        settings.*kColors[i].userColor = inForce.dwActiveColorSet[i];
    }
}
