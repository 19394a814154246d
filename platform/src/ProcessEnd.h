#pragma once

namespace dvp {

// ProcessEnd.cpp tells how a process ends, and why so.

/// True when the process ends, and earlier for the thread that ends it: windows and the clipboard are then
/// left alone.
bool ProcessEnds();
/// False when it has ended so far that Qt's fonts are gone. Pictures are made until then.
bool FontsLive();

/// Held while Qt makes what it then keeps until the process ends, at least the first time.
class MakesLate {
public:
    enum Kind {
        Application,
        Fonts,      ///< from a file
        FontSearch, ///< for a family or a letter
        Widgets     ///< while they paint
    };
    explicit MakesLate(Kind kind);
    ~MakesLate();
    MakesLate(const MakesLate&) = delete;
    MakesLate& operator=(const MakesLate&) = delete;

private:
    Kind m_kind;
    bool m_isFirst;
};
/// Called by each thread that draws, and by each event.
void NoteThread();
void NoteEvent();

/// When the process ends, Qt waits for a thread that copies of the process don't have: those end before that.
/// To be called when Qt may have started it, with the application or with a window.
void EndCopiesEarly();

} // namespace dvp
