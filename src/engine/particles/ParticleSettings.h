#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/graphics/Color.h"
#include "engine/tweens/Curve.h"
#include "engine/types/Describe.h"

namespace engine {

// A number drawn anew each time: written as [8, 12], or as one number that is always the same.
struct Range {
    float from = 0;
    float to = 0;

    float Draw() const;
    void ReadData(const Data& data, DataReader& reader);
};

// Many particles at one moment, again and again if wanted.
struct ParticleBurst {
    float time = 0;
    Range count{1, 1};
    int cycles = 1;  // 0 repeats for ever
    float interval = 0.1f;
};

// Where particles come from, and where they fly at first. A cone opens along z, a circle lies in x and y.
enum class EmitterKind { Point, Cone, Sphere, Circle, Box };
struct EmitterShape {
    EmitterKind kind = EmitterKind::Sphere;
    float angle = 25;
    float radius = 0;
    glm::vec3 size{1};

    // { "Cone": { "angle": 30, "radius": 0.1 } }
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
    // For whoever follows single particles: 0 at birth, and never touched here.
    glm::vec4 custom{0};
};

BOOST_DESCRIBE_STRUCT(ParticleBurst, (), (time, count, cycles, interval))
BOOST_DESCRIBE_ENUM(EmitterKind, Point, Cone, Sphere, Circle, Box)

}  // namespace engine
