#pragma once

#include "engine/layout/LinearLayoutGroup.h"
#include "engine/text/Text.h"
#include "ui/controls/TextAnimator.h"
#include "ui/controls/UIControl.h"

namespace meta {

// A bubble that types its text once it has grown, and gets higher with each line. Its fader shows it; without
// one, or without something to type, it never ends.
class TutorialMessage : public engine::RectComponent {
public:
    // The whole text can be read.
    engine::Event<TutorialMessage&> AllAnimationsHaveCompleted;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void StartTyping(ui::UIControl&);
    void HandleStep(engine::Text&);
    void HandleTyped();
    void Resize();
    // Of the bubble, around so much of the text.
    void SetHeight(float textHeight);
    // It keeps its upper edge, and may reach out of the bubble below until that has grown.
    void PlaceText();

    engine::Ref<engine::Text> bubbleText;
    engine::Ref<engine::RectTransform> contentRect;
    // Of the text alone; only the heights count.
    glm::vec2 minSize{0}, maxSize{0};
    engine::Padding m_Padding;
    engine::Ref<ui::TextAnimator> textAnimator;
    engine::Ref<ui::UIControl> control;
    bool prepareText = true;  // nothing is seen before it is typed

    ENGINE_CLASS(TutorialMessage, (engine::RectComponent),
                 (bubbleText, contentRect, minSize, maxSize, m_Padding, textAnimator, prepareText))
};

}  // namespace meta
