#!/usr/bin/env bash
# Runs the picture tests, and replaces the reference pictures that differ. An argument selects tests by name.
# Look at the new pictures before you commit them.
set -euo pipefail
cd "$(dirname "$0")/.."

ZELVAN_KEEP_PICTURES=1 ctest --preset release -L pictures ${1:+-R "$1"}
git status --short tests/pictures
