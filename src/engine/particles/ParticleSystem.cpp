/*
 * Simulates particles on the CPU and draws them as one mesh of quads. OnSimulate() cuts the frame
 * into short steps, and each Simulate() first ages and moves the existing particles, then emits
 * new ones. The state and isEmitting are separate: a system that no longer emits keeps playing
 * until its last particle is gone. Positions are stored in the space chosen by the space field,
 * and ToWorld() converts them for bounds and drawing.
 */
#include "engine/particles/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <stdexcept>
#include <utility>

#include "engine/Engine.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(ParticleSystem);

namespace {

// Longer times are split up, so that a slow frame doesn't make particles jump: 0.12 seconds run as
// steps of 0.05, 0.05 and 0.02.
constexpr float longestStep = 0.05f;
constexpr float shortestDuration = 0.001f;

glm::vec3 DrawDirection() {
    // An even height z with an even turn spreads directions evenly over the sphere. The max()
    // below keeps rounding from passing a negative number to sqrt().
    const float z = RandomFloat(-1, 1), turn = RandomFloat(0, 2 * glm::pi<float>());
    const float across = std::sqrt(std::max(1 - z * z, 0.0f));
    return {across * std::cos(turn), across * std::sin(turn), z};
}

// Returns a random start position and direction, in the space of the object.
std::pair<glm::vec3, glm::vec3> DrawStart(const EmitterShape& shape) {
    const float turn = RandomFloat(0, 2 * glm::pi<float>());
    const glm::vec3 around(std::cos(turn), std::sin(turn), 0);
    switch (shape.kind) {
        case EmitterKind::Point:
            return {glm::vec3(0), {0, 0, 1}};
        case EmitterKind::Cone: {
            // The square root spreads the starts evenly over the disc instead of crowding its
            // centre. The same value sets the tilt, so particles fan out: with angle 30, one that
            // starts halfway to the rim leaves at 15 degrees from the z axis.
            const float away = std::sqrt(RandomFloat());
            const float opening = glm::radians(shape.angle) * away;
            return {around * shape.radius * away,
                    around * std::sin(opening) + glm::vec3(0, 0, std::cos(opening))};
        }
        case EmitterKind::Circle:
            // Starts lie on the rim only, and particles fly straight outwards.
            return {around * shape.radius, around};
        case EmitterKind::Box: {
            // Fixes the order of the random numbers, because compilers evaluate arguments in any order.
            const float z = RandomFloat(-0.5f, 0.5f), y = RandomFloat(-0.5f, 0.5f);
            return {shape.size * glm::vec3(RandomFloat(-0.5f, 0.5f), y, z), {0, 0, 1}};
        }
        case EmitterKind::Sphere:
            break;
    }
    const glm::vec3 direction = DrawDirection();
    // The cube root spreads the starts evenly through the volume. With radius 0 they all start at
    // the centre but still fly in random directions.
    return {direction * shape.radius * std::cbrt(RandomFloat()), direction};
}

Color Mix(const std::vector<Color>& colors, float part) {
    if (colors.empty()) return Color(1);
    // Three colors and part 0.25 give place 0.5, halfway between the first two. Because part is
    // clamped, first is always a valid index, and only second needs a limit. No colors means
    // white, which leaves the particle's own color unchanged.
    const float place = std::clamp(part, 0.0f, 1.0f) * static_cast<float>(colors.size() - 1);
    const auto first = static_cast<size_t>(place);
    const auto second = std::min(first + 1, colors.size() - 1);
    return glm::mix(colors[first], colors[second], place - static_cast<float>(first));
}

// Lets a particle bounce off the ground at height 0, and slows it down.
void MeetGround(Particle& particle, float bounce) {
    constexpr float slide = 0.5f;
    const float height = particle.size / 2;
    // A particle that already rises is left alone, so one bounce isn't reversed by the next step.
    if (particle.position.y >= height || particle.velocity.y >= 0) return;
    particle.position.y = height;
    // With bounce 0.5, the velocity (2, -4, 0) becomes (1, 2, 0).
    particle.velocity *= glm::vec3(slide, -bounce, slide);
}

}  // namespace

template <class Call>
void ParticleSystem::ForEach(bool withChildren, const Call& call) {
    if (!withChildren) return call(*this);
    for (ParticleSystem* system : GetSceneObject().FindComponentsBelow<ParticleSystem>()) call(*system);
}

