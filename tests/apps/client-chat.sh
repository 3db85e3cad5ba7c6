#!/usr/bin/env bash
# Two players chat in the public channel and in a conversation, where the sender sees when a message has been read.
# Arguments: the client, with the pilot program in its folder, and a scratch folder.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon
# Fills the public channel with messages from a whole month, of every kind that the chat can show.
echo "chatter m 600" >&3
for player in one two; do veteran; done
found_clan "$folder/one"

# Player one starts a conversation, so that player two finds it in the list.
printf 'login\nopen 1002\nsay "Psst"\n' |
    "$(dirname "$client")/pilot" --server "localhost:$port" --home "$folder/one" > "$folder/pilot.out" 2> "$folder/pilot.err" ||
    fail "The pilot fails: $(cat "$folder/pilot.out")"

cat > "$folder/one.script" << 'END'
0 reach ChatControl/Page/Writing/Bar
0.5 touch Bar
0.7 type Hello from one
0.9 touch Send
1.5 see Hello from two
1.7 picture one-main
1.8 touch Conversations
2.6 touch Player1002
3.4 see Who is it?
3.8 touch Bar
4 type It's me
4.2 touch Send
4.4 see It's me
7 picture one-ticks
7.1 touch Partner
7.8 touch Content/Invite
8.6 picture one-invites
8.7 touch Invite
9.6 picture one-invited
9.7 touch ChatControl/Page/Head/Close
# Player two has joined the clan, and writes in its channel.
10.4 reach Own/Chat
10.5 see Members 2/
10.6 touch Own/Chat
10.8 see I have come
12 picture one-clan
12.1 touch ChatControl/Page/Head/Close
# A tapped push message opens the chat again.
13 push newPrivateMessage tapped
13.1 wait ChatControl/Page/Writing/Bar
14 picture one-pushed
END
cat > "$folder/two.script" << 'END'
0 reach CampaignButton
0.2 picture two-badge
0.3 reach ChatControl/Page/Writing/Bar
0.4 see Psst
0.8 touch Return
1.6 touch Everybody
2.4 see Hello from one
2.6 touch Bar
2.8 type Hello from two
3 touch Send
4 touch Conversations
4.8 touch Player1001
5.6 touch Bar
5.8 type Who is it?
6 touch Send
6.4 see It's me
7.4 picture two-private
# Player two accepts the invitation, and writes in the clan's channel.
7.5 see Come and fight with us!
# The first tap outside the input field only ends the input, so the button needs a second one.
7.8 touch 600 1700
8.2 touch JoinButton
9 reach Own/Chat
9.1 touch Own/Chat
9.2 wait ChatControl/Page/Writing/Bar
9.7 touch Bar
9.9 type I have come
10.1 touch Send
10.3 see I have come
11 picture two-clan
END
games=()
for player in one two; do
    as=exec run "$player" "$folder/$player.script" &
    games+=($!)
done
for game in "${games[@]}"; do wait "$game" || fail "A script wasn't played to its end: $(cat "$folder"/{one,two}.err)"; done

# The long list scrolls up to its first message, or as far as a busy machine has loaded it, and back. While a finger
# rests on a row, the row stays in its place although others write.
player=three
veteran
fling() {
    local i
    for i in $(seq "$1" "$2"); do echo "$i drag 600 $3 to 600 $4 in 0.05"; done
}
cat > "$folder/long.script" << END
0 reach ChatControl/Page/Writing/Bar
0.1 see Today
1 steady Main/List
$(fling 2 4 1500 500)
6 touch 600 1000 for 1.5
$(fling 8 54 1500 500)
57 picture long-first
$(fling 58 58 500 1500)
59.5 touch ToNewest
61 picture long unlike long-first
END
for i in {1..8}; do sleep 1 && echo "chatter m 3" >&3; done &
writer=$!
play long "$folder/long.script"
wait "$writer"
exit $((failures > 0))
