#!/usr/bin/env bash
# Two players on one server. One has just won the fourteenth tower and gets a cup, which the other one sees in the
# profile. Gems from the server's console only appear in the client of the player who gets them. A third player searches
# for both. Arguments: the client, with the pilot program in its folder, and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon

for player in one two; do veteran "$folder/$player"; done
echo "role 1001 1" >&3
as_pilot "$folder/one" "claim 14" > "$folder/claimed"
grep -q "^claimed 14" "$folder/claimed" || fail "The towers aren't claimed: $(cat "$folder/claimed")"
for player in one two; do
    declare "$player=$(as_pilot "$folder/$player" | sed -n 's/^account .* \([0-9]*\) gems, .*/\1/p')"
done

cat > "$folder/one.script" << END
0 reach UICupControl/Page/Take
0.5 picture one-cup
0.6 touch UICupControl/Page/Take
0.7 wait UINewAvatarScreen/Page/Go
2.5 picture one-avatar
2.6 touch UINewAvatarScreen/Page/Go
3.4 picture one-arriving
4.2 picture one-arrived unlike one-arriving
4.3 touch Buttons/Row/Profile
4.9 touch Tabs/Items/Cups
5.4 picture one-cups
5.5 touch UIProfileDialog/Close
5.6 reach CampaignButton
5.7 picture one-there
5.8 see 4711
6.1 picture one-rich unlike one-there
END
cat > "$folder/two.script" << END
0 reach CampaignButton
0.1 picture two-there
0.2 see 4711
0.5 picture two-rich unlike two-there
0.6 reach ChatControl/Page/Writing/Bar
0.7 touch Conversations
1.3 touch Search
1.9 touch SearchChatProfileDialog/Name
2 type Player1001
2.1 touch SearchChatProfileDialog/Search
2.2 wait Found/Open
2.4 touch Found/Open
2.5 wait Tabs/Items/Cups
3 touch Tabs/Items/Cups
3.5 picture two-cups
END
games=()
for player in one two; do
    as=exec run "$player" "$folder/$player.script" &
    games+=($!)
done
taken one-there "${games[@]}"
taken two-there "${games[@]}"

# The search only finds players of level 6 or higher.
printf 'login\nfind player100\nfind 1002\nprofile 1001\nprofile 7\n' |
    "$(dirname "$client")/pilot" --server "localhost:$port" --home "$folder" > "$folder/third.out" 2> "$folder/third.err" ||
    fail "The pilot fails: $(cat "$folder/third.out")"
[ "$(grep -c "player 1002 Player1002, level 7, power [0-9]*, online" "$folder/third.out")" = 2 ] &&
    grep -q "profile 1001 Player1001, level 8, power [0-9]*, online, 0 rating, 0 m, heroes Knight 3.*, cups CUP1" "$folder/third.out" &&
    grep -q "profile 7 .*, away" "$folder/third.out" || fail "The others aren't found: $(cat "$folder/third.out")"

echo "give 1002 gems $((4711 - two))" >&3
taken two-rich "${games[@]}"
[ -s "$folder/one-rich.png" ] && fail "The other player's gems are seen"
echo "give 1001 gems $((4711 - one))" >&3
for game in "${games[@]}"; do wait "$game" || fail "A script wasn't played to its end: $(cat "$folder"/{one,two}.err)"; done

# Player one chooses a squad for defence. Its Knight gets a higher level after player two's opponents were chosen, but
# player two still fights the old squad, and is rewarded. Then both see the same places in the rankings.
formation='{\"heroes\":[{\"guid\":\"Knight\",\"x\":0,\"y\":-196608}]}'
as_pilot "$folder/one" '{"cmd":"KeyValue","type":"add","key":"PositionsSlot_4","value":"'"$formation"'"}' > "$folder/saved"
# The rating of 0 puts player one first in player two's list of opponents, which begins with the lowest. Player two needs a
# better hero, because beginners don't meet stronger players.
given 1002 hero Knight 5
as_pilot "$folder/two" '{"cmd":"DuelsReset"}' > "$folder/drawn"
given 1001 hero Knight 9
player=two
cat > "$folder/script" << END
0 reach FastFight
0.1 touch FastFight
0.2 wait Knight
$squad
6.1 wait Play/Button
6.2 touch Play/Button
6.3 see Player1001
6.4 wait Return
7.4 picture two-won
7.5 touch Return
7.6 reach FastFight
END
play duel "$folder/script"
agreed duel
grep -q "1002 gets .* rating.*duel.* 3 stars" "$folder/server.err" || fail "The duel isn't paid"
given 1001 rating 6000
given 1002 rating 5800
for player in one two; do
    other=$([ $player = one ] && echo Player1002 || echo Player1001)
    cat > "$folder/script" << END
0 reach FastFight
0.1 touch Buttons/Row/Leaders
0.2 see $other
1.2 picture $player-ranked
END
    play "ranked-$player" "$folder/script"
    as_pilot "$folder/$player" '{"cmd":"DuelsRating","skip":0,"limit":100,"local":false}' > "$folder/$player.ranks"
done
# place PLAYER ID: prints the place of ID in the ranking that PLAYER sees.
place() { grep -oE '"profile":\{"id":"'"$2"'".*' "$folder/$1.ranks" | head -1 | grep -oE '"place":[0-9]+' | head -1; }
for id in 1001 1002; do
    [ -n "$(place one $id)" ] && [ "$(place one $id)" = "$(place two $id)" ] || fail "The players see $id at different places: $(place one $id) $(place two $id)"
done

exit $((failures > 0))
