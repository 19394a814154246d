/*
 * Edits the colors, point symbols and line types of a chart, one line of the list at a time. Load
 * decides what the lines stand for, surface parts, slices or subsets, and fills m_colors to match;
 * showLine then brings the swatches and the two drop-down lists to the selected line. OnItem
 * writes a choice straight into the chart and reports it at once, so Store has only the swatch
 * palette left to save. m_colors and the lines of the list must keep the same length and order,
 * since a line's index is used for both.
 */
#include "dialogs/customize/Pages.h"
#include "dialogs/customize/Pictures.h"
#include "dialogs/customize/Swatches.h"
#include "dvmethods.h"
#include "entity/Symbols.h"
#include "kinds/graph3d/SGraph3D.h"
#include "platform/app.h"
#include "resources/Texts.h"

#include <algorithm>

namespace {

using enum ItemKind;

enum : int { LINES = 1638, POINT_TYPE = 1639, LINE_TYPE = 1640 };

constexpr int POINT_TYPES = 12;

// The symbol names must be consecutive texts starting at PlusSymbol, in the order of the types
// that drawPointSymbol takes.
std::vector<std::string> pointTypeNames()
{
    std::vector<std::string> names;
    for (int type = 0; type < POINT_TYPES; ++type)
        names.push_back(LoadString(Text::PlusSymbol + type));
    return names;
}

// The position in this table is the position in the drop-down list, while code is what the chart
// stores: the sixth entry, at position 5, is stored as 9. Patterned pens stay at width 1, because
// CreatePen draws wider ones solid.
constexpr struct {
    int code;
    int pen;
    int width;
} kLineTypes[] = {{0, PS_SOLID, 1}, {1, PS_DASH, 1}, {2, PS_DOT, 1}, {3, PS_DASHDOT, 1},
    {4, PS_DASHDOTDOT, 1}, {9, PS_SOLID, 2}, {5, PS_SOLID, 3}, {10, PS_SOLID, 4}, {6, PS_SOLID, 5},
    {11, PS_SOLID, 6}};

/// A surface has colors for its parts, not for its subsets.
bool hasSurface(const PageView& page)
{
    return isKind<DVOT_SGRAPH3D>(page) && static_cast<const SGraph3D&>(page.chart).nPolyMode != 4;
}
bool hasLines(const PageView& page)
{
    return !isKind<DVOT_PIECHART>(page) && !hasSurface(page);
}

/// The parts of a surface with that plotting method, in their order.
constexpr struct {
    // Several entries may share a method and then give several lines: DVGPM_SURFACE lists its
    // solid color first and its wire frame color second.
    int method;
    Text text;
    COLORREF SGraph3D::*color;
} kSurfaceParts[] = {
    {DVGPM_WIREFRAME, Text::WireFrameColor, &SGraph3D::dw3DColorA},
    {DVGPM_SURFACE, Text::SolidColor, &SGraph3D::dw3DColorB},
    {DVGPM_SURFACE, Text::WireFrameColor, &SGraph3D::nOutlineColor},
    {DVGPM_SURFACESHADING, Text::SolidColor, &SGraph3D::dw3DColorB},
    {DVGPM_PIXELS, Text::PixelColor, &SGraph3D::dw3DColorA},
};

// clang-format off
constexpr auto kLines = std::to_array<PageRow>({
    {Panel, 0, "", {}, {}, IN_ONE_ROW},
        {Pick, LINES, "", {}, {}, 11},
        {Panel},
});
// The two End rows close panels that kLines opened, the inner one around swatches and types and
// the outer one around the whole page. The three arrays are balanced only when joined in this
// order.
constexpr auto kTypes = std::to_array<PageRow>({
            {Label, 1641, "&Point Type:", {}, {.offered = hasLines}},
            {DropDown, POINT_TYPE, "", {}, {.offered = hasLines}},
            {Label, 1642, "&Line Type:", {}, {.offered = hasLines}},
            {DropDown, LINE_TYPE, "", {}, {.offered = hasLines}},
        {End},
    {End},
});
// clang-format on
constexpr auto kRows = joined(kLines, Swatches::rows(), kTypes);

/// Color, symbol and line of each subset, or the colors of slices or of a surface. Each choice is seen at
/// once; these settings exist once, whoever changes them.
class StylePage final : public CustomizePage {
public:
    explicit StylePage(RBaseEnt& chart) : CustomizePage(chart, kRows) {}

    void Load() override
    {
        const int line = std::max(lineInView(), 0);
        findLines();
        Select(LINES, {line < static_cast<int>(m_colors.size()) ? line : 0});
        // The swatches need their colors first, since showLine marks one by comparing colors.
        Swatches::Show(*this, m_chart.dwSwatchColors[1]);
        showLine();
        ApplyRules();
    }

    void Store() override { m_chart.dwSwatchColors[1] = Swatches::Read(*this); }
    bool HasCustoms() const override { return false; }

private:
    // Gives -1 when no line is selected; colorOf answers that with null.
    int lineInView() const
    {
        const std::vector<int> line = Selection(LINES);
        return line.empty() ? -1 : line.front();
    }

