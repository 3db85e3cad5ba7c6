/*
 * Turns the arguments of a command line into Options, and holds the help texts. ParseOptions
 * handles the options that name files itself and passes everything else on to the base class,
 * which also decides which options take a value. Arguments are read from left to right, and Finish
 * is called once after the last of them. Wrong input ends in Refuse with a message.
 */
#include "Options.h"

#include <fmt/format.h>

#include "battle/playing/Refuse.h"

using battle::Refuse;

namespace {

// The first colon separates the parts, so the file name may contain more of them: "100:a:b" gives
// step 100 and the file "a:b". An empty file name is refused here; the step is left to ParseStep.
Options::Save ParseSave(std::string_view text) {
    const size_t colon = text.find(':');
    if (colon == text.npos || colon + 1 == text.size())
        Refuse("A snapshot is given as STEP:FILE, not '{}'", text);
    return {ParseStep(text.substr(0, colon)), std::string(text.substr(colon + 1))};
}

}  // namespace

const char* const battleUsage =
    R"(  --squad HEROES       the heroes and their positions: KIND:X:Y,..., such as "Knight:0:2,Archer:-2:0"
  --level N            the level of all heroes; the lowest is 0 (default: 0)
  --cast CASTS         actions at certain steps: STEP:ACTION,..., such as "100:Knight,200:Archer". ACTION is
                         a kind of hero    to cast its spell
                         a booster         to use it, such as EnergyX3 or, only in survival runs, Heal
                         offer             to use the booster on offer in a survival run
                         continue or exit  to revive the fallen squad of a survival run, or to end the run
  --auto               cast spells and use offered boosters automatically
  --replay FILE        repeat the commands of a log that --log has written
  --limit STEPS        stop after this many steps (default: 30000)
  --seed N             the seed for generated levels (default: 1, or that of the record)
  --game-seed N        the seed for other chances, such as free spells (default: 1, or that of the record)
  --restore FILE       continue from a snapshot that --save has written in the same level
  --save STEP:FILE     write a snapshot of this step
  --log FILE           write a log of all commands
  --record FILE        write a record of the finished battle, which can be played again like a level
  --hashes FILE        write the hash of the battle's state after each step, one a line)";

std::string Usage() {
    // Braces in this text would have to be doubled, because it is a format string. battleUsage is
    // inserted as an argument and isn't parsed.
    return fmt::format(R"(Usage: battle FILE [OPTION]...

Simulates a battle without a window, as fast as possible, and prints its result as JSON. FILE is a level,
such as assets/levels/forest1.json, or the record of a battle. Most levels need --squad.

{}

Steps are counted from the start of the battle; a second has 31 of them.)",
                       battleUsage);
}

Options ParseOptions(int argc, char** argv) {
    Options options;
    const std::pair<std::string_view, std::optional<std::string>*> files[] = {
        {"--log", &options.log},
        {"--hashes", &options.hashes},
        {"--record", &options.record},
        {"--restore", &options.restore}};
    for (int i = 1; i < argc; i++) {
        const std::string_view argument = argv[i];
        std::optional<std::string_view> value;
        // The value is the next argument, whatever it looks like, and ++i keeps it from being read
        // as an option of its own.
        if (argument.starts_with("--") && BattleOptions::TakesValue(argument)) {
            if (i + 1 < argc)
                value = argv[++i];
            else
                Refuse("{} needs a value", argument);
        }
        const auto* file = std::ranges::find(
            files, argument, &std::pair<std::string_view, std::optional<std::string>*>::first);
        // TakesValue has to be true for --save and the options in "files", since their value is
        // read without a check.
        if (file != std::end(files)) {
            *file->second = *value;
        } else if (argument == "--save") {
            options.save = ParseSave(*value);
        } else if (!options.Take(argument, value)) {
            Refuse("Unknown option: {}", argument);
        }
    }
    options.Finish();
    return options;
}
