# Functions for tests that tap through the client, with the server of with_server.sh.
source tests/apps/with_server.sh
export SDL_VIDEODRIVER=offscreen XDG_RUNTIME_DIR=$folder
# Leaks aren't reported, because the graphics driver never frees some of its memory.
export ASAN_OPTIONS=detect_leaks=0

# In a player's first survival run, the hint about boosters pauses the battle until it is tapped.
boosterHint='10.1 wait Lock/Redirect
13.9 touch Lock/Redirect'

# Places a whole squad, which takes until second 5.3 of the script.
squad='1.1 drag Knight to 620 1340
1.7 drag Axeman to 806 1200
2.3 drag Rogue to 434 1340
2.9 drag Archer to 341 977
3.5 drag Fire_Mage to 900 977
4.1 drag Frost_Mage to 434 710
4.7 drag Arbalester to 806 710
5.3 drag Healer to 700 800'

# The pages that a player with everything unlocked opens one after the other: the object to tap, and after "|" how to
# leave the page. "NAME escape" waits for the object NAME before it presses the back key.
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
# walk SECOND [pictures]: prints the lines of a script that opens the pages of "road", beginning at SECOND.
walk() {
    local now=$1 at way
    while IFS='|' read -r at way; do
        # Waits twice, because a window about something new may open by itself.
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

# run() starts the client of this player. Each player has a home folder.
player=one

# run NAME SCRIPT OPTION...: plays a script in the client. Pictures, output and log are written to the folder. With
# as=exec the client replaces the shell, so that $! is its process id.
run() {
    mkdir -p "$folder/$player"
    ${as-} "$client" --server "localhost:$port" --home "$folder/$player" --out "$folder" --script "${@:2}" \
        > "$folder/$1.out" 2> "$folder/$1.err"
}
# With sanitizers only the first minute of a script is played, and the test ends after it.
minute=()
if grep -q __asan_init "$client"; then minute=(--until 60); fi
# taken NAME PROCESS...: waits until one of these clients has taken the picture NAME.
taken() {
    until [ -s "$folder/$1.png" ]; do
        kill -0 "${@:2}" 2>/dev/null || break
        sleep 0.05
    done
    [ -s "$folder/$1.png" ] || fail "The picture $1 was never taken: $(cat "$folder"/*.err)"
}
# finished NAME: ends the test if the script was cut short, because the rest of the test depends on all of it.
finished() { if grep -q "wasn't played to its end" "$folder/$1.err"; then exit $((failures > 0)); fi; }
# play NAME SCRIPT OPTION...: plays a script to its end, and checks that no error is logged.
play() {
    local ended=0
    run "$@" "${minute[@]}" || ended=$?
    ! grep -v '^info' "$folder/$1.err" >&2 && [ "$ended" = 0 ] || fail "$1 failed, with exit code $ended"
    finished "$1"
}

# paid PRODUCT: checks that the shop was paid for the product once, and that the delivery was confirmed.
paid() {
    ask_shop
    [ "$(grep -c "$1.*confirmed" "$folder/shop.out")" = 1 ] || fail "$1 wasn't paid and confirmed exactly once: $(cat "$folder/shop.out")"
}
