#!/usr/bin/env bash
# A player's first days, a server that is killed in between, and secrets that must not appear in logs or files.
# Arguments: the pilot, with the server in its folder, and a scratch folder.
set -euo pipefail
pilot=$1
source "$(dirname "$0")/with_server.sh"

squad="Knight:0:3,Axeman:2:3,Rogue:-2:3,Healer:0:-3,Archer:-3:-1,Fire_Mage:3:-1,Frost_Mage:-2:-4,Arbalester:2:-4"

# fly NAME CODE: runs the script from standard input, and checks the pilot's exit code.
fly() {
    local code=0
    cat > "$folder/$1.script"
    "$pilot" --server "localhost:$port" --home "${home-$folder/home}" --debug "$folder/$1.script" \
        > "$folder/$1.out" 2> "$folder/$1.err" || code=$?
    [ "$code" = "$2" ] || fail "$1 ends with $code: $(tail -3 "$folder/$1.out" "$folder/$1.err" | cut -c1-300)"
}
# said NAME TEXT...: checks that the pilot's output contains each TEXT.
said() {
    local file=$1.out text
    shift
    for text in "$@"; do grep -qF -- "$text" "$folder/$file" || fail "$file lacks: $text"; done
}

start noon
veteran "$folder/home" 0
echo 'news "Hello" "The server is open"' >&3
fly first 0 << END
login
fight 1 "$squad" "100:Knight,200:Fire_Mage"
wait NewLevel
fight 2 "$squad"
fight 1 "Healer:0:-3"
{"cmd":"CompleteTask","taskID":"STARS"}
{"cmd":"DailyRewardGet","index":0}
{"cmd":"MarkNewsAsRead","id":"1"}
{"cmd":"SetName","name":"Rook"}
END
new=$(sed -n 's/.* 1001 gets \(.*\): a new account$/\1/p' "$folder/server.err")
won=$(sed -n 's/.*"tower1", "gold": \([0-9]*\), "exp": \([0-9]*\),.*/\1 gold, \2 exp/p' "$(dirname "$0")/../../assets/server/campaign.json")
said first "account 1001 Player1001, level 1, $new, " "stars, tower 1" "fight 1: won, 3 stars" \
    "result 1: 3 stars, $won" 'event NewLevel {"level":1,' "fight 2: won" \
    "fight 1: won, 2 stars" "result 1: 2 stars, 0 gold, 0 exp"
agreed first

# Nothing that the server has replied to is lost when it is killed. The client continues after its next log-in.
mkfifo "$folder/second.lines"
exec 4<> "$folder/second.lines"
"$pilot" --server "localhost:$port" --home "$folder/home" "$folder/second.lines" > "$folder/second.out" 2> "$folder/second.err" &
flying=$!
echo login >&4
for _ in $(seq 1200); do grep -q "account 1001" "$folder/second.out" && break; sleep 0.05; done
kill -9 "$pid"
wait "$pid" 2>/dev/null || true
start
printf 'wait 0.5\nlogin\ndance\n' >&4
wait "$flying" || true
said second "the link is lost" "account 1001 Rook" "tower 3"
[ "$(grep "account 1001 Rook" "$folder/second.out" | uniq -c | awk '{ print $1 }')" = 2 ] ||
    fail "The pilot doesn't log in again, or finds another account"

# The search finds real players and the server's bots. A player with a damaged preferences file keeps the account.
printf nonsense | dd of="$folder/home/preferences" conv=notrunc status=none
fly others 0 << END
login
find brunh
profile 5
profile 1001
END
said others "account 1001 Rook" "player 5 Brunhild, level " "profile 5 Brunhild" "heroes Knight 1" "profile 1001 Rook, level 3, power" "online"

# Refused upgrades and unlocks of heroes change nothing.
echo "give 1001 cards Axeman 2000" >&3
fly heroes 1 << END
login
{"cmd":"UpgradeHero","id":"Knight"}
{"cmd":"UnlockHero","id":"BrakkaKnight"}
{"cmd":"UpgradeHero","id":"BrakkaKnight"}
fight 1 "BrakkaKnight:0:-3"
$(yes '{"cmd":"UpgradeHero","id":"Axeman"}' | head -5)
END
said heroes "The hero has too few cards" "The hero's tower is locked" "The player has no hero BrakkaKnight" \
    "result 1: refused" "The player has too little"

