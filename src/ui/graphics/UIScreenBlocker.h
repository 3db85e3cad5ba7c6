#pragma once

#include "ui/controls/UIControl.h"

namespace ui {

// While it is enabled, a tap anywhere on its canvas hides a screen and has no other effect.
class UIScreenBlocker : public engine::RectComponent {
public:
    engine::Event<> onClosed;

    void OnEnabled() override { CreateBlocker(); }
    void OnDisabled() override { DestroyBlocker(); }

private:
    void CreateBlocker();
    void DestroyBlocker();
    void Close();

    engine::Ref<engine::SceneObject> blocker;
    engine::Ref<UIControl> target;

    ENGINE_CLASS(UIScreenBlocker, (engine::RectComponent), (target))
};

}  // namespace ui
