#!/usr/bin/env bash
# Battles have the same result with and without graphics, can be restarted and continued from a snapshot, and show every
# unit that a level may contain. Arguments: the program and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
watch=$1 folder=$2
rm -rf "$folder"
mkdir -p "$folder"
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder
squad="Knight:0:2,Archer:-2:0,Healer:2:0,Axeman:2:2,Fire_Mage:-1:-3,Rogue:-2:2"
failures=0

fail() {
    echo "$*" >&2
    failures=$((failures + 1))
}

# run ARGUMENT...: checks that the program succeeds and logs no error, such as a missing resource.
run() {
    # Leaks aren't reported, because the graphics driver never frees some of its memory.
    ASAN_OPTIONS=detect_leaks=0 "$watch" "$@" --level 9 --out "$folder" > "$folder/out" 2> "$folder/error" &&
        ! grep -v '^info' "$folder/error" >&2 || fail "watch $* failed"
}

level=assets/levels/forest1.json
# With sanitizers everything takes many times as long, so only the beginning of a battle is tested.
if grep -q __asan_init "$watch"; then
    run $level --squad "$squad" --auto --limit 300 --shots 200
    exit $((failures > 0))
fi
run $level --squad "$squad" --auto --hashes "$folder/hashes" --save "600:$folder/state" --shots 500
[ "$(stat -c %s "$folder/500.png")" -gt 200000 ] || fail "The picture is nearly empty"
run $level --squad "$squad" --auto --bench --speed 4 --hashes "$folder/fast"
cmp "$folder/hashes" "$folder/fast" || fail "The speed changes the battle"
run $level --restore "$folder/state" --auto --bench --hashes "$folder/restored"
cmp <(tail -n +601 "$folder/hashes") "$folder/restored" || fail "A restored battle differs"

# Taps on the mage, on the knight and on the grass. A replay repeats their effect.
run $level --squad "$squad" --bench --hashes "$folder/untouched"
run $level --squad "$squad" --bench --clicks 300:230:790,330:267:610,340:20:20 --log "$folder/log" --hashes "$folder/clicked"
cmp -s "$folder/untouched" "$folder/clicked" && fail "The clicks have no effect"
run $level --squad "$squad" --bench --replay "$folder/log" --hashes "$folder/replay"
cmp "$folder/clicked" "$folder/replay" || fail "The replay of the clicks differs"

run assets/levels/duel.json --auto --bench --sound "$folder/duel.wav"
grep -q '"cutOffSeconds":0' "$folder/out" || fail "A duel is too loud: $(cat "$folder/out")"

run $level --squad "$squad" --auto --bench --again 3
# The pools may differ a little, because the number of simultaneous effects varies.
awk -F '[:}]' '/pooled/ { last = $2; first = first ? first : $2 } END { exit !(last < first * 1.1) }' "$folder/out" || fail "The pools grow with each battle: $(cat "$folder/out")"

# Heroes walk smoothly at every speed.
for bound in 1:0.005 2:0.02 4:0.02; do
    run $level --squad "$squad" --auto --bench --limit 700 --speed "${bound%:*}"
    awk -F '[:}]' -v most="${bound#*:}" '/uneven/ { found = $(NF - 1) } END { exit !(found > 0 && found < most) }' "$folder/out" ||
        fail "Heroes walk unevenly at speed ${bound%:*}: $(tail -n 1 "$folder/out")"
done

# The heroes' hits coincide with their attack animations in every landscape.
for name in forest1 forest2 pass sand snow swamp lava duel kelgon; do
    heroes=(--squad "$squad")
    [ $name != duel ] || heroes=()
    run assets/levels/$name.json "${heroes[@]}" --auto --blows
    awk '$2 == "hero" { heroes++; if ($4 > 1 && $4 * 50 > $3) unseen = 1 } END { exit unseen || !heroes }' "$folder/out" ||
        fail "Heroes hit without a visible attack in $name: $(grep hero "$folder/out")"
done

# Every level has the same result as in the battle program, which has no graphics.
battle=$(dirname "$watch")/battle
same() {
    local name level=$1
    name=$(basename "$level" .json)
    local heroes=(--squad "$squad" --level 9)
    [ "$name" != duel ] || heroes=()
    local play=("$level" "${heroes[@]}" --auto --limit 1500) restart=("$level" --auto --limit 1500 --restore "$folder/$name.state")
    "$battle" "${play[@]}" --hashes "$folder/$name.unseen" --save "150:$folder/$name.state" > "$folder/$name.result"
    "$watch" "${play[@]}" --speed 4 --ultra --hashes "$folder/$name.seen" 2>&1 | cmp - "$folder/$name.result" &&
        cmp "$folder/$name.unseen" "$folder/$name.seen" &&
        "$watch" "${restart[@]}" --hashes "$folder/$name.restored" > /dev/null &&
        cmp <(tail -n +151 "$folder/$name.unseen") "$folder/$name.restored"
}
export ASAN_OPTIONS=detect_leaks=0
running=()
levels=(assets/levels/*.json)
for file in "${levels[@]}"; do
    same "$file" & running+=($!)
    [ ${#running[@]} -lt 4 ] || { wait "${running[0]}" || fail "A level has another result with graphics"; running=("${running[@]:1}"); }
done
for one in "${running[@]}"; do wait "$one" || fail "A level has another result with graphics"; done

# A level with one unit of each kind, in rows of three.
sed -n 's/^\([A-Z][A-Za-z0-9_, ]*\):.*/\1/p' assets/characters/characters.txt | tr -d ' ' | tr , '\n' |
    grep -vE '^(Default|GameTrigger)$' | awk '
        { list = list (NR > 1 ? "," : "") sprintf("{\"n\":\"%s\",\"px\":%d,\"py\":%d,\"rx\":-65536,\"ry\":0,\"l\":1,\"p\":100,\"s\":0,\"g\":\"a%03d\"}",
              $1, (NR % 3 - 1) * 3 * 65536, (20 + int(NR / 3) * 9) * 65536, NR) }
        END { printf "{\"type\":\"campaignGame\",\"mapName\":\"ForestTower\",\"energy_m\":100,\"condition3Stars\":60,\"level_distance\":%d,\"entities\":[%s]}",
              (40 + int(NR / 3) * 9) * 65536, list }' > "$folder/everybody.json"
run "$folder/everybody.json" --squad "$squad" --auto --bench

"$watch" $level --squad "$squad" --shots 5,x 2> "$folder/error" && fail "Invalid steps are accepted" || true
grep -q "no number" "$folder/error" || fail "Invalid steps aren't reported: $(cat "$folder/error")"

exit $((failures > 0))
