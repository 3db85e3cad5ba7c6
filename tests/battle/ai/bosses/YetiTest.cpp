/*
 * Checks when a yeti may summon and whose strength its wave follows. The first test asks for the
 * summoning by a flag on the yeti and counts the impulses, the second reads the hit on a hero.
 */
#include <gtest/gtest.h>

#include "battle/ai/bosses/Boss.h"
#include "battle/combat/EffectsExtension.h"

namespace battle {
namespace {

using enum Parameter;

struct Summons {
    int32_t count = 0;
    void OnImpulse(const ApplyImpulseEvent& event) { count += event.impulse == AnimImpulse::Summon; }
};

TEST(YetiTest, SummonsNobodyWhileOneWhomItSummonedLives) {
    for (const bool summoned : {false, true}) {
        Arena battle;
        battle.AddTarget({0, -8});
        const EntityRef yeti = battle.AddMob({0, 0}, Boss(AiType::Yeti, {}));
        // It is on the yeti's side in both rounds and differs only in its IsSpawned flag, so its
        // mere presence must not stop the summoning.
        const EntityRef companion = battle.AddTarget({0, 5}, AgentType::Enemy);
        battle.Unit(companion).SpawnComponent.IsSpawned = summoned;
        battle.Unit(yeti).SpawnComponent.SpawnBehaviorAction = true;
        // The trigger marks the yeti itself as spawned, too. It must not be taken for a companion.
        battle.Unit(yeti).SpawnComponent.IsSpawned = true;
        Summons summons;
        battle.frame.Subscribe<&Summons::OnImpulse>(yeti, &summons);
        battle.Step(40);
        EXPECT_EQ(summons.count, summoned ? 0 : 1);
    }
}

TEST(YetiTest, WhatStrengthensTheVictimStrengthensTheWave) {
    Arena battle;
    const EntityRef hero = battle.AddTarget({0, -3});
    battle.AddMob({0, 0}, Boss(AiType::Yeti, {{splash_distance, Value(FP(4))}}));
    // The effect is attached to the hero, who is the one struck, and the yeti itself gets none.
    const auto strength = EffectsExtension::CreateIncreaseDamageEffect(battle.frame, hero, 50, 100);
    battle.frame.GetSystem<DamageEffectsSystem>()->AddEffect(hero, strength->entity.entityRef);
    battle.Step(10);
    EXPECT_EQ(battle.HitsOn(hero), (Arena::Hits{{5, 30}}));
}

}  // namespace
}  // namespace battle
