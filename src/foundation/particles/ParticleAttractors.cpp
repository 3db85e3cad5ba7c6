/*
 * Pulls particles by rewriting their positions each frame, in the space of their system. OnStart()
 * of the base class finds that system, and the other methods use it without a check, so the object
 * needs one. The curve variant works on the tracked copies in ParticleLifetimeEvents, which writes
 * them back to the system, while the others change the particles directly. Except for the curve,
 * the movement of a frame is scaled by speed and frame time.
 */
#include "foundation/particles/ParticleAttractors.h"

#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/routines/Routines.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(ParticleAttractor);
ENGINE_TYPE(ParticleAttractorCurve);
ENGINE_TYPE(ParticleAttractorLinear);
ENGINE_TYPE(ParticleAttractorMove);
ENGINE_TYPE(ParticleAttractorSpherical);
ENGINE_TYPE(ParticleAttractorSelf);

namespace {

float FrameTime() { return engine::Engine::Get().time.frame; }

// Interpolates between two vectors: the direction along an arc, and the length linearly.
glm::vec3 MoveInArc(const glm::vec3& from, const glm::vec3& to, float share) {
    const float lengths[] = {glm::length(from), glm::length(to)};
    // A vector of length 0 has no direction. The cosine 1 sends it to the linear case below and
    // avoids a division by zero.
    const float cosine = lengths[0] * lengths[1] > 0 ? glm::dot(from, to) / (lengths[0] * lengths[1]) : 1.0f;
    // For nearly parallel or opposite vectors sin(angle) is close to 0 and can't be divided by.
    // Opposite ones therefore move in a straight line through the origin.
    if (std::abs(cosine) > 0.9999f) return glm::mix(from, to, share);
    const float angle = std::acos(cosine);
    // From (2, 0, 0) to (0, 4, 0) with share 0.5, the angle is 90 degrees, the direction (0.71,
    // 0.71, 0) and the length 3, which gives about (2.12, 2.12, 0).
    const glm::vec3 direction =
        (std::sin((1 - share) * angle) * from / lengths[0] + std::sin(share * angle) * to / lengths[1]) /
        std::sin(angle);
    return direction * glm::mix(lengths[0], lengths[1], share);
}

}  // namespace

void ParticleAttractor::OnStart() { ps = GetSceneObject().FindComponent<engine::ParticleSystem>(); }

// Calling this again starts a new tracker, which ignores the particles that the previous one has
// marked.
void ParticleAttractorCurve::Init() {
    ParticleAttractor::OnStart();
    particleLifetimeEvents = std::make_shared<ParticleLifetimeEvents<MyParticleWrapper>>(*ps);
    particleLifetimeEvents->ParticleUpdate = [this](MyParticleWrapper& wrapper) { Pull(wrapper); };
    particleLifetimeEvents->ParticleWasBorn = [this](MyParticleWrapper&) { eventParticleBorn(); };
    particleLifetimeEvents->ParticleWasDie = [this](MyParticleWrapper&) { eventParticleDie(); };
}

void ParticleAttractorCurve::ClearEvents() {
    eventParticleDie.Clear();
    eventParticleBorn.Clear();
}

void ParticleAttractorCurve::OnUpdate() {
    if (!particleLifetimeEvents) Init();
    const auto events = particleLifetimeEvents;  // a copy, because a handler may call Init()
    // Counted before Update() forgets the dead, so that a system that has not emitted yet doesn't
    // count as finished.
    const bool had = events->Count() > 0;
    events->Update();
    if (had && ps && ps->GetParticles().empty()) systemFinallyDie(this);
}

void ParticleAttractorCurve::Pull(MyParticleWrapper& wrapper) const {
    engine::Particle& particle = wrapper.particle;
    // While the particle is still free, its position is recorded each frame. The pull then starts
    // from the last free position.
    if (particle.life >= interruptTime) {
        wrapper.lastPosition = particle.position;
        return;
    }
    const float share = lifeCurve.Evaluate(particle.wholeLife - particle.life - interruptTime);
    // Measured from the recorded position, not the current one, so share is the part of the whole
    // way: 0 is the start and 1 the target, even if the target moves.
    particle.position = wrapper.lastPosition + share * (GetGoal() - wrapper.lastPosition);
}

void ParticleAttractorLinear::OnEnabled() {
    // Kept in a member so that OnDisabled() can stop it. Each time the component is enabled, the
    // delay runs again.
    pull = engine::StartRoutine(*this, [this]() -> engine::Routine {
        co_await engine::Seconds(delay);
        for (;; co_await engine::NextFrame()) {
            const glm::vec3 goal = GetGoal();
            for (engine::Particle& particle : ps->GetParticles())
                particle.position += speed * FrameTime() * (goal - particle.position);
        }
    });
}

void ParticleAttractorMove::OnUpdate() {
    const glm::vec3 goal = GetGoal();
    const float step = speed * FrameTime();
    for (engine::Particle& particle : ps->GetParticles()) {
        const glm::vec3 way = goal - particle.position;
        const float length = glm::length(way);
        // The last step lands exactly on the goal instead of passing it, which also covers a
        // length of 0. With step 0.1 and length 0.5, the particle covers a fifth of the way.
        particle.position = length <= step ? goal : particle.position + way * (step / length);
    }
}

void ParticleAttractorSpherical::OnUpdate() {
    // In world space, unlike GetGoal(), because the arc is around the origin of the world.
    const glm::vec3 goal = target->GetPosition();
    for (engine::Particle& particle : ps->GetParticles())
        particle.position =
            ps->FromWorld(MoveInArc(ps->ToWorld(particle.position), goal, speed * FrameTime()));
}

void ParticleAttractorSelf::OnUpdate() {
    std::vector<engine::Particle>& particles = ps->GetParticles();
    // Written as i + 1 < size because size - 1 would wrap around for an empty list. Going upwards,
    // each particle heads for the position its successor had before this frame's step.
    for (size_t i = 0; i + 1 < particles.size(); ++i)
        particles[i].position = ps->FromWorld(MoveInArc(
            ps->ToWorld(particles[i].position), ps->ToWorld(particles[i + 1].position), speed * FrameTime()));
}

}  // namespace foundation
