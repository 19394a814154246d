/*
 * Builds the page where a user picks the points to graph, by number or from a list, and the
 * orientation of point labels. The rows in kRows tie each control to a Setting whose first
 * function fills the control from the chart's shown value and whose second writes the control back
 * to the changed copy. PointsPage adds only the check that a custom selection has enough points.
 * canSelect gates the choice of points in the rows, in kPoints and in that check, so the three
 * have to agree.
 */
#include "dialogs/customize/Pages.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/core/BaseGrph.h"

#include <algorithm>

namespace {

using enum ItemKind;
using G = BaseGrph;
using Mode = Customs<&G::nPointsToGraphMode, &G::nUserPointsToGraphMode, G>;
using Points = Customs<&G::naRandomPointsToGraph, &G::naUserRandomPointsToGraph, G>;
using PointCount = Customs<&G::nPointsToGraph, &G::nUserPointsToGraph, G>;
using Orientation = Customs<&G::nPointLabelOrientation, &G::nUserPointLabelOrientation, G>;

enum : int { SEQUENTIAL = 1552, SELECTED = 1553, POINTS = 1554 };

// Holds while nShortPointLists is zero. The cast relies on this page being made for charts that
// derive from BaseGrph.
bool canSelect(const PageView& page)
{
    return !static_cast<const G&>(page.chart).nShortPointLists;
}

constexpr Setting<PageView> kPoints = {
    [](Controls& c, int id, const PageView& page) {
        // Where points can't be selected the list is only for show, so it is cut: 40 points give
        // 15 names, 9 points give 9.
        constexpr int SHORT_LIST = 15;
        const int count = page.chart.nPoints;
        const NCUIntArray& chosen = Points::shown(page.chart);
        c.SetLines(id, labelTexts(page.chart, page.chart.szaPointLabels,
                           canSelect(page) ? count : std::min(count, SHORT_LIST)));
        if (canSelect(page))
            c.Select(id, {chosen.begin(), chosen.end()});
    },
    [](const Controls& c, int id, PageView& page) {
        // An empty selection leaves the stored points as they were, and so does a list that can't
        // be used, since it was filled without a selection.
        const std::vector<int> selection = c.Selection(id);
        if (canSelect(page) && !selection.empty())
            replace(Points::changed(page.chart), selection);
    }};

/// All points are stored as 0, which stays right when their number changes.
constexpr Setting<PageView> kPointCount = {[](Controls& c, int id, const PageView& page) {
                                               const int all = page.chart.nPoints;
                                               const int shown = PointCount::shown(page.chart);
                                               // The lower limit is 2, but never above the number
                                               // of points: a chart with one point gets the range 1
                                               // to 1.
                                               c.SetRange(id, std::min(all, 2), all);
                                               c.SetValue(id, shown ? shown : all);
                                           },
    [](const Controls& c, int id, PageView& page) {
        const int count = c.Value(id);
        // With 20 points, 12 is stored as 12 but 20 as 0. The fill function turns that 0 back into
        // the current number of points.
        PointCount::changed(page.chart) = count < page.chart.nPoints ? count : 0;
    }};

// clang-format off
constexpr PageRow kRows[] = {
    {Panel, 0, "", {}, {}, 2},
        {Group, 1741, "&Points to Graph"},
            {Panel, 0, "", {}, {}, IN_ONE_ROW},
                {Radio, SEQUENTIAL, "S&equential", radio<Mode, SEQUENTIAL>, {.enabled = canSelect}},
                {Number, 1119, "", kPointCount, {.enabled = isChecked<SEQUENTIAL>}},
            {End},
            {Radio, SELECTED, "Se&lected", radio<Mode, SEQUENTIAL>, {.enabled = canSelect}},
            {List, POINTS, "", kPoints, {.enabled = [](const PageView& page) { return canSelect(page) && isChecked<SELECTED>(page); }}, 8},
        {End},
        {Group, 1742, "Point Label Orientation"},
            {Radio, 1611, "Auto", radio<Orientation, 1611>},
            {Radio, 1612, "Vertical", radio<Orientation, 1611>},
            {Radio, 1613, "Horizontal", radio<Orientation, 1611>},
            {Radio, 1614, "Slanted", radio<Orientation, 1611>, {.enabled = [](const PageView& page) { return !static_cast<const G&>(page.chart).nXDateMode; }}},
        {End},
    {End},
};
// clang-format on

class PointsPage final : public CustomizePage {
public:
    explicit PointsPage(RBaseEnt& chart) : CustomizePage(chart, kRows) {}

    bool Confirm() override
    {
        // Only a usable list in SELECTED mode is checked. With one point or none selected the user
        // is warned and false is returned; sequential mode passes whatever the list holds.
        if (!canSelect({m_chart, *this}) || !IsChecked(SELECTED) || Selection(POINTS).size() >= 2)
            return true;
        MessageBox(Item(POINTS), LoadString(Text::TwoPointsNeeded), "Error", Buttons::Ok, Icon::Warning);
        return false;
    }
};

} // namespace

std::unique_ptr<CustomizePage> makePointsPage(RBaseEnt& chart)
{
    return std::make_unique<PointsPage>(chart);
}
