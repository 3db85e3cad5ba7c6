#!/usr/bin/env bash
# A battle of each mode can be watched again, and has the same result. Other players' replays show how to win a tower.
# Arguments: the client, with the pilot program in its folder to fight the battles, and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
veteran

# The player's own replays are only listed with the setting "show room", which administrators can switch on.
echo "role 1001 1" >&3
"$(dirname "$client")/pilot" --server "localhost:$port" --home "$folder/$player" <(echo login) > "$folder/login.out" 2>&1
cat > "$folder/script" << 'END'
0 wait DailyGiftDialog/Close
0.1 touch DailyGiftDialog/Close
0.8 wait Row/Debug
0.9 touch Row/Debug
1.4 drag 620 500 to 620 1300 in 0.3
2.3 touch 1086 1037    # switches the show room on
2.8 picture room
END
play room "$folder/script"

found_clan

squad="Knight:0:3,Axeman:2:3,Rogue:-2:3,Healer:0:-3,Archer:-3:-1,Fire_Mage:3:-1,Frost_Mage:-2:-4,Arbalester:2:-4"
cat > "$folder/fights" << END
login
fight survival "$squad"
fight boss "$squad"
fight duel 1 "$squad"
fight bonus "$squad"
fight 1 "$squad" "100:Knight,200:Fire_Mage"
END
"$(dirname "$client")/pilot" --server "localhost:$port" --home "$folder/$player" "$folder/fights" > "$folder/fights.out" 2> "$folder/fights.err" ||
    fail "The battles weren't fought: $(cat "$folder/fights.out")"

# The latest battle is at the top. Each replay is paused for ten seconds, and then continues faster.
number=0
for mode in tower bonus duel boss survival; do
    number=$((number + 1))
    cat > "$folder/script" << END
0 reach Replay $number/Play
0.1 touch Replay $number/Play
0.2 wait Controls/Pause
3 picture $mode-replay
3.1 touch Controls/Pause
13.1 touch Controls/Play
13.2 touch Controls/Speed
14 wait Home
14.5 picture $mode-over
14.6 touch Home
14.7 reach Tower 1
END
    play "$mode" "$folder/script"
    grep -q '"speed":0.0,"steps":0,"seconds":10.0}' "$folder/$mode.out" || fail "The replay of $mode continues during the pause: $(cat "$folder/$mode.out")"
done
diff <(grep -oE 'hash [0-9a-f]+' "$folder/fights.out" | tac) \
    <(cat "$folder"/{tower,bonus,duel,boss,survival}.out | sed -nE 's/.*"hash":"([0-9a-f]+)".*/hash \1/p') ||
    fail "A replay has another result than its battle"

# A replay is restarted and left. After watching how others have won, the player is back at the tower.
cat > "$folder/script" << 'END'
0 reach Replay 1/Play
0.1 touch Replay 1/Play
0.2 wait Controls/Pause
3 touch Controls/Again
3.5 wait Controls/Pause
5 touch Exit
5.2 reach Tower 1
5.3 touch Tower 1
5.4 wait Tips
6 touch Tips
6.2 wait Show
6.7 picture help
6.8 touch Show
7 wait Controls/Pause
8 touch Exit
8.2 wait Play/Button
9 picture tower
END
play handled "$folder/script"

exit $((failures > 0))
