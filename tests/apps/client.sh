#!/usr/bin/env bash
# The client by touches alone: a squad is placed and wins, stands there again, and a battle that was interrupted waits
# until the player goes on. Takes the program and a free folder; the server lies beside it.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start

play first apps/client/first.txt
for name in battles heroes squad moved battle later result end; do
    [ -s "$folder/$name.png" ] || fail "There is no picture of $name"
done
grep -q '"stars":[123]' "$folder/first.out" || fail "The first battle is lost: $(cat "$folder/first.out")"
agreed first

# The squad stands where it stood. The program ends in mid-battle, and goes on at its next start.
cat > "$folder/script" << 'END'
0 wait Tower 1
0.1 touch Tower 1
0.2 wait Play/Button
0.3 picture again
0.4 touch Play/Button
4 picture interrupted
END
play again "$folder/script"
[ -s "$folder/again.out" ] && fail "The battle was over before it was interrupted"
cat > "$folder/script" << 'END'
0 wait Continue
0.5 touch Continue
0.6 wait Return
0.7 touch Return
0.8 wait Tower 1
END
play restored "$folder/script"
grep -q '"stars":[123]' "$folder/restored.out" || fail "The interrupted battle is lost: $(cat "$folder/restored.out")"
[ "$(grep -c "CompleteQuest" "$folder/server.err")" = 2 ] || fail "The server hasn't got both results"

# The program ends while a hero is held.
cat > "$folder/script" << 'END'
0 wait Tower 1
0.1 touch Tower 1
0.2 wait Play/Button
1 drag 620 1340 to 620 900 in 3
2 picture held
END
play held "$folder/script"

exit $((failures > 0))
