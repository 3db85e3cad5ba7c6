// Simulates a battle without a window, as fast as possible, and prints its result.

#include <Paths.h>
#include <algorithm>
#include <cctype>
#include <cstdio>

#include "Fight.h"
#include "Help.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/playing/Refuse.h"
#include "math/LutMaker.h"

using namespace battle;

namespace {

// Replaces control characters, because names from files may contain line breaks.
std::string OneLine(std::string text) {
    std::ranges::replace_if(
        text, [](char c) { return std::iscntrl(static_cast<unsigned char>(c)); }, '?');
    return text;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc == 1 || AsksForHelp(argc, argv)) {
        fmt::print("{}\n", Usage());
        return 0;
    }
    base::StartLog("battle");
    try {
        const Options options = ParseOptions(argc, argv);
        math::FPLut::Init(math::MakeLut);
        CharactersSettings::SetInstance(
            CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        Fight fight(options);
        fight.Play();
        fight.Report();
        if (std::fflush(stdout) != 0) Refuse("Can't write the result");
    } catch (const std::exception& error) {
        fmt::print(stderr, "battle: {}\n", OneLine(error.what()));
        return 2;
    }
}
