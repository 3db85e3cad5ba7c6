/*
 * Forwards the calls on a tween handle to its node, if that still exists. Setters write into the
 * node's settings or events and return the handle for chaining. Commands that move or end the
 * tween go through Drive(), because they can run callbacks.
 */
#include "engine/tweens/Tween.h"

#include <algorithm>
#include <utility>

#include "engine/tweens/Tweens.h"

namespace engine {

Tween Tween::SetDelay(float seconds) const {
    // A negative delay becomes 0.
    if (node && node->IsOpen()) node->settings.delay = std::max(seconds, 0.0f);
    return *this;
}

Tween Tween::SetLoops(int count, LoopType type) const {
    if (node && node->IsOpen()) {
        // Maps 0 to 1 and all negative counts to -1, so -5 is endless too, while 3 stays 3.
        node->settings.loops = count == 0 ? 1 : std::max(count, -1);
        node->settings.loopType = type;
    }
    return *this;
}

Tween Tween::SetEase(Ease ease) const {
    // Unlike the delay and the loops, the shape doesn't affect the length, so it can be replaced
    // while the tween runs.
    if (node) node->settings.shape = [ease](float time) { return Evaluate(ease, time); };
    return *this;
}

Tween Tween::SetEase(Curve curve) const {
    if (node) node->settings.shape = [curve = std::move(curve)](float time) { return curve.Evaluate(time); };
    return *this;
}

Tween Tween::SetUnscaledTime(bool value) const {
    if (node) node->settings.isUnscaled = value;
    return *this;
}

Tween Tween::SetAutoKill(bool value) const {
    if (node) node->settings.isAutoKill = value;
    return *this;
}

Tween Tween::SetTarget(const Object* target) const {
    // An empty handle means that there is no target, and IsGone() then skips the check whether it
    // is alive.
    if (node) node->settings.target = target ? target->GetHandle() : Handle{};
    return *this;
}

Tween Tween::On(TweenMoment moment, const Object* owner, Callback callback) const {
    // The moment is used as an index, so the events array needs an entry for each value of
    // TweenMoment.
    if (node) node->events[static_cast<size_t>(moment)].Add(owner, std::move(callback));
    return *this;
}
Tween Tween::OnStart(const Object* owner, Callback callback) const {
    return On(TweenMoment::Start, owner, std::move(callback));
}
Tween Tween::OnPlay(const Object* owner, Callback callback) const {
    return On(TweenMoment::Play, owner, std::move(callback));
}
Tween Tween::OnPause(const Object* owner, Callback callback) const {
    return On(TweenMoment::Pause, owner, std::move(callback));
}
Tween Tween::OnUpdate(const Object* owner, Callback callback) const {
    return On(TweenMoment::Update, owner, std::move(callback));
}
Tween Tween::OnStepComplete(const Object* owner, Callback callback) const {
    return On(TweenMoment::StepComplete, owner, std::move(callback));
}
Tween Tween::OnComplete(const Object* owner, Callback callback) const {
    return On(TweenMoment::Complete, owner, std::move(callback));
}
Tween Tween::OnKill(const Object* owner, Callback callback) const {
    return On(TweenMoment::Kill, owner, std::move(callback));
}

void Tween::Drive(const std::function<void(TweenNode&)>& command) const {
    TweenNode* driven = node.Get();
    if (driven == nullptr || driven->IsNested()) return;
    // Must exist before the command starts and until it returns, because the command may run
    // callbacks.
    const Tweens::Work work(driven->GetTweens());
    command(*driven);
}

void Tween::Play() const { Drive(&TweenNode::Play); }
void Tween::Pause() const { Drive(&TweenNode::Pause); }
void Tween::Restart() const { Drive(&TweenNode::Restart); }
void Tween::Complete() const { Drive(&TweenNode::Complete); }
void Tween::Kill(bool complete) const {
    Drive([complete](TweenNode& driven) {
        // With auto kill, completing may already have killed the tween, and the Kill() below then
        // returns at once. An endless tween isn't completed, so it is killed where it is.
        if (complete) driven.Complete();
        driven.Kill();
    });
}
void Tween::Goto(float seconds) const {
    Drive([seconds](TweenNode& driven) { driven.Goto(seconds); });
}

float Tween::GetElapsed() const { return node ? static_cast<float>(node->GetElapsed()) : 0; }

float Tween::GetDuration(bool withLoops) const {
    if (!node) return 0;
    // The infinite total of an endless tween stays infinite as a float.
    return static_cast<float>(withLoops ? node->GetTotal() : node->GetDuration());
}

}  // namespace engine
