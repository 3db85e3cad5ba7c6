#pragma once

#include "battle_ui/arrangement/IPositionSaver.h"
#include "battle_ui/injections/GameControlInjections.h"
#include "battle_ui/screens/UILiveGameController.h"

namespace battle_ui {

// The screen of duels.
class UIPvpGameController : public UILiveGameController {
public:
    void OnPlayClick() override;

    void OnCreated() override;
    void OnStart() override;

protected:
    void HandleGamePrepare() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;
    // Tells the menus before the screen goes.
    void HandleGameExit() override;
    foundation::BoolParam* GetAutoCastSetting() const override { return &settingsBroker->IsPvPBotEnabled(); }

private:
    std::shared_ptr<IPositionSaver> positionSaver;
    std::shared_ptr<IPvpGameControlInjection> pvpGameControlInjection;
    INJECTED(positionSaver, pvpGameControlInjection)

    ENGINE_CLASS(UIPvpGameController, (UILiveGameController))
};

}  // namespace battle_ui
