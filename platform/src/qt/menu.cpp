/*
 * Keeps popup menus as lists of items behind handles and builds a Qt menu from them when
 * TrackPopupMenu opens one. Items are found by id through the menu and its submenus; the id of a
 * submenu's item is its handle, so one search serves both. What the user picks, or what
 * ChooseFromOpenMenu notes, goes to the owner as WM_COMMAND after the menu has closed. One menu
 * can be open at a time, and a set of living painters tells which owner-drawn items can still be
 * drawn.
 */
#include "platform/menu.h"

#include "platform/src/HandleTable.h"
#include "platform/src/OpenMenu.h"
#include "platform/src/Surface.h"
#include "platform/src/qt/Images.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/src/qt/Texts.h"
#include "platform/src/qt/WindowObject.h"

#include <QApplication>
#include <QMenu>
#include <QPainter>
#include <QWidgetAction>

#include <algorithm>
#include <set>
#include <utility>
#include <vector>

namespace dvp {

namespace {

/// The items as data: charts without a window have menus, too, and Qt's are made when one opens.
class Menu final : public Handled<Menu, HandleKind::Menu> {
public:
    enum class Kind { Text, Separator, Submenu, OwnerDrawn };
    struct Item {
        Kind kind = Kind::Text;
        int id = 0; ///< a submenu's is its handle
        std::string text = {};
        bool checked = false;
        bool enabled = true;
        // Not owned, and it may dangle: it has to be looked up in menuPainters() before it is
        // used.
        CMenu* painter = nullptr;
    };
    std::vector<Item> items;

