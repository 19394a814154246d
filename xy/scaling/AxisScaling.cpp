/*
 * Chooses the distance between labels and between ticks, and the format the labels are written in,
 * for every kind of axis. A scaler takes the host's steps where they are fixed; otherwise it lets
 * AxisSteps search, which can ask back how much room labels at a step would need. Ranges and
 * pixels per unit must be in the scales beforehand. Chosen steps are also noted separately in the
 * scale, from where they are published to the host in its own units. Contour levels take a shorter
 * way that ignores the room on the canvas.
 */
#include "xy/scaling/AxisScaling.h"

#include "xy/core/AxisChoices.h"
#include "xy/scales/AxisSteps.h"
#include "xy/scaling/LabelText.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <functional>

namespace {

/// The settings that the steps of an axis depend on, whichever axis it is.
struct StepSettings {
    /// The host's steps, which hold while they are fixed
    double label;
    double tick;
    // Anything but 0 takes label and tick from above and skips the search.
    int fixed;
    int whole;
    int maxIntervals;
    std::string_view mask;
    bool fractions = false;
    // Stays 0 for extra axes, whose steps belong to no data that the chart could have divided.
    int powerOfData = 0;
};

/// Hosts count the steps in their own units, also where the chart has divided their data.
int powerOfData(const BaseGrph& c, DataAxis axis)
{
    return c.exponentParts[axis].nData;
}

/// Chooses steps and label format of one axis.
class AxisScaler {
public:
    AxisScaler(
        const BaseGrph& chart, AxisScale& scale, StepSettings settings, std::function<LabelText()> texts)
        : c(chart),
          m_scale(scale),
          m_settings(settings),
          m_texts(std::move(texts)),
          m_factor(m_texts().factor())
    {}

    /// Labels keep their distance: their length when they run along the axis, else their height.
    void run(bool alongAxis, bool firstChoice = false)
    {
        // Cleared before any return, so that logarithmic axes and fixed steps leave nothing to
        // publish.
        m_scale.dChosenLabelStep = m_scale.dChosenTickStep = 0;
        if (m_scale.bLog) {
            // Steps are stored a hundredfold, so 100 is one whole decade.
            m_scale.dLabelStep = m_scale.dTickStep = 100;
            return;
        }
        const AxisSteps steps = m_settings.fixed ? stepsOfHost() : choose(alongAxis, firstChoice);
        // Needed even after a search: measuring labels has left the steps and format of the last
        // trial in the scale.
        useSteps(steps.labelStep(), steps.tickStep(), steps.writtenStep());
        // Fixed steps are not noted, so publishing does not write over what the host entered.
        if (!m_settings.fixed) {
            m_scale.dChosenLabelStep = steps.labelStep();
            m_scale.dChosenTickStep = steps.tickStep();
        }
    }

private:
    AxisSteps stepsOfHost() const
    {
        return AxisSteps::fixed(
            m_settings.label, m_settings.tick, m_settings.powerOfData, m_settings.fractions);
    }

    AxisSteps choose(bool alongAxis, bool firstChoice)
    {
        AxisStepsRequest request{{m_scale.dMin, m_scale.dMax}, m_scale.dPixelsPerUnit, {},
            m_settings.maxIntervals, m_settings.whole != 0, m_settings.fractions};
        // A first choice is made without asking for room. Otherwise the callback may run for
        // several steps, and it refers to locals of this call, so the request must not outlive it.
        if (!firstChoice)
            request.labelRoom = [&](double step) { return alongAxis ? lengthAt(step) : height(); };
        return AxisSteps(request);
    }

    double height() const
    {
        // The cells of fonts leave room above and below the digits.
        const double distance = !c.nActiveFixedFonts ? 0.7 : c.nAxesSeparated ? 1.2 : 1.6;
        // A text height of 10 at scale 1 asks for 7 units, or with fixed fonts for 12 when the
        // axes are separated and 16 when they are not.
        return distance * c.nTextHeight * c.fLabelTextScale;
    }

    double lengthAt(double step)
    {
        // The trial step goes into the scale itself, because the texts below are written with the
        // format found there. The caller has to set the final steps afterwards.
        useSteps(step, step, step);
        const LabelText text = m_texts();
        // Measures the outermost labels within the range, taking those between to be no longer.
        // For 3 to 47 in steps of 10 these are 10 and 40.
        const std::size_t characters = std::max(text.at(std::ceil(m_scale.dMin / step) * step).size(),
            text.at(std::floor(m_scale.dMax / step) * step).size());
        // One and a half characters are added as a gap, so two digits take 3.5 text widths.
        return (static_cast<double>(characters) + 1.5) * c.nTextWidth * c.fLabelTextScale;
    }