# New opponents, free boosters and the list of replays.
echo "give 1001 adsFree 1" >&3
echo "give 1001 level 6" >&3
fly modes 0 << END
login
{"cmd":"DuelsReset"}
{"cmd":"ActivateCampaignBooster","tower":"2"}
{"cmd":"AdActivateSurvivalBooster"}
{"cmd":"GetProfileReplays","from":0,"count":2}
fight 3 "$squad"
fight 4 "$squad"
fight 5 "$squad"
fight 6 "Healer:0:-3"
END
left=$(sed -n 's/^reply .*"profile":{"gold":\([0-9]*\),.*/\1/p' "$folder/heroes.out" | tail -1)
said modes "level 7, $left gold" '"resetPrice":{"t":1,' '"FreeEnergyX3":"2","availableEnergyX3":' '"EnergyX3":true' \
    '"list":[{"type":0,"id":"' "tower 6 is open" "fight 6: lost, 0 stars"
agreed modes

# Battles of all modes, with and without automatic spells. When they are repeated, no objects are left behind. In duels
# the healer makes room for the gold hero.
others=${squad/Healer:0:-3/Healer:2:-1}
echo "give 1001 level 7" >&3
echo "give 1001 gold 10000" >&3
found_clan "$folder/home"
fly all 0 << END
login
$(for _ in {1..12}; do echo '{"cmd":"UpgradeTalent"}'; done)
fight bonus "$squad"
fight duel 1 "$others"
fight survival "$squad"
fight boss "$squad"
fight 1 "$squad"
fight duel 2 "$others" auto
fight survival "$squad" auto
fight boss "$squad" auto
fight 1 "$squad" auto
count
fight bonus "$squad" auto
fight duel 3 "$others" auto
fight survival "$squad" auto
fight boss "$squad" auto
fight 1 "$squad" auto
count
END
[ "$(grep -c "^result" "$folder/all.out")" = 14 ] || fail "Some battles have no result: $(cat "$folder/all.out")"
agreed all
# The memory may differ a little, because runs through other landscapes cache other pictures.
sed -n 's/^left \([0-9]*\) objects, \(.*\) MB/\1 \2/p' "$folder/all.out" |
    awk 'NR == 1 { objects = $1; memory = $2 } END { exit NR != 2 || $1 != objects || $2 > memory + 10 }' ||
    fail "The battles leave something behind: $(grep ^left "$folder/all.out")"

# The player claims the campaign's first cup, and spends all gold.
echo "role 1001 1" >&3
fly spend 1 << END
login
{"cmd":"CompleteCupConditions"}
{"cmd":"CompleteCup","name":"CUP1"}
{"cmd":"ResetPrice"}
$(yes '{"cmd":"UpgradeTalent"}' | head -30)
END
echo "role 1001 0" >&3
said spend "The player has too little"

# Rewards that aren't earned or were already claimed, and purchases without enough money, are refused.
told() { as_pilot "${home-$folder/home}" "profile ${next-1001}" | grep -E "^(account|profile)"; }
before=$(told)
fly refused 1 << END
login
{"cmd":"UpgradeTalent"}
{"cmd":"ResetPrice"}
{"cmd":"CompleteCup","name":"CUP1"}
{"cmd":"CompleteCup","name":"CUP2"}
{"cmd":"CompleteCup","name":"ARENA"}
{"cmd":"UpgradeHero","id":"Knight"}
{"cmd":"UpgradeHero","id":"ElfHealer"}
{"cmd":"UnlockHero","id":"ElfHealer"}
END
[ "$(grep -c refused "$folder/refused.out")" = 8 ] && [ "$(told)" = "$before" ] ||
    fail "Something was given for nothing: $(cat "$folder/refused.out")"

