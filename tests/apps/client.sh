#!/usr/bin/env bash
# The client by touches alone: a squad is placed and wins, stands there again, and a battle that was interrupted goes
# on. Takes the program and a free folder; the server lies beside it.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1 folder=$2
server=$(dirname "$client")/server
rm -rf "$folder"
mkdir -p "$folder"
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder
failures=0

fail() {
    echo "$*" >&2
    failures=$((failures + 1))
}

"$server" --port 0 --data "$folder/data" < /dev/null > "$folder/server.out" 2> "$folder/server.err" &
pid=$!
trap 'kill "$pid" 2>/dev/null || true' EXIT
for _ in $(seq 200); do
    port=$(sed -n 's/.*Listening on port //p' "$folder/server.err")
    [ -n "$port" ] && break
    sleep 0.05
done

# play NAME SCRIPT : the script runs to its end, and nothing is logged as an error.
play() {
    # The graphics driver keeps some memory for good.
    ASAN_OPTIONS=detect_leaks=0 "$client" --server "localhost:$port" --home "$folder" --out "$folder" --script "$2" \
        > "$folder/$1.out" 2> "$folder/$1.err" && ! grep -v '^info' "$folder/$1.err" >&2 || fail "$1 failed"
}

play first apps/client/first.txt
for name in battles heroes squad moved battle later result end; do
    [ -s "$folder/$name.png" ] || fail "There is no picture of $name"
done
grep -q '"stars":[123]' "$folder/first.out" || fail "The first battle is lost: $(cat "$folder/first.out")"
hash=$(sed -n 's/.*"hash":"\([0-9a-f]*\)".*/\1/p' "$folder/first.out")
grep -q "hash $hash" "$folder/server.err" || fail "The server has seen another battle"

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
0 wait Return
0.1 touch Return
0.2 wait Tower 1
END
play restored "$folder/script"
grep -q '"stars":[123]' "$folder/restored.out" || fail "The interrupted battle is lost: $(cat "$folder/restored.out")"
[ "$(grep -c "CompleteQuest" "$folder/server.err")" = 2 ] || fail "The server hasn't got both results"

exit $((failures > 0))
