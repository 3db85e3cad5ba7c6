#!/usr/bin/env bash
# Two players on one server: one founds a clan, the other finds and joins it. They do the daily task, defeat the boss
# and roll for the prizes. In the end the clan has a new leader, who expels the founder. What one player does appears by
# itself in the other's client. Arguments: the client and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
for player in one two; do veteran; done

# begin PLAYER: runs the player's script in the background.
declare -A games
begin() {
    player=$1
    as=exec run "$player" "$folder/$player.script" "${minute[@]}" &
    games[$player]=$!
}
# ended: waits until both scripts have been played to their ends.
ended() {
    for player in one two; do
        wait "${games[$player]}" || fail "The script of player $player wasn't played to its end: $(cat "$folder/$player.err")"
    done
    [ $failures = 0 ] || exit 1
    for player in one two; do finished $player; done
}
# both: runs both scripts at the same time. Without a script of their own, player two does the same as player one.
both() {
    [ -s "$folder/two.script" ] || sed 's/one-/two-/g' "$folder/one.script" > "$folder/two.script"
    for name in one two; do begin $name; done
    ended
    rm "$folder/two.script"
}
# seen NAME: waits until a script has taken the picture NAME.
seen() {
    for _ in $(seq 1200); do
        [ -s "$folder/$1.png" ] && return
        sleep 0.05
    done
    fail "The picture $1 was never taken: $(cat "$folder"/*.err)"
    exit 1
}

# Closes the daily gift and opens the clan tab. The tap follows the wait at once, before a window opens.
toClan='0 wait DailyGiftDialog/Close
0 touch DailyGiftDialog/Close
0.1 reach Row/Clan
0.1 touch Row/Clan'

# Player one founds the clan, writes its notice, promotes the new member and changes the settings.
cat > "$folder/one.script" << END
$toClan
0.2 wait Rows/Item/Join
0.3 wait Ways/Items/Found
0.3 touch Ways/Items/Found
0.8 wait Create/Name
0.9 touch Create/Name
1.2 type Night Watch
1.5 touch Create/Title
1.8 type We never sleep
2.1 touch Create/Found
2.2 wait ClanStarsTournamentBegin/Join
2.21 touch ClanStarsTournamentBegin/Join
2.22 wait Own/Info
2.23 touch Dots/Notice
2.25 wait Notice/Edit
2.7 touch Notice/Edit
2.8 type Meet at dawn
3.1 touch Notice/Edit
3.4 see Meet at dawn
3.5 picture founded
# Player two has joined.
3.6 see Members 2/
3.7 picture joined unlike founded
4.6 reach ClanInfoDialog/Page/Head/Close
4.7 wait Values/Items/Days
4.8 touch Values/Items/Days
4.9 see Falk
5 touch Up
5.1 see Soldier
5.3 picture promoted
5.4 touch Items/Settings
5.8 touch Editor/Name
# The digit is inserted where the tap has put the cursor.
6 type 7
6.2 touch Editor/Save
7 picture settings
END
begin one
seen founded
cat > "$folder/two.script" << END
$toClan
0.2 see Night Watch
0.3 touch Rows/Item/Name
0.4 see We never sleep
0.5 see Player1001
0.52 wait ClanInfoLiteDialog/Page/Join
0.55 touch ClanInfoLiteDialog/Page/Join
# After joining, the player is asked to choose a name.
0.6 wait UISetNameControl/Words
0.7 touch UISetNameControl/Words
1 type Falk
1.2 picture name
1.3 touch UISetNameControl/Ok
# Player two has been promoted.
1.34 see A new rank
1.35 wait UINewRankScreen/Page/Go
1.37 picture rank
1.38 touch UINewRankScreen/Page/Go
1.4 see Meet at dawn
1.5 wait Notice/Ok
2 touch Notice/Ok
2.2 picture read
2.4 see Night 7Watch
3 picture renamed unlike read
END
begin two
ended
rm "$folder/two.script"

# The clan's daily task needs four stars. Each player adds one by a command and one with a tap, and gets the reward.
for id in 1001 1002; do given $id exp 40; done
for name in one two; do
    as_pilot "$folder/$name" '{"cmd":"ClanDailyComplete"}' > "$folder/stars"
done
cat > "$folder/one.script" << 'END'
0 reach Own/Info
0.4 touch Dots/Daily
0.6 wait Way/Add
0.7 touch Way/Add
1.5 see 4/4
2 wait Reward/Claim
3 picture one-done
3.1 touch Reward/Claim
5 picture one-paid unlike one-done
END
both

