/*
 * Describes the popup menu as constant tables and builds a real menu from them each time a
 * ChartMenu is made. A line either points to a MenuSetting, whose value is the line's command
 * minus the setting's zero, or holds an action that does the whole job. The same subtraction
 * serves to check the item in force and to test whether a value fits, so the order of the commands
 * matters as much as the tables. Find searches these tables for a command, including the ones that
 * only keys have.
 */
#include "entity/ChartMenu.h"

#include "entity/Customs.h"
#include "entity/HelpContexts.h"
#include "entity/HostMenuItems.h"
#include "entity/RBaseEnt.h"
#include "platform/app.h"
#include "resources/Texts.h"

#include <algorithm>
#include <utility>

namespace {

using C = RBaseEnt;
using S = EntitySettings;

constexpr int GRAYED = 2;

/// Choosing the value in force again draws everything anew; the color and font dialogs make use of it.
template <auto Field>
constexpr MenuSetting redrawingChoiceOf(Command zero)
{
    // Reading the value stays as choiceOf made it. Only choose is replaced, since the one from
    // choiceOf answers false when the value is the same, and this one has to answer true.
    MenuSetting setting = choiceOf<Field>(zero);
    setting.choose = [](C& chart, int value) {
        chart.*Field = value;
        return true;
    };
    return setting;
}

constexpr MenuSetting kViewingStyle = redrawingChoiceOf<&C::nActiveViewingStyle>(Command::Color);
constexpr MenuSetting kDataShadows = redrawingChoiceOf<&C::nActiveDataShadows>(Command::NoShadows);
/// Classes beyond the smallest one come from layouts that had to make room.
constexpr MenuSetting kFontSize = {Command::LargeFont,
    [](const C& chart) { return std::min(chart.nActiveFontSize, 2); },
    choiceOf<&C::nActiveFontSize>({}).choose};
constexpr MenuSetting kPrecision = choiceOf<&C::nActiveDataPrecision>(Command::NoDecimals);
constexpr MenuSetting kBorderStyle = choiceOf<&C::nBorderStyle>(Command::ShadowBorder);
// For a switch, zero lies one below the command, so the item stands for 1 and is checked while the
// field is set. Choosing it turns the field over, whatever value is passed.
constexpr MenuSetting kFixedFonts = switchOf<&C::nFixedFonts>(Command::FixedFontSize);
constexpr MenuSetting kAnnotations = switchOf<&C::nActiveShowAnnotations>(Command::Annotations);
constexpr MenuSetting kTableAnnotations = switchOf<&C::nShowTableAnnotations>(Command::TableAnnotations);
constexpr MenuSetting kLegendShown = switchOf<&C::nLegendShown>(Command::ShowLegend);

/// Styles come in the host's colors; from there they are stored where the user's choices go. They bring none
/// for the monochrome views.
void applyStyle(C& chart, int style)
{
    // This has to come before the copying below, which takes its colors from the chart's settings.
    // Style 0 ends here and stores nothing.
    chart.ApplyQuickStyle(style);
    if (style == 0)
        return;
    // The monochrome set is put aside and written back, so that the user's choice outlasts the
    // copying.
    const auto mono = chart.dwActiveMonoSet;
    putColorsInForce(chart.settings(), CustomsCopy::Primary, chart.inForce());
    chart.dwActiveMonoSet = mono;
}

// Zero lies one below LightInset, so LightInset stands for 1. Value 0 means no style, and then
// none of the style items is checked.
constexpr MenuSetting kQuickStyle = {Command::LightInset - 1,
    [](const C& chart) { return chart.nActiveQuickStyle; },
    [](C& chart, int style) {
        applyStyle(chart, style);
        return true;
    }};
// A switch like those of switchOf, but the style in force has to be applied again after the flag
// has turned, because the flag alone does not renew the colors.
constexpr MenuSetting kBitmapStyles = {Command::BitmapsAndGradients - 1,
    [](const C& chart) -> int { return isSet<&C::nBitmapsAndGradients>(chart); },
    [](C& chart, int) {
        chart.nBitmapsAndGradients = !chart.nBitmapsAndGradients;
        applyStyle(chart, chart.nActiveQuickStyle);
        return true;
    }};

/// Hidden counts as the place before the first one.
constexpr int HIDDEN_LEGEND = -1;
// The command just before LegendOnTop yields -1, which is HIDDEN_LEGEND, so hiding and placing can
// share one setting.
constexpr MenuSetting kLegendPlace = {Command::LegendOnTop,
    [](const C& chart) {
        // A hidden legend is reported as such only if the host offers hiding; otherwise the place
        // stays checked.
        return chart.nLegendShownItem && !chart.nLegendShown ? HIDDEN_LEGEND : chart.nLegendLocation;
    },
    [](C& chart, int place) {
        // Hiding a legend that is already hidden answers false, so nothing is redrawn.
        if (place == HIDDEN_LEGEND)
            return std::exchange(chart.nLegendShown, 0) != 0;
        chart.nLegendLocation = place;
        // Choosing a place also brings a hidden legend back, but only where the user could have
        // hidden it from the menu.
        if (chart.nLegendShownItem)
            chart.nLegendShown = 1;
        return true;
    }};

constexpr MenuItem SEPARATOR;

// The twelve styles share one availability field, so the host shows, grays or removes them
// together. The line for bitmaps and gradients needs its own field and that of the styles.
// Separators left without lines after them are dropped by append.
constexpr MenuItem kViewingStyles[] = {
    {Command::Color, Text::Color, {}, &kViewingStyle},
    {Command::Monochrome, Text::Monochrome, {}, &kViewingStyle},
    {Command::MonochromeWithSymbols, Text::MonochromeWithSymbols, {}, &kViewingStyle,
        isSet<&C::bMonoSymbolsOffered>},
    SEPARATOR,
    {Command::BitmapsAndGradients, Text::BitmapsAndGradients, &S::nBitmapsAndGradientsItem, &kBitmapStyles,
        isSet<&C::nQuickStylesItem>},
    SEPARATOR,
    {Command::LightInset, Text::LightInset, &S::nQuickStylesItem, &kQuickStyle},
    {Command::LightShadow, Text::LightShadow, &S::nQuickStylesItem, &kQuickStyle},
    {Command::LightLine, Text::LightLine, &S::nQuickStylesItem, &kQuickStyle},
    {Command::LightNoBorder, Text::LightNoBorder, &S::nQuickStylesItem, &kQuickStyle},
    {Command::MediumInset, Text::MediumInset, &S::nQuickStylesItem, &kQuickStyle},
    {Command::MediumShadow, Text::MediumShadow, &S::nQuickStylesItem, &kQuickStyle},
    {Command::MediumLine, Text::MediumLine, &S::nQuickStylesItem, &kQuickStyle},
    {Command::MediumNoBorder, Text::MediumNoBorder, &S::nQuickStylesItem, &kQuickStyle},
    {Command::DarkInset, Text::DarkInset, &S::nQuickStylesItem, &kQuickStyle},
    {Command::DarkShadow, Text::DarkShadow, &S::nQuickStylesItem, &kQuickStyle},
    {Command::DarkLine, Text::DarkLine, &S::nQuickStylesItem, &kQuickStyle},
    {Command::DarkNoBorder, Text::DarkNoBorder, &S::nQuickStylesItem, &kQuickStyle},
};

// The setting reads size classes above 2 as 2, so a chart squeezed to class 4 still has the item
// two commands after LargeFont checked.
constexpr MenuItem kFontSizes[] = {
    {Command::FixedFontSize, Text::FixedFontSize, &S::nFixedFontsItem, &kFixedFonts},
    SEPARATOR,
    {Command::LargeFont, Text::LargeFont, {}, &kFontSize},
    {Command::MediumFont, Text::MediumFont, {}, &kFontSize},
    {Command::SmallFont, Text::SmallFont, {}, &kFontSize},
};

// A template, because the table holds plain function pointers that cannot carry a number. With
// nMaxDataPrecision at 4, the lines for 3 and 4 decimals appear and those for 5 to 7 do not.
template <int Decimals>
bool allowsDecimals(const C& chart)
{
    return chart.nMaxDataPrecision >= Decimals;
}
constexpr MenuItem kPrecisions[] = {
    {Command::NoDecimals, Text::NoDecimals, {}, &kPrecision},
    {Command::Decimals1, Text::Decimals1, {}, &kPrecision},
    {Command::Decimals2, Text::Decimals2, {}, &kPrecision},
    {Command::Decimals3, Text::Decimals3, {}, &kPrecision, allowsDecimals<3>},
    {Command::Decimals4, Text::Decimals4, {}, &kPrecision, allowsDecimals<4>},
    {Command::Decimals5, Text::Decimals5, {}, &kPrecision, allowsDecimals<5>},
    {Command::Decimals6, Text::Decimals6, {}, &kPrecision, allowsDecimals<6>},
    {Command::Decimals7, Text::Decimals7, {}, &kPrecision, allowsDecimals<7>},
};

constexpr MenuItem kShadows[] = {
    {Command::NoShadows, Text::NoShadows, {}, &kDataShadows},
    {Command::Shadow, Text::Shadow, {}, &kDataShadows},
    {Command::Shadow3D, Text::Shadow3D, {}, &kDataShadows},
};

constexpr MenuItem kLegendPlaces[] = {
    {Command::HideLegend, Text::HideLegend, &S::nLegendShownItem, &kLegendPlace},
    {Command::LegendOnTop, Text::LegendOnTop, {}, &kLegendPlace},
    {Command::LegendAtBottom, Text::LegendAtBottom, {}, &kLegendPlace},
    {Command::LegendAtLeft, Text::LegendAtLeft, {}, &kLegendPlace},
    {Command::LegendAtRight, Text::LegendAtRight, {}, &kLegendPlace},
};

constexpr MenuItem kBorderStyles[] = {
    {Command::NoBorder, Text::NoBorder, {}, &kBorderStyle},
    {Command::LineBorder, Text::LineBorder, {}, &kBorderStyle},
    {Command::ShadowBorder, Text::ShadowBorder, {}, &kBorderStyle},
    {Command::InsetBorder, Text::InsetBorder, {}, &kBorderStyle},
};

// Turns a member function into the plain function pointer that MenuDeed takes; what the member
// returns is the answer for the command.
template <auto Launch>
int launch(C& chart)
{
    return (chart.*Launch)();
}
int showHelp(C& chart)
{
    // A context of 0 opens no help, yet the command still counts as done.
    if (const int subject = getHelpContext(chart.GetSafeHwnd()))
        WinHelp(chart.GetSafeHwnd(), chart.szHelpFile.c_str(), subject);
    return 1;
}

// The isSet conditions take a line out of the menu, whereas CanCustomize only grays its line.
constexpr MenuItem kDialogs[] = {
    {Command::Maximize, Text::MaximizeDialog, &S::nMaximizeItem, launch<&C::ShowMaximized>,
        isSet<&C::nMaximizeAllowed>},
    {Command::Customize, Text::CustomizeDialog, &S::nCustomizeItem, launch<&C::LaunchCustomize>,
        isSet<&C::nCustomizeAllowed>, {}, [](const C& chart) { return chart.CanCustomize(); }},
    {Command::Export, Text::ExportDialog, &S::nExportItem, launch<&C::LaunchExport>,
        isSet<&C::nExportAllowed>},
};
constexpr MenuItem kHelp = {Command::Help, Text::Help, &S::nHelpItem, showHelp, isClear<&C::nHelpHidden>};

/// The dialog stores what the user chooses there.
template <auto LaunchPage>
int customizeOnPage(C& chart)
{
    chart.SettleSettings();
    // The handle is remembered because the window may be gone or replaced by the time the page
    // returns. In that case nothing is marked, applied or notified.
    const HWND window = chart.GetSafeHwnd();
    (chart.*LaunchPage)();
    if (chart.GetSafeHwnd() != window)
        return 1;
    // The mark is set before the changes are applied, and the host hears of them last, when they
    // are in force.
    chart.nCustomsChanged = 1;
    chart.ApplyChanges();
    chart.Notify(DVN_POPUPMENU);
    return 1;
}
/// Keys have these commands, the menu does not.
constexpr MenuItem kPages[] = {
    {Command::FontPage, {}, {}, customizeOnPage<&C::LaunchFontPage>},
    {Command::ColorPage, {}, {}, customizeOnPage<&C::LaunchColorPage>},
};

} // namespace

