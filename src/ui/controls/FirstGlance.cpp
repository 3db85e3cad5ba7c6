/*
 * Turns off the interaction of a canvas group for one second after it is enabled or Begin() is
 * called.
 */
#include "ui/controls/FirstGlance.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace ui {

ENGINE_TYPE(FirstGlance);

void FirstGlance::OnCreated() {
    group = &foundation::GetOrAddComponent<engine::CanvasGroup>(GetSceneObject());
}

void FirstGlance::Begin() {
    constexpr float seconds = 1;
    // Without this, the timer of an earlier call would enable the button too soon.
    end.Kill();
    group->SetInteractable(false);
    end = engine::CallLater(
        this, seconds, [this] { group->SetInteractable(true); }, true);
}

void FirstGlance::OnDisabled() {
    end.Kill();
    group->SetInteractable(true);
}

}  // namespace ui
