#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Curve.h"
#include "foundation/particles/ParticleLifetimeEvents.h"

// Components that attract the particles of their object's system to a target.
namespace foundation {

class ParticleAttractor : public engine::Component {
public:
    void SetTarget(engine::Transform* value) { target = value; }

    void OnStart() override;

protected:
    // The position of the target in the space of the particle system.
    glm::vec3 GetGoal() const { return ps->FromWorld(target->GetPosition()); }

    engine::Ref<engine::Transform> target;
    engine::Ref<engine::ParticleSystem> ps;

    ENGINE_CLASS(ParticleAttractor, (engine::Component), (target))
};

// Moves each particle to the target in the last interruptTime seconds of its life, timed by lifeCurve.
class ParticleAttractorCurve : public ParticleAttractor {
public:
    engine::Event<ParticleAttractorCurve*> systemFinallyDie;
    engine::Event<> eventParticleDie;
    engine::Event<> eventParticleBorn;

    void Init();
    void ClearEvents();

    void OnStart() override { Init(); }
    void OnUpdate() override;

private:
    struct MyParticleWrapper : ParticleWrapper {
        glm::vec3 lastPosition{0};  // before the particle was attracted
    };
    void Pull(MyParticleWrapper& wrapper) const;

    engine::Curve lifeCurve;
    float interruptTime = 0.5f;
    std::shared_ptr<ParticleLifetimeEvents<MyParticleWrapper>> particleLifetimeEvents;

    ENGINE_CLASS(ParticleAttractorCurve, (ParticleAttractor), (lifeCurve, interruptTime))
};

// Moves all particles to the target after a delay. They slow down as they approach it.
class ParticleAttractorLinear : public ParticleAttractor {
public:
    void OnEnabled() override;
    void OnDisabled() override { pull.Stop(); }

private:
    float speed = 5;
    float delay = 0.2f;
    engine::Routine pull;

    ENGINE_CLASS(ParticleAttractorLinear, (ParticleAttractor), (speed, delay))
};

// Moves the particles to the target at constant speed. They stay there.
class ParticleAttractorMove : public ParticleAttractor {
public:
    void OnUpdate() override;

private:
    float speed = 5;

    ENGINE_CLASS(ParticleAttractorMove, (ParticleAttractor), (speed))
};

// Moves the particles to the target in an arc around the origin of the world.
class ParticleAttractorSpherical : public ParticleAttractor {
public:
    void OnUpdate() override;

private:
    float speed = 5;

    ENGINE_CLASS(ParticleAttractorSpherical, (ParticleAttractor), (speed))
};

// Moves each particle in an arc towards the next one. The last one stays where it is.
class ParticleAttractorSelf : public ParticleAttractor {
public:
    void OnUpdate() override;

private:
    float speed = 5;

    ENGINE_CLASS(ParticleAttractorSelf, (ParticleAttractor), (speed))
};

}  // namespace foundation
