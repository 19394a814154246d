#pragma once

#include "platform/dialog.h"

#include <algorithm>
#include <array>
#include <string>
#include <vector>

/// How a control shows a setting and takes it over. The settings of a dialog or page are one object, its
/// choices.
template <class Choices>
struct Setting {
    void (*show)(Controls& controls, int id, const Choices& choices) = nullptr;
    void (*read)(const Controls& controls, int id, Choices& choices) = nullptr;
};

/// When a control is there and can be used, and what it says. Without a rule: always, and its own text.
template <class Choices>
struct Rule {
    bool (*enabled)(const Choices&) = nullptr;
    bool (*shown)(const Choices&) = nullptr;
    std::string (*text)(const Choices&) = nullptr;
    /// Asked once: what is not offered takes no room, with all rows up to its End.
    bool (*offered)(const Choices&) = nullptr;
};

/// One control of a dialog.
template <class Choices>
struct DialogRow {
    ItemKind kind = ItemKind::End;
    int id = 0;
    const char* text = "";
    Setting<Choices> setting = {};
    Rule<Choices> rule = {};
    int size = 0;
};

/// Tables that are made from pieces.
template <class Choices, std::size_t... sizes>
constexpr auto joined(const std::array<DialogRow<Choices>, sizes>&... pieces)
{
    std::array<DialogRow<Choices>, (sizes + ...)> rows;
    auto end = rows.begin();
    ((end = std::copy(pieces.begin(), pieces.end(), end)), ...);
    return rows;
}

/// A radio button that stands for one value. A value that no button has stays until the user chooses another.
template <auto member, auto value>
struct Choice {
    template <class Choices>
    constexpr operator Setting<Choices>() const
    {
        return {[](Controls& c, int id, const Choices& from) { c.Check(id, from.*member == value); },
            [](const Controls& c, int id, Choices& to) {
                if (c.IsChecked(id))
                    to.*member = value;
            }};
    }
};
template <auto member, auto value>
constexpr Choice<member, value> choice;

/// A check box.
template <auto member>
struct Flag {
    template <class Choices>
    constexpr operator Setting<Choices>() const
    {
        return {[](Controls& c, int id, const Choices& from) { c.Check(id, from.*member != 0); },
            [](const Controls& c, int id, Choices& to) { to.*member = c.IsChecked(id); }};
    }
};
template <auto member>
constexpr Flag<member> flag;

/// An edit, or a text that the dialog sets.
template <auto member>
struct Entry {
    template <class Choices>
    constexpr operator Setting<Choices>() const
    {
        return {[](Controls& c, int id, const Choices& from) {
                    if (c.Text(id) != from.*member)
                        c.SetText(id, from.*member);
                },
            [](const Controls& c, int id, Choices& to) { to.*member = c.Text(id); }};
    }
};
template <auto member>
constexpr Entry<member> text;

/// A whole number within its range.
template <auto member>
struct Count {
    template <class Choices>
    constexpr operator Setting<Choices>() const
    {
        return {[](Controls& c, int id, const Choices& from) { c.SetValue(id, from.*member); },
            [](const Controls& c, int id, Choices& to) { to.*member = c.Value(id); }};
    }
};
template <auto member>
constexpr Count<member> count;

/// The selected lines of a list or drop-down. They are taken over only: it keeps its selection by itself.
template <auto member>
struct Selection {
    template <class Choices>
    constexpr operator Setting<Choices>() const
    {
        return {nullptr, [](const Controls& c, int id, Choices& to) { to.*member = c.Selection(id); }};
    }
};
template <auto member>
constexpr Selection<member> selection;

/// The rows that are offered, as the window is made from them.
template <class Choices>
std::vector<DialogItem> offeredItems(std::span<const DialogRow<Choices>> rows, const Choices& choices)
{
    constexpr auto holdsOthers = [](ItemKind kind) { return kind < ItemKind::End; };
    std::vector<DialogItem> items;
    int depth = 0;
    int left = 0; // depth within what is left out
    for (const DialogRow<Choices>& row : rows) {
        depth += holdsOthers(row.kind);
        const bool offered = !row.rule.offered || row.rule.offered(choices);
        if (!left && !offered && holdsOthers(row.kind))
            left = depth;
        if (!left && offered)
            items.push_back({row.kind, row.id, row.text, row.size});
        if (row.kind == ItemKind::End && depth-- == left)
            left = 0;
    }
    return items;
}

template <class Choices>
void applyRules(std::span<const DialogRow<Choices>> rows, Controls& controls, const Choices& choices)
{
    for (const DialogRow<Choices>& row : rows) {
        if (!controls.Item(row.id))
            continue;
        if (row.rule.text)
            controls.SetText(row.id, row.rule.text(choices));
        if (row.rule.enabled)
            controls.Enable(row.id, row.rule.enabled(choices));
        if (row.rule.shown)
            controls.Show(row.id, row.rule.shown(choices));
    }
}

template <class Choices>
void showChoices(std::span<const DialogRow<Choices>> rows, Controls& controls, const Choices& choices)
{
    for (const DialogRow<Choices>& row : rows)
        if (row.setting.show && controls.Item(row.id))
            row.setting.show(controls, row.id, choices);
    applyRules(rows, controls, choices);
}

template <class Choices>
void readChoices(std::span<const DialogRow<Choices>> rows, const Controls& controls, Choices& choices)
{
    for (const DialogRow<Choices>& row : rows)
        if (row.setting.read && controls.Item(row.id))
            row.setting.read(controls, row.id, choices);
}
