/*
 * Checks how serial day numbers turn into dates and back: known pairs, the seconds of one day,
 * fields beyond their range, and input that holds no date. Results are written into a DVDATE
 * filled with -9, so a field that the library leaves alone can be told from one that it sets.
 */
#include "talvordl.h"

#include <cmath>
#include <gtest/gtest.h>
#include <limits>
#include <tuple>

namespace {

// A tuple compares the eight fields at once and prints them when they differ.
auto fields(const DVDATE& d)
{
    return std::tuple(d.month, d.day, d.year, d.hour, d.minute, d.second, d.weekday, d.yearday);
}
constexpr DVDATE kUntouched = {-9, -9, -9, -9, -9, -9, -9, -9};

} // namespace

TEST(SerialDates, ConvertBothWays)
{
    // Years count from 1900, so 100 is 2000 and -1 is 1899; weekdays start with 0 for Sunday, days
    // of the year with 1. In mode 1 the first of January 1900 is day 2, in mode 2 day 1 is the
    // first of January of year 1.
    const struct {
        int mode;
        double serial;
        DVDATE date;
    } cases[] = {
        {1, 1, {12, 31, -1, 0, 0, 0, 0, 365}},
        {1, 2, {1, 1, 0, 0, 0, 0, 1, 1}},
        {1, 36526.75, {1, 1, 100, 18, 0, 0, 6, 1}},
        {1, 36891, {12, 31, 100, 0, 0, 0, 0, 366}},
        {2, 1, {1, 1, -1899, 0, 0, 0, 1, 1}},
        {2, 730120, {1, 1, 100, 0, 0, 0, 6, 1}},
        {2, 3652059, {12, 31, 8099, 0, 0, 0, 5, 365}},
        {1, 2147483646, {7, 9, 5879610, 0, 0, 0, 6, 190}},
    };
    for (const auto& c : cases) {
        DVDATE date = kUntouched;
        DVdecipherserialdate(&c.serial, &date, c.mode);
        EXPECT_EQ(fields(date), fields(c.date)) << c.serial;
        double serial = 0;
        DVcreateserialdate(&serial, &c.date, c.mode);
        EXPECT_EQ(serial, c.serial);
    }
}

TEST(SerialDates, KeepEverySecondOfADay)
{
    // A second is no exact fraction of a day in a double, so a conversion that cuts off instead of
    // rounding would lose some of them.
    for (int second = 0; second < 86400; ++second) {
        const DVDATE date = {6, 15, 126, second / 3600, second / 60 % 60, second % 60, 1, 166};
        double serial = 0;
        DVDATE back = kUntouched;
        DVcreateserialdate(&serial, &date, 2);
        DVdecipherserialdate(&serial, &back, 2);
        ASSERT_EQ(fields(back), fields(date));
    }
}

TEST(SerialDates, CarryFieldsThatAreTooLarge)
{
    // 30 February 2000 is 1 March, hour 25 is 1 o'clock on the next day, and month 26 is February
    // two years later. Month 0 counts as January.
    const struct {
        DVDATE given, same;
    } cases[] = {
        {{2, 30, 100, 0, 0, 0, 0, 0}, {3, 1, 100, 0, 0, 0, 0, 0}},
        {{1, 1, 100, 25, 0, 0, 0, 0}, {1, 2, 100, 1, 0, 0, 0, 0}},
        {{26, 1, 100, 0, 0, 0, 0, 0}, {2, 1, 102, 0, 0, 0, 0, 0}},
        {{0, 1, 100, 0, 0, 0, 0, 0}, {1, 1, 100, 0, 0, 0, 0, 0}},
    };
    for (const auto& c : cases) {
        // They start out different, so calls that write nothing fail the test.
        double given = 0, same = 1;
        DVcreateserialdate(&given, &c.given, 1);
        DVcreateserialdate(&same, &c.same, 1);
        EXPECT_DOUBLE_EQ(given, same) << c.given.month;
    }
}

/// Times of day alone, and what is no date at all.
TEST(SerialDates, LeaveTheDateAloneWhenThereIsNone)
{
    // A negative part of a day gives negative fields. Numbers too large for a date, infinity and
    // NaN give the time 0:00:00.
    const struct {
        double serial;
        int hour, minute, second;
    } cases[] = {
        {0.5, 12, 0, 0},
        {-0.25, -5, -59, -59},
        {1e300, 0, 0, 0},
        {std::numeric_limits<double>::infinity(), 0, 0, 0},
        {std::numeric_limits<double>::quiet_NaN(), 0, 0, 0},
    };
    for (const auto& c : cases) {
        DVDATE date = kUntouched;
        DVdecipherserialdate(&c.serial, &date, 1);
        EXPECT_EQ(fields(date), fields({-9, -9, -9, c.hour, c.minute, c.second, -9, -9})) << c.serial;
    }
    // The 7 has to survive modes 0 and 4 as well as a null pointer on either side.
    double serial = 7;
    for (const int mode : {0, 4})
        DVcreateserialdate(&serial, &kUntouched, mode);
    DVcreateserialdate(nullptr, &kUntouched, 1);
    DVcreateserialdate(&serial, nullptr, 1);
    EXPECT_EQ(serial, 7);
}
