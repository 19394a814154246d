#!/usr/bin/env bash
# Builds the library optimised and with sanitizers, runs all tests in both, and checks the formatting. The last
# line is "N passed, N failed"; the exit status tells whether all is well. With WERROR=ON, warnings are errors.
set -uo pipefail
cd "$(dirname "$0")" || exit 1
. scripts/packages.sh

passed=0
failed=0

# Whatever goes wrong outside a test counts as one failure.
fail() {
    echo "FAILED: $1"
    failed=$((failed + 1))
}

build() { # preset
    cmake --preset "$1" -DTALVORDL_WERROR="${WERROR:-OFF}" && cmake --build --preset "$1"
}

count() { # what, folder
    local number
    number=$(head -n 12 "$2/tests.xml" 2> /dev/null | sed -n "s/^[[:space:]]*$1=\"\([0-9]*\)\"$/\1/p")
    echo "${number:-0}"
}

run_tests() { # preset
    local folder=build/$1
    mkdir -p build
    echo "== $1"
    if ! build "$1" > "$folder.log" 2>&1; then
        grep -E -A 5 'error|FAILED' "$folder.log" | head -n 100
        fail "the build $1"
        return
    fi

    rm -f "$folder/tests.xml"
    ctest --test-dir "$folder" --parallel "$(nproc)" --no-tests=error --output-on-failure \
        --output-junit tests.xml > "$folder/tests.log" 2>&1
    local status=$?
    [ $status -eq 0 ] || grep -vE ' Passed | Start +[0-9]+:' "$folder/tests.log" | tail -n 300

    local tests failures skipped
    tests=$(count tests "$folder") failures=$(count failures "$folder")
    skipped=$(($(count skipped "$folder") + $(count disabled "$folder")))
    passed=$((passed + tests - failures - skipped))
    failed=$((failed + failures))
    [ $skipped -eq 0 ] || echo "$skipped skipped"
    [ $status -eq 0 ] || [ "$failures" -gt 0 ] || fail "the tests of $1 could not all run"
}

# Without a preset or precompiled headers, as packagers build it, and as a part of other projects, which have
# targets of their own.
run_package() { # what, command...
    local log=build/package.log
    echo "== $1"
    if "${@:2}" > "$log" 2>&1; then
        passed=$((passed + 1))
    else
        tail -n 60 "$log"
        fail "$1"
    fi
}

build_package() {
    cmake -S . -B build/package -DCMAKE_BUILD_TYPE=Release -DBUILD_TESTING=OFF \
        -DCMAKE_DISABLE_PRECOMPILE_HEADERS=ON \
        -DCMAKE_INSTALL_LIBDIR="$PWD/build/prefix/lib" -DCMAKE_INSTALL_PREFIX="$PWD/build/prefix" &&
        cmake --build build/package --parallel "$(nproc)" && QT_QPA_PLATFORM=offscreen tests/install/run.sh build/package
}

build_subproject() {
    local way
    for way in OFF ON; do
        cmake -S tests/install/subproject -B build/subproject -DTALVORDL="$PWD" -DFETCH=$way || return
    done
    cmake --build build/subproject --parallel "$(nproc)" && QT_QPA_PLATFORM=offscreen build/subproject/host
}

need_packages "${build_packages[@]}" "${test_packages[@]}" || echo "Some packages could not be installed"
# Not every release has it, and each version formats in its own way.
formatter=clang-format-14
apt-cache show $formatter > /dev/null 2>&1 && need_packages $formatter
run_tests release
run_tests sanitize
run_package "as packagers build and install it" build_package
run_package "as a part of another project" build_subproject

echo "== formatting"
if command -v $formatter > /dev/null; then
    git ls-files -z '*.h' '*.c' '*.cpp' | xargs -0 $formatter --dry-run -Werror || fail "$formatter -i"
else
    echo "skipped: $formatter is missing"
fi

echo "$passed passed, $failed failed"
[ "$failed" -eq 0 ]
