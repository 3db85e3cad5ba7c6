#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "engine/tweens/Curve.h"
#include "engine/tweens/Ease.h"
#include "engine/tweens/ValueNode.h"

namespace engine {

// A handle to a running tween. Once the tween is gone every command does nothing
// and every question is answered with no or 0. A tween that is part of a
// sequence takes commands only through the sequence. Times are in seconds.
class Tween {
public:
    Tween() = default;
    explicit Tween(TweenNode* node) : node(node) {}

    // Delay and loops are settled once the tween has run or is part of a sequence.
    Tween SetDelay(float seconds) const;
    // -1: endless. 0 counts as 1.
    Tween SetLoops(int count, LoopType type = LoopType::Restart) const;
    Tween SetEase(Ease ease) const;
    Tween SetEase(Curve curve) const;
    Tween SetUnscaledTime(bool value = true) const;
    // Without it the tween stays after its end, to be run again, until it is killed.
    Tween SetAutoKill(bool value) const;
    // What Tweens::KillTarget finds it by, in place of the object it works on. It ends with that object, too.
    Tween SetTarget(const Object* target) const;

    // Each adds a callback, which is skipped once its owner is gone.
    using Callback = std::function<void()>;
    Tween OnStart(const Object* owner, Callback callback) const;
    Tween OnPlay(const Object* owner, Callback callback) const;
    Tween OnPause(const Object* owner, Callback callback) const;
    Tween OnUpdate(const Object* owner, Callback callback) const;
    Tween OnStepComplete(const Object* owner, Callback callback) const;
    Tween OnComplete(const Object* owner, Callback callback) const;
    Tween OnKill(const Object* owner, Callback callback) const;

    void Play() const;
    void Pause() const;
    // From the start value, after the delay.
    void Restart() const;
    // Jumps to the end and calls whatever would have been called on the way. An endless tween goes on.
    void Complete() const;
    // Ends it where it is, or at its end.
    void Kill(bool complete = false) const;
    // Moves to a time after the delay, over all loops; past the end it completes at once.
    void Goto(float seconds) const;

    bool IsActive() const { return static_cast<bool>(node); }
    bool IsPlaying() const { return node && node->IsPlaying(); }
    // Over all loops, without the delay.
    float GetElapsed() const;
    // Infinite for an endless tween with its loops.
    float GetDuration(bool withLoops = true) const;

    bool operator==(const Tween&) const = default;

protected:
    // Not while a sequence drives it.
    void Drive(const std::function<void(TweenNode&)>& command) const;

private:
    friend class Sequence;
    friend class Tweens;
    Tween On(TweenMoment moment, const Object* owner, Callback callback) const;

    Ref<TweenNode> node;
};

// A tween of a value, while it is set up.
template <class T>
class ValueTween : public Tween {
public:
    explicit ValueTween(ValueNode<T>* node) : Tween(node), node(node) {}

    // Jumps there at once and runs from there; relative: from the present value and this.
    ValueTween From(T value, bool isRelative = false) const {
        Drive([&](TweenNode& driven) {
            if (!driven.IsOpen() || driven.IsGone()) return;
            const T start = isRelative ? node->Read() + value : value;
            node->SetStart(start);
            node->Write(start);
        });
        return *this;
    }
    // The end is counted from the start.
    ValueTween Relative() const {
        if (node && node->IsOpen()) node->SetRelative();
        return *this;
    }

private:
    Ref<ValueNode<T>> node;
};

}  // namespace engine
