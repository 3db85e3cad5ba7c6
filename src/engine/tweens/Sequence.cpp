/*
 * Builds a sequence by handing tweens over to its node. Append, Join and Insert differ only in the
 * function they pass to Add(), which does the checks. Intervals and callbacks are waiting tweens
 * that go the same way. Each call returns the handle again, so calls can be chained.
 */
#include "engine/tweens/Sequence.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/tweens/SequenceNode.h"
#include "engine/tweens/Tweens.h"

namespace engine {

Sequence::Sequence(SequenceNode* node) : Tween(node) {}

template <class Place>
Sequence Sequence::Add(const Tween& tween, Place place) const {
    // Without a node the call does nothing and logs nothing.
    if (!node) return *this;
    if (!node->IsOpen())
        LogError("A sequence that has run, or is part of another, takes no more tweens");
    else if (!tween.node || !tween.node->IsOpen() || tween == *this)
        LogError("A sequence takes only a new tween that is part of no other");
    else
        place(static_cast<SequenceNode&>(*node), node->GetTweens().Release(*tween.node));
    return *this;
}

Sequence Sequence::Append(const Tween& tween) const {
    return Add(tween, [](SequenceNode& to, auto child) { to.Append(std::move(child)); });
}

Sequence Sequence::Join(const Tween& tween) const {
    return Add(tween, [](SequenceNode& to, auto child) { to.Join(std::move(child)); });
}

Sequence Sequence::Insert(float at, const Tween& tween) const {
    return Add(tween, [at](SequenceNode& to, auto child) { to.Insert(at, std::move(child)); });
}

Sequence Sequence::AppendInterval(float seconds) const { return Append(MakeWait(seconds)); }

Sequence Sequence::AppendCallback(const Object* owner, Callback callback) const {
    // The callback hangs on the completion of a wait of zero seconds, so it adds no length.
    return Append(MakeWait(0).OnComplete(owner, std::move(callback)));
}

Sequence Sequence::InsertCallback(float at, const Object* owner, Callback callback) const {
    return Insert(at, MakeWait(0).OnComplete(owner, std::move(callback)));
}

Tween Sequence::MakeWait(float seconds) const {
    return node ? node->GetTweens().Call(seconds, nullptr, {}) : Tween();
}

}  // namespace engine
