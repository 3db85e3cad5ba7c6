// Leads a simulated player through the campaign, fights its towers with the heroes that the player has by
// then, and reports how hard they are.

#include <Paths.h>
#include <fmt/format.h>
#include <spdlog/spdlog.h>

#include <algorithm>
#include <functional>
#include <optional>
#include <span>
#include <thread>

#include "../shared/Help.h"
#include "Player.h"
#include "TowerTable.h"
#include "Trial.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/json/JsonExtensions.h"
#include "base/text/EnumNames.h"
#include "base/text/ParseNumber.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/QuestInfo.h"
#include "math/LutMaker.h"
#include "server/Tables.h"

namespace {

constexpr const char* usage = R"(Usage: campaign [--fit] [--heroes N] [TOWER [LAST]]
       campaign --records

Checks that the campaign is neither too easy nor too hard. It fights all levels, or only those from TOWER to
LAST, with the heroes that a player has by then. The exit code is 1 if a level breaks a rule.

  --heroes N      fight with eight heroes of level N, instead of those that the player has by then. In
                  challenges, the player's heroes fight at this level
  --fit           first set the levels of the mobs, from the 8th tower on, in assets/levels/, and lower the
                  health of late ones until most of them fall
  --records       only write a won battle with three stars for each level, into assets/server/records.json. The
                  server shows them to players who ask for help before anybody has won there

The simulated player plays ten minutes a day: 5 towers on the first day, 7 on the second, and then one a day.
The player opens all chests, always buys the cheapest upgrade, and fights with the strongest hero of each
class, from the 16th tower on with triple energy. Where the level names an "answer", these heroes fight for three
stars, and for everything else, too, if the level limits the heroes. Squads without shooters, who can't hit
flying mobs, may lose any level, but their battles have to end within five minutes.

The report on a tower contains
  casting          the result of five battles, in which the squad begins to cast after 1 to 5 seconds
  not casting      the result of a battle without spells
  half the squad   how many of five battles are won by half of the heroes
  unaided          how many of 60 battles are won without triple energy, in several formations
  never upgraded   how many of five battles are won by heroes of the first level
  spare            by how many levels the mobs could be raised while casting still wins three of five battles
  needs            the average level of the heroes that a victory needs without triple energy
  shown            by how many levels the heroes of --records are stronger than the player's)";

constexpr int32_t tries = 5;
constexpr int32_t firstFitted = 8;
constexpr int32_t firstOfSecondDay = 6;
// From this tower on, the player waits a day before each tower, to earn upgrades.
constexpr int32_t firstAwaited = 13;
// From this tower on, players lose now and then, and are expected to try again with triple energy.
constexpr int32_t firstWithTripleEnergy = 16;
// Verdict::spare is measured only up to this value.
constexpr int32_t mostSpare = 3;
// How many levels stronger than the player's the heroes of a recorded victory may be.
constexpr int32_t mostStrongerShown = 2;
// How many levels harder a tower may be than the last one without a boss. Measured to within 0.25 levels.
constexpr double leastStep = -0.5, leastStepOfBoss = 0.25, mostStep = 2;
// Later towers don't get harder one by one: an easy one may follow a hard one. Instead, they need heroes of
// about the player's level.
constexpr int32_t lastEven = 30;
constexpr double mostBelow = 2.5, mostAbove = 3;
// The share of the mobs that should fall. If they have too much health, both sides only pass each other.
constexpr double leastKilled = 0.3;

// A tower or a challenge, and the squad that fights there.
struct Fight {
    std::string name;
    // The tower's number, from 1. For a challenge, that of the tower that opens it.
    int32_t tower = 0;
    bool isBoss = false;
    // Whether campaign.json names a boss for this tower who isn't in its level. Players would read of its
    // fall.
    bool isBossMissing = false;
    bool isChallenge = false;
    std::vector<Fighter> squad{};
    // The squad that gets three stars most easily.
    std::vector<Fighter> best{};
    // The squad that can't hit flying mobs. Empty if the level only admits shooters.
    std::vector<Fighter> withoutShooters{};
    int32_t gold = 0;
    // For how many towers in a row, including this one, the player has had no new hero or upgrade.
    int32_t idleTowers = 0;

