#pragma once

#include <functional>

#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"

namespace presentation {

// The speed of the battle. A speed that is chosen before the battle starts is applied in its first frame.
class TimeScaleSystem : public battle::IEcsSystem,
                        public battle::IEcsVisualizeSystem,
                        public battle::IEcsDeactivateSystem {
public:
    using Action = std::function<void(battle::FP)>;

    explicit TimeScaleSystem(Action timeScaleAction);

    int32_t GetPriority() const override { return Priority(battle::SystemPriority::High); }
    void Inject(battle::Injector& inject) override { inject(game); }
    void Visualize() override;
    void Deactivate() override { PlayRate = 1; }

    void SetTimeScale(battle::FP rate) { ChangePlayRate(rate, game->GamePlaying); }
    void ChangePlayRate(battle::FP rate, bool isPlaying);

    battle::FP PlayRate = 1;

private:
    void Tell() const {
        if (timeScaleAction) timeScaleAction(PlayRate);
    }

    Action timeScaleAction;
    bool initPlayRate = true;
    battle::Ptr<battle::QuestGame> game;
};

}  // namespace presentation
