/*
 * Requests the offered booster by command once it is ready. Inject clears the two looked-up
 * systems and Initialize finds them again, so Initialize has to run before the first Simulate.
 */
#include "battle/modes/survival/BoosterAISystem.h"

#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

void BoosterAISystem::Inject(Injector& inject) {
    inject(game);
    boostersSystem = nullptr;
    smartSpellCastSystem = nullptr;
}

void BoosterAISystem::Initialize() {
    boostersSystem = game->GetSystem<BoostersSystem>();
    smartSpellCastSystem = game->GetSystem<SmartSpellCastSystem>();
}

void BoosterAISystem::Simulate(GameFrame&) {
    // Both switches must be on: turning off automatic spells also stops the boosters, even if
    // AutoCast here stays true.
    if (AutoCast && smartSpellCastSystem->AutoCast &&
        boostersSystem->BoosterType != GlobalAbilityEnum::None && boostersSystem->BoosterDelay <= 0) {
        game->SendCommand({InputCode::UseRandomBooster, Command::localPlayer});
    }
}

}  // namespace battle
