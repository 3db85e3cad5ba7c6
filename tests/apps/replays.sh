#!/usr/bin/env bash
# Battles of every mode, seen again in the client by touches alone. Takes the program and a free folder; server and pilot
# lie beside it.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1 folder=$2
programs=$(dirname "$client")
rm -rf "$folder"
mkdir -p "$folder"
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder ASAN_OPTIONS=detect_leaks=0
failures=0

fail() {
    echo "$*" >&2
    failures=$((failures + 1))
}

"$programs/server" --port 0 --data "$folder/data" < /dev/null > "$folder/server.out" 2> "$folder/server.err" &
pid=$!
trap 'kill "$pid" 2>/dev/null || true' EXIT
for _ in $(seq 200); do
    port=$(sed -n 's/.*Listening on port //p' "$folder/server.err")
    [ -n "$port" ] && break
    sleep 0.05
done

squad="Knight:0:3,Axeman:2:3,Rogue:-2:3,Healer:0:-3,Archer:-3:-1,Fire_Mage:3:-1,Frost_Mage:-2:-4,Arbalester:2:-4"
cat > "$folder/fights" << END
login
fight 1 "$squad" "100:Knight,200:Fire_Mage"
fight bonus "$squad"
fight boss "$squad"
fight survival "$squad"
fight duel 1 "$squad"
END
"$programs/pilot" --server "localhost:$port" --home "$folder" "$folder/fights" > "$folder/fights.out" 2> "$folder/fights.err" ||
    fail "The battles weren't fought: $(cat "$folder/fights.out" "$folder/fights.err")"

exit $((failures > 0))
