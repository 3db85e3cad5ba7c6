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
    // An endless tween would keep the sequence from ever ending, so it runs only once.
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

// Completes the tweens that end on the way first, in order of their ends. So callbacks are called in the
// right order, and later tweens start from the values that earlier ones have left.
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

// Rewinds the last tween first, so that a value that several tweens change returns to its first start value.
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
