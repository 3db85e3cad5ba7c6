/*
 * Steps a small engine by hand and checks what is told about particles and where they move. The
 * fixture owns the engine and one playing particle system, and Add puts particles straight into
 * that system. Lifetime events are driven by calling Update, while the attractors are components
 * that run within engine.Step.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"
#include "foundation/particles/ParticleAttractors.h"

namespace foundation {
namespace {

struct ParticlesTest : testing::Test {
    ParticlesTest() : system(engine::SceneObject::Create("System").AddComponent<engine::ParticleSystem>()) {
        system.Play();
    }
    engine::Particle& Add(float life, const glm::vec3& position = {}) {
        engine::Particle& particle = system.GetParticles().emplace_back();
        particle.life = particle.wholeLife = life;
        particle.position = position;
        return particle;
    }

    // Members are built in the order of declaration, so the engine exists before system's
    // initialiser creates a scene object.
    engine::Engine engine;
    engine::ParticleSystem& system;
};

TEST_F(ParticlesTest, EachParticleIsFollowedFromBirthToDeath) {
    std::string told;
    ParticleLifetimeEvents<ParticleWrapper> events(system);
    const auto tell = [&](char what) {
        return [&told, what](ParticleWrapper& wrapper) { told += what + std::to_string(wrapper.key) + ' '; };
    };
    events.ParticleWasBorn = tell('+');
    events.ParticleUpdate = tell('.');
    events.ParticleWasDie = tell('-');
    Add(0.25f);
    for (int i = 0; i < 4; ++i) {
        events.Update();
        if (i == 1) Add(9);
        engine.Step(0.1f);
    }
    events.Update();
    // The calls to Update add "+1 .1", ".1", ".1 +2 .2", ".2 -1" and ".2". Particle 1 lives for
    // 0.25 s and is gone after three steps of 0.1 s; its death is told after the update of the
    // living.
    EXPECT_EQ(told, "+1 .1 .1 .1 +2 .2 .2 -1 .2 ");
}

TEST_F(ParticlesTest, WhoHearsOfThemMayChangeThem) {
    auto& curve = system.GetSceneObject().AddComponent<ParticleAttractorCurve>();
    curve.SetTarget(&system.GetTransform());
    int born = 0;
    const std::pair<std::function<void()>, int> cases[] = {
        {[&] { Add(9); }, 20}, {[&] { curve.Init(); }, 10}, {[&] { system.Clear(); }, 10}};
    for (const auto& [change, all] : cases) {
        system.Clear();
        for (int i = 0; i < 10; ++i) Add(9);
        born = 0;
        curve.eventParticleBorn.Set(nullptr, [&, &change = change] {
            // The limit keeps Add from breeding without end: ten births add ten particles, whose
            // own births add none, which makes 20. Even when the first birth clears the system,
            // all ten are still told.
            if (++born <= 10) change();
        });
        engine.Step(0.02f);
        engine.Step(0.02f);
        EXPECT_EQ(born, all);
    }
    EXPECT_TRUE(system.GetParticles().empty());
}

TEST_F(ParticlesTest, TheyFlyToTheirGoal) {
    engine::SceneObject& goal = engine::SceneObject::Create("Goal");
    goal.GetTransform().SetPosition({1, 0, 0});
    auto& move = system.GetSceneObject().AddComponent<ParticleAttractorMove>();
    move.SetTarget(&goal.GetTransform());
    Add(9);
    engine.Step(0.1f);
    EXPECT_NEAR(system.GetParticles()[0].position.x, 0.5f, 1e-4f);
    // At a steady pace the second step reaches 1, and the third must not carry the particle past
    // the goal.
    engine.Step(0.1f);
    engine.Step(0.1f);
    EXPECT_FLOAT_EQ(system.GetParticles()[0].position.x, 1);
}

}  // namespace
}  // namespace foundation
