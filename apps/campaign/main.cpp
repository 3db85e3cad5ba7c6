// Fights the campaign's towers with the squad that a player has by then, and says how hard they are.

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <limits>
#include <span>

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
    R"(campaign [TOWER]     fights each tower, or one, with the heroes that a player has by then

It tells how long that takes, how often five squads win that begin to cast by themselves 1 to 5 seconds late, and how it ends
without spells, and with half the squad. It ends with 1 when one of the first fifteen towers isn't won by at least four of the
five, or when half the squad wins one from the sixth on with three stars.)";

constexpr int32_t tries = 5;

int32_t PriceOfStarChest(const server::Tables& tables, size_t opened) {
    const int32_t type = tables.starChests[std::min(opened, tables.starChests.size() - 1)];
    return std::ranges::find(tables.chests, type, &server::ChestKind::type)->price.value;
}

// The tower at which a hero who waits can be had.
int32_t TowerOf(const server::Tables& tables, const server::HeroRow& hero) {
    if (hero.tower > 0) return hero.tower;
    return tables.campaign.challenges[static_cast<size_t>(hero.challenge - 1)].tower + 1;
}

// Whom a player has who won two stars in each tower before, and opened all the chests that he could: one of
// each class.
std::vector<HeroEnum> SquadFor(const server::Tables& tables, int32_t tower) {
    int32_t stars = 0, keys = 0;
    for (int32_t won = 0; won < tower - 1; won++) {
        stars += 2;
        keys += tables.campaign.towers[static_cast<size_t>(won)].keys;
    }
    // Now they come back with time.
    if (keys >= tables.keys.supply.most) keys = std::numeric_limits<int32_t>::max();
    std::vector<HeroEnum> squad;
    size_t opened = 0;
    for (const server::HeroRow& hero : tables.heroes) {
        if (hero.IsWaiting()) {
            if (TowerOf(tables, hero) > tower) continue;
        } else if (hero.startLevel < 0) {
            stars -= PriceOfStarChest(tables, opened++);
            if (stars < 0 || keys-- == 0) continue;
        }
        const auto isAlike = [&](HeroEnum other) {
            return battle::HeroUtils::GetHeroClass(other) == battle::HeroUtils::GetHeroClass(hero.type);
        };
        if (std::ranges::none_of(squad, isAlike)) squad.push_back(hero.type);
    }
    return squad;
}

// How a squad does that begins to cast a little later each time.
struct Summary {
    int32_t won = 0;
    int32_t mostStars = 0;
    double stars = 0, seconds = 0;

    explicit Summary(std::span<const Outcome> outcomes) {
        for (const Outcome& outcome : outcomes) {
            won += outcome.stars > 0;
            mostStars = std::max(mostStars, outcome.stars);
            stars += static_cast<double>(outcome.stars) / tries;
            seconds += outcome.seconds / tries;
        }
    }
};

// Says how hard the tower is, and gives whether that is right.
bool Judge(const server::Tables& tables, int32_t tower) {
    const std::string level = base::Compressor::DecompressToString(
        tables.campaign.towers[static_cast<size_t>(tower - 1)].quest.level);
    const std::vector<HeroEnum> squad = SquadFor(tables, tower);
    const std::vector half(squad.begin(), squad.begin() + (std::ssize(squad) + 1) / 2);
    std::vector<Trial> trials;
    for (const auto& heroes : {squad, half})
        for (int32_t late = 1; late <= tries; late++) trials.push_back({level, heroes, late});
    trials.push_back({level, squad, {}});

    const std::vector<Outcome> outcomes = TryAll(trials);
    const std::span<const Outcome> all = outcomes;
    const Summary whole(all.first(tries)), halved(all.subspan(tries, tries));
    const int32_t calmStars = all.back().stars;
    std::string heroes;
    for (const HeroEnum hero : squad) heroes += fmt::format("{} ", base::EnumName(hero));
    fmt::print(
        "{:2}  {}  {:.0f} s  {}  casting {} of {}, {:.1f} stars; not casting: {}; half the squad {} of {}\n",
        tower, *battle::QuestInfo::Deserialize(level)->mapName, whole.seconds, heroes, whole.won, tries,
        whole.stars, calmStars > 0 ? fmt::format("{} stars", calmStars) : "lost", halved.won, tries);
    return (tower > 15 || whole.won >= tries - 1) && (tower < 6 || halved.mostStars < 3);
}

int32_t ParseTower(std::string_view text, int32_t last) {
    int32_t tower = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), tower);
    if (error != std::errc() || end != text.data() + text.size() || tower < 1 || tower > last)
        throw std::runtime_error(fmt::format("There are towers 1 to {}, and no '{}'", last, text));
    return tower;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc > 2 || (argc == 2 && argv[1] == std::string_view("--help"))) {
        fmt::print("{}\n", usage);
        return 0;
    }
    base::StartLog("campaign");
    try {
        math::FPLut::Init(math::FileLutProvider(paths::Assets("/Lut")));
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        const server::Tables tables = server::ReadTables(paths::Data("/server"), paths::Assets());
        int32_t first = 1, last = static_cast<int32_t>(tables.campaign.towers.size());
        if (argc > 1) first = last = ParseTower(argv[1], last);
        bool isRight = true;
        for (int32_t tower = first; tower <= last; tower++) isRight &= Judge(tables, tower);
        return isRight ? 0 : 1;
    } catch (const std::exception& error) {
        fmt::print(stderr, "campaign: {}\n", error.what());
        return 2;
    }
}
