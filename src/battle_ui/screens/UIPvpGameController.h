#pragma once

#include "battle_ui/arrangement/IPositionSaver.h"
#include "battle_ui/displays/UIPvpPlayerBanner.h"
#include "battle_ui/injections/GameControlInjections.h"
#include "battle_ui/screens/UILiveGameController.h"

namespace battle_ui {

// The screen of duels.
class UIPvpGameController : public UILiveGameController {
public:
    void OnPlayClick() override;

    void ShowControls(bool isAnimation) override;
    void HideControls(bool isAnimation) override;

    void OnCreated() override;
    void OnStart() override;

protected:
    void HandleGameEnter() override;
    void HandleGamePrepare() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;
    // Ends the duel for the account before the screen is destroyed.
    void HandleGameExit() override;
    void HandleTrigger(std::string name) override;
    foundation::BoolParam* GetAutoCastSetting() const override { return &settingsBroker->IsPvPBotEnabled(); }

private:
    engine::Ref<UIPvpPlayerBanner> banner0, banner1;
    engine::Ref<ui::UITween> banner0Tween, banner1Tween, vsTextTween;
    // The tabs for saved positions, shown during the arrangement.
    engine::Ref<ui::UITween> slotsTween;
    engine::Ref<engine::Animator> rageAnimator;
    // Whether the banners and the tabs were shown before HideControls().
    bool bannersActive = false, slotsActive = false;

    std::shared_ptr<IPositionSaver> positionSaver;
    std::shared_ptr<IPvpGameControlInjection> pvpGameControlInjection;
    INJECTED(positionSaver, pvpGameControlInjection)

    ENGINE_CLASS(UIPvpGameController, (UILiveGameController),
                 (banner0, banner1, banner0Tween, banner1Tween, vsTextTween, slotsTween, rageAnimator))
};

}  // namespace battle_ui
