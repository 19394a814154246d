/*
 * Moves colors between an array and the swatch controls, whose ids run upward from FIRST in array
 * order, and handles marking and arrow keys.
 */
#include "dialogs/customize/Swatches.h"

void Swatches::Show(Controls& controls, const Colors& colors)
{
    int id = FIRST;
    for (const COLORREF color : colors)
        controls.SetSwatchColor(id++, color);
}

Swatches::Colors Swatches::Read(const Controls& controls)
{
    Colors colors;
    int id = FIRST;
    for (COLORREF& color : colors)
        color = controls.SwatchColor(id++);
    return colors;
}

void Swatches::Select(Controls& controls, COLORREF color)
{
    // If two swatches have the same color, the first is marked.
    for (int id = FIRST; Has(id); ++id)
        if (controls.SwatchColor(id) == color)
            return controls.Check(id, true);
}

void Swatches::GoOn(Controls& controls, int id, int columns, int rows)
{
    constexpr int LAST = FIRST + COUNT + 5; // six quick styles follow
    // A row holds 8 swatches, so one row down from 403 is 411. Only a sideways step wraps: left
    // from 403 goes to 424, while up from 405 would give 397 and does nothing.
    int next = id + columns + rows * COUNT / 2;
    if (columns != 0 && next < FIRST)
        next = LAST;
    if (next >= FIRST && next <= LAST)
        controls.GoTo(next);
}
