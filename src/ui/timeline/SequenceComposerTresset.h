#pragma once

#include <memory>

#include "engine/scene/UiEvent.h"
#include "ui/timeline/SequenceClip.h"

namespace ui::timeline {

// Plays a timeline from its template. Callers may replace its objects and values before they call Play(). To
// play it again after a change, call UpdateSequence() first.
class SequenceComposerTresset : public engine::Component {
public:
    // Completes a sequence that is still playing, and starts a new one.
    engine::Sequence Play(bool withoutDelay);
    void PlayWhihoutAnimation() { Play(false).Complete(); }
    // Stops the sequence where it is, and creates the tweens of all clips again.
    void UpdateSequence();
    bool IsPlaying() const { return sequence.IsPlaying(); }
    // Returns infinity for an endless timeline if includeLoops is set.
    float GetDuration(bool includeLoops) const;

    // These two are for a timeline inside another sequence. The eases and events of its clips are ignored.
    void MarkAsPartOfSequence() { isAutoPlay = isAutoKill = false; }
    engine::Sequence GetSecuence(float duration);

    // These replace the targets and values of all clips and event actions with this key.
    void CastReference(std::string_view objectKey, engine::SceneObject& castTarget);
    template <class T>
    void CastStartValue(std::string_view clipKey, const T& value) {
        CastValue(clipKey, "startValue", value);
    }
    template <class T>
    void CastEndValue(std::string_view clipKey, const T& value) {
        CastValue(clipKey, "endValue", value);
    }

    engine::Event<> OnDestroyEvent;

    void OnEnabled() override { sequence.Play(); }
    void OnStart() override;
    void OnDisabled() override { sequence.Pause(); }
    void OnDestroyed() override;

private:
    void PlayNow() { Play(false); }
    // Applies the settings of the timeline. "seconds" is the delay before its start.
    engine::Sequence Initialize(const engine::Sequence& made, float seconds);
    // Skips clips with a value of another type.
    template <class T>
    void CastValue(std::string_view clipKey, std::string_view field, const T& value) {
        if (clipKey.empty()) return;
        for (const auto& clip : clips) {
            if (clip->GetKey() != clipKey) continue;
            const engine::Field* found = engine::FindField(clip->GetType().fields, field);
            if (found && *found->kind->type == typeid(T)) *static_cast<T*>(found->find(clip.get())) = value;
        }
    }

    bool isAutoPlay = true;
    bool isAutoKill = true;
    bool isIgnoreTimeScale = false;
    float delay = 0;
    int loops = 1;
    engine::LoopType loopType = engine::LoopType::Restart;
    std::vector<std::shared_ptr<SequenceClip>> clips;
    engine::UiEvent onStart, onUpdate, onComplete;
    engine::Sequence sequence;
    bool isStart = true;

    ENGINE_CLASS(SequenceComposerTresset, (engine::Component),
                 (isAutoPlay, isAutoKill, isIgnoreTimeScale, delay, loops, loopType, clips, onStart, onUpdate,
                  onComplete, PlayNow, PlayWhihoutAnimation, UpdateSequence))
};

}  // namespace ui::timeline
