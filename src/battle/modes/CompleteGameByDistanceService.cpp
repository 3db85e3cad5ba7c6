/*
 * Compares the squad's Z with the level's distance plus delta: a distance of 100 ends at 105.
 */
#include "battle/modes/CompleteGameByDistanceService.h"

#include "battle/stepping/QuestGame.h"

namespace battle {

void CompleteGameByDistanceService::Inject(Injector& inject) { inject(game); }

void CompleteGameByDistanceService::FrameStart(GameFrame& frame) {
    if (frame.SquadPosition().Z - delta >= distance) game->LS_CompleteGame();
}

}  // namespace battle
