/*
 * Runs a boss whose tree holds the sight of an enemy, the summoning and idling, and checks when
 * its two groups arrive. The sight raises an event, a trigger on the boss answers it by asking for
 * a spawn, and the summoning is played before the group appears. The state is saved after each
 * step, and battles restored from every third one must end exactly as the first battle did.
 */
#include "battle/ai/AiType.h"
#include "battle/ai/bosses/AI_SpawnAnimation.h"

#include <gtest/gtest.h>

#include "battle/TestBattle.h"
#include "battle/ai/BehaviourSystem.h"
#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/ai/tree/TreeBuilder.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/levels/QuestInfo.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/modes/TriggerSystem.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// AiType::Range serves only as the key of this small tree. AddBoss puts the same key into ai_type,
// and the two must agree.
constexpr AiFactory::MobChoice trees[] = {
    {AiType::Range, [](GameFrame& frame, const EntityRef& unit) {
         const TreeBuilder builder(frame, unit);
         return builder.FirstOf({builder.Make<AI_SeeEnemySequence>(),
                                 builder.Make<AI_SpawnAnimationSequence>(), builder.Make<AI_Idle>()});
     }}};

// A level with two groups of mobs, which a boss summons in turn once it sees an enemy.
struct Summoning : TestBattle {
    Summoning()
        : TestBattle({std::make_shared<MobGenerateSystem>(), std::make_shared<DamageEffectsSystem>(),
                      std::make_shared<BehaviourSystem>(), std::make_shared<TriggerSystem>()}) {
        frame.AiTables = {{}, trees};
        for (const char* id : {"first", "second"}) {
            // The same string is the guid of the member and the id of its group, so the guid of a
            // new unit tells which group it came from.
            auto member = std::make_shared<EntityConfig>("Crud1", 0, id);
            member->position = {0, 500};
            member->SetCustomValue(Parameter::ai_type, int32_t(AiType::Nothing));
            game.QuestInfo->entitiesInGroups.Add(member);
            game.QuestInfo->groups.push_back({id, {id}});
        }
        game.Subscribe<&Summoning::OnTrigger>(this);
    }

    EntityRef AddBoss() {
        auto trigger = std::make_shared<TimeTriggerData>();
        trigger->id = "summon";
        trigger->triggerHandleEvent = TriggerHandleEvent::OnSeeEnemyEvent;
        trigger->triggerActionType = TriggerActionType::SpawnByEntity;
        trigger->groups.Add("first");
        trigger->groups.Add("second");
        trigger->cycled = true;
        trigger->delay = 3;
        trigger->period = 29;
        auto boss = std::make_shared<EntityConfig>("OgreBoss1", 0, "boss");
        boss->rotation = {-1, 0};
        boss->AddTrigger("summon", trigger);
        const Values values = {{Parameter::ai_type, Value(AiType::Range)},
                               {Parameter::attack_angle, Value(FP(60))},
                               {Parameter::spawn_activation_distance, Value(FP(25))},
                               {Parameter::spawn_animation_delay, Value(5)},
                               {Parameter::spawn_animation_time, Value(12)}};
        for (const auto& [key, value] : values) boss->SetCustomValue(key, value);
        return AddUnit(boss, AgentType::Enemy);
    }

    void OnTrigger(const TriggerEvent& event) {
        sights += event.triggerEvent == TriggerHandleEvent::OnSeeEnemyEvent;
    }
    void OnImpulse(const ApplyImpulseEvent& event) { summons += event.impulse == AnimImpulse::Summon; }

    int32_t sights = 0;
    int32_t summons = 0;
};

TEST(SpawnAnimationTest, ABossThatSeesItsFirstEnemySummonsItsGroupsInTurn) {
    Summoning battle;
    const EntityRef boss = battle.AddBoss();
    battle.frame.Subscribe<&Summoning::OnImpulse>(boss, &battle);
    const EntityRef hero =
        battle.AddUnit("Knight", AgentType::Player, {0, -26}, {{Parameter::ai_type, Value(AiType::Nothing)}});
    // The knight is 26 away and spawn_activation_distance is 25, so these steps must pass without
    // a sighting. The recording starts once it has been moved to 20.
    battle.Step(40);
    EXPECT_EQ(battle.sights, 0) << "the knight is too far away";

    battle.Unit(hero).TransformComponent.Initialize({0, 0, -20});
    std::vector<std::vector<uint8_t>> states;
    std::vector<std::pair<size_t, std::string>> arrivals;
    for (int32_t count = battle.frame.CurrentEntities.Count(); states.size() < 70;) {
        battle.Step();
        states.push_back(battle.Save());
        const auto& units = battle.frame.CurrentEntities;
        // Only steps that change the number of units matter here, and the newcomer is the last in
        // the list.
        if (units.Count() == count) continue;
        count = units.Count();
        arrivals.emplace_back(states.size(), battle.frame.GetConfig(units[count - 1])->GetGuid());
    }
    EXPECT_EQ(battle.sights, 1);
    EXPECT_EQ(battle.summons, 3);
    // The arrivals are 30 steps apart. At that pace a third unit would come at step 71, just after
    // the 70 recorded ones, so three summons are begun but only two units arrive.
    EXPECT_EQ(arrivals, (decltype(arrivals){{11, "first"}, {41, "second"}}));

    // A battle that is restored from any of these steps must reach the same state.
    for (size_t step = 0; step < states.size(); step += 3) {
        // AddBoss is not called here: the boss, the knight and the progress of the trigger have to
        // come out of the saved state.
        Summoning restored;
        restored.Restore(states[step]);
        // Entry 0 was saved after one step, so it needs 69 more, while entry 69 needs none.
        restored.Step(static_cast<int32_t>(states.size() - step - 1));
        ASSERT_EQ(restored.Save(), states.back()) << "from step " << step;
    }
}

}  // namespace
}  // namespace battle
