#!/usr/bin/env bash
# A new player's first quarter of an hour. The tutorial leads through five towers, to two chests and to a first upgrade.
# Then the player continues alone, makes a first purchase, and wins another tower with its help. Arguments: the client
# and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
open_shop

play road apps/client/tutorial.txt --size 540x960 --shop "localhost:$shop_port"
for name in $(sed -n 's/^[^#]* picture //p' apps/client/tutorial.txt); do
    [ -s "$folder/$name.png" ] || fail "There is no picture of $name"
done
steps=$(sed -n 's/.* Tutorial //p' "$folder/server.err" | xargs)
[ "$steps" = "1 3 4 5 6 7 8 9 10 11" ] || fail "The server was told of the steps $steps"
agreed road
# Apart from rewards, at most one window opens by itself between two battles.
crowded=$(awk '$2 == "PointerClick" { touched = $1 } $2 == "PointerClick" && /Play\/Button/ { count = 0 }
    $2 == "ShowBegin" && $3 ~ "^MainStack/" && $1 > touched + 0.03 && !/LevelUp|Backscreen|UIUpgradeControl/ && ++count > 1' "$folder/trace.txt")
[ -z "$crowded" ] || fail "Several windows open between two battles: $crowded"
for hero in Knight Axeman; do
    grep -q "1001 UpgradeHero $hero: level 1 for " "$folder/server.err" || fail "The $hero wasn't upgraded"
done
# The shop, the server and the analytics report the same purchase.
paid com.velmora.zelvan.gems100
grep -q '1001 gets 100 gems: payment 1, ' "$folder/server.err" || fail "The server gives no gems"
grep -q '"call":"payment".*"product":"com.velmora.zelvan.gems100"' "$folder/one/analytics.jsonl" || fail "Nobody reports the purchase"
! grep -q '"ClansView"' "$folder/one/analytics.jsonl" || fail "A visit to the clans is reported, but they are still locked"

# At the next start everything is kept, and a player who can upgrade a hero begins in the barrack.
cat > "$folder/script" << 'END'
0 wait DailyGiftDialog/Close
0.1 touch DailyGiftDialog/Close
0.8 wait Barrack/Cards/List
1.3 touch Cells/Cell/Card
1.8 see 3440
3.8 picture later
END
play later "$folder/script" --size 540x960

blow=$(sed -n 's/.*"firstBlowAfter":\([0-9]*\).*/\1/p' "$folder/road.out")
echo "The first hit comes $blow s after the welcome"
[ "$blow" -lt 30 ] || fail "That is too late"

# The sounds of the first battle and its rewards are neither too loud nor too quiet.
player=two
run heard apps/client/tutorial.txt --until 60 --sound "$folder/heard.wav" || fail "The script with sound failed"
sed -n 's/.*usualLoudness":\([-.0-9]*\),"loudestSecond":\([-.0-9]*\),"cutOffSeconds":\([0-9]*\).*/\1 \2 \3/p' "$folder/heard.out" |
    awk '{ exit !($1 > -34 && $1 < -20 && $2 < -14 && $3 == 0) }' ||
    fail "The loudness is wrong: $(grep Loudness "$folder/heard.out")"

exit $((failures > 0))
