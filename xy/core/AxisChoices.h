#pragma once

// What the numbers mean that hosts and users choose for axes and their grid. Settings hold whatever number a
// host has set.

/// What is drawn of an axis: nXDisplayMode, nYDisplayMode and their like, and the location of extra axes.
namespace AxisDisplay {
enum : int { All, NoLabels, NoTitle, LineAlone, TitleAlone, Nothing, LabelsInside };
/// Outside the plotting area
constexpr bool hasLabels(int display)
{
    return display == All || display == NoTitle;
}
constexpr bool hasTitle(int display)
{
    return display == All || display == NoLabels || display == TitleAlone;
}
/// Labels inside leave the title of a y axis its place.
constexpr bool hasYTitle(int display)
{
    return hasTitle(display) || display == LabelsInside;
}
/// The line with its ticks, and the grid lines
constexpr bool hasLine(int display)
{
    return display < TitleAlone;
}
} // namespace AxisDisplay

/// How an axis counts: nYScaleType and its like.
namespace ScaleType {
enum : int { Automatic, Linear, Logarithmic };
} // namespace ScaleType

/// A logarithmic axis of fewer decades has all minor ticks, unless nLogMinorTickDecades says otherwise.
constexpr int USUAL_TICK_DECADES = 7;

/// Which ends of an axis the host fixes: nYManualLimits and its like.
namespace FixedLimits {
enum : int { None, Minimum, Maximum, Both };
constexpr bool hasMin(int limits)
{
    return limits == Minimum || limits == Both;
}
constexpr bool hasMax(int limits)
{
    return limits == Maximum || limits == Both;
}
} // namespace FixedLimits

/// How the labels of points stand: nPointLabelOrientation. Those of other x axes are level with Automatic,
/// and else upright.
namespace LabelTurn {
enum : int { Automatic, Upright, Level, Slanted };
} // namespace LabelTurn

/// Which axes have grid lines: nGridLineControl. In polar graphs Y means the spokes, and X the rings.
namespace GridLines {
enum : int { All, Y, X, None };
constexpr bool hasY(int lines)
{
    return lines < X;
}
constexpr bool hasX(int lines)
{
    return lines == All || lines == X;
}
/// Rings, and line annotations that look like grid lines: they also come with even numbers that mean nothing.
constexpr bool hasRings(int lines)
{
    return lines % 2 == All;
}
} // namespace GridLines

/// How grid lines look: nGridLineStyle.
namespace GridStyle {
enum : int { Thin, Thick, Dotted, Dashed, OnePixel };
} // namespace GridStyle

/// Where minor ticks point at an edge of the plotting area: nBottomEdgeTicks, nLeftEdgeTicks and their like.
namespace MinorTicks {
enum : int { Inward, Outward, None };
} // namespace MinorTicks

/// What stands between the bands of several axes: nBandSeparator.
namespace BandSeparator {
enum : int { None, Thin, Thick, Double, WithTicks };
} // namespace BandSeparator

/// Which limits have a zone beyond them: nLimitZones.
namespace LimitZones {
enum : int { None, Upper, Lower, Both };
constexpr bool hasUpper(int zones)
{
    return zones == Upper || zones == Both;
}
constexpr bool hasLower(int zones)
{
    return zones == Lower || zones == Both;
}
} // namespace LimitZones

/// What x values that are dates count from: nXDateMode.
namespace DateMode {
enum : int { None, From1899, FromYear1, NoEpoch };
} // namespace DateMode

/// What the labels of a date axis leave to others: nXDateLabelLayout. Captions name the larger units where
/// these begin.
namespace DateLabels {
enum : int { WithContext, Alone, WithCaptions };
} // namespace DateLabels

// How they name the parts of a date: nXHourLabelForm and its like.
namespace HourForm {
enum : int { Regional, TwelveHours, WithMinutes };
} // namespace HourForm
namespace WeekdayForm {
enum : int { Name, Letter, None, LetterAlone };
} // namespace WeekdayForm
namespace MonthForm {
enum : int { Name, Letter, NotInContext };
} // namespace MonthForm
namespace YearForm {
enum : int { FourDigits, TwoDigits, None };
} // namespace YearForm
