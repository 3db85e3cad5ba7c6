#pragma once

#include <map>

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/stepping/QuestGame.h"

namespace presentation {

// Marks the heroes that can cast now, and lists the active boosters.
class HeroSpellAvailableSystem : public battle::IEcsSystem,
                                 public battle::IEcsVisualizeSystem,
                                 public battle::IEcsRestoreVisualSystem {
public:
    int32_t GetPriority() const override { return Priority(battle::SystemPriority::High); }
    void Inject(battle::Injector& inject) override { inject(manaSystem, game, damageEffectsSystem); }
    void Visualize() override;
    // Sends all marks again, because the first ones were sent before the bodies existed.
    void RestoreVisual() override { showFlagDictionary.clear(); }

    // The remaining seconds of each active booster, or -1 if it has no time limit.
    const std::map<battle::GlobalAbilityEnum, float>& GetActiveBoosters();

private:
    struct Data {
        // The unit that Flag describes. A revived hero is a new unit, and has to be marked again.
        battle::EntityRef hero;
        bool Flag = false;
        int32_t AbilityIndex = 0;
    };

    void Mark(const battle::EntityRef& hero, bool hasMana);
    template <class Effect>
    void AddEffect(battle::GlobalAbilityEnum booster);

    battle::Ptr<battle::ManaSystem> manaSystem;
    battle::Ptr<battle::QuestGame> game;
    battle::Ptr<battle::DamageEffectsSystem> damageEffectsSystem;
    std::map<battle::HeroEnum, Data> showFlagDictionary;
    std::map<battle::GlobalAbilityEnum, float> activeBoosters;
};

}  // namespace presentation
