#!/usr/bin/env bash
# A battle responds to every tap: the picture changes within three frames, and the sound from the next frame on.
# Arguments: the gallery and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
source tests/apps/show.sh

fight() {
    printf '%s\n' "${@:2}" "2.55 picture $1" > "$folder/script"
    run battle --script "$folder/script" --sound "$folder/$1.wav" --size 360x640
}
answers() {
    cmp -s "$folder/$1.png" "$folder/$2.png" && fail "The picture doesn't change after the tap: $2"
    local byte
    byte=$(cmp "$folder/$1.wav" "$folder/$2.wav" | sed 's/.*byte \([0-9]*\),.*/\1/' || true)
    # Converts the byte to a frame: a second has 60 frames, and 44100 samples of 4 bytes.
    [[ -n "$byte" && $((byte * 60 / 4 / 44100)) =~ ^15[01]$ ]] || fail "The sound doesn't change in time after the tap: $2, at byte ${byte:-none}"
}
fight calm
fight miss "2.5 touch 200 1800"
fight cast "2.5 touch Fire_Mage_4/Fire_Mage_4"
fight before "1.5 touch Fire_Mage_4/Fire_Mage_4"
fight refusal "1.5 touch Fire_Mage_4/Fire_Mage_4" "2.5 touch Fire_Mage_4/Fire_Mage_4"
answers calm miss
answers calm cast
answers before refusal

# A strike can be heard: in silence only zeros would follow the file's header.
echo "0.2 touch Attack" > "$folder/script"
echo "0.7 picture strike" >> "$folder/script"
run unit --script "$folder/script" --sound "$folder/unit.wav"
[ "$(tail -c +45 "$folder/unit.wav" | tr -d '\0' | wc -c)" -gt 10000 ] || fail "The attack makes no sound"

exit $((failures > 0))
