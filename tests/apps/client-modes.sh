#!/usr/bin/env bash
# Plays a battle of each mode with taps, from the mode's page to the reward. Arguments: the client and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
veteran
found_clan

# The only resources that may be read during a battle: the notices in its corners, and their portraits.
calledIn='"(GameEventNotification/|HeroesCircleIcons/)[^"]*",?'

# fight NAME BATTLE BACK [HINT]: taps BATTLE, plays the battle with the extra script lines HINT, and waits for BACK.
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
    sed -E "s#$calledIn##g" "$folder/$1.out" | grep -q '"readAfterPlay":\[\]' || fail "Resources were read during $1: $(cat "$folder/$1.out")"
}

fight bonus UIBaloonScreen/Page/Go Bonus
fight survival "StartRun" "StartRun" "$boosterHint"
fight boss ClanBossScreen/Page/Fight/Start ClanBossScreen/Page/Fight/Start

# Four duels during the winter event: the player starts the first one, and the others start by themselves.
echo "event ny 7" >&3
cat > "$folder/script" << END
0 reach FastFight
0.1 drag 820 1380 to 300 1380 in 0.1
0.7 picture leagues
0.75 weigh before
0.8 touch FastFight
0.9 wait Knight
$squad
7 wait Play/Button
7.1 touch Panels/Auto
7.2 touch Play/Button
14 wait Return
16 picture duel-result
$(printf '2%s wait Pause\n2%s.5 wait Return\n' 1 1 4 4 7 7)
28 touch Return
29 reach FastFight
30 picture evening
40 weigh after
END
play duel "$folder/script"
agreed duel
objects() { sed -n "s/.*\"moment\":\"$1\".*\"objects\":\([0-9]*\).*/\1/p" "$folder/duel.out"; }
# The first battle of a process leaves two objects behind: a sound player, and the object that the camera follows.
[ "$(objects after)" -le $(($(objects before) + 2)) ] || fail "The duels leave objects behind: $(objects before) before, $(objects after) after"
grep -q "gets .* points: event ny" "$folder/server.err" || fail "The winter event gives no points"
[ "$(grep -c "gets .* rating" "$folder/server.err")" = 4 ] || fail "Not all four duels were played"

# The last opponent is unlocked by an advertisement. Then the player requests new opponents and claims the rewards.
echo "give 1001 adsFree 1" >&3
cat > "$folder/script" << END
0 reach FastFight
0.1 touch Duels/List
1 picture opponents
1.1 touch 600 1640
2 picture opponent
2.1 touch 620 672
2.2 wait Play/Button
2.3 touch Play/Button
10 wait Return
10.5 touch Return
12 reach FastFight
12.1 touch Duels/List
12.9 wait DuelsEnemiesDialog/New
13 touch DuelsEnemiesDialog/New
14 picture others
14.1 touch DuelsEnemiesDialog/Close
15 touch Gains/Pass
16.5 picture pass
16.6 touch Take
17 reach DuelsPassDialog/Page/Head/Close
17.1 touch DuelsPassDialog/Page/Head/Close
18 touch Gains/Chest
19 reach FastFight
20 picture richer
END
play rewards "$folder/script"
agreed rewards
for why in "pass step p[12]" "crowns [0-9]* of 60"; do
    grep -q "1001 gets .*: $why" "$folder/server.err" || fail "The server gives nothing for $why"
done

exit $((failures > 0))
