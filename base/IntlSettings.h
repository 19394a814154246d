#pragma once

#include <string>

/// How the user's region writes numbers, times and dates. Each chart keeps the copy it was created with.
struct IntlSettings {
    std::string sThousand = ",";
    std::string sList = ",";
    std::string sTime = ":";
    std::string sDate = "/";
    std::string sDecimal = ".";
    std::string s1159 = "am";
    std::string s2359 = "pm";
    int iTLZero = 0;
    int iTime = 0;
    int iDate = 0;
};
