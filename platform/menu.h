#pragma once

#include "platform/api.h"
#include "platform/gdi.h"
#include "platform/handles.h"

#include <string>

/// Popup menus. Items are found by their 16-bit id, also inside submenus; a submenu's entry has its own menu
/// handle as id.
namespace dvp {

/// Measures and draws an owner-drawn item.
class DVPLATFORM_API CMenu {
public:
    virtual ~CMenu();
    virtual SIZE MeasureItem(int id) = 0;
    virtual void DrawItem(int id, HDC dc, const RECT& rect) = 0;
};

DVPLATFORM_API HMENU CreatePopupMenu();
DVPLATFORM_API void DestroyMenu(HMENU menu); ///< and its submenus
DVPLATFORM_API bool AppendMenuItem(HMENU menu, int id, const std::string& text);
DVPLATFORM_API bool AppendMenuSeparator(HMENU menu);
DVPLATFORM_API bool AppendSubMenu(HMENU menu, HMENU submenu, const std::string& text);
DVPLATFORM_API bool AppendOwnerDrawn(HMENU menu, int id, CMenu* painter);
DVPLATFORM_API bool DeleteMenu(HMENU menu, int id); ///< false: no such item
DVPLATFORM_API bool CheckMenuItem(HMENU menu, int id, bool check);
DVPLATFORM_API bool EnableMenuItem(HMENU menu, int id, bool enable);
struct MenuItemState {
    std::string text;
    bool checked = false;
    bool enabled = true;
};
DVPLATFORM_API bool GetMenuItem(HMENU menu, int id, MenuItemState& state);
DVPLATFORM_API int GetMenuItemCount(HMENU menu);
/// Blocks while the menu shows and sends the choice to the owner as WM_COMMAND; false when it could not show.
DVPLATFORM_API bool TrackPopupMenu(HMENU menu, POINT screen, HWND owner);

} // namespace dvp

using namespace dvp;
