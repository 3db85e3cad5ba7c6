#!/usr/bin/env bash
# The gallery: every scene drawn without a display, a list under a finger, the measure, and its answers to wrong calls.
# Takes the program and a free folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
gallery=$1 folder=$2
rm -rf "$folder"
mkdir -p "$folder"
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder
failures=0

fail() {
    echo "$*" >&2
    failures=$((failures + 1))
}

# run ARGUMENT... : the call succeeds, and nothing on its way is logged as an error.
run() {
    # The graphics driver keeps some memory for good.
    ASAN_OPTIONS=detect_leaks=0 "$gallery" "$@" --out "$folder" > "$folder/out" 2> "$folder/error" &&
        ! grep -v '^info' "$folder/error" >&2 || fail "gallery $* failed"
}

# How long a frame takes says nothing under the sanitizers.
limit=8
if grep -q __asan_init "$gallery"; then limit=1000; fi

for scene in assets/gallery/*.json; do
    name=$(basename "$scene" .json)
    run "$scene" --size 270x480
    # One without content is far smaller.
    [ "$(stat -c %s "$folder/$name.png")" -gt 20000 ] || fail "$name.png is nearly empty"
    run "$scene" --bench
    read -r milliseconds calls vertices < <(sed 's/.*milliseconds":\([^,]*\).*drawCalls":\([^,]*\).*vertices":\([^}]*\).*/\1 \2 \3/' "$folder/out")
    awk "BEGIN { exit !($milliseconds < $limit && $calls > 0 && $calls < 100) }" || fail "$name is slow: $(cat "$folder/out")"
    case $name in
        field | effects | camera | crowd | figures | motion | timeline | arrangement | battle | tips | settings | loading | levelup* | update | options-leaving) ;;
        *) [ "$vertices" -eq 0 ] || fail "$name is built again though nothing moves" ;;
    esac
done

cat > "$folder/script" << 'END'
0.1 touch Row 3
0.3 drag 620 600 to 620 1800 in 0.2    # the list glides on
0.4 picture dragged
2.5 touch Row 3 for 0.1                # far above the view by now
2.7 picture end
2.8 drag 620 600 to 620 900 in 0.1
END
run assets/gallery/list.json --script "$folder/script"
# Which of the later rows are hit depends on how the list glides.
sed 's/^[^ ]* //; s/Row [0-9][0-9]$/Row/; /Potential/d' "$folder/trace.txt" > "$folder/trace"
diff - "$folder/trace" << 'END' || fail "The list was told something else"
PointerDown Canvas/List/View/Rows/Row 3
PointerClick Canvas/List/View/Rows/Row 3
PointerDown Canvas/List/View/Rows/Row
BeginDrag Canvas/List
Drag Canvas/List
EndDrag Canvas/List
PointerDown Canvas/List/View/Rows/Row
BeginDrag Canvas/List
Drag Canvas/List
EndDrag Canvas/List
END

cat > "$folder/script" << 'END'
0.2 touch Light       # darkens all but the target
0.8 touch Say         # reaches nobody
0.9 touch Target
1.8 touch BottomRight
2.4 touch Kick
3.0 key escape        # closes the question alone
3.6 touch Say
END
run assets/gallery/hints.json --script "$folder/script"
grep PointerClick "$folder/trace.txt" | sed 's/.*PointerClick //' > "$folder/trace"
diff - "$folder/trace" << 'END' || fail "The hints were told something else"
Canvas/Light
Stack/Back/LockCanvas/Lock
Stack/Back/LockCanvas/Lock/Redirect
Canvas/Target
Canvas/BottomRight
CustomHint/Frame/Inside/Content/Kick
Canvas/Say
END
cmp -s "$folder/dragged.png" "$folder/end.png" && fail "The list didn't glide on"

# What is animated looks different after a blow, and the blow is heard.
cat > "$folder/script" << 'END'
0.1 picture before
0.2 touch Attack
0.45 picture strike
2 touch Cast
2.5 picture cast
END
run assets/gallery/unit.json --script "$folder/script" --sound "$folder/unit.wav"
for name in strike cast; do
    cmp -s "$folder/before.png" "$folder/$name.png" && fail "The knight doesn't $name"
done
# Half a second of silence would leave only zeros behind the head.
[ "$(tail -c +45 "$folder/unit.wav" | tr -d '\0' | wc -c)" -gt 10000 ] || fail "Nothing is heard"

