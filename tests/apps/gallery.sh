#!/usr/bin/env bash
# The gallery's errors for invalid arguments, scenes and scripts. Arguments: the gallery and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
source tests/apps/show.sh

# refuse TEXT ARGUMENT...: checks that the call ends with status 2 and prints a single line that contains TEXT.
refuse() {
    local text=$1 status=0
    shift
    "$gallery" --out "$folder" "$@" > "$folder/out" 2> "$folder/error" || status=$?
    sed -i '/^info/d' "$folder/error"
    [ $status -eq 2 ] && [ "$(wc -l < "$folder/error")" -eq 1 ] && grep -qF -- "$text" "$folder/error" && [ ! -s "$folder/out" ] ||
        fail "gallery $* ended with $status and said: $(cat "$folder/error" "$folder/out")"
}

scene=assets/gallery/list.json
echo '{ "children": { "A": { "Image": { "sprit": "x" } } } }' > "$folder/wrong.json"
echo '{ "children": ' > "$folder/cut.json"
echo '{ "Material": { "shader": "UI" } }' > "$folder/asset.json"
echo '{ "account": { "gold": 5 }, "children": {} }' > "$folder/astray.json"
echo '1 jump Row 1' > "$folder/jump"
echo '0 touch Nobody' > "$folder/nobody"
printf '1 touch List\n1 expect PointerClick Nobody\n' > "$folder/vain"
printf '1 picture a\n2 picture b unlike a\n' > "$folder/same"
printf '1 key a\n0.5 key b\n' > "$folder/order"
echo '1 picture ../up' > "$folder/up"

refuse '/wrong.json:1: unknown field of Image "sprit"; did you mean "sprite"?' "$folder/wrong.json"
refuse 'has no "gold"'      "$folder/astray.json"
refuse "cut.json:2"         "$folder/cut.json"
refuse "holds no scene"     "$folder/asset.json"
refuse "nowhere.json"       nowhere.json
refuse "Can't read"         "$folder"
refuse "WIDTHxHEIGHT"       $scene --size 5x
refuse "WIDTHxHEIGHT"       $scene --size 0x10
refuse "TOP:BOTTOM"         $scene --safe 5
refuse "nothing to be seen" $scene --size 90x100 --safe 50:50
refuse "needs a value"      $scene --script
refuse "--sript"            $scene --sript x
refuse "jump:1:"            $scene --script "$folder/jump"
refuse "nobody:1: There is no" $scene --script "$folder/nobody"
refuse "order:2:"           $scene --script "$folder/order"
refuse "vain:2:"            $scene --script "$folder/vain"
refuse "same:2:"            $scene --script "$folder/same"
refuse "is no name"         $scene --script "$folder/up"

[ $failures -eq 0 ]
