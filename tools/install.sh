#!/usr/bin/env bash
# Installs the Debian packages that are missing: those for building, and with the word "checks" or "bench" also those
# for the style checks or the measurements.
set -euo pipefail

packages="g++ clang libclang-rt-dev lld make cmake ninja-build ccache qt6-base-dev zlib1g-dev libpcre2-dev libzip-dev libssl-dev libgtest-dev"
packages+=" libsqlite3-dev unixodbc-dev tdsodbc libsqliteodbc pkg-config python3"
packages+=" qt6-svg-dev qt6-qpa-plugins qt6-translations-l10n fonts-dejavu-core xdg-utils"
packages+=" libxml2-dev libxslt1-dev libcurl4-openssl-dev libgmime-3.0-dev libpoppler-cpp-dev libqpdf-dev"
packages+=" python3-openpyxl python3-xlrd"  # judges of the spreadsheets in tests
for group in "$@"; do
    case $group in
        checks) packages+=" clang-format clang-tidy" ;;
        bench) packages+=" libbenchmark-dev nlohmann-json3-dev rapidjson-dev libpugixml-dev libxlsxwriter-dev libqt6sql6-sqlite" ;;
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
