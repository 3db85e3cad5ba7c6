#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>

#include "Options.h"
#include "Stage.h"

namespace engine {
class GraphicsDevice;
}

// Takes pictures of every unit with each of its looks: standing, moving, attacking, casting, hit and dying;
// and of every map.
class Parade {
public:
    Parade(const WatchOptions& options, Stage& stage, engine::GraphicsDevice& device);

    void ShowUnits();
    void ShowMaps();

private:
    // A row for each of them.
    void ShowPage(std::span<const std::shared_ptr<battle::EntityConfig>> kinds, float cell,
                  const std::string& picture);
    // Calls the function before each frame with the number of those to come, and keeps the last.
    void Film(battle::QuestGame& game, const std::string& picture, const std::function<void(int left)>& act);

    const WatchOptions& options;
    Stage& stage;
    engine::GraphicsDevice& device;
};
