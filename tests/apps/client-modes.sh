#!/usr/bin/env bash
# A battle of each mode by touches alone, from the list to the reward. Takes the client and a free folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start
veteran
found_clan

# Once the battle runs, only what spells, portals and triggers call in may be read: their units and notices.
calledIn='"(GameEventNotification/|HeroesCircleIcons/)[^"]*",?'

# fight NAME BATTLE BACK [HINT] : until BACK can be touched again.
fight() {
    cat > "$folder/script" << END
0 reach $2
0.1 touch $2
0.2 wait Knight
$squad
6 picture $1-squad
6.1 wait Play/Button
6.2 touch Play/Button
10 picture $1-battle
${4-}
14 wait Return
14.4 picture $1-result
14.5 touch Return
14.6 reach $3
END
    play "$1" "$folder/script"
    agreed "$1"
    sed -E "s#$calledIn##g" "$folder/$1.out" | grep -q '"readAfterPlay":\[\]' || fail "$1 reads: $(cat "$folder/$1.out")"
}

fight bonus UIBaloonScreen/Page/Go Bonus
fight duel "Duel 1" "Duel 1"
fight survival "Survival 1" "Survival 1" "$boosterHint"
fight boss ClanBossScreen/Page/Fight/Start ClanBossScreen/Page/Fight/Start

exit $((failures > 0))
