#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/scene/UiEvent.h"

namespace meta {

// Makes a message clickable. Unlike a UIButton it may have any height, and doesn't move when pressed.
class MessageButton : public engine::Component, public engine::IPointerClickHandler {
public:
    engine::UiEvent m_OnClick;
    bool interactable = true;

    void OnPointerClick(engine::PointerEvent& event) override;

private:
    ENGINE_CLASS(MessageButton, (engine::Component, engine::IPointerClickHandler), (m_OnClick, interactable))
};

}  // namespace meta
