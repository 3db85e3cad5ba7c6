#!/usr/bin/env bash
# Every program answers --help. Arguments: the battle program, whose folder has all the others, and a scratch folder.
set -euo pipefail
failures=0

for program in battle campaign client gallery matrix pilot server shop translator watch; do
    code=0
    help=$("$(dirname "$1")/$program" --help 2>&1 < /dev/null) || code=$?
    [[ $code = 0 && $help == "Usage: $program"* ]] && continue
    echo "$program --help ends with $code and prints: $help" >&2
    failures=$((failures + 1))
done

exit $((failures > 0))