    void useSteps(double label, double tick, double written)
    {
        m_scale.dLabelStep = 100 * label;
        m_scale.dTickStep = 100 * tick;
        // The end farther from zero decides, as a range such as -500 to 20 has its largest number
        // at the bottom.
        const double largest = std::max(std::abs(m_scale.dMin), std::abs(m_scale.dMax));
        int minDecimals = readLabelMask(m_settings.mask, c.textSeparator()).nMinDecimals;
        // Labels that count from the minimum carry its decimals along: from 0.25 in steps of 1
        // they read 0.25 and 1.25, though the step alone needs none.
        if (c.nStepsFromMinimum)
            minDecimals = std::max(minDecimals, decimalsOf(m_scale.dMin * m_factor, label * m_factor));
        // The factor turns values of the axis into the numbers that are written, and the format
        // has to suit those.
        const LabelFormat format(written * m_factor, largest * m_factor, minDecimals, m_settings.fractions);
        m_scale.szLabelFormat = format.format;
    }

    const BaseGrph& c;
    AxisScale& m_scale;
    StepSettings m_settings;
    std::function<LabelText()> m_texts;
    // Must stay declared after m_texts: members are initialized in this order, and the factor
    // comes from calling that function, as the constructor's parameter is empty by then.
    double m_factor;
};

void chooseXSteps(const BaseGrph& c, XYScales& scales, AxisSide side)
{
    const bool bottom = side == AxisSide::First;
    StepSettings settings =
        bottom ? StepSettings{c.dXManualLabelStep, c.dXManualTickStep, c.nXManualSteps, c.nXWholeSteps,
                     c.nXMaxIntervals, c.szXLabelMask}
               : StepSettings{c.dTopXManualLabelStep, c.dTopXManualTickStep, c.nTopXManualSteps,
                     c.nTopXWholeSteps, c.nTopXMaxIntervals, c.szTopXLabelMask};
    AxisScale& scale = bottom ? scales.xAxis : scales.topXAxis;
    // Points of a category graph have labels of their own length, which its layout knows.
    const bool categories = bottom && c.nObjectType == DVOT_GRAPH;
    settings.powerOfData = powerOfData(c, {bottom ? ScaledData::X : ScaledData::TopX});
    // Labels run along the x axis unless horizontal bars stand it upright or the labels are
    // turned. Both changes after the run need its result: one edits the finished format, the other
    // replaces the steps.
    AxisScaler(c, scale, settings, [&] {
        return LabelText::ForXAxis(c, side);
    }).run(!c.bHorizontalBars && c.m_nPointLabelOrientation == LabelTurn::Automatic, categories);
    // Powers of ten have no format.
    if (bottom && c.nXStationLabels && !scale.bLog)
        scale.szLabelFormat.insert(1, "03");
    // Dates choose their steps themselves.
    if (bottom && c.xDateMode())
        scale.dLabelStep = scale.dTickStep = 100;
}

void chooseExtraXSteps(const BaseGrph& c, XYScales& scales, int extraIndex, AxisSide side)
{
    const bool bottom = side == AxisSide::First;
    const AxisSettings& a = c.axes[AxisNumber{extraIndex}];
    const DVEXTRAAXIS& record = bottom ? a.stExtraXAxis : a.stExtraTopXAxis;
    // Extra axes that are not displayed keep their scale untouched.
    if (record.location == AxisDisplay::Nothing)
        return;
    AxisScale& scale =
        (bottom ? scales.extraXAxis : scales.extraTopXAxis)[static_cast<std::size_t>(extraIndex)];
    // A missing tick step becomes a fifth of the label step, 2 for labels every 10. Without a
    // label step the axis is not fixed, and neither value is used.
    const float tick = record.tickstep > 0 ? record.tickstep : record.labelstep / 5;
    // The mask is a fixed field that may be filled to its last character, so its length is looked
    // for within its size only.
    AxisScaler(c, scale,
        {record.labelstep, tick, record.labelstep > 0, 0, 0,
            {record.mask, strnlen(record.mask, sizeof record.mask)}},
        [&] { return LabelText::ForXAxis(c, side, extraIndex); })
        .run(c.m_nPointLabelOrientation == LabelTurn::Automatic);
}

} // namespace

