/*
 * Answers questions about system sizes: the screen's come from Qt's primary screen, the others are
 * fixed numbers, and an unlisted metric gives 0. Without a Qt application or a screen, width and
 * height are 0 as well.
 */
#include "platform/app.h"

#include "platform/numbers.h"
#include "platform/src/qt/QtApplication.h"

#include <QGuiApplication>
#include <QScreen>

namespace dvp {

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
