#!/usr/bin/env bash
# Interrupted battles can be continued. Arguments: the client and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
veteran

# begin NAME OPTION...: starts a client with the script from standard input, and waits until it takes the picture NAME.
begin() {
    cat > "$folder/$1.script"
    as=exec run "$1" "$folder/$1.script" "${@:2}" &
    game=$!
    taken "$1" "$game"
}
# end SIGNAL CODE: sends the signal to the client, and checks its exit code.
end() {
    local code=0
    kill "-$1" "$game" || true
    wait "$game" 2>/dev/null || code=$?
    [ "$code" = "$2" ] || fail "The client ended with $code after SIG$1"
}

# freeze: stops the server while the client writes the picture "held", which is a pipe. The client only goes on when the
# picture has been read here, so the server stops in time on busy machines, too.
mkfifo "$folder/held.png"
freeze() {
    timeout 600 sh -c '{ kill -STOP "$0" && cat > /dev/null; } < "$1"' "$pid" "$folder/held.png" ||
        fail "The client never came to the picture"
}

# interrupt NAME BATTLE BACK [HINT]: taps BATTLE, and continues the battle after the client was killed, terminated and
# disconnected, until BACK can be tapped. HINT adds lines to the script.
interrupt() {
    begin "$1-hidden" << END
0 reach $2
0.1 touch $2
0.2 wait Knight
1.1 drag Knight to 620 1340
1.7 drag Axeman to 806 1200
2.3 drag Archer to 341 977
2.9 drag Fire_Mage to 900 977
3.5 drag Healer to 700 800
4.1 wait Play/Button
4.2 touch Play/Button
8 pause
8.1 picture $1-hidden
8.2 wait Nothing
END
    end KILL 137
    begin "$1-back" << END
0 reach Continue
0.1 picture $1-back
0.2 wait Nothing
END
    end TERM 0
    begin "$1-alone" "${minute[@]}" << END
0 reach Continue
0.1 touch Continue
2 picture $1-alone
2.1 reach Continue                   # the server is back
2.2 touch Continue
${4-}
14 reach Return
14.1 touch Return
14.2 reach $3
END
    kill -9 "$pid"
    wait "$pid" 2>/dev/null || true
    start
    wait "$game" || fail "The script $1 wasn't played to its end: $(cat "$folder/$1-alone.err")"
    finished "$1-alone"
    agreed "$1-alone"
}

interrupt campaign "Tower 1" "Tower 2"
interrupt bonus UIBaloonScreen/Page/Go Bonus
interrupt duel FastFight FastFight
interrupt survival "StartRun" "StartRun" "$boosterHint"

# The server is stopped before it is told that the battle begins.
begin unheard << END
0 reach Tower 1
0.1 touch Tower 1
0.2 wait Play/Button
0.3 picture unheard
0.4 picture held
0.5 touch Play/Button
1.5 picture unheard-begun
5.5 reach Continue
5.6 touch Continue
5.7 reach Return
5.8 touch Return
5.9 reach Tower 1
END
freeze
while [ ! -s "$folder/unheard-begun.png" ] && kill -0 "$game"; do sleep 0.1; done
kill -9 "$pid"
wait "$pid" 2>/dev/null || true
start
wait "$game" || fail "The battle that the server wasn't told of can't be finished: $(cat "$folder/unheard.err")"
agreed unheard

# If the client is killed while it is in the foreground, the battle is lost, and the tower stays as it was.
begin lost << END
0 reach Tower 1
0.1 touch Tower 1
0.2 wait Play/Button
0.3 touch Play/Button
2 wait Pause
2.1 touch Pause
2.2 reach Continue
2.3 picture lost
2.4 wait Nothing
END
end KILL 137
cat > "$folder/script" << END
0 reach Tower 1
0.1 touch Tower 1
0.2 wait Play/Button
END
play unhurt "$folder/script"
[ "$(grep -c CompleteQuest "$folder/server.err")" = 1 ] || fail "The lost battle has a result"

# unanswered NAME BATTLE BACK SECOND [LEAVE]: stops the server at SECOND, before the client reports the result, and
# checks that the result arrives later. A server that is silent for longer would interrupt the battle.
unanswered() {
    begin "$1-fought" << END
0 reach $2
0.1 touch $2
0.2 wait Knight
$squad
7 wait Play/Button
7.1 touch Play/Button
$4 picture $1-fought
$4.1 picture held
${5-}
$(($4 + 9)) reach Return
$(($4 + 9)).5 touch Return
$(($4 + 9)).6 reach $3
END
    freeze
    while [ ! -s "$folder/$1-fought.out" ] && kill -0 "$game"; do sleep 0.1; done
    kill -9 "$pid"
    wait "$pid" 2>/dev/null || true
    start
    wait "$game" || fail "The result of $1 is lost: $(cat "$folder/$1-fought.err")"
    agreed "$1-fought"
}

# Another player, because the first one's squads are already placed.
player=two
veteran
found_clan
unanswered campaign "Tower 1" "Tower 2" 9
unanswered bonus UIBaloonScreen/Page/Go Bonus 90
unanswered duel FastFight FastFight 9
unanswered survival "StartRun" "StartRun" 9 "10 touch Pause
10.5 touch UIPauseControl/Ways/Home"
unanswered boss ClanBossScreen/Page/Fight/Start ClanBossScreen/Page/Fight/Start 45

exit $((failures > 0))
