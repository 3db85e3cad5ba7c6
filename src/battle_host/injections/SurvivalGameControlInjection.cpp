/*
 * Carries a survival run from the placement of the squad to its end screen. The squad is offered
 * with its saved positions, and pressing Play starts the battle locally before the server is told.
 * When the run is complete, the player's commands go to the server, and the end screen follows its
 * reply. Without an account the same path runs with no requests and no reward. Replies can come
 * after the screen is gone, so the callbacks hold engine references and check them.
 */
#include "battle_host/injections/SurvivalGameControlInjection.h"

#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/injections/Squad.h"
#include "battle_host/shell/IMainScreen.h"
#include "battle_host/shell/IResultScreens.h"
#include "battle_host/shell/IWelcomeOverlays.h"
#include "battle_ui/boosters/AdEnergyX3Controller.h"
#include "battle_ui/screens/UISurvivalGameController.h"
#include "engine/tweens/Shortcuts.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/boosters/BoostersManager.h"
#include "net/survival/SurvivalManager.h"

using battle_ui::UISurvivalGameController;
using foundation::ObjectExtensions::Find;

namespace battle_host {
namespace {

constexpr float secondsBeforeEnd = 2;

// Whether the server would simulate the run as it is shown. The season or the tournament may have ended while
// the player placed the squad.
bool IsUpToDate(const net::Account& account) {
    const auto& run = Host().GameInfo()->survivalPart;
    // Both values have to match: the seed changes with the run, and the flag is stored as a
    // number, so the current mode is turned into 1 or 0 before it is compared.
    return run.battleSeed == account.survivalManager->battleSeed &&
           run.isTournament == (net::BoostersManager::IsSurvivalTournament() ? 1 : 0);
}

// Shows the end screen after a moment, and lets the last stars fly to the chest.
void RunSurvivalEnd(engine::Ref<UISurvivalGameController> screen, SurvivalResult result) {
    // The screen may have been destroyed while the server's reply was on its way.
    if (!screen) return;
    // The lambda has its own copy of the result and completes it when it runs, hence "mutable".
    const auto show = [screen, result]() mutable {
        const auto main = Find<IMainScreen>();
        if (main) main->ShowResourceWindow(true, true);
        // Read when the end screen opens, not when the run ends, so that it includes what the
        // server's reply has changed. Without an account the reward stays empty.
        if (const auto& account = net::Account::Instance)
            result.reward = account->survivalManager->currentGameReward;
        const bool hasStars = main && screen->Progress().HasStarsForAnimation();
        // The flight time has to be in the result before the end screen receives it, while the
        // flight itself starts only after that screen is shown.
        if (hasStars) result.starsSeconds = screen->Progress().CalculateAnimationTime();
        if (const auto screens = Find<IResultScreens>()) screens->ShowSurvivalEnd(result);
        if (hasStars) screen->Progress().AnimateStarsToChest();
    };
    screen->sequence = engine::MakeSequence();
    screen->sequence.AppendInterval(secondsBeforeEnd).AppendCallback(screen.Get(), show);
}

}  // namespace

void SurvivalGameControlInjection::CreateTutorial(engine::Transform& parent) {
    if (const auto overlays = Find<IWelcomeOverlays>()) overlays->Create(battle::GameType::survival, parent);
}

battle::Configs SurvivalGameControlInjection::GamePrepare(const battle::QuestInfo& quest) {
    const battle::Configs candidates = FindCandidates(quest, true);
    // Has to come before OfferSquad, which creates the offered heroes from these candidates. Saved
    // positions belong to an account, so without one nothing is loaded.
    if (net::Account::Instance) Host().LoadPositions(candidates);
    return OfferSquad(quest, candidates, 0);
}

void SurvivalGameControlInjection::OnPlayGame(UISurvivalGameController& screen) {
    const ArrangedSquad squad(screen.Arrangement().GetCardExpoView());
    // With nobody on the field, Play does nothing: the cached positions stay as they were and the
    // player can go on placing heroes.
    if (squad.bodies.empty()) return;
    // Cached before the check below, so the arrangement is kept even if this run can't begin.
    Host().SetCachedPositions(squad.heroes);
    const auto& account = net::Account::Instance;
    // Checked before the battle starts, because a run with an old seed or the wrong tournament
    // flag would differ from the server's simulation. Without an account there is no server to
    // agree with.
    if (account && !IsUpToDate(*account)) {
        TellThatNothingBegins(battle::GameType::survival);
        return;
    }
    screen.Arrangement().RemoveTouchControl();
    Host().Play(squad.heroes, squad.bodies);
    if (!account) return;
    // The battle is already running here. The reply either delivers its id through TakeGameID or
    // reports a refusal through the event from TakeRefusal.
    account->survivalManager->SurvivalBegin(squad.heroes,
                                            Host().TakeGameID([energyX3 = engine::Ref(screen.EnergyX3())] {
                                                // Triple energy is activated only once the server
                                                // has accepted the start. The controller is tested
                                                // again because it is optional and may be gone by
                                                // then.
                                                if (energyX3 && energyX3->IsActivated())
                                                    Host().ActivateEnergyX3();
                                                const auto& runs = *net::Account::Instance->survivalManager;
                                                REPORT(BeginSurvival, runs.stage, runs.checkpoint);
                                            }),
                                            TakeRefusal());
}

void SurvivalGameControlInjection::GameComplete(UISurvivalGameController& screen) {
    SurvivalResult result;
    result.distance = screen.Distance().CurrentDistanceInt();
    const auto& account = net::Account::Instance;
    if (!account) return RunSurvivalEnd(&screen, result);
    net::SurvivalManager& runs = *account->survivalManager;
    // Compared before the request, since the reply may raise the record. With a record of 120, a
    // distance of 120 is no new record, but 121 is.
    result.isNewRecord = result.distance > runs.record;
    // The stage and the boosters are copied now, because the reply may change the first and the
    // game may no longer exist when it arrives.
    const int32_t stage = runs.stage;
    const battle::Boosters boosters = screen.GetGame().GetSystem<battle::BoostersSystem>()->Boosters;
    const auto answered = Host().TakeResultAnswer();
    // Copies the player's commands now, and sends them as soon as the server's id of the battle is known.
    Host().WithGameID(runs.PrepareSurvivalProcess(
        screen.GetGame(), {&screen, [screen = engine::Ref(&screen), result, stage, answered,
                                     boosters](const net::SimpleReward&) mutable {
                               answered();
                               REPORT(CompleteSurvival, stage, result.distance,
                                      net::Account::Instance->survivalManager->currentGameReward, boosters,
                                      result.isNewRecord);
                               // The server moves the account to another stage when this one is
                               // completed. If the run began at stage 3 and the account is now at
                               // 4, the stage has ended; if it is still at 3, the run can go on.
                               result.endStage = net::Account::Instance->survivalManager->stage != stage;
                               RunSurvivalEnd(screen, result);
                           }}));
}

}  // namespace battle_host
