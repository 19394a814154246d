#pragma once

#include "Comparison.h"

// Charts are made in processes of their own, where they can crash or never end.

/// A process that takes much longer than any chart ends.
void limitTime();
/// What charts write to the error output is left out.
void beQuiet();

/// Tries one after the other. Answers how many came before the first with a difference.
std::size_t equalOnes(std::span<const Trial>);

constexpr const char* kNeverEnds = "never ends";

/// What differs; empty when nothing does. With a path, the pictures are written there.
std::string verdict(const Trial&, const std::string& path = {});

/// The part of a verdict that stays the same while a trial gets shorter
std::string sortOf(const std::string& verdict);

/// The shortest trial found that still gets that sort of verdict
Trial shortened(Trial, const std::string& sort);
