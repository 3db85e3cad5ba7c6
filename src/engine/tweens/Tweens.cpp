/*
 * Keeps the tweens and sequences that stand on their own in one list of roots and advances them by
 * the time of each frame. New nodes go to the end of the list, and a node that joins a sequence
 * leaves it through Release(). Code of a tween may create or kill others meanwhile, so a counter
 * of running work holds back Sweep(), and the last Work to end removes dead nodes and null
 * entries.
 */
#include "engine/tweens/Tweens.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>

#include "engine/tweens/SequenceNode.h"

namespace engine {

namespace {

constexpr size_t startCapacity = 500 + 500;  // for single tweens, and for sequences

}  // namespace

Tweens::Tweens() { roots.reserve(startCapacity); }

// Increments "works", so that Sweep() can't run while destructors of captured objects still use tweens.
Tweens::~Tweens() {
    ++works;
    const auto ended = std::move(roots);
}

void Tweens::Step(float seconds, float unscaledSeconds) {
    const Work work(*this);
    // Callbacks may append to the list and move its storage, so the loop uses indexes and a count
    // taken before the first callback.
    const size_t count = roots.size();
    for (size_t i = 0; i < count; ++i) {
        TweenNode* node = roots[i].get();
        if (node == nullptr || node->IsKilled()) continue;
        if (node->IsPlaying() || node->IsGone())
            node->Step(node->settings.isUnscaled ? unscaledSeconds : seconds);
    }
}

Tween Tweens::Call(float seconds, const Object* owner, std::function<void()> function,
                   bool ignoresTimeScale) {
    const Tween tween(Add(std::make_unique<TweenNode>(*this, seconds)));
    // Without a function, the tween is a mere delay.
    if (function) tween.OnComplete(owner, std::move(function));
    return tween.SetTarget(owner).SetUnscaledTime(ignoresTimeScale);
}

Sequence Tweens::MakeSequence() { return Sequence(Add(std::make_unique<SequenceNode>(*this))); }

void Tweens::KillTarget(const Object* target, bool complete) {
    if (target == nullptr) return;
    const Handle handle = target->GetHandle();
    const Work work(*this);
    const size_t count = roots.size();
    for (size_t i = 0; i < count; ++i) {
        TweenNode* node = roots[i].get();
        if (node != nullptr && node->settings.target == handle) Tween(node).Kill(complete);
    }
}

void Tweens::SetSwing(const Tween& tween, int vibrato, float elasticity) {
    // An odd number of half waves, fading by 1 - time. With vibrato 1 and elasticity 0.5, the
    // swing is about 0.83 at time 1/6, -0.25 at 1/2 and 0 at the end.
    const float turn = std::numbers::pi_v<float> * static_cast<float>(2 * vibrato + 1);
    if (!tween.node) return;
    tween.node->settings.shape = [turn, elasticity](float time) {
        const float swing = (1 - time) * std::sin(turn * time);
        return swing < 0 ? swing * elasticity : swing;
    };
}

// The node must still be in the list, so a tween can't be released twice.
std::unique_ptr<TweenNode> Tweens::Release(const TweenNode& node) {
    // Searched from the end, because the tween has usually just been created.
    const auto found =
        std::find_if(roots.rbegin(), roots.rend(), [&](const auto& root) { return root.get() == &node; });
    auto released = std::move(*found);
    // Outside of work, the entry can go at once. During work, Step() and KillTarget() index up to
    // the count they started with, so a null entry stays until Sweep().
    if (found == roots.rbegin() && works == 0)
        roots.pop_back();
    else
        hasKilled = true;
    return released;
}

// Removes tweens from the list before destroying them, because their destructors may create or kill tweens.
void Tweens::Sweep() {
    // Cleared first, so that a kill during the destructors below asks for another sweep.
    hasKilled = false;
    const auto dead = std::stable_partition(roots.begin(), roots.end(),
                                            [](const auto& root) { return root && !root->IsKilled(); });
    const std::vector<std::unique_ptr<TweenNode>> ended(std::make_move_iterator(dead),
                                                        std::make_move_iterator(roots.end()));
    roots.erase(dead, roots.end());
}

}  // namespace engine
