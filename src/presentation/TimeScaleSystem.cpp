/*
 * Passes the battle speed to a callback on construction, on changes made while playing, and once
 * in the first playing frame.
 */
#include "presentation/TimeScaleSystem.h"

namespace presentation {

TimeScaleSystem::TimeScaleSystem(Action timeScaleAction) : timeScaleAction(std::move(timeScaleAction)) {
    Tell();
}

void TimeScaleSystem::ChangePlayRate(battle::FP rate, bool isPlaying) {
    PlayRate = rate;
    if (isPlaying) Tell();
}

void TimeScaleSystem::Visualize() {
    if (!game->GamePlaying || !initPlayRate) return;
    initPlayRate = false;
    Tell();
}

}  // namespace presentation
