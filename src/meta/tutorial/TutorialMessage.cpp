#include "meta/tutorial/TutorialMessage.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/text/LocalizedText.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"

namespace meta {

ENGINE_TYPE(TutorialMessage);

void TutorialMessage::OnEnabled() {
    engine::Engine::Get().localization.languageChanged.Add<&TutorialMessage::Resize>(this);
    control = GetSceneObject().FindComponent<ui::UIControl>();
    if (control) control->ShowCompleteEvent.Add<&TutorialMessage::StartTyping>(this);
    if (bubbleText && prepareText) {
        bubbleText->GetSceneObject().SetActive(false);
        bubbleText->SetText("");
    }
    Resize();
}

void TutorialMessage::OnDisabled() {
    engine::Engine::Get().localization.languageChanged.Remove<&TutorialMessage::Resize>(this);
    if (control) control->ShowCompleteEvent.Remove<&TutorialMessage::StartTyping>(this);
    if (textAnimator) {
        textAnimator->TextUpdate.Remove<&TutorialMessage::HandleStep>(this);
        textAnimator->TextAnimationComplete.Remove<&TutorialMessage::HandleTyped>(this);
    }
    AllAnimationsHaveCompleted.Clear();
}

void TutorialMessage::StartTyping(ui::UIControl&) {
    control->ShowCompleteEvent.Remove<&TutorialMessage::StartTyping>(this);
    if (!textAnimator || !bubbleText) return;
    bubbleText->GetSceneObject().SetActive(true);
    textAnimator->TextUpdate.Add<&TutorialMessage::HandleStep>(this);
    textAnimator->TextAnimationComplete.Add<&TutorialMessage::HandleTyped>(this);
    if (const auto* term = textAnimator->GetSceneObject().FindComponent<engine::LocalizedText>())
        textAnimator->SetText(foundation::Terms::Say(term->GetTerm()));
    textAnimator->Animate();
    PlaceText();
}

void TutorialMessage::HandleStep(engine::Text&) {
    const int lines = bubbleText->GetLineCount();
    const float typed = static_cast<float>(textAnimator->GetCurrentLine() + 1) / static_cast<float>(lines);
    SetHeight(bubbleText->GetPreferredSize(1) * (lines > 0 ? typed : 1));
    PlaceText();
}

void TutorialMessage::HandleTyped() {
    textAnimator->TextAnimationComplete.Remove<&TutorialMessage::HandleTyped>(this);
    AllAnimationsHaveCompleted(*this);
}

void TutorialMessage::Resize() {
    if (!bubbleText) return;
    SetHeight(bubbleText->GetPreferredSize(1));
    bubbleText->GetRect().SetOffsetMin({m_Padding.left, m_Padding.bottom});
    bubbleText->GetRect().SetOffsetMax({-m_Padding.right, -m_Padding.top});
}

void TutorialMessage::SetHeight(float textHeight) {
    const float inside = std::max(std::min(textHeight, maxSize.y), minSize.y);
    contentRect->SetSize(1, inside + m_Padding.top + m_Padding.bottom);
}

void TutorialMessage::PlaceText() {
    const float room = contentRect->GetSize().y - m_Padding.top;
    const float bottom = std::min(room - bubbleText->GetPreferredSize(1), m_Padding.bottom);
    bubbleText->GetRect().SetOffsetMax({-m_Padding.right, -m_Padding.top});
    bubbleText->GetRect().SetOffsetMin({m_Padding.left, bottom});
}

}  // namespace meta
