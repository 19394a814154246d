#pragma once

#include "entity/Command.h"
#include "platform/classes.h"
#include "platform/menu.h"

#include <span>

class RBaseEnt;

/// Entries that the host adds to the popup menu: at most 30 items, each with up to 29 sub-items. Its arrays
/// describe them, and a choice is told to the host as the numbers of item and sub-item.
class HostMenuItems {
public:
    explicit HostMenuItems(const RBaseEnt& chart) : m_chart(chart) {}

    /// Adds those of one location: 0 top, 1 and 2 around the separator, 3 end.
    void AppendTo(HMENU menu, int location) const;

    struct Choice {
        int item = 0, subItem = 0;
    };
    /// False for a command that is no host's item.
    static bool Find(Command command, Choice& choice);

private:
    void append(HMENU menu, int item, const CString& text) const;
    void appendSubMenu(HMENU menu, int item, std::span<const std::string_view> parts) const;
    void appendEntry(HMENU menu, int item, int subItem, const CString& text) const;
    bool isHidden(int item, int subItem) const;
    void enable(HMENU menu, int id, int item, int subItem) const;

    const RBaseEnt& m_chart;
};
