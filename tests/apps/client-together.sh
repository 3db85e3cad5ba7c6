#!/usr/bin/env bash
# Two players on one server. Each sees what the server's console gives him, and waits for it until the other has had his;
# and a third one finds them. Takes the client and a free folder; the pilot lies beside it.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start

# until_seen NAME : one of the scripts has taken its picture.
until_seen() {
    for _ in $(seq 1200); do
        [ -s "$folder/$1.png" ] && return
        kill -0 "${games[@]}" 2>/dev/null || break
        sleep 0.05
    done
    fail "$1 is never seen: $(cat "$folder"/{one,two}.err)"
}

games=()
for player in one two; do
    veteran "$folder/$player" 0
    cat > "$folder/$player.script" << END
0 reach CampaignButton
0.1 picture $player-there
0.2 see 4711
0.5 picture $player-rich unlike $player-there
END
    as=exec run "$player" "$folder/$player.script" &
    games+=($!)
done
until_seen one-there
until_seen two-there

# Beginners aren't found.
echo "give 1002 level 5" >&3
printf 'login\nfind player100\nfind 1002\nprofile 1001\nprofile 7\n' |
    "$(dirname "$client")/pilot" --server "localhost:$port" --home "$folder" > "$folder/third.out" 2> "$folder/third.err" ||
    fail "The pilot fails: $(cat "$folder/third.out")"
[ "$(grep -c "player 1002 Player1002, level 6, power [0-9]*, online" "$folder/third.out")" = 2 ] &&
    grep -q "profile 1001 Player1001, level 1, power [0-9]*, online, 0 rating, 0 m, heroes Knight 3" "$folder/third.out" &&
    grep -q "profile 7 .*, away" "$folder/third.out" || fail "The others aren't found: $(cat "$folder/third.out")"

echo "give 1002 gems 4611" >&3
until_seen two-rich
[ -s "$folder/one-rich.png" ] && fail "The other player's gems are seen"
echo "give 1001 gems 4611" >&3
for game in "${games[@]}"; do wait "$game" || fail "A player doesn't come to his end: $(cat "$folder"/{one,two}.err)"; done

exit $((failures > 0))
