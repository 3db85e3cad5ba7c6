#include "engine/animation/Animator.h"
#include "presentation/Stage.h"
#include "presentation/bodies/AnimatorComponent.h"
#include "presentation/bodies/EntitySceneObject.h"

namespace presentation {
namespace {

using battle::AgentType;
using battle::EntityRef;

struct BodiesTest : Stage {
    BodiesTest() {
        Add("Machine", R"({ "StateMachine": {
            "parameters": { "State": 0, "Attack": "trigger", "Stun": false, "RunMultiplayer": 1.0 },
            "layers": { "Base": {
                "any": { "Die": "State = 2" },
                "Idle": { "to": { "Run": "State = 1 & !Stun", "Attack": "Attack" } },
                "Run": { "to": { "Idle": ["State = 0", "Stun"] } }, "Attack": {}, "Die": {} } } } })");
        for (const char* name : {"Skins/Goblin_0", "Skins/Golem_0"})
            Add(name, R"({ "PoolEntity": {}, "EntitySceneObject": {}, "Animator": { "machine": "Machine" },
                "AnimatorComponent": {} })");
    }
    std::string_view StateOf(const EntityRef& unit) {
        return BodyOf(unit)->FindComponent<engine::Animator>()->GetState().name;
    }
};

TEST_F(BodiesTest, ABodyLivesAsLongAsItsUnit) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {3, 10});
    const EntityRef golem = battle.AddUnit("Golem", AgentType::Enemy, {0, 20});
    const EntityRef ghost = battle.AddUnit("Ghost", AgentType::Enemy, {0, 30});
    EXPECT_EQ(BodyOf(ghost), nullptr) << "it has no template";
    Show(1);
    engine::SceneObject* const body = BodyOf(goblin);
    ASSERT_TRUE(body);
    EXPECT_EQ(body->GetTransform().GetPosition(), glm::vec3(3, 0, 10));

    factory->OnEntityCleanUp(goblin);
    EXPECT_EQ(BodyOf(goblin), nullptr);
    EXPECT_FALSE(body->IsActiveInHierarchy());
    EXPECT_TRUE(BodyOf(golem)->IsActiveInHierarchy());
    EXPECT_EQ(BodyOf(battle.AddUnit("Goblin", AgentType::Enemy, {0, 40})), body);
}

TEST_F(BodiesTest, GlidesToWhereItsUnitStands) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {0, 10});
    Show(1);
    battle.Unit(goblin).TransformComponent.position = {0, 0, 12};
    Show(1, 0.01f);
    const float z = BodyOf(goblin)->GetTransform().GetPosition().z;
    EXPECT_GT(z, 10);
    EXPECT_LT(z, 12);
    Show(60);
    EXPECT_NEAR(BodyOf(goblin)->GetTransform().GetPosition().z, 12, 0.01);
}

TEST_F(BodiesTest, MovesAsTheBattleSays) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {0, 10});
    const EntityRef golem = battle.AddUnit("Golem", AgentType::Enemy, {0, 20});
    Show(1);
    EXPECT_EQ(StateOf(goblin), "Idle");
    battle.Unit(goblin).MoveComponent.IsMoving = true;
    Show(2);
    EXPECT_EQ(StateOf(goblin), "Run");
    battle.frame.Send(goblin, battle::ApplyImpulseEvent{battle::AnimImpulse::Stun, true});
    Show(2);
    EXPECT_EQ(StateOf(goblin), "Idle");
    battle.frame.Send(golem, battle::ApplyImpulseEvent{battle::AnimImpulse::Attack, true});
    Show(2);
    EXPECT_EQ(StateOf(golem), "Attack");
    battle.frame.Send(golem, battle::PlayStateEvent{battle::AnimState::GetDeathState()});
    Show(2);
    EXPECT_EQ(StateOf(golem), "Die");
}

TEST_F(BodiesTest, StandsStillAsOftenAsItWasStopped) {
    const EntityRef goblin = battle.AddUnit("Goblin", AgentType::Enemy, {0, 10});
    auto& animator = *BodyOf(goblin)->FindComponent<engine::Animator>();
    auto& component = *BodyOf(goblin)->FindComponent<AnimatorComponent>();
    component.SetEnabled(false);
    component.OnGamePause(true);
    component.OnGamePause(false);
    EXPECT_EQ(animator.speed, 0);
    component.SetEnabled(true);
    EXPECT_EQ(animator.speed, 1);
}

TEST(SkinsTest, HeroesLookBetterWithTheirLevel) {
    const std::pair<int32_t, int32_t> looks[] = {{0, 0}, {1, 1}, {2, 2}, {3, 2},
                                                 {4, 3}, {8, 3}, {9, 4}, {60, 4}};
    for (const auto& [level, index] : looks)
        EXPECT_EQ(VisualFactorySystem::GetSkinIndex(level), index) << level;
    EXPECT_EQ(VisualFactorySystem::GetCharacterBaseSkinName("Knight", 3), "Knight_3");
    EXPECT_EQ(VisualFactorySystem::GetCharacterBaseSkinName("Knight", 5), "Default_0");

    battle::EntityConfig knight("Knight", 9, "Knight");
    EXPECT_EQ(VisualFactorySystem::GetSkinName(knight), "Knight_4");
    battle::EntityConfig goblin("Goblin1", 9, "Goblin1");
    EXPECT_EQ(VisualFactorySystem::GetSkinName(goblin), "Goblin1_0");
}

}  // namespace
}  // namespace presentation
