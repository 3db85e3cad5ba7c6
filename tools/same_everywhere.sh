#!/usr/bin/env bash
# Checks that battles are the same bit for bit, whichever compiler and processor is used. Compares the release build,
# which has to exist, with one by clang++ without optimisation and one for ARM64, which phones have. --all also compares
# other optimisations.
set -euo pipefail
source "$(dirname "$0")/build.sh"

folder=build/same
squad="Knight:0:2,Archer:-2:0,Healer:2:0,Axeman:2:2,Fire_Mage:-1:-3,Rogue:-2:2"
# fight PROGRAM FILE: writes the hashes of several battles: a forest, a swamp, a duel, and a survival run.
fight() {
    local battle=$1 hashes=$2
    "$battle" assets/levels/forest1.json --squad "$squad" \
        --cast "100:Knight,150:Fire_Mage,200:Archer,260:Rogue,300:Healer,330:Axeman" --hashes "$hashes.forest"
    "$battle" assets/levels/swamp.json --squad "$squad" --level 9 --auto --hashes "$hashes.swamp"
    "$battle" assets/levels/duel.json --auto --hashes "$hashes.duel"
    "$battle" assets/levels/survival.json --squad "$squad" --level 2 --auto --hashes "$hashes.survival"
    cat "$hashes".{forest,swamp,duel,survival} > "$hashes"
}
variants=(clang++:-O0)
[ "${1:-}" = --all ] && variants+=(g++:-O0 clang++:-O3)
mkdir -p $folder
fight build/bin/battle $folder/expected

for variant in "${variants[@]}"; do
    compiler=${variant%:*} level=${variant#*:}
    echo "Comparing with $compiler $level"
    quietly cmake -S . -B $folder/$variant -G Ninja -DCMAKE_CXX_COMPILER="$compiler" -DCMAKE_BUILD_TYPE=None -DZELVAN_BATCHES=ON \
        -DCMAKE_CXX_FLAGS="$level" -DZELVAN_ASSETS="$PWD/build/assets"
    quietly cmake --build $folder/$variant --target battle_app
    fight $folder/$variant/bin/battle $folder/$variant.hashes
    cmp $folder/expected $folder/$variant.hashes
done

# Third-party libraries are installed for x86-64 only. The headers of {fmt} and spdlog are enough; zlib, which
# compresses recorded battles, isn't called.
echo "Comparing with ARM64"
install_packages <(echo g++-aarch64-linux-gnu qemu-user)
libraries=/usr/lib/$(g++ -dumpmachine)
quietly cmake -S . -B $folder/arm -G Ninja -DCMAKE_CXX_COMPILER=aarch64-linux-gnu-g++ -DCMAKE_BUILD_TYPE=None -DZELVAN_BATCHES=ON \
    -DCMAKE_CXX_FLAGS="-O2 -w -DFMT_HEADER_ONLY -USPDLOG_COMPILED_LIB" -DZELVAN_ASSETS="$PWD/build/assets" \
    -DCMAKE_PREFIX_PATH="$libraries/cmake" -DCMAKE_LIBRARY_PATH="$libraries" \
    -DCMAKE_CXX_LINK_EXECUTABLE="<CMAKE_CXX_COMPILER> -static <OBJECTS> -Wl,--whole-archive libbattle.a libmath.a libbase.a \
        -Wl,--no-whole-archive libshared_options.a libzelvan_paths.a -Wl,--unresolved-symbols=ignore-all -o <TARGET>"
quietly cmake --build $folder/arm --target battle_app
on_arm() { qemu-aarch64 $folder/arm/bin/battle "$@"; }
fight on_arm $folder/arm.hashes
cmp $folder/expected $folder/arm.hashes
