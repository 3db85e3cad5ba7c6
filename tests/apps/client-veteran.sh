#!/usr/bin/env bash
# A player with everything unlocked opens all pages again and again, and the memory usage doesn't grow. Arguments: the
# client and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
as_pilot "$folder/one" > "$folder/account"
echo 'veteran 1001' >&3
echo 'role 1001 1' >&3

{
    for turn in 1 2 3 4 5 6; do
        walk $((turn * 60 - 58)) $([ $turn != 1 ] || echo pictures)
        echo "$((turn * 60 - 1)) weigh walk $turn"
    done
} > "$folder/script"
play walk "$folder/script" --size 540x960
sed -n 's/.*"moment":"walk \([0-9]\)".*"heap":\([0-9.]*\).*/\1 \2/p' "$folder/walk.out" |
    awk '{ print "walk " $1 ": " $2 " MB"; held[$1] = $2 } END { exit !(held[6] > 0 && held[5] + held[6] < held[2] + held[3] + 10) }' ||
    fail "The memory usage grows with each walk"

# Administrators can choose a squad for defence. The client knows the player's role since the last log-in.
cat > "$folder/defence" << 'END'
1 reach Row/Debug
1 touch Row/Debug
1.5 wait UITestSavePositionScreen
1.6 touch UITestSavePositionScreen
1.7 wait Save
2.5 picture defence
2.6 touch Save
3 touch Exit
3.5 wait Row/Play
END
play defence "$folder/defence" --size 540x960
exit $((failures > 0))
