#pragma once

#include "dialogs/DialogRows.h"
#include "dialogs/LabelTexts.h"
#include "entity/RBaseEnt.h"
#include "resources/Texts.h"

#include <algorithm>
#include <array>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

/// What the rows of a page show and change, and what they depend on.
struct PageView {
    RBaseEnt& chart;
    const Controls& controls;
};
using PageRow = DialogRow<PageView>;

/// One page of the customization dialog. Its rows show the chart's settings themselves: nothing is written
/// before the page is stored.
class CustomizePage : public Controls {
public:
    CustomizePage(RBaseEnt& chart, std::span<const PageRow> rows) : m_chart(chart), m_rows(rows) {}

    /// The rows that the chart's kind and settings offer.
    std::vector<DialogItem> RowsOffered();
    /// Shows how things are in the chart now.
    virtual void Load();
    /// False, after telling the user, when the choices make no sense.
    virtual bool Confirm() { return true; }
    virtual void Store();
    /// Whether host and user choose separately what the page shows. Storing it then puts the copy in force
    /// that users customize.
    virtual bool HasCustoms() const { return true; }
    /// Readies that copy: what the page does not show is to look as before.
    virtual void StartCustoms();
    /// Puts what was stored in force.
    virtual void Apply() { m_chart.ApplyChanges(); }

    enum class Change { Pending, AtOnce };
    /// Told of each change of the user's. One that is to be seen at once may be the end of the page.
    std::function<void(Change)> changed;

protected:
    void OnItem(int id) override;
    void OnChangeColor(int id) override;
    void OnArrow(int id, int columns, int rows) override;
    /// Rows that depend on others follow them.
    void ApplyRules();
    template <class Chart>
    Chart& chart() const
    {
        return static_cast<Chart&>(m_chart);
    }

    RBaseEnt& m_chart;

private:
    std::span<const PageRow> m_rows;
};

// Settings of the chart

/// One that host and user choose separately: the copy in force is shown, the one that users customize is
/// changed.
template <auto host, auto user, class Chart = RBaseEnt>
struct Customs {
    static const auto& shown(const RBaseEnt& chart)
    {
        return static_cast<const Chart&>(chart).*(chart.nUserSetActive ? user : host);
    }
    static auto& changed(RBaseEnt& chart)
    {
        return static_cast<Chart&>(chart).*(chart.nCustomizePrimary ? host : user);
    }
};
template <auto field, class Chart = RBaseEnt>
using Plain = Customs<field, field, Chart>;

/// Radio buttons whose ids count the values from 0 on. A value that no button has stays until the user
/// chooses another.
template <class Field, int firstId>
constexpr Setting<PageView> radio = {
    [](Controls& c, int id, const PageView& page) { c.Check(id, Field::shown(page.chart) == id - firstId); },
    [](const Controls& c, int id, PageView& page) {
        if (c.IsChecked(id))
            Field::changed(page.chart) = id - firstId;
    }};

template <class Field>
constexpr Setting<PageView> check = {
    [](Controls& c, int id, const PageView& page) { c.Check(id, Field::shown(page.chart) != 0); },
    [](const Controls& c, int id, PageView& page) { Field::changed(page.chart) = c.IsChecked(id); }};

// Rules

/// The page is one of a chart of these kinds.
template <int... kinds>
bool isKind(const PageView& page)
{
    return ((page.chart.nObjectType == kinds) || ...);
}
/// One of these buttons is checked.
template <int... ids>
bool isChecked(const PageView& page)
{
    return (page.controls.IsChecked(ids) || ...);
}
inline bool always(const PageView&)
{
    return true;
}
/// What has a line in the popup menu follows it: 0 absent, 1 shown, 2 grayed.
template <int EntitySettings::*item, bool (*condition)(const PageView&) = always>
bool isOffered(const PageView& page)
{
    return page.chart.*item != 0 && condition(page);
}
template <int EntitySettings::*item, bool (*condition)(const PageView&) = always>
bool isEnabled(const PageView& page)
{
    return page.chart.*item != 2 && condition(page);
}
template <int EntitySettings::*item, bool (*condition)(const PageView&) = always>
constexpr Rule<PageView> likeMenu = {.enabled = isEnabled<item>, .offered = isOffered<item, condition>};

/// The lines of a list, each of which stands for a value.
class ValueList {
public:
    void Clear() { m_lines.clear(); }
    void Add(int value, const std::string& text) { m_lines.push_back({text, value}); }
    void Sort();
    void Show(Controls& controls, int id, int selected) const;
    /// The value of the selected line, or `otherwise` while there is none.
    int Read(const Controls& controls, int id, int otherwise) const;

private:
    std::vector<std::pair<std::string, int>> m_lines;
};

void replace(NCUIntArray& list, const std::vector<int>& values);
/// One of the texts that name plotting methods: their number stands at the end.
std::string methodName(Text text);
