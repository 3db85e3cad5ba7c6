#pragma once

#include "battle_ui/displays/DamagePanel.h"
#include "battle_ui/injections/GameControlInjections.h"
#include "battle_ui/screens/UILiveGameController.h"

namespace battle_ui {

// The screen of battles against a clan boss.
class UIClanBossGameController : public UILiveGameController {
public:
    void OnPlayClick() override { injection->OnPlayGame(*this); }
    void ShowStartMessage();
    // Sets the squad's damage per second, on which the steps of the damage counter depend.
    void CalculateDmgAmountForCounterPulse(const battle::Configs& heroes);

    void ShowControls(bool isAnimation) override;
    void HideControls(bool isAnimation) override;

    void OnCreated() override;

protected:
    void HandleGamePrepare() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;
    foundation::BoolParam* GetAutoCastSetting() const override {
        return &settingsBroker->IsClanBossBotEnabled();
    }

private:
    engine::Ref<DamagePanel> damagePanel;

    std::shared_ptr<IClanBossControlInjection> injection;
    INJECTED(injection)

    ENGINE_CLASS(UIClanBossGameController, (UILiveGameController), (damagePanel))
};

}  // namespace battle_ui
