/*
 * Moves a picture in two stages with one tween sequence: a short pop to the side, then an
 * accelerating flight to the target. ShowAndLaunch() builds the whole sequence and ends it with
 * Finish(), which destroys the object; AppendLaunch() adds just the flight to a given sequence.
 * The complete action runs once, on arrival or on destruction, whichever comes first.
 */
#include "widgets/rewards/SimpleFlyingTweener.h"

#include <utility>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

using engine::Ease;

namespace widgets {

ENGINE_TYPE(SimpleFlyingTweener);

void SimpleFlyingTweener::ShowAndLaunch() {
    if (isDead) return;
    Register();
    position0 = GetTransform().GetLocalPosition();
    // The pop ends at position1, and the flight starts from there.
    position1 = GetTarget(typeDirection, position0);
    currentTween.Kill();
    const engine::Sequence sequence = engine::MakeSequence();
    sequence.AppendCallback(this, [this] { Appear(); })
        .Append(engine::TweenValue(
                    this, 0, 1, FREEZE_TIME,
                    [this](float share) {
                        GetTransform().SetLocalPosition({glm::mix(position0, position1, share), 0});
                    })
                    .SetEase(Ease::OutCirc))
        .Join(engine::TweenScale(&image->GetTransform(), 1, 0.35f).SetEase(Ease::InQuad));
    AppendLaunch(sequence);
    sequence.OnComplete(this, [this] { Finish(); });
    currentTween = sequence;
}

void SimpleFlyingTweener::AppendLaunch(const engine::Sequence& sequence) {
    if (isDead) return;
    // The sequence goes on for a second after the arrival, so the object isn't destroyed while its
    // trail and sparks fade.
    constexpr float flightTime = 0.35f, afterglow = 1;
    sequence
        .AppendCallback(this,
                        [this] {
                            if (!IsActive()) return;
                            soundPlayer->Play(launchClip.Get());
                            trailObject->SetActive(true);
                        })
        .Append(engine::TweenValue(this, 0, 1, flightTime,
                                   [this](float share) {
                                       GetTransform().SetLocalPosition(
                                           glm::mix(glm::vec3(position1, 0), targetPosition, share));
                                       // Speed grows towards the end, so 0.95 of the way is
                                       // reached after about 0.97 of the time.
                                       if (share > 0.95f) sparks->StopEmitting();
                                   })
                    .SetEase(Ease::InQuad))
        .AppendCallback(this, [this] { Arrive(); })
        .AppendInterval(afterglow);
}

void SimpleFlyingTweener::Appear() {
    GetSceneObject().SetActive(true);
    trailObject->SetActive(false);
    if (!IsActive()) return;
    // The order follows the values of typeDirection, not the numbers of the clips.
    const engine::Ref<foundation::ClipPreset> clips[] = {showClip2, showClip1, showClip3};
    soundPlayer->Play(clips[static_cast<size_t>(typeDirection)].Get());
}

void SimpleFlyingTweener::Arrive() {
    image->GetSceneObject().SetActive(false);
    if (IsActive()) soundPlayer->Play(appearClip.Get());
    // The action is taken out before it is called, so OnDestroyed() can't run it again.
    std::exchange(completeAction, {})();
}

void SimpleFlyingTweener::Finish() {
    currentTween = {};
    Unregister();
    engine::Destroy(&GetSceneObject());
}

void SimpleFlyingTweener::OnDestroyed() {
    currentTween.Kill();
    Unregister();
    std::exchange(completeAction, {})();
}

}  // namespace widgets
