#pragma once

#include "platform/window.h"

class RBaseEnt;

/// The last picture in a place of that size, with the bitmaps and gradients that lie below it.
void drawWithBackground(RBaseEnt& chart, HDC dc, SIZE shown);

// Messages
LRESULT paintWindow(CWnd& chart, WPARAM, LPARAM);
LRESULT drawForPrint(CWnd& chart, WPARAM dc, LPARAM);
