/*
 * Fixes the steps at which heroes strike or shoot, whom they choose and how much health they take.
 * Attacker gives them common parameters, so that the expected steps show what is special to a kind
 * of hero. Hits are read from the health of a watched enemy, shots from the events that Shots
 * records, and the last test compares whole snapshots.
 */
#include "battle/ai/heroes/HeroScene.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// Returns a scene with a hero whose attack lasts 4 seconds and deals 400.
HeroScene Attacker(const char* kind, int32_t delay = 10) {
    // An attack_rate of 125 steps is the 4 seconds, and at a dps of 100 they make the 400. Heroes
    // that strike or shoot several times share it out, as two strikes of 200 or four projectiles
    // of 100.
    return HeroScene(kind, {{Parameter::attack_delay, Value(delay)},
                            {Parameter::attack_end, Value(delay + 10)},
                            {Parameter::attack_rate, Value(125)},
                            {Parameter::attack_range, Value(FP(5))},
                            {Parameter::attack_angle, Value(FP(60))},
                            {Parameter::attack_projectile_count, Value(4)},
                            {Parameter::reload_time, Value(8)},
                            {Parameter::frost_damage, Value(FP(10))},
                            {Parameter::dps, Value(FP(100))}});
}

// Notes when and at whom the hero shoots.
struct Shots {
    // The subscription holds a pointer to this object, so the object must stay in place until its
    // destructor, and be declared after the scene so that it goes first.
    explicit Shots(HeroScene& scene) : frame(scene.frame) { frame.Mediator.Subscribe<&Shots::Note>(this); }
    ~Shots() { frame.Mediator.UnSubscribe<&Shots::Note>(this); }
    void Note(const VisualProjectileData& shot) {
        shots.push_back({frame.FrameCount + 1, shot.targetRef.index});
    }

    GameFrame& frame;
    Happenings shots;
};

TEST(HeroAttackTest, MeleeHeroesStrikeAtTheirSteps) {
    struct Case {
        const char* hero;
        Happenings hits;
    };
    const Case cases[] = {
        {"Knight", {{11, -400}, {137, -400}}},
        {"DarkKnight", {{11, -400}, {137, -400}}},
        {"ElfRogue", {{11, -200}, {16, -200}, {152, -200}, {157, -200}}},
        {"GoldHero", {{10, -400}, {135, -400}}},
        // An axeman swings from right to left, then back. So the enemy on the left is hit late, then early.
        {"BrakkaAxeman", {{20, -400}, {139, -400}}},
        {"Healer", {{15, -400}, {141, -400}}},
    };
    for (const Case& c : cases) {
        HeroScene scene = Attacker(c.hero);
        const EntityRef enemy = scene.Place(AgentType::Enemy, {-1, 1});
        EXPECT_EQ(scene.Watch(enemy, 200), c.hits) << c.hero;
    }
}

TEST(HeroAttackTest, RangedHeroesShootAtTheirSteps) {
    struct Case {
        const char* hero;
        int32_t delay;
        Happenings shots;
        int32_t lost;
    };
    // The second number of a shot is the index of its target. Two attacks take 800 either way, as
    // two shots of 400 or as the fire mage's eight of 100.
    const Case cases[] = {
        {"Archer", 10, {{11, 1}, {138, 1}}, 800},
        {"Archer", 0, {{2, 1}, {130, 1}}, 800},
        // Each freeze ends before the next hit, so frost_damage is never added.
        {"Frost_Mage", 10, {{11, 1}, {138, 1}}, 800},
        {"Fire_Mage", 10, {{11, 1}, {11, 1}, {11, 1}, {11, 1}, {145, 1}, {145, 1}, {145, 1}, {145, 1}}, 800},
    };
    for (const Case& c : cases) {
        HeroScene scene = Attacker(c.hero, c.delay);
        const EntityRef enemy = scene.Place(AgentType::Enemy, {-1, 1});
        Shots shots(scene);
        scene.Step(200);
        EXPECT_EQ(shots.shots, c.shots) << c.hero;
        EXPECT_EQ(scene.Health(enemy), FP(100000 - c.lost)) << c.hero;
    }
}

TEST(HeroAttackTest, ARoguesSecondStrikeFindsAnotherEnemy) {
    HeroScene scene = Attacker("Rogue");
    // Its 100 health does not survive the first strike of 200, so the second one, five steps
    // later, goes to the enemy behind it.
    scene.Place(AgentType::Enemy, {0, 1}, 100);
    const EntityRef other = scene.Place(AgentType::Enemy, {0, 3});
    EXPECT_EQ(scene.Watch(other, 100), (Happenings{{16, -200}}));
}

