/*
 * Registers the dialogs for the end of a replay and can strip one of them down to its buttons.
 */
#include "battle_ui/controls/UIReplayEndControl.h"

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UISurvivalReplayEndControl);
ENGINE_TYPE(UIReplayEndControl);
ENGINE_TYPE(UIDuelsReplayEndControl);

void UIReplayEndControl::SetFakeGameMode() {
    for (engine::SceneObject* part : {&levelLabel->GetSceneObject(), titleGO.Get(), messageGO.Get()})
        part->SetActive(false);
}

}  // namespace battle_ui
