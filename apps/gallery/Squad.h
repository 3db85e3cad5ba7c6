#pragma once

#include <string>
#include <vector>

#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/dialogs/UIControlStack.h"

// Opens the arrangement of a squad, without a battle behind it.
class Squad : public engine::Component {
public:
    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override { foundation::ObjectExtensions::SetActive(nullptr); }

private:
    // Names of heroes. "Knight 115" sets the power of the Knight's spell to 115 percent.
    std::vector<std::string> heroes, locked;
    int limit = 0;
    engine::Ref<presentation::VirtualCameraManager> camera;
    engine::Ref<ui::UIControlStack> stack;
    // Inactive until the services that it needs exist.
    engine::Ref<engine::SceneObject> screen;
    std::shared_ptr<foundation::IoCContainer> services;

    ENGINE_CLASS(Squad, (engine::Component), (heroes, locked, limit, camera, stack, screen))
};
