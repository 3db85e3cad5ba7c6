#!/usr/bin/env bash
# Compares moments of battles with the pictures in tests/pictures. Arguments: the program and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
watch=$1 folder=$2
rm -rf "$folder"
mkdir -p "$folder"
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder ASAN_OPTIONS=detect_leaks=0
failures=0

squad="Knight:0:2,Archer:-2:0,Healer:2:0,Axeman:2:2,Fire_Mage:-1:-3,Rogue:-2:2"
shooters="Knight:0:2,Arbalester:-2:0,Healer:2:0,Axeman:2:2,Fire_Mage:-1:-3,Frost_Mage:-2:2"

fail() {
    echo "$*" >&2
    failures=1
}

# keep NAME STEPS LEVEL OPTION...: compares the picture at each of these steps with tests/pictures/NAME.STEP.png.
keep() {
    mkdir "$folder/$1"
    "$watch" "assets/levels/$3.json" --kept "$1" --shots "$2" --limit "${2##*,}" --level 9 --out "$folder/$1" "${@:4}" \
        > /dev/null 2> "$folder/error" && ! grep -v '^info' "$folder/error" >&2 || fail "$1: $(cat "$folder/error")"
}

keep walk        571,576         forest1 --squad "$squad" --auto
keep gate        2062,2074,2152  forest1 --squad "$squad" --auto
keep ready-earth 470             forest1 --squad "$squad"
keep ready-snow  300             snow    --squad "$squad"
keep ready-lava  300             lava    --squad "$squad"
keep hatchet     509,560         forest1 --squad "$squad" --cast 478:Axeman
keep arrow       509,560         forest1 --squad "$squad" --cast 478:Archer
keep dragon      2225            lava    --squad "$shooters" --auto
keep scythe      376,380,384     kelgon  --squad "$squad" --auto

# Compares pictures of all units and maps, and finds missing resources.
"$watch" --parade --kept parade --out "$folder/parade" > "$folder/out" 2> "$folder/error" ||
    fail "The parade found something missing or different: $(grep -vE '^(parade|bosses)' "$folder/out") $(grep -v '^info' "$folder/error")"

exit $failures
