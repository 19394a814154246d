/*
 * Decides which parts of an axis are shown, in which colors, and what its labels say. spaceLabels
 * walks the steps that scaleSpaceAxes has left in the SpaceAxis and makes either a number or the
 * name of a bar for each, so the axes have to be scaled first. Numbers are shown divided by the
 * exponent of the axis, while the host is told their full values.
 */
#include "kinds/graph3d/SpaceLabels.h"

#include "entity/Contrast.h"
#include "entity/TextCell.h"
#include "platform/texts.h"
#include "xy/core/AxisChoices.h"
#include "xy/scales/AxisSteps.h"
#include "xy/scaling/LabelText.h"

#include <algorithm>
#include <cmath>

AxisParts::AxisParts(const SGraph3D& chart, SpaceDirection direction)
{
    // From below the floor would hide the data.
    constexpr int LOWEST_ABOVE_FLOOR = -10;
    const int mode = chart.*fieldsOf(direction).displayMode;
    // The upright axis is kept at every elevation; the other two lose all their parts when seen
    // from too far below.
    any = mode != AxisDisplay::Nothing &&
          (direction == SpaceDirection::Y || chart.nElevation >= LOWEST_ABOVE_FLOOR);
    ticks = any && AxisDisplay::hasLine(mode);
    labels = any && AxisDisplay::hasLabels(mode);
    title = any && mode != AxisDisplay::NoTitle && mode != AxisDisplay::LineAlone;
}

int spaceTickLength(const SGraph3D& chart)
{
    return std::max(chart.nTextHeight / 4, 2);
}

COLORREF spaceLineColor(const SGraph3D& chart)
{
    return chart.dwCurGraphForeColor == DEFAULT_COLOR ? chart.dwCurDeskForeColor : chart.dwCurGraphForeColor;
}

COLORREF spaceLineColor(const SGraph3D& chart, std::span<const COLORREF> ground)
{
    const COLORREF wanted = spaceLineColor(chart);
    return chart.nActiveQuickStyle ? visibleTone(wanted, ground) : wanted;
}

COLORREF readableBesideCube(const SGraph3D& chart, COLORREF wanted)
{
    return chart.nActiveQuickStyle ? distinctColor(wanted, plottingGround(chart), VISIBLE) : wanted;
}

COLORREF spaceTextColor(const SGraph3D& chart)
{
    return readableBesideCube(chart, spaceLineColor(chart));
}

SIZE spaceTextCell(const SGraph3D& chart, float scale)
{
    return scaledTextCell(chart, static_cast<double>(scale));
}

std::string numberLabel(
    const SGraph3D& chart, SpaceDirection direction, double value, double step, double first)
{
    const SpaceAxis& axis = chart.spaceAxes[direction];
    const int exponent = chart.*fieldsOf(direction).exponent;
    LabelStyle style;
    // Rescaled data are divided already and need no factor. Otherwise 5000000 with an exponent of
    // 6 is multiplied by 0.000001 and shown as 5; step and limits take the same factor, so that
    // the decimals suit the number shown.
    style.dFactor = chart.nExponentsRescaleData ? 1 : std::pow(10.0, -static_cast<double>(exponent));
    style.nExponent = exponent;
    const double largest = std::max(std::abs(axis.dMin), std::abs(axis.dMax));
    const int decimals = decimalsOf(first * style.dFactor, step * style.dFactor);
    style.szFormat = LabelFormat(step * style.dFactor, largest * style.dFactor, decimals, false).format;
    style.szDecimal = chart.objectIntl.sDecimal;
    style.szExponentLetters = chart.szScaleSuffixes;
    style.nCharacterSet = chart.nCharacterSet;
    return LabelText(std::move(style)).at(value);
}

// Undoes the division of rescaled data: 5 with an exponent of 6 is reported as 5000000.
double trueValue(const SGraph3D& chart, SpaceDirection direction, double value)
{
    return chart.nExponentsRescaleData ? value * std::pow(10.0, chart.*fieldsOf(direction).exponent) : value;
}

std::string barName(const SGraph3D& chart, SpaceDirection direction, int index)
{
    constexpr std::size_t MOST_LETTERS = 63;
    const CLabelArray& names = direction == SpaceDirection::X ? chart.szaPointLabels : chart.szaSubsetLabels;
    std::string name = names.GetLabel(index);
    const std::string_view next = LetterAt(name, MOST_LETTERS, chart.nCharacterSet);
    // The view points into the name, so the distance between the two starts is the length to keep.
    name.resize(static_cast<std::size_t>(next.data() - name.data()));
    return name;
}

std::vector<SpaceLabel> spaceLabels(const SGraph3D& chart, Canvas& canvas, SpaceDirection direction)
{
    const SpaceAxis& axis = chart.spaceAxes[direction];
    const bool areOffered = chart.*fieldsOf(direction).labelsOffered != 0;
    std::vector<SpaceLabel> labels;
    axis.forEachStep(axis.dLabelStep, [&](double step, int number) {
        const double value = step + 0.0; // never -0
        if (axis.bCounts) {
            // Bars are numbered from 1 on the axis, but their names are counted from 0.
            labels.push_back({value, number, barName(chart, direction, number - 1)});
            return;
        }
        // The digits follow dWrittenStep, while dLabelStep sets where the labels stand.
        std::string text = numberLabel(chart, direction, value, axis.dWrittenStep);
        if (areOffered)
            canvas.OfferLabel(static_cast<int>(direction), 0, trueValue(chart, direction, value), text);
        labels.push_back({value, number, std::move(text)});
    });
    return labels;
}

Azimuth azimuthOf(const SGraph3D& chart)
{
    const SIZE cell = spaceTextCell(chart, chart.fLabelTextScale);
    std::string text = FormatFixed(chart.nDegreeOfRotation, 1);
    chart.ApplyDecimalSeparator(text);
    // Measured only after the decimal separator is in place, so that the size belongs to the text
    // as it is returned.
    const SIZE size = SpaceText(chart, cell).sizeOf(text);
    const RECT& area = chart.rcGraphArea;
    return {text, {{area.left + chart.nTextWidth + size.cx / 2.0, area.top + cell.cy * 0.8}, size}};
}
