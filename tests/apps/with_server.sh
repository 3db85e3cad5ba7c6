# Functions for tests of programs that need a game server. Arguments: the program, with the server in its folder, and a
# scratch folder. Descriptor 3 is the server's console. The server ends with the test.
server=$(dirname "$1")/server folder=$2
rm -rf "$folder"
mkdir -p "$folder"
mkfifo "$folder/orders"
exec 3<> "$folder/orders"
failures=0
# The client uses local time. In some time zones the server's noon is near midnight, and the day would end in a test.
export TZ=UTC

fail() {
    echo "$*" >&2
    failures=$((failures + 1))
}

# listening NAME: waits until the program that logs to NAME.err listens.
listening() {
    for _ in $(seq 1200); do
        ! grep -q "Listening on port" "$folder/$1.err" || return 0
        sleep 0.05
    done
    echo "The $1 doesn't start: $(cat "$folder/$1.err")" >&2
    exit 1
}

# hold_port: prints a free port, and reserves it until the test ends, even while no server listens on it. The socket
# that reserves it doesn't listen, so a server can.
hold_port() {
    perl -MIO::Socket::IP -e '
        my @settings = (Type => SOCK_STREAM, ReuseAddr => 1);
        my $held = IO::Socket::IP->new(@settings, LocalHost => "::", V6Only => 0) ||
            IO::Socket::IP->new(@settings, LocalHost => "0.0.0.0") or die "No port is free: $@";
        $| = 1;
        print $held->sockport;
        exit if fork;
        close STDOUT;
        close STDERR;
        sleep 1 while kill 0, $ARGV[0]' $$
}

# start [noon]: starts the server, always on the same port. With noon its clock begins on a Wednesday at noon, so that
# no day or week ends during the test. LATE=600 delays each reply by 600 ms, as on a slow mobile connection.
ahead=0
start() {
    # The hours until the next Wednesday noon. 1970 began on a Thursday.
    if [ "${1-}" = noon ]; then ahead=$(((6 * 24 + 12 + 168 - $(date +%s) / 3600 % 168) % 168)); fi
    port=${port:-$(hold_port)}
    : > "$folder/server.err"
    "$server" --port "$port" --data "$folder/data" --shop "$folder/shop.db" --ahead "$ahead" --late "${LATE-0}" < "$folder/orders" >> "$folder/server.out" 2> "$folder/server.err" &
    pid=$!
    listening server
}

# open_shop: starts the shop, always on the same port. Descriptor 4 is its console.
open_shop() {
    if [ ! -p "$folder/asked" ]; then
        mkfifo "$folder/asked"
        exec 4<> "$folder/asked"
    fi
    shop_port=${shop_port:-$(hold_port)}
    : > "$folder/shop.err"
    "$(dirname "$server")/shop" --port "$shop_port" --data "$folder/shop.db" < "$folder/asked" >> "$folder/shop.out" 2> "$folder/shop.err" &
    shop_pid=$!
    listening shop
}
# ask_shop: writes the shop's list of all payments to shop.out.
ask_shop() {
    : > "$folder/shop.out"
    echo list >&4
    for _ in $(seq 1200); do
        [ -s "$folder/shop.out" ] && return
        sleep 0.05
    done
    fail "The shop doesn't list its payments"
}
trap 'kill ${pid-} ${shop_pid-} 2>/dev/null || true' EXIT

# given ID THING...: gives something to a player from the server's console, and waits until it has arrived.
given() {
    echo "give $*" >&3
    for _ in $(seq 1200); do
        grep -q "^$1 has got ${*:2}" "$folder/server.out" && return
        sleep 0.05
    done
    fail "The server didn't give $*"
}

# as_pilot HOME LINE...: runs these lines in the pilot for the player of this home folder, and prints its output.
as_pilot() {
    mkdir -p "$1"
    printf '%s\n' login "${@:2}" |
        "$(dirname "$server")/pilot" --server "localhost:$port" --home "$1" 2>> "$folder/pilot.err" || cat "$folder/pilot.err" >&2
}

# veteran [HOME [LEVEL]]: creates a player with eight heroes and all modes, who has finished the tutorial and seen all
# hints. The home folder keeps the log-in.
veteran() {
    local home=${1-$folder/$player} id hero
    id=$(as_pilot "$home" '{"cmd":"KeyValue","type":"add","key":"Hints","value":262142}' | sed -n 's/^account \([0-9]*\) .*/\1/p')
    for hero in Knight Axeman Fire_Mage Archer Healer Rogue Frost_Mage Arbalester; do
        echo "give $id hero $hero 2" >&3
    done
    given "$id" level "${2-6}"
    given "$id" tutorial done
}

# found_clan [HOME]: founds a clan for this player, which gives the player a clan boss, too.
found_clan() {
    as_pilot "${1-$folder/$player}" '{"cmd":"ClanCreate","name":"Night Watch","emblem":"icon_tower","title":""}' > "$folder/founded"
    ! grep -q refused "$folder/founded" || fail "The clan wasn't founded: $(cat "$folder/founded")"
}

# agreed NAME: checks that the server has simulated every battle of NAME.out with the same result, and that the clients'
# reports contain the right numbers.
agreed() {
    local hashes hash
    hashes=$(grep -oE 'hash[": ]+[0-9a-f]{16}' "$folder/$1.out" | grep -oE '[0-9a-f]{16}$') || fail "$1 tells of no battle"
    for hash in $hashes; do
        grep -q "hash $hash" "$folder/server.err" || fail "The server has seen another battle than $1: $hash"
    done
    ! grep "version .* reports .* instead of" "$folder/server.err" >&2 || fail "A report of $1 differs"
}
