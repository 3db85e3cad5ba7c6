/*
 * Whenever such a dialog is enabled, its ranking is initialized and then shown. The duels dialog
 * also reports its opening to analytics before that.
 */
#include "meta/rankings/SingleBoards.h"

#include "engine/types/DefineType.h"
#include "net/analytics/AnalyticsManager.h"

namespace meta {

ENGINE_TYPE(SingleBoard);
ENGINE_TYPE(LeaderboardDuelsDialog);
ENGINE_TYPE(LeaderboardSurvivalDialog);
ENGINE_TYPE(LeaderboardStarsDialog);
ENGINE_TYPE(LeaderboardClanBossDialog);

void SingleBoard::OnEnabled() {
    UIControl::OnEnabled();
    view->Init();
    view->ShowContent();
}

void LeaderboardDuelsDialog::OnEnabled() {
    REPORT(ShowDuelsLeaderBoard);
    SingleBoard::OnEnabled();
}

}  // namespace meta
