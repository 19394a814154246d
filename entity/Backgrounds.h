#pragma once

#include "base/AxisIndex.h"
#include "platform/classes.h"
#include "platform/gdi.h"

#include <utility>
#include <vector>

class RBaseEnt;

/// An area that is painted below the picture, in canvas units.
struct BackgroundArea {
    enum class Kind { Gradient, Bitmap, Shadow };
    Kind kind = Kind::Gradient;
    RECT rect; ///< right and bottom inside
    COLORREF startColor = 0;
    COLORREF endColor = 0;
    /// Gradient: 1 top to bottom, others left to right
    int direction = 0;
    HBITMAP bitmap = 0;
    int placement = 0;
    /// A thin frame around the area, as the border style allows
    bool outline = false;
    /// A shadow that falls on the other areas, not below them
    bool overAreas = false;
};

/// The number of the library's own bitmap with that name, 1700 to 1710; 0 for those of files.
int ownBitmap(const CString& name);

/// A bitmap that the host gives or names: a number of the library's own or a file. 0 while there is none.
class NamedBitmap {
public:
    NamedBitmap() = default;
    NamedBitmap(const NamedBitmap&) = delete;
    NamedBitmap& operator=(const NamedBitmap&) = delete;
    ~NamedBitmap() { Forget(); }

    HBITMAP get(HBITMAP given, const CString& name);
    /// A changed name is loaded when it is next drawn.
    void Forget();

private:
    HBITMAP m_bitmap = 0;
};

/// Gradients, bitmaps and soft shadows behind the chart. The picture itself leaves these areas open.
class Backgrounds {
public:
    explicit Backgrounds(const RBaseEnt& chart) : m_chart(chart) {}

    void Add(const BackgroundArea& area) { m_areas.push_back(area); }
    /// The gradient and the bitmap that an axis has behind its plotting area; false when it has none.
    bool AddGraphArea(AxisNumber axis, const RECT& rect, bool outline);
    void RemoveAll() { m_areas.clear(); }

    /// Paints the desk and the areas into that rectangle of the target, right and bottom inside.
    void DrawBackground(HDC reference, HDC target, const RECT& rect);

    HBITMAP deskBitmap();
    HBITMAP areaBitmap(AxisNumber axis);
    HBITMAP tableBitmap();
    void ForgetDeskBitmap() { m_desk.Forget(); }
    void ForgetAreaBitmap(AxisNumber axis) { m_axes[axis].Forget(); }
    void ForgetTableBitmap() { m_table.Forget(); }
    void ForgetBitmaps();

private:
    const RBaseEnt& m_chart;
    std::vector<BackgroundArea> m_areas;
    NamedBitmap m_desk;
    PerAxis<NamedBitmap> m_axes;
    NamedBitmap m_table;
};
