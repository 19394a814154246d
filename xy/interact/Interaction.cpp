/*
 * Passes message map, hit test and table drawing to RBaseEnt; the mouse prompt answers 0, its text
 * untouched.
 */
#include "xy/core/BaseGrph.h"

const MessageMap* BaseGrph::GetMessageMap() const
{
    return RBaseEnt::GetMessageMap();
}

int BaseGrph::HitTest(int x, int y)
{
    return RBaseEnt::HitTest(x, y);
}

void BaseGrph::DrawTable(int table, HDC dc)
{
    RBaseEnt::DrawTable(table, dc);
}

int BaseGrph::GetMousePrompt(POINT, std::string&)
{
    return 0;
}
