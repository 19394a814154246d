#pragma once

#include "platform/clipboard.h"

#include <memory>
#include <vector>

namespace dvp {

/// What was put on the clipboard, in that order. Owns all of it, and is shared with the desktop, which may
/// ask for it long after the clipboard has been emptied here.
struct ClipboardContents {
    struct Item {
        int format;
        std::int32_t handle;
    };
    std::vector<Item> items;

    ClipboardContents() = default;
    ~ClipboardContents();
    ClipboardContents(const ClipboardContents&) = delete;
    ClipboardContents& operator=(const ClipboardContents&) = delete;
    /// The handle of that format, or 0.
    std::int32_t find(int format) const;
};

const ClipboardContents& PresentContents();
/// Another program has taken the clipboard over.
void LoseContents(const ClipboardContents& contents);

/// Lets other programs paste what they know: texts, images, and metafiles as such or as images. Nothing is
/// converted before it is asked for.
void OfferToDesktop(std::shared_ptr<const ClipboardContents> contents);

/// The picture in its memory block; empty for anything else.
METAFILEPICT MetafilePicture(HGLOBAL block);

} // namespace dvp
