#pragma once

namespace dvp {

/// True as soon as the process ends: windows and the clipboard are then left alone. Pictures can be made
/// until the application object stops, or until parts of what they need have gone. That is why no static
/// container is ever destroyed.
bool ProcessEnds();

} // namespace dvp