namespace MenuLine {
constexpr MenuItem viewingStyle = {{}, Text::ViewingStyle, &S::nViewingStyleItem, {}, {}, kViewingStyles};
constexpr MenuItem borderStyle = {{}, Text::BorderStyle, &S::nBorderStyleItem, {}, {}, kBorderStyles};
constexpr MenuItem fontSize = {{}, Text::FontSize, &S::nFontSizeItem, {}, {}, kFontSizes};
constexpr MenuItem legendPlace = {{}, Text::LegendStyle, &S::nLegendStyleItem, {}, {}, kLegendPlaces};
// Offered only while nLegendStyleItem is 0, which is just when the submenu above is absent, so the
// two never stand in the menu together.
constexpr MenuItem legendShown = {Command::ShowLegend, Text::ShowLegend, &S::nLegendShownItem, &kLegendShown,
    isClear<&C::nLegendStyleItem>};
constexpr MenuItem dataPrecision = {{}, Text::NumericPrecision, &S::nDataPrecisionItem, {}, {}, kPrecisions};
constexpr MenuItem dataShadows = {{}, Text::DataShadows, &S::nDataShadowsItem, {}, {}, kShadows};
constexpr MenuItem tableAnnotations = {
    Command::TableAnnotations, Text::TableAnnotations, &S::nShowTableAnnotationsItem, &kTableAnnotations};
constexpr MenuItem annotations = {Command::Annotations, Text::Annotations, &S::nShowAnnotationsItem,
    &kAnnotations, isSet<&C::nAnnotationsPresent>};
} // namespace MenuLine

