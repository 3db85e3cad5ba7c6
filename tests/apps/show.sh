# For tests that draw scenes without a display. The gallery comes first, and works in the free folder that comes second.
gallery=$1 folder=$2
rm -rf "$folder"
mkdir -p "$folder"
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder
# The graphics driver keeps some memory for good.
export ASAN_OPTIONS=detect_leaks=0
failures=0

fail() {
    echo "$*" >&2
    failures=$((failures + 1))
}

# run ARGUMENT... : the call succeeds, and nothing on its way is logged as an error.
run() {
    "$gallery" "$@" --out "$folder" > "$folder/out" 2> "$folder/error" && ! grep -v '^info' "$folder/error" >&2 ||
        fail "gallery $* failed"
}
