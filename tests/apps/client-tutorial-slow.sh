#!/usr/bin/env bash
# The same over a phone's line: each answer takes 600 milliseconds.
LATE=600 exec "$(dirname "$0")/client-tutorial.sh" "$@"
