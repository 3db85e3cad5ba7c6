#!/usr/bin/env bash
# Replaces kept pictures of scenes and battles by new ones that differ: all, or those of the tests whose names
# contain a word. Look at them before you commit them.
set -euo pipefail
cd "$(dirname "$0")/.."

ZELVAN_KEEP_PICTURES=1 ctest --preset release -L pictures ${1:+-R "$1"}
git status --short tests/pictures
