/*
 * Builds a bubble that prefers the top edge of its target, fills in its text, and then sizes and
 * shows it. Open() comes last so that the text is already there when the size is set.
 */
#include "battle_ui/displays/TextHint.h"

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(TextHint);

TextHint& TextHint::Create(engine::RectTransform* target, engine::RectTransform* area) {
    Settings settings;
    settings.target = target;
    settings.area = area;
    settings.isAttachToCenterTarget = false;
    settings.preferEdgeAttach = Edge::Top;
    settings.targetPadding = {.top = 13, .bottom = -13};
    settings.isTryAligmentBubbleByCenterView = true;
    settings.arrowOffset = 80;
    return BubbleBase::Create<TextHint>(settings);
}

void TextHint::Open() {
    SetSize();
    SetBubble();
    Show();
}

void TextHint::Set(const std::string& message, bool isAnimated) {
    text->SetText(message);
    if (!isAnimated) return;
    textAnimator->SetText(message);
    // Set before the animation starts, so that its end can't be missed. Without animation
    // TextShowed isn't raised here.
    textAnimator->TextAnimationComplete.Set(this, [this] { TextShowed(); });
    textAnimator->Animate();
}

}  // namespace battle_ui
