#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/Camera.h"
#include "ui/dialogs/UIControlStack.h"

// What the player has, above the scene. Dialogs want it over themselves, below, or away.
class ResourcePanel : public ui::UIControlStackBaseItem {
public:
    // For a dialog that this camera draws.
    static void Adjust(const engine::Camera& camera, const ui::DialogSettings& settings);

    // No dialog is open.
    void AdjustResourcePanel(bool animated) override;

    void OnCreated() override;

private:
    void Show(float depth, bool isUsable);

    engine::Ref<engine::Camera> camera;
    engine::Ref<engine::CanvasGroup> group;
    float ownDepth = 0;

    ENGINE_CLASS(ResourcePanel, (ui::UIControlStackBaseItem), (camera, group))
};
