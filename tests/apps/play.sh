# For tests that play the client by touches, against the server of with_server.sh.
source tests/apps/with_server.sh
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder
# The graphics driver keeps some memory for good.
export ASAN_OPTIONS=detect_leaks=0

# A player's first survival run explains boosters, and waits.
boosterHint='10.1 wait Lock/Redirect
13.9 touch Lock/Redirect'

# A whole squad takes its places, until 5.3.
squad='1.1 drag Knight to 620 1340
1.7 drag Axeman to 806 1200
2.3 drag Rogue to 434 1340
2.9 drag Healer to 700 800
3.5 drag Archer to 341 977
4.1 drag Fire_Mage to 900 977
4.7 drag Frost_Mage to 434 710
5.3 drag Arbalester to 806 710'

# Where somebody looks who has seen all there is, one thing after the other, and by what he leaves it again. The back key waits for
# what is named before it.
road='Row/Store
Row/Barrack
Cells/Cell/Card|escape
Row/Talents
Row/Clan
Own/Info|escape
Row/Play
Row/Profile
Items/Talents
Items/Cups|escape
Row/Tasks
Items/Gifts|escape
Row/Cups|UICupControl/Page/Head/Close
Row/Leaders
Items/Power
Items/Clans|escape
Row/Chat
Three/Items/OurClan
Three/Items/Conversations|escape
DuelsCard
Duels/Gains/Pass|escape
Duels/List|escape
Head/Back
SurvivalCard
Head/Back
CampaignButton
Tower '$(grep -c '"level": "tower' assets/server/campaign.json)'|Pause escape
Campaign/Close'
# walk SECOND [pictures] : a script's lines for this way, which begins then.
walk() {
    local now=$1 at way
    while IFS='|' read -r at way; do
        # What he hasn't seen yet may open by itself.
        echo "$now reach $at"
        echo "$now.5 reach $at"
        echo "$now.5 touch $at"
        [ $# = 1 ] || echo "$now.9 picture ${at//[ \/]/-}"
        case $way in
            '') ;;
            *escape)
                [ "$way" = escape ] || echo "$now.9 wait ${way% escape}"
                echo "$now.95 key escape"
                ;;
            *) echo "$now.95 touch $way" ;;
        esac
        now=$((now + 2))
    done <<< "$road"
}

# Whose turn it is. Each player has a home of his own.
player=one

# run NAME SCRIPT OPTION... : plays a script, whose pictures and words lie in the folder. With as=exec it takes the
# shell's place.
run() {
    mkdir -p "$folder/$player"
    ${as-} "$client" --server "localhost:$port" --home "$folder/$player" --out "$folder" --script "${@:2}" \
        > "$folder/$1.out" 2> "$folder/$1.err"
}
# Under the sanitizers a script ends after its first minute, and the test with it.
minute=()
if grep -q __asan_init "$client"; then minute=(--until 60); fi
# taken NAME PROCESS... : one of these clients has taken that picture.
taken() {
    until [ -s "$folder/$1.png" ]; do
        kill -0 "${@:2}" 2>/dev/null || break
        sleep 0.05
    done
    [ -s "$folder/$1.png" ] || fail "$1 is never seen: $(cat "$folder"/*.err)"
}
# finished NAME : what comes next needs all of it.
finished() { if grep -q "wasn't played to its end" "$folder/$1.err"; then exit $((failures > 0)); fi; }
# play NAME SCRIPT OPTION... : it comes to its end, and nothing is logged as an error.
play() {
    local ended=0
    run "$@" "${minute[@]}" || ended=$?
    ! grep -v '^info' "$folder/$1.err" >&2 && [ "$ended" = 0 ] || fail "$1 failed, with exit code $ended"
    finished "$1"
}

# paid PRODUCT : once, and its buyer has it.
paid() {
    ask_shop
    [ "$(grep -c "$1.*confirmed" "$folder/shop.out")" = 1 ] || fail "$1 isn't paid once: $(cat "$folder/shop.out")"
}
