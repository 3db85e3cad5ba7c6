/*
 * Both handlers hide the control before the game player leaves or restarts the battle.
 */
#include "battle_ui/controls/UIExitControl.h"

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UIExitControl);

void UIExitControl::UIReturnToMapClick() {
    Hide();
    gamePlayer->ExitGame();
}

void UIExitControl::UIRestartClick() {
    Hide();
    gamePlayer->Restart();
}

}  // namespace battle_ui
