#!/usr/bin/env bash
# A battle answers every tap: three frames later there is another picture than without it, and from the next frame on
# another sound. Takes the gallery and a free folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
source tests/apps/show.sh

fight() {
    printf '%s\n' "${@:2}" "2.55 picture $1" > "$folder/script"
    run battle --script "$folder/script" --sound "$folder/$1.wav" --size 360x640
}
answers() {
    cmp -s "$folder/$1.png" "$folder/$2.png" && fail "Nobody sees the $2"
    local byte
    byte=$(cmp "$folder/$1.wav" "$folder/$2.wav" | sed 's/.*byte \([0-9]*\),.*/\1/' || true)
    # Two channels of two bytes, 44100 times a second.
    [[ -n "$byte" && $((byte * 60 / 4 / 44100)) =~ ^15[01]$ ]] || fail "The $2 isn't heard in time: ${byte:-never}"
}
fight calm
fight miss "2.5 touch 200 1800"
fight cast "2.5 touch Fire_Mage_4/Fire_Mage_4"
fight before "1.5 touch Fire_Mage_4/Fire_Mage_4"
fight refusal "1.5 touch Fire_Mage_4/Fire_Mage_4" "2.5 touch Fire_Mage_4/Fire_Mage_4"
answers calm miss
answers calm cast
answers before refusal

# A blow is heard: half a second of silence would leave only zeros behind the head.
echo "0.2 touch Attack" > "$folder/script"
echo "0.7 picture strike" >> "$folder/script"
run unit --script "$folder/script" --sound "$folder/unit.wav"
[ "$(tail -c +45 "$folder/unit.wav" | tr -d '\0' | wc -c)" -gt 10000 ] || fail "Nothing is heard"

exit $((failures > 0))
