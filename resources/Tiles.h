#pragma once

#include <cstdint>
#include <optional>
#include <vector>

/// The background pictures of the quick styles, painted when they are first asked for: small tiles that join
/// without seams and stay quiet behind texts. A complete BMP file, or empty when there is no such tile.
const std::vector<std::uint8_t>& tileFile(int id);

/// Its color from afar, blue, green and red; nothing for other numbers.
std::optional<std::uint32_t> tileColor(int id);
