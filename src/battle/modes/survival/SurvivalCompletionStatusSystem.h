#pragma once

#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

// A survival run is measured by its distance: it always has all stars.
class SurvivalCompletionStatusSystem : public IEcsSystem, public IEcsCompletionStatusSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override { inject(game); }
    QuestCompletionStatus GetCompletionStatus() const override { return QuestCompletionStatus::Star3; }
    void SetDebugCompletionStatus(QuestCompletionStatus) override { game->LS_DebugCompleteGame(); }

private:
    Ptr<QuestGame> game;
};

}  // namespace battle
