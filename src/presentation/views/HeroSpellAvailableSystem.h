#pragma once

#include <map>

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/stepping/QuestGame.h"

namespace presentation {

// Marks the heroes that can cast now, and knows which boosters run.
class HeroSpellAvailableSystem : public battle::IEcsSystem,
                                 public battle::IEcsVisualizeSystem,
                                 public battle::IEcsRestoreVisualSystem {
public:
    int32_t GetPriority() const override { return Priority(battle::SystemPriority::High); }
    void Inject(battle::Injector& inject) override { inject(manaSystem, game, damageEffectsSystem); }
    void Visualize() override;
    // The marks were sent before anybody had a body.
    void RestoreVisual() override { showFlagDictionary.clear(); }

    // With the seconds that are left of each; -1 for one without a time.
    const std::map<battle::GlobalAbilityEnum, float>& GetActiveBoosters();

private:
    struct Data {
        // Whoever is revived is another unit, whose body has no mark yet.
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
