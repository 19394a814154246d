#pragma once

#include "entity/Command.h"
#include "entity/Settings.h"
#include "platform/menu.h"
#include "resources/Texts.h"

#include <concepts>
#include <span>

class RBaseEnt;

/// A setting that users change from the popup menu. The command of an item tells the value it stands for.
struct MenuSetting {
    Command zero; ///< stands for the value 0
    /// The value in force; its item is checked.
    int (*value)(const RBaseEnt& chart);
    /// False when the chart was so already and nothing has to be redrawn.
    bool (*choose)(RBaseEnt& chart, int value);
    /// Whether the value makes sense for the chart's data; null for always.
    bool (*fits)(const RBaseEnt& chart, int value) = nullptr;
};

/// What a line does: it gives a setting the value that its command stands for, which is then stored with all
/// that is in force, or it does something else and answers for the whole command.
struct MenuDeed {
    using Action = int (*)(RBaseEnt& chart);

    constexpr MenuDeed() = default;
    constexpr MenuDeed(const MenuSetting* changed) : setting(changed) {}
    constexpr MenuDeed(std::convertible_to<Action> auto done) : action(done) {}

    const MenuSetting* setting = nullptr;
    Action action = nullptr;
};

/// A line of the popup menu, or a separator when it has neither command nor submenu.
struct MenuItem {
    Command command = {};
    Text text = {};
    /// What the host says: 0 the line is absent, 1 shown, 2 grayed
    int EntitySettings::*availability = nullptr;
    MenuDeed does = {};
    /// A further condition
    bool (*offered)(const RBaseEnt& chart) = nullptr;
    std::span<const MenuItem> submenu = {};
    bool (*enabled)(const RBaseEnt& chart) = nullptr;
};

/// Conditions
template <auto Field, class Chart = RBaseEnt>
bool isSet(const RBaseEnt& chart)
{
    return static_cast<const Chart&>(chart).*Field != 0;
}
template <auto Field, class Chart = RBaseEnt>
bool isClear(const RBaseEnt& chart)
{
    return !isSet<Field, Chart>(chart);
}

/// The lines that several kinds offer, for their RBaseEnt::MenuItems.
namespace MenuLine {
extern const MenuItem viewingStyle;
extern const MenuItem borderStyle;
extern const MenuItem fontSize;
extern const MenuItem legendPlace; ///< the submenu
extern const MenuItem legendShown; ///< the single item that stands in for the submenu
extern const MenuItem dataPrecision;
extern const MenuItem dataShadows;
extern const MenuItem tableAnnotations;
extern const MenuItem annotations;
} // namespace MenuLine

// Settings whose items simply choose a value or turn a switch over. The field may be the kind's own:
// choiceOf<&PieChart::nActiveSliceLabelType, PieChart>(Command::SliceLabelPercentage).

template <auto Field, class Chart = RBaseEnt>
constexpr MenuSetting choiceOf(Command zero)
{
    return {zero, [](const RBaseEnt& chart) -> int { return static_cast<const Chart&>(chart).*Field; },
        [](RBaseEnt& chart, int value) {
            int& setting = static_cast<Chart&>(chart).*Field;
            const bool changes = setting != value;
            setting = value;
            return changes;
        }};
}

template <auto Field, class Chart = RBaseEnt>
constexpr MenuSetting switchOf(Command command)
{
    return {command - 1, [](const RBaseEnt& chart) -> int { return isSet<Field, Chart>(chart); },
        [](RBaseEnt& chart, int) {
            int& setting = static_cast<Chart&>(chart).*Field;
            setting = !setting;
            return true;
        }};
}

/// A chart's popup menu: made from the tables when it opens, so that it always shows how things are.
class ChartMenu {
public:
    explicit ChartMenu(const RBaseEnt& chart);
    ~ChartMenu() { DestroyMenu(m_menu); }
    ChartMenu(const ChartMenu&) = delete;
    ChartMenu& operator=(const ChartMenu&) = delete;

    HMENU handle() const { return m_menu; }

    /// The line with that command among those of the kind and those of all kinds, and where a key does what
    /// no line offers, what stands for it; null for none.
    static const MenuItem* Find(const RBaseEnt& chart, Command command);

private:
    void append(HMENU menu, std::span<const MenuItem> items);
    void appendLine(HMENU menu, const MenuItem& item);

    const RBaseEnt& m_chart;
    HMENU m_menu = 0;
};
