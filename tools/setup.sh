# Sourced by the project's scripts: changes to the project's folder, installs missing packages, and defines `require` and `build`.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

packages=(g++ cmake ninja-build ccache lld pkg-config clang libclang-rt-dev clang-format
    libsdl2-dev libsdl2-mixer-dev libgles-dev libegl-dev libgl1-mesa-dri libfreetype-dev libfontconfig-dev fonts-noto-cjk libfast-float-dev
    libastcenc-dev libasio-dev libcurl4-openssl-dev libssl-dev openssl libdeflate-dev zlib1g-dev libzip-dev nlohmann-json3-dev libpugixml-dev
    libpng-dev libjpeg-dev libspdlog-dev nettle-dev libcairo2-dev libgtest-dev libgmock-dev)

# require PACKAGE…: installs those that are missing. Without apt-get it only lists them, since other systems have other names for them.
require() {
    local package installed missing=() as_root=() unknown=''
    installed=" $(dpkg-query -W -f '${db:Status-Status}:${Package} ' "$@" 2>/dev/null || true)" # it fails when one is unknown
    for package in "$@"; do
        [[ $installed == *" installed:$package "* ]] || missing+=("$package")
    done
    ((${#missing[@]})) || return 0
    if ! command -v apt-get >/dev/null; then
        echo "there is no apt-get here; install these yourself, unless you have them (the names are Debian's): ${missing[*]}" >&2
        return
    fi
    echo "installing: ${missing[*]}"
    ((EUID == 0)) || as_root=(sudo)
    if "${as_root[@]}" apt-get update -qq; then
        "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
            apt-get install -y -qq --no-remove --no-install-recommends "${missing[@]}" >/dev/null && return
        unknown=$(apt-cache pkgnames | grep -vxFf - <(printf '%s\n' "${missing[@]}")) || true # grep fails when it finds none
    fi
    if [[ $unknown ]]; then
        echo "apt-get has installed nothing, since it doesn't know" $unknown >&2
    else
        echo "installing failed; as root, run: apt-get install --no-install-recommends ${missing[*]}" >&2 # many have no sudo
    fi
    exit 1
}
require "${packages[@]}"

# build PRESET [TARGET…]: builds in build/PRESET, one build at a time. Configures it on first use, and again after a change of CI, which makes
# warnings errors.
build() {
    local preset=$1 lock last_ci
    shift
    mkdir -p "build/$preset"
    exec {lock}>"build/$preset/lock"
    flock --nonblock "$lock" || { echo "waiting for another build" >&2 && flock "$lock"; }
    last_ci=$(sed -n 's/^CMAKE_COMPILE_WARNING_AS_ERROR:[^=]*=//p' "build/$preset/CMakeCache.txt" 2>/dev/null) || true
    [[ -f build/$preset/build.ninja && $last_ci == "${CI:-}" ]] || cmake --preset "$preset" >/dev/null
    cmake --build "build/$preset" ${1:+--target "$@"}
    exec {lock}>&-
}
