#pragma once

#include "platform/src/ClipboardContents.h"

#include <memory>

namespace dvp {

/// Lets other programs paste what they know: texts, images, and metafiles as such or as images. Nothing is
/// converted before it is asked for.
void OfferToDesktop(std::shared_ptr<const ClipboardContents> contents);

} // namespace dvp
