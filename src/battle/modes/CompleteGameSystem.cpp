/*
 * Checks the heroes at frame start; Inject must have supplied the game by then.
 */
#include "battle/modes/CompleteGameSystem.h"

#include "battle/stepping/QuestGame.h"

namespace battle {

void CompleteGameSystem::Inject(Injector& inject) { inject(game); }

void CompleteGameSystem::FrameStart(GameFrame& frame) {
    if (frame.IsHeroesDied()) game->LS_CompleteGame();
}

}  // namespace battle
