/*
 * Builds a complete campaign battle from a short list of names, for tests that need a realistic
 * game. The constructor makes the level, fills in a ReplayInfo, sets up the systems and takes the
 * game through Initialize and PostInitialize. After that the caller advances the public "game" and
 * calls SendInput in each step to play the fixed commands. GetReplay returns the recording, in the
 * type that Setup::replay takes.
 */
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/HeroesCooldownSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/campaign/StartupCampaignQuestGame.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StreamPlaybackSystem.h"
#include "math/Tables.h"

namespace battle {

// Returns the names of all heroes in the database, or of all other units.
inline std::vector<std::string_view> CharacterNames(bool heroes) {
    // The result holds views and no copies, so the names must outlive it.
    std::vector<std::string_view> names;
    for (const auto& [name, settings] : CharactersSettings::instance().localCharacters) {
        if (HeroUtils::IsHero(EntityConfig(name, 0, "")) == heroes) names.push_back(name);
    }
    return names;
}

// A whole campaign battle, in which a squad and its gold carrier march through several kinds of enemies.
// Needs an instance of Characters.
class Campaign {
public:
    // Each field has a default, so a test names only what it wants to change.
    struct Setup {
        std::vector<std::string_view> heroes = {"Knight", "DarkKnight", "Archer", "Frost_Mage"};
        std::vector<std::string_view> enemies = {"Goblin1", "GoblinArcher", "SnowGoblin1",  "Ogre1",
                                                 "Barrel",  "Brakka1",      "GoblinShaman", "FrogWarrior",
                                                 "Goblin3", "MummyArcher",  "BarrelHealth", "Golem1"};
        std::optional<Replay> replay = {};
        // A prefix for the ids of the heroes.
        std::string ids = {};
        std::shared_ptr<IEcsSystem> observer = nullptr;
    };

    // A constructor of its own instead of a default argument, because the default values of a
    // nested struct can't be used in a default argument of the class around it.
    Campaign() : Campaign(Setup()) {}
    explicit Campaign(const Setup& setup) : game(MakeLevel(setup)) {
        ReplayInfo record;
        record.replay = setup.replay;
        // The seeds are fixed, so they are no source of differences between two campaigns.
        record.seed = 1;
        record.gameSeed = 2;
        TalentsData& talents = record.playerTalentsData;
        talents.heroesDps = talents.resettableAbilitiesPower = talents.passiveCritChance = FP::_0_50;
        if (setup.observer) game.CurrentFrame->EcsSystems.Add(setup.observer);
        StartupCampaignQuestGame::InitializeCampaignGame(game, record, false);
        // Adds cooldowns and boosters, which only other modes have, so that snapshots contain them.
        *game.GetSystem<HeroesCooldownSystem>() = HeroesCooldownSystem(3);
        *game.GetSystem<BoostersSystem>() = BoostersSystem(MakeBoosters(), MakeBoosters(), -1);
        // Set before Initialize and PostInitialize, like the two systems above, which are replaced
        // as a whole.
        game.GetSystem<SmartSpellCastSystem>()->AutoCast = true;
        game.Initialize();
        game.PostInitialize(MakeHeroes(setup), 0);
    }

    // Sends what a player commands in this step: the start of the battle, a few spells and boosters.
    void SendInput() {
        // Pairs a step with a command and its argument.
        static constexpr std::pair<int32_t, std::pair<InputCode, int32_t>> input[] = {
            {3, {InputCode::Play, 77}},
            {150, {InputCode::UseAbility, int32_t(HeroEnum::Knight)}},
            {170, {InputCode::ActivateBooster, int32_t(GlobalAbilityEnum::EnergyX3)}},
            {400, {InputCode::UseAbility, int32_t(HeroEnum::Archer)}},
        };
        for (const auto& [step, command] : input) {
            // Compares for equality, so SendInput has to be called exactly once in each step. A
            // step left out loses its command, and a second call in the same step sends it twice.
            if (step == game.FrameCount()) game.SendCommand({command.first, 0, command.second});
        }
    }

    Replay GetReplay() const { return game.GetSystem<StreamPlaybackSystem>()->GetReplay(); }

    QuestGame game;

private:
    static std::shared_ptr<EntityConfig> Unit(std::string_view name, FP x, FP y, std::string_view id = "") {
        auto config = std::make_shared<EntityConfig>(name, 3, id);
        config->position = {x, y};
        return config;
    }

    static Configs MakeHeroes(const Setup& setup) {
        Configs heroes;
        for (std::string_view name : setup.heroes) {
            // The number of heroes so far gives the place: two columns at x = -2 and 2, and rows
            // three apart, starting at y = 2. The third hero has number 2 and stands at (-2, -1).
            const int32_t number = heroes.Count();
            heroes.Add(Unit(name, number % 2 * 4 - 2, 2 - number / 2 * 3, setup.ids + std::string(name)));
        }
        return heroes;
    }

    static std::shared_ptr<QuestInfo> MakeLevel(const Setup& setup) {
        auto level = std::make_shared<QuestInfo>();
        level->levelDistance = 90;
        level->energyMultiplier = 200;
        for (std::string_view name : setup.enemies) {
            // Enemies stand five apart from y = 15 on, while x runs from -2 to 2 and starts again.
            // Number 7 stands at (0, 50), and the last of the twelve default enemies at y = 70,
            // within the level's distance of 90.
            const int32_t number = level->entities.Count();
            const auto unit = Unit(name, number % 5 - 2, 15 + 5 * number);
            // Marks every second enemy, beginning with the first, so that a battle contains both
            // kinds.
            if (number % 2 == 0) unit->SetCustomValue(Parameter::spawned, true);
            level->entities.Add(unit);
        }
        return level;
    }

    static BoosterConfigs MakeBoosters() {
        BoosterConfigs boosters;
        // SendInput activates this same booster, so the two must be changed together.
        boosters[GlobalAbilityEnum::EnergyX3] = BoosterConfig(1000, 0, 0, 50, true, true);
        return boosters;
    }
};

}  // namespace battle
