/*
 * Checks the mobs of the swamp and the lava fields, which all fight with one shared set of
 * parameters. A table fixes the steps and the damage of their hits, and a mixed battle is saved
 * and restored again and again to show that nothing is lost. The other tests look at single
 * habits, such as circling, backing away, robbing, throwing back and slowing. Purse and Sight
 * listen for events during the steps, so they have to be set up before the battle runs.
 */
#include <gtest/gtest.h>

#include "base/text/EnumNames.h"
#include "battle/Characters.h"
#include "battle/ai/Fighter.h"
#include "battle/ai/mobs/Purse.h"
#include "battle/world/Entities.h"

namespace battle {
namespace {

// Returns the parameters of a mob from the swamp or the lava fields.
TestBattle::Values SwampMob(AiType aiType) {
    // The spawn_entity entry has to stay last, because the test of the spearman without a spear
    // replaces the value at the back of the list.
    return Fighter(aiType, {{Parameter::scan_distance, Value(FP(12))},
                            {Parameter::attack_distance, Value(FP(12))},
                            {Parameter::scan_angle, Value(FP(20))},
                            {Parameter::attack_range, Value(FP(12))},
                            {Parameter::attack_fly_range, Value(FP(12))},
                            {Parameter::reload_time, Value(20)},
                            {Parameter::wait_time, Value(20)},
                            {Parameter::vortex_period, Value(16)},
                            {Parameter::damage, Value(FP(7))},
                            {Parameter::move_speed, Value(FP(2))},
                            {Parameter::jump_distance, Value(FP(4))},
                            {Parameter::jump_time, Value(10)},
                            {Parameter::knockback_distance, Value(FP(4))},
                            {Parameter::knockback_time, Value(9)},
                            {Parameter::spell_start_shift, Value(FP(1))},
                            {Parameter::spawn_entity, Value("SpearSpell")}});
}

TEST(SwampMobsTest, EveryMobStrikesAtItsOwnPace) {
    const struct {
        AiType aiType;
        FP target;  // distance ahead of the mob
        std::vector<int32_t> hits;
        // The hits of 7 come from the damage parameter in SwampMob.
        float amount;
    } cases[] = {
        // The succubus shoots without a pause and backs away, so each bolt flies a step longer than the last.
        {AiType::Succubus, 8, {17, 28, 39, 50, 61, 72, 83}, 32},
        {AiType::SwampBeetle, 8, {19, 29, 39, 49, 59, 68, 77, 85, 94}, 32},
        {AiType::SwampSwordMan, 8, {2, 18, 34, 50, 66, 82, 98}, 7},
        // A spear leaves in the sixth step, or in the seventh if the mob has to turn first.
        {AiType::SwampSpearMan0, 8, {11, 41, 72}, 32},
        {AiType::SwampSpearMan1, 8, {12, 43, 75}, 32},
        // The knight strikes twice. Then the hero has been thrown out of its reach.
        {AiType::DarkKnight, 8, {6, 36}, 32},
        // The mob shoots before each leap, but not while the squad is near.
        {AiType::FrogMask, 12, {15, 52, 89}, 32},
        {AiType::FrogMask, 9, {}, 32},
        {AiType::FrogShaman, 8, {6}, 7},
    };
    const Characters characters;
    for (const auto& [aiType, target, hits, amount] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -target});
        // The squad stands where the hero does, since some of these mobs go by the squad's place.
        // The level's Y is the Z of a three-dimensional position.
        battle.frame.SetSquadPosition({0, 0, -target});
        battle.AddMob({0, 0}, SwampMob(aiType));
        battle.Step(100);
        std::vector<int32_t> steps;
        // Collects the steps in order and checks the amount of each hit on the way. The swordman's
        // steps 2, 18, 34 and so on are 16 apart, which is its vortex_period.
        for (const Arena::Hit& hit : battle.HitsOn(hero)) {
            steps.push_back(hit.step);
            EXPECT_NEAR(hit.amount.AsFloat(), amount, 0.01);
        }
        EXPECT_EQ(steps, hits) << base::EnumName(aiType) << " at " << target.ToString();
    }
}

TEST(SwampMobsTest, ABattleGoesOnFromAnyStepAsIfItHadNeverStopped) {
    const Characters characters;
    Arena battle;
    // Without this draw, restored beetles would get the same circles even if they weren't stored.
    battle.frame.GetSystem<RandomSystem>()->GameAdditionalRandomOneFP();
    // Gives the mobs that rob somebody to steal from, so that thefts happen in the stored battle
    // too.
    AddGoldRunner(battle, -6);
    battle.AddTarget({0, -5}, AgentType::Player, {{Parameter::move_speed, Value(FP(2))}});
    FP place = -5;
    for (const AiType aiType : {AiType::SwampBeetle, AiType::DarkKnight, AiType::FrogMask, AiType::FrogShaman,
                                AiType::SwampSwordMan, AiType::SwampSpearMan0, AiType::SwampSpearMan1,
                                AiType::Succubus, AiType::SwampBeetle, AiType::CirclingBeetle}) {
        // The ten mobs stand side by side, from -5 to 4.
        battle.AddMob({place, 5}, SwampMob(aiType));
        place += 1;
    }
    for (int32_t step = 0; step < 160; step += 16) {
        // Each round takes 9 + 7 = 16 steps, so the battle is stored after steps 9, 25, 41 and so
        // on up to 153, at many different moments of the mobs' attacks.
        battle.Step(9);
        const auto stored = battle.Save();
        Arena restored;
        restored.Restore(stored);
        // Saving the restored battle at once tells a state that was lost in storing from one that
        // goes astray only in the steps that follow.
        ASSERT_EQ(restored.Save(), stored) << step;
        battle.Step(7);
        restored.Step(7);
        ASSERT_EQ(restored.Save(), battle.Save()) << step;
    }
}

