#pragma once

#include <cstdlib>
#include <gtest/gtest.h>
#include <string>
#include <unistd.h>

/// The application of a process is made once, for one display. A test that needs another runs itself again in
/// a second process, whose result counts:
///
///     if (!isSecondProcess())
///         return runAgain("DISPLAY=:1");
inline constexpr const char* kSecondProcess = "TALVORDL_SECOND_PROCESS";

inline bool isSecondProcess()
{
    return std::getenv(kSecondProcess) != nullptr;
}

/// `environment` as `env` takes it; `before` is a command that runs first.
inline void runAgain(const std::string& environment, const std::string& before = "")
{
    const auto* test = testing::UnitTest::GetInstance()->current_test_info();
    const std::string command = before + "env " + environment + ' ' + kSecondProcess + "=1 /proc/" +
                                std::to_string(::getpid()) +
                                "/exe --gtest_filter=" + test->test_suite_name() + '.' + test->name();
    EXPECT_EQ(std::system(command.c_str()), 0);
}
