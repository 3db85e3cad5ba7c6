#pragma once

#include "battle_ui/brokers/INetworkBroker.h"
#include "engine/canvas/Image.h"
#include "engine/routines/Routine.h"
#include "engine/text/Text.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIControl.h"
#include "ui/dialogs/IUIBroker.h"

namespace battle_ui {

// Offers to resurrect the squad for gems. The dialog closes after some seconds.
class UISurvivalResurrectDialog : public ui::UIControl {
public:
    static constexpr int32_t SECONDS_DURATION = 5;

    // Calls back with the player's choice when the dialog is hidden.
    static void Open(const engine::Event<bool>& resultCallback);

    void ClickOk() { uiBroker->GemDialogClickOk(*this); }
    // Restarts the countdown.
    void StartTimer();
    void StopTimer();

    // Set by IUIBroker when the player has accepted and can pay.
    bool Success = false;

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnStart() override;
    void OnAppPaused(bool paused) override;

private:
    engine::Routine CountDown();

    engine::Ref<engine::Text> priceText, timeValue;
    engine::Ref<engine::Image> circleProgress;
    engine::Routine countdown;
    engine::Tween ring;

    std::shared_ptr<ui::IUIBroker> uiBroker;
    std::shared_ptr<INetworkBroker> networkBroker;
    INJECTED(uiBroker, networkBroker)

    ENGINE_CLASS(UISurvivalResurrectDialog, (ui::UIControl), (priceText, timeValue, circleProgress, ClickOk))
};

}  // namespace battle_ui
