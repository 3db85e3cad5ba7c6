#!/usr/bin/env bash
# Tests replays and snapshots of the battle program, and its errors. Arguments: the program and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
battle=$1 folder=$2
rm -rf "$folder"
mkdir -p "$folder"

level=assets/levels/forest1.json
squad="Knight:0:2,Archer:-2:0,Healer:2:0,Axeman:2:2,Fire_Mage:-1:-3,Rogue:-2:2"
casts="100:Knight,150:Fire_Mage,200:Archer,260:Rogue,300:Healer,330:Axeman,700:Frost_Mage"
failures=0

fail() {
    echo "$*" >&2
    failures=$((failures + 1))
}

# same LEVEL STEP ARGUMENT...: checks that a battle runs identically live, from its log, and from a snapshot onwards.
# Leaves the result of the live battle in $folder/result.
same() {
    local level=$1 step=$2 start=() restart=()
    shift 2
    # The arguments before -- aren't repeated for a battle that continues from a snapshot.
    while [ $# -gt 0 ] && [ "$1" != -- ]; do start+=("$1") && shift; done
    [ $# -eq 0 ] || shift
    restart=("$@")
    "$battle" "$level" --limit 4000 "${start[@]}" "${restart[@]}" --log "$folder/log" --hashes "$folder/live" > "$folder/result"
    "$battle" "$level" --limit 4000 "${start[@]}" --replay "$folder/log" --hashes "$folder/replay" > "$folder/result.replay"
    cmp "$folder/live" "$folder/replay" || fail "The replay of $level differs"
    cmp "$folder/result" "$folder/result.replay" || fail "The replay of $level has another result"
    for step in 0 1 $step; do
        "$battle" "$level" --limit 4000 "${start[@]}" "${restart[@]}" --save "$step:$folder/snapshot" > /dev/null
        "$battle" "$level" --limit 4000 --restore "$folder/snapshot" "${restart[@]}" --hashes "$folder/restored" > "$folder/result.restored"
        cmp "$folder/result" "$folder/result.restored" || fail "$level restored at step $step has another result"
        cmp <(tail -n "+$((step + 1))" "$folder/live") "$folder/restored" || fail "$level restored at step $step differs"
        "$battle" "$level" --limit 4000 --restore "$folder/snapshot" --replay "$folder/log" --hashes "$folder/restored" > /dev/null
        cmp <(tail -n "+$((step + 1))" "$folder/live") "$folder/restored" || fail "The log of $level differs from step $step on"
    done
}
same assets/levels/duel.json "400 1200"
same assets/levels/duel.json 700 -- --auto
same assets/levels/bonus.json "155 1500" --squad "$squad" -- --auto
same assets/levels/survival.json "300 2000" --squad "$squad" --level 2 --
same assets/levels/survival.json 1400 --squad "$squad" -- --auto --cast "800:Heal,5000:continue" 
same assets/levels/kelgon.json 600 --squad "$squad" --level 3 -- --auto
same assets/levels/swamp.json 1400 --squad "$squad" --level 9 -- --auto
same $level 300 --squad "$squad" -- --cast "100:EnergyX3,200:Knight"
same $level "155 600" --squad "$squad" -- --cast "$casts"
grep -q '^{"mode":"campaign","outcome":"won","stars":[123],"steps":[0-9]*,"gold":[0-9]*,"heroesLost":[0-9]*,"kills":[0-9]*,"result":{.*},"hash":"[0-9a-f]*"}$' \
    "$folder/result" || fail "The result has another form: $(cat "$folder/result")"

# A recorded battle has the same result when it is played again.
"$battle" assets/levels/survival.json --squad "$squad" --auto --limit 3000 --record "$folder/record" > "$folder/result"
"$battle" "$folder/record" --limit 3000 > "$folder/result.replay"
cmp "$folder/result" "$folder/result.replay" || fail "The replay of a recorded run has another result"

# stars WANTED LEVEL HEROES'-LEVEL SQUAD [casting]: checks how many stars a squad gets. A few weak heroes have to lose,
# and a fitting squad gets the third star only by casting spells.
stars() {
    local wanted=$1 level=assets/levels/$2.json heroes=$3 squad=$4 casts=() step=60 kinds kind
    if [ "${5:-}" = casting ]; then
        kinds=$(sed 's/:[^,]*//g; s/,/ /g' <<< "$squad")
        while [ $step -lt 6000 ]; do
            for kind in $kinds; do
                casts+=("$step:$kind")
                step=$((step + 85))
            done
        done
        set -- --cast "$(IFS=,; echo "${casts[*]}")"
    else
        set --
    fi
    "$battle" "$level" --squad "$squad" --level "$heroes" "$@" | grep -q "\"stars\":$wanted," ||
        fail "$level with $squad of level $heroes doesn't give $wanted stars"
}
few="Knight:0:2,Archer:-2:0,Healer:2:0"
many="Knight:0:4,Archer:-2:0,Healer:2:0,Axeman:2:3,Fire_Mage:-2:-3,Rogue:-2:3,Frost_Mage:2:-3,Arbalester:0:-4"
for entry in forest1:0:"$squad" forest2:3:"$many" sand:5:"$many" swamp:6:"$many" snow:7:"$many" lava:8:"$many" pass:8:"$many"; do
    IFS=: read -r name fitting heroes <<< "$entry"
    stars 0 "$name" 0 "$few"
    stars 2 "$name" "$fitting" "$heroes"
    stars 3 "$name" "$fitting" "$heroes" casting
done

status=0
"$battle" $level --squad "$squad" > /dev/full 2> "$folder/error" || status=$?
[ $status -eq 2 ] && grep -q "Can't write" "$folder/error" || fail "A result that couldn't be written ended with $status"

# refuse TEXT ARGUMENT...: checks that the call ends with status 2 and prints a single line that contains TEXT.
refuse() {
    local text=$1 status=0
    shift
    "$battle" "$@" > "$folder/out" 2> "$folder/error" || status=$?
    [ $status -eq 2 ] && [ "$(wc -l < "$folder/error")" -eq 1 ] && grep -qF -- "$text" "$folder/error" && [ ! -s "$folder/out" ] ||
        fail "battle $* ended with $status and said: $(cat "$folder/error" "$folder/out")"
}

unit='"px":0,"py":1310720,"rx":-65536,"ry":0,"l":0,"p":100,"s":0'
echo '{"entities":[]}' > "$folder/short.json"
echo '{"level_distance":65536,"entities":[{"n":"Nobody",'"$unit"'}]}' > "$folder/nobody.json"
head -c 5000 "$folder/snapshot" > "$folder/cut"
echo '{"type":"customGame","isInfinityLevel":true,"chunks":[]}' > "$folder/run.json"
echo '{"type":"customGame","chunks":[]}' > "$folder/bonus.json"
echo 'no base64!' > "$folder/badlog"
head -c 40 "$folder/log" > "$folder/cutlog"
echo '{"level_distance":65536,"entities":[{"n":"Goblin1",'"$unit"',"cp":[{"t":3,"k":"move_speed","v":true}]}]}' \
    > "$folder/type.json"
echo '{"level_distance":65536,"entities":[],"usePrecreatedHeroes":true,"debugHeroes":[{"n":"Warg",'"$unit"'}]}' \
    > "$folder/heroes.json"

refuse "No level"           --squad "Knight:0:0"
refuse "nowhere.json"       nowhere.json --squad "Knight:0:0"
refuse "Can't read"         "$folder" --squad "Knight:0:0"
refuse "Warg is no hero"    "$folder/heroes.json"
refuse "short.json"         "$folder/short.json" --squad "Knight:0:0"
refuse "Nobody"             "$folder/nobody.json" --squad "Knight:0:0"
refuse "--squad"            $level
refuse "Wizard"             $level --squad "Wizard:0:0"
refuse "GoldRunner"         $level --squad "GoldRunner:0:0"
refuse "KIND:X:Y"           $level --squad "Knight:0"
refuse "no number"          $level --squad "Knight:0:y"
refuse "outside"            $level --squad "Knight:9:0"
refuse "outside"            $level --squad "Knight:nan:0"
refuse "stands on"          $level --squad "Knight:0:2,Archer:1:2"
refuse "GoldRunner"         $level --squad "Knight:0:-1"
refuse "no number"          $level --squad "Knight:0:2" --seed 99999999999
refuse "Wizard"             $level --squad "Knight:0:2" --cast "5:Wizard"
refuse "--hash"             $level --hash x
refuse "needs a value"      $level --squad
refuse "own casts"          $level --squad "Knight:0:2" --replay "$folder/log" --auto
refuse "ordinary chunks"    "$folder/run.json" --squad "Knight:0:2"
refuse "no chunks"          "$folder/bonus.json" --squad "Knight:0:2"
refuse "badlog"             $level --squad "Knight:0:2" --replay "$folder/badlog"
refuse "no snapshot"        $level --restore "$folder/cut"
refuse "no snapshot"        $level --restore "$folder/live"
refuse "another level"      assets/levels/pass.json --restore "$folder/snapshot"
refuse "no command log"     $level --squad "Knight:0:2" --replay "$folder/cutlog"
refuse "no step 30000"      $level --squad "Knight:0:2" --save "30000:$folder/late"
refuse "two?lines"          "two"$'\n'"lines"
refuse "move_speed"         "$folder/type.json" --squad "Knight:0:2"
refuse "Can't write"        $level --squad "Knight:0:2" --hashes "$folder/no/such/folder"

[ $failures -eq 0 ]
