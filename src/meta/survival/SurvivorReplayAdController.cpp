/*
 * Counts down on an offer to continue and removes the offer when the player accepts, refuses or
 * waits too long.
 */
#include "meta/survival/SurvivorReplayAdController.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(SurvivorReplayAdController);

void SurvivorReplayAdController::Init() {
    constexpr int most = 6;
    seq.Kill();
    const engine::Sequence steps = engine::MakeSequence();
    for (int left = most; left >= 0; --left) {
        steps.AppendCallback(this, [this, left] { valueTimer->SetText(std::to_string(left)); });
        // No interval follows the 0, so the offer is refused as soon as the count gets there.
        if (left > 0) steps.AppendInterval(1);
    }
    seq = steps.OnComplete(this, [this] { Refuse(); });
}

void SurvivorReplayAdController::Continue() {
    onContinue();
    engine::Destroy(&GetSceneObject());
}

void SurvivorReplayAdController::Refuse() {
    seq.Kill();
    valueTimer->SetText("");
    engine::Destroy(&GetSceneObject());
}

}  // namespace meta