TEST(HeroAttackTest, ASweepHitsWhomItPasses) {
    struct Case {
        const char* hero;
        FPVector2 place;
        Happenings hits;
    };
    // The attack angle of 60 counts to either side: 1.73 to 1 is just under 60 degrees from
    // straight ahead and is hit, 3 to 1 is about 72 degrees and is missed. The healer turns full
    // circle from the right over the front and the left to the back, so its steps rise in that
    // order. The enemy at 7 is beyond the range of 5.
    const Case cases[] = {
        {"Axeman", {1, 1}, {{13, -400}}},
        {"Axeman", {-1, 1}, {{20, -400}}},
        // These two enemies stand at the edge of the axeman's sight.
        {"Axeman", {FP(1.73f), 1}, {{12, -400}}},
        {"Axeman", {FP(-1.73f), 1}, {{21, -400}}},
        {"Axeman", {3, 1}, {}},
        {"Axeman", {0, -1}, {}},
        {"Healer", {1, 0}, {{12, -400}}},
        {"Healer", {1, 1}, {{13, -400}}},
        {"Healer", {-1, 0}, {{16, -400}}},
        {"Healer", {-3, -FP::_0_01}, {{17, -400}}},
        {"Healer", {-1, -1}, {{18, -400}}},
        {"Healer", {1, -1}, {{20, -400}}},
        {"Healer", {0, 7}, {}},
    };
    for (const Case& c : cases) {
        HeroScene scene = Attacker(c.hero);
        // An enemy straight ahead gives the hero a target even where the watched one is out of its
        // reach.
        scene.Place(AgentType::Enemy, {0, 2});
        const EntityRef enemy = scene.Place(AgentType::Enemy, c.place);
        EXPECT_EQ(scene.Watch(enemy, 100), c.hits) << c.hero << c.place.ToString();
    }
}

TEST(HeroAttackTest, ASpinMissesNobodyAtTheHealersSides) {
    HeroScene scene = Attacker("Healer");
    std::vector<EntityRef> enemies;
    // The 82 enemies stand closely spaced, at most 0.2 before or behind the healer's sides, so a
    // gap or an overlap between two steps of the spin would show.
    for (int i = -20; i <= 20; i++) {
        for (int side : {-3, 3}) enemies.push_back(scene.Place(AgentType::Enemy, {side, FP::_0_01 * i}));
    }
    // Only one attack fits into 100 steps, so a loss of exactly 400 means that nobody is missed
    // and nobody is hit twice.
    scene.Step(100);
    for (const EntityRef& enemy : enemies)
        EXPECT_EQ(scene.Health(enemy), FP(100000 - 400)) << scene.Unit(enemy).GetPosition().ToString();
}

TEST(HeroAttackTest, AnArcherShootsAtWhomItSeesLast) {
    HeroScene scene = Attacker("Archer");
    const EntityRef first = scene.Place(AgentType::Enemy, {0, 2});
    const EntityRef second = scene.Place(AgentType::Enemy, {0, 4});
    Shots shots(scene);
    scene.Step(5);
    scene.Unit(first).TransformComponent.Initialize({0, 0, 30});
    // The shot was due at step 11, but its target left after step 5. The archer has to aim anew,
    // so nothing has flown by step 12, and the shot at the second enemy follows at step 17.
    scene.Step(7);
    EXPECT_TRUE(shots.shots.empty());
    scene.Step(20);
    EXPECT_EQ(shots.shots, (Happenings{{17, second.index}}));

    // The last enemy leaves while the archer aims again, so there is no second shot.
    scene.Step(110);
    // This is after step 142. An archer's shots are 127 steps apart, so the second one was due at
    // step 144.
    scene.Unit(second).TransformComponent.Initialize({0, 0, 30});
    scene.Step(100);
    EXPECT_EQ(shots.shots.size(), 1u);
}

TEST(HeroAttackTest, AVolleyGoesOnToTheNextWhenItShouldKill) {
    HeroScene scene = Attacker("Fire_Mage");
    const EntityRef weak = scene.Place(AgentType::Enemy, {0, 2}, 150);
    const EntityRef strong = scene.Place(AgentType::Enemy, {0, 4}, 1000);
    Shots shots(scene);
    scene.Step(12);
    // A projectile takes 100, so two are enough for the weak enemy's 150 and the other two go on.
    // All four leave in the same step, so the choice must count the damage already on its way and
    // not wait for a death.
    EXPECT_EQ(shots.shots,
              (Happenings{{11, weak.index}, {11, weak.index}, {11, strong.index}, {11, strong.index}}));
}

TEST(HeroAttackTest, FrostMagesFreezeMobsAndChillHeroes) {
    for (bool duel : {false, true}) {
        HeroScene scene = Attacker("Frost_Mage");
        // The flag is the only difference between the two rounds, so it alone decides which effect
        // the same shot leaves.
        scene.frame.IsPvp = duel;
        const EntityRef enemy = scene.Place(AgentType::Enemy, {0, 2});
        scene.Step(20);
        const auto& effects = scene.Unit(enemy).DamageEffectComponent.activeEffects;
        ASSERT_EQ(effects.Count, 1);
        EXPECT_EQ(effects.Get(0).entityType,
                  duel ? EntityTypes::ColdEffect : EntityTypes::HeroFreezingEffect);
    }
}

TEST(HeroAttackTest, ARestoredAttackGoesOnAsBefore) {
    for (const char* hero :
         {"Knight", "Rogue", "Axeman", "Healer", "GoldHero", "Archer", "Frost_Mage", "Fire_Mage"}) {
        // The battle is restored before the hit, after it, and in the second attack.
        for (int32_t step : {5, 15, 140}) {
            HeroScene scene = Attacker(hero), restored = Attacker(hero);
            for (HeroScene* each : {&scene, &restored}) {
                each->Place(AgentType::Enemy, {-1, 1});
                each->Place(AgentType::Enemy, {1, 1}, 500);
            }
            scene.Step(step);
            // The restored scene has not run a step of its own, so the progress of the attack
            // comes from the snapshot alone.
            restored.Restore(scene.Save());
            scene.Step(150);
            restored.Step(150);
            EXPECT_EQ(restored.Save(), scene.Save()) << hero << " from " << step;
        }
    }
}

}  // namespace
}  // namespace battle
