#pragma once

/// What the labels of a date axis can name, from the longest unit on.
enum DateUnit : int {
    TwentyYears,
    TenYears,
    FiveYears,
    TwoYears,
    OneYear,
    Quarter,
    Month,
    Week,
    Day,
    HalfDay,
    SixHours,
    ThreeHours,
    OneHour,
    HalfHour,
    QuarterHour,
    FiveMinutes,
    OneMinute,
    HalfMinute,
    QuarterMinute,
    FiveSeconds,
    OneSecond,
};
