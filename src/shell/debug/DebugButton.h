#pragma once

#include "engine/scene/Component.h"

namespace shell {

// Leads administrators to the account's debug panel. Nobody else sees it.
class DebugButton : public engine::Component {
public:
    void UIShowDebugPanel();

    void OnCreated() override;
    void OnEnabled() override;

private:
    engine::Ref<engine::SceneObject> debugPanel;  // once it was looked for

    ENGINE_CLASS(DebugButton, (engine::Component), (UIShowDebugPanel))
};

}  // namespace shell
