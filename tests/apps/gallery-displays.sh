#!/usr/bin/env bash
# The displays over a battle need few draw calls, and scrolling is fast. Arguments: the gallery and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
source tests/apps/show.sh

sed 's/"forest2"/"crowd"/' assets/gallery/battle.json > "$folder/full.json"
sed 's/^ *"Screen": .*/"Screen": { "rect": "fill", "active": false },/' "$folder/full.json" > "$folder/bare.json"
printf '%s\n' "2.5 key 1" "2.7 key 3" "2.9 key 5" "4 touch 200 1900" > "$folder/script"
count() {
    run "$folder/$1.json" --bench --script "$folder/script"
    calls=$(sed 's/.*drawCalls":\([^,]*\).*/\1/' "$folder/out")
}
count full
full=$calls
count bare
[ $((full - calls)) -gt 0 ] && [ $((full - calls)) -le 40 ] || fail "The displays need $((full - calls)) draw calls"

# Scrolls one and a half screens a second. A frame may take 4 ms, ten times as long as it needs without sanitizers.
glide() {
    sed "s/$2/\"speed\": 3000, $2/" "assets/gallery/$1.json" > "$folder/$1.json"
    run "$folder/$1.json" --bench
    spent=$(sed 's/.*milliseconds":\([^,]*\).*/\1/' "$folder/out")
    [ "${spent%.*}" -lt 4 ] || fail "A frame of $1 takes $spent ms"
}
if ! grep -q __asan_init "$gallery"; then
    glide ranking '"players"'
    glide talk '"changesAtOnce"'
fi

exit $((failures > 0))
