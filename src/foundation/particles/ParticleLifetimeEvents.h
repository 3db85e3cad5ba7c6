#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <vector>

#include "engine/particles/ParticleSystem.h"

namespace foundation {

// What is remembered of a particle.
struct ParticleWrapper {
    int key = 0;  // its own for good, from 1
    bool dead = false;
    engine::Particle particle;
};

// Follows the single particles of a system, and tells when one is born, moves and dies. T derives from
// ParticleWrapper and may remember more.
template <class T>
class ParticleLifetimeEvents {
public:
    // Particles that somebody else has followed are left alone.
    explicit ParticleLifetimeEvents(engine::ParticleSystem& system) : system(system) {
        for (const engine::Particle& particle : system.GetParticles())
            freeKey = std::max(freeKey, GetKey(particle));
    }

    std::function<void(T&)> ParticleWasBorn;
    // May change the particle.
    std::function<void(T&)> ParticleUpdate;
    std::function<void(T&)> ParticleWasDie;

    // Once a frame. Whoever hears of a particle may emit and clear others.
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

    // As many as lived at the last update.
    size_t Count() const { return wrappers.size(); }

private:
    // A particle carries its key with it.
    static int GetKey(const engine::Particle& particle) { return static_cast<int>(particle.custom.x); }
    void Mark(engine::Particle& particle) {
        if (GetKey(particle) != 0) return;
        ++freeKey;
        wrappers[freeKey].key = freeKey;
        particle.custom = {static_cast<float>(freeKey), 0, 0, 0};
    }
    // Null for one that somebody else has marked.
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
