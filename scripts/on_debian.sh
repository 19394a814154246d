#!/usr/bin/env bash
# Runs a command in a clone of this checkout on a bare Debian of another release, as root or with sudo:
#     scripts/on_debian.sh trixie ./test.sh
# That Debian lies in a temporary folder, and is gone afterwards.
set -euo pipefail
[ $# -ge 2 ] || { echo "Usage: $0 RELEASE COMMAND..." >&2; exit 2; }
cd "$(dirname "$0")/.."
. scripts/packages.sh
need_packages debootstrap git
"${as_root[@]}" true # who may not become root is told before there is anything to remove

folder=$(mktemp -d)
# What is mounted lives in a namespace of its own, which ends first.
trap '"${as_root[@]}" rm -rf --one-file-system "$folder"' EXIT
git clone --quiet . "$folder/checkout"
mirror=$(apt-get indextargets --format '$(SITE)' 'Created-By: Packages' 'Label: Debian' | head -n 1)
"${as_root[@]}" unshare --mount --pid --fork --kill-child bash -euo pipefail -c '
    folder=$1 mirror=$2 release=$3 root=$1/root
    debootstrap --variant=minbase "$release" "$root" "$mirror" sid > "$folder/log" || { cat "$folder/log"; exit 1; }
    chmod 755 "$folder" "$root" # others than root work in there, too
    cp -r "$folder/checkout" "$root/checkout"
    mount -t proc proc "$root/proc"
    mount --rbind /dev "$root/dev"
    exec chroot "$root" /bin/sh -c "cd /checkout && exec \"\$@\"" - "${@:4}"
' - "$folder" "$mirror" "$@"
