#pragma once

#include "interface/HostCall.h"
#include "interface/properties/Lookup.h"

#include <cstdint>
#include <cstring>
#include <optional>
#include <string_view>

/// What a function does with a property; nothing when the property belongs to another function.
using Handled = std::optional<std::int32_t>;
constexpr Handled notHere = std::nullopt;

/// The functions that reach a property.
inline DebugMessage rightFunctions(const properties::Property& property, RBaseEnt& chart)
{
    if (property.use == properties::Use::ReadOnly)
        return DebugMessage::IsReadOnly;
    struct {
        DebugMessage operator()(const int*) const { return DebugMessage::IsNumber; }
        DebugMessage operator()(const CString*) const { return DebugMessage::IsText; }
        DebugMessage operator()(const std::vector<double>*) const { return DebugMessage::IsReadByCell; }
        DebugMessage operator()(const std::array<double, 140>*) const { return DebugMessage::IsReadByCell; }
        DebugMessage operator()(...) const { return DebugMessage::IsArray; }
    } constexpr functions;
    return std::visit(functions, property.shownField(chart));
}

/// TAB-separated texts, as they are: the names behind an empty one would stand at other places than meant.
inline std::string_view listOfTexts(std::string_view texts)
{
    if (texts.starts_with('\t') || texts.find("\t\t") != texts.npos)
        debugMessage(DebugMessage::EmptyTextSkipped);
    return texts;
}

/// Runs a host's call on one property of a chart and reports an id that is not known here. 0 goes back for an
/// id that the kind does not take.
template <class Work>
std::int32_t onProperty(DVH handle, std::uint32_t id, std::int32_t failure, Work&& work)
{
    constexpr std::int32_t kRejected = 0;
    return onChart(handle, failure, [&](RBaseEnt& chart) {
        if (!DVValidateProperty(chart.nObjectType, id))
            return kRejected;
        const properties::Property* property = properties::find(chart.nObjectType, id);
        const Handled answer = property ? work(chart, *property) : notHere;
        if (!answer)
            debugMessage(DebugMessage::UnknownProperty);
        if (!answer && property)
            debugMessage(rightFunctions(*property, chart));
        return answer.value_or(failure);
    });
}

/// The answer of a successful setter: the picture no longer shows the settings.
inline Handled changed(RBaseEnt& chart, const properties::Property& property)
{
    if (property.afterwards)
        property.afterwards(chart);
    if (property.picture == properties::Picture::Outdated)
        chart.reinitPending |= property.data == properties::DataOf::Nothing ? SETTINGS_CHANGED : DATA_CHANGED;
    return 1;
}

/// A host's text as the property keeps it.
inline std::string_view textFrom(
    const char* text, const RBaseEnt& chart, const properties::Property& property)
{
    const auto longest = static_cast<std::size_t>(property.longest);
    return CutText({text, strnlen(text, longest + 1)}, longest, chart.nCharacterSet);
}

/// How many cells one of the limits of a property stands for now.
inline std::int64_t cellLimit(const RBaseEnt& chart, int limit, int size)
{
    switch (limit) {
    case properties::stored:
        return size;
    case properties::perSubset:
        return chart.nSubsets;
    case properties::perPoint:
        return chart.nPoints;
    case properties::perCell:
        return std::int64_t{chart.nSubsets} * chart.nPoints;
    default:
        return limit;
    }
}
