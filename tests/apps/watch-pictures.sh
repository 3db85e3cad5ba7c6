#!/usr/bin/env bash
# Moments of battles look as the kept ones. Takes the program and a free folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
watch=$1 folder=$2
rm -rf "$folder"
mkdir -p "$folder"
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder ASAN_OPTIONS=detect_leaks=0
failures=0

# keep NAME STEPS LEVEL OPTION... : the pictures at these steps are tests/pictures/NAME.STEP.png.
keep() {
    mkdir "$folder/$1"
    "$watch" "assets/levels/$3.json" --auto --kept "$1" --shots "$2" --limit "${2##*,}" --out "$folder/$1" "${@:4}" \
        > /dev/null 2> "$folder/error" && ! grep -v '^info' "$folder/error" || { cat "$folder/error" >&2; failures=1; }
}

keep forest 150,420,700 forest1 --squad "Knight:0:2,Archer:-2:0,Fire_Mage:2:0"

exit $failures
