#include "meta/rewards/ResultScreens.h"

#include "battle/stepping/QuestGame.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/rewards/GameResultScreen.h"
#include "meta/survival/SurvivalEndController.h"

using battle_host::BattleResult;
using battle_host::SurvivalResult;

namespace meta {
namespace {

// Whether the finished battle still exists. False if the player has left it or begun another one by now.
bool IsBattleOver() {
    const auto host = foundation::ObjectExtensions::Find<foundation::IGamePlayer>();
    const battle::QuestGame* const game = host ? host->GetGame() : nullptr;
    return game && game->IsComplete() && !game->Destroying;
}

}  // namespace

void ResultScreens::ShowResult(const BattleResult& result) {
    if (IsBattleOver()) GameResultScreen::Open(result);
}

void ResultScreens::ShowSurvivalEnd(const SurvivalResult& result) {
    if (IsBattleOver()) SurvivalEndController::Open(result);
}

}  // namespace meta
