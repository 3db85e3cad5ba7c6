#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <vector>

#include "engine/particles/ParticleSystem.h"

namespace foundation {

// The last known state of a particle.
struct ParticleWrapper {
    int key = 0;  // unique, from 1
    bool dead = false;
    engine::Particle particle;
};

// Tracks the particles of a system, and calls back when one is born, is updated or dies. T derives from
// ParticleWrapper and may add fields.
template <class T>
class ParticleLifetimeEvents {
public:
    // Keys begin after those of other instances, whose particles are ignored.
    explicit ParticleLifetimeEvents(engine::ParticleSystem& system) : system(system) {
        for (const engine::Particle& particle : system.GetParticles())
            freeKey = std::max(freeKey, GetKey(particle));
    }

    std::function<void(T&)> ParticleWasBorn;
    // The callback may change the particle.
    std::function<void(T&)> ParticleUpdate;
    std::function<void(T&)> ParticleWasDie;

    // Called once per frame. The callbacks may emit and clear particles.
    void Update() {
        for (auto& [key, wrapper] : wrappers) wrapper.dead = true;
        const int lastKey = freeKey;
        for (engine::Particle& particle : system.GetParticles()) Mark(particle);
        for (const engine::Particle& particle : std::vector(system.GetParticles())) Follow(particle, lastKey);
        for (engine::Particle& particle : system.GetParticles())
            if (const T* wrapper = Find(particle)) particle = wrapper->particle;
        std::vector<T> died;
        std::erase_if(wrappers, [&](const auto& entry) {
            if (entry.second.dead) died.push_back(entry.second);
            return entry.second.dead;
        });
        if (!ParticleWasDie) return;
        for (T& wrapper : died) ParticleWasDie(wrapper);
    }

    // The number of particles that were alive at the last update.
    size_t Count() const { return wrappers.size(); }

private:
    // Particles store their key in their custom data; 0 means none.
    static int GetKey(const engine::Particle& particle) { return static_cast<int>(particle.custom.x); }
    void Mark(engine::Particle& particle) {
        if (GetKey(particle) != 0) return;
        ++freeKey;
        wrappers[freeKey].key = freeKey;
        particle.custom = {static_cast<float>(freeKey), 0, 0, 0};
    }
    // Null for a particle of another instance.
    T* Find(const engine::Particle& particle) {
        const auto found = wrappers.find(GetKey(particle));
        return found == wrappers.end() ? nullptr : &found->second;
    }
    void Follow(const engine::Particle& particle, int lastKey) {
        T* const wrapper = Find(particle);
        if (!wrapper) return;
        wrapper->dead = false;
        wrapper->particle = particle;
        if (wrapper->key > lastKey && ParticleWasBorn) ParticleWasBorn(*wrapper);
        if (ParticleUpdate) ParticleUpdate(*wrapper);
    }

    engine::ParticleSystem& system;
    std::map<int, T> wrappers;
    int freeKey = 0;
};

}  // namespace foundation