# The camera goes to its second place and comes back to the same rider.
cat > "$folder/script" << 'END'
0.1 picture near
0.2 touch Away
0.8 picture way
3 picture far
3.1 touch Back
6 picture end
END
run assets/gallery/camera.json --script "$folder/script"
cmp -s "$folder/way.png" "$folder/far.png" && fail "The camera doesn't glide"
cmp -s "$folder/near.png" "$folder/far.png" && fail "The camera stays"

# Every page of the shared look opens, and what is chosen there answers.
cat > "$folder/script" << 'END'
0.1 touch Tabs/Store
0.2 touch Offer/Buy
0.3 touch Tabs/Clan
0.4 touch Send
0.5 touch Tabs/Events
0.6 touch News/Go
0.7 touch Tabs/Heroes
0.8 touch Archer/Upgrade
1.3 touch UpgradePopup/Dialog/Close
1.9 touch Tabs/Battle
2 touch Head/Settings
2.5 picture off
2.6 touch Sounds/Switch
2.7 picture on
2.8 touch High
3.2 picture high
END
run assets/gallery/look.json --script "$folder/script" --size 270x480
cmp -s "$folder/off.png" "$folder/on.png" && fail "The toggle doesn't turn"
cmp -s "$folder/on.png" "$folder/high.png" && fail "The segments don't slide"

# Lists in each other take the drags along their own way, and what lies in them is clicked when nobody drags.
cat > "$folder/script" << 'END'
0.1 picture first
0.2 drag 900 1700 to 860 1700 in 0.1    # a flick turns a page
0.8 picture second
1 drag 300 1700 to 1100 1700 in 0.1
1.5 drag 300 1700 to 1100 1700 in 0.1   # round to the last one
2 touch Bold/View/Cards/Knight
2.3 drag 1000 1260 to 300 1290 in 0.2   # along a shelf
2.8 drag 600 800 to 620 1300 in 0.2     # across it
3.6 drag 600 150 to 600 700 in 0.3      # pulls the sheet up
4.6 touch Take
5 picture end
END
run assets/gallery/lists.json --script "$folder/script"
cmp -s "$folder/first.png" "$folder/second.png" && fail "The offers don't turn"
grep PointerClick "$folder/trace.txt" | sed 's/.*PointerClick //' | grep -v Offers > "$folder/trace"
diff - "$folder/trace" << 'END' || fail "The lists were told something else"
Canvas/Page/Shelves/View/Rows/Bold/View/Cards/Knight
Canvas/Page/Sheet/Content/Take
END

# A timeline that begins anew in the middle of its last run shows the same.
cat > "$folder/script" << 'END'
2.605 touch Again
2.905 picture fly
3.405 touch Again
3.705 picture again
6.105 picture end
END
run assets/gallery/timeline.json --script "$folder/script"
cmp "$folder/fly.png" "$folder/again.png" || fail "The timeline plays otherwise the second time"
cmp -s "$folder/again.png" "$folder/end.png" && fail "The timeline stands still"

cat > "$folder/script" << 'END'
0.5 picture typing
1 touch Spin
1 touch Hide
2.5 picture typed
2.6 touch Brake
2.6 touch Show
4 picture shown
END
run assets/gallery/motion.json --script "$folder/script"
cmp -s "$folder/typing.png" "$folder/typed.png" && fail "Nothing moves"

# Escape closes the top one of several dialogs alone, and the panel stands where the next one wants it.
cat > "$folder/script" << 'END'
0.1 touch Several
2.2 key escape
2.7 touch 5 5         # on the dark
3.2 picture end
END
run assets/gallery/dialogs.json --script "$folder/script" --size 270x480
sed -n 's/^[^ ]* //; s/ Stack.*//; /^[SH].*Begin\|^Focus\|^Asked/p' "$folder/trace.txt" | tail -n +12 > "$folder/trace"
diff - "$folder/trace" << 'END' || fail "The dialogs went another way"
ShowBegin
Asked AdjustResourcePanel Tutorial UnderLayer
FocusLost
FocusGained
HideBegin
Asked AdjustResourcePanel PopupWithPanel OverLayerAndDisable
FocusGained
Asked AdjustChestPanel PopupWithPanel
HideBegin
FocusGained
END