TEST(SwampMobsTest, ABeetleEndsUpOnItsCircle) {
    for (const FP side : {FP(2), FP(-2)}) {
        Arena battle;
        battle.AddTarget({0, -3});
        battle.frame.SetSquadPosition({0, 0, -3});
        const EntityRef beetle = battle.AddMob({side, 0}, SwampMob(AiType::SwampBeetle));
        const GameEntity& unit = battle.Unit(beetle);
        // Long enough for the beetle to get from two units beside the middle out to its circle and
        // settle there.
        battle.Step(1200);
        const FPVector2 before = unit.GetPosition();
        battle.Step();
        const FPVector2 after = unit.GetPosition();
        // The circle is drawn at random, so its radius can only be checked against a range.
        EXPECT_GE(after.Magnitude(), FP(3.4f));
        EXPECT_LE(after.Magnitude(), FP(6.1f));
        // The cross product of two unit vectors is the sine of the angle between them, here the
        // angle covered in one step around the origin. Its sign gives the direction: a beetle that
        // starts at positive X turns clockwise, with about -0.04, and one from the other side
        // turns the opposite way.
        const FP turned = FPVector2::Cross(before.Normalized(), after.Normalized());
        EXPECT_NEAR(turned.AsFloat(), side > 0 ? -0.04 : 0.04, 0.002);
    }
}

TEST(SwampMobsTest, ABeetleInTheMiddleOfItsCircleStaysThere) {
    Arena battle;
    battle.AddTarget({0, -3});
    battle.frame.SetSquadPosition({0, 0, -3});
    const EntityRef beetle = battle.AddMob({0, 0}, SwampMob(AiType::SwampBeetle));
    battle.Step(50);
    // The middle offers no direction in which to leave, so the position must still be exactly
    // zero, without a tolerance.
    EXPECT_EQ(battle.Unit(beetle).GetPosition(), FPVector2::Zero);
}

// Counts the animations of a unit.
struct Sight {
    int32_t attacks = 0;
    int32_t robbed = 0;
    int32_t backward = 0;
    int32_t upright = 0;

    Sight(Arena& battle, const EntityRef& unit) {
        // Listens to this one unit only. The subscriptions keep the address of this object, so it
        // has to stay in place while the battle runs.
        battle.frame.Subscribe<&Sight::OnImpulse>(unit, this);
        battle.frame.Subscribe<&Sight::OnSteal>(unit, this);
    }
    void OnImpulse(const ApplyImpulseEvent& event) {
        if (event.impulse == AnimImpulse::Attack) attacks++;
        // The same impulse starts and ends the backward walk, and its flag tells which: true
        // counts as backward, false as upright.
        if (event.impulse == AnimImpulse::Backward) (event.flag ? backward : upright)++;
    }
    void OnSteal(const StealGoldAnimationEvent&) { robbed++; }
};

TEST(SwampMobsTest, ASuccubusBacksAwayWithItsEyesOnTheTarget) {
    Arena battle;
    const EntityRef hero = battle.AddTarget({0, -4});
    const EntityRef succubus = battle.AddMob({0, 0}, SwampMob(AiType::Succubus));
    const Sight sight(battle, succubus);
    battle.Step(33);
    // At a speed of 2 and 32 steps a second the succubus moves 1/16 of a unit a step. Two units
    // take 32 steps, so it stands still for just one of the 33.
    EXPECT_EQ(battle.Unit(succubus).GetPosition(), FPVector2(0, 2));
    EXPECT_LT(battle.Unit(succubus).GetForward().Y, FP(-0.99f));
    EXPECT_EQ(sight.backward, 4);
    EXPECT_EQ(sight.upright, 0);
    // Leaves the succubus without a target, upon which it must stop walking backward in the very
    // next step.
    battle.Unit(hero).ParametersComponent.IsAttackable = false;
    battle.Step();
    EXPECT_GT(sight.upright, 0);
}

