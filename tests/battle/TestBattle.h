#pragma once

#include <initializer_list>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "battle/Forms.h"
#include "battle/movement/MoveSystem.h"
#include "battle/stepping/CommandSystem.h"
#include "battle/stepping/MergeFramesSystem.h"
#include "battle/stepping/QuestGame.h"
#include "math/Tables.h"

namespace battle {

// A battle with the systems and units that a test chooses:
//
//   TestBattle battle({std::make_shared<DamageSystem>()});
//   const EntityRef knight = battle.AddUnit("Knight", AgentType::Player, {0, 0});
//   battle.Step();
class TestBattle {
public:
    using Systems = std::initializer_list<std::shared_ptr<IEcsSystem>>;
    using Values = std::vector<std::pair<Parameter, DataBase>>;

    // Starts the battle, but runs no step. Systems for movement, commands and the end of a step are added.
    explicit TestBattle(Systems systems = {})
        : game(std::make_shared<QuestInfo>()), frame(*game.CurrentFrame) {
        for (const auto& system : systems) frame.EcsSystems.Add(system);
        frame.EcsSystems.Add(std::make_shared<NotParallelMoveSystem>())
            .Add(std::make_shared<MergeFramesSystem>())
            .Add(std::make_shared<CommandSystem>());
        game.Initialize();
        game.LS_StartGame();
    }

    // Adds a unit that takes part immediately. Its health is 1 unless health_amount is set.
    EntityRef AddUnit(std::string_view name, AgentType side, const FPVector2& position,
                      const Values& values = {}) {
        auto config = std::make_shared<EntityConfig>(name, 0, name);
        config->position = position;
        for (const auto& [key, value] : values) config->SetCustomValue(key, value);
        return AddUnit(config, side);
    }

    EntityRef AddUnit(const std::shared_ptr<EntityConfig>& config, AgentType side) {
        const AgentController* const controllers[] = {
            &frame.AllegianceData.PlayerController, &frame.AllegianceData.EnemyController,
            &frame.AllegianceData.GoldHeroController, &frame.AllegianceData.NeutralAgentController};
        const auto unit = frame.CreateEntity(config, *controllers[static_cast<size_t>(side)], {});
        const EntityRef ref = unit->entity.entityRef;
        frame.CurrentEntities.Add(ref);
        frame.EntityToCreate.Remove(ref);
        return ref;
    }

    GameEntity& Unit(const EntityRef& ref) { return *frame.GetGameEntity(ref); }
    FP Health(const EntityRef& ref) { return Unit(ref).HealthComponent.healthAmount; }

    std::vector<uint8_t> Save() const { return Stored(game); }
    // Restores a snapshot of a battle that had the same systems.
    void Restore(std::span<const uint8_t> snapshot) { battle::Restore(game, snapshot); }
    void Step(int32_t steps = 1) {
        for (int32_t i = 0; i < steps; i++) game.Simulate();
    }

    QuestGame game;
    GameFrame& frame;
};

// The Value() functions convert a parameter to the form that configurations store.
inline DataBase Value(FP value) { return {value.RawValue}; }
inline DataBase Value(int32_t value) { return {value}; }
inline DataBase Value(bool value) { return {value}; }
inline DataBase Value(AiType value) { return {static_cast<int32_t>(value)}; }
inline DataBase Value(const char* value) { return {std::string(value)}; }

}  // namespace battle
