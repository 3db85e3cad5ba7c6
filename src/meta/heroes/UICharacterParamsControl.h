#pragma once

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "meta/heroes/TextWithBonus.h"

namespace meta {

// How much a hero bears and how hard he strikes, with what the next level adds.
class UICharacterParamsControl : public engine::RectComponent {
public:
    // All three have counted to the end.
    engine::Event<bool> Completed;

    // Without a next configuration there is no bonus to show.
    void UpdateData(const battle::EntityConfig& current, const battle::EntityConfig* next, bool isUpgrading);
    // The same of a hero of the player's, who has his bonus as soon as he has the cards.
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

// The same in a bubble.
class UIHeroParametersHintContent : public engine::RectComponent {
public:
    void UpdateStats(const battle::Hero& hero, bool isUpgrade) { heroStats->UpdateData(hero, isUpgrade); }

private:
    engine::Ref<UICharacterParamsControl> heroStats;

    ENGINE_CLASS(UIHeroParametersHintContent, (engine::RectComponent), (heroStats))
};

}  // namespace meta
