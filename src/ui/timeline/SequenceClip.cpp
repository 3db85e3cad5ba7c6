/*
 * Builds the tween of a clip and keeps it for reuse while it is active. A subclass finds the
 * component and makes the bare tween; UpdateTween() then adds loops, ease and event handlers, and
 * leaves it paused.
 */
#include "ui/timeline/SequenceClip.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/types/DefineType.h"

namespace ui::timeline {

ENGINE_TYPE(SequenceClip);

float SequenceClip::GetDuration() const {
    // A clip from 1 to 7 s with 3 loops gets 2 s per loop. Zero or negative loops count as one, so
    // the division is by at least 1.
    return (endTime - startTime) / static_cast<float>(std::max(loops, 1));
}

engine::Tween SequenceClip::GetTween(float duration) {
    if (FindComponent()) return CreateTween(duration);
    return engine::Engine::Get().tweens.Call(
        duration, this, [] { engine::LogWarning("Tween Have no AnimationTarget"); }, true);
}

void SequenceClip::UpdateTween() {
    tween.Kill();
    tween = GetTween(GetDuration());
    tween.Pause();  // until it is part of a sequence
    tween.SetLoops(loops, loopType);
    ease == engine::Ease::Custom ? tween.SetEase(easeCurve) : tween.SetEase(ease);
    Listen(tween);
}

void SequenceClip::Listen(const engine::Tween& made) {
    made.OnUpdate(this, [this] {
        if (std::exchange(isFirstUpdate, false)) {
            onStart.Invoke();
            OnStartTween();
        }
        onUpdate.Invoke();
    });
    made.OnComplete(this, [this] {
        // Lets onStart be raised again when the same tween is played once more.
        isFirstUpdate = true;
        onComplete.Invoke();
        OnCompleteTween();
    });
}

engine::Tween SequenceClip::GetTween() {
    if (!tween.IsActive()) UpdateTween();
    return tween;
}

}  // namespace ui::timeline
