/*
 * Simulate counts the steps down, and FrameStart completes the game once none are left.
 */
#include "battle/modes/CompleteGameByTimerSystem.h"

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/CoreConstants.h"

namespace battle {

CompleteGameByTimerSystem::CompleteGameByTimerSystem(int32_t seconds)
    : CurrentTick(FramesOf(seconds)), GameEndTime(seconds) {}

void CompleteGameByTimerSystem::Inject(Injector& inject) { inject(game); }

void CompleteGameByTimerSystem::FrameStart(GameFrame&) {
    if (CurrentTick < 1) game->LS_CompleteGame();
}

void CompleteGameByTimerSystem::Simulate(GameFrame& frame) {
    if (CurrentTick < 1) return;
    // Sent before the decrement, so 2 * FrameRate steps report 2. Zero isn't reported, as the
    // check above returns first.
    if (CurrentTick % FrameRate == 0) frame.Send(GameEndTimeChangedEvent{CurrentTick / FrameRate});
    CurrentTick--;
}

}  // namespace battle
