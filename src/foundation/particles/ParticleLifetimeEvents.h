#pragma once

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
    explicit ParticleLifetimeEvents(engine::ParticleSystem& system) : system(system) {}

    std::function<void(T&)> ParticleWasBorn;
    // May change the particle.
    std::function<void(T&)> ParticleUpdate;
    std::function<void(T&)> ParticleWasDie;

    // Once a frame.
    void Update() {
        for (auto& [key, wrapper] : wrappers) wrapper.dead = true;
        // A particle carries its key with it.
        for (engine::Particle& particle : system.GetParticles()) {
            if (T* wrapper = Follow(particle)) {
                if (ParticleUpdate) ParticleUpdate(*wrapper);
                particle = wrapper->particle;
            }
        }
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
    // Null for one that somebody else has marked.
    T* Follow(engine::Particle& particle) {
        const int key = static_cast<int>(particle.custom.x);
        if (key != 0) {
            const auto found = wrappers.find(key);
            if (found == wrappers.end()) return nullptr;
            found->second.dead = false;
            found->second.particle = particle;
            return &found->second;
        }
        T& born = wrappers[++freeKey];
        born.key = freeKey;
        particle.custom = {static_cast<float>(freeKey), 0, 0, 0};
        born.particle = particle;
        if (ParticleWasBorn) ParticleWasBorn(born);
        return &born;
    }

    engine::ParticleSystem& system;
    std::map<int, T> wrappers;
    int freeKey = 0;
};

}  // namespace foundation
