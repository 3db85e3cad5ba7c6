#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "engine/tweens/Curve.h"
#include "engine/tweens/Ease.h"
#include "engine/tweens/ValueNode.h"

namespace engine {

// A handle to a tween. Once the tween has ended, commands do nothing, and queries return false or 0. A tween
// in a sequence can only be controlled through the sequence. Times are in seconds.
class Tween {
public:
    Tween() = default;
    explicit Tween(TweenNode* node) : node(node) {}

    // The delay and the loops can't be changed once the tween has run or is part of a sequence.
    Tween SetDelay(float seconds) const;
    // -1 repeats endlessly. 0 counts as 1.
    Tween SetLoops(int count, LoopType type = LoopType::Restart) const;
    Tween SetEase(Ease ease) const;
    Tween SetEase(Curve curve) const;
    Tween SetUnscaledTime(bool value = true) const;
    // If false, the tween stays after its end and can be run again, until it is killed.
    Tween SetAutoKill(bool value) const;
    // Sets the object for Tweens::KillTarget(), instead of the animated one. Its destruction ends the tween.
    Tween SetTarget(const Object* target) const;

    // These add a callback, which is skipped once its owner is destroyed.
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
    // Starts again from the start value, after the delay.
    void Restart() const;
    // Jumps to the end, and calls all callbacks on the way. Does nothing for an endless tween.
    void Complete() const;
    // Ends the tween at its current value or, with complete, at its end.
    void Kill(bool complete = false) const;
    // Jumps to a time, counted over all loops without the delay. A time past the end completes the tween.
    void Goto(float seconds) const;

    bool IsActive() const { return static_cast<bool>(node); }
    bool IsPlaying() const { return node && node->IsPlaying(); }
    // The elapsed time over all loops, without the delay.
    float GetElapsed() const;
    // Infinite for an endless tween, unless withLoops is false.
    float GetDuration(bool withLoops = true) const;

    bool operator==(const Tween&) const = default;

protected:
    // Runs a command, unless the tween is part of a sequence.
    void Drive(const std::function<void(TweenNode&)>& command) const;

private:
    friend class Sequence;
    friend class Tweens;
    Tween On(TweenMoment moment, const Object* owner, Callback callback) const;

    Ref<TweenNode> node;
};

// A handle to a tween of a value, with settings for that value.
template <class T>
class ValueTween : public Tween {
public:
    explicit ValueTween(ValueNode<T>* node) : Tween(node), node(node) {}

    // Sets the start value, and applies it immediately. With isRelative, it is added to the current value.
    ValueTween From(T value, bool isRelative = false) const {
        Drive([&](TweenNode& driven) {
            if (!driven.IsOpen() || driven.IsGone()) return;
            const T start = isRelative ? node->Read() + value : value;
            node->SetStart(start);
            node->Write(start);
        });
        return *this;
    }
    // Makes the end value relative to the start.
    ValueTween Relative() const {
        if (node && node->IsOpen()) node->SetRelative();
        return *this;
    }

private:
    Ref<ValueNode<T>> node;
};

}  // namespace engine
