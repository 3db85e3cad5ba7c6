#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/CombatLogSystem.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/MergeFramesSystem.h"
#include "battle/combat/MoveSquadSystem.h"
#include "battle/combat/MoveSystem.h"
#include "battle/combat/SquadPositionSystem.h"
#include "battle/combat/StartBuffSystem.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/GameAbilitySystem.h"
#include "battle/combat/abilities/HeroesCooldownSystem.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/combat/abilities/SpellCastSystem.h"
#include "battle/combat/targeting/ProjectileSystem.h"
#include "battle/modes/CampaignCompletionStatusSystem.h"
#include "battle/modes/CompleteGameByDistanceService.h"
#include "battle/modes/CompleteGameSystem.h"
#include "battle/modes/GameAgentSystem.h"
#include "battle/modes/GoldAmountSystems.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/modes/RandomSystem.h"
#include "battle/modes/TriggerSystem.h"
#include "battle/stepping/CommandSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StreamPlaybackSystem.h"
#include "math/Tables.h"
#include "math/serialization/BitStreamReader.h"
#include "math/serialization/BitStreamWriter.h"

namespace battle {

// The heroes of the database, or all other kinds of units.
inline std::vector<std::string_view> CharacterNames(bool heroes) {
    std::vector<std::string_view> names;
    for (const auto& [name, settings] : CharactersSettings::instance().localCharacters) {
        if (HeroUtils::IsHero(EntityConfig(name, 0, "")) == heroes) names.push_back(name);
    }
    return names;
}

// A whole campaign battle: a squad with its gold carrier marches through several kinds of enemies. Needs the
// database of the characters.
class Campaign {
public:
    struct Setup {
        std::vector<std::string_view> heroes = {"Knight", "DarkKnight", "Archer", "Frost_Mage"};
        std::vector<std::string_view> enemies = {"Goblin1", "GoblinArcher", "SnowGoblin1",  "Ogre1",
                                                 "Barrel",  "Brakka1",      "GoblinShaman", "FrogWarrior",
                                                 "Goblin3", "MummyArcher",  "BarrelHealth", "Golem1"};
        std::optional<Replay> replay = {};
        std::shared_ptr<IEcsSystem> observer = nullptr;
    };

    Campaign() : Campaign(Setup()) {}
    explicit Campaign(const Setup& setup)
        : playback(std::make_shared<StreamPlaybackSystem>(setup.replay)), game(MakeLevel(setup)) {
        GameFrame& frame = *game.CurrentFrame;
        frame.enemies = game.QuestInfo->entities;
        frame.statistics.goldAmount = game.QuestInfo->Gold();
        TalentsData talents;
        talents.heroesDps = talents.resettableAbilitiesPower = talents.passiveCritChance = FP::_0_50;

        if (setup.observer) frame.EcsSystems.Add(setup.observer);
        frame.EcsSystems.Add(std::make_shared<HeroesCooldownSystem>(3))
            .Add(std::make_shared<BoostersSystem>(MakeBoosters(), MakeBoosters(), -1))
            .Add(std::make_shared<ManaSystem>(2))
            .Add(std::make_shared<CompleteGameByDistanceService>(90))
            .Add(std::make_shared<CompleteGameSystem>())
            .Add(std::make_shared<MobGenerateSystem>())
            .Add(std::make_shared<MoveSquadSystem>())
            .Add(std::make_shared<SquadPositionSystem>())
            .Add(std::make_shared<NotParallelMoveSystem>())
            .Add(std::make_shared<DamageEffectsSystem>())
            .Add(std::make_shared<BehaviourSystem>())
            .Add(std::make_shared<TriggerSystem>())
            .Add(std::make_shared<ProjectileSystem>())
            .Add(std::make_shared<SmartSpellCastSystem>(AgentType::Player, true, true))
            .Add(std::make_shared<MergeFramesSystem>())
            .Add(std::make_shared<GameAgentSystem>())
            .Add(std::make_shared<DamageSystem>())
            .Add(std::make_shared<CampaignCompletionStatusSystem>())
            .Add(std::make_shared<CampaignGoldAmountSystem>())
            .Add(std::make_shared<CombatLogSystem>())
            .Add(playback)
            .Add(std::make_shared<GameAbilitySystem>())
            .Add(std::make_shared<RandomSystem>(1, 2, 3))
            .Add(std::make_shared<SpellCastSystem>())
            .Add(std::make_shared<StartBuffSystem>(talents))
            .Add(std::make_shared<CommandSystem>());
        game.Initialize();
        game.PostInitialize(MakeHeroes(setup), 0);
    }

    // What a player does: starts the battle and uses a few spells and boosters.
    void SendInput() {
        static constexpr std::pair<int32_t, std::pair<InputCode, int32_t>> input[] = {
            {3, {InputCode::Play, 77}},
            {150, {InputCode::UseAbility, int32_t(HeroEnum::Knight)}},
            {170, {InputCode::ActivateBooster, int32_t(GlobalAbilityEnum::EnergyX3)}},
            {400, {InputCode::UseAbility, int32_t(HeroEnum::Archer)}},
        };
        for (const auto& [step, command] : input) {
            if (step != game.FrameCount()) continue;
            Command sent(command.first, 0);
            sent.AddInt(command.second);
            game.SendCommand(std::move(sent));
        }
    }

    std::vector<uint8_t> Snapshot() const {
        math::BitStreamWriter writer;
        game.Write(writer);
        return writer.GetSerializedData();
    }
    void Restore(std::vector<uint8_t> snapshot) {
        math::BitStreamReader reader(std::move(snapshot));
        game.Read(reader);
    }

    std::shared_ptr<StreamPlaybackSystem> playback;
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
            const int32_t number = heroes.Count();
            heroes.Add(Unit(name, number % 2 * 2 - 1, 2 - number / 2 * 2, name));
        }
        return heroes;
    }

    static std::shared_ptr<QuestInfo> MakeLevel(const Setup& setup) {
        auto level = std::make_shared<QuestInfo>();
        for (std::string_view name : setup.enemies) {
            const int32_t number = level->entities.Count();
            const auto unit = Unit(name, number % 5 - 2, 15 + 5 * number);
            if (number % 2 == 0) unit->SetCustomValue(Parameter::spawned, true);
            level->entities.Add(unit);
        }
        return level;
    }

    static BoosterConfigs MakeBoosters() {
        BoosterConfigs boosters;
        boosters[GlobalAbilityEnum::EnergyX3] = BoosterConfig(1000, 0, 0, 50, true, true);
        return boosters;
    }
};

}  // namespace battle