    double Level() const {
        double sum = 0;
        for (const Fighter& hero : squad) sum += hero.level;
        return sum / static_cast<double>(squad.size());
    }
    bool HasTripleEnergy() const { return !isChallenge && tower >= firstWithTripleEnergy; }
};

// The results of a squad that begins to cast a second later in each try.
struct Summary {
    int32_t won = 0;
    int32_t mostStars = 0;
    double stars = 0, seconds = 0, left = 0, killed = 0;

    Summary() = default;
    explicit Summary(std::span<const Outcome> outcomes) {
        for (const Outcome& outcome : outcomes) {
            won += outcome.stars > 0;
            mostStars = std::max(mostStars, outcome.stars);
            stars += static_cast<double>(outcome.stars) / tries;
            seconds += outcome.seconds / tries;
            left += outcome.left / tries;
            killed += outcome.killed / tries;
        }
    }
};

struct Verdict {
    Summary whole, half, neverUpgraded;
    int32_t calmStars = 0;
    int32_t spare = 0;
    // The lowest average level at which the heroes win, and at which they get three stars.
    double neededToWin = 0, neededForStars = 0;
    // How many levels were added to the player's heroes to record a win with three stars.
    int32_t shownStronger = 0;
    // How many of all tried battles the best squad wins without triple energy.
    int32_t wonUnaided = 0;
    // The duration of the longest battle of the squad without shooters.
    double secondsWithoutShooters = 0;
};

struct Rule {
    const char* fault;
    int32_t firstTower;
    bool (*isBroken)(const Fight& fight, const Verdict& verdict);
    bool isForChallenges = false;
};

constexpr Rule rules[] = {
    {"the squad loses more than one of five battles", 1,
     [](const Fight&, const Verdict& is) { return is.whole.won < tries - 1; }, true},
    {"the battle takes more than three minutes", 1,
     [](const Fight&, const Verdict& is) { return is.whole.seconds > 180; }, true},
    {"a squad without shooters still fights after five minutes", 1,
     [](const Fight&, const Verdict& is) { return is.secondsWithoutShooters > 300; }, true},
    {"the player has had no new hero or upgrade for two towers", 1,
     [](const Fight& fight, const Verdict&) { return fight.idleTowers > 1; }},
    {"half the squad gets three stars", 7,
     [](const Fight& fight, const Verdict& is) { return fight.squad.size() > 4 && is.half.mostStars == 3; }},
    // The first challenge may be easy.
    {"the mobs are too weak", firstFitted + 1,
     [](const Fight& fight, const Verdict& is) { return fight.tower <= lastEven && is.spare > 2; }, true},
    // For later towers, the recorded victory tells whether three stars are within reach.
    {"three stars need heroes more than three levels above those for a victory", firstFitted,
     [](const Fight& fight, const Verdict& is) {
         return fight.tower <= lastEven && is.neededForStars > is.neededToWin + 3;
     }},
    {"the recorded victory needs much stronger heroes than the player's", 1,
     [](const Fight&, const Verdict& is) { return is.shownStronger > mostStrongerShown; }, true},
    {"the squad gets too few stars", firstFitted,
     [](const Fight& fight, const Verdict& is) {
         return is.whole.stars < (fight.isBoss ? 1.5 : 1.8) - 0.01;
     }},
    {"the squad wins without casting", 10, [](const Fight&, const Verdict& is) { return is.calmStars > 0; }},
    // Otherwise players have to pay or to watch an advertisement, however well they play.
    {"nobody wins without triple energy", 1,
     [](const Fight&, const Verdict& is) { return is.wonUnaided == 0; }},
    {"it needs heroes much weaker than the player's", lastEven + 1,
     [](const Fight& fight, const Verdict& is) { return is.neededToWin < fight.Level() - mostBelow; }},
    {"it needs heroes much stronger than the player's", lastEven + 1,
     [](const Fight& fight, const Verdict& is) { return is.neededToWin > fight.Level() + mostAbove; }},
    {"most of the mobs get past the squad", lastEven + 1,
     [](const Fight&, const Verdict& is) { return is.whole.killed < leastKilled; }, true},
    {"heroes who were never upgraded win three of five battles", 18,
     [](const Fight&, const Verdict& is) { return is.neverUpgraded.won > 2; }},
};

std::vector<const char*> FindFaults(const Fight& fight, const Verdict& verdict) {
    std::vector<const char*> faults;
    for (const Rule& rule : rules)
        if (fight.tower >= rule.firstTower && (!fight.isChallenge || rule.isForChallenges) &&
            rule.isBroken(fight, verdict))
            faults.push_back(rule.fault);
    return faults;
}

void AddCasting(std::vector<Trial>& trials, const std::string& level, const std::vector<Fighter>& squad,
                bool hasTripleEnergy) {
    for (int32_t late = 1; late <= tries; late++)
        trials.push_back({level, squad, late, late % 2 == 0, hasTripleEnergy});
}

// Returns the lowest average level at which "enough" of the tries get that many stars, without triple energy.
double FindNeeded(const std::string& level, std::vector<Fighter> squad, int32_t stars, int32_t enough) {
    constexpr int32_t mostLevel = 24;
    const auto count = static_cast<int32_t>(squad.size());
    // Sums of the levels of all heroes.
    int32_t tooFew = -1, needed = mostLevel * count;
    while (needed - tooFew > 1) {
        const int32_t levels = (tooFew + needed) / 2;
        for (int32_t i = 0; i < count; i++)
            squad[static_cast<size_t>(i)].level = levels / count + (i < levels % count);
        std::vector<Trial> trials;
        AddCasting(trials, level, squad, false);
        const auto isGood = [&](const Outcome& outcome) { return outcome.stars >= stars; };
        (std::ranges::count_if(TryAll(trials), isGood) >= enough ? needed : tooFew) = levels;
    }
    return static_cast<double>(needed) / count;
}

// For squads that should win somehow: by how many seconds the first spell is delayed at most.
constexpr int32_t mostLate = 20;

struct Shown {
    int32_t stronger = 0;
    std::string record;
};

// Records a win with three stars. A squad that gets none tries other places, then triple energy, and then
// heroes a level higher.
Shown FindShown(const std::string& level, std::vector<Fighter> squad, int32_t mostStronger) {
    for (int32_t stronger = 0; stronger <= mostStronger; stronger++) {
        for (const bool hasTripleEnergy : {false, true}) {
            for (size_t formation = 0; formation < formationCount; formation++) {
                std::vector<Trial> trials;
                for (int32_t late = 1; late <= mostLate; late++)
                    trials.push_back({level, squad, late, late % 2 == 0, hasTripleEnergy, true, formation});
                for (Outcome& outcome : TryAll(trials))
                    if (!outcome.record.empty()) return {stronger, std::move(outcome.record)};
            }
        }
        for (Fighter& hero : squad) hero.level++;
    }
    return {mostStronger + 1, ""};
}

// Lets the squad fight without triple energy in all formations, with early and late spells, and counts the
// victories.
int32_t CountUnaided(const std::string& level, const std::vector<Fighter>& squad) {
    std::vector<Trial> trials;
    for (size_t formation = 0; formation < formationCount; formation++)
        for (int32_t late = 1; late <= mostLate; late++)
            trials.push_back({level, squad, late, late % 2 == 0, false, false, formation});
    const auto isWon = [](const Outcome& outcome) { return outcome.stars > 0; };
    return static_cast<int32_t>(std::ranges::count_if(TryAll(trials), isWon));
}

// Returns the duration of the longest battle of a squad without shooters, in seconds. The squad also fights
// with much stronger heroes: a battle that never ends is only found by heroes who survive until then.
double MeasureWithoutShooters(const std::string& level, std::vector<Fighter> squad) {
    constexpr int32_t muchStronger = 24;
    if (squad.empty()) return 0;
    std::vector<Trial> trials = {{level, squad, 1}};
    for (Fighter& hero : squad) hero.level = muchStronger;
    trials.push_back({level, squad, 1});
    return std::ranges::max(TryAll(trials), {}, &Outcome::seconds).seconds;
}

// Runs the trials of a fight, with mobs this many levels above those of the table. Leaves out the longest
// ones if the others have already found "enough" faults.
Verdict Judge(const TowerTable& table, const Fight& fight, int32_t stronger = 0,
              size_t enough = std::size(rules) + 1) {
    const std::string level = table.Make(fight.name, stronger);
    const std::vector half(fight.squad.begin(), fight.squad.begin() + (std::ssize(fight.squad) + 1) / 2);
    std::vector<Fighter> neverUpgraded = fight.squad;
    for (Fighter& hero : neverUpgraded) hero.level = 0;
    std::vector<Trial> trials;
    for (const auto& squad : {fight.squad, half, neverUpgraded})
        AddCasting(trials, level, squad, fight.HasTripleEnergy());
    for (int32_t more = 1; more <= mostSpare; more++)
        AddCasting(trials, table.Make(fight.name, stronger + more), fight.squad, fight.HasTripleEnergy());
    trials.push_back({level, fight.squad, {}});

    const std::vector<Outcome> outcomes = TryAll(trials);
    std::vector<Summary> summaries;
    for (size_t first = 0; first + tries <= outcomes.size(); first += tries)
        summaries.emplace_back(std::span(outcomes).subspan(first, tries));
    Verdict verdict{summaries[0], summaries[1], summaries[2], outcomes.back().stars};
    while (verdict.spare < mostSpare && summaries[3 + static_cast<size_t>(verdict.spare)].won >= 3)
        verdict.spare++;
    verdict.secondsWithoutShooters = MeasureWithoutShooters(level, fight.withoutShooters);
    // What hasn't been measured yet is no fault.
    verdict.neededToWin = verdict.neededForStars = fight.Level();
    verdict.wonUnaided = 1;
    if (FindFaults(fight, verdict).size() >= enough) return verdict;
    verdict.neededToWin = FindNeeded(level, fight.squad, 1, 3);
    verdict.neededForStars = FindNeeded(level, fight.best, 3, 1);
    verdict.shownStronger = FindShown(level, fight.best, mostStrongerShown + 1).stronger;
    verdict.wonUnaided = CountUnaided(level, fight.best);
    return verdict;
}

struct Beaten {
    int32_t level = 0;
    double killed = 0;
};

// Returns the highest level of the mobs that the squad beats.
Beaten FindBeaten(const TowerTable& table, const Fight& fight) {
    // The last level for which units have strengths.
    constexpr int32_t mostLevel = 34;
    const int32_t before = table.LevelOf(fight.name);
    Beaten top;
    for (int32_t above = mostLevel + 1; above - top.level > 1;) {
        const int32_t middle = (top.level + above) / 2;
        std::vector<Trial> trials;
        AddCasting(trials, table.Make(fight.name, middle - before), fight.squad, fight.HasTripleEnergy());
        const Summary summary(TryAll(trials));
        if (summary.won >= 3)
            top = {middle, summary.killed};
        else
            above = middle;
    }
    return top;
}

// Lowers the health of a late level's mobs until most of them fall. At a higher level they strike harder
// instead.
void FitHealth(TowerTable& table, const Fight& fight) {
    constexpr double wished = 0.5, lower = 0.75;
    constexpr int32_t leastHealth = 12;
    if (fight.tower <= lastEven) return;
    for (int32_t health = table.HealthOf(fight.name); health > leastHealth;) {
        if (FindBeaten(table, fight).killed >= wished) return;
        health = static_cast<int32_t>(health * lower);
        table.SetHealth(fight.name, health);
    }
}

// Returns the highest level of the mobs that the squad beats, or one less without a boss. Goes lower until
// that breaks no rules.
int32_t Fit(const TowerTable& table, const Fight& fight) {
    const int32_t before = table.LevelOf(fight.name), top = FindBeaten(table, fight).level;
    constexpr int32_t mostLower = 14;
    const int32_t wished = std::max(0, fight.isBoss ? top : top - 1);
    size_t least = std::size(rules) + 1;
    int32_t fitting = wished;
    for (int32_t level = wished; level >= std::max(0, wished - mostLower) && least > 0; level--) {
        const size_t faults = FindFaults(fight, Judge(table, fight, level - before, least)).size();
        if (faults >= least) continue;
        least = faults;
        fitting = level;
    }
    return fitting;
}

void Print(const TowerTable& table, const Fight& fight, const Verdict& is) {
    std::string heroes;
    for (const Fighter& hero : fight.squad)
        heroes += fmt::format("{} {} ", base::EnumName(hero.type), hero.level);
    heroes.back() = ',';
    const std::string place = *battle::QuestInfo::Deserialize(table.Make(fight.name))->mapName;
    fmt::print(
        "{:>2}  {}  {:.0f} s  {} mobs {}\n"
        "    casting {} of {}, {:.1f} stars, {:.0f} % of the heroes left, {:.0f} % of the mobs killed; "
        "not casting: {}; half the squad {} of {}; unaided {}; never upgraded {} of {}; spare {}; needs "
        "{:.1f}, for three stars {:.1f}; shown +{}; {} gold left\n",
        fight.isChallenge ? fight.name : std::to_string(fight.tower), place, is.whole.seconds, heroes,
        table.LevelOf(fight.name), is.whole.won, tries, is.whole.stars, is.whole.left * 100,
        is.whole.killed * 100, is.calmStars > 0 ? fmt::format("{} stars", is.calmStars) : "lost", is.half.won,
        tries, is.wonUnaided, is.neverUpgraded.won, tries, is.spare, is.neededToWin, is.neededForStars,
        is.shownStronger, fight.gold);
}

// Returns the strongest hero of each of these classes. A class that is named twice gives two heroes.
std::vector<Fighter> Choose(std::vector<Fighter> heroes, const std::vector<battle::HeroClassEnum>& classes) {
    std::ranges::stable_sort(heroes, std::greater(), &Fighter::power);
    std::vector<Fighter> squad;
    for (const battle::HeroClassEnum wanted : classes) {
        const auto isWanted = [&](const Fighter& hero) {
            return battle::HeroUtils::GetHeroClass(hero.type) == wanted;
        };
        const auto hero = std::ranges::find_if(heroes, isWanted);
        if (hero == heroes.end()) continue;
        squad.push_back(*hero);
        heroes.erase(hero);
    }
    return squad;
}

// Chooses the heroes who fight: the strongest of each class, or fewer if the level limits them.
void LetFight(const TowerTable& table, const Player& player, Fight& fight) {
    const auto level = battle::QuestInfo::Deserialize(table.Make(fight.name));
    std::vector<Fighter> admitted;
    for (const auto& hero : level->debugHeroes)
        for (const Fighter& own : player.Heroes())
            if (base::EnumName(own.type) == hero->GetName()) admitted.push_back(own);
    const bool isChoosy = !admitted.empty();
    if (!isChoosy && level->debugHeroes.Count() > 0)
        throw std::runtime_error("None of the heroes who may fight in " + fight.name + " has joined by then");
    fight.squad = isChoosy ? admitted : player.Squad();
    const size_t most = level->heroesLimit > 0 ? static_cast<size_t>(level->heroesLimit) : fight.squad.size();
    const bool isLimited = isChoosy || most < fight.squad.size();
    while (fight.squad.size() > most)
        fight.squad.erase(std::ranges::min_element(fight.squad, {}, &Fighter::power));
    const auto answer = table.AnswerOf(fight.name);
    fight.best = answer.empty() ? fight.squad : Choose(isChoosy ? admitted : player.Heroes(), answer);
    if (isLimited) fight.squad = fight.best;
    using enum battle::HeroClassEnum;
    fight.withoutShooters = Choose(isChoosy ? admitted : player.Heroes(),
                                   {Knight, Axeman, Rogue, Healer, Knight, Axeman, Rogue, Healer});
    if (fight.withoutShooters.size() > most) fight.withoutShooters.resize(most);
}

bool IsBossMissing(const server::Tables& tables, const TowerTable& table, int32_t tower) {
    const auto& bosses = tables.campaign.bosses;
    const auto boss = std::ranges::find(bosses, tower, &server::Boss::tower);
    if (boss == bosses.end()) return false;
    const auto level = battle::QuestInfo::Deserialize(table.Make(fmt::format("tower{}", tower)));
    return std::ranges::none_of(level->entities,
                                [&](const auto& unit) { return unit->GetName() == boss->name; });
}

// Returns all fights on the player's way through the campaign.
std::vector<Fight> Travel(const server::Tables& tables, const TowerTable& table) {
    Player player(tables);
    std::vector<Fight> fights;
    std::vector<int32_t> levels;
    int32_t idleTowers = 0;
    for (int32_t tower = 1; tower <= std::ssize(tables.campaign.towers); tower++) {
        if (tower == firstOfSecondDay || tower >= firstAwaited) player.Rest();
        player.Grow();
        std::vector<int32_t> now;
        for (const Fighter& hero : player.Heroes()) now.push_back(hero.level);
        idleTowers = now == levels ? idleTowers + 1 : 0;
        levels = now;
        fights.push_back(
            {.name = fmt::format("tower{}", tower),
             .tower = tower,
             .isBoss = std::ranges::count(tables.campaign.bosses, tower, &server::Boss::tower) > 0,
             .isBossMissing = IsBossMissing(tables, table, tower),
             .gold = player.Gold(),
             .idleTowers = idleTowers});
        LetFight(table, player, fights.back());
        player.Win(tower, fights.back().squad);
        for (size_t i = 0; i < tables.campaign.challenges.size(); i++) {
            if (tables.campaign.challenges[i].tower != tower) continue;
            fights.push_back({.name = fmt::format("challenge{}", i + 1),
                              .tower = tower,
                              .isChallenge = true,
                              .gold = player.Gold()});
            LetFight(table, player, fights.back());
        }
    }
    return fights;
}

// Lets eight heroes of this level fight for all towers. Challenges keep their heroes, because most admit only
// some.
void ReplaceSquads(std::vector<Fight>& fights, int32_t level) {
    using enum battle::HeroEnum;
    for (Fight& fight : fights) {
        fight.idleTowers = 0;
        if (!fight.isChallenge) {
            fight.squad.clear();
            for (const auto hero : {Knight, Axeman, Rogue, Fire_Mage, Arbalester, Archer, Frost_Mage, Healer})
                fight.squad.push_back({.type = hero});
            fight.best = fight.squad;
        }
        for (auto* const squad : {&fight.squad, &fight.best, &fight.withoutShooters}) {
            for (Fighter& hero : *squad) {
                hero.level = level;
                hero.abilityPower = 100 + 4 * level;
            }
        }
    }
}

int32_t ParseTower(std::string_view text, int32_t last) {
    const int32_t tower = base::ParseNumber<int32_t>(text).value_or(0);
    if (tower < 1 || tower > last)
        throw std::runtime_error(fmt::format("There is no tower '{}', only 1 to {}", text, last));
    return tower;
}

// Calls a function for each fight, and returns the results. Many fights run in parallel; of a few, the
// battles do.
template <class Work>
auto ForFights(const std::vector<Fight>& fights, const Work& work) {
    std::vector<decltype(work(fights[0]))> results(fights.size());
    const auto one = [&](size_t i) { results[i] = work(fights[i]); };
    if (fights.size() >= std::thread::hardware_concurrency())
        ForAll(fights.size(), one);
    else
        for (size_t i = 0; i < fights.size(); i++) one(i);
    return results;
}

// Towers come first, because challenges are made from them.
void FitAll(TowerTable& table, const std::vector<Fight>& fights) {
    for (const bool isChallenge : {false, true}) {
        std::vector<Fight> fitted;
        std::ranges::copy_if(fights, std::back_inserter(fitted), [&](const Fight& fight) {
            return fight.isChallenge == isChallenge && fight.tower >= firstFitted;
        });
        const auto strengths = ForFights(fitted, [&](const Fight& fight) {
            TowerTable own = table;
            FitHealth(own, fight);
            return std::pair(own.HealthOf(fight.name), Fit(own, fight));
        });
        for (size_t i = 0; i < fitted.size(); i++) {
            const auto [health, level] = strengths[i];
            if (health != table.HealthOf(fitted[i].name)) table.SetHealth(fitted[i].name, health);
            table.SetLevel(fitted[i].name, level);
        }
    }
    table.Store();
}

std::string PathOfRecords() { return paths::Data("/server/records.json"); }

void WriteRecords(const TowerTable& table, const std::vector<Fight>& fights) {
    const auto records = ForFights(fights, [&](const Fight& fight) {
        constexpr int32_t mostStronger = 12;
        Shown shown = FindShown(table.Make(fight.name), fight.best, mostStronger);
        if (shown.record.empty()) throw std::runtime_error("Nobody wins " + fight.name + " with three stars");
        return std::move(shown.record);
    });
    // A line for each record, so that a changed level changes only its own line.
    std::string lines;
    for (size_t i = 0; i < fights.size(); i++) {
        base::JsonWriter writer;
        WriteObject(writer, [&] { WriteProperty(writer, fights[i].name, records[i]); });
        const std::string object = writer.ToString();
        lines += (lines.empty() ? "{\n" : ",\n") + object.substr(1, object.size() - 2);
    }
    ReplaceFile(PathOfRecords(), lines + "\n}\n");
}

bool IsEven(const Fight& fight, double step) {
    return step >= (fight.isBoss ? leastStepOfBoss : leastStep) && step <= mostStep;
}

// Prints a report on each fight. Returns whether no rule is broken.
bool JudgeAll(const TowerTable& table, const std::vector<Fight>& fights) {
    bool isRight = true;
    std::optional<double> neededBefore;
    const auto verdicts = ForFights(fights, [&](const Fight& fight) { return Judge(table, fight); });
    for (size_t i = 0; i < fights.size(); i++) {
        const Fight& fight = fights[i];
        const Verdict& verdict = verdicts[i];
        Print(table, fight, verdict);
        std::vector<const char*> faults = FindFaults(fight, verdict);
        if (fight.isBossMissing) faults.push_back("the boss in campaign.json doesn't stand in this level");
        if (!fight.isChallenge && fight.tower <= lastEven) {
            if (neededBefore && !IsEven(fight, verdict.neededToWin - *neededBefore))
                faults.push_back(
                    "it needs too few or too many levels more than the last tower without a boss");
            if (!fight.isBoss) neededBefore = verdict.neededToWin;
        }
        for (const char* const fault : faults) fmt::print("    WRONG: {}\n", fault);
        isRight &= faults.empty();
    }
    return isRight;
}

}  // namespace

