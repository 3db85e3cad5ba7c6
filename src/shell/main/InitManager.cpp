/*
 * Activates the clan window for a moment whenever the account is initialized, so that the work of
 * its first activation is done before the player opens it.
 */
#include "shell/main/InitManager.h"

#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"
#include "net/account/Events.h"

namespace shell {

ENGINE_TYPE(InitManager);

void InitManager::OnStart() {
    net::Events::EventAccountInitialized.Add<&InitManager::WarmUpClanWindow>(this);
}

void InitManager::OnDestroyed() {
    net::Events::EventAccountInitialized.Remove<&InitManager::WarmUpClanWindow>(this);
}

void InitManager::WarmUpClanWindow() {
    if (!clanWindowCanvasGroup) return;
    engine::SceneObject& window = clanWindowCanvasGroup->GetSceneObject();
    // The player has opened the page already.
    if (window.IsActive()) return;
    const auto show = [this](bool isShown) {
        clanWindowCanvasGroup->SetAlpha(isShown ? 1.0f : 0.0f);
        clanWindowCanvasGroup->SetInteractable(isShown);
    };
    show(false);
    window.SetActive(true);
    window.SetActive(false);
    // Made opaque again only after the window is inactive, so that it doesn't flash up on the
    // screen.
    show(true);
}

}  // namespace shell
