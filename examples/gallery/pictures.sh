#!/usr/bin/env bash
# Draws the pictures of the README anew, with the gallery of build/release: the first one large, the others small.
set -euo pipefail
cd "$(dirname "$0")"
export QT_QPA_PLATFORM=offscreen
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
../../build/release/examples/gallery --png "$work/large" 720 420 > /dev/null
../../build/release/examples/gallery --png "$work/small" 400 260 > /dev/null
size=large
while read -r picture; do
    cp "$work/$size/$picture" .
    size=small
done < <(grep -o 'gallery/[^)]*\.png' ../../README.md | cut -d/ -f2)
