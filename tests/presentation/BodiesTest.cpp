/*
 * Checks the visible bodies of battle units: how they are taken from templates and reused, follow
 * their units, and turn battle events into animation. The tests add small templates and state
 * machines as JSON, put units into the battle, send events through its frame and let Show run some
 * frames before they look at the scene. A body is found by its unit, while the object itself
 * returns to a pool when the unit is cleaned up. Much of what is checked is therefore that
 * smoothing, pauses and delayed events belong to the right unit at the right time. The last test
 * covers the choice of a skin's name, without a battle.
 */
#include "engine/animation/Animator.h"
#include "engine/scene/Billboard.h"
#include "presentation/Stage.h"
#include "presentation/bodies/AnimatorComponent.h"
#include "presentation/bodies/EntitySceneObject.h"

namespace presentation {
namespace {

using battle::AgentType;
using battle::EntityRef;
using battle::Parameter;

struct BodiesTest : Stage {
    BodiesTest() {
        // The number State chooses between Idle, Run and Die. Death can start from any state,
        // while Attack and Die have no transitions of their own, so a unit in Attack can leave it
        // just by dying.
        Add("Machine", R"({ "StateMachine": {
            "parameters": {
                "State": 0, "Attack": "trigger", "SpecialAttack": false, "Stun": false, "RunMultiplayer": 1.0
            },
            "layers": { "Base": {
                "any": { "Die": "State = 2" },
                "Idle": { "to": { "Run": "State = 1 & !Stun", "Attack": "Attack" } },
                "Run": { "to": { "Idle": ["State = 0", "Stun"] } }, "Attack": {}, "Die": {} } } } })");
        for (const char* name : {"Skins/Goblin_0", "Skins/Golem_0"})
            Add(name, R"({ "PoolEntity": {}, "EntitySceneObject": {}, "Animator": { "machine": "Machine" },
                "AnimatorComponent": {} })");
    }
    // The unit needs a body with an Animator, because neither pointer is checked.
    std::string_view StateOf(const EntityRef& unit) {
        return BodyOf(unit)->FindComponent<engine::Animator>()->GetState().name;
    }
};

TEST_F(BodiesTest, ABodyLivesAsLongAsItsUnit) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {3, 10});
    const EntityRef golem = battle.AddUnit("Golem", AgentType::Enemy, {0, 20});
    const EntityRef ghost = battle.AddUnit("Ghost", AgentType::Enemy, {0, 30});
    EXPECT_EQ(BodyOf(ghost), nullptr) << "the ghost has no template";
    Show(1);
    engine::SceneObject* const body = BodyOf(goblin);
    ASSERT_TRUE(body);
    // The battle's two coordinates become X and Z, with the height at 0.
    EXPECT_EQ(body->GetTransform().GetPosition(), glm::vec3(3, 0, 10));

    factory->OnEntityCleanUp(goblin);
    // The unit loses its body at once, but the object is merely switched off, so the old pointer
    // can still be asked.
    EXPECT_EQ(BodyOf(goblin), nullptr);
    EXPECT_FALSE(body->IsActiveInHierarchy());
    EXPECT_TRUE(BodyOf(golem)->IsActiveInHierarchy());
    // The next goblin gets the very object the first one had, which shows that the pool gives it
    // out again.
    EXPECT_EQ(BodyOf(battle.AddUnit("Goblin", AgentType::Enemy, {0, 40})), body);
}

TEST_F(BodiesTest, GlidesToWhereItsUnitStands) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {0, 10});
    Show(1);
    battle.Unit(goblin).TransformComponent.position = {0, 0, 12};
    // After so short a frame the body must be on its way: neither still at 10 nor already at 12.
    Show(1, 0.01f);
    const float z = BodyOf(goblin)->GetTransform().GetPosition().z;
    EXPECT_GT(z, 10);
    EXPECT_LT(z, 12);
    Show(60);
    EXPECT_NEAR(BodyOf(goblin)->GetTransform().GetPosition().z, 12, 0.01);
}

