/*
 * Decides which property ids a kind of chart accepts and finds the row that describes each. Every
 * kind has a KindTable, built once from ranges of ids and from the property tables, and later
 * calls only index into it. Acceptance and rows are separate: an accepted id may have no row, and
 * a row may exist for an id that the kind refuses.
 */
#include "interface/properties/Lookup.h"

#include "base/Debug.h"
#include "interface/properties/Tables.h"

#include <bitset>
#include <iterator>

namespace properties {
namespace {

// Ids are stored by their distance from the first: 3042 takes slot 942 of 2100. Every range and
// every row has to fit this span.
constexpr std::uint32_t kFirstId = 2100;
constexpr std::uint32_t kLastId = 4199;
constexpr std::uint32_t kIdCount = kLastId - kFirstId + 1;

// Both ends belong to the range, so a single id is written twice.
struct IdRange {
    std::uint32_t first, last;
};
constexpr IdRange kCommonIds[] = {{2100, 2999}};
constexpr IdRange kGraphIds[] = {{3000, 3599}};
constexpr IdRange kPieIds[] = {
    {3042, 3042}, {3049, 3049}, {3082, 3082}, {3159, 3159}, {3210, 3210}, {3900, 3999}};
constexpr IdRange kSGraphIds[] = {{3000, 3299}, {3600, 3899}};
constexpr IdRange kPGraphIds[] = {{3000, 3899}};
constexpr IdRange kSGraph3DIds[] = {{3000, 3000}, {3005, 3005}, {3011, 3014}, {3016, 3017}, {3024, 3024},
    {3027, 3027}, {3029, 3029}, {3032, 3033}, {3035, 3036}, {3038, 3038}, {3040, 3040}, {3042, 3043},
    {3050, 3050}, {3055, 3055}, {3057, 3057}, {3060, 3060}, {3063, 3063}, {3078, 3078}, {3081, 3082},
    {3089, 3090}, {3092, 3092}, {3095, 3095}, {3100, 3100}, {3105, 3105}, {3116, 3116}, {3122, 3123},
    {3130, 3130}, {3138, 3142}, {3155, 3157}, {3160, 3160}, {3162, 3163}, {3202, 3202}, {3208, 3208},
    {3210, 3211}, {3213, 3214}, {3216, 3219}, {3221, 3223}, {3227, 3229}, {3236, 3236}, {3242, 3242},
    {3244, 3244}, {3246, 3246}, {3258, 3258}, {3260, 3264}, {3268, 3271}, {3276, 3277}, {3279, 3280},
    {3287, 3287}, {3289, 3293}, {3415, 3415}, {3600, 3600}, {3605, 3605}, {3615, 3615}, {3620, 3620},
    {3625, 3625}, {3630, 3630}, {3635, 3635}, {3642, 3646}, {3656, 3656}, {3658, 3659}, {3674, 3674},
    {3682, 3685}, {3690, 3692}, {4000, 4199}};

/// What charts of one kind answer to each id.
class KindTable {
public:
    // The common ids are accepted for every kind, together with its own. The tables must outlive
    // this object, which keeps only pointers to their rows.
    KindTable(std::span<const IdRange> ownIds, std::initializer_list<std::span<const Property>> tables)
    {
        for (const std::span<const IdRange> ranges : {std::span<const IdRange>(kCommonIds), ownIds})
            for (const IdRange& range : ranges)
                for (std::uint32_t id = range.first; id <= range.last; ++id)
                    m_accepted.set(id - kFirstId);
        // What stands in a later table is the kind's own form of the property.
        for (const std::span<const Property> table : tables)
            for (const Property& property : table)
                m_properties[property.id - kFirstId] = &property;
    }

    // The span is tested first because the bitset's index operator does not check its argument.
    bool accepts(std::uint32_t id) const { return isInside(id) && m_accepted[id - kFirstId]; }
    const Property* find(std::uint32_t id) const
    {
        // Null stands for a refused id as well as for an accepted one without a row; onProperty
        // tells them apart by validating first.
        return accepts(id) ? m_properties[id - kFirstId] : nullptr;
    }

private:
    static bool isInside(std::uint32_t id) { return id >= kFirstId && id <= kLastId; }

    std::bitset<kIdCount> m_accepted;
    std::array<const Property*, kIdCount> m_properties{};
};

const KindTable& tableOf(int type)
{
    const auto entity = entityProperties(), axis = axisProperties(), table = tableProperties(),
               axes = axesProperties(), graph = graphProperties(), polar = polarProperties();
    // The order of the tables matters where ids repeat: graph rows replace polar ones here, while
    // for DVOT_PGRAPH the polar table comes last and wins.
    static const KindTable graphs(kGraphIds, {entity, axis, table, axes, polar, graph});
    static const KindTable sgraphs(kSGraphIds, {entity, axis, table, axes, polar, graph});
    static const KindTable pgraphs(kPGraphIds, {entity, axis, table, axes, graph, polar});
    static const KindTable pies(kPieIds, {entity, axis, table, pieProperties()});
    static const KindTable surfaces(kSGraph3DIds, {entity, axis, table, axes, surfaceProperties()});
    // With no ranges of its own, any other type accepts just 2100 to 2999.
    static const KindTable others({}, {entity, axis, table});
    switch (type) {
    case DVOT_GRAPH:
        return graphs;
    case DVOT_PIECHART:
        return pies;
    case DVOT_SGRAPH:
        return sgraphs;
    case DVOT_PGRAPH:
        return pgraphs;
    case DVOT_SGRAPH3D:
        return surfaces;
    default:
        return others;
    }
}

} // namespace

bool isAccepted(int type, std::uint32_t id)
{
    return tableOf(type).accepts(id);
}

const Property* find(int type, std::uint32_t id)
{
    return tableOf(type).find(id);
}

} // namespace properties
