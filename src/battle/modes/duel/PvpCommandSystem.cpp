#include "battle/modes/duel/PvpCommandSystem.h"

#include "battle/combat/abilities/ISpellCastEcsSystem.h"
#include "battle/stepping/Command.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

void PvpCommandSystem::Inject(Injector& inject) {
    inject(game);
    spellCastSystem = nullptr;
}

void PvpCommandSystem::Initialize() { spellCastSystem = game->GetSystem<ISpellCastEcsSystem>(); }

void PvpCommandSystem::Execute(const Command& command) {
    // A second Play command would create both squads again.
    if (command.Is(InputCode::Play) && !game->GamePlaying) game->LS_StartGame();
    // The other side casts its spells without commands, so commands for it are ignored.
    if (!command.Is(InputCode::UseAbility) || command.controllerID != game->CurrentFrame->CurrentPlayer)
        return;
    if (const auto hero = command.GetInt()) spellCastSystem->LS_UseAbility(command.controllerID, *hero);
}

}  // namespace battle
