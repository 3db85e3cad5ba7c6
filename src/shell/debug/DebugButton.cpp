#include "shell/debug/DebugButton.h"

#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "shell/debug/UIDebugAccountPanel.h"

namespace shell {

ENGINE_TYPE(DebugButton);

// Who has just logged in may be another one than before.
void DebugButton::OnCreated() {
    net::Events::EventAccountInitialized.Add(this, [this] { OnEnabled(); });
}

void DebugButton::OnEnabled() { GetSceneObject().SetActive(net::Account::IsAdmin()); }

// The loading screen has one, too, but that is seen only there.
void DebugButton::UIShowDebugPanel() {
    if (!debugPanel) {
        for (const auto& root : engine::Engine::Get().scenes.GetLast().GetRoots())
            if (auto* const panel = root->FindComponentBelow<UIDebugAccountPanel>(engine::Look::InactiveToo))
                debugPanel = &panel->GetSceneObject();
    }
    if (debugPanel) debugPanel->SetActive(true);
}

}  // namespace shell
