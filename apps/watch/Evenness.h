#pragma once

#include <map>
#include <vector>

#include "battle/stepping/QuestGame.h"

// How evenly the squad is seen to walk, while it goes straight on in the first level.
class Evenness {
public:
    // To be called after each frame, with the steps of play.
    void Follow(battle::QuestGame& game, int32_t steps);
    // By how much the way of a hero's picture in one frame, seen from the camera, differs at most from its
    // mean.
    float GetWorst() const;

private:
    // How far up the road the picture of each hero stood in each frame.
    std::map<int32_t, std::vector<float>> places;
};
