/*
 * Pits dragons of several types, all with the same parameters, against a hero and checks when they
 * land, when they can be attacked and when their attacks hit. Hits come from the record that Arena
 * keeps, while landing, appearing and the end of the fire are counted from events. The expected
 * steps are exact, so they depend on each delay set in the common parameters.
 */
#include <gtest/gtest.h>

#include "base/text/EnumNames.h"
#include "battle/ai/Fighter.h"
#include "battle/combat/EffectsExtension.h"

namespace battle {
namespace {

// A blow deals 40, fire 30 and a splash 20. The amounts differ so that a recorded hit tells which
// attack it came from.
TestBattle::Values Dragon(AiType aiType) {
    return Fighter(aiType, {{Parameter::landing_distance, Value(FP(20))},
                            {Parameter::landing_time, Value(10)},
                            {Parameter::damage, Value(FP(40))},
                            {Parameter::burning_attack_range, Value(FP(12))},
                            {Parameter::burning_attack_delay, Value(4)},
                            {Parameter::burning_attack_rate, Value(10)},
                            {Parameter::burning_damage, Value(FP(30))},
                            {Parameter::end_fire, Value(7)},
                            {Parameter::splash_delay, Value(6)},
                            {Parameter::splash_attack_rate, Value(12)},
                            {Parameter::splash_attack_reload_time, Value(60)},
                            {Parameter::splash_damage, Value(FP(20))}});
}

// Counts the events of a dragon.
struct Ears {
    int32_t appeared = 0;
    int32_t landed = 0;
    int32_t fireOut = 0;

    // The trigger event is subscribed to for the whole game, the other two for this dragon alone.
    // With a second dragon in the battle, landed would count both.
    Ears(Arena& battle, const EntityRef& dragon) {
        battle.game.Subscribe<&Ears::OnTrigger>(this);
        battle.frame.Subscribe<&Ears::OnAppear>(dragon, this);
        battle.frame.Subscribe<&Ears::OnFireOut>(dragon, this);
    }
    void OnTrigger(const TriggerEvent& event) {
        landed += event.triggerEvent == TriggerHandleEvent::OnLandingEvent;
    }
    void OnAppear(const AppearAnimationEvent&) { appeared++; }
    void OnFireOut(const StopDragonFireEvent&) { fireOut++; }
};

TEST(DragonsTest, EachAttackHasItsOwnPace) {
    // The lists are complete for 90 steps. The green dragon strikes every 11 steps, so its next
    // blow would come at 94. The simple dragon breathes fire 43 steps apart, at 5 and 48, and
    // would do so again at 91. The blue one has no hit at all on a target 10 units away.
    const struct {
        AiType aiType;
        FP target;  // distance ahead of the dragon
        Arena::Hits hits;
    } cases[] = {
        // The dragons land in step 11. Their blows follow each other without a pause.
        {AiType::GreenDragon, 1, {{17, 40}, {28, 40}, {39, 40}, {50, 40}, {61, 40}, {72, 40}, {83, 40}}},
        {AiType::BlueDragon, 10, {}},
        // Fire deals 30, a splash 20.
        {AiType::RedDragon, 10, {{37, 30}, {68, 30}, {82, 20}}},
        {AiType::SimpleDragon, 10, {{5, 30}, {48, 30}}},
    };
    for (const auto& [aiType, target, hits] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -target});
        battle.AddMob({0, 0}, Dragon(aiType));
        battle.Step(90);
        EXPECT_EQ(battle.HitsOn(hero), hits) << base::EnumName(aiType);
    }
}

// The landing distance is 20, so nothing happens while the hero is 30 units away. At 15 units the
// dragon appears, and after the landing time of 10 steps it takes one more until it can be
// attacked.
TEST(DragonsTest, CantBeAttackedBeforeItHasLanded) {
    Arena battle;
    const EntityRef hero = battle.AddTarget({0, -30});
    const EntityRef dragon = battle.AddMob({0, 0}, Dragon(AiType::GreenDragon));
    const Ears ears(battle, dragon);
    battle.Step(20);
    EXPECT_FALSE(battle.Unit(dragon).IsAttackable());
    EXPECT_EQ(ears.appeared, 0);

    battle.Unit(hero).TransformComponent.Initialize({0, 0, -15});
    battle.Step(10);
    EXPECT_FALSE(battle.Unit(dragon).IsAttackable());
    EXPECT_EQ(ears.appeared, 1);
    EXPECT_EQ(ears.landed, 0);
    battle.Step();
    EXPECT_TRUE(battle.Unit(dragon).IsAttackable());
    // The landing event must come exactly once, so the test goes on well past the landing to catch
    // a repeated one.
    battle.Step(50);
    EXPECT_EQ(ears.landed, 1);
}

TEST(DragonsTest, ItsFlameGoesOutWhenItIsStunned) {
    Arena battle;
    battle.AddTarget({0, -10});
    const EntityRef dragon = battle.AddMob({0, 0}, Dragon(AiType::SimpleDragon));
    const Ears ears(battle, dragon);
    // The table above has this dragon's fire hit in step 5, so after six steps it is in the middle
    // of its attack and no event has ended the fire yet.
    battle.Step(6);
    EXPECT_EQ(ears.fireOut, 0);
    const auto stun = EffectsExtension::CreateStunEffect(battle.frame, dragon, 20);
    battle.frame.GetSystem<DamageEffectsSystem>()->AddEffect(dragon, stun->entity.entityRef);
    battle.Step(2);
    // The event may come more than once within the two steps; what matters is that the stun brings
    // it about.
    EXPECT_GE(ears.fireOut, 1);
}

}  // namespace
}  // namespace battle
