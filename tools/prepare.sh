# Read by ./play, ./serve and ./check, which set `root` to the clone. Speaks on standard error only.

# The caches of the compiler, the fonts and the graphics driver lie at home, if they can.
[ -w "${HOME-}" ] && mkdir -p "$HOME/.cache" 2>/dev/null && [ -w "$HOME/.cache" ] ||
    export XDG_CACHE_HOME="$root/build" CCACHE_DIR="${CCACHE_DIR-$root/build/ccache}"

# Large pages for large blocks: the compiler and the game spend a tenth of their time on fresh memory else.
export GLIBC_TUNABLES="${GLIBC_TUNABLES-glibc.malloc.hugetlb=1}"

say() { printf '%s\n' "$*" >&2; }

install_packages() {
    command -v dpkg-query >/dev/null || return 0 # not Debian: cmake will name what it lacks
    wanted=$(sed 's/#.*//' "$root/tools/packages.txt")
    missing=$({
        dpkg-query --show --showformat '${db:Status-Abbrev}${Package}\n' $wanted 2>/dev/null | sed -n 's/^.i *//p'
        printf '%s\n' $wanted $wanted
    } | sort | uniq -c | awk '$1 == 2 { print $2 }')
    [ -n "$missing" ] || return 0
    command="apt-get install --yes --no-install-recommends $(echo $missing)"
    as_root="env DEBIAN_FRONTEND=noninteractive"
    if [ "$(id -u)" != 0 ] && command -v sudo >/dev/null; then
        as_root="sudo $as_root"
    elif [ "$(id -u)" != 0 ]; then
        say "Some packages are missing. As root, run:" "$command"
        exit 1
    fi
    say "Installing" $missing
    news=$( ($as_root apt-get update && $as_root $command) 2>&1) || {
        say "$news" "" "That failed. Try it by hand:" "$command"
        exit 1
    }
}

# Makes a folder of the build ready: configure FOLDER CMAKE_OPTION...
configure() {
    folder=$1
    shift
    mkdir -p "$folder"
    if ! grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$root" "$folder/CMakeCache.txt"; then
        rm -rf "${folder:?}"/* # new, or the clone has moved
    fi
    if [ ! -f "$folder/build.ninja" ]; then
        say "Preparing the build"
        # With less than one build in the compiler's cache, nearly all is compiled.
        cached=$(ccache --print-stats 2>/dev/null | awk '$1 == "files_in_cache" { print $2 }')
        [ "${cached:-0}" -ge 2000 ] || set -- "$@" -DQV_FIRST_BUILD=ON
        cmake -S "$root" -B "$folder" -G Ninja --log-level=WARNING "$@" >/dev/null
    fi
}

# Builds the named targets as users start them.
build() {
    install_packages
    configure "$root/build/play" -DCMAKE_BUILD_TYPE=Release
    if [ -t 2 ]; then quiet=; else quiet=--quiet; fi
    say "Building"
    # The lock: another ./play may be building.
    until flock "$folder/.lock" ninja -k 12 -C "$folder" $quiet "$@" >&2; do
        if ! grep -q "^QV_FIRST_BUILD:BOOL=ON" "$folder/CMakeCache.txt"; then
            say "The build failed, see above."
            exit 1
        fi
        say "Building again, in case that some sources only do not go together"
        cmake -DQV_FIRST_BUILD=OFF "$folder" >/dev/null
    done
}
