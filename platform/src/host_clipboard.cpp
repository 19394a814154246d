/*
 * Lets a host list the clipboard's formats, register one by name and fetch data.
 */
#include "dvhost.h"

#include "platform/src/ClipboardContents.h"

#include <algorithm>

int dvhost_clipboard_formats(int32_t* formats, int room)
{
    const auto& items = PresentContents().items;
    // The result is the full count whatever the room: with 5 items and room for 3, this writes 3
    // and returns 5.
    const auto written = formats ? std::clamp<std::ptrdiff_t>(room, 0, std::ssize(items)) : 0;
    std::transform(
        items.begin(), items.begin() + written, formats, [](const auto& item) { return item.format; });
    return static_cast<int>(items.size());
}

int dvhost_clipboard_format(const char* name)
{
    return RegisterClipboardFormat(name);
}

int32_t dvhost_clipboard_data(int format)
{
    return GetClipboardData(format);
}
