#!/usr/bin/env bash
# Installs the Debian packages that are missing: those for building, and with the word "checks" or "bench" also those
# for the style checks or the measurements.
set -euo pipefail

packages="g++ clang libclang-rt-dev lld make cmake ninja-build ccache qt6-base-dev zlib1g-dev libpcre2-dev libzip-dev libssl-dev libgtest-dev"
packages+=" libsqlite3-dev unixodbc-dev tdsodbc libsqliteodbc"
for group in "$@"; do
    case $group in
        checks) packages+=" clang-format clang-tidy" ;;
        bench) packages+=" libbenchmark-dev nlohmann-json3-dev rapidjson-dev libpugixml-dev libxml2-dev" ;;
        *) echo "unknown group: $group" >&2; exit 1 ;;
    esac
done

missing=()
for package in $packages; do
    [ "$(dpkg-query -W -f '${Status}' "$package" 2>/dev/null)" = "install ok installed" ] || missing+=("$package")
done
[ ${#missing[@]} -gt 0 ] || exit 0

echo "Installing ${missing[*]}"
as_root=()
[ "$(id -u)" = 0 ] || as_root=(sudo)
"${as_root[@]}" apt-get update
"${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "${missing[@]}"