    /// The menu that holds the item, here or in a submenu, and its place there.
    struct Place {
        Menu* menu = nullptr;
        // Valid only until the items of that menu are added to or erased.
        std::vector<Item>::iterator item;
        explicit operator bool() const { return menu != nullptr; }
    };
    // Searches depth first, and the first match wins, so a later item with the same id is not
    // reached. Separators have id 0 and are passed over, so a search for 0 does not stop at them.
    Place find(int id)
    {
        for (auto item = items.begin(); item != items.end(); ++item) {
            if (item->kind != Kind::Separator && item->id == id)
                return {this, item};
            Menu* submenu = item->kind == Kind::Submenu ? Look<Menu>(item->id) : nullptr;
            if (const Place inside = submenu ? submenu->find(id) : Place{})
                return inside;
        }
        return {};
    }
};

constexpr int idOf(int id)
{
    // Keeps the low 16 bits: 0x12345 becomes 0x2345. Ids are cut both when items are added and
    // when they are searched for, so the two agree.
    return id & 0xFFFF;
}

/// The item of the menu or its submenus; handles of submenus are wider than the ids of commands.
Menu::Place findItem(HMENU handle, int id)
{
    Menu* menu = Look<Menu>(handle);
    return menu ? menu->find(IsHandle(id, HandleKind::Menu) ? id : idOf(id)) : Menu::Place{};
}

bool append(HMENU handle, Menu::Item item)
{
    Menu* menu = Look<Menu>(handle);
    if (menu)
        menu->items.push_back(std::move(item));
    return menu != nullptr;
}

/// Painters that menus refer to; one may go while its menu is open.
std::set<CMenu*>& menuPainters()
{
    // Allocated and never freed, so that a CMenu destroyed while the program ends still finds the
    // set.
    static auto& all = *new std::set<CMenu*>;
    return all;
}

class OwnerDrawnItem final : public QWidget {
public:
    OwnerDrawnItem(int id, CMenu& painter) : m_id(id), m_painter(&painter)
    {
        const SIZE size = painter.MeasureItem(id);
        setMinimumSize(size.cx, size.cy);
    }

protected:
    void paintEvent(QPaintEvent*) override
    {
        if (!menuPainters().contains(m_painter))
            return;
        const auto picture =
            std::make_shared<Surface>(width(), height(), Surface::Kind::Picture, devicePixelRatioF());
        // Laid under the item first, so whatever the painter leaves out shows the menu's
        // background.
        for (int y = 0; y < picture->height(); ++y)
            std::fill_n(picture->row(y), picture->width(), palette().window().color().rgb());
        const HDC dc = CreateSurfaceDC(picture);
        m_painter->DrawItem(m_id, dc, {0, 0, width(), height()});
        // The picture is shared, so its pixels outlive the context that drew them.
        DeleteDC(dc);
        QPainter painter(this);
        PutPixels(painter, *picture);
    }

private:
    int m_id;
    CMenu* m_painter;
};

/// Adds a Qt menu's worth of items, submenus included.
void fill(QMenu& shown, const Menu& menu)
{
    for (const Menu::Item& item : menu.items) {
        QAction* action = nullptr;
        if (item.kind == Menu::Kind::Separator) {
            shown.addSeparator();
            continue;
        }
        if (item.kind == Menu::Kind::Submenu) {
            QMenu* submenu = shown.addMenu(ToQString(item.text));
            // This recursion ends because AppendSubMenu refuses a menu that would contain itself.
            if (const Menu* inside = Look<Menu>(item.id))
                fill(*submenu, *inside);
            action = submenu->menuAction();
        } else if (item.kind == Menu::Kind::OwnerDrawn && menuPainters().contains(item.painter)) {
            auto* drawn = new QWidgetAction(&shown);
            drawn->setDefaultWidget(new OwnerDrawnItem(item.id, *item.painter));
            shown.addAction(drawn);
            action = drawn;
        } else {
            action = shown.addAction(ToQString(item.text));
            // Only checked items are checkable. If Qt toggles one on a click, the data here keeps
            // its state, and the next opening builds the menu anew from that.
            action->setCheckable(item.checked);
            action->setChecked(item.checked);
        }
        // TrackPopupMenu reads the id back from here when this action is picked.
        action->setData(item.id);
        action->setEnabled(item.enabled);
    }
}

/// Greyed items, and all below a greyed submenu, are out of reach.
bool canBeChosen(const Menu& menu, int id)
{
    return std::any_of(menu.items.begin(), menu.items.end(), [=](const Menu::Item& item) {
        if (!item.enabled)
            return false;
        const Menu* submenu = item.kind == Menu::Kind::Submenu ? Look<Menu>(item.id) : nullptr;
        // Submenus are entered but cannot be chosen themselves, and neither can separators or
        // owner-drawn items.
        return submenu ? canBeChosen(*submenu, id) : item.kind == Menu::Kind::Text && item.id == id;
    });
}

/// The menu that is open. What is chosen from outside is noted here, since Qt tells only of its own choices.
struct OpenMenu {
    HMENU menu = 0;
    // Becomes null by itself if Qt deletes the menu while it is open.
    QPointer<QMenu> shown;
    int chosen = 0;
};
OpenMenu* open = nullptr;

} // namespace

CMenu::~CMenu()
{
    menuPainters().erase(this);
}

HMENU CreatePopupMenu()
{
    return Register(std::make_shared<Menu>());
}

void DestroyMenu(HMENU handle)
{
    // Holds on to the menu, since its items are still needed after the handle is gone. Removing
    // the handle first also makes a second call for it return at once.
    const auto menu = Find<Menu>(handle);
    if (!Remove<Menu>(handle))
        return;
    for (const Menu::Item& item : menu->items)
        if (item.kind == Menu::Kind::Submenu)
            DestroyMenu(item.id);
}

bool AppendMenuItem(HMENU menu, int id, const std::string& text)
{
    return append(menu, {.id = idOf(id), .text = text});
}

bool AppendMenuSeparator(HMENU menu)
{
    return append(menu, {.kind = Menu::Kind::Separator});
}

bool AppendSubMenu(HMENU menu, HMENU submenu, const std::string& text)
{
    // A menu inside itself would never end.
    Menu* inside = Look<Menu>(submenu);
    // With B already inside A, adding A to B fails because A's search finds B's handle.
    if (!inside || menu == submenu || inside->find(menu))
        return false;
    return append(menu, {.kind = Menu::Kind::Submenu, .id = submenu, .text = text});
}

bool AppendOwnerDrawn(HMENU menu, int id, CMenu* painter)
{
    if (!painter || !append(menu, {.kind = Menu::Kind::OwnerDrawn, .id = idOf(id), .painter = painter}))
        return false;
    // Done only after the item was added, so a failed call leaves no entry behind.
    menuPainters().insert(painter);
    return true;
}

bool DeleteMenu(HMENU menu, int id)
{
    const Menu::Place place = findItem(menu, id);
    if (!place)
        return false;
    // Moved out before the erase, as the iterator is invalid afterwards and the submenu's handle
    // is still needed to destroy it.
    const Menu::Item item = std::move(*place.item);
    place.menu->items.erase(place.item);
    if (item.kind == Menu::Kind::Submenu)
        DestroyMenu(item.id);
    return true;
}

bool CheckMenuItem(HMENU menu, int id, bool check)
{
    const Menu::Place place = findItem(menu, id);
    if (place)
        place.item->checked = check;
    return static_cast<bool>(place);
}

bool EnableMenuItem(HMENU menu, int id, bool enable)
{
    const Menu::Place place = findItem(menu, id);
    if (place)
        place.item->enabled = enable;
    return static_cast<bool>(place);
}

bool GetMenuItem(HMENU menu, int id, MenuItemState& state)
{
    const Menu::Place place = findItem(menu, id);
    if (place)
        state = {place.item->text, place.item->checked, place.item->enabled};
    return static_cast<bool>(place);
}

int GetMenuItemCount(HMENU handle)
{
    const Menu* menu = Look<Menu>(handle);
    return menu ? static_cast<int>(menu->items.size()) : 0;
}

bool TrackPopupMenu(HMENU handle, POINT screen, HWND owner)
{
    const Menu* menu = Look<Menu>(handle);
    // Also refuses while another menu is open, as there is room to note only one.
    if (!menu || menu->items.empty() || open || !EnsureWidgets() || RunsUnattended())
        return false;
    ReleaseCapture();

    OpenMenu now{handle, new QMenu, 0};
    GiveTo(owner, *now.shown);
    // Everything needed is copied into Qt's menu here. Handlers that run during exec() may destroy
    // the menu's handle, so the items are not touched after this.
    fill(*now.shown, *menu);
    // Points to a local variable, so it must be reset as soon as exec() returns.
    open = &now;
    const QAction* picked = now.shown->exec(QPoint(screen.x, screen.y));
    open = nullptr;
    // A choice noted from outside goes first, since exec() knows nothing of it and returns null. 0
    // means that nothing was chosen, and no command is sent. The id is read before the Qt menu,
    // which owns its actions, is given up.
    const int chosen = now.chosen ? now.chosen : picked ? picked->data().toInt() : 0;
    if (now.shown)
        now.shown->deleteLater();
    if (chosen)
        SendMessage(owner, WM_COMMAND, static_cast<WPARAM>(idOf(chosen)), 0);
    return true;
}

bool GetOpenMenuItem(int id, MenuItemState& state)
{
    return open && GetMenuItem(open->menu, id, state);
}

bool ChooseFromOpenMenu(int id)
{
    const Menu* menu = open ? Look<Menu>(open->menu) : nullptr;
    // 0 closes the menu without a choice; other ids must be within the user's reach.
    if (!menu || (id && !canBeChosen(*menu, id)))
        return false;
    // Has to be set before close(), which ends the exec() in TrackPopupMenu that reads it next.
    open->chosen = id;
    if (open->shown)
        open->shown->close();
    return true;
}

} // namespace dvp
