#!/usr/bin/env bash
# The log-in by a link, a server that stops responding, and a second log-in with the same account. Arguments: the client
# and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon

# begin NAME HOME OPTION...: starts a client with the script from standard input, and waits for its picture NAME.
begin() {
    mkdir -p "$folder/$2"
    cat > "$folder/$1.script"
    "$client" --server "localhost:$port" --home "$folder/$2" --out "$folder" --script "$folder/$1.script" "${@:3}" \
        > "$folder/$1.out" 2> "$folder/$1.err" &
    game=$!
    taken "$1" "$game"
}
# end NAME PROCESS: waits for the client, and checks its exit code.
end() { wait "$2" || fail "The script $1 wasn't played to its end: $(cat "$folder/$1.err")"; }

# A link can log the player in. Its password appears neither in the list of processes nor in any file.
begin linked linked "zelvan://login?rook-4711?tower-4711" << END
0 reach CampaignButton
0.1 picture linked
20 picture linked-later
END
! tr '\0' ' ' < "/proc/$game/cmdline" 2>/dev/null | grep -q 4711 || fail "The password is in the list of processes"
end linked "$game"
! grep -rqa "tower-4711" "$folder"/*.err "$folder"/*.out "$folder/linked/preferences" || fail "The password is in a log or a file"
grep -q "The main screen is ready" "$folder/linked.err" || fail "The client doesn't log how long its start took"

# Otherwise the tutorial would block the buttons.
echo "give 1001 tutorial done" >&3

# The server is paused while one client shows the main screen and another one loads. The client only runs in real time
# while it waits for the server, so the minute before the first tap passes quickly.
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
    while ! grep -q "The connection is lost" "$folder/$name.err" && kill -0 "${!name}" 2>/dev/null; do sleep 0.1; done
done
kill -CONT "$pid"
end silent "$silent"
end loading "$loading"
grep -q OnConnectionProblem "$folder/silent.err" || fail "The player isn't warned that the server doesn't respond"

# The same account on two devices: the second log-in ends the first one.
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
