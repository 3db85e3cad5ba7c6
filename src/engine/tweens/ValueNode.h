#pragma once

#include <concepts>
#include <functional>
#include <optional>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/tweens/TweenNode.h"

namespace engine {

// A type that can be animated: numbers, vectors and colors.
template <class T>
concept Tweenable = std::copyable<T> && requires(const T a, const T b, float share) {
    { a + b } -> std::same_as<T>;
    { a - b } -> std::same_as<T>;
    { a* share } -> std::same_as<T>;
};

// Animates a value from a start to an end.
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
        if (std::exchange(isRelative, false)) end = start + end;
        if (std::exchange(goesOn, false)) offset = Read() - start;
    }

    void Apply(double progress, const Move&) override {
        if (settings.loopType == LoopType::Incremental && loop > 0) progress += loop * Shape(1);
        Show(progress == 1 ? end : start + (end - start) * static_cast<float>(progress));
    }

    void RewindContent(Way way, bool isShown) override {
        goesOn = way == Way::GoOn;
        if (way == Way::ToFirst) offset.reset();
        if (isShown) Show(start);
    }

private:
    void Show(const T& value) { Write(offset ? value + *offset : value); }

    T start{};
    T end;
    std::optional<T> offset;  // how far earlier loops of the sequence have moved the value
    bool hasStart = false;
    bool isRelative = false;
    bool goesOn = false;
};

// Animates a value of an object. get and set are methods, fields or functions.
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

// Animates a value that is only passed to a function.
template <class T, class Update>
class PlainNode final : public ValueNode<T> {
public:
    PlainNode(Tweens& tweens, T start, T end, double duration, Update update)
        : ValueNode<T>(tweens, end, duration), last(start), update(std::move(update)) {
        this->SetStart(start);
    }

    T Read() const override { return last; }
    void Write(const T& value) override {
        last = value;
        update(value);
    }

private:
    T last;
    Update update;
};

}  // namespace engine
