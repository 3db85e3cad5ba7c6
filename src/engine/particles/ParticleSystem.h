#pragma once

#include <vector>

#include "engine/graphics/SpriteAtlas.h"
#include "engine/particles/ParticleSettings.h"
#include "engine/scene/WorldRenderer.h"

namespace engine {

enum class ParticleSpace { Local, World };
enum class ParticleFacing { Camera, Ground, Flight };
enum class ParticleBlend { Over, Add };
BOOST_DESCRIBE_ENUM(ParticleSpace, Local, World)
BOOST_DESCRIBE_ENUM(ParticleFacing, Camera, Ground, Flight)
BOOST_DESCRIBE_ENUM(ParticleBlend, Over, Add)

// Many small pictures that fly, glow and go. The object's scale holds for places, sizes and shape.
class ParticleSystem : public WorldRenderer {
public:
    // Each also for all systems below the object, when asked. Play goes on where a paused one was, begins
    // anew with one that had stopped, and does nothing with one that plays.
    void Play(bool withChildren = true);
    void Pause(bool withChildren = true);
    // No new particles; those that fly end by themselves.
    void StopEmitting(bool withChildren = true);
    void Clear(bool withChildren = true);

    // Runs, and still emits.
    bool IsPlaying() const { return state == State::Playing && isEmitting; }
    bool IsPaused() const { return state == State::Paused; }
    // Emits no more, by command or because its time is over.
    bool IsStopped() const { return !isEmitting; }
    // From the call of Play until the last particle has gone.
    bool IsAlive(bool withChildren = true) const;

    // Computes so many seconds now; a system that plays goes on from there.
    void Advance(float seconds, bool startsAnew = false, bool withChildren = true);

    // In the space of the system; a change counts at once.
    std::vector<Particle>& GetParticles() { return particles; }
    glm::vec3 ToWorld(const glm::vec3& place) const;
    glm::vec3 FromWorld(const glm::vec3& place) const;

    // All of these may be changed while it runs.
    float duration = 5;
    bool loops = true;
    float rate = 0;  // particles a second
    std::vector<ParticleBurst> bursts;
    int maxParticles = 1000;
    float simulationSpeed = 1;
    float orbit = 0;  // degrees a second about the system's z axis
    ParticleSpace space = ParticleSpace::Local;
    bool playsWhenEnabled = true;

    void OnEnabled() override;
    void OnDisabled() override { Clear(false); }
    void OnSimulate() override;

    Texture* GetTexture() const override;
    void AddTo(const WorldDrawing& drawing) override;
    std::optional<Reach> GetReach() const override;

protected:
    Material& GetKindMaterial() const override;

private:
    enum class State { Stopped, Playing, Paused };

    void OnFieldsLoaded() override;
    template <class Call>
    void ForEach(bool withChildren, const Call& call);
    void Simulate(float seconds);
    void Move(float seconds);
    void EmitBetween(float from, float to);
    void Emit(int count);
    void AddQuad(const Particle& particle, const CameraView& view);
    const Sprite* FindSprite(const Particle& particle) const;

    Ref<Object> picture;  // a sprite, or an animation that lasts as long as a particle
    Range life{1, 1};
    Range speed{1, 1};
    Range size{1, 1};
    Range angle{0, 0};
    Range spin{0, 0};
    EmitterShape shape;
    float gravity = 0;
    float drag = 0;  // the share of its speed that a particle loses in a second
    // With which share of its fall one in world space comes up from the ground; below 0 it falls on.
    float bounce = -1;
    Curve sizeOverLife;
    std::vector<Color> colorOverLife;  // evenly spread
    Color color{1};
    ParticleFacing facing = ParticleFacing::Camera;
    float stretch = 1;  // of those that point along their flight
    ParticleBlend blend = ParticleBlend::Over;

    State state = State::Stopped;
    bool isEmitting = false;
    float time = 0;
    float unemitted = 0;  // the part of a particle that is due
    std::vector<Particle> particles;
    Mesh mesh;

    ENGINE_CLASS(ParticleSystem, (WorldRenderer),
                 (picture, duration, loops, rate, bursts, maxParticles, simulationSpeed, orbit, space,
                  playsWhenEnabled, life, speed, size, angle, spin, shape, gravity, drag, bounce,
                  sizeOverLife, colorOverLife, color, facing, stretch, blend, (void(bool))Play,
                  (void(bool))Pause, (void(bool))StopEmitting, (void(bool))Clear))
};

}  // namespace engine
