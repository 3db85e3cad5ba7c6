#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Welcomes a new player.
class UIHelloDialog : public ui::UIControl {
    ENGINE_CLASS(UIHelloDialog, (ui::UIControl))
};

// Opens what the text's links lead to: the terms of use, and then the privacy policy, in the player's
// language.
class UIHelloDialogHandleLinks : public engine::Component, public engine::IPointerClickHandler {
public:
    void OnPointerClick(engine::PointerEvent& event) override;

private:
    engine::Ref<engine::Text> text;

    ENGINE_CLASS(UIHelloDialogHandleLinks, (engine::Component, engine::IPointerClickHandler), (text))
};

}  // namespace meta
