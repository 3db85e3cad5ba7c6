/*
 * Checks when the specials of heroes act, whom they reach and how they end. Caster builds a scene
 * with known spell values, Cast raises the SpellCasted flag, and the hero drops it once the
 * special is over. Units are placed and the spell is cast before the first step where a test
 * expects exact steps, because Watch reports the frame count of the battle. Other tests disturb a
 * running special with damage, marching or a restored snapshot.
 */
#include "battle/ai/heroes/HeroScene.h"
#include "battle/combat/EffectsExtension.h"

namespace battle {
namespace {

// Lies within the spell_range of 10 that Caster sets, so a change of health here comes from the
// special. The Rogue with a range of 1 shows that nothing else reaches this far: its case expects
// no change.
constexpr FPVector2 outOfAttackReach(0, 8);

// Returns a scene with a hero whose spell deals or heals 100.
HeroScene Caster(const char* kind, const TestBattle::Values& more = {}) {
    TestBattle::Values values = {
        {Parameter::spell_damage, Value(FP(100))}, {Parameter::spell_range, Value(FP(10))},
        {Parameter::spell_period, Value(8)},       {Parameter::spell_duration, Value(32)},
        {Parameter::spell_delay, Value(5)},        {Parameter::spell_scan_frames, Value(96)},
        {Parameter::target_count, Value(4)}};
    // The extra values follow the defaults, so a case such as spell_period 0 counts on the later
    // entry for a parameter replacing the earlier one.
    values.insert(values.end(), more.begin(), more.end());
    return HeroScene(kind, values);
}

void Cast(HeroScene& scene) { scene.Unit(scene.hero).SpellCasted = true; }
bool IsCasting(HeroScene& scene) { return scene.Unit(scene.hero).SpellCasted; }

// Adds a friend that has lost half its health.
EntityRef PlaceWounded(HeroScene& scene, const FPVector2& place) {
    const EntityRef unit = scene.Place(AgentType::Player, place);
    // Leaves 50000 of the 100000 health that Place gives, so that a heal has room to show.
    scene.Unit(unit).HealthComponent.SetHealth(FP::_0_50);
    scene.Unit(unit).HealthComponent.Merge();
    return unit;
}

TEST(HeroSpecialTest, ActsAtItsStepsAndEnds) {
    struct Case {
        const char* hero;
        TestBattle::Values values;
        Happenings changes;
        int32_t end;
    };
    // A Knight strikes from step 2 on in every 8th step until 2 + 32 = 34, and a period of 0
    // leaves a single strike. A Rogue hits at 7, 13, 19 and 25, which uses up its target_count of
    // 4 even on one enemy. If it finds nobody, it gives up after 96 scan frames, at 97. With 10
    // scan frames it ends at 11, before a second hit at 13.
    const Case cases[] = {
        {"Knight", {}, {{2, -100}, {10, -100}, {18, -100}, {26, -100}, {34, -100}}, 34},
        {"ElfKnight", {{Parameter::spell_period, Value(0)}}, {{2, -100}}, 34},
        {"Rogue", {}, {{7, -100}, {13, -100}, {19, -100}, {25, -100}}, 25},
        {"DarkRogue", {{Parameter::spell_scan_frames, Value(10)}}, {{7, -100}}, 11},
        {"Rogue", {{Parameter::spell_range, Value(FP(1))}}, {}, 97},
        {"Healer", {}, {{1, 100}}, 33},
    };
    for (const Case& c : cases) {
        HeroScene scene = Caster(c.hero, c.values);
        const EntityRef unit = std::string_view(c.hero) == "Healer"
                                   ? PlaceWounded(scene, outOfAttackReach)
                                   : scene.Place(AgentType::Enemy, outOfAttackReach);
        Cast(scene);
        // The flag must still be up after end - 1 steps and be down after 20 more. The second
        // watch also catches a hit in the last step itself, such as the Knight's at 34, and would
        // reveal one that comes too late.
        Happenings changes = scene.Watch(unit, c.end - 1);
        EXPECT_TRUE(IsCasting(scene)) << c.hero;
        for (const Happening& last : scene.Watch(unit, 20)) changes.push_back(last);
        EXPECT_FALSE(IsCasting(scene)) << c.hero;
        EXPECT_EQ(changes, c.changes) << c.hero;
    }
}

TEST(HeroSpecialTest, NobodyHurtsALeapingRogue) {
    HeroScene scene = Caster("Rogue");
    const EntityRef enemy = scene.Place(AgentType::Enemy, outOfAttackReach);
    Cast(scene);
    const auto hitHurts = [&] {
        scene.frame.GetSystem<DamageSystem>()->SendDamage(enemy, scene.hero, 10, DamageType::Normal);
        // Watch runs the step in which the damage that was just sent can show.
        return !scene.Watch(scene.hero, 1).empty();
    };
    scene.Step();
    EXPECT_FALSE(hitHurts());
    // Brings the battle to step 32, past the end of the Rogue's special at 25 in the table above.
    scene.Step(30);
    EXPECT_TRUE(hitHurts());
}

TEST(HeroSpecialTest, AHealerHealsAndWarmsItsFriendsNearby) {
    HeroScene scene = Caster("Healer");
    // The spell range of 10 excludes its bound: a friend at 9.99 is healed, and one at exactly 10
    // keeps its 50000.
    const EntityRef inside = PlaceWounded(scene, {0, FP::_10 - FP::_0_01});
    const EntityRef atTheBound = PlaceWounded(scene, {0, 10});
    const EntityRef goldHero = scene.AddUnit("GoldHero", AgentType::Player, {2, 0});
    scene.Unit(goldHero).HealthComponent.SetHealth(FP::_0_50);
    scene.Unit(goldHero).HealthComponent.Merge();
    const auto effects = scene.frame.GetSystem<DamageEffectsSystem>();
    effects->AddEffect(inside, EffectsExtension::CreateColdEffect(scene.frame, inside, 1000));

    Cast(scene);
    // The full health of a GoldHero isn't set here, so its health is read before the special. At a
    // distance of 2 it is well in range and must still not be healed.
    const FP before = scene.Health(goldHero);
    EXPECT_EQ(scene.Watch(inside, 2).size(), 1u);
    EXPECT_EQ(scene.Health(atTheBound), FP(50000));
    EXPECT_EQ(scene.Health(goldHero), before);
    EXPECT_FALSE(effects->ContainsDamageEffect(inside, EntityTypes::ColdEffect));
}

TEST(HeroSpecialTest, ACasterKeepsPaceWithItsSquad) {
    for (const char* hero : {"Knight", "Rogue", "Healer"}) {
        HeroScene scene = Caster(hero);
        scene.Place(AgentType::Enemy, outOfAttackReach);
        Cast(scene);
        scene.Step(2);
        GameEntity& unit = scene.Unit(scene.hero);
        unit.SquadComponent.SquadMoving = true;
        // Movement has two steps to follow SquadMoving. The test makes six steps in all, far fewer
        // than the 25 after which the Rogue's special ends, so the cast must outlast both changes.
        scene.Step(2);
        EXPECT_TRUE(unit.MoveComponent.IsMoving) << hero;
        unit.SquadComponent.SquadMoving = false;
        scene.Step(2);
        EXPECT_FALSE(unit.MoveComponent.IsMoving) << hero;
        EXPECT_TRUE(IsCasting(scene)) << hero;
    }
}

TEST(HeroSpecialTest, ARestoredSpecialGoesOnAsBefore) {
    for (const char* hero : {"Knight", "Rogue", "Healer"}) {
        // For the Rogue these steps lie before its first hit at 7 and between the last two at 19
        // and 25. For the Knight they lie before the first strike, between the first two, and
        // between the third and fourth.
        for (int32_t step : {1, 4, 20}) {
            HeroScene scene = Caster(hero), restored = Caster(hero);
            for (HeroScene* each : {&scene, &restored}) each->Place(AgentType::Enemy, outOfAttackReach);
            // Only the first scene casts, so the other one has to take the running special from
            // the snapshot.
            Cast(scene);
            scene.Step(step);
            restored.Restore(scene.Save());
            scene.Step(50);
            restored.Step(50);
            EXPECT_EQ(restored.Save(), scene.Save()) << hero << " from " << step;
        }
    }
}

}  // namespace
}  // namespace battle
