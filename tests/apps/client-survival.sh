#!/usr/bin/env bash
# Survival runs by touches: a booster is explained and used, and a fallen squad is bought back or given up. Takes the client
# and a free folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start
veteran

play first apps/client/survival.txt
for name in before locked offer tip used preparing checkpoint star end; do
    [ -s "$folder/run_$name.png" ] || fail "There is no picture of $name"
done
grep -q "UseBooster survival" "$folder/server.err" || fail "No booster was used"
grep -q '"readAfterPlay":\[\]' "$folder/first.out" || fail "Something is read too late: $(cat "$folder/first.out")"
agreed first

# Another player, who sends somebody alone.
player=two
veteran
cat > "$folder/script" << 'END'
0 reach Survival 1
0.1 touch Survival 1
0.2 wait Rogue
1.1 drag Rogue to 620 1340
2 wait Play/Button
2.1 touch Play/Button
3 wait UISurvivalResurrectDialog/Ok
3.5 picture fallen
3.6 touch UISurvivalResurrectDialog/Ok
3.7 wait Pause
3.8 touch Pause
3.9 wait UIPauseControl/Home
4.3 touch UIPauseControl/Home
4.4 wait Return
5 touch Return
5.1 reach Survival 1
END
play bought "$folder/script"
agreed bought
grep -q "over, .* 1 continues" "$folder/server.err" || fail "The squad wasn't bought back"

# Nobody answers.
cat > "$folder/script" << 'END'
0 reach Survival 1
0.1 touch Survival 1
0.2 wait Play/Button
0.3 touch Play/Button
0.4 wait UISurvivalResurrectDialog/Ok
0.5 wait Return
1 touch Return
1.1 reach Survival 1
END
play declined "$folder/script"
agreed declined
grep -q "over, .* 0 continues, 0 kills" "$folder/server.err" || fail "The run doesn't end by itself"

exit $((failures > 0))