int main(int argc, char** argv) {
    std::vector<std::string_view> arguments(argv + 1, argv + argc);
    const bool isFitting = std::erase(arguments, "--fit") > 0;
    const bool isRecording = std::erase(arguments, "--records") > 0;
    if (AsksForHelp(argc, argv)) {
        fmt::print("{}\n", usage);
        return 0;
    }
    base::StartLog("campaign");
    // Otherwise the server would log each step of the player.
    spdlog::set_level(spdlog::level::warn);
    std::optional<int32_t> heroLevel;
    if (const auto option = std::ranges::find(arguments, "--heroes");
        option != arguments.end() && option + 1 != arguments.end()) {
        heroLevel = base::ParseNumber<int32_t>(option[1]);
        // What isn't a number is refused below.
        if (heroLevel) arguments.erase(option, option + 2);
    }
    try {
        // The server shows the records to players, so they need the heroes that players have by then.
        if (isRecording && argc > 2) throw std::runtime_error("--records takes no other arguments");
        if (arguments.size() > 2)
            throw std::runtime_error(
                fmt::format("Wrong arguments: {}. See --help", fmt::join(arguments, " ")));
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        const server::Tables tables = server::ReadTables(paths::Data("/server"), paths::Assets());
        TowerTable table;
        std::vector<Fight> fights = Travel(tables, table);
        if (heroLevel) ReplaceSquads(fights, *heroLevel);
        if (isRecording) {
            WriteRecords(table, fights);
            return 0;
        }
        if (!arguments.empty()) {
            const auto count = static_cast<int32_t>(tables.campaign.towers.size());
            const int32_t first = ParseTower(arguments.front(), count),
                          last = ParseTower(arguments.back(), count);
            if (first > last) throw std::runtime_error("The first tower has to come before the last one");
            if (isFitting && first < firstFitted)
                throw std::runtime_error(
                    fmt::format("--fit doesn't change the towers before the {}th", firstFitted));
            std::erase_if(fights,
                          [&](const Fight& fight) { return fight.tower < first || fight.tower > last; });
        }
        if (isFitting) FitAll(table, fights);
        return JudgeAll(table, fights) ? 0 : 1;
    } catch (const std::exception& error) {
        fmt::print(stderr, "campaign: {}\n", error.what());
        return 2;
    }
}
