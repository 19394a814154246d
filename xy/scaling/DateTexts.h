#pragma once

#include "base/IntlSettings.h"
#include "xy/core/BaseGrph.h"

#include <optional>
#include <string>

/// What the clocks in use show at a moment of standard time: an hour more. None outside the daylight-saving
/// period, or when the host does not want it applied.
std::optional<DVDATE> daylightTime(const GraphSettings& settings, const DVDATE& date);

/// Its years are written with two digits, all others in full.
bool isTwentiethCentury(const DVDATE& date);

/// What the labels of a chart's date axis write.
class DateTexts {
public:
    /// With the times of that region
    DateTexts(const BaseGrph& chart, IntlSettings region) : m_chart(chart), m_region(std::move(region)) {}
    /// As the axis has them: where it shows business hours, short ones leave more room.
    static DateTexts OfAxis(const BaseGrph& chart);

    /// At the beginning of a unit; with what is told beside it when `full`: a January, and any other month in
    /// which a year begins on the axis, has its year.
    std::string at(int unit, const DVDATE& date, bool full, bool beginsYear = false) const;
    // The parts of a date that stand beside a label or in a caption; empty when the host does not want them.
    std::string month(const DVDATE& date) const;
    std::string year(const DVDATE& date) const;

private:
    const BaseGrph& m_chart;
    IntlSettings m_region;
};
