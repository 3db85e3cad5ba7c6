#pragma once

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "meta/heroes/TextWithBonus.h"

namespace meta {

// A hero's health, damage and damage per second, with what the next level adds to them.
class UICharacterParamsControl : public engine::RectComponent {
public:
    // Raised with true when all three numbers have been counted up.
    engine::Event<bool> Completed;

    // "next" is the configuration at the next level; if it is null, no bonus is shown.
    void UpdateData(const battle::EntityConfig& current, const battle::EntityConfig* next, bool isUpgrading);
    // Shows one of the player's heroes. The bonus appears when there are enough cards for the next level.
    void UpdateData(const battle::Hero& hero, bool isUpgrading);
    void Complete();
    void PrepareCounterNext();
    bool IsActive() const { return health->IsActive() || damage->IsActive() || dps->IsActive(); }

    void OnCreated() override;

private:
    void OnCompleted(TextWithBonus& text);

    engine::Ref<TextWithBonus> health, damage, dps;
    int32_t completeCount = 0;

    ENGINE_CLASS(UICharacterParamsControl, (engine::RectComponent), (health, damage, dps))
};

// The content of a bubble with a hero's parameters.
class UIHeroParametersHintContent : public engine::RectComponent {
public:
    void UpdateStats(const battle::Hero& hero, bool isUpgrade) { heroStats->UpdateData(hero, isUpgrade); }

private:
    engine::Ref<UICharacterParamsControl> heroStats;

    ENGINE_CLASS(UIHeroParametersHintContent, (engine::RectComponent), (heroStats))
};

}  // namespace meta
