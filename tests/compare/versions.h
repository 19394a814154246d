#pragma once

#include "Comparison.h"

#include <filesystem>

// Two versions of the library that draw the same charts.

/// Charts of all sorts, and what users do with them: this version shows what the other one did, or at least
/// nothing that is worse to read.
extern const Comparison kVersions[2];

/// Another installed version. It draws in processes of its own, for all that compare with it meanwhile.
class OtherVersion {
public:
    /// `folder` is the prefix that it was installed with; `expected` names sorts of differences that are
    /// known, with commas between them. The process waits in `own`.
    OtherVersion(
        const std::filesystem::path& folder, const std::string& expected, const std::filesystem::path& own);
    ~OtherVersion();
    OtherVersion(const OtherVersion&) = delete;
    OtherVersion& operator=(const OtherVersion&) = delete;

private:
    int m_process = 0;
};

/// What the process does that has the other version.
[[noreturn]] void answerComparisons();