# What is chosen is there at the next start, and only for whoever chose it. Time goes on while the game stands still.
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
cmp -s "$folder/frozen.png" "$folder/later.png" && fail "The timers stand still with the game"
run assets/gallery/settings.json --script "$folder/back" --size 270x480 --safe 12:8 --home "$folder/home"
cmp -s "$folder/fresh.png" "$folder/first.png" && fail "The settings are forgotten"
for home in "$folder/home" "$folder/other"; do
    run assets/gallery/settings.json --script "$folder/choose" --size 270x480 --safe 12:8 --home "$home"
    cmp "$folder/fresh.png" "$folder/first.png" || fail "The settings of $home are others"
done

# Cards go to the field, heroes about it and back.
cat > "$folder/script" << 'END'
1.8 drag Knights to 500 1100 in 0.3
2.4 drag Archers to 800 900 in 0.3
3.2 picture placed
3.3 drag 500 1100 to 700 1250 in 0.3
4.2 picture moved
4.3 drag 700 1250 to 600 200 in 0.3
5.2 picture back
END
run assets/gallery/arrangement.json --script "$folder/script"
cmp -s "$folder/placed.png" "$folder/moved.png" && fail "The hero stays where he was"
cmp -s "$folder/moved.png" "$folder/back.png" && fail "The hero doesn't leave the field"

# A battle answers every tap: three frames later there is another picture than without it, and from the next frame on
# another sound.
fight() {
    printf '%s\n' "${@:2}" "2.55 picture $1" > "$folder/script"
    run battle --script "$folder/script" --sound "$folder/$1.wav" --size 360x640
}
answers() {
    cmp -s "$folder/$1.png" "$folder/$2.png" && fail "Nobody sees the $2"
    local byte
    byte=$(cmp "$folder/$1.wav" "$folder/$2.wav" | sed 's/.*byte \([0-9]*\),.*/\1/' || true)
    # Two channels of two bytes, 44100 times a second.
    [[ -n "$byte" && $((byte * 60 / 4 / 44100)) =~ ^15[01]$ ]] || fail "The $2 isn't heard in time: ${byte:-never}"
}
fight calm
fight miss "2.5 touch 200 1800"
fight cast "2.5 touch Fire_Mage_4/Fire_Mage_4"
fight before "1.5 touch Fire_Mage_4/Fire_Mage_4"
fight refusal "1.5 touch Fire_Mage_4/Fire_Mage_4" "2.5 touch Fire_Mage_4/Fire_Mage_4"
answers calm miss
answers calm cast
answers before refusal

# What lies over a crowded fight: the calls with it and without.
sed 's/"forest2"/"crowd"/' assets/gallery/battle.json > "$folder/full.json"
sed 's/^ *"Screen": .*/"Screen": { "rect": "fill", "active": false },/' "$folder/full.json" > "$folder/bare.json"
printf '%s\n' "2.5 key 1" "2.7 key 3" "2.9 key 5" "4 touch 200 1900" > "$folder/script"
count() {
    run "$folder/$1.json" --bench --script "$folder/script"
    calls=$(sed 's/.*drawCalls":\([^,]*\).*/\1/' "$folder/out")
}
count full
full=$calls
count bare
[ $((full - calls)) -gt 0 ] && [ $((full - calls)) -le 40 ] || fail "The displays take $((full - calls)) calls"

# refuse TEXT ARGUMENT... : the call ends with status 2 and a single line that holds the text.
refuse() {
    local text=$1 status=0
    shift
    ASAN_OPTIONS=detect_leaks=0 "$gallery" --out "$folder" "$@" > "$folder/out" 2> "$folder/error" || status=$?
    sed -i '/^info/d' "$folder/error"
    [ $status -eq 2 ] && [ "$(wc -l < "$folder/error")" -eq 1 ] && grep -qF -- "$text" "$folder/error" && [ ! -s "$folder/out" ] ||
        fail "gallery $* ended with $status and said: $(cat "$folder/error" "$folder/out")"
}

scene=assets/gallery/list.json
echo '{ "children": { "A": { "Image": { "sprit": "x" } } } }' > "$folder/wrong.json"
echo '{ "children": ' > "$folder/cut.json"
echo '{ "Material": { "shader": "UI" } }' > "$folder/asset.json"
echo '1 jump Row 1' > "$folder/jump"
echo '0 touch Nobody' > "$folder/nobody"
printf '1 key a\n0.5 key b\n' > "$folder/order"
echo '1 picture ../up' > "$folder/up"

refuse '/wrong.json:1: unknown field of Image "sprit"; did you mean "sprite"?' "$folder/wrong.json"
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
refuse "is no name"         $scene --script "$folder/up"

[ $failures -eq 0 ]
