/*
 * Holds one constant row per kind of chart, with a function that creates it, and finds rows by
 * their DVOT_ number.
 */
#include "kinds/Kinds.h"

#include "kinds/graph/Graph.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/pgraph/PGraph.h"
#include "kinds/pie/PieChart.h"
#include "kinds/sgraph/SGraph.h"
#include "resources/Texts.h"

#include <algorithm>
#include <iterator>

namespace {

// Gives the constructors of all kinds one signature, so that the table can hold them as plain
// function pointers.
template <class Chart>
std::unique_ptr<RBaseEnt> make()
{
    return std::make_unique<Chart>();
}

constexpr ChartKind kKinds[] = {
    {DVOT_GRAPH, "DVGraphClass", 10, make<Graph>},
    {DVOT_PIECHART, "DVPieClass", 220, make<PieChart>},
    {DVOT_SGRAPH, "DVSGraphClass", 130, make<SGraph>},
    {DVOT_PGRAPH, "DVPGraphClass", 130, make<PGraph>},
    {DVOT_SGRAPH3D, "DVPGraphClass", 400, make<SGraph3D>},
};

} // namespace

const ChartKind* findKind(int type)
{
    const auto kind = std::find_if(
        std::begin(kKinds), std::end(kKinds), [type](const ChartKind& k) { return k.type == type; });
    return kind == std::end(kKinds) ? nullptr : kind;
}

// Blanks at the end go before the cut, so they don't use up the 16 that may stay.
CString usualScaleSuffixes(int characterSet)
{
    return CString(CutText(TrimmedRight(LoadString(Text::ScaleSuffixes)), 16, characterSet));
}
