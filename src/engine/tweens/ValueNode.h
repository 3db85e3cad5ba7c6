#pragma once

#include <concepts>
#include <functional>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/tweens/TweenNode.h"

namespace engine {

// Numbers, vectors and colours.
template <class T>
concept Tweenable = std::copyable<T> && requires(const T a, const T b, float share) {
    { a + b } -> std::same_as<T>;
    { a - b } -> std::same_as<T>;
    { a* share } -> std::same_as<T>;
};

// Carries a value from a start to an end.
template <Tweenable T>
class ValueNode : public TweenNode {
public:
    ValueNode(Tweens& tweens, T end, double duration) : TweenNode(tweens, duration), end(end) {}

    void SetStart(T value) {
        start = value;
        hasStart = true;
    }
    void SetRelative() { isRelative = true; }

    virtual T Read() const = 0;
    virtual void Write(const T& value) = 0;

protected:
    void ReadStart() override {
        if (!std::exchange(hasStart, true)) start = Read();
        if (isRelative) end = start + end;
    }

    void Apply(double progress, const Move&) override {
        const int shift = GetShift();
        if (shift != 0) progress += shift * Shape(1);
        Write(progress == 1 ? end : start + (end - start) * static_cast<float>(progress));
    }

    void RewindContent(bool isShown) override {
        if (isShown) Write(start);
    }

    T start{};

private:
    T end;
    bool hasStart = false;
    bool isRelative = false;
};

// A value of an object, through anything that can be invoked with it: methods, fields, functions.
template <class T, class Owner, class Get, class Set>
class PropertyNode final : public ValueNode<T> {
public:
    PropertyNode(Tweens& tweens, Owner* owner, Get get, Set set, T end, double duration)
        : ValueNode<T>(tweens, end, duration), owner(owner), get(std::move(get)), set(std::move(set)) {}

    T Read() const override { return std::invoke(get, *owner); }
    void Write(const T& value) override { std::invoke(set, *owner, value); }

private:
    bool HasOwner() const override { return static_cast<bool>(owner); }

    Ref<Owner> owner;
    Get get;
    Set set;
};

// A value that only a function hears of.
template <class T, class Update>
class PlainNode final : public ValueNode<T> {
public:
    PlainNode(Tweens& tweens, T start, T end, double duration, Update update)
        : ValueNode<T>(tweens, end, duration), update(std::move(update)) {
        this->SetStart(start);
    }

    T Read() const override { return this->start; }
    void Write(const T& value) override { update(value); }

private:
    Update update;
};

}  // namespace engine
