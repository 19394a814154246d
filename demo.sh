#!/usr/bin/env bash
# Builds the library and shows it: a window with one chart of each sort, or, without a display, the same
# pictures as PNG files in the folder gallery/.
set -euo pipefail
cd "$(dirname "$0")"
source scripts/packages.sh
need_packages "${build_packages[@]}"
cmake --preset release > /dev/null
cmake --build --preset release --target gallery
exec build/release/examples/gallery "$@"
