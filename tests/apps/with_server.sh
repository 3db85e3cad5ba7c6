# For tests of programs that play against the game server. It lies beside the program, which comes first, and works in the
# free folder that comes second. It takes orders through descriptor 3, and ends with the test.
server=$(dirname "$1")/server folder=$2
rm -rf "$folder"
mkdir -p "$folder"
mkfifo "$folder/orders"
exec 3<> "$folder/orders"
failures=0

fail() {
    echo "$*" >&2
    failures=$((failures + 1))
}

# Takes a free port at first, and the same one again.
start() {
    : > "$folder/server.err"
    "$server" --port "${port:-0}" --data "$folder/data" < "$folder/orders" >> "$folder/server.out" 2> "$folder/server.err" &
    pid=$!
    for _ in $(seq 200); do
        port=$(sed -n 's/.*Listening on port //p' "$folder/server.err")
        [ -n "$port" ] && return
        sleep 0.05
    done
    echo "The server doesn't start" >&2
    exit 1
}
trap 'kill "$pid" 2>/dev/null || true' EXIT

# agreed NAME : the server has fought every battle of NAME.out again, to the same end.
agreed() {
    local hashes hash
    hashes=$(grep -oE 'hash[": ]+[0-9a-f]{16}' "$folder/$1.out" | grep -oE '[0-9a-f]{16}$') || fail "$1 tells of no battle"
    for hash in $hashes; do
        grep -q "hash $hash" "$folder/server.err" || fail "The server has seen another battle than $1: $hash"
    done
}
