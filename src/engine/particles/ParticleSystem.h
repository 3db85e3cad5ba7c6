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

// Emits and draws particles. The object's scale applies to their positions and sizes, and to the emitter.
class ParticleSystem : public WorldRenderer {
public:
    // With withChildren, these functions also apply to the systems of all children. Play() resumes a paused
    // system, restarts a stopped one, and leaves a playing one alone.
    void Play(bool withChildren = true);
    void Pause(bool withChildren = true);
    // Emits no new particles. Existing ones stay until the end of their life.
    void StopEmitting(bool withChildren = true);
    void Clear(bool withChildren = true);

    // Whether the system is running and still emits particles.
    bool IsPlaying() const { return state == State::Playing && isEmitting; }
    bool IsPaused() const { return state == State::Paused; }
    // Whether the system emits no more particles, after StopEmitting() or because its duration is over.
    bool IsStopped() const { return !isEmitting; }
    // True from the call of Play() until the last particle has disappeared.
    bool IsAlive(bool withChildren = true) const;

    // Immediately simulates this many seconds, with startsAnew from the beginning.
    void Advance(float seconds, bool startsAnew = false, bool withChildren = true);

    // The particles, which may be changed. ToWorld() converts their positions.
    std::vector<Particle>& GetParticles() { return particles; }
    glm::vec3 ToWorld(const glm::vec3& place) const;
    glm::vec3 FromWorld(const glm::vec3& place) const;

    // All fields below may be changed while the system is running.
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
    // The share of its fall speed that a particle keeps when it bounces off the ground, or -1 for no ground.
    // Only used with ParticleSpace::World.
    float bounce = -1;
    Curve sizeOverLife;
    std::vector<Color> colorOverLife;  // evenly spread over its life
    Color color{1};
    ParticleFacing facing = ParticleFacing::Camera;
    float stretch = 1;  // length factor for ParticleFacing::Flight
    ParticleBlend blend = ParticleBlend::Over;

    State state = State::Stopped;
    bool isEmitting = false;
    float time = 0;
    float unemitted = 0;  // fraction of a particle that is left over from earlier frames
    std::vector<Particle> particles;
    Mesh mesh;

    ENGINE_CLASS(ParticleSystem, (WorldRenderer),
                 (picture, duration, loops, rate, bursts, maxParticles, simulationSpeed, orbit, space,
                  playsWhenEnabled, life, speed, size, angle, spin, shape, gravity, drag, bounce,
                  sizeOverLife, colorOverLife, color, facing, stretch, blend, (void(bool))Play,
                  (void(bool))Pause, (void(bool))StopEmitting, (void(bool))Clear))
};

}  // namespace engine
