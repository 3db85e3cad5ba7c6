/*
 * Decides what follows when the squad is dead: enemies are stopped and services paused, then the
 * run either ends or waits for the player's choice. The answer arrives later as a command, which
 * resumes the battle with resurrected heroes or completes the run. The attempt counter links both
 * halves, since it decides whether a choice is offered and whether a continue command is obeyed.
 */
#include "battle/modes/survival/SurvivalGameContinueSystem.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/ai/actions/MobActionBehaviourReactive.h"
#include "battle/ai/heroes/StopHeroBehaviourTree.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

constexpr int32_t stopPriority = 10;

bool IsLivingEnemy(GameFrame& frame, const EntityRef& unit) {
    // The config is tested first, because IsHero() needs one; an entity without it is no enemy.
    const auto config = frame.GetConfig(unit);
    return config && !HeroUtils::IsHero(*config) && !frame.GetGameEntity(unit)->HealthComponent.IsDead();
}

}  // namespace

void SurvivalGameContinueSystem::Inject(Injector& inject) { inject(game, behaviourSystem); }

void SurvivalGameContinueSystem::ProcessComplete() {
    StopEnemies();
    game->PauseServices = true;
    // With one attempt, the first defeat opens the dialog and a defeat after continuing leads
    // straight to the exit.
    if (!IsGemResurrect || attemptCountAvailable <= 0) {
        // This command still ends the run in the current step.
        game->SendCommand({InputCode::TournamentExit, Command::localPlayer});
    } else if (!IsChoiceDialog) {
        // Set before sending, so that another call while the dialog is open doesn't send the event
        // again.
        IsChoiceDialog = true;
        game->Send(GameContinueDialogueEvent{});
    }
}

void SurvivalGameContinueSystem::StopEnemies() {
    GameFrame& frame = *game->CurrentFrame;
    for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++) {
        const EntityRef unit = frame.CurrentEntities[i];
        if (!IsLivingEnemy(frame, unit)) continue;
        // This action holds the enemy until Continue() resets it to its default action.
        behaviourSystem->PushAction(unit, frame.MakeAction<MobActionBehaviourReactive>(
                                              unit, AI::StopHeroBehaviourTree(frame, unit), stopPriority));
    }
}

void SurvivalGameContinueSystem::Execute(const Command& command) {
    if (command.Is(InputCode::TournamentContinue)) Continue();
    if (command.Is(InputCode::TournamentExit)) Exit();
}

void SurvivalGameContinueSystem::Continue() {
    if (attemptCountAvailable <= 0) return;
    IsChoiceDialog = false;
    game->PauseServices = false;
    GameFrame& frame = *game->CurrentFrame;
    // Heroes for whom there is no free slot stay dead.
    Configs waiting;
    // Loops over a copy, so changes to diedHeroes during a resurrection can't disturb the
    // iteration.
    for (const auto& hero : Configs(frame.diedHeroes))
        if (!frame.ResurrectHero(hero, 1, true)) waiting.Add(hero);
    frame.diedHeroes = waiting;

    attemptCountAvailable--;
    frame.statistics.UseGemResurrect();
    for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++) {
        const EntityRef unit = frame.CurrentEntities[i];
        // Undoes StopEnemies(); enemies without an action have nothing to reset.
        if (IsLivingEnemy(frame, unit) && behaviourSystem->IsHasAction(unit))
            behaviourSystem->ResetToDefaultAction(unit);
    }
}

void SurvivalGameContinueSystem::Exit() {
    IsChoiceDialog = false;
    game->PauseServices = true;
    LS_Complete();
}

void SurvivalGameContinueSystem::LS_Complete() { game->LS_CompleteGameNoContinue(); }

}  // namespace battle
