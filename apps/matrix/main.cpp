// Lets every kind of unit fight, and prints what each did. Fails if one that should act does nothing.

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>

#include "../shared/Help.h"
#include "Trial.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "math/LutMaker.h"

using namespace battle;

namespace {

constexpr const char* usage = R"(Usage: matrix

Lets every kind of unit fight, and prints what the units of each kind did. The exit code is 1 if a kind that
should act did nothing. The columns of the table:
  dealt, taken  damage
  gold          stolen gold
  effects       effects put on other units
  units         summoned units
  impulses      animations, except those of attacks and those caused by other units
  death         steps from the unit's appearance to its death; 0 if it survived)";

// Kinds that may do nothing, such as barrels, chests and triggers.
constexpr std::string_view idle[] = {"BarrelEnergy", "BarrelHealth", "BarrelRevive", "BarrelRandom",
                                     "BarrelGold",   "Chest1",       "PotGold",      "GoldRunner",
                                     "GameTrigger",  "Dummy",        "Default"};

bool MayBeIdle(std::string_view kind) { return std::ranges::count(idle, kind) > 0; }

// Fights one battle for each kind and gathers the results in one map. The map is shared because a
// battle can also add damage to the entry of a spell, under the spell's own name.
DeedsByKind FightAll() {
    DeedsByKind deeds;
    for (const auto& [kind, settings] : CharactersSettings::instance().localCharacters) {
        try {
            // The constructor creates the kind's entry, so a kind that does nothing still gets a
            // row and is found by the check in main.
            Trial(kind, deeds).Play();
        } catch (const std::exception& error) {
            // Names the kind whose battle failed; the error then ends the run, without a table.
            throw std::runtime_error(fmt::format("{}: {}", kind, error.what()));
        }
    }
    return deeds;
}

void Print(const DeedsByKind& all) {
    // The widths must match those of the rows below.
    fmt::print("{:<20}{:>9}{:>9}{:>6}{:>9}{:>7}{:>10}{:>7}\n", "kind", "dealt", "taken", "gold", "effects",
               "units", "impulses", "death");
    for (const auto& [kind, deeds] : all) {
        fmt::print("{:<20}{:>9}{:>9}{:>6}{:>9}{:>7}{:>10}{:>7}\n", kind, deeds.dealt.AsInt(),
                   deeds.taken.AsInt(), deeds.gold, deeds.effects, deeds.units, deeds.impulses, deeds.death);
    }
}

}  // namespace

int main(int argc, char** argv) {
    if (AsksForHelp(argc, argv)) {
        fmt::print("{}\n", usage);
        return 0;
    }
    base::StartLog("matrix");
    try {
        if (argc > 1) throw std::runtime_error(fmt::format("Unknown argument: {}", argv[1]));
        math::FPLut::Init(math::MakeLut);
        // FightAll takes the list of kinds from this instance, so it has to be set first.
        CharactersSettings::SetInstance(
            CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        const DeedsByKind all = FightAll();
        // Comes before the check, so the table is complete even when the status is 1.
        Print(all);
        int status = 0;
        for (const auto& [kind, deeds] : all) {
            // Damage taken and death don't count as deeds: a kind with 50 taken and a death at
            // step 200, but zeros elsewhere, is still reported.
            if (!deeds.AreNone() || MayBeIdle(kind)) continue;
            fmt::print(stderr, "{} does nothing\n", kind);
            status = 1;
        }
        return status;
    } catch (const std::exception& error) {
        fmt::print(stderr, "matrix: {}\n", error.what());
        // Distinguishes a run that couldn't be completed from one that found an inactive kind,
        // which returns 1.
        return 2;
    }
}