TEST(SwampMobsTest, SomeRobAgainAndAgain) {
    const struct {
        AiType aiType;
        decltype(Purse::thefts) thefts;
    } cases[] = {
        {AiType::SwampSwordMan, {{2, 1}, {18, 1}, {34, 1}}},
        {AiType::DarkKnight, {{6, 1}, {36, 1}}},
    };
    for (const auto& [aiType, thefts] : cases) {
        Arena battle;
        const Purse purse(battle);
        battle.AddTarget({0, -3});
        // The runner can't be attacked and stands behind the target, but it is robbed all the
        // same.
        const Sight sight(battle, AddGoldRunner(battle, -5));
        battle.AddMob({0, 0}, SwampMob(aiType));
        // Forty steps cover the swordman's blows in steps 2, 18 and 34 and the knight's in 6 and
        // 36. Each blow must bring one theft of one gold.
        battle.Step(40);
        EXPECT_EQ(purse.thefts, thefts) << base::EnumName(aiType);
        EXPECT_EQ(sight.robbed, std::ssize(thefts));
    }
}

TEST(SwampMobsTest, ADarkKnightThatIsMovedItselfThrowsNobodyBack) {
    for (const bool moved : {false, true}) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -3});
        const EntityRef knight = battle.AddMob({0, 0}, SwampMob(AiType::DarkKnight));
        battle.Unit(knight).SquadComponent.HeroMovingToSquadPlace = moved;
        // The knight strikes in step 6 and again in step 36, so 30 steps hold exactly one blow,
        // and its knockback_time of 9 is over by then.
        battle.Step(30);
        EXPECT_EQ(battle.HitsOn(hero).size(), 1u);
        // A knockback_distance of 4 takes the hero from -3 to -7. A knight that is being moved to
        // its squad place still hits, but the hero stays at -3.
        EXPECT_NEAR(battle.Unit(hero).GetPosition().Y.AsFloat(), moved ? -3 : -7, 0.01);
    }
}

TEST(SwampMobsTest, ASpearmanWithoutASpearGoesThroughTheMotions) {
    for (const char* spear : {"", "Nothing"}) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -8});
        auto values = SwampMob(AiType::SwampSpearMan0);
        values.back().second = Value(spear);
        const Sight sight(battle, battle.AddMob({0, 0}, values));
        // Counted after the mob was added, so a spear of any kind would raise the number.
        const int32_t units = battle.frame.CurrentEntities.Count();
        battle.Step(40);
        EXPECT_EQ(battle.frame.CurrentEntities.Count(), units);
        EXPECT_EQ(battle.HitsOn(hero).size(), 0u);
        // The attack animation still plays for both throws, though nothing is thrown.
        EXPECT_EQ(sight.attacks, 2);
    }
}

TEST(SwampMobsTest, EverybodyIsSlowWhileAnyShamanCasts) {
    Arena battle;
    const EntityRef near = battle.AddTarget({0, -8});
    // Far beyond the 12 units of the shamans' ranges, to show that distance doesn't matter to the
    // cast.
    const EntityRef far = battle.AddTarget({0, -90});
    const EntityRef runner = AddGoldRunner(battle, -20);
    const EntityRef companion =
        battle.AddUnit("SuccubChan", AgentType::Player, {2, -20},
                       {{Parameter::health_amount, Value(FP(100))}, {Parameter::attackable, Value(false)}});
    const EntityRef shamans[] = {battle.AddMob({1, 0}, SwampMob(AiType::FrogShaman)),
                                 battle.AddMob({-1, 0}, SwampMob(AiType::FrogShaman))};
    // Each unit carries at most one slowing effect, which counts its casters. No effect at all
    // counts as zero casters.
    const auto expectCasters = [&](int32_t count) {
        for (const EntityRef& unit : {near, far, runner, companion}) {
            const auto effect =
                battle.frame.GetSystem<DamageEffectsSystem>()->GetDamageEffect<SlowSpeedEffect>(unit);
            EXPECT_EQ(effect ? effect->casters.Count : 0, count);
        }
    };
    struct Casts {
        int32_t count = 0;
        void OnCast(const ApplyImpulseEvent&) { count++; }
    } casts;
    battle.game.Subscribe<&Casts::OnCast>(shamans[0], &casts);
    battle.Step(20);
    expectCasters(2);
    // The cast lasts, so a restored battle shows it again.
    battle.frame.GetSystem<BehaviourSystem>()->RestoreVisual();
    // One impulse came from the cast itself and the second from restoring the visuals. Only the
    // first shaman is counted.
    EXPECT_EQ(casts.count, 2);
    EXPECT_EQ(battle.HitsOn(far).size(), 2u);
    EXPECT_EQ(battle.HitsOn(runner).size(), 0u);
    EXPECT_EQ(battle.HitsOn(companion).size(), 0u);
    // Strikes down the second shaman first. The index of the one just hit is also the number that
    // still cast, so the count must fall from 2 to 1 and then to 0, when the effect is gone.
    for (int32_t left = 1; left >= 0; left--) {
        battle.frame.GetSystem<DamageSystem>()->SendDamage(near, shamans[left], 1000, DamageType::Normal);
        battle.Step(3);
        expectCasters(left);
    }
}

}  // namespace
}  // namespace battle