void chooseYSteps(const BaseGrph& c, XYScales& scales, AxisPosition position, AxisSide side)
{
    const AxisSettings& a = c.axes[c.numberAt(position)];
    const bool left = side == AxisSide::First;
    // The first left axis of a histogram shows numbers of points, where steps such as 0.5 make no
    // sense.
    const bool countsPoints = scales.m_bHistogram && position == FIRST_POSITION;
    StepSettings settings =
        left ? StepSettings{a.dYManualLabelStep, a.dYManualTickStep, a.nYManualSteps,
                   a.nYWholeSteps || countsPoints, a.nYMaxIntervals, a.szYLabelMask, a.nYFractionLabels == 1}
             : StepSettings{a.dRightYManualLabelStep, a.dRightYManualTickStep, a.nRightYManualSteps,
                   a.nRightYWholeSteps, a.nRightYMaxIntervals, a.szRightYLabelMask,
                   a.nRightYFractionLabels == 1};
    settings.powerOfData = powerOfData(c, {left ? ScaledData::Y : ScaledData::RightY, c.numberAt(position)});
    // The y axis has the opposite rule: labels take up their length along it only when bars are
    // horizontal or the labels are vertical, and on the left axis of a DVOT_PGRAPH.
    AxisScaler(c, (left ? scales.yAxis : scales.rightYAxis)[position], settings, [&] {
        return LabelText::ForYAxis(c, position, side);
    }).run(c.bHorizontalBars || c.nYLabelsVertical || (left && c.nObjectType == DVOT_PGRAPH));
}

void chooseZSteps(const BaseGrph& c, AxisScale& scale)
{
    if (!hasHeights(c))
        return;
    scale.dMin = c.zExtents.dMin;
    scale.dMax = c.zExtents.dMax;
    scale.dSpan = scale.dMax - scale.dMin;
    // Neither pixels nor label room are filled in, so the levels follow from the range alone and
    // do not move when the canvas is resized.
    AxisStepsRequest request;
    request.range = {scale.dMin, scale.dMax};
    // A manual step holds only above 0; zero or less means that one is chosen.
    const double step = c.dZManualLabelStep > 0 ? c.dZManualLabelStep : AxisSteps(request).labelStep();
    scale.dLabelStep = scale.dTickStep = 100 * step;
    const int decimals = c.nStepsFromMinimum ? decimalsOf(scale.dMin, step) : 0;
    const LabelFormat format(
        writtenLevelStep(step), std::max(std::abs(scale.dMin), std::abs(scale.dMax)), decimals, false);
    scale.szLabelFormat = format.format;
}

void chooseSteps(const BaseGrph& c, XYScales& scales)
{
    // Numbered points need no steps here. Of the other x axes the bottom one gets them even when
    // unused, the top one only when used.
    if (!c.m_bPointXAxis) {
        chooseXSteps(c, scales, AxisSide::First);
        if (scales.topXAxis.bUsed)
            chooseXSteps(c, scales, AxisSide::Second);
        for (int i = 0; c.nObjectType == DVOT_SGRAPH && i < EXTRA_X_AXES; ++i)
            for (const AxisSide side : {AxisSide::First, AxisSide::Second})
                chooseExtraXSteps(c, scales, i, side);
    }
    for (int i = 0; i < c.graphedAxisCount(); ++i) {
        chooseYSteps(c, scales, AxisPosition{i}, AxisSide::First);
        if (scales.rightYAxis[AxisPosition{i}].bUsed)
            chooseYSteps(c, scales, AxisPosition{i}, AxisSide::Second);
    }
}

void publishSteps(const BaseGrph& c, GraphSettings& graph, PerAxis<AxisSettings>& axes)
{
    const auto publish = [&c](DataAxis axis, const AxisScale& scale, double& label, double& tick) {
        // Zero means that the steps were fixed, that the axis is logarithmic or that none were
        // chosen yet, and the host's values then stay.
        if (scale.dChosenLabelStep == 0)
            return;
        // The negative power undoes the division of the data: where they were divided by 1000, a
        // step of 2 is published as 2000.
        label = dividedByPower(scale.dChosenLabelStep, -powerOfData(c, axis));
        tick = dividedByPower(scale.dChosenTickStep, -powerOfData(c, axis));
    };
    publish({ScaledData::X}, c.xAxis, graph.dXManualLabelStep, graph.dXManualTickStep);
    publish({ScaledData::TopX}, c.topXAxis, graph.dTopXManualLabelStep, graph.dTopXManualTickStep);
    for (int i = 0; i < c.graphedAxisCount(); ++i) {
        const AxisPosition position{i};
        const AxisNumber number = c.numberAt(position);
        AxisSettings& a = axes[number];
        publish({ScaledData::Y, number}, c.yAxis[position], a.dYManualLabelStep, a.dYManualTickStep);
        publish({ScaledData::RightY, number}, c.rightYAxis[position], a.dRightYManualLabelStep,
            a.dRightYManualTickStep);
    }
}
