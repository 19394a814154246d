#pragma once

#include "Comparison.h"

/// Makes both pictures in a process of their own, where they can crash or never end.
/// Empty when they are equal; with a path, pictures that differ are written there.
std::string verdict(const Trial&, const Comparison&, const std::string& path = {});

/// The part of a verdict that stays the same while a trial gets shorter.
std::string sortOf(const std::string& verdict);

/// The shortest trial found that still gets that sort of verdict.
Trial shortened(Trial, const Comparison&, const std::string& sort);
