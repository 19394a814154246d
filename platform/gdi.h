#pragma once

#include "platform/api.h"
#include "platform/handles.h"
#include "platform/numbers.h"

#include <functional>
#include <span>
#include <string>
#include <string_view>

/// Drawing. A context records, draws on a bitmap or window, or prints, and no routine knows which. Context 0
/// draws nothing and measures 0. Handles are plain numbers: delete what you create.
namespace dvp {

// Contexts
DVPLATFORM_API HDC GetDC(HWND window); ///< 0: the screen
DVPLATFORM_API void ReleaseDC(HWND window, HDC dc);
DVPLATFORM_API HDC CreateCompatibleDC(HDC like);
DVPLATFORM_API void DeleteDC(HDC dc);
DVPLATFORM_API bool SaveDC(HDC dc); ///< one level
DVPLATFORM_API bool RestoreDC(HDC dc);

enum class DeviceCap { Technology, HorzRes, VertRes, LogPixelsX, LogPixelsY, Planes, BitsPixel };
constexpr int TECHNOLOGY_DISPLAY = 1;
constexpr int TECHNOLOGY_PRINTER = 2;
DVPLATFORM_API int GetDeviceCaps(HDC dc, DeviceCap cap);

// Mapping. Setters answer the old value. Extents are kept in both modes and act in the anisotropic one.
constexpr int MM_TEXT = 1;
constexpr int MM_ANISOTROPIC = 8;
DVPLATFORM_API int SetMapMode(HDC dc, int mode);
DVPLATFORM_API int GetMapMode(HDC dc);
DVPLATFORM_API POINT SetWindowOrg(HDC dc, int x, int y);
DVPLATFORM_API SIZE SetWindowExt(HDC dc, int width, int height);
DVPLATFORM_API POINT SetViewportOrg(HDC dc, int x, int y);
DVPLATFORM_API SIZE SetViewportExt(HDC dc, int width, int height);
DVPLATFORM_API POINT GetWindowOrg(HDC dc);
DVPLATFORM_API SIZE GetWindowExt(HDC dc);
DVPLATFORM_API POINT GetViewportOrg(HDC dc);
DVPLATFORM_API SIZE GetViewportExt(HDC dc);

// Objects
constexpr int PS_SOLID = 0;
constexpr int PS_DASH = 1;
constexpr int PS_DOT = 2;
constexpr int PS_DASHDOT = 3;
constexpr int PS_DASHDOTDOT = 4;
constexpr int PS_NULL = 5;
DVPLATFORM_API HPEN CreatePen(int style, int width, COLORREF color);

constexpr int HS_HORIZONTAL = 0;
constexpr int HS_VERTICAL = 1;
constexpr int HS_FDIAGONAL = 2;
constexpr int HS_BDIAGONAL = 3;
constexpr int HS_CROSS = 4;
constexpr int HS_DIAGCROSS = 5;
/// Colour -1 gives the hollow brush.
DVPLATFORM_API HBRUSH CreateSolidBrush(COLORREF color);
DVPLATFORM_API HBRUSH CreateHatchBrush(int hatch, COLORREF color);
/// 8 x 8 pattern: set bits take the background colour, clear bits the text colour, as they stand when
/// drawing.
DVPLATFORM_API HBRUSH CreatePatternBrush(HBITMAP bitmap);

struct FontRequest {
    int height = 0;     ///< of the text cell; 0 draws nothing
    int width = 0;      ///< average character; 0 natural
    int escapement = 0; ///< tenths of a degree, counter-clockwise
    int weight = 400;   ///< bold from 600
    bool italic = false;
    bool underline = false;
    bool strikeOut = false;
    int charset = 0;
    std::string face = {}; ///< 31 characters count
};
DVPLATFORM_API HFONT CreateFont(const FontRequest& request);

enum class StockObject {
    BlackPen,
    WhitePen,
    NullPen,
    WhiteBrush,
    BlackBrush,
    GrayBrush,
    NullBrush,
    SystemFont
};
DVPLATFORM_API HGDIOBJ GetStockObject(StockObject object);
/// Answers the object of that kind that was selected before. For a region see SelectClipRgn.
DVPLATFORM_API HGDIOBJ SelectObject(HDC dc, HGDIOBJ object);
/// Selected objects stay alive in their contexts.
DVPLATFORM_API bool DeleteObject(HGDIOBJ object);

// State. Setters answer the old value.
constexpr int TRANSPARENT = 1;
constexpr int OPAQUE = 2;
DVPLATFORM_API int SetBkMode(HDC dc, int mode);
DVPLATFORM_API COLORREF SetBkColor(HDC dc, COLORREF color);
DVPLATFORM_API COLORREF SetTextColor(HDC dc, COLORREF color);
DVPLATFORM_API COLORREF GetTextColor(HDC dc);
constexpr int TA_LEFT = 0;
constexpr int TA_UPDATECP = 1;
constexpr int TA_RIGHT = 2;
constexpr int TA_CENTER = 6;
constexpr int TA_TOP = 0;
constexpr int TA_BOTTOM = 8;
DVPLATFORM_API int SetTextAlign(HDC dc, int align);
constexpr int R2_NOT = 6;
constexpr int R2_COPYPEN = 13;
DVPLATFORM_API int SetROP2(HDC dc, int mode);
constexpr int ALTERNATE = 1;
constexpr int WINDING = 2;
DVPLATFORM_API int SetPolyFillMode(HDC dc, int mode);

// Shapes. Right and bottom are excluded, corners come in any order.
DVPLATFORM_API POINT MoveTo(HDC dc, int x, int y);
DVPLATFORM_API void LineTo(HDC dc, int x, int y); ///< without the last pixel
DVPLATFORM_API void Polyline(HDC dc, std::span<const POINT> points);
DVPLATFORM_API void Polygon(HDC dc, std::span<const POINT> points);
// With corners between whole units, for what would look shaky otherwise. Level and upright lines are crisp on
// whole units, and smooth elsewhere.
DVPLATFORM_API void Polyline(HDC dc, std::span<const PointF> points);
DVPLATFORM_API void Polygon(HDC dc, std::span<const PointF> points);
/// One area of several outlines, which follow each other with so many corners each: islands, and holes in
/// them.
DVPLATFORM_API void PolyPolygon(HDC dc, std::span<const PointF> points, std::span<const int> counts);
DVPLATFORM_API void Rectangle(HDC dc, int left, int top, int right, int bottom);
DVPLATFORM_API void RoundRect(
    HDC dc, int left, int top, int right, int bottom, int cornerWidth, int cornerHeight);
DVPLATFORM_API void Ellipse(HDC dc, int left, int top, int right, int bottom);
/// Counter-clockwise from the ray through `start` to the one through `end`; equal rays give the whole
/// ellipse.
DVPLATFORM_API void Arc(HDC dc, int left, int top, int right, int bottom, POINT start, POINT end);
DVPLATFORM_API void Pie(HDC dc, int left, int top, int right, int bottom, POINT start, POINT end);
DVPLATFORM_API void SetPixel(HDC dc, int x, int y, COLORREF color);
/// The same shapes at each place. `draw` draws them at one, on the context that it gets, with the pen and
/// brush in force here: it is not asked for every place where they can be copied.
DVPLATFORM_API void DrawAtEach(
    HDC dc, std::span<const POINT> places, const std::function<void(HDC dc, POINT at)>& draw);
DVPLATFORM_API void FillRect(HDC dc, const RECT& rect, HBRUSH brush);
DVPLATFORM_API void FrameRect(HDC dc, const RECT& rect, HBRUSH brush);
DVPLATFORM_API void InvertRect(HDC dc, const RECT& rect);
DVPLATFORM_API bool GradientFill(HDC dc, const RECT& rect, COLORREF from, COLORREF to, bool vertical);
/// The source at half strength.
DVPLATFORM_API bool AlphaBlend(HDC target, const RECT& to, HDC source, const RECT& from);

// Text. The extent depends on the font alone: what was measured at W covers W wherever it is played.
DVPLATFORM_API void TextOut(HDC dc, int x, int y, std::string_view text);
DVPLATFORM_API SIZE GetTextExtent(HDC dc, std::string_view text);
/// Answering false ends the enumeration.
DVPLATFORM_API void EnumFontFamilies(
    const std::function<bool(const std::string& face, int charset, bool outline)>& each);

// Regions
DVPLATFORM_API HRGN CreateRectRgn(const RECT& rect);
DVPLATFORM_API HRGN CreateEllipticRgn(const RECT& rect);
DVPLATFORM_API HRGN CreatePolygonRgn(std::span<const POINT> points);
DVPLATFORM_API bool PtInRegion(HRGN region, int x, int y);
/// In the context's own units, on a recording as on a device; replaces the clip before. 0 takes it away.
DVPLATFORM_API void SelectClipRgn(HDC dc, HRGN region);
/// In device pixels whatever the mapping; null takes it away.
DVPLATFORM_API void SetDeviceClip(HDC dc, const RECT* rect);

} // namespace dvp

using namespace dvp;
