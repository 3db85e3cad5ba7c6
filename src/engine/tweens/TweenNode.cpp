/*
 * Moves a tween through its delay and loops, and raises its callbacks on the way. Step(), Goto()
 * and Complete() lead to Run(), which numbers the move and calls MoveTo(); that begins the tween,
 * walks through the loops and applies the progress with Place(). Callbacks can kill or move the
 * tween, so the steps after them check Move::Goes() and stop if the move is outdated. Rewind()
 * resets the position and Renew() the record of raised callbacks, and a restart needs both.
 */
#include "engine/tweens/TweenNode.h"

#include <algorithm>
#include <limits>

#include "engine/core/Log.h"
#include "engine/tweens/Tweens.h"

namespace engine {

namespace {

constexpr double forever = std::numeric_limits<double>::infinity();

}  // namespace

double TweenNode::GetTotal() const { return IsEndless() ? forever : duration * settings.loops; }

void TweenNode::Play() {
    if (isPlaying) return;
    isPlaying = true;
    // While the tween is still waiting, nothing is raised here, because Begin() raises Play
    // itself.
    if (stage == Stage::Running) Raise(TweenMoment::Play);
}

void TweenNode::Pause() {
    if (!IsPlaying()) return;
    isPlaying = false;
    Raise(TweenMoment::Pause);
}

void TweenNode::Restart() {
    // Cancels a move that is still under way, for example when a callback restarts its own tween.
    ++moves;
    clock = 0;
    isPlaying = true;
    Renew();
    Rewind(Way::ToFirst);
}

void TweenNode::Complete() {
    if (IsEndless()) return;
    if (IsComplete())
        Finish({*this, moves, false});  // already at its end, but some callbacks may be missing
    else
        Run(forever);
}

void TweenNode::Goto(double seconds) {
    if (seconds >= GetTotal()) return Complete();
    // Going back counts as a new run, so callbacks can be raised again.
    if (seconds < elapsed) Renew();
    // Run() counts from the start of the delay: with a delay of 1, a jump to 0.5 runs to 1.5.
    Run(settings.delay + std::max(seconds, 0.0));
}

void TweenNode::Kill() {
    if (isKilled) return;
    // Marks the whole tree before any callback runs, so a Kill callback that kills the tween again
    // has no effect.
    MarkKilled();
    tweens.NoteKilled();
    RaiseKilled();
}

void TweenNode::Run(double time) {
    if (IsGone()) return Kill();
    // Keeps the infinite time from Complete() out of the clock: with a delay of 1 and a total of
    // 2, it stops at 3.
    clock = std::min(time, settings.delay + GetTotal());
    const Move move{*this, ++moves, false};
    MoveTo(time, move);
    // If a callback has restarted the tween, the move no longer goes, and the tween must not be
    // killed.
    if (move.Goes() && IsComplete() && settings.isAutoKill) Kill();
}

void TweenNode::MoveTo(double time, const Move& move) {
    if (IsGone()) return;
    if (time < settings.delay) {
        if (stage != Stage::Waiting) Rewind(Way::Again);
        return;
    }
    if (stage == Stage::Waiting && !Begin(move)) return;
    stage = Stage::Running;

    const double total = GetTotal();
    const double to = std::min(time - settings.delay, total);
    const int target = GetLoopAt(to);
    // To go back to an earlier loop, all loops before it are repeated without callbacks.
    const Move way{move.root, move.number, move.isQuiet || target < loop};
    if (target < loop) {
        loop = 0;
        RewindContent(Way::ToFirst, true);
    }
    // Each loop is brought to its end before the next one starts, however long the step. With a
    // duration of 0.5, a move from the start to 1.2 finishes loops 0 and 1, then places loop 2 at
    // 0.4.
    while (loop < target) {
        if (!Place(1, way)) return;
        // Raised once for each loop, even if the callback completes the tween.
        if (stepsTold <= loop) {
            stepsTold = loop + 1;
            if (!Raise(TweenMoment::StepComplete, way)) return;
        }
        ++loop;
        StartLoop();
    }

    elapsed = to;
    const bool isAtEnd = to >= total;
    const double share = isAtEnd || duration == 0 ? 1 : std::clamp(to / duration - loop, 0.0, 1.0);
    if (!Place(share, way)) return;
    // Set first, because an update callback that completes the tween would otherwise be called endlessly.
    if (isAtEnd) stage = Stage::Complete;
    // Takes move instead of way, so a jump back to an earlier loop still raises Update, although
    // the repeated loops were silent.
    if (Raise(TweenMoment::Update, move) && isAtEnd) Finish(move);
}

void TweenNode::Finish(const Move& move) {
    // Set before the callbacks, so that completing the tween from one of them doesn't raise them
    // again.
    if (std::exchange(wasCompleted, true)) return;
    if (Raise(TweenMoment::StepComplete, move)) Raise(TweenMoment::Complete, move);
}

bool TweenNode::Begin(const Move& move) {
    hasBegun = true;
    if (!move.isQuiet && !std::exchange(wasStarted, true)) {
        if (!Raise(TweenMoment::Start, move) || !Raise(TweenMoment::Play, move)) return false;
    }
    // Read after the Start callbacks, so they can still change the start value. If it fails,
    // IsGone() becomes true.
    isBroken = !Guard([this] { ReadStart(); }, &LogError);
    return !isBroken;
}

bool TweenNode::Place(double share, const Move& move) {
    if (IsGone()) return false;
    // Mirrored before the easing is applied, so odd loops retrace the same curve: 0.25 becomes
    // 0.75.
    if (settings.loopType == LoopType::BackAndForth && loop % 2 != 0) share = 1 - share;
    Guard([&] { Apply(Shape(share), move); }, [this](std::string_view error) { TellError(error); });
    return move.Goes();
}

void TweenNode::Rewind(Way way) {
    // Must be computed before the stage is reset below, because it depends on the old stage.
    const bool isShown = stage != Stage::Waiting && way != Way::GoOn && !IsGone();
    stage = Stage::Waiting;
    loop = 0;
    elapsed = 0;
    Guard([&] { RewindContent(way, isShown); }, &LogError);
}

void TweenNode::Renew() {
    wasStarted = wasCompleted = false;
    stepsTold = 0;
    for (const auto& child : GetChildren()) child->Renew();
}

double TweenNode::Shape(double share) const {
    return settings.shape ? static_cast<double>(settings.shape(static_cast<float>(share))) : share;
}

// The end of the tween belongs to its last loop. An endless tween without a duration stays in its first loop.
int TweenNode::GetLoopAt(double time) const {
    const int last = IsEndless() ? std::numeric_limits<int>::max() : settings.loops - 1;
    if (duration == 0) return IsEndless() ? loop : last;
    // Compared before the cast, because a quotient too large for an int can't be converted. With
    // three loops, the exact end gives 3, which is limited to loop 2.
    return time / duration >= last ? last : static_cast<int>(time / duration);
}

bool TweenNode::Raise(TweenMoment moment, const Move& move) {
    if (!move.isQuiet) Raise(moment);
    return move.Goes() && !IsGone();
}

void TweenNode::Raise(TweenMoment moment) {
    const auto& event = events[static_cast<size_t>(moment)];
    if (event) Guard([&event] { event.Raise(); }, [this](std::string_view error) { TellError(error); });
}

void TweenNode::TellError(std::string_view error) {
    if (!std::exchange(hasToldError, true)) LogError(error);
}

void TweenNode::MarkKilled() {
    isKilled = true;
    EndLife();
    for (const auto& child : GetChildren()) child->MarkKilled();
}

void TweenNode::RaiseKilled() {
    Raise(TweenMoment::Kill);
    for (const auto& child : GetChildren()) child->RaiseKilled();
}

}  // namespace engine