namespace {

constexpr MenuItem kCommonLines[] = {MenuLine::viewingStyle, MenuLine::borderStyle, MenuLine::fontSize,
    MenuLine::legendPlace, MenuLine::legendShown, MenuLine::dataPrecision, MenuLine::dataShadows,
    MenuLine::tableAnnotations, MenuLine::annotations};

// Searches depth first, and the first match wins. Command::None finds nothing, since separators
// and lines that open a submenu have no command to be found by.
const MenuItem* find(std::span<const MenuItem> items, Command command)
{
    for (const MenuItem& item : items) {
        if (item.command == command && command != Command::None)
            return &item;
        if (const MenuItem* inside = find(item.submenu, command))
            return inside;
    }
    return nullptr;
}

bool isShown(const C& chart, const MenuItem& item)
{
    // A null pointer means no condition. Availability 2 passes here, because a grayed line is
    // still shown; isEnabled deals with it.
    return (!item.availability || chart.*item.availability != 0) && (!item.offered || item.offered(chart)) &&
           (!item.does.setting || !item.does.setting->fits ||
               item.does.setting->fits(chart, item.command - item.does.setting->zero));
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
    // The host's own items come in four groups, numbered by place: 0 above the chart's lines, 1
    // right below them, 2 before the dialogs and 3 at the very end.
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

const MenuItem* ChartMenu::Find(const RBaseEnt& chart, Command command)
{
    // A kind may have its own idea of a line that the others share.
    const std::span<const MenuItem> tables[] = {
        chart.MenuItems(), kCommonLines, kDialogs, {&kHelp, 1}, kPages};
    // The order of the tables decides, so the kind's own lines come first. Neither isShown nor
    // isEnabled is asked, so a hidden or grayed line is found as well.
    for (const std::span<const MenuItem> items : tables)
        if (const MenuItem* item = find(items, command))
            return item;
    return nullptr;
}

/// Separators stand only between lines that are there.
void ChartMenu::append(HMENU menu, std::span<const MenuItem> items)
{
    bool any = false;
    bool separated = false;
    for (const MenuItem& item : items) {
        if (item.text == Text::None) {
            // Only remembers that a separator is due. One before the first visible line is
            // ignored, several in a row become one, and one at the end is never written.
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
    int id = static_cast<int>(item.command);
    if (item.submenu.empty()) {
        AppendMenuItem(menu, id, LoadString(item.text));
    } else {
        // A submenu is identified by its handle instead of a command, so the handle replaces the
        // ID for graying below. Once attached, it is destroyed along with the outer menu.
        id = CreatePopupMenu();
        append(id, item.submenu);
        AppendSubMenu(menu, id, LoadString(item.text));
    }
    // With quick style 1, LightInset is checked: its command minus zero is 1.
    if (const MenuSetting* setting = item.does.setting)
        CheckMenuItem(menu, id, item.command - setting->zero == setting->value(m_chart));
    EnableMenuItem(menu, id, isEnabled(m_chart, item));
}
