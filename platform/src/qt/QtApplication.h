#pragma once

namespace dvp {

/// Makes the Qt application unless the host has one; it then lives until the process ends. Call before
/// anything of Qt Gui or Widgets is touched. False when the host's own application has no graphics, and when
/// the process has ended so far that parts of Qt are gone.
bool EnsureQtApplication();
/// The same for windows, menus and boxes: the host's application must know widgets.
bool EnsureWidgets();

/// True when the application is not the host's. Hosts may make theirs after a chart.
bool OwnsApplication();
/// True when the desktop shows what charts have copied in this thread.
bool OffersClipboard();
/// Gives that to the desktop: the application goes then, and with it all of Qt's fonts. False when nobody
/// would miss anything.
bool HandOverClipboard();

/// False without an application, and as soon as the process ends: then no widget may be touched.
bool QtLives();

/// True when the application above had to do without a display: nobody can answer a box or choose from a
/// menu.
bool RunsUnattended();

} // namespace dvp
