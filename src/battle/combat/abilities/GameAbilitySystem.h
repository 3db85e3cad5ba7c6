#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"

namespace battle {

class DamageEffectsSystem;
class DamageSystem;
class ManaSystem;
class QuestGame;

// The effects of boosters and dying barrels, which act on the whole squad or on everything near it.
class GameAbilitySystem : public IEcsSystem, public IEcsInitializeSystem, public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    void Initialize() override;

    void OnLS_ReviveEvent(const LS_ReviveEvent& event);
    void OnLS_FullManaEvent(const LS_FullManaEvent& event);
    void OnLS_FullHPEvent(const LS_FullHPEvent& event);
    void OnLS_EnergyX3Event(const LS_EnergyX3Event& event);
    void OnLS_InfinityEnergyEvent(const LS_InfinityEnergyEvent& event);
    void OnLS_StrikeEvent(const LS_StrikeEvent& event);
    void OnLS_ShieldEvent(const LS_ShieldEvent& event);
    void OnLS_DamageEvent(const LS_DamageEvent& event);

    // Brings the dead heroes back, with full health if "config" is null.
    void LS_Resurrect(Ptr<const BoosterConfig> config);
    // Sets the heroes' health to a share of its maximum, which may exceed 100 percent.
    void LS_Healing(const BoosterConfig& config);
    // Heals the heroes fully.
    void LS_Healing();
    // Hits every enemy near the squad.
    void LS_Strike(const BoosterConfig& config);
    void LS_Shield(const BoosterConfig& config);
    void LS_IncreaseDamage(const BoosterConfig& config);

    bool HasEnergyX3 = false;

protected:
    void State(base::Archive& ar) override { ar(HasEnergyX3); }

private:
    // How far a strike reaches from the squad, squared.
    static constexpr FP strikeDistanceSquared = 900;

    // Calls a function with every living hero: its reference and its unit.
    template <class Action>
    void ForEachHero(Action action);
    void Heal(const EntityRef& hero, FP amount);

    Ptr<QuestGame> game;
    Ptr<GameFrame> gameFrame;
    Ptr<ManaSystem> manaSystem;
    Ptr<DamageEffectsSystem> damageEffectsSystem;
    Ptr<DamageSystem> damageSystem;
    Subscriptions subscriptions;
};

}  // namespace battle
