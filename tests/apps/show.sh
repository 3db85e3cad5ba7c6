# Functions for tests that draw scenes without a display. Arguments: the gallery and a scratch folder.
gallery=$1 folder=$2
rm -rf "$folder"
mkdir -p "$folder"
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder
# Leaks aren't reported, because the graphics driver never frees some of its memory.
export ASAN_OPTIONS=detect_leaks=0
failures=0

fail() {
    echo "$*" >&2
    failures=$((failures + 1))
}

# run ARGUMENT...: checks that the gallery succeeds and logs no error.
run() {
    "$gallery" "$@" --out "$folder" > "$folder/out" 2> "$folder/error" && ! grep -v '^info' "$folder/error" >&2 ||
        fail "gallery $* failed"
}
