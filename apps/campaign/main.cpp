// Fights the campaign's towers with the squad that a player has by then, and says how hard they are.

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <numeric>

#include "Trial.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/serialization/Compressor.h"
#include "base/text/EnumNames.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/levels/QuestInfo.h"
#include "math/FileLutProvider.h"
#include "server/Tables.h"

using battle::HeroEnum;

namespace {

constexpr const char* usage =
    R"(campaign [TOWER]     fights each tower, or one, with the heroes that have come out of chests by then

It tells how long that takes, how often five squads win that begin to cast by themselves 1 to 5 seconds late, and how it ends
without spells, and with half the squad. It ends with 1 when one of the first fifteen towers isn't won by at least four of the
five, or when half the squad wins one from the sixth on with three stars.)";

constexpr int32_t tries = 5;

// The first two chests are opened within the tutorial, which brings their keys. A tower brings two stars.
std::vector<HeroEnum> SquadFor(int32_t tower) {
    constexpr std::pair<int32_t, HeroEnum> towers[] = {
        {1, HeroEnum::Knight},      {3, HeroEnum::Axeman},     {5, HeroEnum::Fire_Mage},
        {7, HeroEnum::Archer},      {11, HeroEnum::Healer},    {15, HeroEnum::Rogue},
        {19, HeroEnum::Frost_Mage}, {23, HeroEnum::Arbalester}};
    std::vector<HeroEnum> squad;
    for (const auto& [from, hero] : towers)
        if (from <= tower) squad.push_back(hero);
    return squad;
}

// Those of a tower: the whole squad, half of it, and the whole without spells.
std::vector<Trial> TrialsOf(const std::string& level, int32_t tower) {
    const std::vector<HeroEnum> squad = SquadFor(tower);
    const std::vector half(squad.begin(), squad.begin() + (std::ssize(squad) + 1) / 2);
    std::vector<Trial> trials;
    for (const auto& heroes : {squad, half})
        for (int32_t late = 1; late <= tries; late++) trials.push_back({level, heroes, late});
    trials.push_back({level, squad, {}});
    return trials;
}

struct Summary {
    int32_t won = 0;
    double stars = 0, seconds = 0;
    int32_t mostStars = 0;

    explicit Summary(const Outcome* outcomes) {
        for (const Outcome* one = outcomes; one != outcomes + tries; one++) {
            won += one->stars > 0;
            stars += static_cast<double>(one->stars) / tries;
            seconds += one->seconds / tries;
            mostStars = std::max(mostStars, one->stars);
        }
    }
};

// Whether the tower is as hard as it should be.
bool Tell(int32_t tower, const server::Tower& row, const Outcome* outcomes) {
    const Summary whole(outcomes), half(outcomes + tries);
    const Outcome& calm = outcomes[2 * tries];
    std::string heroes;
    for (const HeroEnum hero : SquadFor(tower)) heroes += fmt::format("{} ", base::EnumName(hero));
    const auto level = battle::QuestInfo::Deserialize(base::Compressor::DecompressToString(row.quest.level));
    fmt::print(
        "{:2}  {}  {:.0f} s  {}  casting {} of {}, {:.1f} stars; not casting: {}; half the squad {} of {}\n",
        tower, *level->mapName, whole.seconds, heroes, whole.won, tries, whole.stars,
        calm.stars > 0 ? fmt::format("{} stars", calm.stars) : "lost", half.won, tries);
    return (tower > 15 || whole.won >= tries - 1) && (tower < 6 || half.mostStars < 3);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc == 2 && argv[1] == std::string_view("--help")) {
        fmt::print("{}\n", usage);
        return 0;
    }
    base::StartLog("campaign");
    try {
        math::FPLut::Init(math::FileLutProvider(ZELVAN_ASSETS "/Lut"));
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(ZELVAN_ASSETS "/Characters.json")));
        const std::vector<server::Tower> towers =
            server::ReadTables(ZELVAN_DATA "/server", ZELVAN_ASSETS "/levels").campaign.towers;
        int32_t first = 1, last = static_cast<int32_t>(towers.size());
        if (argc > 1) {
            const std::string_view text = argv[1];
            const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), first);
            if (argc > 2 || error != std::errc() || end != text.data() + text.size() || first < 1 ||
                first > last)
                throw std::runtime_error(fmt::format("There are towers 1 to {}", last));
            last = first;
        }
        std::vector<Trial> trials;
        for (int32_t tower = first; tower <= last; tower++)
            std::ranges::copy(TrialsOf(towers[static_cast<size_t>(tower - 1)].quest.level, tower),
                              std::back_inserter(trials));
        const std::vector<Outcome> outcomes = TryAll(trials);
        bool isRight = true;
        const Outcome* next = outcomes.data();
        for (int32_t tower = first; tower <= last; tower++, next += 2 * tries + 1)
            isRight &= Tell(tower, towers[static_cast<size_t>(tower - 1)], next);
        return isRight ? 0 : 1;
    } catch (const std::exception& error) {
        fmt::print(stderr, "campaign: {}\n", error.what());
        return 2;
    }
}
