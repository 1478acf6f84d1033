# Sourced by the project's scripts: changes to the project's folder, installs missing packages, and defines `require`,
# `configure` and `build`.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

packages=(g++ cmake ninja-build ccache lld pkg-config clang libclang-rt-dev clang-format
    libsdl2-dev libsdl2-mixer-dev libgles-dev libegl-dev libgl1-mesa-dri libfreetype-dev libfontconfig-dev fonts-noto-cjk libfast-float-dev
    libastcenc-dev libasio-dev libcurl4-openssl-dev libssl-dev openssl libdeflate-dev zlib1g-dev libzip-dev nlohmann-json3-dev libpugixml-dev
    libpng-dev libjpeg-dev libspdlog-dev nettle-dev libcairo2-dev libgtest-dev libgmock-dev)

# require PACKAGE…: installs those that are missing. Without apt-get it only lists them, since other systems have other names for them. Packages
# that conflict are removed only if `CI` is set, since such a machine isn't anybody's own.
require() {
    local package installed missing=() as_root=() conflicting=--no-remove unknown=''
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
    [[ ! ${CI:-} ]] || conflicting=--remove
    if "${as_root[@]}" apt-get update -qq; then
        "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
            apt-get install -y -qq $conflicting --no-install-recommends "${missing[@]}" >/dev/null && return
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

# A run that is broken off leaves temporary files. So each run has a folder for them, named by its process number, and a later run deletes it.
# That fails while the old run's last processes still write there. Other files in build/tmp are the user's. CMake doesn't get the folder: a quote
# in the path would keep it from finding the libraries.
for folder in build/tmp/morv_run.*; do
    [[ $folder =~ \.[0-9]+$ ]] && [[ $folder == *.$$ || ! -e /proc/${folder##*.} ]] && rm -rf "$folder" 2>/dev/null || true
done
usual_tmpdir=${TMPDIR:-/tmp}
export TMPDIR=$PWD/build/tmp/morv_run.$$
mkdir -p "$TMPDIR"

# cached PRESET NAME: prints the value of this variable in the last configuration.
cached() { sed -n "s/^$2:[^=]*=//p" "build/$1/CMakeCache.txt" 2>/dev/null || true; }

# configure PRESET: starts from scratch if the project was moved or copied, but with the same BUILD_SETTINGS and WORLD.
configure() {
    local preset=$1 home name value options=()
    home=$(cached "$preset" CMAKE_HOME_DIRECTORY)
    if [[ $home && ! $home -ef . ]]; then
        rm -f "build/$preset/build.ninja" # if CMake fails, the next run must configure again
        options=(--fresh)
        for name in BUILD_SETTINGS WORLD; do
            value=$(cached "$preset" $name)
            [[ $value != "$home"/* ]] || value=$PWD${value#"$home"}
            [[ ! $value ]] || options+=("-D$name=$value")
        done
    fi
    TMPDIR=$usual_tmpdir cmake --preset "$preset" "${options[@]}" >/dev/null
}

# build PRESET [TARGET…]: builds in build/PRESET, one build at a time. Configures it on first use, and again in another folder or after a change
# of CI, which makes warnings errors.
build() {
    local preset=$1 lock
    shift
    mkdir -p "build/$preset"
    exec {lock}>"build/$preset/lock"
    flock --nonblock "$lock" || { echo "waiting for another build" >&2 && flock "$lock"; }
    [[ -f build/$preset/build.ninja && $(cached "$preset" CMAKE_HOME_DIRECTORY) -ef . &&
        $(cached "$preset" CMAKE_COMPILE_WARNING_AS_ERROR) == "${CI:-}" ]] || configure "$preset"
    TMPDIR=$usual_tmpdir cmake --build "build/$preset" ${1:+--target "$@"}
    exec {lock}>&-
}
