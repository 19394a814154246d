/*
 * Prefers the loaded translation of a control's text to the caller's own; translated applies this
 * to a copy of the items and leaves those with id 0 alone.
 */
#include "dialogs/ControlTexts.h"

#include "resources/LibraryResources.h"

const char* controlText(int dialog, int control, const char* own)
{
    const char* text = LibraryResources::instance().translation.Find(dialog, control);
    return text ? text : own;
}

std::vector<DialogItem> translated(int dialog, std::span<const DialogItem> items)
{
    std::vector<DialogItem> result(items.begin(), items.end());
    for (DialogItem& item : result)
        if (item.id)
            item.text = controlText(dialog, item.id, item.text);
    return result;
}
