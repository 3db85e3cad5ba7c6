#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace meta {

// The dialog that welcomes new players.
class UIHelloDialog : public ui::UIControl {
    ENGINE_CLASS(UIHelloDialog, (ui::UIControl))
};

// Opens the links in the text. The first leads to the terms of use, the second to the privacy policy.
class UIHelloDialogHandleLinks : public engine::Component, public engine::IPointerClickHandler {
public:
    void OnPointerClick(engine::PointerEvent& event) override;

private:
    engine::Ref<engine::Text> text;

    ENGINE_CLASS(UIHelloDialogHandleLinks, (engine::Component, engine::IPointerClickHandler), (text))
};

}  // namespace meta
