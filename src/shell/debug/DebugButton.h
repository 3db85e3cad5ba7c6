#pragma once

#include "engine/scene/Component.h"

namespace shell {

// Opens the account's debug panel. Visible to administrators only.
class DebugButton : public engine::Component {
public:
    void UIShowDebugPanel();

    void OnCreated() override;
    void OnEnabled() override;

private:
    engine::Ref<engine::SceneObject> debugPanel;  // null before the first tap

    ENGINE_CLASS(DebugButton, (engine::Component), (UIShowDebugPanel))
};

}  // namespace shell
