#!/usr/bin/env bash
# Compiles each file alone, as the build for daily work does: where several are compiled as one, each sees what the others
# include. Nothing is optimised or kept. Expects the release build, whose precompiled headers serve here, too.
set -euo pipefail
source "$(dirname "$0")/build.sh"

echo "Compiling each file alone"
quietly cmake --preset daily
cd build
# A line for each. g++ wants to tell somebody what a precompiled header was made of.
sed -n 's/^  "command": "\(.*\)",$/\1 -fsyntax-only -MD -MF \/dev\/null/p' daily/compile_commands.json |
    sed 's/\\\(.\)/\1/g; s/build\/daily\/\(CMakeFiles\|assets\/code\)/build\/\1/g; /cmake_pch.hxx.cxx /d' |
    quietly xargs -d '\n' -P "$(nproc)" -n 1 bash -c
