/*
 * Keeps one clipboard for the process: a list of handles by format, owned by shared contents that
 * free them when their last owner goes. Changes need OpenClipboard first, then usually
 * EmptyClipboard and SetClipboardData; CloseClipboard offers changed contents to the desktop.
 * Reading works without opening.
 */
#include "platform/clipboard.h"

#include "platform/src/ClipboardContents.h"
#include "platform/src/CodePages.h"
#include "platform/src/ProcessEnd.h"
#include "platform/window.h"

#include "platform/bitmap.h"
#include "platform/gdi.h"
#include "platform/metafile.h"

#include <algorithm>
#include <cstring>
#include <new>
#include <string>
#include <utility>

namespace dvp {

namespace {

struct State {
    bool isOpen = false;
    bool isChanged = false;
    // The window that opened it, or 0 if none was named.
    HWND holder = 0;
    std::shared_ptr<ClipboardContents> contents = std::make_shared<ClipboardContents>();
};

State& clipboard()
{
    static auto& only = *new State;
    return only;
}

/// Registered formats count up from here, by their names in any case.
constexpr int kFirstRegistered = 0xC000;
std::vector<std::u16string>& registeredNames()
{
    static auto& all = *new std::vector<std::u16string>;
    return all;
}

bool fits(int format, std::int32_t handle)
{
    if (format == CF_BITMAP)
        return IsHandle(handle, HandleKind::Bitmap);
    // The handle is a block whose record names the metafile, so that one is checked. Formats other
    // than these two must be plain blocks.
    if (format == CF_METAFILEPICT)
        return IsHandle(MetafilePicture(handle).hMF, HandleKind::Metafile);
    return IsHandle(handle, HandleKind::Block);
}

void release(const ClipboardContents::Item& item)
{
    // The metafile's handle lies in the block, so it must be read before the block is freed below.
    if (item.format == CF_METAFILEPICT)
        DeleteMetaFile(MetafilePicture(item.handle).hMF);
    if (item.format == CF_BITMAP)
        DeleteObject(item.handle);
    else
        GlobalFree(item.handle);
}

} // namespace

METAFILEPICT MetafilePicture(HGLOBAL block)
{
    METAFILEPICT picture;
    // A block too small for the record leaves the picture at its defaults.
    if (GlobalSize(block) >= sizeof picture)
        std::memcpy(&picture, GlobalLock(block), sizeof picture);
    GlobalUnlock(block);
    return picture;
}

ClipboardContents::~ClipboardContents()
{
    for (const Item& item : items)
        release(item);
}

std::int32_t ClipboardContents::find(int format) const
{
    const auto found =
        std::find_if(items.begin(), items.end(), [=](const Item& item) { return item.format == format; });
    return found == items.end() ? 0 : found->handle;
}

const ClipboardContents& PresentContents()
{
    return *clipboard().contents;
}

void LoseContents(const ClipboardContents& contents)
{
    // Newer contents stay when word about older ones comes late.
    if (clipboard().contents.get() == &contents)
        clipboard().contents = std::make_shared<ClipboardContents>();
}

bool OpenClipboard(HWND owner)
{
    State& state = clipboard();
    // A holder window that is gone no longer blocks others; opened without a window, the clipboard
    // is held until CloseClipboard.
    const bool isHeld = state.isOpen && (!state.holder || IsWindow(state.holder));
    if (isHeld || (owner && !IsWindow(owner)) || ProcessEnds())
        return false;
    state.isOpen = true;
    state.isChanged = false;
    state.holder = owner;
    return true;
}

bool EmptyClipboard()
{
    State& state = clipboard();
    if (!state.isOpen)
        return false;
    // Replaced, not cleared: whoever still shares the old contents keeps them and their handles
    // alive.
    state.contents = std::make_shared<ClipboardContents>();
    state.isChanged = true;
    return true;
}

bool SetClipboardData(int format, std::int32_t handle)
{
    State& state = clipboard();
    if (!state.isOpen || format <= 0 || !fits(format, handle))
        return false;
    auto& items = state.contents->items;
    const auto same =
        std::find_if(items.begin(), items.end(), [=](const auto& item) { return item.format == format; });
    // With success the handle belongs to the contents, and one it replaces is released. Setting
    // the same handle again must not release it, or the list would hold a dead one.
    if (same == items.end())
        items.push_back({format, handle});
    else if (same->handle != handle)
        release(std::exchange(*same, {format, handle}));
    state.isChanged = true;
    return true;
}

std::int32_t GetClipboardData(int format)
{
    return PresentContents().find(format);
}

int RegisterClipboardFormat(const char* name)
{
    if (!name || !*name)
        return 0;
    auto& names = registeredNames();
    const std::u16string wanted = InLowerCase(Decode(name, 0));
    const auto found = std::find(names.begin(), names.end(), wanted);
    // Taken before push_back, which may invalidate `found`. For a new name it is the old size,
    // just where the name lands: the first gets 0xC000, the second 0xC001.
    const auto index = found - names.begin();
    if (found == names.end())
        names.push_back(wanted);
    return kFirstRegistered + static_cast<int>(index);
}

bool CloseClipboard()
{
    State& state = clipboard();
    // The clipboard counts as closed even if the offer below fails.
    if (!std::exchange(state.isOpen, false))
        return false;
    try {
        if (state.isChanged)
            OfferToDesktop(state.contents);
    } catch (const std::bad_alloc&) {
        return false; // Whoever copied something ends with this. Charts of this process can paste it.
    }
    return true;
}

} // namespace dvp
