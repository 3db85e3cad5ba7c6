#!/usr/bin/env bash
# Two players and a clan on one server: one founds it and writes its notice, the other one finds it, joins and reads it,
# and is promoted. He fights its boss while the first one looks on. Takes the client and a free folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start
for player in one two; do veteran; done

# seen NAME : the first player's script has taken its picture.
seen() {
    for _ in $(seq 1200); do
        [ -s "$folder/$1.png" ] && return
        kill -0 "$game" 2>/dev/null || break
        sleep 0.05
    done
    fail "$1 is never seen: $(cat "$folder/one.err")"
    exit 1
}

cat > "$folder/one.script" << 'END'
0 wait DailyGiftDialog/Close
0.02 touch DailyGiftDialog/Close
0.04 reach Row/Clan
0.1 touch Row/Clan
0.2 wait Rows/Item/Join
0.25 wait Ways/Items/Found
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
2.3 touch Notice/Edit
2.8 type Meet at dawn
3.1 touch Notice/Edit
3.4 see Meet at dawn
3.5 picture founded
# The other one has come.
3.6 see Members 2/
3.7 picture joined unlike founded
# A notice may lie over it for a while.
4.59 wait Own/Info
4.6 touch Own/Info
4.7 wait Values/Items/Days
4.8 touch Values/Items/Days
4.9 wait Up
5 touch Up
5.1 see Soldier
5.3 picture promoted
5.4 touch ClanInfoDialog/Page/Head/Close
6 wait Row/Play
6.1 touch Row/Play
6.2 reach ClanBossScreen/Page/Fight/Start
6.5 picture boss
# His blow is seen here, too.
6.6 see Player1002
7.5 picture hurt unlike boss
END
player=one as=exec run one "$folder/one.script" &
game=$!
seen founded

player=two
cat > "$folder/script" << 'END'
0 wait DailyGiftDialog/Close
0.02 touch DailyGiftDialog/Close
0.04 reach Row/Clan
0.1 touch Row/Clan
0.2 see Night Watch
0.5 touch Rows/Item/Join
0.6 see Meet at dawn
0.7 wait Notice/Ok
1.2 touch Notice/Ok
2 picture read
END
play two "$folder/script"
seen boss
cat > "$folder/script" << END
0 reach ClanBossScreen/Page/Fight/Start
0.1 touch ClanBossScreen/Page/Fight/Start
0.2 wait Knight
$squad
6.1 wait Play/Button
6.2 touch Play/Button
14 wait Return
14.5 touch Return
14.6 reach ClanBossScreen/Page/Fight/Start
16 picture fought
END
play fight "$folder/script"
agreed fight
grep -q "clan 7: 1002 dealt [0-9]*, boss" "$folder/server.err" || fail "The server's log tells of no damage"
wait "$game" || fail "The first player doesn't come to his end: $(cat "$folder/one.err")"

# next_phase : the boss goes on to his next phase, and the server is killed in it.
next_phase() {
    echo "clan 7 boss" >&3
    sleep 0.5
    kill -9 "$pid"
    wait "$pid" 2>/dev/null || true
    start
}

# He rolls, has enough, and takes what his place brings.
next_phase
cat > "$folder/script" << 'END'
0 reach ClanBossScreen/Page/Roll/Go
0.1 touch ClanBossScreen/Page/Roll/Go
2 picture reel
2.1 reach ClanBossScreen/Page/Roll/Pass
2.2 touch ClanBossScreen/Page/Roll/Pass
3 picture rolled
END
play roll "$folder/script"
next_phase
cat > "$folder/script" << 'END'
0 reach ClanBossScreen/Page/Prize/Reward/Claim
0.3 picture prize
0.4 touch ClanBossScreen/Page/Prize/Reward/Claim
3 picture paid
END
play prize "$folder/script"

# What the screens don't offer.
for command in '"ClanNotice","message":"Mine"' '"ClanKick","profileID":"1001"' '"ClanSetLeader","id":"1002"' \
    '"ClanUpdateSettings","id":"7","name":"Mine"' '"ClanDailyComplete","id":1' '"ClanGetTaskReward"' '"ClanBossRoll","roll":true' \
    '"ClanBossGetReward"'; do
    as_pilot "$folder/two" "{\"cmd\":$command}" &> "$folder/refused"
    grep -q refused "$folder/refused" || fail "The server allows $command"
done

exit $((failures > 0))
