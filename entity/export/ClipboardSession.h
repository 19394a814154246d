#pragma once

#include "platform/clipboard.h"
#include "platform/gdi.h"
#include "platform/metafile.h"

/// The clipboard while it is ours. It keeps its contents until Empty is called.
class ClipboardSession {
public:
    explicit ClipboardSession(HWND owner) : m_open(OpenClipboard(owner)) {}
    ~ClipboardSession()
    {
        if (m_open)
            CloseClipboard();
    }
    ClipboardSession(const ClipboardSession&) = delete;
    ClipboardSession& operator=(const ClipboardSession&) = delete;

    explicit operator bool() const { return m_open; }
    bool Empty() { return EmptyClipboard(); }
    /// What the clipboard does not take is freed.
    bool Give(int format, std::int32_t handle)
    {
        if (handle && SetClipboardData(format, handle))
            return true;
        GlobalFree(handle);
        return false;
    }

private:
    bool m_open;
};
