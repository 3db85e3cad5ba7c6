#!/usr/bin/env bash
# Settings are kept for the next start, separately in each home folder. Arguments: the gallery and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
source tests/apps/show.sh

cat > "$folder/choose" << 'END'
0.3 picture first
0.4 touch Music/Switch
0.5 touch Damage/Switch
0.6 touch Faster
1.0 touch Freeze
1.2 picture frozen
2.3 picture later
END
sed 's/Faster/Fast/' "$folder/choose" > "$folder/back"
run assets/gallery/settings.json --script "$folder/choose" --size 270x480 --safe 12:8 --home "$folder/home"
mv "$folder/first.png" "$folder/fresh.png"
cmp -s "$folder/frozen.png" "$folder/later.png" && fail "The timers stop when the game's time is stopped"
run assets/gallery/settings.json --script "$folder/back" --size 270x480 --safe 12:8 --home "$folder/home"
cmp -s "$folder/fresh.png" "$folder/first.png" && fail "The settings are forgotten"
for home in "$folder/home" "$folder/other"; do
    run assets/gallery/settings.json --script "$folder/choose" --size 270x480 --safe 12:8 --home "$home"
    cmp "$folder/fresh.png" "$folder/first.png" || fail "The settings in $home are different"
done

exit $((failures > 0))
