#include "shell/debug/DebugButton.h"

#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "shell/debug/UIDebugAccountPanel.h"

namespace shell {

ENGINE_TYPE(DebugButton);

// Updates the button after each log-in, because another account may have other rights.
void DebugButton::OnCreated() {
    net::Events::EventAccountInitialized.Add(this, [this] { OnEnabled(); });
}

void DebugButton::OnEnabled() { GetSceneObject().SetActive(net::Account::IsAdmin()); }

// Opens the panel of the current scene. The loading screen's own panel is only visible while the game loads.
void DebugButton::UIShowDebugPanel() {
    if (!debugPanel) {
        for (const auto& root : engine::Engine::Get().scenes.GetLast().GetRoots())
            if (auto* const panel = root->FindComponentBelow<UIDebugAccountPanel>(engine::Look::InactiveToo))
                debugPanel = &panel->GetSceneObject();
    }
    if (debugPanel) debugPanel->SetActive(true);
}

}  // namespace shell
