#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/graphics/Color.h"
#include "engine/tweens/Curve.h"
#include "engine/types/Describe.h"

namespace engine {

// A range for random numbers. In a template: [8, 12], or a single number.
struct Range {
    float from = 0;
    float to = 0;

    float Draw() const;
    void ReadData(const Data& data, DataReader& reader);
};

// A group of particles that are emitted together, once in each cycle.
struct ParticleBurst {
    float time = 0;
    Range count{1, 1};
    int cycles = 1;  // 0 repeats for ever
    float interval = 0.1f;
};

// The shape from which particles start, and their direction. A cone opens along z, a circle lies in x and y.
enum class EmitterKind { Point, Cone, Sphere, Circle, Box };
struct EmitterShape {
    EmitterKind kind = EmitterKind::Sphere;
    float angle = 25;
    float radius = 0;
    glm::vec3 size{1};

    // In a template: { "Cone": { "angle": 30, "radius": 0.1 } }.
    void ReadData(const Data& data, DataReader& reader);
};

struct Particle {
    glm::vec3 position{0};
    glm::vec3 velocity{0};
    float life = 0;  // seconds left
    float wholeLife = 1;
    float size = 1;   // at birth
    float angle = 0;  // degrees
    float spin = 0;   // degrees a second
    Color color{1};
    // For game code that keeps track of single particles. Starts as 0, and the engine never changes it.
    glm::vec4 custom{0};
};

BOOST_DESCRIBE_STRUCT(ParticleBurst, (), (time, count, cycles, interval))
BOOST_DESCRIBE_ENUM(EmitterKind, Point, Cone, Sphere, Circle, Box)

}  // namespace engine
