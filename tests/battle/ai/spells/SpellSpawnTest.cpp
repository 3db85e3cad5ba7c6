/*
 * Follows the special attacks of heroes from the moment SpellCasted is set until the hero clears
 * it. The tests check when and where the spell units appear, how strong they are and when the
 * special counts as finished. A fire mage gets the most attention, because its special lasts as
 * long as its vortex, even if the mage is frozen when the vortex ends. The last test restores
 * specials midway and compares hashes.
 */
#include "battle/ai/heroes/HeroScene.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/StateHash.h"

namespace battle {
namespace {

TEST(SpellSpawnTest, SpellsGoOutAtTheirStepsAlongTheMarch) {
    const struct {
        std::string_view hero, skin;
        AgentType side;
        std::string_view spell;
        // The caster stands at 5. Players send spells up the level and enemies down it, so a frost
        // wall two units ahead appears at 7 for one side and at 3 for the other.
        FP place;
        std::vector<int32_t> steps;
        // The frame in which SpellCasted is cleared. The vortex's flight of 12 / 4 = 3 seconds
        // makes 96 of the 99 steps between its start and this end.
        int32_t end;
    } cases[] = {
        {"Archer", "", AgentType::Player, "ArcherSpell", 6, {5, 25, 45}, 61},
        {"ElfAxeman", "", AgentType::Enemy, "AxemanSpell", 4, {9, 29, 49}, 61},
        {"Frost_Mage", "", AgentType::Player, "FrostWall", 7, {11}, 97},
        {"Frost_Mage", "DarkQueen", AgentType::Enemy, "DarkFrostWall", 3, {11}, 97},
        // A fire mage's special ends with its vortex, which flies 12 units at 4 a second.
        {"Fire_Mage", "DarkLord", AgentType::Player, "DarkVortex", 8, {11}, 110},
    };
    for (const auto& [kind, skin, side, spell, place, steps, end] : cases) {
        SCOPED_TRACE(kind);
        HeroScene scene("GoldRunner");
        const auto& units = scene.frame.CurrentEntities;
        const EntityRef caster = scene.PlaceHero(kind, side, {0, 5}, skin);
        scene.Unit(caster).SpellCasted = true;

        std::vector<int32_t> spawned;
        // The limit of 200 frames makes a special that never ends fail the test instead of hanging
        // it.
        while (scene.Unit(caster).SpellCasted && scene.frame.FrameCount < 200) {
            const int32_t before = units.Count();
            scene.Step();
            // A spell shows as a growing number of units, and the newest unit is the last in the
            // list.
            if (units.Count() <= before) continue;
            const EntityRef newest = units[units.Count() - 1];
            EXPECT_EQ(scene.frame.GetConfig(newest)->GetName(), spell);
            EXPECT_EQ(scene.Unit(newest).GetPosition(), FPVector2(0, place));
            spawned.push_back(scene.frame.FrameCount);
        }
        EXPECT_EQ(spawned, steps);
        EXPECT_EQ(scene.frame.FrameCount, end);
    }
}

TEST(SpellSpawnTest, ASpellIsAsStrongAsItsCaster) {
    const struct {
        const char* hero;
        int32_t damage;
    } cases[] = {{"Archer", 90}, {"Fire_Mage", 80}, {"Frost_Mage", 150}};
    for (const auto& [kind, damage] : cases) {
        // Without an attack range the hero only casts.
        HeroScene scene(kind, {{Parameter::attack_range, Value(FP(0))}});
        const EntityRef enemy = scene.Place(AgentType::Enemy, {0, 6});
        scene.frame.GetConfig(scene.hero)->AbilityPower = 150;
        const auto boost = EffectsExtension::CreateIncreaseDamageEffect(scene.frame, scene.hero, 100, 300);
        scene.game.GetSystem<DamageEffectsSystem>()->AddEffect(scene.hero, boost->entity.entityRef);
        scene.Unit(scene.hero).SpellCasted = true;
        const Happenings hits = scene.Watch(enemy, 80);
        ASSERT_FALSE(hits.empty()) << kind;
        // Ability power and boost together triple the damage, so the archer's 90 arrives as -270.
        // Losses of health are negative.
        EXPECT_EQ(hits[0].amount, -damage * 3) << kind;
    }
}

TEST(SpellSpawnTest, AFireMageFightsBesideItsVortexAndThenCastsAgain) {
    HeroScene scene("Fire_Mage");
    GameEntity& mage = scene.Unit(scene.hero);
    // This enemy stands beside the way of the vortex.
    const EntityRef enemy = scene.Place(AgentType::Enemy, {6, 7});
    mage.SpellCasted = true;
    // The vortex flies along the middle and misses this enemy, so these hits are the mage's own,
    // made while its special is still going on.
    EXPECT_FALSE(scene.Watch(enemy, 100).empty());
    EXPECT_TRUE(mage.SpellCasted);
    // The vortex ends around step 110, between the checks after 100 and 120 steps.
    scene.Step(20);
    EXPECT_FALSE(mage.SpellCasted);

    const int32_t units = scene.frame.CurrentEntities.Count();
    mage.SpellCasted = true;
    scene.Step(60);
    // After 60 steps the second vortex is still flying, which makes one unit more than before the
    // cast.
    EXPECT_EQ(scene.frame.CurrentEntities.Count(), units + 1);
}

// The vortex ends while the mage is frozen, and another unit gets its slot.
TEST(SpellSpawnTest, AFrozenFireMageLearnsThatItsVortexHasEnded) {
    HeroScene scene("Fire_Mage");
    scene.Unit(scene.hero).SpellCasted = true;
    // The vortex appears in step 11, so it is now the newest unit.
    scene.Step(12);
    const auto& units = scene.frame.CurrentEntities;
    const EntityRef vortex = units[units.Count() - 1];
    const auto freezing = EffectsExtension::CreateFreezingEffect(scene.frame, scene.hero, 300);
    scene.game.GetSystem<DamageEffectsSystem>()->AddEffect(scene.hero, freezing->entity.entityRef);
    scene.Step(250);
    // The same index proves that the slot has been reused. The mage therefore can't conclude from
    // an occupied slot that its vortex is still there.
    EXPECT_EQ(scene.Place(AgentType::Enemy, {0, 90}).index, vortex.index);
    EXPECT_TRUE(scene.Unit(scene.hero).SpellCasted);
    // The freeze of 300 began after step 12 and ends around 312. These steps lead to 322, so the
    // mage has a few of its own to notice the end.
    scene.Step(60);
    EXPECT_FALSE(scene.Unit(scene.hero).SpellCasted);
}

TEST(SpellSpawnTest, ARestoredSpecialGoesOnAsBefore) {
    for (const char* kind : {"Axeman", "Archer", "Fire_Mage", "Frost_Mage"}) {
        // Step 3 comes before the first spell goes out, while 17 and 45 fall later in the special.
        for (int32_t step : {3, 17, 45}) {
            HeroScene scene(kind), restored(kind);
            const EntityRef enemy = scene.Place(AgentType::Enemy, {0, 4});
            scene.Unit(scene.hero).SpellCasted = true;
            scene.Step(step);
            restored.Restore(scene.Save());
            EXPECT_FALSE(scene.Watch(enemy, 80).empty());
            // Watching has moved the first scene on by 80 steps, so the restored one needs as many
            // before the hashes can be compared.
            restored.Step(80);
            EXPECT_EQ(StateHash(restored.game), StateHash(scene.game)) << kind << " from " << step;
        }
    }
}

}  // namespace
}  // namespace battle
