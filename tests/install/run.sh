#!/usr/bin/env bash
# Installs a build into a temporary folder, moves it, and has hosts find it there in both ways: a small one and the
# program of the README.
#   run.sh BUILD-FOLDER
set -euo pipefail
here=$(cd "$(dirname "$0")" && pwd)
build=$(cd "$1" && pwd)
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
cd "$work"

cmake --install "$build" --prefix "$work/first" > install.log
mv first moved

flags=(-Wall -Wextra -Wpedantic -Werror)
PKG_CONFIG_PATH=$(dirname "$(find "$work/moved" -name talvordl.pc)")
export PKG_CONFIG_PATH
read -ra found <<< "$(pkg-config --cflags --libs talvordl)"
libraries=$(pkg-config --variable=libdir talvordl)
rpath=-Wl,-rpath,$libraries
test -f "$libraries/kvres32x.txt" # texts lie beside the library
cc -std=c11 "${flags[@]}" "$here/host.c" "${found[@]}" "$rpath" -o host_c
c++ -std=c++11 "${flags[@]}" -x c++ "$here/host.c" -x none "${found[@]}" "$rpath" -o host_cpp
./host_c
./host_cpp

sed -n '/^```c$/,/^```$/p' "$here/../../README.md" | sed '/^```/d' > sales.c
cc -std=c11 "${flags[@]}" sales.c "${found[@]}" "$rpath" -o sales
./sales
[ -s sales.png ]

cmake -S "$here" -B cmake -DCMAKE_PREFIX_PATH="$work/moved" > cmake.log
cmake --build cmake >> cmake.log
./cmake/host

# Installed or not, the charts are the same.
compare=$build/tests/compare
[ ! -x "$compare" ] || "$compare" --with "$work/moved" --expected slower --charts 5 --jobs 2 --out differences
