#include "entity/ChartMenu.h"

#include "entity/Customs.h"
#include "entity/HostMenuItems.h"
#include "entity/RBaseEnt.h"
#include "platform/app.h"

#include <algorithm>
#include <utility>

namespace {

using C = RBaseEnt;
using S = EntitySettings;

constexpr int GRAYED = 2;

/// Choosing the value in force again draws everything anew; the color and font dialogs make use of it.
template <auto Field>
constexpr MenuSetting redrawingChoiceOf(int zeroCommand)
{
    MenuSetting setting = choiceOf<Field>(zeroCommand);
    setting.choose = [](C& chart, int value) {
        chart.*Field = value;
        return true;
    };
    return setting;
}

constexpr MenuSetting kViewingStyle = redrawingChoiceOf<&C::nActiveViewingStyle>(52999);
constexpr MenuSetting kDataShadows = redrawingChoiceOf<&C::nActiveDataShadows>(53095);
/// Classes beyond the smallest one come from layouts that had to make room.
constexpr MenuSetting kFontSize = {53002, [](const C& chart) { return std::min(chart.nActiveFontSize, 2); },
    choiceOf<&C::nActiveFontSize>(0).choose};
constexpr MenuSetting kPrecision = choiceOf<&C::nActiveDataPrecision>(53098);
constexpr MenuSetting kBorderStyle = choiceOf<&C::nBorderStyle>(53119);
constexpr MenuSetting kFixedFonts = switchOf<&C::nFixedFonts>(53127);
constexpr MenuSetting kAnnotations = switchOf<&C::nActiveShowAnnotations>(53065);
constexpr MenuSetting kTableAnnotations = switchOf<&C::nShowTableAnnotations>(54144);
constexpr MenuSetting kLegendShown = switchOf<&C::nLegendShown>(53128);

/// Styles come in the host's colors; from there they are stored where the user's choices go.
void applyStyle(C& chart, int style)
{
    chart.ApplyQuickStyle(style);
    PutColorsInForce(chart, CustomsCopy::Primary, chart);
}

constexpr MenuSetting kQuickStyle = {53128, [](const C& chart) { return chart.nActiveQuickStyle; },
    [](C& chart, int style) {
        applyStyle(chart, style);
        return true;
    }};
constexpr MenuSetting kBitmapStyles = {53140,
    [](const C& chart) -> int { return isSet<&C::nBitmapsAndGradients>(chart); },
    [](C& chart, int) {
        chart.nBitmapsAndGradients = !chart.nBitmapsAndGradients;
        applyStyle(chart, chart.nActiveQuickStyle);
        return true;
    }};

/// Hidden counts as the place before the first one.
constexpr int HIDDEN_LEGEND = -1;
constexpr MenuSetting kLegendPlace = {53107,
    [](const C& chart) {
        return chart.nLegendShownItem && !chart.nLegendShown ? HIDDEN_LEGEND : chart.nLegendLocation;
    },
    [](C& chart, int place) {
        if (place == HIDDEN_LEGEND)
            return std::exchange(chart.nLegendShown, 0) != 0;
        chart.nLegendLocation = place;
        if (chart.nLegendShownItem)
            chart.nLegendShown = 1;
        return true;
    }};

constexpr MenuItem SEPARATOR;

constexpr MenuItem kViewingStyles[] = {
    {52999, 61989, {}, &kViewingStyle},
    {53000, 61990, {}, &kViewingStyle},
    {53001, 61991, {}, &kViewingStyle, isSet<&C::bMonoSymbolsOffered>},
    SEPARATOR,
    {53141, 62243, &S::nBitmapsAndGradientsItem, &kBitmapStyles, isSet<&C::nQuickStylesItem>},
    SEPARATOR,
    {53129, 62228, &S::nQuickStylesItem, &kQuickStyle},
    {53130, 62229, &S::nQuickStylesItem, &kQuickStyle},
    {53131, 62230, &S::nQuickStylesItem, &kQuickStyle},
    {53132, 62231, &S::nQuickStylesItem, &kQuickStyle},
    {53133, 62232, &S::nQuickStylesItem, &kQuickStyle},
    {53134, 62233, &S::nQuickStylesItem, &kQuickStyle},
    {53135, 62234, &S::nQuickStylesItem, &kQuickStyle},
    {53136, 62235, &S::nQuickStylesItem, &kQuickStyle},
    {53137, 62236, &S::nQuickStylesItem, &kQuickStyle},
    {53138, 62237, &S::nQuickStylesItem, &kQuickStyle},
    {53139, 62238, &S::nQuickStylesItem, &kQuickStyle},
    {53140, 62239, &S::nQuickStylesItem, &kQuickStyle},
};

constexpr MenuItem kFontSizes[] = {
    {53127, 62218, &S::nFixedFontsItem, &kFixedFonts},
    SEPARATOR,
    {53002, 61992, {}, &kFontSize},
    {53003, 61993, {}, &kFontSize},
    {53004, 61994, {}, &kFontSize},
};

template <int Decimals>
bool allowsDecimals(const C& chart)
{
    return chart.nMaxDataPrecision >= Decimals;
}
constexpr MenuItem kPrecisions[] = {
    {53098, 62161, {}, &kPrecision},
    {53099, 62162, {}, &kPrecision},
    {53100, 62163, {}, &kPrecision},
    {53101, 62164, {}, &kPrecision, allowsDecimals<3>},
    {53102, 62165, {}, &kPrecision, allowsDecimals<4>},
    {53103, 62166, {}, &kPrecision, allowsDecimals<5>},
    {53104, 62167, {}, &kPrecision, allowsDecimals<6>},
    {53105, 62168, {}, &kPrecision, allowsDecimals<7>},
};

constexpr MenuItem kShadows[] = {
    {53095, 62198, {}, &kDataShadows},
    {53096, 62199, {}, &kDataShadows},
    {53097, 62200, {}, &kDataShadows},
};

constexpr MenuItem kLegendPlaces[] = {
    {53106, 62204, &S::nLegendShownItem, &kLegendPlace},
    {53107, 62205, {}, &kLegendPlace},
    {53108, 62206, {}, &kLegendPlace},
    {53109, 62207, {}, &kLegendPlace},
    {53110, 62208, {}, &kLegendPlace},
};

constexpr MenuItem kBorderStyles[] = {
    {53121, 62210, {}, &kBorderStyle},
    {53120, 62211, {}, &kBorderStyle},
    {53119, 62212, {}, &kBorderStyle},
    {53122, 62213, {}, &kBorderStyle},
};

constexpr MenuItem kDialogs[] = {
    {52994, 62047, &S::nMaximizeItem, {}, isSet<&C::nMaximizeAllowed>},
    {52998, 62048, &S::nCustomizeItem, {}, isSet<&C::nCustomizeAllowed>, {},
        [](const C& chart) { return chart.CanCustomize(); }},
    {52995, 62049, &S::nExportItem, {}, isSet<&C::nExportAllowed>},
};
constexpr MenuItem kHelp = {53056, 62050, &S::nHelpItem, {}, isClear<&C::nHelpHidden>};

} // namespace

