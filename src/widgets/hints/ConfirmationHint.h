#pragma once

#include "ui/controls/UIButton.h"
#include "widgets/hints/HintBase.h"

namespace widgets {

// Asks for confirmation beside the button that was tapped, and darkens everything else.
class ConfirmationHint : public HintBase {
public:
    static void Ask(const engine::RectTransform& anchor, engine::Event<> confirmed);

    // Raised when the player taps cancelButton or confirmButton.
    engine::Event<> Canceled, Confirmed;

    void Initialize(const engine::Rect& anchor, bool isAnyTouchSkipEnabled) override;

private:
    void Answer(const engine::Event<>& answer);

    engine::Ref<ui::UIButton> confirmButton, cancelButton;
    engine::Ref<ui::UIControl> uiControlBlackBack;

    ENGINE_CLASS(ConfirmationHint, (HintBase), (confirmButton, cancelButton, uiControlBlackBack))
};

}  // namespace widgets
