#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

namespace widgets {

// Shows and hides another object together with its own.
class UITurnActiveProxy : public engine::Component {
public:
    void OnEnabled() override { SetActive(true); }
    void OnDisabled() override { SetActive(false); }

private:
    void SetActive(bool isActive) {
        if (target) target->SetActive(isActive);
    }

    engine::Ref<engine::SceneObject> target;

    ENGINE_CLASS(UITurnActiveProxy, (engine::Component), (target))
};

// Raises an event when the size of its rectangle has changed.
class UIHandleDimensionsChange : public engine::RectComponent {
public:
    engine::Event<> dimensionsChange;

    void OnRectSizeChanged() override { dimensionsChange(); }

private:
    ENGINE_CLASS(UIHandleDimensionsChange, (engine::RectComponent))
};

}  // namespace widgets
