/*
 * Keeps the panel that was created last within reach of static calls. Moving its camera's depth
 * puts it above a dialog or back in its own place, and deactivating its scene object hides it.
 */
#include "ResourcePanel.h"

#include "engine/types/DefineType.h"

ENGINE_TYPE(ResourcePanel);

namespace {

engine::Ref<ResourcePanel> shown;

}  // namespace

void ResourcePanel::OnCreated() {
    shown = this;
    ownDepth = camera->depth;
}

void ResourcePanel::AdjustResourcePanel(bool) { Show(ownDepth, true); }

void ResourcePanel::Adjust(const engine::Camera& dialog, const ui::DialogSettings& settings) {
    if (!shown) return;
    // A dialog at depth 3 puts the panel's camera at 3.2. Settings without resources leave the
    // panel as it is, unless their visibility is None.
    constexpr float over = 0.2f;
    if (settings.HasResources())
        shown->Show(dialog.depth + over, settings.Visibility == ui::VisibilityEnum::OverLayerAndEnable);
    else if (settings.Visibility == ui::VisibilityEnum::None)
        shown->GetSceneObject().SetActive(false);
}

void ResourcePanel::Show(float depth, bool isUsable) {
    GetSceneObject().SetActive(true);
    camera->depth = depth;
    group->SetInteractable(isUsable);
}
