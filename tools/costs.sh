#!/usr/bin/env bash
# Measures the game's memory on the main screen, on the map, in a battle and back on the map, its slowest frames, and
# the processor time of any command. Times depend on what else the machine is doing, so compare two copies of the tree
# in the same minute.
#     tools/costs.sh                          memory, and the slowest frames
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
echo "Memory in MB: the whole program, the textures of the graphics driver, and all other resources"
sed -n 's/{"moment":"\(.*\)","resident":\(.*\),"textures":\(.*\),"read":\([0-9.]*\).*/\1 \2 \3 \4/p' "$folder/costs.out" |
    awk '{ printf "%-8s%8s%8s%8s\n", $1, $2, $3, $4 }'

# Frames while a loading screen covers everything don't count.
player=two
veteran
run battle "$folder/script" --size 1080x1920 --bench
echo 'veteran 1002' >&3
walk 2 > "$folder/way"
run way "$folder/way" --size 1080x1920 --bench
for part in battle way; do
    echo "The slowest frames of the $part, without the graphics driver:"
    grep -E -m 3 '^[0-9.]+ ms at' "$folder/$part.out"
    grep 'stood still' "$folder/$part.out"
done
