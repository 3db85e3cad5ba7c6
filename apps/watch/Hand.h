#pragma once

#include <glm/vec2.hpp>

#include "battle/stepping/QuestGame.h"

namespace presentation {
class VirtualCameraManager;
}

// The player's input in a battle: a tapped hero casts a spell, and the space bar pauses.
class Hand {
public:
    explicit Hand(const presentation::VirtualCameraManager& camera) : camera(camera) {}

    // Handles the input of this frame.
    void Act(battle::QuestGame& game) const;

private:
    void Touch(battle::QuestGame& game, const glm::vec2& place) const;

    const presentation::VirtualCameraManager& camera;
};
