/*
 * Sets up the chart object with its starting colors and names its runtime class; the destructor
 * ends dialogs and window first, then frees the drawing objects and cursors that the chart holds.
 */
#include "entity/RBaseEnt.h"

namespace {

constexpr std::array<COLORREF, 16> kStandardColors = {RGB(0, 0, 0), RGB(0, 0, 128), RGB(0, 128, 0),
    RGB(0, 128, 128), RGB(128, 0, 0), RGB(128, 0, 128), RGB(128, 128, 0), RGB(128, 128, 128),
    RGB(255, 255, 255), RGB(0, 0, 255), RGB(0, 255, 0), RGB(0, 255, 255), RGB(255, 0, 0), RGB(255, 0, 255),
    RGB(255, 255, 0), RGB(192, 192, 192)};

} // namespace

const CRuntimeClass RBaseEnt::classRBaseEnt = {
    "RBaseEnt", 1, []() -> CObject* { return new RBaseEnt; }, &classCWnd};

RBaseEnt::RBaseEnt() : dwSwatchColors{kStandardColors, kStandardColors} {}

RBaseEnt::~RBaseEnt()
{
    dialogs.CloseAll();
    DestroyWindow();
    // GDI does not delete a bitmap while it is selected into a context, so the context goes before
    // the bitmap.
    DeleteDC(nCachedBitmapDC);
    DeleteObject(nCachedBitmap);
    // Bitmaps that the host handed over end with the chart, too.
    DeleteObject(nDeskBitmapHandle);
    DeleteObject(nTableBitmapHandle);
    for (const AxisSettings& axis : axes)
        DeleteObject(axis.nGraphBitmapHandle);
    for (const HCURSOR cursor : {hCursor1580, hCursor1581, hCursor1582})
        DestroyCursor(cursor);
}

const CRuntimeClass* RBaseEnt::GetRuntimeClass() const
{
    return &classRBaseEnt;
}