# fight [MORE]: prints the script of a fight against the boss. MORE places the squad, which is needed only once.
fight() {
    cat << END
0 reach ClanBossScreen/Page/Fight/Start
0.1 touch ClanBossScreen/Page/Fight/Start
${1-}
6.1 wait Play/Button
6.2 touch Play/Button
14 wait Return
14.5 touch Return
14.6 reach ClanBossScreen/Page/Fight/Start
END
}
# Player one sees the boss lose health while player two fights.
cat > "$folder/one.script" << 'END'
0 reach ClanBossScreen/Page/Fight/Start
1 picture looking
1.1 see Falk
2 picture hurt unlike looking
END
begin one
seen looking
fight "0.2 wait Knight
$squad" > "$folder/two.script"
begin two
ended

# Both players fight at the same time, and defeat the boss.
for hero in Knight Axeman Fire_Mage Archer Healer Rogue Frost_Mage Arbalester; do given 1002 hero $hero 10; done
{ fight "0.2 wait Knight
$squad" && printf '%s\n' '16 see Falk' '17.5 picture one-fought'; } > "$folder/one.script"
{ fight && printf '%s\n' '16 see Player1001' '17.5 picture two-fought'; } > "$folder/two.script"
both
agreed one
agreed two
grep -q "clan 7: 1001 dealt [0-9]*, boss" "$folder/server.err" && grep -q "clan 7: 100[12] dealt [0-9]*, boss 2 has" "$folder/server.err" ||
    fail "The boss wasn't defeated: $(grep dealt "$folder/server.err")"

# next_phase: starts the next phase of the boss event. The server is killed and restarted before and after that.
next_phase() {
    restart
    local moved="has been moved on" before
    before=$(grep -c "$moved" "$folder/server.out" || true)
    echo "clan 7 boss" >&3
    while [ "$(grep -c "$moved" "$folder/server.out")" = "$before" ]; do sleep 0.05; done
    restart
}
restart() {
    kill -9 "$pid"
    wait "$pid" 2>/dev/null || true
    start
}

# Player one rolls for the prize, and player two passes. Then each of them claims the reward for their place.
next_phase
cat > "$folder/one.script" << 'END'
0 reach ClanBossScreen/Page/Roll/Go
0.1 touch ClanBossScreen/Page/Roll/Go
2 picture reel
2.1 reach ClanBossScreen/Page/Roll/Pass
3 picture rolled
END
cat > "$folder/two.script" << 'END'
0 reach ClanBossScreen/Page/Roll/Pass
0.1 touch ClanBossScreen/Page/Roll/Pass
2 picture passed
END
both
next_phase
cat > "$folder/one.script" << 'END'
0 reach ClanBossScreen/Page/Prize/Reward/Claim
0.3 picture one-prize
0.4 touch ClanBossScreen/Page/Prize/Reward/Claim
3 picture one-won unlike one-prize
END
both

# The clan has won the weekly tournament. When the week ends, the tournament's page opens by itself.
echo "clan 7 week" >&3
cat > "$folder/one.script" << 'END'
0 reach ClanTournamentDialog/Page/Prize/Own/Claim
0.8 picture one-week
0.9 touch ClanTournamentDialog/Page/Prize/Own/Claim
3 picture one-best unlike one-week
END
both

# The server refuses commands that the screens don't offer to this player.
for command in '"ClanNotice","message":"Mine"' '"ClanKick","profileID":"1001"' '"ClanSetLeader","id":"1002"' \
    '"ClanUpdateSettings","id":"7","name":"Mine"' '"ClanDailyComplete"' '"ClanGetTaskReward"' '"ClanBossRoll","isNeedReward":true' \
    '"ClanBossGetReward"'; do
    as_pilot "$folder/two" "{\"cmd\":$command}" &> "$folder/refused"
    grep -q refused "$folder/refused" || fail "The server allows $command"
done

# The founder makes the other player the leader, and is expelled.
cat > "$folder/one.script" << END
0 reach ClanInfoDialog/Page/Head/Close
1.6 see Falk
2 touch 500 899
2.4 wait Content/Leader
2.5 touch Content/Leader
3 wait UIConfirmationDialog/Ok
3.1 touch UIConfirmationDialog/Ok
4 picture handed-over
# The dialog closes when the player is expelled.
4.1 see Join
5 picture thrown-out
END
cat > "$folder/two.script" << END
0 reach Own/Info
0.1 picture ready
0.2 see A new rank
1 wait UINewRankScreen/Page/Go
1.05 touch UINewRankScreen/Page/Go
1.1 wait Own/Info
1.15 touch Dots/Notice
1.2 wait Notice/Edit
1.5 reach ClanInfoDialog/Page/Head/Close
2 wait Values/Items/Days
2.1 touch Values/Items/Days
3 wait Kick
4 touch Kick
4.1 wait UIConfirmationDialog/Ok
4.15 touch UIConfirmationDialog/Ok
4.2 see Members 1/
5 picture alone
END
begin two
seen ready
begin one
ended
exit $((failures > 0))
