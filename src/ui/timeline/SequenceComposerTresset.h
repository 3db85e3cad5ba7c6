#pragma once

#include <memory>

#include "engine/scene/UiEvent.h"
#include "ui/timeline/SequenceClip.h"

namespace ui::timeline {

// Plays a timeline that its template holds. Before that, others may take the places of its objects and
// values. Who plays it again after something has changed calls UpdateSequence first.
class SequenceComposerTresset : public engine::Component {
public:
    // What still plays is at its end then.
    engine::Sequence Play(bool withoutDelay);
    void PlayWhihoutAnimation() { Play(false).Complete(); }
    // Stops it where it is, and builds all clips anew.
    void UpdateSequence();
    bool IsPlaying() const { return sequence.IsPlaying(); }
    // Infinite for an endless one with its loops.
    float GetDuration(bool includeLoops) const;

    // For one that another sequence plays: as long as that wants it, without eases and events of the clips.
    void MarkAsPartOfSequence() { isAutoPlay = isAutoKill = false; }
    engine::Sequence GetSecuence(float duration);

    // By the keys of clips and of their events.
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
    // With the delay before its start.
    engine::Sequence Initialize(const engine::Sequence& made, float seconds);
    // Clips with other values are left alone.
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