// The battle runs 31 steps a second, while the screen shows 60 frames.
TEST_F(BodiesTest, IsSeenToGlideEvenly) {
    Add("Skins/Walker_0", R"({ "PoolEntity": {}, "EntitySceneObject": {}, "children": { "Picture": {} },
        "SteadyGameEntityView": { "picture": "Picture" } })");
    const EntityRef walker = battle.AddUnit("Walker", AgentType::Enemy, {0, 0});
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Player, {-3, 0});
    Show(1);
    const engine::Transform& picture = BodyOf(walker)->FindChild("Picture")->GetTransform();
    // Moves the unit by a tenth before each battle step, so its true position changes in jumps.
    const auto step = [&] {
        battle::TransformComponent& place = battle.Unit(walker).TransformComponent;
        place.SetPosition(place.position + battle::FPVector3(0, 0, battle::FP(1) / 10));
        battle.Step();
    };
    // Tied to the fixed step, so a shown frame may contain no battle step, one, or several at
    // higher speed.
    const auto walks = engine.At(engine::Phase::FixedStep).Add(nullptr, step);
    for (const float speed : {1.0f, 2.0f, 4.0f}) {
        engine.time.scale = speed;
        // These frames aren't measured; they let the movement settle at the new speed.
        Show(20, 1.0f / 60);
        for (int i = 0; i < 60; i++) {
            const float before = picture.GetPosition().z;
            Show(1, 1.0f / 60);
            // A step of 0.1 each 0.032 seconds makes 3.125 a second, or about 0.052 a frame at
            // normal speed. Without smoothing a frame would move by 0 or 0.1, and both miss this
            // by more than the 0.01 allowed.
            EXPECT_NEAR(picture.GetPosition().z - before, speed * 0.1f / 0.032f / 60, 0.01f * speed) << speed;
        }
    }
    // The walker has to stand still before its picture can be compared with its final place.
    engine.At(engine::Phase::FixedStep).Remove(walks);
    engine.time.scale = 1;
    Show(60);
    EXPECT_NEAR(picture.GetPosition().z, battle.Unit(walker).TransformComponent.position.Z.AsFloat(), 0.001f);

    // With the same Z the attacker stands exactly to the side, at X of -3, so the push goes toward
    // larger X.
    battle.Unit(goblin).TransformComponent.position.Z = battle.Unit(walker).TransformComponent.position.Z;
    battle.frame.Send(walker, battle::HitEvent{.entityRef = goblin});
    Show(1);
    EXPECT_GT(picture.GetPosition().x, 0.1f) << "the picture is pushed away from the attacker";
    // Just the picture gives way. The body itself stays where the battle has the unit.
    EXPECT_EQ(BodyOf(walker)->GetTransform().GetPosition().x, 0);
    Show(20);
    EXPECT_NEAR(picture.GetPosition().x, 0, 0.01f);
}

TEST_F(BodiesTest, StrikesToOneSide) {
    // The side is chosen for the picture below the body. The blow is a clip of one second whose
    // state has the tag "Attack", and it returns to Idle at its end.
    Add("Skins/Ogre_0", R"({ "PoolEntity": {}, "EntitySceneObject": {}, "Animator": { "machine": "Blows" },
        "AnimatorComponent": {}, "SideGameEntityView": {}, "children": { "Picture": { "Billboard": {} } } })");
    Add("Blows", R"({ "StateMachine": { "parameters": { "Attack": "trigger" },
        "clips": { "Blow": { "length": 1, "moves": { "Picture": { "position.y": [[0, 0], [1, 0]] } } } },
        "layers": { "Base": { "any": { "Attack": "Attack" }, "Idle": {},
            "Attack": { "clip": "Blow", "tag": "Attack", "to": { "Idle": "end" } } } } } })");
    const EntityRef ogre = battle.AddUnit("Ogre", AgentType::Player, {0, 0});
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {-2, 0},
                                            {{Parameter::health_amount, battle::Value(battle::FP(9))}});
    Show(1);
    const auto* const picture = BodyOf(ogre)->FindComponentBelow<engine::Billboard>();
    EXPECT_FALSE(picture->IsMirrored());
    const auto strike = [&] {
        battle.frame.Send(ogre, battle::ApplyImpulseEvent{battle::AnimImpulse::Attack, true});
    };
    // The goblin stands at X of -2, on the side for which the picture is mirrored.
    strike();
    Show(10);
    EXPECT_TRUE(picture->IsMirrored()) << "the ogre turns to the nearest enemy";
    // The goblin changes sides while the blow still runs, so a side that followed the enemy would
    // flip here.
    battle.Unit(goblin).TransformComponent.position.X = 2;
    Show(10);
    EXPECT_TRUE(picture->IsMirrored()) << "the side doesn't change during a strike";
    // Lets the blow end, so that the next strike chooses its side anew.
    Show(50);
    strike();
    Show(5);
    EXPECT_FALSE(picture->IsMirrored());
}

