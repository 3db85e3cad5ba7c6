/*
 * Answers how many stars the battle has: in a debug game the forced result, which is None until
 * one is set, otherwise the count of the derived class.
 */
#include "battle/modes/DebugCompletionStatus.h"

#include "battle/stepping/QuestGame.h"

namespace battle {

void DebugCompletionStatus::Inject(Injector& inject) { inject(game); }

QuestCompletionStatus DebugCompletionStatus::GetCompletionStatus() const {
    return game->IsDebug ? debugResult : CalculateStatus();
}

void DebugCompletionStatus::SetDebugCompletionStatus(QuestCompletionStatus status) {
    // Stored first, so that whatever the completion triggers already reads it.
    debugResult = status;
    game->LS_DebugCompleteGame();
}

void DebugCompletionStatus::State(base::Archive& ar) {
    ar(debugResult);
    ar.Require(debugResult >= QuestCompletionStatus::None && debugResult <= QuestCompletionStatus::Star3,
               "A battle has an impossible result");
}

}  // namespace battle
