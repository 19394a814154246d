/*
 * Hands out the text and state of one item of the open menu, cut to the caller's buffer, and
 * passes a chosen id on.
 */
#include "dvhost.h"

#include "platform/src/OpenMenu.h"

#include <cstdio>

int dvhost_menu_item(int id, char* text, size_t size, int* state)
{
    MenuItemState item;
    if (!GetOpenMenuItem(id, item))
        return 0;
    if (text && size)
        std::snprintf(text, size, "%s", item.text.c_str());
    if (state)
        *state = (item.checked ? DVHOST_MENU_CHECKED : 0) | (item.enabled ? 0 : DVHOST_MENU_GREYED);
    return 1;
}

int dvhost_menu_choose(int id)
{
    return ChooseFromOpenMenu(id);
}
