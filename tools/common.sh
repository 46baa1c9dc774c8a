# What ./play, ./test, ./drive and ./bench share. Sourced from the top of the project.

# Installs those of the named packages that the machine lacks.
install_packages() {
    local missing=() package sudo=
    local present=$(dpkg-query -W -f '${db:Status-Abbrev}${Package}\n' "$@" 2>/dev/null)
    for package; do grep -qxF "ii $package" <<<"$present" || missing+=("$package"); done
    ((${#missing[@]})) || return 0
    echo "Installing ${missing[*]}"
    ((EUID == 0)) || sudo=sudo
    $sudo apt-get update -qq
    $sudo env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# build checked|fast TARGET...
# "checked" has the sanitizers, "fast" is what a player gets. Leaves the build folder's path in $out.
# MORVANE_BUILD names another folder below build/, so that several people can work in one checkout, and MORVANE_FEATURES
# the only features that it is to have: "shop mail".
build() {
    local kind=$1 options=(-DCMAKE_BUILD_TYPE=Release)
    shift
    [[ $kind == checked ]] && options=(-DMORVANE_SANITIZE=ON)
    out=$PWD/build/${MORVANE_BUILD:+$MORVANE_BUILD-}$kind
    install_packages $(<tools/packages.txt)
    export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
    export CCACHE_SLOPPINESS=pch_defines,time_macros
    local features=$(tr ' ' ';' <<<"${MORVANE_FEATURES:-}") cache=$out/CMakeCache.txt fresh=
    # A build folder that was copied with its checkout would go on compiling the original's sources.
    [[ ! -f $cache || $(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$cache") -ef . ]] || fresh=--fresh
    [[ ! $fresh && -f $out/build.ninja ]] && grep -qx "MORVANE_FEATURES:STRING=$features" "$cache" ||
        cmake $fresh -S . -B "$out" -G Ninja --log-level=WARNING -DCMAKE_CXX_COMPILER="${CXX:-clang++-19}" \
            -DCMAKE_CXX_COMPILER_LAUNCHER="${CMAKE_CXX_COMPILER_LAUNCHER:-ccache}" -DMORVANE_FEATURES:STRING="$features" "${options[@]}" >&2
    local quiet=
    if [[ ! -t 2 ]]; then # a terminal has ninja's own progress
        quiet=--quiet
        [[ -f $out/.ninja_log ]] || echo "Building. The first time, this takes some minutes." >&2
    fi
    # With large pages for its heap the compiler is a quarter faster where fresh memory is dear, as in a virtual machine.
    GLIBC_TUNABLES=glibc.malloc.hugetlb=1 ninja -C "$out" $quiet "$@" >&2
}
