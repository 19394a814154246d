#include "xy/scales/AxisSteps.h"
#include "xy/scaling/LabelText.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <functional>

namespace {

/// Location of an extra x axis that is not shown
constexpr int HIDDEN = 5;

/// The settings that the steps of an axis depend on, whichever axis it is.
struct StepSettings {
    /// The host's steps: they hold while they are fixed, else they tell what was chosen
    double& label;
    double& tick;
    int fixed;
    int whole;
    int maxIntervals;
    std::string_view mask;
    bool fractions = false;
};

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
        m_scale.nFractionChars = 0;
        if (m_scale.bLog) {
            m_scale.dLabelStep = m_scale.dTickStep = 100;
            return;
        }
        const AxisSteps steps =
            m_settings.fixed ? AxisSteps::fixed(m_settings.label, m_settings.tick, m_settings.fractions)
                             : choose(alongAxis, firstChoice);
        useSteps(steps.labelStep(), steps.tickStep());
        if (!m_settings.fixed) {
            m_settings.label = steps.labelStep();
            m_settings.tick = steps.tickStep();
        }
    }

private:
    AxisSteps choose(bool alongAxis, bool firstChoice)
    {
        AxisStepsRequest request{{m_scale.dMin, m_scale.dMax}, m_scale.dPixelsPerUnit, {},
            m_settings.maxIntervals, m_settings.whole != 0, m_settings.fractions};
        if (!firstChoice)
            request.labelRoom = [&](double step) { return alongAxis ? lengthAt(step) : height(); };
        return AxisSteps(request);
    }

    double height() const
    {
        // The cells of fonts leave room above and below the digits.
        const double distance = !c.nActiveFixedFonts ? 0.7 : c.nAxesSeparated ? 1.2 : 1.6;
        return distance * c.nTextHeight * c.fLabelTextScale;
    }

    double lengthAt(double step)
    {
        useSteps(step, step);
        const LabelText text = m_texts();
        const std::size_t characters = std::max(text.at(std::ceil(m_scale.dMin / step) * step).size(),
            text.at(std::floor(m_scale.dMax / step) * step).size());
        return (static_cast<double>(characters) + 1.5) * c.nTextWidth * c.fLabelTextScale;
    }

    void useSteps(double label, double tick)
    {
        m_scale.dLabelStep = 100 * label;
        m_scale.dTickStep = 100 * tick;
        const double largest = std::max(std::abs(m_scale.dMin), std::abs(m_scale.dMax));
        int minDecimals = ReadLabelMask(m_settings.mask, c.nTextSeparator).nMinDecimals;
        if (c.nStepsFromMinimum)
            minDecimals = std::max(minDecimals, decimalsOf(m_scale.dMin * m_factor, label * m_factor));
        const LabelFormat format(label * m_factor, largest * m_factor, minDecimals, m_settings.fractions);
        m_scale.szLabelFormat = format.format;
        m_scale.nFractionChars = format.fractionChars;
    }

    const BaseGrph& c;
    AxisScale& m_scale;
    StepSettings m_settings;
    std::function<LabelText()> m_texts;
    double m_factor;
};

} // namespace

void BaseGrph::AutoScaleXAxis(AxisSide side)
{
    const bool bottom = side == AxisSide::First;
    const StepSettings settings =
        bottom ? StepSettings{dXManualLabelStep, dXManualTickStep, nXManualSteps, nXWholeSteps,
                     nXMaxIntervals, szXLabelMask}
               : StepSettings{dTopXManualLabelStep, dTopXManualTickStep, nTopXManualSteps, nTopXWholeSteps,
                     nTopXMaxIntervals, szTopXLabelMask};
    AxisScale& scale = bottom ? xAxis : topXAxis;
    // Points of a category graph have labels of their own length, which its layout knows.
    const bool categories = bottom && nObjectType == DVOT_GRAPH;
    AxisScaler(*this, scale, settings, [&] {
        return LabelText::ForXAxis(*this, side);
    }).run(!bHorizontalBars && m_nPointLabelOrientation == 0, categories);
    if (bottom && nXStationLabels)
        scale.szLabelFormat.insert(1, "03");
    // Dates choose their steps themselves.
    if (bottom && nXDateMode)
        scale.dLabelStep = scale.dTickStep = 100;
}

