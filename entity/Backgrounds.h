#pragma once

#include "entity/AxisIndex.h"
#include "platform/gdi.h"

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
    bool outline = false;
    /// A shadow that falls on the other areas, not below them
    bool overAreas = false;
};

/// Gradients, bitmaps and soft shadows behind the chart. The picture itself leaves these areas open.
class Backgrounds {
public:
    explicit Backgrounds(const RBaseEnt& chart) : m_chart(chart) {}
    Backgrounds(const Backgrounds&) = delete;
    Backgrounds& operator=(const Backgrounds&) = delete;
    ~Backgrounds();

    void Add(const BackgroundArea& area) { m_areas.push_back(area); }
    void RemoveAll() { m_areas.clear(); }
    const std::vector<BackgroundArea>& areas() const { return m_areas; }

    /// Paints the desk and the areas into that rectangle of the target, right and bottom inside.
    void DrawBackground(HDC reference, HDC target, const RECT& rect);

    // The host's bitmap, else the one that the text names: a number from 1700 to 1710 or a file. 0 for none.
    HBITMAP deskBitmap();
    HBITMAP areaBitmap(AxisNumber axis);
    HBITMAP tableBitmap();
    // A changed name is loaded again when it is next drawn.
    void ForgetDeskBitmap();
    void ForgetAreaBitmap(AxisNumber axis);
    void ForgetTableBitmap();

private:
    const RBaseEnt& m_chart;
    std::vector<BackgroundArea> m_areas;
    HBITMAP hDeskBitmap = 0;
    PerAxis<HBITMAP> hAreaBitmap;
    HBITMAP hExtraBitmap = 0;
};
