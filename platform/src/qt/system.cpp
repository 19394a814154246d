#include "platform/app.h"

#include "platform/numbers.h"
#include "platform/src/qt/QtApplication.h"

#include <QFontInfo>
#include <QGuiApplication>
#include <QScreen>

namespace dvp {

bool HasFonts()
{
    // Three families are listed even where there are none.
    static const bool has = EnsureQtApplication() && !QFontInfo(QFont()).family().isEmpty();
    return has;
}

namespace {

SIZE screenSize()
{
    const QScreen* screen = EnsureQtApplication() ? QGuiApplication::primaryScreen() : nullptr;
    return screen ? SIZE{screen->size().width(), screen->size().height()} : SIZE{};
}

} // namespace

int GetSystemMetrics(SystemMetric metric)
{
    switch (metric) {
    case SystemMetric::ScreenWidth:
        return screenSize().cx;
    case SystemMetric::ScreenHeight:
        return screenSize().cy;
    case SystemMetric::CaptionHeight:
    case SystemMetric::MenuHeight:
        return 19;
    case SystemMetric::BorderWidth:
        return 1;
    }
    return 0;
}

} // namespace dvp
