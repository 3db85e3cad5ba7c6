/*
 * Creates the icon when it is first needed and afterwards only switches the same one on and off.
 */
#include "shell/startup/UIConnectionWarning.h"

#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"

namespace shell {

ENGINE_TYPE(UIConnectionWarning);

void UIConnectionWarning::ShowNow() {
    if (!instance) {
        instance = &engine::Instantiate(Load<UIConnectionWarning>());
        engine::Engine::Get().scenes.Keep(instance->GetSceneObject());
    }
    instance->SetActive(true);
}

void UIConnectionWarning::HideNow() {
    // Hiding is allowed before the icon was ever shown.
    if (instance) instance->SetActive(false);
}

}  // namespace shell
