#!/usr/bin/env bash
# Survival runs: a booster is explained and used, and a defeated squad is revived for gems or given up. Arguments: the
# client and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
veteran

play first apps/client/survival.txt
for name in before locked offer tip used preparing checkpoint star end; do
    [ -s "$folder/run_$name.png" ] || fail "There is no picture of $name"
done
grep -q "UseBooster survival" "$folder/server.err" || fail "No booster was used"
grep -q '"readAfterPlay":\[\]' "$folder/first.out" || fail "Resources were read during the run: $(cat "$folder/first.out")"
agreed first

# Another player, with a squad of one hero.
player=two
veteran
cat > "$folder/script" << 'END'
0 reach StartRun
0.1 touch StartRun
0.2 wait Rogue
1.1 drag Rogue to 620 1340
2 wait Play/Button
2.1 touch Play/Button
3 wait UISurvivalResurrectDialog/Ok
3.5 picture fallen
3.6 touch UISurvivalResurrectDialog/Ok
3.7 wait Pause
3.8 touch Pause
3.9 wait UIPauseControl/Ways/Home
4.3 touch UIPauseControl/Ways/Home
4.4 wait Return
5 touch Return
5.1 reach StartRun
END
play bought "$folder/script"
agreed bought
grep -q "over, .* 1 continues" "$folder/server.err" || fail "The squad wasn't revived"

# The player ignores the offer to revive the squad, and starts the next run from the result screen.
cat > "$folder/script" << 'END'
0 reach StartRun
0.1 touch StartRun
0.2 wait Play/Button
0.3 touch Play/Button
0.4 wait UISurvivalResurrectDialog/Ok
0.5 wait Again
1 picture again
1.1 touch Again
1.2 wait Play/Button
2 touch Play/Button
2.1 wait Pause
2.2 touch Pause
2.3 wait UIPauseControl/Ways/Home
2.8 touch UIPauseControl/Ways/Home
2.9 wait Return
4 touch Return
4.1 reach StartRun
END
play declined "$folder/script"
agreed declined
grep -q "over, .* 0 continues, 0 kills" "$folder/server.err" || fail "The run doesn't end by itself"
[ "$(grep -c "1002 SurvivalBegin" "$folder/server.err")" = 3 ] || fail "The next run didn't start"

# A season with its tournament, which has boosters of its own.
player=three
veteran
id=$(sed -n 's/^\([0-9]*\) has got tutorial done.*/\1/p' "$folder/server.out" | tail -1)
echo "give $id stage 6" >&3
cat > "$folder/script" << 'END'
0 wait DailyGiftDialog/Close
0.1 touch DailyGiftDialog/Close
0.8 reach SurvivalCard
0.9 touch SurvivalCard
0.95 wait SurvivalTournamentBegin/Join
1 picture invitation
1.1 touch SurvivalTournamentBegin/Join
1.2 wait Boosters/Row/First
2.5 touch Boosters/Row/First
3.3 picture season
3.5 touch Logo                             # closes the bubble
4 touch Logo
5.5 picture tournament
5.6 touch SurvivalTournamentDialog/Page/Head/Close
6.5 touch StartRun
6.6 wait Rogue
7.4 drag Rogue to 620 1340
8.4 touch Play/Button
8.5 wait Pause
8.6 touch Pause
8.7 wait UIPauseControl/Ways/Home
9.2 touch UIPauseControl/Ways/Home
9.3 wait Return
10.4 touch Return
10.5 reach StartRun
END
play season "$folder/script"
agreed season

exit $((failures > 0))
