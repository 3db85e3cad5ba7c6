/*
 * Joins the clips of a timeline into one engine sequence and raises its events. Play() inserts the
 * clips' own tweens at their start times, while GetSecuence() asks each clip for a new, plain
 * tween scaled to the wanted duration. Both go through Initialize() and store the result in
 * "sequence", which the component's hooks pause, resume and kill.
 */
#include "ui/timeline/SequenceComposerTresset.h"

#include <algorithm>
#include <limits>

#include "engine/Engine.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui::timeline {

ENGINE_TYPE(SequenceComposerTresset);

engine::Sequence SequenceComposerTresset::Play(bool withoutDelay) {
    sequence.Kill(true);
    const engine::Sequence made = engine::MakeSequence();
    for (const auto& clip : clips) made.Insert(clip->GetStartTime(), clip->GetTween());
    return sequence = Initialize(made, withoutDelay ? 0 : delay);
}

engine::Sequence SequenceComposerTresset::Initialize(const engine::Sequence& made, float seconds) {
    made.SetAutoKill(isAutoKill)
        .SetUnscaledTime(isIgnoreTimeScale)
        .SetLoops(loops, loopType)
        .SetDelay(seconds);
    made.OnUpdate(this, [this] {
        if (std::exchange(isStart, false)) onStart();
        onUpdate();
    });
    made.OnComplete(this, [this] {
        onComplete();
        // The flag belongs to the component, not to the sequence, so it has to be set again for
        // the next run to raise onStart.
        isStart = true;
    });
    return made;
}

void SequenceComposerTresset::UpdateSequence() {
    sequence.Kill();
    for (const auto& clip : clips) clip->UpdateTween();
}

float SequenceComposerTresset::GetDuration(bool includeLoops) const {
    float end = 0;
    for (const auto& clip : clips) end = std::max(end, clip->GetEndTime());
    if (!includeLoops) return end;
    // Negative loops mean endless, and 0 counts as one loop. The delay is not included.
    return loops < 0 ? std::numeric_limits<float>::infinity() : end * static_cast<float>(std::max(loops, 1));
}

engine::Sequence SequenceComposerTresset::GetSecuence(float duration) {
    const float natural = GetDuration(false);
    // A timeline of 4 s squeezed into 2 s gives 0.5, so a clip from 1 to 3 s with one loop starts
    // at 0.5 s and lasts 1 s. A timeline without length keeps 1, which avoids a division by zero.
    const float factor = natural > 0 ? duration / natural : 1;
    const engine::Sequence made = engine::MakeSequence();
    for (const auto& clip : clips)
        made.Insert(factor * clip->GetStartTime(), clip->GetTween(factor * clip->GetDuration()));
    return sequence = Initialize(made, 0);
}

void SequenceComposerTresset::CastReference(std::string_view objectKey, engine::SceneObject& castTarget) {
    if (objectKey.empty()) return;
    for (const auto& clip : clips) {
        for (SequenceEvent* event : clip->GetEvents())
            for (SequenceAction& action : event->actions)
                if (action.key == objectKey) action.SetTarget(&castTarget);
        if (clip->GetKey() == objectKey) clip->SetAnimatedObject(&castTarget);
    }
}

void SequenceComposerTresset::OnStart() {
    // A sequence that a caller started before this hook is left running.
    if (isAutoPlay && !sequence.IsActive()) Play(false);
}

void SequenceComposerTresset::OnDestroyed() {
    OnDestroyEvent();
    sequence.Kill();
}

}  // namespace ui::timeline
