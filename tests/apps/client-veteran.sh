#!/usr/bin/env bash
# Somebody who has played for years looks at all there is, again and again, and the game stays as light as it was. Takes the
# client and a free folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start
as_pilot "$folder/one" > "$folder/account"
echo 'veteran 1001' >&3

# What he touches one after the other, and by what he leaves it again.
road='Row/Store
Row/Barrack
Cells/Cell/Card|escape
Row/Talents
Row/Clan
Row/Play
Row/Profile|escape
Row/Tasks|escape
Row/Cups|UICupControl/Page/Head/Close
Row/Leaders|escape
Row/Chat|escape
DuelsCard
Home
SurvivalCard
Home
CampaignButton
Home'
{
    now=0
    echo '0 wait DailyGiftDialog/Close'
    for walk in 1 2 3 4 5 6; do
        while IFS='|' read -r at way; do
            now=$((now + 2))
            echo "$now reach $at"
            echo "$now touch $at"
            [ "$walk" != 1 ] || echo "$now.9 picture ${at//\//-}"
            case $way in
                '') ;;
                escape) echo "$now.95 key escape" ;;
                *) echo "$now.95 touch $way" ;;
            esac
        done <<< "$road"
        echo "$((now + 1)) weigh"
    done
} > "$folder/script"
play walk "$folder/script" --size 540x960
cat "$folder/walk.out"
exit $((failures > 0))
