#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectComponent.h"

namespace ui {

// Red glows through the darkness behind a dialog: what lies below one fades meanwhile.
class DimBelowDialogs : public engine::RectComponent {
public:
    void OnEnabled() override;
    void OnUpdate() override;

private:
    bool IsBelow() const;

    engine::Ref<engine::CanvasGroup> group;
    // It belongs to a dialog itself.
    bool isOfDialog = false;

    ENGINE_CLASS(DimBelowDialogs, (engine::RectComponent), (group))
};

}  // namespace ui
