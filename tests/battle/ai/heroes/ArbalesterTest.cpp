/*
 * Checks step by step when the bolts of the common and the special attack land, and that a battle
 * restored from a snapshot goes on alike.
 */
#include "battle/ai/heroes/HeroScene.h"

namespace battle {
namespace {

TEST(ArbalesterTest, ShootsAtOnceAndFasterInItsSpecial) {
    HeroScene scene("Arbalester");
    GameEntity& hero = scene.Unit(scene.hero);
    const EntityRef enemy = scene.Place(AgentType::Enemy, {0, 1});
    // The hero deals 110 a second, which is 84 in 24 steps. A bolt flies for two steps.
    EXPECT_EQ(scene.Watch(enemy, 72), (Happenings{{3, -84}, {27, -84}, {51, -84}}));

    // The flag starts the special after step 72. It lasts 96 steps with a bolt every 8, so 12
    // bolts land from step 75 to step 163, and the flag is cleared without the test's help in step
    // 168.
    hero.SpellCasted = true;
    Happenings bolts;
    for (int32_t step = 75; step < 75 + 96; step += 8) bolts.push_back({step, -60});
    EXPECT_EQ(scene.Watch(enemy, 95), bolts);
    EXPECT_TRUE(hero.SpellCasted);
    scene.Step();
    EXPECT_FALSE(hero.SpellCasted);
}

TEST(ArbalesterTest, ARestoredFightGoesOnAsBefore) {
    for (bool casting : {false, true}) {
        for (int32_t step : {3, 29}) {
            HeroScene scene("Arbalester"), restored("Arbalester");
            scene.Place(AgentType::Enemy, {0, 9});
            scene.Unit(scene.hero).SpellCasted = casting;
            scene.Step(step);
            // No enemy is placed in the restored scene, so the snapshot must bring it.
            restored.Restore(scene.Save());
            scene.Step(100);
            restored.Step(100);
            EXPECT_EQ(restored.Save(), scene.Save()) << casting << " from " << step;
        }
    }
}

}  // namespace
}  // namespace battle
