/*
 * Keeps cursors behind handles and shows them on the widget under the pointer. LoadCursor
 * registers an object that knows only its number; SetCursor has the Qt cursor made from it on
 * first showing, from a system shape or from a picture in the resources. The handle set last and
 * the depth of nested wait cursors are kept for the whole process, and both work without an
 * application.
 */
#include "platform/app.h"
#include "platform/src/HandleTable.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/src/qt/WindowObject.h"
#include "platform/src/qt/input.h"

#include <QApplication>
#include <QCursor>
#include <QPainter>
#include <QPixmap>

#include <algorithm>
#include <array>
#include <memory>
#include <utility>

namespace dvp {

namespace {

class Cursor final : public Handled<Cursor, HandleKind::Cursor> {
public:
    explicit Cursor(int id) : m_id(id) {}

    /// Made when it is first shown: charts without a window load their cursors, too.
    const QCursor& shape()
    {
        // Pixmaps need a running application, so this may be called only once there is one;
        // SetCursor checks that first.
        if (!m_shape)
            m_shape = std::make_unique<QCursor>(make());
        return *m_shape;
    }

private:
    QCursor make() const;

    int m_id;
    std::unique_ptr<QCursor> m_shape;
};

/// By number, from 1.
constexpr std::array kSystemShapes{Qt::ArrowCursor, Qt::IBeamCursor, Qt::WaitCursor, Qt::CrossCursor,
    Qt::UpArrowCursor, Qt::SizeAllCursor, Qt::ArrowCursor, Qt::SizeFDiagCursor, Qt::SizeBDiagCursor,
    Qt::SizeHorCursor, Qt::SizeVerCursor};

bool isSystemShape(int id)
{
    return id >= 1 && id <= static_cast<int>(kSystemShapes.size());
}

const Resources::Cursor* findPicture(int id)
{
    const Resources* resources = GetResources();
    return resources ? resources->cursor(id) : nullptr;
}

QCursor drawn(const Resources::Cursor& cursor)
{
    constexpr int kSide = 32;
    QImage picture(kSide, kSide, QImage::Format_ARGB32);
    picture.fill(Qt::transparent);
    for (int y = 0; y < kSide; ++y)
        for (int x = 0; x < kSide && cursor.rows[y][x]; ++x)
            if (cursor.rows[y][x] != ' ')
                picture.setPixelColor(x, y, cursor.rows[y][x] == '#' ? Qt::black : Qt::white);
    return QCursor(QPixmap::fromImage(picture), cursor.hotX, cursor.hotY);
}

QCursor Cursor::make() const
{
    if (isSystemShape(m_id))
        return kSystemShapes[static_cast<std::size_t>(m_id - 1)];
    const Resources::Cursor* picture = findPicture(m_id);
    return picture ? drawn(*picture) : QCursor();
}

HCURSOR current = 0;
int waiting = 0;

} // namespace

HCURSOR LoadCursor(int id)
{
    if (isSystemShape(id)) {
        // Charts ask for them whenever the mouse moves: everybody shares one of each.
        static std::array<HCURSOR, kSystemShapes.size()> shared{};
        HCURSOR& cursor = shared[static_cast<std::size_t>(id - 1)];
        // True on first use, when the entry is still 0, and again after somebody has destroyed the
        // shared cursor.
        if (!Look<Cursor>(cursor))
            cursor = Register(std::make_shared<Cursor>(id));
        return cursor;
    }
    // Each call registers a new handle here, which is the caller's to destroy.
    return findPicture(id) ? Register(std::make_shared<Cursor>(id)) : 0;
}

void DestroyCursor(HCURSOR cursor)
{
    Remove<Cursor>(cursor);
}

HCURSOR SetCursor(HCURSOR cursor)
{
    // Noted even without an application, so that the caller gets the right handle back to restore
    // later.
    const HCURSOR before = std::exchange(current, cursor);
    if (!qApp)
        return before;
    QWidget* under = WidgetOf(WindowAround(WidgetUnderPointer()));
    Cursor* shown = Look<Cursor>(cursor);
    // A handle without a cursor leaves the widget's shape as it was.
    if (under && shown)
        under->setCursor(shown->shape());
    return before;
}

void BeginWaitCursor()
{
    // A host that only makes images needs no application for this.
    if (++waiting == 1 && qApp)
        QGuiApplication::setOverrideCursor(Qt::WaitCursor);
}

void EndWaitCursor()
{
    if (waiting == 0)
        return;
    // Only the outermost pair touches Qt: two begins and two ends count 1, 2, 1, 0. An end without
    // a begin has already returned above.
    if (--waiting == 0 && qApp)
        QGuiApplication::restoreOverrideCursor();
}

} // namespace dvp
