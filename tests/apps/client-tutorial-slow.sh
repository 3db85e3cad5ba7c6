#!/usr/bin/env bash
# The same test as client-tutorial.sh, but each reply is delayed by 600 ms, as on a slow mobile connection.
LATE=600 exec "$(dirname "$0")/client-tutorial.sh" "$@"
