#pragma once

#include <glm/vec2.hpp>

#include "battle/stepping/QuestGame.h"

namespace presentation {
class VirtualCameraManager;
}

// What the player does with the battle: a touched hero casts its spell, and the space bar stops everything.
class Hand {
public:
    explicit Hand(const presentation::VirtualCameraManager& camera) : camera(camera) {}

    // What came in this frame.
    void Act(battle::QuestGame& game) const;

private:
    void Touch(battle::QuestGame& game, const glm::vec2& place) const;

    const presentation::VirtualCameraManager& camera;
};
