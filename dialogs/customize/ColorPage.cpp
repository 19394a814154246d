/*
 * Edits the colors of a chart's areas and texts and applies its quick styles. The page works on
 * its own color sets, one for the color view and one for the monochrome ones. A radio button picks
 * the area, a swatch gives it a color in the set of the active view, and a quick style replaces
 * the color set. Swatches and styles are reported at once, whereupon the dialog stores and applies
 * the page; picking an area only moves the selection among the swatches.
 */
#include "dialogs/ControlTexts.h"
#include "dialogs/customize/Pages.h"
#include "dialogs/customize/Swatches.h"
#include "entity/Customs.h"
#include "kinds/graph3d/SGraph3D.h"
#include "platform/app.h"
#include "resources/Texts.h"

namespace {

using enum ItemKind;
using S = EntitySettings;

// Quick style n, from 1 to STYLE_COUNT, has the button STYLES + n, thus 419 to 430. The attributes
// run from 201 to 207 without gaps, which attribute() and colorInView() rely on.
enum : int {
    FIRST_ATTRIBUTE = 201,
    TABLE_FORE = 206,
    TABLE_BACK = 207,
    BITMAPS = 1701,
    STYLES = 418,
    STYLE_COUNT = 12
};

template <Text number>
std::string text(const PageView&)
{
    return LoadString(number);
}
template <Text number>
constexpr Rule<PageView> named = {.text = text<number>};

// A 3-D graph has walls in place of a data table.
constexpr auto isGraph3D = isKind<DVOT_SGRAPH3D>;
constexpr auto hasTableColors = isKind<DVOT_GRAPH, DVOT_SGRAPH3D>;
constexpr Rule<PageView> kTableFore = {.enabled = hasTableColors, .text = [](const PageView& page) {
                                           return isGraph3D(page)
                                                      ? LoadString(Text::XAndZAxisPlane)
                                                      : controlText(142, TABLE_FORE, "Table Foreground");
                                       }};
constexpr Rule<PageView> kTableBack = {.enabled = hasTableColors, .text = [](const PageView& page) {
                                           return isGraph3D(page)
                                                      ? LoadString(Text::YAxisPlanes)
                                                      : controlText(142, TABLE_BACK, "Table Background");
                                       }};

// clang-format off
constexpr auto kAttributes = std::to_array<PageRow>({
    {Panel, 0, "", {}, {}, 2},
        {Group, 1745, "&Graph Attributes"},
            {Radio, 201, "Desk Foreground"},
            {Radio, 202, "Desk Background"},
            {Radio, 203, "Shadow Color"},
            {Radio, 204, "Graph Foreground"},
            {Radio, 205, "Graph Background"},
            {Radio, TABLE_FORE, "", {}, kTableFore},
            {Radio, TABLE_BACK, "", {}, kTableBack},
        {End},
});
// The buttons are listed across the three columns, but their numbers run down them: styles 1 to 4
// are light, 5 to 8 medium, 9 to 12 dark. Button 424 is style 6, medium with a shadow.
constexpr auto kStyles = std::to_array<PageRow>({
    {End},
    {Group, 1686, "&Quick Styles", {}, likeMenu<&S::nQuickStylesItem>},
        {Panel, 0, "", {}, {}, 3},
            {Label, 1713, "", {}, named<Text::LightStyle>},
            {Label, 1712, "", {}, named<Text::MediumStyle>},
            {Label, 1711, "", {}, named<Text::DarkStyle>},
            {Radio, 419, "", {}, named<Text::InsetStyle>},
            {Radio, 423, "", {}, named<Text::InsetStyle>},
            {Radio, 427, "", {}, named<Text::InsetStyle>},
            {Radio, 420, "", {}, named<Text::ShadowStyle>},
            {Radio, 424, "", {}, named<Text::ShadowStyle>},
            {Radio, 428, "", {}, named<Text::ShadowStyle>},
            {Radio, 421, "", {}, named<Text::LineStyle>},
            {Radio, 425, "", {}, named<Text::LineStyle>},
            {Radio, 429, "", {}, named<Text::LineStyle>},
            {Radio, 422, "", {}, named<Text::NoBorderStyle>},
            {Radio, 426, "", {}, named<Text::NoBorderStyle>},
            {Radio, 430, "", {}, named<Text::NoBorderStyle>},
        {End},
        {Check, BITMAPS, "", check<Plain<&S::nBitmapsAndGradients>>, {.enabled = isEnabled<&S::nBitmapsAndGradientsItem>, .text = text<Text::BitmapsAndGradients>, .offered = isOffered<&S::nBitmapsAndGradientsItem>}},
    {End},
});
// clang-format on
constexpr auto kRows = joined(kAttributes, Swatches::rows(), kStyles);

/// Colors of the chart's areas and texts. The chart itself is the preview: each choice is seen at once.
class ColorPage final : public CustomizePage {
public:
    explicit ColorPage(RBaseEnt& chart) : CustomizePage(chart, kRows) {}