    void findLines()
    {
        const PageView page{m_chart, *this};
        m_colors.clear();
        std::vector<std::string> texts;
        if (hasSurface(page)) {
            auto& surface = chart<SGraph3D>();
            // The user's plotting method counts only while the user's settings are active, so the
            // lines match the surface on view.
            const int method = surface.nUserSetActive ? surface.nUserPlottingMethod : surface.nPlottingMethod;
            for (const auto& part : kSurfaceParts)
                if (part.method == method) {
                    texts.push_back(LoadString(part.text));
                    m_colors.push_back(&(surface.*part.color));
                }
        }
        // Also reached by a surface whose method has no entry in kSurfaceParts; it is then listed
        // by its subsets. resize fills m_colors with null pointers, which send colorOf to the
        // subset colors.
        if (texts.empty()) {
            const bool pie = isKind<DVOT_PIECHART>(page);
            texts = pie ? labelTexts(m_chart, m_chart.szaPointLabels, m_chart.nPoints)
                        : labelTexts(m_chart, m_chart.szaSubsetLabels, m_chart.nSubsets);
            m_colors.resize(texts.size());
        }
        SetLines(LINES, texts);
    }

    /// Where the color of a line is stored; null when the chart has none for it.
    COLORREF* colorOf(int line)
    {
        if (line < 0 || line >= static_cast<int>(m_colors.size()))
            return nullptr;
        COLORREF* part = m_colors[static_cast<std::size_t>(line)];
        if (part && *part != AUTOMATIC)
            return part;
        return line < m_chart.dwaSubsetColors.GetSize() ? &m_chart.dwaSubsetColors[line] : nullptr;
    }

    void showLine()
    {
        const int line = lineInView();
        const COLORREF* stored = colorOf(line);
        // A line without a stored color is shown in black, without anything being written to the
        // chart.
        const COLORREF color = stored ? *stored : 0;
        Swatches::Select(*this, color);
        // Pies and surfaces aren't offered the type rows, so there is nothing more to fill.
        if (!Item(POINT_TYPE))
            return;
        SetLines(POINT_TYPE, pointTypeNames());
        // These lines have no text; they only make room for the pictures that showSamples sets
        // next.
        SetLines(LINE_TYPE, std::vector<std::string>(std::size(kLineTypes)));
        showSamples(color);
        Select(POINT_TYPE, {m_chart.naSubsetPointTypes.GetAtSafe(line)});
        const int code = m_chart.naSubsetLineTypes.GetAtSafe(line);
        // The stored code is looked up to get a list position: 9 gives 5. A code that isn't in the
        // table shows the first entry, the thin solid line.
        const auto type = std::ranges::find_if(kLineTypes, [=](const auto& t) { return t.code == code; });
        Select(LINE_TYPE, {type == std::end(kLineTypes) ? 0 : static_cast<int>(type - kLineTypes)});
    }

    /// The lists show how the subset looks.
    void showSamples(COLORREF color)
    {
        constexpr SIZE SYMBOL = {17, 17};
        constexpr SIZE LINE = {120, 17};
        std::vector<Picture> pictures;
        // One picture for each line of the list, in the same order, so the picture's index is also
        // the type that is drawn.
        for (int type = 0; type < POINT_TYPES; ++type)
            pictures.emplace_back(SYMBOL, [&](HDC dc) {
                const Selected pen(dc, CreatePen(PS_SOLID, 1, color));
                const Selected brush(dc, CreateSolidBrush(color));
                drawPointSymbol(type, dc, SYMBOL.cx / 2, SYMBOL.cy / 2, 6, 6, color);
            });
        show(POINT_TYPE, pictures);
        pictures.clear();
        for (const auto& type : kLineTypes)
            pictures.emplace_back(LINE, [&](HDC dc) {
                const Selected pen(dc, CreatePen(type.pen, type.width, color));
                MoveTo(dc, 4, LINE.cy / 2);
                LineTo(dc, LINE.cx - 4, LINE.cy / 2);
            });
        show(LINE_TYPE, pictures);
    }
    void show(int list, const std::vector<Picture>& pictures)
    {
        std::vector<HBITMAP> bitmaps;
        for (const Picture& picture : pictures)
            bitmaps.push_back(picture.bitmap());
        SetPictures(list, bitmaps);
    }

    void OnItem(int id) override
    {
        const int line = lineInView();
        // Another line changes only what the page shows, so the chart isn't reported as changed.
        if (id == LINES)
            return showLine();
        if (Swatches::Has(id))
            setColor(line, SwatchColor(id));
        else if (const std::vector<int> type = Selection(id); !type.empty()) {
            // Hosts may have given types to fewer subsets, or to none.
            if (id == POINT_TYPE)
                m_chart.naSubsetPointTypes.SetAtGrow(line, type.front());
            else
                m_chart.naSubsetLineTypes.SetAtGrow(line, kLineTypes[type.front()].code);
        }
        changed(Change::AtOnce);
    }

    // Does nothing when the chart has no place for the color. Otherwise the line is shown again,
    // because the samples are drawn in the color just set.
    void setColor(int line, COLORREF color)
    {
        COLORREF* stored = colorOf(line);
        if (!stored)
            return;
        *stored = color;
        showLine();
    }

    // Lies outside the 24 bits that hold red, green and blue, so no RGB color can equal it.
    static constexpr COLORREF AUTOMATIC = -1;
    /// One for each line; null for a subset or slice
    std::vector<COLORREF*> m_colors;
};

} // namespace

std::unique_ptr<CustomizePage> makeStylePage(RBaseEnt& chart)
{
    return std::make_unique<StylePage>(chart);
}
