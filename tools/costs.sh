#!/usr/bin/env bash
# What the game costs, on this machine and now: its memory on the main screen, on the map, in a battle and back on the map,
# and the processor's time of any command. Both say little about another moment of a busy machine: compare two copies of
# the tree in the same minute.
#     tools/costs.sh                          memory
#     tools/costs.sh cmake --build DIR        the seconds of all its processes together
set -euo pipefail
cd "$(dirname "$0")/.."

if [ $# -gt 0 ]; then
    TIMEFORMAT='%U s in the program, %S s in the system'
    time "$@"
    exit
fi
client=build/bin/client
set -- $client build/costs
source tests/apps/play.sh
start
veteran
cat > "$folder/script" << END
0 wait CampaignButton
3 picture main
3.1 reach Tower 1
5 picture map
5.1 touch Tower 1
5.2 wait Knight
$(echo "$squad" | awk '{ $1 += 5; print }')
12 touch Play/Button
18 picture battle
18.1 wait Return
19 touch Return
19.1 reach Tower 2
21 picture again
END
run costs "$folder/script" --size 1080x1920 --memory
echo "MB: all that lies in memory, the textures of the graphics driver, and what was read besides"
sed -n 's/{"moment":"\(.*\)","resident":\(.*\),"textures":\(.*\),"read":\([0-9.]*\).*/\1 \2 \3 \4/p' "$folder/costs.out" |
    awk '{ printf "%-8s%8s%8s%8s\n", $1, $2, $3, $4 }'
