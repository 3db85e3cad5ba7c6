#pragma once

#include "base/serialization/Archive.h"
#include "battle/combat/abilities/BoosterConfig.h"
#include "battle/combat/abilities/Boosters.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

class QuestGame;

// Starts the boosters that the player activates, and counts them. Subclasses also offer boosters.
class BoostersSystem : public IEcsSystem,
                       public IEcsBoosterSystem,
                       public IEcsSimulateSystem,
                       public IEcsExecuteCommandSystem,
                       public base::SerializableState {
public:
    BoostersSystem(const BoosterConfigs& configs, const BoosterConfigs& snapshot, FP bonusEnableDistance);

    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 1); }
    void Inject(Injector& inject) override;

    // Queues a booster, which starts in the next step.
    void ActivateBooster(GlobalAbilityEnum booster) { boosters.Add(booster); }
    // Null for a booster that the battle doesn't have.
    const BoosterConfig* FindConfig(GlobalAbilityEnum booster) const { return boostersConfig.Find(booster); }
    // Called when a dying unit drops a booster; None is a random one. Does nothing outside survival runs.
    void GenerateOrActivateBooster(GlobalAbilityEnum) override {}

    void Simulate(GameFrame& frame) override;
    void Execute(const Command& command) override;

    battle::Boosters Boosters;
    // Steps until the offered booster can be used, and their initial number.
    int32_t BoosterDelay = 0;
    int32_t BoosterDelayTarget = 1;
    // The booster on offer.
    GlobalAbilityEnum BoosterType = GlobalAbilityEnum::None;
    // The settings that the run began with.
    BoosterConfigs BoostersSnapshot;

protected:
    void State(base::Archive& ar) override;

    Ptr<QuestGame> game;
    BoosterConfigs boostersConfig;
    // The distance from which on boosters are offered. Negative if the level offers none.
    FP bonusEnableDistance;
    FastList<GlobalAbilityEnum> availableBoosters{8};

private:
    void UseBooster(GameFrame& frame, GlobalAbilityEnum booster);

    // The boosters that were activated but haven't started yet.
    FastList<GlobalAbilityEnum> boosters{8};
};

}  // namespace battle
