#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tweens/Tweens.h"
#include "ui/timeline/SequenceEvent.h"

namespace ui::timeline {

// Something that changes on a timeline, from its start to its end in seconds.
class SequenceClip : public engine::Object {
public:
    // Builds the tween anew; a clip with `isFrom` puts its object at the start.
    void UpdateTween();
    // The last one that was built, or a new one when that is gone.
    engine::Tween GetTween();
    // One that lasts so long, without loops, ease and events.
    engine::Tween GetTween(float duration);

    float GetStartTime() const { return startTime; }
    float GetEndTime() const { return endTime; }
    // Of one loop.
    float GetDuration() const;

    const std::string& GetKey() const { return key; }
    // Counts as long as the clip has not found what it changes.
    void SetAnimatedObject(engine::SceneObject* value) { animatedObject = value; }
    // In the order of their calls.
    std::array<SequenceEvent*, 3> GetEvents() { return {&onStart, &onUpdate, &onComplete}; }

protected:
    // Whether there is something to change.
    virtual bool FindComponent() = 0;
    virtual engine::Tween CreateTween(float duration) = 0;
    virtual void OnStartTween() {}
    virtual void OnCompleteTween() {}

    engine::Ref<engine::SceneObject> animatedObject;
    bool isFrom = false;  // begins with the start value, and not with the present one
    bool isRelative =
        false;  // counts the start value, or without `isFrom` the end value, from the present one

private:
    void Listen(const engine::Tween& made);

    float startTime = 0;
    float endTime = 0;
    engine::Ease ease = engine::Ease::Linear;
    engine::Curve easeCurve = engine::Curve::MakeEaseInOut();  // for the ease `Custom`
    int loops = 1;
    engine::LoopType loopType = engine::LoopType::Restart;
    std::string key;
    SequenceEvent onStart, onUpdate, onComplete;
    engine::Tween tween;
    bool isFirstUpdate = true;

    ENGINE_CLASS(SequenceClip, (engine::Object),
                 (startTime, endTime, isFrom, isRelative, ease, easeCurve, loops, loopType, animatedObject,
                  key, onStart, onUpdate, onComplete))
};

// One that carries a value of a component to an end.
template <class T, class C>
class ValueClip : public SequenceClip {
protected:
    bool FindComponent() override {
        if (!animatedComponent && animatedObject) animatedComponent = animatedObject->FindComponent<C>();
        return static_cast<bool>(animatedComponent);
    }
    // With `isFrom` it jumps to the start at once.
    engine::Tween Begin(const engine::ValueTween<T>& made, const T& start, bool isEndRelative) const {
        if (isFrom) return made.From(start, isRelative);
        return isEndRelative ? made.Relative() : made;
    }

    T startValue{};
    T endValue{};
    engine::Ref<C> animatedComponent;

    ENGINE_CLASS(ValueClip, (SequenceClip), (startValue, endValue, animatedComponent))
};

}  // namespace ui::timeline
