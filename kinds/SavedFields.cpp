#include "kinds/SavedFields.h"

#include "entity/QuickStyles.h"
#include "entity/State.h"
#include "kinds/Kinds.h"
#include "kinds/graph3d/SGraph3D.h"
#include "xy/core/AxisChoices.h"
#include "xy/core/BaseGrph.h"
#include "xy/scaling/DataScaling.h"
#include "xy/view/ComputedSubsets.h"
#include "xy/view/GeneratedData.h"

#include <algorithm>
#include <cstring>
#include <initializer_list>
#include <optional>
#include <utility>
#include <vector>

namespace {

constexpr auto ALWAYS = StatePart::Always;

struct SavedField {
    void (*exchange)(CArchive& ar, RBaseEnt& chart);
    StatePart part = ALWAYS;
    /// The one kind that needs it: the others hold it where all programs know it, or don't use it. 0: all
    int kind = 0;

    bool isOf(const RBaseEnt& chart, bool partial) const
    {
        return isIn(part, partial) && (kind == 0 || kind == chart.nObjectType);
    }
};

void exchangeStatistics(CArchive& ar, RBaseEnt& chart)
{
    auto* const graph = dynamic_cast<BaseGrph*>(&chart);
    if (!graph)
        return;
    NCUIntArray codes = graph->statisticCodes;
    exchange(ar, codes);
    if (ar.IsLoading())
        adoptStatistics(*graph, codes, graph->settings(), graph->axes[FIRST_AXIS], graph->groups());
}

/// Says whether something is told that the rest of a state would be misread without.
bool exchangeIsTold(CArchive& ar, bool isNeeded)
{
    std::int32_t isTold = isNeeded;
    exchange(ar, isTold);
    return isTold != 0;
}

constexpr int MOST_POWER = 300;

/// What the host seems to want of an exponent by the one in force
template <class PartsFound>
int wantedAsFound(const LabelExponent& exponent, PartsFound partsFound)
{
    return exponent.inForce == 0 ? 0 : partsFound().nWritten;
}

/// What the host wants of an exponent, as it has preset or written it. Settings that are stored without the
/// data say of a preset only what the one in force does.
template <class PartsFound>
int wantedOf(const LabelExponent& exponent, bool withData, PartsFound partsFound)
{
    if (!withData && exponent.preset != 0 && wantedAsFound(exponent, partsFound) == 0)
        return 0;
    return std::clamp(exponentAsSet(exponent.preset, {exponent.parts.nWritten, 0}), -MOST_POWER, MOST_POWER);
}

/// Calls `each` with the exponents of all axes, and what they seem to consist of.
template <class Each>
void forEachExponent(RBaseEnt& chart, bool withData, Each each)
{
    if (auto* const graph = dynamic_cast<BaseGrph*>(&chart))
        for (const bool x : {true, false})
            forEachAxis(x, [&](DataAxis axis) {
                each(labelExponentOf(HostData(*graph), axis),
                    [&] { return exponentPartsFound(*graph, axis); });
            });
    if (auto* const solid = dynamic_cast<SGraph3D*>(&chart))
        for (const SpaceDirection direction : SPACE_DIRECTIONS)
            each(labelExponentOf(*solid, direction),
                [&] { return exponentPartsFound(*solid, direction, withData); });
}

/// Nothing but the exponents in force is needed to know what the host wants. What data were divided by is
/// never clear: a preset of the host that loads them would count among it.
bool areExponentsClear(RBaseEnt& chart, bool withData)
{
    bool areClear = true;
    forEachExponent(chart, withData, [&](const LabelExponent& exponent, auto partsFound) {
        const bool isOfData =
            exponent.parts.nData != 0 || (exponent.inForce != 0 && chart.nExponentsRescaleData);
        areClear = areClear && !(withData && isOfData) &&
                   wantedOf(exponent, withData, partsFound) == wantedAsFound(exponent, partsFound);
    });
    return areClear;
}

void exchangePowers(CArchive& ar, std::vector<int>& ofSubsets)
{
    NCUIntArray powers;
    powers.SetFromBuffer(ofSubsets.data(), static_cast<int>(ofSubsets.size()));
    exchange(ar, powers);
    ofSubsets.clear();
    for (const int power : powers)
        ofSubsets.push_back(std::clamp(power, -MOST_POWER, MOST_POWER));
}

void exchangeParts(CArchive& ar, RBaseEnt& chart, bool withData)
{
    forEachExponent(chart, withData, [&](const LabelExponent& exponent, auto partsFound) {
        int wanted = wantedOf(exponent, withData, partsFound), ofData = exponent.parts.nData;
        exchange(ar, wanted);
        exchange(ar, ofData);
        if (ar.IsLoading())
            exponent.load(
                {std::clamp(wanted, -MOST_POWER, MOST_POWER), std::clamp(ofData, -MOST_POWER, MOST_POWER)},
                withData);
    });
    if (auto* const graph = withData ? dynamic_cast<BaseGrph*>(&chart) : nullptr) {
        exchangePowers(ar, graph->xSubsetPowers);
        exchangePowers(ar, graph->ySubsetPowers);
    }
}

/// The exponent in force is the sum of what the host wants and what the stored data were divided by.
template <bool withData>
void exchangeExponents(CArchive& ar, RBaseEnt& chart)
{
    if (exchangeIsTold(ar, ar.IsStoring() && !areExponentsClear(chart, withData)))
        exchangeParts(ar, chart, withData);
    auto* const graph = dynamic_cast<BaseGrph*>(&chart);
    if (withData && graph && ar.IsLoading())
        takeLimitsAsShown(*graph);
}

/// Dates of the host's own may follow the rule in the settings as if the chart had worked them out.
void exchangeDates(CArchive& ar, RBaseEnt& chart)
{
    auto* const graph = dynamic_cast<BaseGrph*>(&chart);
    if (!graph)
        return;
    std::optional<DateRule>& rule = graph->generatedBy;
    const auto isClear = [&] { return rule == dateRuleOf(*graph) && !(rule && graph->areKept); };
    if (!exchangeIsTold(ar, ar.IsStoring() && graph->nObjectType == DVOT_GRAPH && !isClear()))
        return;
    std::int32_t isGenerated = rule.has_value(), areKept = graph->areKept;
    DateRule told = rule.value_or(DateRule{});
    exchange(ar, isGenerated);
    exchange(ar, areKept);
    exchange(ar, told.start);
    for (int* value : {&told.interval, &told.perDay, &told.mode, &told.weekendsSkipped, &told.count})
        exchange(ar, *value);
    if (ar.IsStoring())
        return;
    rule = isGenerated ? std::optional(told) : std::nullopt;
    graph->areKept = areKept != 0;
}

/// 0 stands for the usual number.
void exchangeTickDecades(CArchive& ar, RBaseEnt& chart)
{
    int& decades = static_cast<BaseGrph&>(chart).nLogMinorTickDecades;
    int chosen = decades == USUAL_TICK_DECADES ? 0 : decades;
    exchange(ar, chosen);
    if (ar.IsLoading())
        decades = chosen != 0 ? chosen : USUAL_TICK_DECADES;
}

void exchangeSuffixes(CArchive& ar, RBaseEnt& chart)
{
    const CString usual = usualScaleSuffixes(chart.nCharacterSet);
    if (exchangeIsTold(ar, chart.szScaleSuffixes != usual))
        exchange(ar, chart.szScaleSuffixes);
    else
        chart.szScaleSuffixes = usual;
}

/// The states of pies hold a quick style, but not its color for leader lines.
void exchangeLeaderColor(CArchive& ar, RBaseEnt& chart)
{
    const COLORREF usual = quickStyleTickColor(chart);
    if (exchangeIsTold(ar, chart.nTickColor != usual))
        exchange(ar, chart.nTickColor);
    else
        chart.nTickColor = usual;
}

// All that charts save beyond what other programs know. Fields that a state ends before are 0 or empty, since
// its version of the library didn't have them or none of them had anything to say.

constexpr std::initializer_list<SavedField> kFirstFields = {
    {exchangeStatistics},
    {exchangeExponents<true>, StatePart::WholeOnly},
    {exchangeExponents<false>, StatePart::PartialOnly},
    {exchangeDates, StatePart::WholeOnly},
};

/// Where a state says nothing of these, the chart keeps what its host has set; changes by users go through
/// changeForUser. New rows go to the end. A row is {saved<&PieSettings::nFirstSliceAngle>}, with
/// StatePart::WholeOnly for data, labels and annotations, and a kind where only that one needs it.
constexpr std::initializer_list<SavedField> kLaterFields = {
    {saved<&EntitySettings::nScreenPensThin>},
    {saved<&GraphSettings::nXYearLabelForm>},
    {saved<&AxisSettings::szYLabelMask>, ALWAYS, DVOT_PGRAPH},
    {saved<&AxisSettings::szRightYLabelMask>, ALWAYS, DVOT_PGRAPH},
    {saved<&AxesSettings::nStepsFromMinimum>, ALWAYS, DVOT_PGRAPH},
    {saved<&GraphSettings::nYLabelsVertical>, ALWAYS, DVOT_PGRAPH},
    {saved<&GraphSettings::nSymbolTipsOnPoint>, ALWAYS, DVOT_PGRAPH},
    {saved<&GraphSettings::nBarsFloating>, ALWAYS, DVOT_PGRAPH},
    {saved<&GraphSettings::nRangesFromView>, ALWAYS, DVOT_PGRAPH},
    {exchangeTickDecades, ALWAYS, DVOT_PGRAPH},
    {saved<&AxesSettings::nGridLineControl>, ALWAYS, DVOT_SGRAPH3D},
    {saved<&AxesSettings::nUserGridLineControl>, ALWAYS, DVOT_SGRAPH3D},
    {exchangeSuffixes, ALWAYS, DVOT_SGRAPH3D},
    {exchangeLeaderColor, ALWAYS, DVOT_PIECHART},
};

/// Stands for the fields that a state doesn't hold.
class Zeros : public CFile {
public:
    std::size_t Read(void* data, std::size_t size) override
    {
        std::memset(data, 0, size);
        return size;
    }
};

std::vector<std::byte> bytesOf(const SavedField& field, RBaseEnt& chart)
{
    CMemFile memory;
    CArchive ar(memory, CArchive::Mode::Storing);
    field.exchange(ar, chart);
    return {memory.bytes().begin(), memory.bytes().end()};
}

template <class Each>
void forEachLaterField(RBaseEnt& chart, bool partial, Each each)
{
    chart.loadedFields.resize(kLaterFields.size());
    LoadedField* last = chart.loadedFields.data();
    for (const SavedField& field : kLaterFields) {
        if (field.isOf(chart, partial))
            each(field, *last);
        ++last;
    }
}

/// What neither a state nor a user has left there is the host's.
void noteHosts(const SavedField& field, RBaseEnt& chart, LoadedField& last)
{
    if (const std::vector<std::byte> held = bytesOf(field, chart); held != last.left)
        last.ofHost = last.left = held;
}

/// What a state has brought goes when the next one says nothing of it, and what the host had set comes back.
void loadLaterField(const SavedField& field, CArchive& ar, RBaseEnt& chart, LoadedField& last)
{
    noteHosts(field, chart, last);
    field.exchange(ar, chart);
    if (saysNothing(bytesOf(field, chart))) {
        CMemFile memory{std::span<const std::byte>(last.ofHost)};
        CArchive ofHost(memory, CArchive::Mode::Loading);
        ofHost.version = STATE_VERSION;
        field.exchange(ofHost, chart);
    }
    last.left = bytesOf(field, chart);
}

void storeLaterFields(CArchive& ar, RBaseEnt& chart, bool partial)
{
    std::vector<std::byte> stored;
    std::size_t told = 0;
    for (const SavedField& field : kLaterFields) {
        if (!field.isOf(chart, partial))
            continue;
        const std::vector<std::byte> bytes = bytesOf(field, chart);
        stored.insert(stored.end(), bytes.begin(), bytes.end());
        if (!saysNothing(bytes))
            told = stored.size();
    }
    ar.Write(stored.data(), told);
}

} // namespace

void exchangeSavedFields(CArchive& ar, RBaseEnt& chart, bool partial)
{
    Zeros zeros;
    CArchive none(zeros, CArchive::Mode::Loading);
    none.version = STATE_VERSION;
    const auto rest = [&]() -> CArchive& { return ar.IsStoring() || ar.BytesLeft() > 0 ? ar : none; };
    for (const SavedField& field : kFirstFields)
        if (field.isOf(chart, partial))
            field.exchange(rest(), chart);
    if (ar.IsStoring())
        return storeLaterFields(ar, chart, partial);
    forEachLaterField(chart, partial,
        [&](const SavedField& field, LoadedField& last) { loadLaterField(field, rest(), chart, last); });
}

void changeForUser(RBaseEnt& chart, const std::function<void()>& change)
{
    forEachLaterField(
        chart, false, [&](const SavedField& field, LoadedField& last) { noteHosts(field, chart, last); });
    change();
    forEachLaterField(chart, false, [&](const SavedField& field, LoadedField& last) {
        // States say nothing of the usual choice: it must outlast the chart's own.
        if (std::vector<std::byte> chosen = bytesOf(field, chart); !saysNothing(chosen))
            last.left = std::move(chosen);
    });
}
