#include "battle/modes/CompleteGameByTimerSystem.h"

#include <algorithm>
#include <limits>

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/MoveComponent.h"

namespace battle {
namespace {

// More seconds have no number of steps.
constexpr int32_t longest = std::numeric_limits<int32_t>::max() / FrameRate;

}  // namespace

CompleteGameByTimerSystem::CompleteGameByTimerSystem(int32_t seconds)
    : CurrentTick(std::clamp(seconds, 0, longest) * FrameRate), GameEndTime(seconds) {}

void CompleteGameByTimerSystem::Inject(Injector& inject) { inject(game); }

void CompleteGameByTimerSystem::FrameStart(GameFrame&) {
    if (CurrentTick < 1) game->LS_CompleteGame();
}

void CompleteGameByTimerSystem::Simulate(GameFrame& frame) {
    if (CurrentTick < 1) return;
    if (CurrentTick % FrameRate == 0) frame.Send(GameEndTimeChangedEvent{CurrentTick / FrameRate});
    CurrentTick--;
}

}  // namespace battle
