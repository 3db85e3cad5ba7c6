# Shared by ./test and ./play: installs what is missing and builds. Quiet unless something fails.

cd "$(dirname "${BASH_SOURCE[0]}")/.."

quietly() {
    local log
    log=$(mktemp)
    if ! "$@" >"$log" 2>&1; then
        cat "$log" >&2
        rm -f "$log"
        return 1
    fi
    rm -f "$log"
}

is_offered() {
    [ -n "$(apt-cache show "$1" 2>/dev/null)" ]
}

# Of alternatives "a|b", the first that this system offers is needed, because the next may be too old.
is_installed() {
    local name
    for name in ${1//|/ }; do
        [ -e "build/packages/$name" ] && return
        dpkg-query -W -f='${Status}' "$name" 2>/dev/null | grep -q 'ok installed' && return
        is_offered "$name" && return 1
    done
    return 1
}

as_root() {
    if [ "$(id -u)" -eq 0 ]; then "$@"; else sudo "$@"; fi
}

install() {
    local chosen=() package name
    for package; do
        for name in ${package//|/ }; do
            is_offered "$name" && chosen+=("$name") && continue 2
        done
        echo "This system offers no $package"
        return 1
    done
    echo "Installing ${chosen[*]}"
    quietly as_root env DEBIAN_FRONTEND=noninteractive apt-get install -qq -y --no-install-recommends "${chosen[@]}"
}

# Unpacks a package of Debian 12 into build/packages/ if this system no longer offers it, because our tables
# are written for the data of that version. Nothing else on the machine changes.
unpack() {
    is_offered "$1" && return 1
    local apt=$PWD/build/packages/apt site=
    read -r site < <(apt-get indextargets --format '$(SITE)' 'Created-By: Packages' 'Label: Debian' 2>/dev/null)
    [ -n "$site" ] || return 1
    mkdir -p "$apt/lists/partial" "$apt/archives/partial"
    echo "deb [signed-by=/usr/share/keyrings/debian-archive-keyring.gpg] $site bookworm main" > "$apt/sources.list"
    local settings=(-o "Dir::Etc::SourceList=$apt/sources.list" -o Dir::Etc::SourceParts=/dev/null
        -o "Dir::State::Lists=$apt/lists" -o "Dir::Cache=$apt")
    echo "Unpacking $1"
    (cd "$apt" && quietly apt-get "${settings[@]}" update && quietly apt-get "${settings[@]}" download "$1" &&
        dpkg -x "$1"_*.deb .. && rm "$1"_*.deb && touch "../$1")
}

# install_packages [LIST]
install_packages() {
    local missing=() optional=() package
    for package in $(sed 's/#.*//' "${1:-packages.txt}"); do
        is_installed "${package%\?}" && continue
        case $package in
            *\?) optional+=("${package%\?}") ;;
            *) missing+=("$package") ;;
        esac
    done
    [ ${#missing[@]} -eq 0 ] && [ ${#optional[@]} -eq 0 ] && return
    # Goes on if a package source can't be reached, because it may be one that we don't need.
    quietly as_root apt-get update -qq -o APT::Update::Error-Mode=any || echo "Can't update the list of packages; continuing with the old one"
    if [ ${#missing[@]} -gt 0 ] && ! install "${missing[@]}"; then
        echo "These Debian packages are needed, but can't be installed: ${missing[*]}" >&2
        return 1
    fi
    for package in "${optional[@]}"; do
        install "$package" || unpack "$package" || echo "Continuing without $package"
    done
}

# build PRESET [TARGET...]
build() {
    local preset=$1
    shift
    echo "Building ($preset)"
    quietly cmake --preset "$preset"
    quietly cmake --build --preset "$preset" ${1:+--target "$@"}
}
