#!/usr/bin/env bash
# Two players on one server. Each sees what the server's console gives him, and waits for it until the other has had his.
# Takes the client and a free folder.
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
    veteran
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
echo "give 1002 gems 4611" >&3
until_seen two-rich
[ -s "$folder/one-rich.png" ] && fail "The other player's gems are seen"
echo "give 1001 gems 4611" >&3
for game in "${games[@]}"; do wait "$game" || fail "A player doesn't come to his end: $(cat "$folder"/{one,two}.err)"; done

exit $((failures > 0))
