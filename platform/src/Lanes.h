#pragma once

#include <cstdint>

namespace dvp {

/// Neighbouring pixels that are reckoned at once
constexpr int kBlock = 8;
using Bytes __attribute__((vector_size(kBlock))) = std::uint8_t;
using Words __attribute__((vector_size(2 * kBlock))) = std::uint16_t;
using Lanes __attribute__((vector_size(2 * kBlock))) = std::int16_t;

} // namespace dvp
