#!/usr/bin/env bash
# Compiles each file alone, as the build for daily work does: where several are compiled as one, each sees what the others
# include. Nothing is precompiled, for the same reason, and nothing kept. Expects the release build.
set -euo pipefail
source "$(dirname "$0")/build.sh"

folder=build/alone
echo "Compiling each file alone"
quietly cmake --preset daily -B $folder -DZELVAN_PRECOMPILE=OFF
mkdir -p $folder/assets
cp -r build/assets/code $folder/assets/
cd $folder
sed -n 's/^  "command": "\(.*\)",$/\1 -fsyntax-only/p' compile_commands.json | sed 's/\\\(.\)/\1/g' |
    quietly xargs -d '\n' -P "$(nproc)" -n 1 bash -c
