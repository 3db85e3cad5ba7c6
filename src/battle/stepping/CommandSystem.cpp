/*
 * Routes each command by its input code to the game or the spell system, and ignores other codes.
 */
#include "battle/stepping/CommandSystem.h"

#include "battle/combat/abilities/ISpellCastEcsSystem.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

void CommandSystem::Inject(Injector& inject) {
    inject(game);
    // Not known to the injector, so it has to be cleared here when the battle is destroyed.
    spellCastSystem = nullptr;
}

// The injector matches exact classes only, so an interface needs GetSystem().
void CommandSystem::Initialize() { spellCastSystem = game->GetSystem<ISpellCastEcsSystem>(); }

void CommandSystem::Execute(const Command& command) {
    // A second Play command would create a second squad.
    if (command.Is(InputCode::Play) && !game->GamePlaying) game->LS_StartGame();
    if (command.Is(InputCode::UseAbility) && spellCastSystem) {
        if (const auto hero = command.GetInt()) spellCastSystem->LS_UseAbility(command.controllerID, *hero);
    }
}

}  // namespace battle
