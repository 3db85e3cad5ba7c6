#!/usr/bin/env bash
# Compiles each file alone, as the preset "daily" does, because in a batch each file also sees the includes of
# the others. Nothing is optimised or kept. Needs the release build for its precompiled headers.
set -euo pipefail
source "$(dirname "$0")/build.sh"

echo "Compiling each file alone"
quietly cmake --preset daily
cd build
# Makes a command for each file. g++ 12 crashes with -fpch-deps unless it writes dependencies: they go to /dev/null.
sed -n 's/^  "command": "\(.*\)",$/\1 -fsyntax-only -MD -MF \/dev\/null/p' daily/compile_commands.json |
    sed 's/\\\(.\)/\1/g; s/build\/daily\/\(CMakeFiles\|assets\/code\)/build\/\1/g; /cmake_pch.hxx.cxx /d' |
    quietly xargs -d '\n' -P "$(nproc)" -n 1 bash -c