void ParticleSystem::Play(bool withChildren) {
    // If any of the systems is paused, Play() only resumes the paused ones.
    bool wasPaused = false;
    // This pass must finish before the next one changes any state, or the result would depend on
    // the order of the systems.
    ForEach(withChildren, [&](const ParticleSystem& system) { wasPaused |= system.IsPaused(); });
    ForEach(withChildren, [wasPaused](ParticleSystem& system) {
        if (system.IsPaused()) {
            system.state = State::Playing;
        } else if (!wasPaused && (system.state == State::Stopped || !system.isEmitting)) {
            system.state = State::Playing;
            system.isEmitting = true;
            system.time = system.unemitted = 0;
        }
    });
}

void ParticleSystem::Pause(bool withChildren) {
    ForEach(withChildren, [](ParticleSystem& system) {
        if (system.state == State::Playing) system.state = State::Paused;
    });
}

void ParticleSystem::StopEmitting(bool withChildren) {
    ForEach(withChildren, [](ParticleSystem& system) {
        system.isEmitting = false;
        // A paused system has to run on, or its remaining particles would stay frozen and
        // IsAlive() would remain true.
        if (system.state == State::Paused) system.state = State::Playing;
    });
}

void ParticleSystem::Clear(bool withChildren) {
    ForEach(withChildren, [](ParticleSystem& system) {
        system.isEmitting = false;
        system.state = State::Stopped;
        system.particles.clear();
    });
}

bool ParticleSystem::IsAlive(bool withChildren) const {
    const auto isAlive = [](const ParticleSystem& system) {
        // The state doesn't matter here: a paused system with particles counts as alive.
        return system.isEmitting || !system.particles.empty();
    };
    if (!withChildren) return isAlive(*this);
    return std::ranges::any_of(GetSceneObject().FindComponentsBelow<ParticleSystem>(),
                               [&](const ParticleSystem* system) { return isAlive(*system); });
}

void ParticleSystem::Advance(float seconds, bool startsAnew, bool withChildren) {
    ForEach(withChildren, [&](ParticleSystem& system) {
        if (startsAnew) {
            // Clear() comes first because it sets the state to Stopped. Play() would merely resume
            // a paused system. Both get false, as ForEach() already visits the children.
            system.Clear(false);
            system.Play(false);
        }
        // Calls Simulate() directly, so simulationSpeed has no effect here and a paused system
        // advances too.
        for (float left = seconds; left > 0; left -= longestStep)
            system.Simulate(std::min(left, longestStep));
    });
}

void ParticleSystem::OnFieldsLoaded() {
    // The duration may still change later, so Simulate() applies the same minimum again. Without
    // it, its loop over the cycles would never end at duration 0.
    if (duration < shortestDuration) throw std::runtime_error("Particles need a duration above 0");
}

void ParticleSystem::OnEnabled() {
    if (playsWhenEnabled) Play(false);
}

void ParticleSystem::OnSimulate() {
    if (state != State::Playing) return;
    for (float left = Engine::Get().time.frame * simulationSpeed; left > 0; left -= longestStep)
        Simulate(std::min(left, longestStep));
}

void ParticleSystem::Simulate(float seconds) {
    // Moving comes before emitting, so new particles stay at their start position until the next
    // step.
    Move(seconds);
    if (isEmitting) {
        const float end = std::max(duration, shortestDuration);
        float before = time;
        time += seconds;
        // Emits the rest of each cycle that ends within this step. With duration 5, a step from
        // 4.98 to 5.03 emits from 4.98 to 5 here, then from 0 to 0.03 below.
        for (; loops && time >= end; time -= end) EmitBetween(std::exchange(before, 0.0f), end);
        EmitBetween(before, std::min(time, end));
        // A looping system has wrapped its time below end by now and goes on emitting. Without
        // loops, emission ends here once the duration is over.
        isEmitting = time < end;
    }
    if (!isEmitting && particles.empty()) state = State::Stopped;
}

void ParticleSystem::Move(float seconds) {
    std::erase_if(particles, [seconds](Particle& particle) { return (particle.life -= seconds) <= 0; });
    // Gravity pulls down in the world. For local particles the pull is turned into the object's
    // space, so that they still fall downwards when the object is tilted.
    const glm::vec3 fall = space == ParticleSpace::World
                               ? glm::vec3(0, -gravity, 0)
                               : glm::inverse(GetTransform().GetRotation()) * glm::vec3(0, -gravity, 0);
    // Drag 2 keeps 0.9 of the speed in a step of 0.05 seconds. The lower limit of 0 stops strong
    // drag from reversing the flight.
    const float kept = std::max(1 - drag * seconds, 0.0f);
    const float turn = glm::radians(orbit * seconds);
    const float sine = std::sin(turn), cosine = std::cos(turn);
    for (Particle& particle : particles) {
        particle.velocity = (particle.velocity + fall * seconds) * kept;
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
        if (bounce >= 0 && space == ParticleSpace::World) MeetGround(particle, bounce);
        if (orbit == 0) continue;
        // The orbit turns about the object's own z axis, so world positions take a detour through
        // local space. Only the position turns, not the velocity.
        glm::vec3 place =
            space == ParticleSpace::World ? GetTransform().ToLocal(particle.position) : particle.position;
        place = {place.x * cosine - place.y * sine, place.x * sine + place.y * cosine, place.z};
        particle.position = space == ParticleSpace::World ? GetTransform().ToWorld(place) : place;
    }
}

