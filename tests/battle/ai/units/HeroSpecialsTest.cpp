/*
 * Plays small battles with real systems and checks when heroes attack, cast, shield and freeze,
 * and how strongly. A test places units in a SquadScene, starts a special by setting SpellCasted
 * on the hero, and advances the battle with Step(). The battle clears the flag when the special is
 * over, which is how the tests measure its length. Damage and healing reach the scene as events
 * and are kept in hits, in order of arrival, for comparison by step, type and amount.
 */
#include <algorithm>

#include "battle/Characters.h"
#include "battle/TestBattle.h"
#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/targeting/ProjectileSystem.h"
#include "battle/modes/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "math/serialization/BitStreamReader.h"
#include "math/serialization/BitStreamWriter.h"
#include "math/text/EnumNames.h"

namespace battle {
namespace {

// A squad that stands, and a note of what happens in which step. The first is 0.
class SquadScene : public TestBattle {
public:
    struct Hit {
        int32_t step;
        EntityRef target;
        DamageType type;
        FP damage;

        // Lets whole lists of hits be compared, so two fights are equal when step, target, type
        // and amount agree for each hit.
        friend bool operator==(const Hit&, const Hit&) = default;
    };

    SquadScene()
        : TestBattle({std::make_shared<DamageSystem>(), std::make_shared<DamageEffectsSystem>(),
                      std::make_shared<ProjectileSystem>(), std::make_shared<BehaviourSystem>(),
                      std::make_shared<RandomSystem>(1, 2, 3)}) {
        // The subscription gets this scene's address, so a scene has to stay where it was built.
        game.Subscribe<&SquadScene::OnDamageSent>(this);
    }

    EntityRef AddHero(std::string_view name, const FPVector2& place = {}, AgentType side = AgentType::Player,
                      std::string_view skin = {}) {
        auto config = std::make_shared<EntityConfig>(name, 0, name);
        config->position = place;
        config->rotation = {side == AgentType::Player ? 1 : -1, 0};
        config->SetSkinName(skin);
        const EntityRef hero = AddUnit(config, side);
        Unit(hero).SquadComponent.SquadMoving = false;
        return hero;
    }

    // Somebody who stands there and takes a lot.
    EntityRef AddTarget(const FPVector2& place, AgentType side = AgentType::Enemy) {
        return AddUnit("Dummy", side, place,
                       {{Parameter::ai_type, Value(-1)}, {Parameter::immunity, Value("Knockback")}});
    }

    // Goes on from the state of another scene, which was set like this one.
    void Restore(const SquadScene& other) {
        // Carries over the state of the game but not the list of hits, which stays as it is. Units
        // needn't be added to this scene first, while its systems have to match those of the
        // other, as the shared constructor ensures.
        math::BitStreamWriter writer;
        other.game.Write(writer);
        math::BitStreamReader reader(writer.GetSerializedData());
        game.Read(reader);
    }

    // When damage or healing came.
    std::vector<int32_t> StepsOf(DamageType type) const {
        std::vector<int32_t> steps;
        // The steps come out in ascending order, and a step with two such hits appears twice.
        for (const Hit& hit : hits) {
            if (hit.type == type) steps.push_back(hit.step);
        }
        return steps;
    }

