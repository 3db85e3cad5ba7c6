#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/tweens/Sequence.h"

namespace engine {

// All running tweens. A new tween starts by itself in the next step. Main thread only.
class Tweens {
public:
    Tweens();
    ~Tweens();
    Tweens(const Tweens&) = delete;
    Tweens& operator=(const Tweens&) = delete;

    // Called once a frame. Tweens that are created meanwhile start in the next frame.
    void Step(float seconds, float unscaledSeconds);

    // Animates a value of an object. get and set are methods, fields or functions of the owner. The start
    // value is read when the tween begins, after its delay. The tween ends when its owner is destroyed.
    template <class Owner, class Get, class Set,
              class T = std::remove_cvref_t<std::invoke_result_t<Get&, Owner&>>>
    ValueTween<T> To(Owner* owner, Get get, Set set, std::type_identity_t<T> end, float duration) {
        using Node = PropertyNode<T, Owner, Get, Set>;
        const ValueTween<T> tween(
            Add(std::make_unique<Node>(*this, owner, std::move(get), std::move(set), end, duration)));
        tween.SetTarget(AsObject(owner)).SetEase(defaultEase);
        return tween;
    }

    // Calls a function with the values from start to end. The owner may be null.
    template <class T, class Update>
    ValueTween<T> Value(const Object* owner, T start, std::type_identity_t<T> end, float duration,
                        Update update) {
        using Node = PlainNode<T, Update>;
        const ValueTween<T> tween(
            Add(std::make_unique<Node>(*this, start, end, duration, std::move(update))));
        tween.SetTarget(owner).SetEase(defaultEase);
        return tween;
    }

    // Moves a value by "vector" and lets it swing back to where it was. A higher vibrato makes more swings,
    // and elasticity scales those to the other side. SetEase() would replace the swing.
    template <class Owner, class Get, class Set,
              class T = std::remove_cvref_t<std::invoke_result_t<Get&, Owner&>>>
    ValueTween<T> Punch(Owner* owner, Get get, Set set, std::type_identity_t<T> vector, float duration,
                        int vibrato = 1, float elasticity = 1) {
        const auto tween = To(owner, std::move(get), std::move(set), vector, duration).Relative();
        SetSwing(tween, vibrato, elasticity);
        return tween;
    }

    // Calls a function after a delay, unless its owner is destroyed.
    Tween Call(float seconds, const Object* owner, std::function<void()> function,
               bool ignoresTimeScale = false);

    Sequence MakeSequence();

    // Kills all tweens with this target, which is the animated object unless SetTarget() has changed it.
    void KillTarget(const Object* target, bool complete = false);

    // While an instance exists, killed tweens stay in memory, because their code may be running.
    class Work {
    public:
        explicit Work(Tweens& tweens) : tweens(tweens) { ++tweens.works; }
        ~Work() {
            if (--tweens.works == 0 && tweens.hasKilled) tweens.Sweep();
        }
        Work(const Work&) = delete;
        Work& operator=(const Work&) = delete;

    private:
        Tweens& tweens;
    };

private:
    friend class TweenNode;
    friend class Sequence;

    template <class Node>
    Node* Add(std::unique_ptr<Node> node) {
        Node* added = node.get();
        roots.push_back(std::move(node));
        return added;
    }
    template <class Owner>
    static const Object* AsObject(Owner* owner) {
        if constexpr (std::is_convertible_v<Owner*, const Object*>)
            return owner;
        else
            return dynamic_cast<const Object*>(owner);
    }
    static void SetSwing(const Tween& tween, int vibrato, float elasticity);

    // Removes a tween from the list and returns it, for a sequence.
    std::unique_ptr<TweenNode> Release(const TweenNode& node);
    void NoteKilled() { hasKilled = true; }
    void Sweep();

    std::vector<std::unique_ptr<TweenNode>> roots;  // in order of creation; released ones leave null entries
    int works = 0;
    bool hasKilled = false;
};

}  // namespace engine
