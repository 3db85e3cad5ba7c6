#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectComponent.h"

namespace ui {

// Fades out a notification badge below a dialog, because its red would shine through the back screen.
class DimBelowDialogs : public engine::RectComponent {
public:
    void OnEnabled() override;
    void OnUpdate() override;

private:
    bool IsBelow() const;

    engine::Ref<engine::CanvasGroup> group;
    // Whether the object belongs to a dialog itself. If so, it doesn't fade.
    bool isOfDialog = false;

    ENGINE_CLASS(DimBelowDialogs, (engine::RectComponent), (group))
};

}  // namespace ui
