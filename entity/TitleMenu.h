#pragma once

#include "platform/menu.h"

#include <string>

/// A small raised box with a text that pops up at the mouse, such as the values under a double click. It
/// closes with the next click or key.
class TitleMenu : private CMenu {
public:
    explicit TitleMenu(std::string text);
    ~TitleMenu() override;
    TitleMenu(const TitleMenu&) = delete;
    TitleMenu& operator=(const TitleMenu&) = delete;

    bool Track(POINT screen, HWND owner) const { return TrackPopupMenu(m_menu, screen, owner); }

private:
    SIZE MeasureItem(int id) override;
    void DrawItem(int id, HDC dc, const RECT& rect) override;

    std::string m_text;
    HMENU m_menu;
};