# The server doesn't trust the client: claims that are too early or have invalid ids are refused.
home=$folder/next
veteran "$home" 7
next=$(sed -n 's/^\([0-9]*\) has got tutorial done.*/\1/p' "$folder/server.out" | tail -1)
claims=()
claim() { for arguments in "${@:2}"; do claims+=("{\"cmd\":\"$1\"${arguments:+,$arguments}}"); done; }
claim DuelsPassGetReward '"id":"p1"' '"id":"p99"' '"id":7' ""
claim DailyRewardGet '"index":1' '"index":99' '"index":-1'
claim CompleteTask '"taskID":"STARS"' '"taskID":"none"' '"taskID":null'
claim BuyChest '"type":14' '"type":4' '"type":99'
for chest in OpenStarsChest DuelsOpenChest SurvivalOpenChest CampaignOpenChest BonusOpenChest; do claim $chest ""; done
claim CompleteChest '"id":"1"' '"id":"none"'
claim TournamentGetMedals '"type":"duels"' '"type":"survival"' '"type":"none"' '"type":0'
for tournament in Stars Survival ClanStars; do claim "${tournament}TournamentGetReward" ""; done
claim BuyNYItem '"id":"1"' '"id":"none"'
claim BuySVItem '"id":1' '"id":99'
claim DuelComplete '"id":"duel1","gameID":"1"'
claim SurvivalProcess '"gameID":"1","complete":true'
before=$(told)
fly early 1 << END
login
$(printf '%s\n' "${claims[@]}")
END
[ "$(grep -c refused "$folder/early.out")" = ${#claims[@]} ] && [ "$(told)" = "$before" ] ||
    fail "Something was given for nothing: $(cat "$folder/early.out")"

# The next day and the next week: each of their rewards can be claimed once. Tournaments begin on Mondays.
echo "role $next 1" >&3
echo "give $next stage 6" >&3
day=86400000
fly tomorrow 1 << END
login
{"cmd":"GoToTheFuture","time":$((5 * day))}
{"cmd":"StarTournamentStart"}
{"cmd":"SurvivalTournamentStart"}
claim 10
fight survival "$squad"
{"cmd":"GoToTheFuture","time":0}
$(for _ in 1 2; do echo '{"cmd":"CompleteTask","taskID":"STARS"}'; echo '{"cmd":"DailyRewardGet","index":0}'; done)
{"cmd":"DuelsReset"}
{"cmd":"GoToTheFuture","time":$day}
claim 30
$(for _ in 1 2; do echo '{"cmd":"CompleteTask","taskID":"STARS"}'; echo '{"cmd":"DailyRewardGet","index":1}'; done)
{"cmd":"GoToTheFuture","time":$((6 * day))}
$(for _ in 1 2; do echo '{"cmd":"StarsTournamentGetReward"}'; echo '{"cmd":"TournamentGetMedals","type":"survival"}'; done)
END
[ "$(grep -c refused "$folder/tomorrow.out")" = 6 ] || fail "A reward was given too often, or never: $(cut -c1-200 "$folder/tomorrow.out")"
# The lost survival life has returned. New opponents cost gems on the same day, and are free the next day.
said tomorrow '"tickets":2,"maxTickets":3'
grep -q "$next pays .* gems: DuelsReset" "$folder/server.err" || fail "New opponents are always free"
grep -o '"tickets":[0-9]' "$folder/tomorrow.out" | tail -1 | grep -q 3 || fail "The survival life hasn't returned"
grep -oE '"resetPrice":..t":1,"v":[0-9]+.,"profile":' "$folder/tomorrow.err" | tail -1 | grep -q '"v":0' || fail "New opponents are never free"
for why in "task STARS" "gift 1" "gift 2" "survivalTournament, place"; do
    grep -q "$next gets .*: $why" "$folder/server.err" || fail "There is no reward for $why"
done
unset home next

echo "identity rook" >&3
for _ in $(seq 1200); do
    token=$(grep -oE '^[0-9a-f]{32}$' "$folder/server.out" || true)
    [ -n "$token" ] && break
    sleep 0.05
done
fly third 1 << END
login
link googleId $token
{"cmd":"GetAuthData","id":1001}
END
said third "linked googleId" "refused"
rm -r "$folder/home"
fly fourth 0 << END
restore googleId $token
login
END
said fourth "restored googleId: Rook" "account 1001 Rook"

fly wrong 2 <<< "dance"
for secret in "$token"; do
    for file in "$folder"/data* "$folder"/home/* "$folder"/*.err; do
        ! grep -qaF "$secret" "$file" || fail "$file holds a secret"
    done
done
grep -q '"pass":"\*\*\*"' "$folder/first.err" || fail "The log-in isn't in the log"

echo quit >&3
wait "$pid" || fail "The server ends with $?"
fly lonely 2 <<< "login"
exit $((failures > 0))
