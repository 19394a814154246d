/*
 * Keeps pens and brushes for reuse, so that drawing need not create one for each stroke. penOf
 * turns a line type into style and width; the SelectCached methods look up color, style and width
 * in one of three tables, create what is missing and select it into the device context. A full
 * table lends its nearest color instead. The cache owns the objects until FreeGdiCache deletes
 * them, so callers must not.
 */
#include "entity/GdiCache.h"

#include "entity/RBaseEnt.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>

namespace {

// The width is the chart's line or heavy line width times factor, but at least pixels. With heavy
// lines of 3, LINE_DOUBLE gets 6; with 2, the 4 is raised to 5.
constexpr struct {
    int lineType;
    bool heavy; ///< measured in heavy lines
    double factor;
    int pixels; ///< at least
} kSolidLines[] = {
    {PS_SOLID, false, 1, 1},
    {LINE_THICK, true, 1, 3},
    {LINE_DOUBLE, true, 2, 5},
    {LINE_MEDIUM, true, 0.6, 2},
    {LINE_BROAD, true, 1.2, 4},
    {LINE_TRIPLE, true, 3, 6},
    {LINE_THIN, false, 1, 1},
    {LINE_FINE, false, 0.5, 1},
};

} // namespace

GdiCache::GdiCache(const RBaseEnt& chart)
    : m_chart(chart),
      m_pens{399, false, [](const Entry& pen) { return CreatePen(pen.style, pen.width, pen.color); }},
      m_brushes{199, false, [](const Entry& brush) { return CreateSolidBrush(brush.color); }},
      m_hatches{99, true, [](const Entry& brush) { return CreateHatchBrush(brush.style, brush.color); }}
{}

bool GdiCache::hasThinPens() const
{
    return m_chart.GetSafeHwnd() && m_chart.nScreenPensThin && !m_chart.canvas.isExport();
}

LinePen GdiCache::penOf(int lineType) const
{
    const auto* line = std::ranges::find(kSolidLines, lineType, [](const auto& l) { return l.lineType; });
    // Types outside the table are taken as pen styles. Width 1 keeps dashes and dots, which
    // CreatePen draws solid when wider.
    if (line == std::end(kSolidLines))
        return {lineType, 1};
    const int metric = line->heavy ? m_chart.nHeavyLineWidth : m_chart.nLineWidth;
    const int width = hasThinPens() ? 0 : ToInt(metric * line->factor);
    return {PS_SOLID, std::max(width, line->pixels)};
}

HPEN GdiCache::SelectCachedPen(HDC dc, LinePen pen, COLORREF color)
{
    return select(dc, m_pens, {color, pen.style(), pen.width()});
}

HBRUSH GdiCache::SelectCachedBrush(HDC dc, COLORREF color)
{
    return select(dc, m_brushes, {color, 0, 0});
}

bool GdiCache::hasOpenHatches() const
{
    return m_chart.nHatchBackColor == -1 && m_chart.dwCurGraphBackColor == PAINTED_AREA;
}

void GdiCache::SetHatchGround(HDC dc) const
{
    SetBkMode(dc, hasOpenHatches() ? TRANSPARENT : OPAQUE);
    SetBkColor(dc, m_chart.nHatchBackColor == -1 ? m_chart.dwCurGraphBackColor : m_chart.nHatchBackColor);
}

HBRUSH GdiCache::SelectCachedHatchBrush(HDC dc, COLORREF color, int hatch)
{
    // The ground belongs to the device context, not to the brush, so it is set again even for a
    // cached brush.
    SetHatchGround(dc);
    return select(dc, m_hatches, {color, hatch, 0});
}

HGDIOBJ GdiCache::select(HDC dc, Table& table, Entry wanted)
{
    const Entry* nearest = nullptr;
    std::int64_t least = 0;
    // From the newest entry, since strokes mostly repeat the last pen.
    for (std::size_t i = table.entries.size(); i-- > 0;) {
        const Entry& entry = table.entries[i];
        if (entry.color == wanted.color && entry.style == wanted.style && entry.width == wanted.width) {
            SelectObject(dc, entry.object);
            return entry.object;
        }
        if (table.styleKept && entry.style != wanted.style)
            continue;
        // Colors are compared as whole numbers, in which blue weighs most: from black, RGB(0, 0,
        // 1) is 65536 away and RGB(255, 0, 0) only 255. 64 bits keep the unsigned difference from
        // wrapping.
        const std::int64_t distance = std::abs(std::int64_t{wanted.color} - entry.color);
        if (!nearest || distance < least) {
            nearest = &entry;
            least = distance;
        }
    }
    if (table.entries.size() >= table.most) {
        // Without a nearest entry, as when no hatch of the wanted style is kept, the first one
        // serves.
        const HGDIOBJ object = (nearest ? nearest : table.entries.data())->object;
        SelectObject(dc, object);
        return object;
    }
    wanted.object = table.create(wanted);
    table.entries.push_back(wanted);
    SelectObject(dc, wanted.object);
    return wanted.object;
}

void GdiCache::FreeGdiCache()
{
    // GDI does not delete a pen or brush that is still selected, so they must be out of their
    // device contexts by now.
    for (Table* const table : {&m_pens, &m_brushes, &m_hatches}) {
        for (const Entry& entry : table->entries)
            DeleteObject(entry.object);
        table->entries.clear();
    }
}