void ParticleSystem::EmitBetween(float from, float to) {
    // Rate 10 and steps of 0.05 seconds add half a particle each time, so every second step emits
    // one. The fraction is carried over, or low rates would never emit anything.
    unemitted += rate * (to - from);
    const auto due = static_cast<int>(unemitted);
    unemitted -= static_cast<float>(due);
    Emit(due);
    for (const ParticleBurst& burst : bursts) {
        for (int cycle = 0; burst.cycles <= 0 || cycle < burst.cycles; ++cycle) {
            // The moment is computed anew from the cycle number, so it comes out the same in each
            // step. The least interval makes it grow, which lets a burst with endless cycles reach
            // the break below.
            const float moment = burst.time + static_cast<float>(cycle) * std::max(burst.interval, 0.001f);
            if (moment >= to) break;
            // The span includes from but not to, so a burst on the border of two steps fires once.
            // A burst whose time equals the duration doesn't fire.
            if (moment >= from) Emit(static_cast<int>(std::lround(burst.count.Draw())));
        }
    }
}

void ParticleSystem::Emit(int count) {
    // At the limit new particles are dropped, not queued. A negative count simply skips the loop.
    count = std::min(count, maxParticles - static_cast<int>(particles.size()));
    const bool isWorld = space == ParticleSpace::World;
    const Transform& transform = GetTransform();
    // World particles no longer follow the object, so its scale goes into their speed and size at
    // birth. Local ones get it when they are drawn. Speed and size use only the x scale.
    const float scale = isWorld ? std::abs(transform.GetScale().x) : 1;
    for (int i = 0; i < count; ++i) {
        const auto [place, direction] = DrawStart(shape);
        Particle& particle = particles.emplace_back();
        const float pace = speed.Draw();
        particle.position = isWorld ? transform.ToWorld(place) : place;
        particle.velocity = (isWorld ? transform.GetRotation() * direction : direction) * pace * scale;
        // The lower limit keeps wholeLife above 0, because FindSprite() and AddQuad() divide by
        // it.
        particle.wholeLife = particle.life = std::max(life.Draw(), 1e-3f);
        particle.size = size.Draw() * scale;
        particle.angle = angle.Draw();
        particle.spin = spin.Draw();
        particle.color = color;
    }
}

glm::vec3 ParticleSystem::ToWorld(const glm::vec3& place) const {
    return space == ParticleSpace::World ? place : GetTransform().ToWorld(place);
}
glm::vec3 ParticleSystem::FromWorld(const glm::vec3& place) const {
    return space == ParticleSpace::World ? place : GetTransform().ToLocal(place);
}

Material& ParticleSystem::GetKindMaterial() const {
    static auto* over = new Material(Shader::GetBuiltIn("Sprite"));
    // Copies over, so it must be created after it. All systems share these two materials, and a
    // change to one shows in each system that uses it.
    static auto* light = [] {
        auto* material = new Material(*over);
        material->SetFloat(GetNameId("_Light"), 1);
        return material;
    }();
    return blend == ParticleBlend::Add ? *light : *over;
}

std::optional<WorldRenderer::Reach> ParticleSystem::GetReach() const {
    // The radius -1 marks a system without anything to draw.
    if (particles.empty()) return Reach{GetTransform().GetPosition(), -1};
    glm::vec3 low(INFINITY), high(-INFINITY);
    float largest = 0;
    for (const Particle& particle : particles) {
        const glm::vec3 place = ToWorld(particle.position);
        low = glm::min(low, place);
        high = glm::max(high, place);
        largest = std::max(largest, particle.size);
    }
    if (space == ParticleSpace::Local) largest *= std::abs(GetTransform().GetScale().x);
    // The points bound only the centres, so room for the quads is added. A turned square reaches
    // about 0.71 of its size from its centre, which the factor 1.5 covers; a larger stretch
    // replaces it.
    return Reach{(low + high) * 0.5f, glm::length(high - low) * 0.5f + largest * std::max(stretch, 1.5f)};
}

