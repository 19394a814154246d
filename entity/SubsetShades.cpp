#include "entity/SubsetShades.h"

#include "entity/Contrast.h"
#include "entity/RBaseEnt.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <set>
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

constexpr COLORREF BLACK = RGB(0, 0, 0), WHITE = RGB(255, 255, 255);

/// The share of the way to white. Colors pale on it: from its middle on, their brightest tones take over.
COLORREF lightened(COLORREF color, double share)
{
    if (share <= 0.5)
        return between(color, WHITE, share);
    const int brightest = std::max({int{GetRValue(color)}, int{GetGValue(color)}, int{GetBValue(color)}, 1});
    const auto channel = [&](int value) { return value * 255 / brightest; };
    const COLORREF tone =
        RGB(channel(GetRValue(color)), channel(GetGValue(color)), channel(GetBValue(color)));
    return between(tone, WHITE, 2 * share - 1);
}

/// Finds shades one after the other, each different from those before.
class ShadeChoice {
public:
    explicit ShadeChoice(const RBaseEnt& chart)
        : m_behindLines(chart.GroundOfData()), m_behindSamples(deskGround(chart))
    {}

    /// The one closest to the color that can be told from everything, or from as much as possible.
    COLORREF shadeOf(COLORREF color, std::span<const COLORREF> taken) const
    {
        constexpr int STEPS = 32;
        COLORREF best = color;
        double most = clarity(color, taken);
        // The next better shade may be nearly black.
        for (int step = 1; step <= STEPS && most < NEARLY_PERFECT; ++step) {
            const double share = static_cast<double>(step) / STEPS;
            for (const COLORREF shade : {between(color, BLACK, share), lightened(color, share)})
                if (const double found = clarity(shade, taken); found > most) {
                    most = found;
                    best = shade;
                }
        }
        return best;
    }

private:
    static constexpr double LINES = 3, SAMPLES = 1, OTHERS = 2;
    static constexpr double MISSING = 0.18;
    static constexpr double NEARLY_PERFECT = LINES + SAMPLES + OTHERS - MISSING;
    /// Lines are to be visible also where a little is missing.
    static constexpr double LINE_CONTRAST = VISIBLE / (1 - MISSING / LINES);

    double clarity(COLORREF color, std::span<const COLORREF> taken) const
    {
        const auto visible = [color](const std::vector<COLORREF>& ground, double wanted) {
            return std::min(leastContrast(color, ground) / wanted, 1.0);
        };
        double apart = 1;
        for (const COLORREF other : taken)
            apart = std::min(apart, distanceOf(color, other) / APART);
        return LINES * visible(m_behindLines, LINE_CONTRAST) + SAMPLES * visible(m_behindSamples, VISIBLE) +
               OTHERS * apart;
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

bool haveOwnSymbols(const RBaseEnt& chart, int subsets)
{
    constexpr std::size_t SYMBOLS = 12;
    constexpr std::size_t MOST_SHARING = 14; // the length of the list in new charts
    const auto symbols = chart.naSubsetPointTypes.values();
    const auto count = static_cast<std::size_t>(std::max(subsets, 0));
    if (symbols.size() < count)
        return false;
    const auto used = symbols.first(count);
    const std::size_t wanted = count <= MOST_SHARING ? std::min(count, SYMBOLS) : count;
    return std::set<int>(used.begin(), used.end()).size() >= wanted;
}
