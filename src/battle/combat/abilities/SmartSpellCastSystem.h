#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/stepping/SubtractiveRandom.h"

namespace battle {

class ISpellCastEcsSystem;

// Casts the spells of a side's heroes automatically: now and then the most useful one.
class SmartSpellCastSystem : public IEcsSystem,
                             public IEcsInitializeSystem,
                             public IEcsSimulateSystem,
                             public IEcsExecuteCommandSystem,
                             public IEcsEntityCreateSystem,
                             public IEcsEntityDestroySystem,
                             public base::SerializableState {
public:
    // With useCommands, casts are sent as commands and logged like the player's own.
    SmartSpellCastSystem(AgentType agentType, bool autoCast, bool useCommands);

    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 13); }
    void Inject(Injector& inject) override;

    void Initialize() override;
    void Simulate(GameFrame& frame) override;
    void Execute(const Command& command) override;
    void OnEntityCreate(const EntityRef& entityRef) override;
    void OnEntityDestroy(const EntityRef& entityRef) override;

    // The battle screen may change this at any time.
    bool AutoCast;

protected:
    void State(base::Archive& ar) override;

private:
    using Logic = std::unique_ptr<BaseSpellCastLogic>;

    // The hero whose spell is worth most now, or null.
    const BaseSpellCastLogic* ChooseSpell(GameFrame& frame) const;
    void ChangeIndexes();
    void RestoreRandom();
    void LogicsState(base::Archive& ar);

    Ptr<GameFrame> gameFrame;
    Ptr<ISpellCastEcsSystem> spellCastSystem;

    bool useCommands;
    // The steps left until the next spell and until the first one. Both keep counting below 0.
    int32_t timeBetweenSpells = 0;
    int32_t timeBeforeStart = 0;
    // Created by the Play command, which contains the seed.
    std::optional<SubtractiveRandom> spellRandom;
    int32_t randomUsed = 0;
    int32_t gameSeed = 0;
    AgentType agentType;
    std::vector<Logic> logics;
};

// SmartSpellCastSystem for the other side of a duel, which chooses after the player's side.
class SmartSpellCastEnemySystem : public SmartSpellCastSystem {
public:
    using SmartSpellCastSystem::SmartSpellCastSystem;
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 14); }
};

}  // namespace battle
