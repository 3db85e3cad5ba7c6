#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Curve.h"
#include "foundation/particles/ParticleLifetimeEvents.h"

// Components that draw the particles of their object's system to a place.
namespace foundation {

class ParticleAttractor : public engine::Component {
public:
    void SetTarget(engine::Transform* value) { target = value; }

    void OnStart() override;

protected:
    // The places of target and particles, in the space of the system.
    glm::vec3 GetGoal() const { return ps->FromWorld(target->GetPosition()); }

    engine::Ref<engine::Transform> target;
    engine::Ref<engine::ParticleSystem> ps;

    ENGINE_CLASS(ParticleAttractor, (engine::Component), (target))
};

// In the last part of its life each particle flies to the target along a curve.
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
        glm::vec3 lastPosition{0};  // before it was drawn
    };
    void Pull(MyParticleWrapper& wrapper) const;

    engine::Curve lifeCurve;
    float interruptTime = 0.5f;
    std::shared_ptr<ParticleLifetimeEvents<MyParticleWrapper>> particleLifetimeEvents;

    ENGINE_CLASS(ParticleAttractorCurve, (ParticleAttractor), (lifeCurve, interruptTime))
};

// After a delay all fly to the target, the slower the nearer they are.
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

// At one speed, and stay there.
class ParticleAttractorMove : public ParticleAttractor {
public:
    void OnUpdate() override;

private:
    float speed = 5;

    ENGINE_CLASS(ParticleAttractorMove, (ParticleAttractor), (speed))
};

// In an arc about the origin.
class ParticleAttractorSpherical : public ParticleAttractor {
public:
    void OnUpdate() override;

private:
    float speed = 5;

    ENGINE_CLASS(ParticleAttractorSpherical, (ParticleAttractor), (speed))
};

// Each in an arc to the next one; the last stays.
class ParticleAttractorSelf : public ParticleAttractor {
public:
    void OnUpdate() override;

private:
    float speed = 5;

    ENGINE_CLASS(ParticleAttractorSelf, (ParticleAttractor), (speed))
};

}  // namespace foundation
