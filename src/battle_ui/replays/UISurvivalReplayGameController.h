#pragma once

#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle_ui/displays/SurvivalGoldController.h"
#include "battle_ui/replays/UIReplayGameController.h"

namespace battle_ui {

// The screen of replayed survival runs.
class UISurvivalReplayGameController : public UIReplayGameController {
public:
    void ShowControls(bool isAnimation) override;
    void HideControls(bool isAnimation) override;

    void OnCreated() override;
    void OnEnabled() override;
    void OnAppPaused(bool paused) override { UIGameControllerBase::OnAppPaused(paused); }

protected:
    void HandleGameEnter() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;
    void HandleTrigger(std::string name) override;

private:
    // After the run the camera moves to the flag. The end dialog opens when that movement begins.
    void OnChangeCameraTarget(engine::Transform* target, float time);
    void OnCheckpointChanged();
    void ToggleCounters(bool isShown, bool isAnimation);

    engine::Ref<ui::UITween> distanceTween, goldTween;
    engine::Ref<SurvivalGoldController> gold;
    engine::Routine ending;
    battle::Ptr<battle::SurvivalDistanceSystem> distanceSystem;

    ENGINE_CLASS(UISurvivalReplayGameController, (UIReplayGameController), (distanceTween, goldTween, gold))
};

}  // namespace battle_ui