TEST_F(BodiesTest, ARivalsHeroLeansToWhomHeStrikes) {
    Add("Skins/Rival_0", R"({ "PoolEntity": {}, "EntitySceneObject": {}, "Animator": { "machine": "Machine" },
        "AnimatorComponent": {}, "LookGameEntityView": {} })");
    const EntityRef rival = battle.AddUnit("Rival", AgentType::Enemy, {0, 10});
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Player, {2, 8});
    // Turns the hero toward smaller Z. The goblin stands at larger X, and the same offset that
    // gives this hero a negative look gives the unturned rider below a positive one.
    battle.Unit(rival).TransformComponent.rotation =
        battle::FPQuaternion::LookRotation(battle::FPVector3::Back);
    Show(1);
    battle.frame.Send(rival, battle::TurnEvent{rival, goblin, 90, true, battle::AttackType::Melee});
    EXPECT_LT(BodyOf(rival)->FindComponent<AnimatorComponent>()->GetLookValue(), 0)
        << "this hero looks toward smaller Z";

    // The rider has a UnitAnimationHelper in place of an AnimatorComponent, so its look is read
    // from the animator's parameter.
    Add("Skins/Rider_0", R"({ "PoolEntity": {}, "EntitySceneObject": {}, "Animator": { "machine": "Shots" },
        "UnitAnimationHelper": {}, "children": { "Picture": {} } })");
    Add("Shots", R"({ "StateMachine": { "parameters": { "Look": 0.0 },
        "clips": { "Shot": { "length": 1, "moves": { "Picture": { "position.y": [[0, 0], [1, 0]] } } } },
        "layers": { "Base": { "Idle": {} }, "Shots": { "Shot": { "clip": "Shot", "tag": "Attack" } } } } })");
    const EntityRef rider = battle.AddUnit("Rider", AgentType::Enemy, {0, 10});
    Show(1);
    battle.frame.Send(rider, battle::TurnEvent{rider, goblin, 60, true, battle::AttackType::Range});
    // Unlike the rival's value, which is read right after the event, the rider's parameter is
    // checked after some frames.
    Show(10);
    EXPECT_GT(BodyOf(rider)->FindComponent<engine::Animator>()->Get(engine::GetNameId("Look")), 0)
        << "this rider looks toward larger Z and shoots backward";
}

TEST_F(BodiesTest, MovesAsTheBattleSays) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {0, 10});
    const EntityRef golem = battle.AddUnit("Golem", AgentType::Enemy, {0, 20});
    Show(1);
    EXPECT_EQ(StateOf(goblin), "Idle");
    // Movement isn't sent as an event; the body reads it from the unit and sets State to 1.
    battle.Unit(goblin).MoveComponent.IsMoving = true;
    Show(2);
    EXPECT_EQ(StateOf(goblin), "Run");
    // The unit still counts as moving, but Stun leads out of Run and also bars the way back, so
    // the goblin stays in Idle.
    battle.frame.Send(goblin, battle::ApplyImpulseEvent{battle::AnimImpulse::Stun, true});
    Show(2);
    EXPECT_EQ(StateOf(goblin), "Idle");
    battle.frame.Send(golem, battle::ApplyImpulseEvent{battle::AnimImpulse::Attack, true});
    Show(2);
    EXPECT_EQ(StateOf(golem), "Attack");
    // Attack has no way out of its own here, so this works through the transition from any state.
    battle.frame.Send(golem, battle::PlayStateEvent{battle::AnimState::GetDeathState()});
    Show(2);
    EXPECT_EQ(StateOf(golem), "Die");
}

