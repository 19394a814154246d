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
    bool found = false;
    for (int id = FIRST; Has(id); ++id) {
        const bool isIt = !found && controls.SwatchColor(id) == color;
        controls.Check(id, isIt);
        found = found || isIt;
    }
}