    std::vector<Hit> hits;

private:
    void OnDamageSent(const DamageSentEvent& event) {
        const Damage damage = event.damageBlock.GetDamage(0);
        hits.push_back({frame.FrameCount, event.damageBlock.targetRef, damage.damageType, damage.damage});
    }
};

class HeroSpecialsTest : public testing::Test {
protected:
    const Characters characters;
};

TEST_F(HeroSpecialsTest, SpellsGoOutAtTheirStepsAlongTheMarch) {
    // Each hero stands at y = 5. A player's spell appears at a greater y and an enemy's at a
    // smaller one: FrostWall at 5 + 2 = 7, DarkFrostWall at 5 - 2 = 3. The steps are those in
    // which a new entity appears, and end is the step in which SpellCasted is cleared.
    const struct {
        std::string_view hero, skin;
        AgentType side;
        std::string_view spell;
        FP place;
        std::vector<int32_t> steps;
        int32_t end;
    } cases[] = {
        {"Archer", "", AgentType::Player, "ArcherSpell", 6, {4, 24, 44}, 60},
        {"ElfAxeman", "", AgentType::Enemy, "AxemanSpell", 4, {8, 28, 48}, 60},
        {"Frost_Mage", "", AgentType::Player, "FrostWall", 7, {10}, 96},
        {"Frost_Mage", "DarkQueen", AgentType::Enemy, "DarkFrostWall", 3, {10}, 96},
        // Its special ends with the vortex, after 12 units at 4 a second.
        {"Fire_Mage", "DarkLord", AgentType::Player, "DarkVortex", 8, {10}, 109},
    };
    for (const auto& [name, skin, side, spell, place, steps, end] : cases) {
        SCOPED_TRACE(name);
        SquadScene scene;
        const EntityRef hero = scene.AddHero(name, {0, 5}, side, skin);
        scene.Unit(hero).SpellCasted = true;
        std::vector<int32_t> spawned;
        int32_t step = 0;
        // Starts at 1 for the hero itself. A higher count than after the previous step means that
        // something was spawned, and the newest entity is the last in the list.
        for (int32_t units = 1; step < 200; step++) {
            scene.Step();
            const auto& present = scene.frame.CurrentEntities;
            if (present.Count() > units) {
                const EntityRef newest = present[present.Count() - 1];
                EXPECT_EQ(scene.frame.GetConfig(newest)->GetName(), spell);
                EXPECT_EQ(scene.Unit(newest).GetPosition(), FPVector2(0, place));
                spawned.push_back(step);
            }
            // Follows the count downwards too, so that a spell that has gone doesn't hide the next
            // one.
            units = present.Count();
            // Leaves step at the index of the step that ended the special. If none does, step
            // becomes 200 and the comparison with end fails.
            if (!scene.Unit(hero).SpellCasted) break;
        }
        EXPECT_EQ(spawned, steps);
        EXPECT_EQ(step, end);
    }
}

TEST_F(HeroSpecialsTest, ASpellIsAsStrongAsItsCaster) {
    const struct {
        std::string_view hero;
        FP damage;
    } cases[] = {{"Archer", 90}, {"Fire_Mage", 80}, {"Frost_Mage", 150}};
    for (const auto& [name, damage] : cases) {
        SCOPED_TRACE(name);
        SquadScene scene;
        const EntityRef hero = scene.AddHero(name);
        scene.AddTarget({0, 6});
        // An ability power of 150 counts as 1.5 and the increase of 100 percent below as 2, which
        // makes the factor of 3 in the expectation. The Archer's 90 become 270.
        scene.frame.GetConfig(hero)->AbilityPower = 150;
        const auto boost = EffectsExtension::CreateIncreaseDamageEffect(scene.frame, hero, 100, 300);
        scene.game.GetSystem<DamageEffectsSystem>()->AddEffect(hero, boost->entity.entityRef);
        scene.Unit(hero).SpellCasted = true;
        scene.Step(80);
        const auto hit = std::ranges::find(scene.hits, DamageType::Special, &SquadScene::Hit::type);
        ASSERT_NE(hit, scene.hits.end());
        EXPECT_EQ(hit->damage, damage * FP(3));
    }
}

TEST_F(HeroSpecialsTest, AFireMageFightsBesideItsVortexAndThenCastsAgain) {
    SquadScene scene;
    const EntityRef mage = scene.AddHero("Fire_Mage");
    scene.AddTarget({0, 6});
    scene.Unit(mage).SpellCasted = true;
    scene.Step(100);
    // Still casting and yet hitting normally, so the vortex doesn't keep the mage busy. The
    // special ends somewhere in the 50 steps that follow.
    EXPECT_TRUE(scene.Unit(mage).SpellCasted);
    EXPECT_FALSE(scene.StepsOf(DamageType::Normal).empty());
    scene.Step(50);
    EXPECT_FALSE(scene.Unit(mage).SpellCasted);
    // Without this, the special hits of the first vortex would satisfy the last check.
    scene.hits.clear();
    scene.Unit(mage).SpellCasted = true;
    scene.Step(100);
    EXPECT_FALSE(scene.StepsOf(DamageType::Special).empty());
}

// Its vortex ended while it could do nothing, and somebody else lives in the vortex's slot.
TEST_F(HeroSpecialsTest, AFrozenFireMageLearnsThatItsVortexHasEnded) {
    SquadScene scene;
    const EntityRef mage = scene.AddHero("Fire_Mage");
    scene.Unit(mage).SpellCasted = true;
    scene.Step(12);
    const auto& units = scene.frame.CurrentEntities;
    // Copied out of the list now, while the vortex is the newest entity, because the list changes
    // as the battle goes on.
    const EntityRef vortex = units[units.Count() - 1];
    const auto freezing = EffectsExtension::CreateFreezingEffect(scene.frame, mage, 300);
    scene.game.GetSystem<DamageEffectsSystem>()->AddEffect(mage, freezing->entity.entityRef);
    scene.Step(250);
    // The dummy gets the index of the vortex, so a mage that looked at the index alone would take
    // it for its vortex and wait on.
    EXPECT_EQ(scene.AddTarget({0, 90}).index, vortex.index);
    EXPECT_TRUE(scene.Unit(mage).SpellCasted);
    // The freeze of 300 began after step 12. It still held after 12 + 250 = 262 steps, and these
    // 60 lead past its end at 312.
    scene.Step(60);
    EXPECT_FALSE(scene.Unit(mage).SpellCasted);
}

TEST_F(HeroSpecialsTest, AnArbalesterShootsAtItsRate) {
    SquadScene scene;
    const EntityRef hero = scene.AddHero("Arbalester");
    scene.AddTarget({0, 3});
    scene.Step(70);
    const auto steps = scene.StepsOf(DamageType::Normal);
    ASSERT_EQ(steps.size(), 3u);
    EXPECT_EQ(steps[1] - steps[0], 24);
    EXPECT_EQ(steps[2] - steps[1], 24);
    // 110 a second, and 24 steps are 0.768 s.
    EXPECT_NEAR(scene.hits[0].damage.AsFloat(), 84.48f, 0.01f);

    // 96 steps, with a bolt in every eighth.
    scene.hits.clear();
    // The special lasts 96 steps, so the flag is still set after 95 and gone after one more. With
    // a bolt every 8 steps that makes 96 / 8 = 12 bolts, and 11 * 8 = 88 steps from the first hit
    // to the last.
    scene.Unit(hero).SpellCasted = true;
    scene.Step(95);
    EXPECT_TRUE(scene.Unit(hero).SpellCasted);
    scene.Step();
    EXPECT_FALSE(scene.Unit(hero).SpellCasted);
    // Gives the last bolts time to arrive, as a hit is noted on impact and not when shot.
    scene.Step(8);
    const auto bolts = scene.StepsOf(DamageType::Special);
    ASSERT_EQ(bolts.size(), 12u);
    EXPECT_EQ(bolts.back() - bolts.front(), 88);
    EXPECT_EQ(std::ranges::find(scene.hits, DamageType::Special, &SquadScene::Hit::type)->damage, 60);
}

TEST_F(HeroSpecialsTest, SantaFreezesTheNearestEnemyWithoutGold) {
    SquadScene scene;
    scene.AddHero("Santa");
    const EntityRef gold = scene.AddHero("GoldHero", {0, 3}, AgentType::Enemy);
    // The first is about 6.1 units from Santa and the second 9. The gold hero is closer than both,
    // at 3, and has to be passed over.
    const EntityRef near = scene.AddTarget({1, 6}), far = scene.AddTarget({0, 9});
    const auto effects = scene.game.GetSystem<DamageEffectsSystem>();
    const auto isFrozen = [&](const EntityRef& unit) {
        return effects->ContainsDamageEffect(unit, EntityTypes::FreezingEffect);
    };
    std::vector<int32_t> frozen;
    bool before = false;
    for (int32_t step = 0; step < 400; step++) {
        scene.Step();
        EXPECT_FALSE(isFrozen(gold) || isFrozen(far));
        // Notes just the step in which a freeze begins, not those in which it lasts.
        if (isFrozen(near) && !before) frozen.push_back(step);
        before = isFrozen(near);
    }
    // The throw takes 32 steps and the reload 160.
    ASSERT_EQ(frozen.size(), 2u);
    EXPECT_GE(frozen[1] - frozen[0], 192);
    EXPECT_LE(frozen[1] - frozen[0], 196);
}

TEST_F(HeroSpecialsTest, SuccubChanShieldsAHeroInReachThatHasNoShield) {
    SquadScene scene;
    scene.AddHero("SuccubChan");
    scene.AddHero("GoldHero", {1, 0});
    const EntityRef knight = scene.AddHero("Knight", {0, 12});
    // The knight stands exactly at the reach of 12, and the archer 64 raw units beyond it, which
    // is about a thousandth, so this pins down the limit itself.
    const EntityRef archer = scene.AddHero("Archer", {0, FP(12) + FP::FromRaw(64)});
    const EntityRef healer = scene.AddHero("Healer", {2, 0});
    const auto effects = scene.game.GetSystem<DamageEffectsSystem>();
    const auto old = EffectsExtension::CreateShieldEffect(scene.frame, healer, 10, 1000);
    effects->AddEffect(healer, old->entity.entityRef);
    const auto shieldOf = [&](const EntityRef& hero) { return effects->GetDamageEffect<ShieldEffect>(hero); };

    int32_t step = 0;
    // Stops at the first step that shows the shield. A flight of 12 units at 15 a second takes 0.8
    // s, or 25 steps of 0.032 s, so a shield given at the throw in step 12 would come too early
    // for the check below.
    while (step < 100 && !shieldOf(knight)) {
        scene.Step();
        step++;
    }
    ASSERT_TRUE(shieldOf(knight));
    // Thrown in step 12, at 15 units a second.
    EXPECT_GT(step, 12 + 20);
    EXPECT_EQ(shieldOf(knight)->effectId, EffectId::LoveShieldEffect);
    scene.Step(180);
    EXPECT_FALSE(shieldOf(archer));
    // Compares the objects, so a new shield in place of the old one would fail as well.
    EXPECT_EQ(shieldOf(healer).get(), old.get());
}

TEST_F(HeroSpecialsTest, ARestoredFightGoesOnAsBefore) {
    const std::string_view heroes[] = {"Knight",     "Axeman",    "Rogue",      "Healer", "Archer",
                                       "Arbalester", "Fire_Mage", "Frost_Mage", "Santa",  "SuccubChan"};
    for (const std::string_view name : heroes) {
        for (const bool casting : {false, true}) {
            for (const int32_t step : {3, 17, 45}) {
                SCOPED_TRACE(testing::Message() << name << casting << step);
                // The restored scene gets no units of its own; hero, knight and target all come
                // from the stored state.
                SquadScene scene, restored;
                const EntityRef hero = scene.AddHero(name);
                scene.AddHero("Knight", {2, 0});
                scene.AddTarget({0, FP(2.5)});
                scene.Unit(hero).SpellCasted = casting;
                scene.Step(step);
                restored.Restore(scene);
                scene.hits.clear();
                scene.Step(150);
                restored.Step(150);
                // Two empty lists would be equal too, so the fight must have had hits for the
                // comparison to mean something.
                EXPECT_FALSE(scene.hits.empty());
                EXPECT_EQ(restored.hits, scene.hits);
            }
        }
    }
}

TEST_F(HeroSpecialsTest, EveryHeroAttacksAndCasts) {
    for (const HeroEnum kind : HeroUtils::AllHeroes()) {
        if (HeroUtils::GetHeroClass(kind) == HeroClassEnum::Pet) continue;
        SCOPED_TRACE(math::EnumName(kind));
        SquadScene scene;
        const EntityRef hero = scene.AddHero(math::EnumName(kind));
        scene.AddTarget({0, FP(2.5)});
        scene.Step(60);
        EXPECT_FALSE(scene.StepsOf(DamageType::Normal).empty());

        // Somebody hurt on the hero's own side, for heroes whose special heals. The check below
        // accepts special damage or healing, as one of them is enough.
        const EntityRef friendly = scene.AddTarget({1, 0}, AgentType::Player);
        scene.Unit(friendly).HealthComponent.SetHealthAmount(50);
        scene.Unit(hero).SpellCasted = true;
        scene.Step(100);
        EXPECT_FALSE(scene.StepsOf(DamageType::Special).empty() &&
                     scene.StepsOf(DamageType::Healing).empty());
    }
}

}  // namespace
}  // namespace battle
