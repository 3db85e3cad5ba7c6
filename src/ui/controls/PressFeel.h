#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/input/PointerHandlers.h"

namespace ui {

// Darkens a button while it is pressed. Meanwhile its touch area is larger, so that a finger at the edge
// doesn't leave the shrinking button.
class PressFeel : public engine::Component,
                  public engine::IPointerDownHandler,
                  public engine::IPointerUpHandler {
public:
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnDisabled() override;

private:
    void Show(bool isPressed);

    float light = 0.78f;
    engine::Ref<engine::RectTransform> area;
    bool isHeld = false;

    ENGINE_CLASS(PressFeel, (engine::Component, engine::IPointerDownHandler, engine::IPointerUpHandler),
                 (light, area))
};

}  // namespace ui
