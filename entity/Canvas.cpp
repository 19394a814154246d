#include "entity/Canvas.h"

#include "entity/RBaseEnt.h"

#include <algorithm>
#include <cstring>

namespace {

bool isDark(COLORREF color)
{
    return GetRValue(color) <= 140 && GetGValue(color) <= 140 && GetBValue(color) <= 140;
}

} // namespace

Canvas::Canvas(RBaseEnt& chart) : gdi(chart), labels(chart), backgrounds(chart), m_chart(chart), m_host(chart)
{}

int Canvas::Begin(int level)
{
    const bool isForExport = level == EXPORT_LEVEL;
    if (isForExport || !layers.canKeep(level))
        level = 0;
    for (const Layer layer : LAYERS)
        if (PictureLayers::isRecorded(level, layer))
            backgrounds.RemoveThoseOf(layer);
    hsData.RemoveIf([&](const HotSpot& spot) { return PictureLayers::isRecorded(level, layerOf(spot)); });
    if (level == 0) {
        ForgetAxisSpots();
        hsTitles.RemoveAll();
    }
    if (PictureLayers::isRecorded(level, Layer::Legend))
        hsLegend.RemoveAll();
    if (PictureLayers::isRecorded(level, Layer::Labels))
        hsShapes.RemoveAll();
    naSubset3DBar.RemoveAll();
    if (isForExport)
        layers.openExport({m_chart.nCanvasWidth, m_chart.nCanvasHeight});
    else
        layers.open(level);
    return level;
}

void Canvas::ForgetAxisSpots()
{
    hsAxisLabels.RemoveAll();
    hsTitles.RemoveIf([](const HotSpot& spot) {
        return spot.kind >= SpotKind::LeftLabel && spot.kind <= SpotKind::TopLabel;
    });
    dGridLabelValues.clear();
}

COLORREF nextSubsetColor(const RBaseEnt& chart, int& cycle)
{
    if (chart.nActiveViewingStyle == 0)
        return chart.dwaSubsetColors.GetAtSafe(cycle++);
    // A color of the background would hide the subset.
    const int count = chart.dwaMonoSubsetColors.GetSize();
    for (int tried = 0; tried < count; ++tried) {
        const COLORREF color = chart.dwaMonoSubsetColors[cycle % count];
        cycle = (cycle + 1) % count;
        if (color != chart.dwCurGraphBackColor)
            return color;
    }
    return chart.dwCurGraphBackColor;
}

void Canvas::SetTextColorTracked(HDC dc, COLORREF color)
{
    SetTextColor(dc, color);
    crTextColor = color;
}

bool Canvas::TextOutShadowed(HDC dc, int x, int y, std::string_view text)
{
    return TextOutShadowedColor(dc, crTextColor, x, y, text);
}

bool Canvas::TextOutShadowedColor(HDC dc, COLORREF color, int x, int y, std::string_view text)
{
    constexpr COLORREF WHITE = RGB(255, 255, 255);
    constexpr COLORREF GRAY = RGB(140, 140, 140);
    constexpr COLORREF BLACK = RGB(0, 0, 0);
    const bool dark = isDark(color);
    // Small letters would fill up.
    if (dark && (!m_chart.nDarkTextEmbossed || m_chart.nActiveFontSize > 1))
        return false;

    const int depth = std::max(m_chart.nTextWidth / 15, 1);
    const struct {
        COLORREF color;
        int shift;
    } light[] = {{BLACK, depth}, {BLACK, 2 * depth}}, embossed[] = {{WHITE, depth}, {GRAY, -depth}};
    for (const auto& layer : dark ? embossed : light) {
        SetTextColor(dc, layer.color);
        TextOut(dc, x + layer.shift, y + layer.shift, text);
    }
    SetTextColor(dc, color);
    return true;
}

Layer Canvas::layerOf(HDC dc) const
{
    const auto found = std::ranges::find_if(LAYERS, [&](Layer which) { return dc && layer(which) == dc; });
    return found == LAYERS.end() ? Layer::Data : *found;
}

Layer Canvas::layerOf(const HotSpot& spot) const
{
    if (spot.kind == SpotKind::PointLabel)
        return Layer::Labels;
    const int table = spot.kind - SpotKind::FirstTable;
    return table >= 0 && table < MAX_TABLES ? m_chart.tables[static_cast<std::size_t>(table)].layer()
                                            : Layer::Data;
}

void Canvas::OfferLabel(int kind, int axis, double value, std::string& text)
{
    constexpr std::size_t longestAnswer = 45;
    if (!m_host.GetSafeHwnd())
        return;
    m_host.stLabelExchange = {kind, axis, value, {}};
    const std::string_view offered =
        CutText(text, sizeof m_host.stLabelExchange.text - 1, m_host.nCharacterSet);
    offered.copy(m_host.stLabelExchange.text, offered.size());
    m_host.Notify(DVN_CUSTOMLABEL);
    const std::size_t length = strnlen(m_host.stLabelExchange.text, sizeof m_host.stLabelExchange.text);
    if (length <= longestAnswer)
        text.assign(m_host.stLabelExchange.text, length);
}
