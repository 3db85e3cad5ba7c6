#include "engine/tweens/SequenceNode.h"

#include <algorithm>
#include <limits>

namespace engine {

void SequenceNode::Append(std::unique_ptr<TweenNode> child) {
    lastAppended = duration;
    Insert(duration, std::move(child));
}

void SequenceNode::Insert(double at, std::unique_ptr<TweenNode> child) {
    child->place = std::max(at, 0.0);
    child->isNested = true;
    // An endless one would have no end to wait for.
    if (child->IsEndless()) child->settings.loops = 1;
    const double end = GetEnd(*child);
    duration = std::max(duration, end);

    byEnd.insert(
        std::ranges::upper_bound(byEnd, end, {}, [](const TweenNode* other) { return GetEnd(*other); }),
        child.get());
    const auto next =
        std::ranges::upper_bound(children, child->place, {}, [](const auto& other) { return other->place; });
    children.insert(next, std::move(child));
}

void SequenceNode::Apply(double progress, const Move& move) {
    const double to = progress >= 1 ? duration : std::max(progress, 0.0) * duration;
    const bool isForward = to >= position;
    position = to;
    if (isForward)
        GoForward(to, move);
    else
        GoBack(to, move);
}

// First whatever ends on the way, in that order, so that callbacks are called as if time had passed evenly
// and the next tweens start from what the ones before have left.
void SequenceNode::GoForward(double to, const Move& move) {
    for (TweenNode* child : byEnd) {
        if (GetEnd(*child) > to) break;
        if (child->IsComplete())
            child->Finish(move);
        else
            child->MoveTo(std::numeric_limits<double>::infinity(), move);
        if (!move.Goes()) return;
    }
    for (const auto& child : children) {
        if (child->place > to) break;
        if (child->IsComplete() || GetEnd(*child) <= to) continue;
        child->MoveTo(to - child->place, move);
        if (!move.Goes()) return;
    }
}

void SequenceNode::GoBack(double to, const Move& move) {
    for (size_t i = children.size(); i-- > 0;) {
        TweenNode& child = *children[i];
        if (child.stage == Stage::Waiting || GetEnd(child) <= to) continue;
        child.MoveTo(to - child.place, move);
        if (!move.Goes()) return;
    }
}

// Backwards, so that the first of several tweens of one value has the last word.
void SequenceNode::RewindContent(Way way, bool /*isShown*/) {
    position = 0;
    for (size_t i = children.size(); i-- > 0;) children[i]->Rewind(way);
}

void SequenceNode::StartLoop() {
    const bool goesBack = settings.loopType == LoopType::BackAndForth && loop % 2 != 0;
    if (goesBack) return;
    for (const auto& child : children) child->Renew();
    RewindContent(settings.loopType == LoopType::Incremental ? Way::GoOn : Way::Again, true);
}

}  // namespace engine
