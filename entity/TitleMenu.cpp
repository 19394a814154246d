/*
 * Shows a text in a popup menu with a single item that it measures and draws itself. The
 * constructor creates the menu and hands this object to the item; when the menu opens, MeasureItem
 * gives the size of the box and DrawItem paints it.
 */
#include "entity/TitleMenu.h"

#include "base/Scope.h"

#include <utility>

namespace {

/// Beyond the popup menu's commands, so that choosing it does nothing.
constexpr int COMMAND = 30684;
constexpr int MARGIN = 2;

constexpr COLORREF LIGHT_GRAY = RGB(192, 192, 192);
constexpr COLORREF GRAY = RGB(128, 128, 128);
constexpr COLORREF WHITE = RGB(255, 255, 255);

void drawCorner(HDC dc, COLORREF color, POINT from, POINT corner, POINT to)
{
    const Selected pen{dc, CreatePen(PS_SOLID, 1, color)};
    const POINT points[] = {from, corner, to};
    Polyline(dc, points);
}

} // namespace

TitleMenu::TitleMenu(std::string text) : m_text(std::move(text)), m_menu(CreatePopupMenu())
{
    // The item refers to this object, which must therefore stay at its address while the menu
    // exists.
    AppendOwnerDrawn(m_menu, COMMAND, this);
}

TitleMenu::~TitleMenu()
{
    DestroyMenu(m_menu);
}

SIZE TitleMenu::MeasureItem(int)
{
    const HDC screen = GetDC(0);
    const SIZE text = GetTextExtent(screen, m_text);
    ReleaseDC(0, screen);
    // Twice the margin at either side, once above and below: a text of 50 by 16 needs 58 by 20.
    return {text.cx + 4 * MARGIN, text.cy + 2 * MARGIN};
}

void TitleMenu::DrawItem(int, HDC dc, const RECT& rect)
{
    {
        const HBRUSH face = CreateSolidBrush(LIGHT_GRAY);
        FillRect(dc, rect, face);
        DeleteObject(face);
    }
    const POINT bottomLeft = {rect.left, rect.bottom - 1};
    const POINT topRight = {rect.right - 1, rect.top};
    drawCorner(dc, WHITE, bottomLeft, {rect.left, rect.top}, topRight);
    // Light at the top left and dark at the bottom right make the box look raised. The right and
    // bottom edges of a RECT are exclusive, hence the - 1.
    drawCorner(dc, GRAY, topRight, {rect.right - 1, rect.bottom - 1}, bottomLeft);

    SetBkMode(dc, TRANSPARENT);
    SetTextColor(dc, RGB(0, 0, 0));
    SetTextAlign(dc, TA_CENTER | TA_TOP);
    TextOut(dc, (rect.left + rect.right) / 2, rect.top + MARGIN, m_text);
}
