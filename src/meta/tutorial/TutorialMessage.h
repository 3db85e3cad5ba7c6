#pragma once

#include "engine/layout/LinearLayoutGroup.h"
#include "engine/text/Text.h"
#include "ui/controls/TextAnimator.h"
#include "ui/controls/UIControl.h"

namespace meta {

// A bubble that appears, types its text, and grows with each line. Without a fader or a text,
// AllAnimationsHaveCompleted is never raised.
class TutorialMessage : public engine::RectComponent {
public:
    // Raised when the whole text has been typed.
    engine::Event<TutorialMessage&> AllAnimationsHaveCompleted;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void StartTyping(ui::UIControl&);
    void HandleStep(engine::Text&);
    void HandleTyped();
    void Resize();
    // Sets the height of the bubble to fit a text of this height.
    void SetHeight(float textHeight);
    // Keeps the top of the text in place. The end may stick out of the bubble while the bubble is growing.
    void PlaceText();

    engine::Ref<engine::Text> bubbleText;
    engine::Ref<engine::RectTransform> contentRect;
    // Limits for the size of the text, without padding. Only the heights are used.
    glm::vec2 minSize{0}, maxSize{0};
    engine::Padding m_Padding;
    engine::Ref<ui::TextAnimator> textAnimator;
    engine::Ref<ui::UIControl> control;
    bool prepareText = true;  // hide the text until it is typed

    ENGINE_CLASS(TutorialMessage, (engine::RectComponent),
                 (bubbleText, contentRect, minSize, maxSize, m_Padding, textAnimator, prepareText))
};

}  // namespace meta
