#!/usr/bin/env bash
# The tutorial reaches its end without skipping a step, even if the player taps everywhere, or the client is killed
# after each step. Arguments: the client and a scratch folder. SEED in the environment selects other random taps.
set -euo pipefail
cd "$(dirname "$0")/../.."
client=$1
source tests/apps/play.sh
start noon

# led ACTION: checks that during ACTION the server was told of each tutorial step, once and in order.
led() {
    local steps
    steps=$(sed -n "s/.* Tutorial //p" "$folder/server.err" | tail -n "+$((heard + 1))" | xargs)
    [ "$steps" = "1 3 4 5 6 7 8 9 10 11" ] || fail "$1: the server was told of the steps $steps"
    heard=$((heard + $(wc -w <<< "$steps")))
}
heard=0

# More than a thousand random taps, until the button Campaign/Coins appears, which is after the tutorial.
cat > "$folder/script" << END
0 seed ${SEED:-1}
0.1 follow Campaign/Coins astray 0.2
1 touch 620 1100
END
play astray "$folder/script"
led "Touching everything"

# The client is killed as soon as the server has heard of a step, and started again.
player=two
echo "0 follow Nothing" > "$folder/script"
for step in 1 3 4 5 6 7 8 9 10 11; do
    as=exec run "step$step" "$folder/script" &
    game=$!
    for _ in $(seq 6000); do
        ! grep -q " info: 1002 Tutorial $step$" "$folder/server.err" || break
        kill -0 "$game" 2>/dev/null || break
        sleep 0.01
    done
    kill -KILL "$game" 2>/dev/null || fail "Step $step is never reached: $(tail -1 "$folder/step$step.err")"
    wait "$game" 2>/dev/null || true
    ! grep -v '^info' "$folder/step$step.err" >&2 || fail "The client logged an error before step $step"
done
led "Starting again"

exit $((failures > 0))
