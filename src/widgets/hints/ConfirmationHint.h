#pragma once

#include "ui/controls/UIButton.h"
#include "widgets/hints/HintBase.h"

namespace widgets {

// Asks whether something is meant, beside the button that does it, and darkens all else.
class ConfirmationHint : public HintBase {
public:
    static void Ask(const engine::RectTransform& anchor, engine::Event<> confirmed);

    // Set before it is initialized.
    engine::Event<> Canceled, Confirmed;

    void Initialize(const engine::Rect& anchor, bool isAnyTouchSkipEnabled) override;

private:
    void Answer(const engine::Event<>& answer);

    engine::Ref<ui::UIButton> confirmButton, cancelButton;
    engine::Ref<ui::UIControl> uiControlBlackBack;

    ENGINE_CLASS(ConfirmationHint, (HintBase), (confirmButton, cancelButton, uiControlBlackBack))
};

}  // namespace widgets