void BaseGrph::AutoScaleYAxis(AxisPosition position, AxisSide side)
{
    AxisSettings& a = axes[numberAt(position)];
    const bool left = side == AxisSide::First;
    const bool countsPoints = m_bHistogram && position == FIRST_POSITION;
    const StepSettings settings =
        left ? StepSettings{a.dYManualLabelStep, a.dYManualTickStep, a.nYManualSteps,
                   a.nYWholeSteps || countsPoints, a.nYMaxIntervals, a.szYLabelMask, a.nYFractionLabels == 1}
             : StepSettings{a.dRightYManualLabelStep, a.dRightYManualTickStep, a.nRightYManualSteps,
                   a.nRightYWholeSteps, a.nRightYMaxIntervals, a.szRightYLabelMask,
                   a.nRightYFractionLabels == 1};
    AxisScaler(*this, (left ? yAxis : rightYAxis)[position], settings, [&] {
        return LabelText::ForYAxis(*this, position, side);
    }).run(bHorizontalBars || nYLabelsVertical || (left && nObjectType == DVOT_PGRAPH));
}

void BaseGrph::AutoScaleExtraXAxis(int extraIndex, AxisSide side)
{
    const bool bottom = side == AxisSide::First;
    const AxisSettings& a = axes[AxisNumber{extraIndex}];
    const DVEXTRAAXIS& record = bottom ? a.stExtraXAxis : a.stExtraTopXAxis;
    const auto extra = static_cast<std::size_t>(std::clamp(extraIndex, 0, EXTRA_X_AXES - 1));
    AxisScale& scale = (bottom ? extraXAxis : extraTopXAxis)[extra];
    // The host's record is only read: its steps stay 0 while they are chosen here.
    double label = record.labelstep;
    double tick = record.tickstep > 0 ? record.tickstep : record.labelstep / 5;
    AxisScaler(*this, scale,
        {label, tick, label > 0, 0, 0, {record.mask, strnlen(record.mask, sizeof record.mask)}},
        [&] { return LabelText::ForXAxis(*this, side, extraIndex); })
        .run(m_nPointLabelOrientation == 0);
}

void BaseGrph::AutoScaleZAxis()
{
    zAxis.dMin = zExtents.dMin;
    zAxis.dMax = zExtents.dMax;
    zAxis.dSpan = zExtents.dMax - zExtents.dMin;
    AxisStepsRequest request;
    request.range = {zAxis.dMin, zAxis.dMax};
    const double step = dZManualLabelStep > 0 ? dZManualLabelStep : AxisSteps(request).labelStep();
    zAxis.dLabelStep = zAxis.dTickStep = 100 * step;
    const LabelFormat format(step, std::max(std::abs(zAxis.dMin), std::abs(zAxis.dMax)), 0, false);
    zAxis.szLabelFormat = format.format;
    zAxis.nFractionChars = format.fractionChars;
}

void BaseGrph::AutoScaleAllAxes()
{
    if (!m_bPointXAxis) {
        AutoScaleXAxis(AxisSide::First);
        if (topXAxis.bUsed)
            AutoScaleXAxis(AxisSide::Second);
        if (nContourLinesItem || nContourColorsItem)
            AutoScaleZAxis();
        for (int i = 0; nObjectType == DVOT_SGRAPH && i < EXTRA_X_AXES; ++i) {
            if (axes[AxisNumber{i}].stExtraXAxis.location != HIDDEN)
                AutoScaleExtraXAxis(i, AxisSide::First);
            if (axes[AxisNumber{i}].stExtraTopXAxis.location != HIDDEN)
                AutoScaleExtraXAxis(i, AxisSide::Second);
        }
    }
    for (int i = 0; i < graphedAxisCount(); ++i) {
        AutoScaleYAxis(AxisPosition{i}, AxisSide::First);
        if (rightYAxis[AxisPosition{i}].bUsed)
            AutoScaleYAxis(AxisPosition{i}, AxisSide::Second);
    }
}
