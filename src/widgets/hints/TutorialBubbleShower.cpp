/*
 * Grows a control by tweening its size and the alpha of its group, and hides it by alpha alone.
 * StartShow() keeps the full size in "size" while the rectangle is smaller. SetShown() and
 * SetHidden() restore it and clear the value, so an empty "size" means that there is nothing to
 * restore.
 */
#include "widgets/hints/TutorialBubbleShower.h"

#include "engine/tweens/Sequence.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

using engine::Ease;

namespace widgets {

ENGINE_TYPE(TutorialBubbleShower);

void TutorialBubbleShower::OnCreated() {
    TweenFader::OnCreated();
    control->ShowEvent.Add<&TutorialBubbleShower::HandleShow>(this);
    control->HideEvent.Add<&TutorialBubbleShower::HideHandler>(this);
}

void TutorialBubbleShower::OnDestroyed() {
    TweenFader::OnDestroyed();
    if (!control) return;
    control->ShowEvent.Remove<&TutorialBubbleShower::HandleShow>(this);
    control->HideEvent.Remove<&TutorialBubbleShower::HideHandler>(this);
}

void TutorialBubbleShower::HandleShow(ui::UIControl& shown, bool animated) {
    // Starting again during the growth would make StartShow() take the partly grown size for the
    // full one.
    if (!IsRunning()) ShowHandler(shown, animated);
}

engine::Tween TutorialBubbleShower::StartShow() {
    engine::RectTransform& rect = GetRect();
    // Read before the rectangle shrinks, since it is the target of both phases.
    const glm::vec2 full = rect.GetSizeDelta();
    size = full;
    const glm::vec2 small = full * glm::vec2(minScaleSizeHorizontal, minScaleSizeVertical);
    rect.SetSizeDelta(small);
    if (text) text->SetAlpha(0);
    group->SetAlpha(0);
    const auto grow = [&rect](glm::vec2 end, float seconds) {
        return engine::TweenSizeDelta(&rect, end, seconds);
    };
    // With the default durations and no delay, the height grows from 0 to 0.33 seconds and the
    // width from 0.33 to 0.66. The fade runs beside them and ends at 0.35.
    return engine::MakeSequence()
        .Insert(showDelay, grow({small.x, full.y}, scaleDurationFirstPhase).SetEase(Ease::InOutCubic))
        .Insert(showDelay, engine::TweenAlpha(group, 1, fadeDuration).SetEase(Ease::InOutCubic))
        .Insert(showDelay + scaleDurationFirstPhase,
                grow(full, scaleDurationSecondPhase).SetEase(Ease::OutCubic));
}

engine::Tween TutorialBubbleShower::StartHide() {
    return engine::TweenAlpha(group, 0, fadeDuration).SetEase(Ease::InOutCubic);
}

void TutorialBubbleShower::SetShown() {
    if (size) GetRect().SetSizeDelta(*size);
    size.reset();
    if (text) text->SetAlpha(1);
    group->SetAlpha(1);
}

// If the bubble is hidden while it grows, restores its full size for the next time.
void TutorialBubbleShower::SetHidden() {
    if (size) GetRect().SetSizeDelta(*size);
    size.reset();
    group->SetAlpha(0);
}

}  // namespace widgets
