#pragma once

/// How a bitmap lies on the area behind a picture: tiled, or as large as it is at an edge or in the middle.
/// Others are stretched.
constexpr int TILED = 2;
constexpr int FIRST_PLACED = 3;
constexpr int LAST_PLACED = 9;
