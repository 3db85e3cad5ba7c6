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
    // Each kind shut and open.
    void ShowGates();

    engine::Event<const std::string&, const engine::Picture&> pictureTaken;

private:
    // A row for each of them.
    void ShowPage(std::span<const std::shared_ptr<battle::EntityConfig>> kinds, float cell,
                  const std::string& picture);
    void Play(const std::string& effect, const glm::vec3& place);
    // What has to begin so many frames before the picture.
    struct Cue {
        int lead;
        std::function<void()> begin;
    };
    void Film(const std::string& picture, const std::vector<Cue>& cues);

    // What doesn't go by itself.
    std::vector<presentation::Fetched<presentation::PoolEntity>> played;
    const WatchOptions& options;
    Stage& stage;
    engine::GraphicsDevice& device;
};
