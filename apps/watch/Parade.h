#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "Stage.h"
#include "battle/characters/EntityConfig.h"
#include "engine/core/Event.h"
#include "engine/graphics/Picture.h"
#include "presentation/pools/PoolEntity.h"

namespace engine {
class GraphicsDevice;
}

// Takes pictures of every unit with each of its looks: standing, moving, attacking, casting, hit and dying;
// of every effect and shot at six moments; and of every map.
class Parade {
public:
    Parade(const WatchOptions& options, Stage& stage, engine::GraphicsDevice& device);

    void ShowUnits();
    void ShowEffects();
    void ShowMaps();
    // Shows each kind of gate, closed and open.
    void ShowGates();

    engine::Event<const std::string&, const engine::Picture&> pictureTaken;

private:
    // Takes a picture with a row for each kind.
    void ShowPage(std::span<const std::shared_ptr<battle::EntityConfig>> kinds, float cell,
                  const std::string& picture);
    void Play(const std::string& effect, const glm::vec3& place);
    // An action that has to begin "lead" frames before the picture.
    struct Cue {
        int lead;
        std::function<void()> begin;
    };
    void Film(const std::string& picture, const std::vector<Cue>& cues);

    // Pooled objects that have to be released after the picture.
    std::vector<presentation::Fetched<presentation::PoolEntity>> played;
    const WatchOptions& options;
    Stage& stage;
    engine::GraphicsDevice& device;
};
