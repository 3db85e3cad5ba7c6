#!/usr/bin/env bash
# Takes over the pictures of scenes and battles that look otherwise than the kept ones: all, or those of the tests whose
# names hold a word. Look at them before they are committed.
set -euo pipefail
cd "$(dirname "$0")/.."

ZELVAN_KEEP_PICTURES=1 ctest --preset release -L pictures ${1:+-R "$1"}
git status --short tests/pictures
