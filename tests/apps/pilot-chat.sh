#!/usr/bin/env bash
# Two players chat in the public channel and in a conversation. The server enforces the rules of the chat, and keeps the
# messages when it is killed. Arguments: the pilot, with the server in its folder, and a scratch folder.
set -euo pipefail
pilot=$1
source "$(dirname "$0")/with_server.sh"

# fly NAME PLAYER CODE: runs the script from standard input for PLAYER, and checks the pilot's exit code.
fly() {
    local code=0
    mkdir -p "$folder/$2"
    cat > "$folder/$1.script"
    "$pilot" --server "localhost:$port" --home "$folder/$2" "$folder/$1.script" > "$folder/$1.out" 2> "$folder/$1.err" || code=$?
    [ "$code" = "$3" ] || fail "$1 ends with $code: $(tail -n 3 "$folder/$1.out" "$folder/$1.err" | cut -c1-300)"
}
# said NAME TEXT...: checks that the pilot's output contains each TEXT.
said() {
    local file=$1.out text
    shift
    for text in "$@"; do grep -qF -- "$text" "$folder/$file" || fail "$file lacks: $text in $(cat "$folder/$file")"; done
}

start noon
fly ann ann 0 <<< "login"
fly bob bob 0 << 'END'
login
open m
say "Hello 🙋🏽‍♀️ everybody"
say "<b>Bob</b>"
rows
open 1001
say "Are you there?"
rows
END
said bob "Player1002: Hello <sprite" "and Player1002: <<size=0> </size>b>" "row day Today" "Are you there? sent"

kill -9 "$pid"
wait "$pid" 2>/dev/null || true
start
fly ann2 ann 0 << 'END'
login
open m
rows
open 1002
rows
say "Yes"
{"cmd":"BanlistAdd","profile":"1002"}
END
said ann2 "Player1002: Hello" "channel p_1001_1002, 1 unread" "Player1002: Are you there?"
fly bob2 bob 1 << 'END'
login
open 1001
rows
say "Why?"
{"cmd":"Channel","id":"c_1","action":"Send","message":"x"}
{"cmd":"Channel","id":"p_1001_1003","action":"LoadMore","messageId":0}
{"cmd":"Channel","id":"m","action":"Remove","messageId":1}
{"cmd":"BanUserChat","type":1,"idProfile":"1001","idMessage":"4"}
{"cmd":"ChannelMarkAsRead","id":"p_1001_1003","lastRead":9}
END
said bob2 "Are you there? read" "Player1001: Yes" "say: refused"
[ "$(grep -c "refused" "$folder/bob2.out")" = 6 ] || fail "The server has allowed too much: $(cat "$folder/bob2.out")"

# A new member can read the clan's channel immediately. At the next log-in the founder gets the number of new messages.
veteran "$folder/cid"
veteran "$folder/dan"
found_clan "$folder/cid"
clan=$(as_pilot "$folder/dan" '{"cmd":"ClanGetOpen"}' | sed -n 's/.*"id":"\([0-9]*\)","name":"Night Watch".*/\1/p')
fly dan dan 0 << END
login
{"cmd":"ClanJoin","id":"$clan"}
open clan
say "Hello clan"
rows
END
said dan "has joined the clan" "Hello clan"
fly cid cid 0 << 'END'
login
open clan
rows
END
said cid "channel c_$clan, 2 unread" "Hello clan"
exit $((failures > 0))
