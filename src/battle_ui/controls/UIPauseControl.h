/*
 * Declares a dialog that holds the battle, changes sound and damage text settings, and leaves or
 * restarts the battle. OnCreated() injects the services, and the other methods rely on them.
 */
#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle_ui/brokers/IAnalyticsManagerBroker.h"
#include "engine/text/Text.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIToggle.h"
#include "ui/dialogs/IUIBroker.h"

namespace battle_ui {

// The pause dialog. The battle is paused while it is open.
class UIPauseControl : public ui::UIControl {
public:
    void UIReturnToMapClick();
    void UIRestartClick();
    void UIToggleSFX();
    void UIToggleMusic();
    // For developers: ends the battle with this number of stars.
    void CompleteGame(int result);

    void SetRestartAvailable(bool value) { restartButton->SetActive(value); }

    void OnCreated() override;

protected:
    void OnShow(bool animated) override;
    // Restores the pause state when hiding is complete, not when it begins, so the battle stays
    // paused until then.
    void OnHideComplete(bool animated) override;

private:
    // Sets the two sound toggles. The damage toggle isn't touched, because OnCreated() binds it to
    // its setting.
    void UpdateState();
    void OnDamageTextChanged(bool value) { analyticsManagerBroker->PropertyDamageText(value); }

    engine::Ref<engine::SceneObject> restartButton, debugPanel, titlePlate;
    engine::Ref<ui::UIToggle> toggleMusic, toggleSFX, toggleDamage;
    engine::Ref<engine::Text> questName;
    // Written at each showing and read back after hiding.
    bool safePaused = false;  // whether the battle was already paused when the dialog opened

    // Compared with nothing when the dialog closes, but its IsValid flag is checked before the
    // pause state is written back.
    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<ui::IUIBroker> uiBroker;
    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    std::shared_ptr<IAnalyticsManagerBroker> analyticsManagerBroker;
    INJECTED(game, uiBroker, gamePlayer, settingsBroker, analyticsManagerBroker)

    ENGINE_CLASS(UIPauseControl, (ui::UIControl),
                 (restartButton, debugPanel, titlePlate, toggleMusic, toggleSFX, toggleDamage, questName,
                  UIReturnToMapClick, UIRestartClick, UIToggleSFX, UIToggleMusic, CompleteGame))
};

}  // namespace battle_ui
