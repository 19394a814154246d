/*
 * Builds the host's entries of a popup menu and turns a chosen command back into item and
 * sub-item. AppendTo picks the items of one location, and append makes each a plain entry, a
 * separator or a submenu. Commands, check states and enable states share one numbering, so the
 * same index serves for writing and for Find.
 */
#include "entity/HostMenuItems.h"

#include "entity/Command.h"
#include "entity/RBaseEnt.h"

#include <algorithm>
#include <vector>

namespace {

constexpr int MAX_ITEMS = 30;
/// Each item owns so many commands: its own and those of its sub-items.
constexpr int ITEM_COMMANDS = 30;

constexpr int HIDDEN = 2;
constexpr int GRAYED = 1;

// Sub-item 3 of item 2 has index 2 * 30 + 3 = 63, which Find splits again by division and
// remainder. Sub-item 0 is the item itself.
constexpr int indexOf(int item, int subItem)
{
    return item * ITEM_COMMANDS + subItem;
}

} // namespace

bool HostMenuItems::Find(Command command, Choice& choice)
{
    // Indices from 0 to 899 belong to the host; for others the choice stays untouched.
    const int index = command - Command::FirstOfHost;
    if (index < 0 || index >= MAX_ITEMS * ITEM_COMMANDS)
        return false;
    choice = {index / ITEM_COMMANDS, index % ITEM_COMMANDS};
    return true;
}

void HostMenuItems::AppendTo(HMENU menu, int location) const
{
    const int count = std::min(m_chart.szaHostItemTexts.GetSize(), MAX_ITEMS);
    for (int item = 0; item < count; ++item)
        if (m_chart.naHostItemLocations.GetAtSafe(item) == location)
            append(menu, item, m_chart.szaHostItemTexts.GetLabelCopy(item));
}

void HostMenuItems::append(HMENU menu, int item, const CString& text) const
{
    if (isHidden(item, 0))
        return;
    const std::vector<std::string_view> parts = m_chart.textSeparator().split(text);
    // This test comes first, so that a label of one letter is an entry. A text that is nothing but
    // the separator has several parts and a length of 1.
    if (parts.size() == 1)
        appendEntry(menu, item, 0, text);
    else if (text.size() == 1)
        AppendMenuSeparator(menu);
    else if (parts.size() > 2) // a title needs two sub-items
        appendSubMenu(menu, item, parts);
}

void HostMenuItems::appendSubMenu(HMENU menu, int item, std::span<const std::string_view> parts) const
{
    const HMENU submenu = CreatePopupMenu();
    // A sub-item 30 would have the command of the next item.
    const int end = std::min(static_cast<int>(parts.size()), ITEM_COMMANDS);
    for (int subItem = 1; subItem < end; ++subItem) {
        const CString text(parts[static_cast<std::size_t>(subItem)]);
        // Skipped sub-items keep their numbers, so those after them are still told to the host by
        // their position in the text.
        if (isHidden(item, subItem))
            continue;
        if (text.empty())
            AppendMenuSeparator(submenu);
        else
            appendEntry(submenu, item, subItem, text);
    }
    AppendSubMenu(menu, submenu, CString(parts.front()));
    // A submenu has no command, so its handle names the entry here; the state is that of sub-item
    // 0.
    enable(menu, submenu, item, 0);
}

void HostMenuItems::appendEntry(HMENU menu, int item, int subItem, const CString& text) const
{
    const int command = static_cast<int>(Command::FirstOfHost + indexOf(item, subItem));
    AppendMenuItem(menu, command, text);
    CheckMenuItem(menu, command, m_chart.naHostItemCheckStates.GetAtSafe(indexOf(item, subItem)) == 1);
    enable(menu, command, item, subItem);
}

bool HostMenuItems::isHidden(int item, int subItem) const
{
    return m_chart.naHostItemEnableStates.GetAtSafe(indexOf(item, subItem)) == HIDDEN;
}

void HostMenuItems::enable(HMENU menu, int id, int item, int subItem) const
{
    // Without check states the others do not count either, except for hiding.
    if (!m_chart.naHostItemCheckStates.IsEmpty())
        EnableMenuItem(menu, id, m_chart.naHostItemEnableStates.GetAtSafe(indexOf(item, subItem)) != GRAYED);
}