    void Load() override
    {
        CustomizePage::Load();
        Swatches::Show(*this, m_chart.dwSwatchColors[0]);
        // Shows the copy in force, while Store writes the one being customized. The dialog then
        // puts that one in force.
        takeColors(m_chart.nUserSetActive ? CustomsCopy::User : CustomsCopy::Primary);
        for (int style = 1; style <= STYLE_COUNT; ++style)
            Check(STYLES + style, style == m_chart.nActiveQuickStyle);
        // The dialog also loads the page again when it is activated; the area picked before stays
        // picked.
        Check(attribute(), true);
        Swatches::Select(*this, colorInView());
    }

    // Does without the base's Store: applyStyle has already written the check box for bitmaps.
    void Store() override
    {
        m_chart.dwSwatchColors[0] = Swatches::Read(*this);
        const CustomsCopy to = m_chart.nCustomizePrimary ? CustomsCopy::Primary : CustomsCopy::User;
        for (const bool mono : {false, true})
            for (std::size_t i = 0; i < COLOR_COUNT; ++i)
                storedColor(m_chart.settings(), i, mono, to) = m_colors[mono][i];
        // The planes have one color each, shared by both views and by host and user.
        if (is3D()) {
            chart<SGraph3D>().nFloorColor = m_planes[0];
            chart<SGraph3D>().nBackWallColor = m_planes[1];
        }
    }

private:
    bool is3D() const { return m_chart.nObjectType == DVOT_SGRAPH3D; }
    /// The first one while none is chosen
    int attribute() const
    {
        for (int id = FIRST_ATTRIBUTE; id <= TABLE_BACK; ++id)
            if (IsChecked(id))
                return id;
        return FIRST_ATTRIBUTE;
    }
    COLORREF& colorInView()
    {
        const int chosen = attribute();
        if (is3D() && chosen >= TABLE_FORE)
            return m_planes[static_cast<std::size_t>(chosen - TABLE_FORE)];
        // Both color sets begin with the background of the desk.
        constexpr std::size_t order[] = {1, 0, 2, 3, 4, 5, 6};
        // Button 201, the foreground, gives order[0] = 1, the second color of the set; button 202
        // gives 0, the first.
        return m_colors[m_chart.nActiveViewingStyle != 0][order[chosen - FIRST_ATTRIBUTE]];
    }
    void takeColors(CustomsCopy from)
    {
        for (const bool mono : {false, true})
            for (std::size_t i = 0; i < COLOR_COUNT; ++i)
                m_colors[mono][i] = storedColor(m_chart.settings(), i, mono, from);
        if (is3D())
            m_planes = {chart<SGraph3D>().nFloorColor, chart<SGraph3D>().nBackWallColor};
    }

    void OnItem(int id) override
    {
        if (id >= FIRST_ATTRIBUTE && id <= TABLE_BACK)
            return Swatches::Select(*this, colorInView());
        if (Swatches::Has(id))
            colorInView() = SwatchColor(id);
        else
            applyStyle(id);
        // Has to stay the last step: the dialog stores and applies the page within this call, and
        // that may be the end of the page.
        changed(Change::AtOnce);
    }
    /// Quick styles are made of the host's copy of the colors.
    void applyStyle(int id)
    {
        // Set before the style is applied. The check box stands for no style and applies the
        // active one again, while button 423 applies style 5.
        m_chart.nBitmapsAndGradients = IsChecked(BITMAPS);
        m_chart.ApplyQuickStyle(id == BITMAPS ? m_chart.nActiveQuickStyle : id - STYLES);
        if (m_chart.nActiveQuickStyle == 0)
            return;
        // takeColors fills both sets from the host's copy. The monochrome set is put back, as it
        // may hold the user's own colors.
        const auto mono = m_colors[1];
        takeColors(CustomsCopy::Primary);
        m_colors[1] = mono;
        Swatches::Select(*this, colorInView());
    }

    /// The colors of the color view and of the monochrome ones
    std::array<std::array<COLORREF, COLOR_COUNT>, 2> m_colors{};
    // The floor, then the back walls, in the order of TABLE_FORE and TABLE_BACK.
    std::array<COLORREF, 2> m_planes{};
};

} // namespace

std::unique_ptr<CustomizePage> makeColorPage(RBaseEnt& chart)
{
    return std::make_unique<ColorPage>(chart);
}
