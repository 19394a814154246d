/*
 * Lets the user choose which slices of a pie are exploded or which are charted, with one list
 * serving both modes. Load copies both selections from the chart into vectors, OnItem keeps the
 * vector of the checked mode in step with the list, and Store writes both back along with the
 * mode. The chart's slice settings are therefore untouched by this class until Store.
 */
#include "dialogs/customize/Pages.h"
#include "kinds/pie/PieChart.h"
#include "platform/app.h"
#include "resources/Texts.h"

namespace {

using enum ItemKind;

// DEFAULT, EXPLODE and CHART have to stay consecutive, because Load adds the slice mode to DEFAULT
// to find the radio button.
enum : int { DEFAULT = 1527, EXPLODE = 1528, CHART = 1529, SLICES = 1524 };

// clang-format off
constexpr PageRow kRows[] = {
    {Group, 1746, "Slice Parameters"},
        {Radio, DEFAULT, "&Default Behavior"},
        {Radio, EXPLODE, "Custom Slices to &Explode"},
        {Radio, CHART, "Custom Slices to &Chart"},
        {List, SLICES, "", {}, {.enabled = isChecked<EXPLODE, CHART>}, 8},
    {End},
};
// clang-format on

/// The user's own choice of slices: each mode keeps its selection while the other one is looked at.
class SlicesPage final : public CustomizePage {
public:
    explicit SlicesPage(RBaseEnt& chart) : CustomizePage(chart, kRows) {}

    void Load() override
    {
        const auto& pie = chart<PieChart>();
        m_toExplode = {pie.SlicesToExplode.begin(), pie.SlicesToExplode.end()};
        m_toChart = {pie.SlicesToChart.begin(), pie.SlicesToChart.end()};
        // The order matters: the list needs its lines before any can be selected, and
        // showSelection reads the radio buttons to know which vector to show.
        SetLines(SLICES, labelTexts(pie, pie.szaPointLabels, pie.nPoints));
        const SliceMode mode = pie.nUserSetActive ? pie.nUserSliceMode : SliceMode::Default;
        Check(DEFAULT + static_cast<int>(mode), true);
        showSelection();
        ApplyRules();
    }

    bool Confirm() override
    {
        if (!IsChecked(CHART) || Selection(SLICES).size() >= 2)
            return true;
        // The message box runs its own message loop, so the page may be gone when it returns. The
        // window is tested before its controls are touched again.
        const HWND page = Item(SLICES);
        if (MessageBox(page, LoadString(Text::NotEnoughSlices), "Error", Buttons::OkCancel, Icon::Warning) !=
                IDOK ||
            !IsWindow(page))
            return false;
        // After OK the mode falls back to the default, which Store then writes. The slices picked
        // for charting stay in m_toChart and are stored as well.
        Check(DEFAULT, true);
        return true;
    }

    void Store() override
    {
        auto& pie = chart<PieChart>();
        pie.nUserSliceMode = IsChecked(EXPLODE) ? SliceMode::Explode
                             : IsChecked(CHART) ? SliceMode::Chart
                                                : SliceMode::Default;
        replace(pie.SlicesToExplode, m_toExplode);
        replace(pie.SlicesToChart, m_toChart);
    }

private:
    std::vector<int>* selectionInView()
    {
        return IsChecked(EXPLODE) ? &m_toExplode : IsChecked(CHART) ? &m_toChart : nullptr;
    }
    void showSelection()
    {
        // Default mode has no vector, so an empty selection clears the list.
        const std::vector<int>* selection = selectionInView();
        Select(SLICES, selection ? *selection : std::vector<int>());
    }
    void OnItem(int id) override
    {
        // A click in the list updates the vector in view; a click on a radio button goes the other
        // way and shows the vector of the new mode.
        if (id != SLICES)
            showSelection();
        else if (std::vector<int>* selection = selectionInView())
            *selection = Selection(SLICES);
        CustomizePage::OnItem(id);
    }

    std::vector<int> m_toExplode;
    std::vector<int> m_toChart;
};

} // namespace

std::unique_ptr<CustomizePage> makeSlicesPage(RBaseEnt& chart)
{
    return std::make_unique<SlicesPage>(chart);
}
