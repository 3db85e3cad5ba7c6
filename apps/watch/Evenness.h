#pragma once

#include <map>
#include <vector>

#include "battle/stepping/QuestGame.h"

// Measures how evenly the squad moves on the screen, while it walks straight ahead in the first level.
class Evenness {
public:
    // Has to be called after each frame, with the number of steps since the start of play.
    void Follow(battle::QuestGame& game, int32_t steps);
    // Returns how much a hero's movement in one frame differs from the mean at worst, relative to the camera.
    float GetWorst() const;

private:
    // The position of each hero's picture along the road, relative to the camera, in each frame.
    std::map<int32_t, std::vector<float>> places;
};