TEST_F(BodiesTest, StandsStillAsOftenAsItWasStopped) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {0, 10});
    auto& animator = *BodyOf(goblin)->FindComponent<engine::Animator>();
    auto& component = *BodyOf(goblin)->FindComponent<AnimatorComponent>();
    // Two reasons to stand still overlap. The end of the pause takes away one of them, and the
    // speed stays 0 until the component is enabled again.
    component.SetEnabled(false);
    component.OnGamePause(true);
    component.OnGamePause(false);
    EXPECT_EQ(animator.speed, 0);
    component.SetEnabled(true);
    EXPECT_EQ(animator.speed, 1);
    // Takes the goblin out of the battle's list while its body remains, as for a unit that has
    // died.
    battle.frame.CurrentEntities.Remove(goblin);
    battle.game.GamePlaying = true;
    battle.game.SetPaused(true);
    EXPECT_EQ(animator.speed, 0) << "dead units are paused, too";
}

TEST_F(BodiesTest, AHeldSpellEndsWithTheBattle) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {0, 10});
    const auto casts = [&] {
        return BodyOf(goblin)->FindComponent<engine::Animator>()->Get(engine::GetNameId("SpecialAttack"));
    };
    battle.frame.Send(goblin, battle::SetValueEvent{battle::SetValueEvent::specialAttack, true});
    EXPECT_TRUE(casts());
    // Nobody sends the value false for the spell; the end of the battle alone has to release it.
    battle.frame.Send(goblin, battle::GameCompleteEvent{});
    EXPECT_FALSE(casts());
}

TEST_F(BodiesTest, NobodyDiesTheDeathOfWhoeverHadItsBody) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {0, 10});
    // The death is due in half a second, but the body goes back to the pool before that.
    battle.frame.Send(goblin, battle::PlayStateByTimeEvent{battle::AnimState::GetDeathState(), 0.5f});
    factory->OnEntityCleanUp(goblin);
    const EntityRef next = battle.AddUnit("Goblin", AgentType::Enemy, {0, 10});
    // The new goblin takes over the pooled body, and these frames give a leftover death time to
    // show itself.
    Show(40);
    EXPECT_EQ(StateOf(next), "Idle");
}

TEST(SkinsTest, HeroesLookBetterWithTheirLevel) {
    // The look changes at levels 1, 2, 4 and 9. The pairs stand on both sides of the later steps,
    // such as 3 and 4 or 8 and 9, and 60 shows that the last look is kept.
    const std::pair<int32_t, int32_t> looks[] = {{0, 0}, {1, 1}, {2, 2}, {3, 2},
                                                 {4, 3}, {8, 3}, {9, 4}, {60, 4}};
    for (const auto& [level, index] : looks)
        EXPECT_EQ(VisualFactorySystem::GetSkinIndex(level), index) << level;
    EXPECT_EQ(VisualFactorySystem::GetCharacterBaseSkinName("Knight", 3), "Knight_3");
    // Here the number is an index, not a level. An index of 5 lies beyond the highest look, 4, and
    // gives the default skin.
    EXPECT_EQ(VisualFactorySystem::GetCharacterBaseSkinName("Knight", 5), "Default_0");

    battle::EntityConfig knight("Knight", 9, "Knight");
    EXPECT_EQ(VisualFactorySystem::GetSkinName(knight), "Knight_4");
    battle::EntityConfig goblin("Goblin1", 9, "Goblin1");
    // The same level 9 that gives the knight his fourth look changes nothing for a goblin.
    EXPECT_EQ(VisualFactorySystem::GetSkinName(goblin), "Goblin1_0");
    battle::EntityConfig banner("GameTrigger", 0, "GameTrigger");
    banner.SetCustomValue(battle::Parameter::is_game_trigger, true);
    EXPECT_EQ(VisualFactorySystem::GetSkinName(banner), "") << "no template is looked for";
}

}  // namespace
}  // namespace presentation
