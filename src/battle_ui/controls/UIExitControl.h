/*
 * Forwards two button clicks to the injected game player and keeps no state of its own.
 */
#pragma once

#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// Two buttons that leave or restart the battle.
class UIExitControl : public ui::UIControl {
public:
    void UIReturnToMapClick();
    void UIRestartClick();

    // Has to run before the first click, because both handlers use gamePlayer without a check.
    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }

private:
    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    INJECTED(gamePlayer)

    ENGINE_CLASS(UIExitControl, (ui::UIControl), (UIReturnToMapClick, UIRestartClick))
};

}  // namespace battle_ui