const Sprite* ParticleSystem::FindSprite(const Particle& particle) const {
    if (const auto* animation = dynamic_cast<const SpriteAnimation*>(picture.Get())) {
        const auto count = animation->frames.size();
        const float part = 1 - particle.life / particle.wholeLife;
        // With 4 frames, a particle that has lived 0.6 of its life shows frame 2. The limit below
        // catches a part of 1, which would point past the last frame.
        const auto frame = static_cast<size_t>(part * static_cast<float>(count));
        return count ? animation->frames[std::min(frame, count - 1)].Get() : nullptr;
    }
    return As<Sprite>(picture.Get());
}

Texture* ParticleSystem::GetTexture() const {
    // A default Particle has life 0 of 1, so for an animation this takes the last frame.
    const Sprite* const first = FindSprite({});
    return first ? first->texture.Get() : nullptr;
}

void ParticleSystem::AddTo(const WorldDrawing& drawing) {
    mesh.Clear();
    Texture* texture = nullptr;
    for (const Particle& particle : particles) {
        // The mesh is drawn with a single texture, that of the last particle with a sprite. The
        // frames of an animation therefore need to share one texture.
        if (const Sprite* sprite = FindSprite(particle)) texture = sprite->texture.Get();
        AddQuad(particle, drawing.view);
    }
    if (!particles.empty()) AddMesh(drawing, mesh, texture, glm::mat4(1));
}

void ParticleSystem::AddQuad(const Particle& particle, const CameraView& view) {
    const float part = 1 - particle.life / particle.wholeLife;
    const bool isLocal = space == ParticleSpace::Local;
    const glm::vec3 scale = isLocal ? glm::abs(GetTransform().GetScale()) : glm::vec3(1);
    const float grown = particle.size * (sizeOverLife.keys.empty() ? 1 : sizeOverLife.Evaluate(part));
    glm::vec3 right = view.rotation * glm::vec3(1, 0, 0), up = view.rotation * glm::vec3(0, 1, 0);
    if (facing == ParticleFacing::Ground) {
        right = {1, 0, 0};
        up = {0, 0, 1};
    }
    glm::vec2 half = glm::vec2(scale.x, scale.y) * grown * 0.5f;
    const glm::vec3 flight = isLocal ? GetTransform().GetRotation() * particle.velocity : particle.velocity;
    // Almost resting particles have no clear direction and are drawn like camera-facing ones, with
    // their angle applied.
    if (facing == ParticleFacing::Flight && glm::length(flight) > 1e-4f) {
        up = glm::normalize(flight);
        right = glm::cross(view.rotation * glm::vec3(0, 0, 1), up);
        // When a particle flies along the view direction the cross product vanishes, so the
        // camera's right side takes over.
        right = glm::length(right) > 1e-4f ? glm::normalize(right) : view.rotation * glm::vec3(1, 0, 0);
        half.y *= stretch;
    } else if (particle.angle != 0) {
        const float turn = glm::radians(particle.angle);
        const glm::vec3 turned = right * std::cos(turn) + up * std::sin(turn);
        up = up * std::cos(turn) - right * std::sin(turn);
        right = turned;
    }
    const Sprite* const sprite = FindSprite(particle);
    const glm::vec4 uv = sprite ? sprite->GetOuterUv() : glm::vec4(0, 0, 1, 1);
    glm::vec2 low(-1), high(1);
    // Keeps the sprite's proportions and margins, so that the frames of an animation stay in place.
    if (sprite && sprite->rect.width > 0 && sprite->rect.height > 0) {
        const glm::vec2 whole = sprite->rect.GetSize();
        // The longer side gets the full particle size: a sprite of 100 by 50 is drawn half as high
        // as wide.
        half *= whole / std::max(whole.x, whole.y);
        // The corners run from -1 to 1 over the whole sprite. With width 100, a left margin of 10
        // and 60 pixels of texture, the quad spans -0.8 to 0.4.
        low = glm::vec2(sprite->margin) / whole * 2.0f - 1.0f;
        high = low + sprite->textureRect.GetSize() / whole * 2.0f;
    }
    const glm::vec3 across = right * half.x, along = up * half.y;
    const Color8 shade = ToColor8(particle.color * Mix(colorOverLife, part));
    const glm::vec3 center = ToWorld(particle.position);
    const int first = mesh.GetVertexCount();
    mesh.AddVertex(center + across * low.x + along * low.y, shade, {uv.x, uv.y});
    mesh.AddVertex(center + across * low.x + along * high.y, shade, {uv.x, uv.w});
    mesh.AddVertex(center + across * high.x + along * high.y, shade, {uv.z, uv.w});
    mesh.AddVertex(center + across * high.x + along * low.y, shade, {uv.z, uv.y});
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first + 2, first + 3, first);
}

}  // namespace engine
