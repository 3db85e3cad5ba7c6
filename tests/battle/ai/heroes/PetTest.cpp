/*
 * Tests the pets Santa, Snowman and SuccubChan, which throw effects at units without a cast. The
 * pet is the hero of its scene and stands at the origin, so the places of the other units give
 * their distance from it. The tests ask DamageEffectsSystem whom a throw has reached and when.
 * They also compare a restored battle with the one it was saved from, and fix the size of the
 * stored behaviour.
 */
#include "battle/ai/heroes/HeroScene.h"
#include "battle/combat/EffectsExtension.h"

namespace battle {
namespace {

TEST(PetTest, SantaFreezesTheNearestEnemyWithoutGold) {
    HeroScene scene("Santa");
    // The gold hero is 3 away, near about 6.1 and far 9, so the closest unit of all must be passed
    // over.
    const EntityRef gold = scene.PlaceHero("GoldHero", AgentType::Enemy, {0, 3});
    const EntityRef near = scene.Place(AgentType::Enemy, {1, 6});
    const EntityRef far = scene.Place(AgentType::Enemy, {0, 9});
    const auto effects = scene.game.GetSystem<DamageEffectsSystem>();
    const auto isFrozen = [&](const EntityRef& unit) {
        return effects->ContainsDamageEffect(unit, EntityTypes::FreezingEffect);
    };
    std::vector<int32_t> frozen;
    for (int32_t step = 0; step < 400; step++) {
        const bool before = isFrozen(near);
        scene.Step();
        EXPECT_FALSE(isFrozen(gold) || isFrozen(far));
        // Notes only the step in which a freeze begins, so one that lasts for many steps counts
        // once. Steps count from 0 here, which doesn't matter since just their difference is
        // checked.
        if (isFrozen(near) && !before) frozen.push_back(step);
    }
    // The throw takes 32 steps, the reload 160 and the turn a few.
    ASSERT_EQ(frozen.size(), 2u);
    EXPECT_GE(frozen[1] - frozen[0], 192);
    EXPECT_LE(frozen[1] - frozen[0], 198);
}

TEST(PetTest, SuccubChanShieldsAHeroInReachThatHasNoShield) {
    HeroScene scene("SuccubChan");
    // The gold hero is nearest and has no shield, yet the knight must be chosen.
    scene.PlaceHero("GoldHero", AgentType::Player, {1, 0});
    // The reach of 12 includes its bound: the knight at exactly 12 gets a shield, and the archer
    // at 12.01 doesn't.
    const EntityRef knight = scene.PlaceHero("Knight", AgentType::Player, {0, 12});
    const EntityRef archer = scene.PlaceHero("Archer", AgentType::Player, {0, FP(12) + FP::_0_01});
    const EntityRef healer = scene.PlaceHero("Healer", AgentType::Player, {2, 0});
    const auto effects = scene.game.GetSystem<DamageEffectsSystem>();
    const auto shieldOf = [&](const EntityRef& hero) { return effects->GetDamageEffect<ShieldEffect>(hero); };
    const auto old = EffectsExtension::CreateShieldEffect(scene.frame, healer, 10, 1000);
    effects->AddEffect(healer, old->entity.entityRef);

    // The shield is thrown in the 13th step, and flies 15 units a second.
    scene.Step(12 + 20);
    // At 15 units a second, the 12 units to the knight take 0.8 seconds. The shield is thus still
    // in the air after 32 steps, and must have arrived after 42.
    EXPECT_FALSE(shieldOf(knight));
    scene.Step(10);
    ASSERT_TRUE(shieldOf(knight));
    EXPECT_EQ(shieldOf(knight)->effectId, EffectId::LoveShieldEffect);
    EXPECT_FALSE(shieldOf(archer));
    // Compares with the very effect that was added above, so a new shield in place of the old one
    // would fail as well.
    EXPECT_EQ(shieldOf(healer), old);
}

TEST(PetTest, AHealerAlsoHealsWhomSuccubChanPassesOver) {
    HeroScene scene("SuccubChan");
    const EntityRef healer = scene.PlaceHero("Healer", AgentType::Player, {2, 0});
    const EntityRef knight = scene.PlaceHero("Knight", AgentType::Player, {0, 2});
    HealthComponent& health = scene.Unit(knight).HealthComponent;
    health.SetHealth(FP::_0_50);
    health.Merge();
    const auto effects = scene.game.GetSystem<DamageEffectsSystem>();
    // A shield takes the knight out of SuccubChan's choice, like the healer in the test above, but
    // must not keep the healer's special from it.
    effects->AddEffect(knight, EffectsExtension::CreateShieldEffect(scene.frame, knight, 10, 1000));

    scene.Unit(healer).SpellCasted = true;
    // Nobody here is an enemy, so the single change of health is the heal.
    EXPECT_EQ(scene.Watch(knight, 3).size(), 1u);
}

TEST(PetTest, ARestoredPetGoesOnAsBefore) {
    for (const char* kind : {"Snowman", "SuccubChan"}) {
        // The battle is restored before the throw, after it, and during the reload.
        for (int32_t step : {5, 20, 100}) {
            HeroScene scene(kind), restored(kind);
            // Friends and enemies stand at three distances each, so a pet that shields and a pet
            // that throws at enemies both have a choice, which the restored battle must repeat.
            for (FP x : {FP(1), FP(2), FP(3)}) {
                scene.PlaceHero("Knight", AgentType::Player, {x, 0});
                scene.Place(AgentType::Enemy, {x, 8});
            }
            scene.Step(step);
            // The second battle hasn't made a step yet, so its progress has to come from the
            // snapshot alone.
            restored.Restore(scene.Save());
            scene.Step(250);
            restored.Step(250);
            EXPECT_EQ(restored.Save(), scene.Save()) << kind << " from " << step;
        }
    }
}

// Snapshots also store values that could be looked up again.
TEST(PetTest, StoresAsMuchAsEver) {
    // A value that is added to the stored behaviour, or left out of it, changes the size expected
    // here.
    const std::pair<const char*, size_t> sizes[] = {{"Santa", 1737}, {"SuccubChan", 1713}};
    for (const auto& [kind, size] : sizes) {
        HeroScene scene(kind);
        scene.Step();
        EXPECT_EQ(Stored(*scene.frame.GetActionMachine(scene.hero)).size(), size) << kind;
    }
}

}  // namespace
}  // namespace battle
