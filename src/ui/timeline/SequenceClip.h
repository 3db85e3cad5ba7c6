#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tweens/Tweens.h"
#include "ui/timeline/SequenceEvent.h"

namespace ui::timeline {

// A change on a timeline. Its start and end are in seconds.
class SequenceClip : public engine::Object {
public:
    // Creates the tween again. With isFrom, this moves the object to the start immediately.
    void UpdateTween();
    // Returns the current tween, or a new one if that is no longer active.
    engine::Tween GetTween();
    // Returns a new tween with this duration, without loops, ease and events.
    engine::Tween GetTween(float duration);

    float GetStartTime() const { return startTime; }
    float GetEndTime() const { return endTime; }
    // The duration of one loop.
    float GetDuration() const;

    const std::string& GetKey() const { return key; }
    // Has no effect once the clip has found the component to animate.
    void SetAnimatedObject(engine::SceneObject* value) { animatedObject = value; }
    // Returns the events in the order in which they are raised.
    std::array<SequenceEvent*, 3> GetEvents() { return {&onStart, &onUpdate, &onComplete}; }

protected:
    // Finds the component to animate. Returns false if there is none.
    virtual bool FindComponent() = 0;
    virtual engine::Tween CreateTween(float duration) = 0;
    virtual void OnStartTween() {}
    virtual void OnCompleteTween() {}

    engine::Ref<engine::SceneObject> animatedObject;
    bool isFrom = false;  // starts at the start value instead of the current one
    // Whether the start value (with isFrom) or the end value (without) is relative to the current value.
    bool isRelative = false;

private:
    void Listen(const engine::Tween& made);

    float startTime = 0;
    float endTime = 0;
    engine::Ease ease = engine::Ease::Linear;
    engine::Curve easeCurve = engine::Curve::MakeEaseInOut();  // for Ease::Custom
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

// A clip that animates a value of a component.
template <class T, class C>
class ValueClip : public SequenceClip {
protected:
    bool FindComponent() override {
        if (!animatedComponent && animatedObject) animatedComponent = animatedObject->FindComponent<C>();
        return static_cast<bool>(animatedComponent);
    }
    // With isFrom, the value changes to "start" immediately.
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
