#pragma once

#include "xy/core/BaseGrph.h"
#include "xy/scales/LogTicks.h"

#include <string>
#include <string_view>

/// Reads "prefix|digits|suffix". Among the digits a comma parts the thousands, and zeros are the least number
/// of decimals.
LabelMask readLabelMask(std::string_view mask, TextSeparator separator);

/// Histograms and percentages have units of their own, which no exponent scales.
bool countsItsOwnUnits(const BaseGrph& chart, AxisNumber axis, AxisSide side);

/// For each power of 1000 from -12 to 12, at every second character
constexpr std::string_view kScaleLetters = "p n u m K M B T";
/// What tells a power of ten that labels leave out, behind each but that of zero
std::string scaleLetter(int exponent, std::string_view letters, int characterSet);

/// How the numbers of one axis are written.
struct LabelStyle {
    std::string szFormat = "%.0f";
    /// Labels show the value times this, and the letter of the exponent
    double dFactor = 1;
    int nExponent = 0;
    /// Added to the powers of ten of a logarithmic axis
    int nPowerShift = 0;
    bool bNegated = false;
    /// Below 1: decimals become fractions of this step, such as 2 3/4. 0 for decimals
    double dFractionStep = 0;
    /// Written as distances along a road: 12+50
    bool bStations = false;
    /// Logarithmic axes write 10 and a raised power, not plain numbers
    bool bPowers = true;
    bool bThousands = false;
    std::string szPrefix;
    std::string szSuffix;
    std::string szThousand = ",";
    std::string szDecimal = ".";
    std::string szExponentLetters{kScaleLetters};
    int nCharacterSet = 0;
};

/// A label of a logarithmic axis. Plain numbers are whole in szNumber.
struct PowerLabel {
    std::string szPrefix;
    std::string szNumber;
    std::string szPower; ///< smaller and raised
    std::string szSuffix;
};

/// The texts of the labels of one axis. Measuring and drawing both take them from here, so that every label
/// fits into the room that was kept for it. Make a new one when the steps of the axis have changed.
class LabelText {
public:
    explicit LabelText(LabelStyle style) : m_style(std::move(style)) {}
    static LabelText ForYAxis(const BaseGrph& chart, AxisPosition position, AxisSide side);
    /// The main axis of that side, or one of its extra axes from 0.
    static LabelText ForXAxis(const BaseGrph& chart, AxisSide side, int extraIndex = -1);

    /// The label at a value that counts as AxisScale::dMin does. The host may have replaced it.
    std::string at(double value) const;
    PowerLabel at(const LogTick& tick) const;
    /// Lets the host replace each label that is asked for from now on, if it wants to see those of this axis.
    LabelText& offerTo(Canvas& host)
    {
        m_host = m_isOffered ? &host : nullptr;
        return *this;
    }
    /// Labels show values times this.
    double factor() const { return m_style.dFactor; }
    /// The value as the host hears of it.
    double reported(double value) const;

private:
    std::string number(double value) const;
    std::string fraction(double value) const;
    std::string plainPower(double digits, int decimals, int power) const;
    std::string withSeparators(std::string number) const;
    std::string withStation(std::string text) const;
    void offer(double value, std::string& text) const;

    LabelStyle m_style;
    bool m_isOffered = false;
    Canvas* m_host = nullptr;
    int m_kind = 0;
    int m_axis = 0;
    double m_reportedFactor = 1;
};
