#!/usr/bin/env bash
# Checks that battles still have the results in battles.txt. Arguments: the program and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
battle=$1 folder=$2
mkdir -p "$folder"
kept=tests/battle/data/battles.txt now=$folder/battles.txt

squad="Knight:0:2,Archer:-2:0,Healer:2:0,Axeman:2:2,Fire_Mage:-1:-3,Rogue:-2:2"
# fight LEVEL OPTION... : prints the hash of the battle's last state.
fight() {
    "$battle" "${levels:-assets/levels}/$1.json" "${@:2}" --auto | sed -E "s/.*\"hash\":\"([0-9a-f]+)\".*/$1 \1/"
}
# The same duel between players who have talents.
talents='"HeroesDPS":10,"HeroesHealth":10,"HeroesArmor":10,"PassiveCritChance":20,"PassiveResurrectionChance":50'
talents+=',"PassiveFreeAbilityChance":20,"ResettableAbilitiesPower":20,"ResettableCritPower":20'
sed "1s/{/{\"gameData1\":{$talents},\"gameData2\":{$talents},/" assets/levels/duel.json > "$folder/talents.json"
{
    grep -o '"leastVersion": "[0-9.]*"' assets/server/account.json
    fight duel
    levels=$folder fight talents
    for level in forest1 swamp snow lava kelgon survival; do fight $level --squad "$squad" --level 9; done
    # Fights of every kind of unit.
    "$(dirname "$battle")/matrix"
} > "$now"
diff "$kept" "$now" && exit
echo "Battles have changed. If that is intended, players need a new client version: raise both numbers in" \
    "assets/server/account.json, and copy $now to $kept." >&2
exit 1
