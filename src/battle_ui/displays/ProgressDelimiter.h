#pragma once

#include "battle/levels/SurvivalInfo.h"
#include "engine/canvas/RectComponent.h"
#include "engine/particles/ParticleSystem.h"

namespace battle_ui {

// The mark of a checkpoint on the bar to the next chest.
class ProgressDelimiter : public engine::RectComponent {
public:
    void UpdateData(const battle::SurvivalInfo& info, int32_t checkpoint);
    // Shows whether the run has reached the checkpoint.
    void ActiveState(bool active, bool animated);

    int32_t Checkpoint() const { return checkpoint; }
    bool IsStar() const { return isStar; }
    bool IsActiveState() const { return isActiveState; }

private:
    engine::Ref<engine::SceneObject> starOn, starOff, rollback, simple, star;
    engine::Ref<engine::ParticleSystem> starEffect;
    int32_t checkpoint = 0;
    bool isStar = false;
    bool isActiveState = false;

    ENGINE_CLASS(ProgressDelimiter, (engine::RectComponent),
                 (starOn, starOff, rollback, simple, star, starEffect))
};

}  // namespace battle_ui
