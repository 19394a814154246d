#pragma once

#include <string_view>

namespace dvp {

/// True as soon as the process ends: windows and the clipboard are then left alone. Pictures can be made
/// until the application object stops, or until parts of what they need have gone. That is why no static
/// container is ever destroyed.
bool ProcessEnds();

/// Threads of this process, of that name or of any. A copy of a process has only one.
int CountThreads(std::string_view name = {});
/// For the thread that ends the process, before what others draw with goes.
void LetOthersFinish();
/// Called by each thread that draws and by each event, to know what there is to wait for.
void NoteThread();
void NoteEvent();

} // namespace dvp