namespace MenuLine {
constexpr MenuItem viewingStyle = {0, 62011, &S::nViewingStyleItem, {}, {}, kViewingStyles};
constexpr MenuItem borderStyle = {0, 62214, &S::nBorderStyleItem, {}, {}, kBorderStyles};
constexpr MenuItem fontSize = {0, 62012, &S::nFontSizeItem, {}, {}, kFontSizes};
constexpr MenuItem legendPlace = {0, 62209, &S::nLegendStyleItem, {}, {}, kLegendPlaces};
constexpr MenuItem legendShown = {
    53128, 62219, &S::nLegendShownItem, &kLegendShown, isClear<&C::nLegendStyleItem>};
constexpr MenuItem dataPrecision = {0, 62013, &S::nDataPrecisionItem, {}, {}, kPrecisions};
constexpr MenuItem dataShadows = {0, 62037, &S::nDataShadowsItem, {}, {}, kShadows};
constexpr MenuItem tableAnnotations = {54144, 62220, &S::nShowTableAnnotationsItem, &kTableAnnotations};
constexpr MenuItem annotations = {
    53065, 62045, &S::nShowAnnotationsItem, &kAnnotations, isSet<&C::nAnnotationsPresent>};
} // namespace MenuLine

namespace {

constexpr MenuItem kCommonLines[] = {MenuLine::viewingStyle, MenuLine::borderStyle, MenuLine::fontSize,
    MenuLine::legendPlace, MenuLine::legendShown, MenuLine::dataPrecision, MenuLine::dataShadows,
    MenuLine::tableAnnotations, MenuLine::annotations};

const MenuItem* find(std::span<const MenuItem> items, int command)
{
    for (const MenuItem& item : items) {
        if (item.command == command && command != 0)
            return &item;
        if (const MenuItem* inside = find(item.submenu, command))
            return inside;
    }
    return nullptr;
}

bool isShown(const C& chart, const MenuItem& item)
{
    return (!item.availability || chart.*item.availability != 0) && (!item.offered || item.offered(chart));
}

bool isEnabled(const C& chart, const MenuItem& item)
{
    return (!item.availability || chart.*item.availability != GRAYED) &&
           (!item.enabled || item.enabled(chart));
}

} // namespace

std::span<const MenuItem> RBaseEnt::MenuItems() const
{
    return kCommonLines;
}

ChartMenu::ChartMenu(const RBaseEnt& chart) : m_chart(chart), m_menu(CreatePopupMenu())
{
    const HostMenuItems hostItems(chart);
    hostItems.AppendTo(m_menu, 0);
    append(m_menu, chart.MenuItems());
    hostItems.AppendTo(m_menu, 1);
    if (chart.nSeparatorItem)
        AppendMenuSeparator(m_menu);
    hostItems.AppendTo(m_menu, 2);
    append(m_menu, kDialogs);
    if (isShown(chart, kHelp)) {
        AppendMenuSeparator(m_menu);
        appendLine(m_menu, kHelp);
    }
    hostItems.AppendTo(m_menu, 3);
}

const MenuItem* ChartMenu::Find(const RBaseEnt& chart, int command)
{
    // A kind may have its own idea of a line that the others share.
    const MenuItem* item = find(chart.MenuItems(), command);
    return item ? item : find(kCommonLines, command);
}

/// Separators stand only between lines that are there.
void ChartMenu::append(HMENU menu, std::span<const MenuItem> items)
{
    bool any = false;
    bool separated = false;
    for (const MenuItem& item : items) {
        if (item.text == 0) {
            separated = any;
        } else if (isShown(m_chart, item)) {
            if (separated)
                AppendMenuSeparator(menu);
            separated = false;
            any = true;
            appendLine(menu, item);
        }
    }
}

void ChartMenu::appendLine(HMENU menu, const MenuItem& item)
{
    int id = item.command;
    if (item.submenu.empty()) {
        AppendMenuItem(menu, id, LoadString(item.text));
    } else {
        id = CreatePopupMenu();
        append(id, item.submenu);
        AppendSubMenu(menu, id, LoadString(item.text));
    }
    if (item.setting)
        CheckMenuItem(menu, id, item.command - item.setting->zeroCommand == item.setting->value(m_chart));
    EnableMenuItem(menu, id, isEnabled(m_chart, item));
}
