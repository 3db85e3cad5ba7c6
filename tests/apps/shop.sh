#!/usr/bin/env bash
# Payments are delivered exactly once, even if a program is killed in between, which happens ROUNDS times. SEED selects
# the programs and the moments. Arguments: the shop, with server and pilot in its folder, and a scratch folder.
set -euo pipefail
pilot=$(dirname "$1")/pilot
source "$(dirname "$0")/with_server.sh"
gems100=com.velmora.zelvan.gems100

# fly NAME LINE...: runs these lines in the pilot, which replaces the shell. Its output is written to NAME.out.
fly() {
    local name=$1
    shift
    printf '%s\n' "$@" > "$folder/$name.script"
    exec "$pilot" --server "localhost:$port" --shop "localhost:$shop_port" --home "$folder/home" "$folder/$name.script" \
        > "$folder/$name.out" 2>> "$folder/pilot.err"
}
# press ORDER: presses the button on a payment page, and prints the reply.
press() {
    exec 5<> "/dev/tcp/127.0.0.1/$shop_port"
    printf 'POST /page HTTP/1.1\r\nHost: shop\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: %s\r\nConnection: close\r\n\r\n%s' \
        ${#1} "$1" >&5
    cat <&5
    exec 5>&-
}
# even MOMENT: checks that the player has the gems of a new account and all paid ones, and that each payment is
# confirmed. All lines of both logs must begin with their time.
even() {
    local had paid open
    # On a busy machine the payments can take longer to be confirmed.
    for _ in $(seq 10); do
        (fly after login "wait 2.5") || fail "$1: the pilot fails: $(tail -2 "$folder/after.out")"
        (fly end login) || true
        had=$(sed -n 's/^account .* \([0-9]*\) gems, .*/\1/p' "$folder/end.out")
        ask_shop
        paid=$(grep -c "for $gems100" "$folder/shop.out" || true)
        open=$(grep -vc ", confirmed" "$folder/shop.out" || true)
        [ "$had" != $((new + 100 * paid)) ] || [ "$open" != 0 ] || break
    done
    [ "$had" = $((new + 100 * paid)) ] || fail "$1: $had gems, but $paid payments"
    [ "$open" = 0 ] || fail "$1: $open payments aren't confirmed"
    ! grep -vE "^[0-9]{4}-[0-9]{2}-[0-9]{2}T[0-9]{2}:[0-9]{2}:[0-9]{2}Z (info|warning|error): " "$folder/server.err" "$folder/shop.err" ||
        fail "$1: a line of the log has no time"
}

mkdir -p "$folder/home"
open_shop
start noon
(fly first login "buy $gems100") || fail "Nothing can be bought: $(cat "$folder/first.out")"
new=$(sed -n 's/^account .* \([0-9]*\) gems, .*/\1/p' "$folder/first.out")
grep -q "bought $gems100, $((new + 100)) gems" "$folder/first.out" || fail "The gems don't come: $(cat "$folder/first.out")"
grep -q "1001 gets 100 gems: payment 1, " "$folder/server.err" || fail "The server tells of no payment"

# A payment page can still be paid after the client has ended, but only once, however often its button is pressed.
(fly web login "{\"cmd\":\"UMoneyInitPayment\",\"item\":\"$gems100\",\"desc\":\"\"}") || fail "There is no page: $(cat "$folder/web.out")"
order=$(sed -n 's/.*"purl":"[^"?]*?\([^"]*\)".*/\1/p' "$folder/web.out")\&pay=1
for time in 1 2; do
    [[ $(press "$order") == *Paid* ]] || fail "The page doesn't say that it is paid, $time"
done
# Nobody can write into the logs by an invented account.
press "account=1002%0Ainfo:+1001+gets+5+gems&product=com.velmora.zelvan.gems500&order=forged&pay=1" > "$folder/forged.out"
grep -q "1002?info??1001?gets?5?gems paid 3.99 EUR" "$folder/shop.err" || fail "The shop logs an account as it is"
even "The web"

RANDOM=${SEED:-1}
for round in $(seq "${ROUNDS:-10}"); do
    (fly round login "buy $gems100") &
    flying=$!
    sleep "$((RANDOM % 2)).$((RANDOM % 10))"
    case $((RANDOM % 3)) in
        0) kill -9 "$flying" 2>/dev/null || true ;;
        1) kill -9 "$pid" && { wait "$pid" 2>/dev/null || true; } && start ;;
        2) kill -9 "$shop_pid" && { wait "$shop_pid" 2>/dev/null || true; } && open_shop ;;
    esac
    wait "$flying" 2>/dev/null || true
    even "Round $round"
done

# When server and shop have been stopped, all data is in two files, which can be copied. They go on when nothing reads
# their log any more (PIPE), but not when their terminal is closed (HUP) unless this test runs under nohup.
for signal in PIPE HUP TERM; do kill -$signal "$pid" "$shop_pid" 2>/dev/null || true; done
wait "$pid" "$shop_pid" || fail "Server or shop ended with an error"
grep -q "Ended by signal" "$folder/server.err" || fail "The log doesn't tell why the server has ended"
for file in data shop.db; do
    [ "$(echo "$folder/$file"*)" = "$folder/$file" ] || fail "There is another file beside $file"
done
# Orders may come through a pipe that each program closes again.
rm "$folder/orders"
mkfifo "$folder/orders"
echo "give 1001 gold 1" > "$folder/orders" &
start
open_shop
even "A stop"
given 1001 gold 2 3> "$folder/orders"

exit "$failures"
