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

is_installed() {
    dpkg-query -W -f='${Status}' "$1" 2>/dev/null | grep -q 'ok installed'
}

install() {
    echo "Installing $*"
    local as_root=()
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
    quietly "${as_root[@]}" apt-get update
    quietly "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "$@"
}

install_packages() {
    local missing=() optional=() package
    for package in $(sed 's/#.*//' packages.txt); do
        is_installed "${package%\?}" && continue
        case $package in
            *\?) optional+=("${package%\?}") ;;
            *) missing+=("$package") ;;
        esac
    done
    [ ${#missing[@]} -eq 0 ] || install "${missing[@]}"
    for package in "${optional[@]}"; do
        install "$package" || echo "Going on without $package"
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
