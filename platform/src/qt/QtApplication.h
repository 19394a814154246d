#pragma once

namespace dvp {

/// Makes the Qt application unless the host has one; it then lives until the process ends. Call before
/// anything of Qt Gui or Widgets is touched. False when the host's own application has no graphics, and when
/// the process has ended so far that parts of Qt are gone.
bool EnsureQtApplication();
/// The same for windows, menus and boxes: the host's application must know widgets.
bool EnsureWidgets();

/// When the process ends, Qt waits for a thread that copies of the process don't have: those end before that.
/// To be called when Qt may have started it, with the application or with a window.
void EndCopiesEarly();

/// False without an application, and as soon as the process ends: then no widget may be touched.
bool QtLives();

/// True when the application above had to do without a display: nobody can answer a box or choose from a
/// menu.
bool RunsUnattended();

} // namespace dvp
