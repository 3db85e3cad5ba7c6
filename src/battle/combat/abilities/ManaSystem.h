#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/world/CoreConstants.h"
#include "battle/world/EntityRef.h"

namespace battle {

class DamageEffectsSystem;
class RandomSystem;

// The energy that a side's heroes share to pay for their spells.
class ManaSystem : public IEcsSystem,
                   public IEcsSimulateSystem,
                   public IEcsExecuteCommandSystem,
                   public base::SerializableState {
public:
    static constexpr FP EnergyCastPrice = 100;
    static constexpr FP MaxEnergy = 300;
    static constexpr FP EnergyRestorePerFrame{0.4f};

    // "multiplier" scales how fast energy comes back. Negative values count as 0.
    explicit ManaSystem(FP multiplier);

    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 2); }
    void Inject(Injector& inject) override;

    bool HasMana() const { return IsInfinityEnergy() || currentEnergy >= EnergyCastPrice; }
    // Subtracts the price of a cast, unless the caster's talent or infinite energy makes it free.
    void Cast(const EntityRef& caster);
    void SetToFull() { currentEnergy = MaxEnergy; }
    // Fills the energy and makes casts free for some steps.
    void InfinityEnergy(int32_t ticks);
    // Multiplies the recovery of energy for the rest of the battle.
    void Multiply(FP value) { boosterMultiplier = value; }

    FP GetCurrentEnergy() const { return currentEnergy; }
    bool IsInfinityEnergy() const { return infinityEnergyTime > 0; }
    // In seconds.
    float GetInfinityEnergyTime() const { return Seconds(infinityEnergyTime); }
    bool IsX3Energy() const { return boosterMultiplier == 3; }

    void Simulate(GameFrame& frame) override;
    void Execute(const Command& command) override;

protected:
    void State(base::Archive& ar) override;

private:
    bool IsFreeManaCast(const EntityRef& caster);

    Ptr<GameFrame> gameFrame;
    Ptr<DamageEffectsSystem> damageEffectsSystem;
    Ptr<RandomSystem> randomSystem;

    FP currentEnergy = MaxEnergy;
    FP multiplier;
    FP boosterMultiplier = 1;
    // Steps left. Keeps counting below 0.
    int32_t infinityEnergyTime = 0;
};

}  // namespace battle
