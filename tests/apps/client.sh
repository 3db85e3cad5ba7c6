#!/usr/bin/env bash
# Plays battles with taps: a squad wins and keeps its places for the next battle, and an interrupted battle waits until
# the player continues it. Arguments: the client and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
veteran

play first apps/client/first.txt
for name in battles heroes squad moved battle later result end; do
    [ -s "$folder/$name.png" ] || fail "There is no picture of $name"
done
grep -q '"stars":[123]' "$folder/first.out" || fail "The first battle is lost: $(cat "$folder/first.out")"
agreed first
stars=$(sed -n 's/.*"stars":\([123]\).*/\1/p' "$folder/first.out")

# The same battle with spells, refused taps, a pause and another speed. Heroes are tapped by the names of their scene
# objects. The map shows the stars of the first battle, and the next tower.
echo "give 1001 level 3" >&3
cat > "$folder/script" << END
0 reach Tower 1
0.1 touch Tower 1/Look/Stars/On$stars
0.2 wait Play/Button
0.3 touch Play/Button
3 touch Fire_Mage_2/Fire_Mage_2
3.3 picture cast
4 touch Fire_Mage_2/Fire_Mage_2      # the mage is still casting
4.4 picture early
5 touch 200 1800                     # no hero is there
5.3 picture missed
6 touch Knight_2/Knight_2
6.3 touch Archer_2/Archer_2
6.6 touch Healer_2/Healer_2          # no energy is left
7 picture exhausted
7.1 touch Pause
8 picture paused
8.1 touch Continue
9 touch Speed/Button
10 picture speeds
10.1 touch Back/Two
11 picture faster
11.1 wait Return
12 touch Return
12.1 reach Tower 2
12.2 touch Tower 2/Look/Flag
END
play played "$folder/script" --sound "$folder/played.wav" --size 360x640
for name in cast early missed exhausted paused speeds faster; do
    [ -s "$folder/$name.png" ] || fail "There is no picture of $name"
done
[ -s "$folder/played.wav" ] || fail "No sound was recorded"
hash=$(sed -n 's/.*"hash":"\([0-9a-f]*\)".*/\1/p' "$folder/played.out")
grep -q "won, [123] stars, [0-9]* kills, 3 spells, hash $hash" "$folder/server.err" || fail "The server hasn't seen the casts"
grep -q '"readAfterPlay":\[\]' "$folder/played.out" || fail "Resources were read during the battle: $(cat "$folder/played.out")"
# A second at normal speed has 31 steps, and a pause has none.
tr '{' '\n' < "$folder/played.out" | sed -n 's/.*"speed":\([^,]*\),"steps":\([^,]*\),"seconds":\([0-9.]*\).*/\1 \2 \3/p' > "$folder/speeds"
awk '{ wanted = $1 * $3 / 0.032; if (wanted - $2 > 3 || $2 - wanted > 3) exit 1; rows++ } END { if (rows != 3) exit 1 }' \
    "$folder/speeds" || fail "The speeds are wrong: $(cat "$folder/speeds")"

# The squad is still in its places. The client ends during the battle, and continues it at the next start.
cat > "$folder/script" << 'END'
0 reach Tower 1
0.1 touch Tower 1
0.2 wait Play/Button
0.3 picture again
0.4 touch ThreeStars
1 key escape                         # ends the explanation, and not the battle
1.5 touch Play/Button
5 picture interrupted
END
play again "$folder/script"
[ -s "$folder/again.out" ] && fail "The battle was over before it was interrupted"
cat > "$folder/script" << 'END'
0 reach Continue
0.5 touch Continue
0.6 wait Return
0.7 touch Return
0.8 reach Tower 1
END
play restored "$folder/script"
grep -q '"stars":[123]' "$folder/restored.out" || fail "The interrupted battle is lost: $(cat "$folder/restored.out")"
[ "$(grep -c "CompleteQuest" "$folder/server.err")" = 3 ] || fail "The server hasn't got all results"

# The client ends while a hero is being dragged.
cat > "$folder/script" << 'END'
0 reach Tower 1
0.1 touch Tower 1
0.2 wait Play/Button
1 drag 620 1340 to 620 900 in 3
2 picture held
END
play held "$folder/script"

exit $((failures > 0))
