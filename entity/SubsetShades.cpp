#include "entity/SubsetShades.h"

#include "entity/Contrast.h"
#include "entity/RBaseEnt.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <span>

namespace {

/// As different as two colors must be, in steps of their channels.
constexpr double APART = 72;

std::size_t turnOf(int subset)
{
    return static_cast<std::size_t>(std::max(subset, 0)) % kSubsetColors.size();
}
COLORREF firstColorOf(int subset)
{
    return kSubsetColors[turnOf(subset)];
}

double distanceOf(COLORREF a, COLORREF b)
{
    return std::hypot(GetRValue(a) - GetRValue(b), GetGValue(a) - GetGValue(b), GetBValue(a) - GetBValue(b));
}

/// The share of a way from one color to another
COLORREF between(COLORREF from, COLORREF to, double share)
{
    const auto channel = [share](int a, int b) { return static_cast<int>(std::lround(a + (b - a) * share)); };
    return RGB(channel(GetRValue(from), GetRValue(to)), channel(GetGValue(from), GetGValue(to)),
        channel(GetBValue(from), GetBValue(to)));
}

/// Finds shades one after the other, each different from those before.
class ShadeChoice {
public:
    explicit ShadeChoice(const RBaseEnt& chart)
        : m_behindLines(plottingGround(chart)), m_behindSamples(deskGround(chart))
    {}

    /// The one closest to the color that can be told from everything, or from as much as possible.
    COLORREF shadeOf(COLORREF color, std::span<const COLORREF> taken) const
    {
        constexpr COLORREF BLACK = RGB(0, 0, 0), WHITE = RGB(255, 255, 255);
        constexpr int STEPS = 32;
        COLORREF best = color;
        double most = clarity(color, taken);
        // The next better shade may be nearly black.
        for (int step = 1; step <= STEPS && most < NEARLY_PERFECT; ++step)
            for (const COLORREF end : {BLACK, WHITE}) {
                const COLORREF shade = between(color, end, static_cast<double>(step) / STEPS);
                if (const double found = clarity(shade, taken); found > most) {
                    most = found;
                    best = shade;
                }
            }
        return best;
    }

private:
    static constexpr double LINES = 3, SAMPLES = 1, OTHERS = 2;
    static constexpr double NEARLY_PERFECT = 0.97 * (LINES + SAMPLES + OTHERS);

    double clarity(COLORREF color, std::span<const COLORREF> taken) const
    {
        const auto visible = [color](const std::vector<COLORREF>& ground) {
            return std::min(leastContrast(color, ground) / VISIBLE, 1.0);
        };
        double apart = 1;
        for (const COLORREF other : taken)
            apart = std::min(apart, distanceOf(color, other) / APART);
        return LINES * visible(m_behindLines) + SAMPLES * visible(m_behindSamples) + OTHERS * apart;
    }

    const std::vector<COLORREF> m_behindLines, m_behindSamples;
};

} // namespace

SubsetShades shadesOnGround(const RBaseEnt& chart)
{
    SubsetShades shades = kSubsetColors;
    const auto hasFirstColor = [&](int subset) {
        return chart.dwaSubsetColors.GetAtSafe(subset) == firstColorOf(subset);
    };
    const auto colored = std::views::iota(0, std::clamp(chart.nSubsets, 0, chart.dwaSubsetColors.GetSize()));
    if (std::ranges::none_of(colored, hasFirstColor))
        return shades;
    const ShadeChoice choice(chart);
    const std::size_t used = std::min(shades.size(), static_cast<std::size_t>(std::max(chart.nSubsets, 0)));
    for (std::size_t i = 0; i < used; ++i)
        shades[i] = choice.shadeOf(kSubsetColors[i], std::span(shades).first(i));
    return shades;
}

COLORREF lineColorOf(const RBaseEnt& chart, int subset)
{
    const COLORREF color = chart.dwaSubsetColors.GetAtSafe(subset);
    return color == firstColorOf(subset) ? chart.subsetShades[turnOf(subset)] : color;
}
