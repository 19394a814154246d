#pragma once

#include "platform/gdi.h"

/// The color is that of code 73, a single pixel; the others take pen and brush of the context.
void drawPointSymbol(int code, HDC dc, int x, int y, int halfWidth, int halfHeight, COLORREF color = 0);
