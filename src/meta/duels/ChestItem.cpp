/*
 * Plays the chest's reaction to arriving rating as one tween sequence: a punch of its scale and,
 * if asked for, a text such as "+25" that fades in and out over the progress.
 */
#include "meta/duels/ChestItem.h"

#include <fmt/format.h>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(ChestItem);

void ChestItem::Shake(int64_t rating, bool animateText) {
    constexpr float fade = 0.25f, rest = 0.3f, small = 0.7f;
    // Ends a shake that is still running, so that two sequences don't change the same scale and
    // text at once.
    tween.Kill(true);
    const engine::Sequence steps = engine::MakeSequence();
    if (scaleRectTransform) steps.Join(engine::PunchScale(scaleRectTransform, {0.1f, 0.1f, 1}, fade));
    if (animateText) {
        ShowRating(true);
        animatedRatingText->SetText(fmt::format("+{}", rating));
        animatedRatingText->SetAlpha(0);
        animatedRatingText->GetRect().SetLocalScale(glm::vec3(small));
        const engine::Ref<engine::Transform> place = &animatedRatingText->GetTransform();
        const engine::Ref<engine::Graphic> text = animatedRatingText.Get();
        // The text grows and fades in for 0.25 s during the punch, rests for 0.3 s, then shrinks
        // and fades out for 0.25 s: 0.8 s in total.
        steps.Join(engine::TweenScale(place, 1, fade).SetEase(engine::Ease::InOutCirc))
            .Join(engine::TweenAlpha(text, 1, fade).SetEase(engine::Ease::Linear))
            .AppendInterval(rest)
            .Append(engine::TweenScale(place, small, fade).SetEase(engine::Ease::InOutCirc))
            .Join(engine::TweenAlpha(text, 0, fade).SetEase(engine::Ease::Linear));
        steps.OnComplete(this, [this] { ShowRating(false); });
    }
    tween = steps;
}

// The progress stays active and just turns transparent, while the rating text is switched off.
void ChestItem::ShowRating(bool isShown) {
    animatedRatingText->GetSceneObject().SetActive(isShown);
    progressTextObject->SetAlpha(isShown ? 0.0f : 1.0f);
}

}  // namespace meta
