# shellcheck shell=bash disable=SC2034
# Sourced. `need_packages NAME...` installs the Debian packages that are missing, as root or with sudo; with all
# of them there it needs neither, nor a network. Systems without apt-get have packages of their own: there CMake
# says what is missing.

build_packages=(g++ cmake ninja-build pkg-config qt6-base-dev libfontconfig-dev libpng-dev libjpeg-dev
    libgtest-dev libgmock-dev libbenchmark-dev fonts-liberation fonts-droid-fallback)
test_packages=(make git xvfb xdotool xclip openbox libwmf-bin fonts-urw-base35 poppler-utils)

as_root=()
[ "$(id -u)" -eq 0 ] || as_root=(sudo)

need_packages() {
    command -v apt-get > /dev/null || return 0
    local name missing=()
    for name in "$@"; do
        # A package by another name may provide it (pkg-config comes with pkgconf).
        dpkg-query -W -f='${db:Status-Status}\n' "$name" 2> /dev/null | grep -qx installed || missing+=("$name")
    done
    [ ${#missing[@]} -eq 0 ] && return 0

    echo "Installing ${missing[*]}"
    "${as_root[@]}" apt-get update -qq < /dev/null &&
        "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends \
            "${missing[@]}" < /dev/null > /dev/null
}
