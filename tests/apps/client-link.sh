#!/usr/bin/env bash
# The way into the game and back into it: from a link, after the server was silent, and when somebody else plays with the
# account. Takes the client and a free folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon

# begin NAME HOME OPTION... : plays the script from standard input, and goes on as soon as it has taken its picture NAME.
begin() {
    mkdir -p "$folder/$2"
    cat > "$folder/$1.script"
    "$client" --server "localhost:$port" --home "$folder/$2" --out "$folder" --script "$folder/$1.script" "${@:3}" \
        > "$folder/$1.out" 2> "$folder/$1.err" &
    game=$!
    taken "$1" "$game"
}
# end NAME PROCESS
end() { wait "$2" || fail "$1 doesn't come to its end: $(cat "$folder/$1.err")"; }

# Whoever opens the game by a link plays with its log-in, and nobody else learns the password.
begin linked linked "zelvan://login?rook-4711?tower-4711" << END
0 reach CampaignButton
0.1 picture linked
20 picture linked-later
END
! tr '\0' ' ' < "/proc/$game/cmdline" 2>/dev/null | grep -q 4711 || fail "The password is in the list of processes"
end linked "$game"
! grep -rqa "tower-4711" "$folder"/*.err "$folder"/*.out "$folder/linked/preferences" || fail "The password is told"
grep -q "The main screen stands" "$folder/linked.err" || fail "The client doesn't tell how long it took"

# The tutorial would be in the way.
echo "give 1001 tutorial done" >&3

# Two players, while the server stands still. Without anything to wait for the client is fast, so the minute before the
# first touch is short.
begin silent linked << END
0 wait DailyGiftDialog/Close
0.05 touch DailyGiftDialog/Close
0.1 reach CampaignButton
0.2 picture silent
60 touch Buttons/Row/Leaders
70 picture silent-warned
70.1 wait Paper/Go
70.4 picture silent-lost
70.5 reach CampaignButton
71 picture silent-back
END
silent=$game
kill -STOP "$pid"
cat > "$folder/loading.script" << END
0 reach Paper/Go
0.4 reach CampaignButton
0.5 picture loading-back
END
run loading "$folder/loading.script" &
loading=$!
for name in silent loading; do
    while ! grep -q "The link is lost" "$folder/$name.err" && kill -0 "${!name}" 2>/dev/null; do sleep 0.1; done
done
kill -CONT "$pid"
end silent "$silent"
end loading "$loading"
grep -q OnConnectionProblem "$folder/silent.err" || fail "Nobody is warned of the silence"

# The same account on two devices: whoever came last plays on.
begin first linked << END
0 reach CampaignButton
0.1 picture first
15 picture first-later
15.1 wait Paper/Go
15.5 picture first-elsewhere
END
first=$game
kill -STOP "$first"
begin second linked << END
0 reach CampaignButton
0.1 picture second
END
kill -CONT "$first"
end first "$first"
end second "$game"

exit $((failures > 0))
