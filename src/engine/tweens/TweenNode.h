#pragma once

#include <array>
#include <boost/describe/enum.hpp>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>

#include "engine/core/Event.h"
#include "engine/core/Object.h"

namespace engine {

class Tweens;

enum class LoopType { Restart, BackAndForth, Incremental };
BOOST_DESCRIBE_ENUM(LoopType, Restart, BackAndForth, Incremental)

enum class TweenMoment { Start, Play, Pause, Update, StepComplete, Complete, Kill };

// The tween to which a handle refers, with its time and callbacks. This class only lets time pass, and
// derived classes animate something. Times are in seconds.
class TweenNode : public Object {
public:
    TweenNode(Tweens& tweens, double duration) : tweens(tweens), duration(duration > 0 ? duration : 0) {}

    struct Settings {
        double delay = 0;
        int loops = 1;  // -1: endless
        LoopType loopType = LoopType::Restart;
        std::function<float(float)> shape;  // applied to the progress of each loop; linear if empty
        Handle target;
        bool isAutoKill = true;
        bool isUnscaled = false;
    };
    Settings settings;
    std::array<Event<>, 7> events;

    Tweens& GetTweens() const { return tweens; }
    double GetDuration() const { return duration; }
    double GetTotal() const;  // all loops, without the delay
    double GetElapsed() const { return elapsed; }
    bool IsEndless() const { return settings.loops < 0; }
    bool IsNested() const { return isNested; }
    bool IsKilled() const { return isKilled; }
    bool IsComplete() const { return stage == Stage::Complete; }
    bool IsPlaying() const { return isPlaying && !IsComplete(); }
    // Whether the tween has neither run nor become part of a sequence. Only then can its length still change.
    bool IsOpen() const { return !isNested && !hasBegun; }
    // Whether the animated object or the target was destroyed, or the start value couldn't be read.
    bool IsGone() const {
        return isBroken || (settings.target != Handle{} && !IsAlive(settings.target)) || !HasOwner();
    }

    // These control a tween outside of a sequence. They need a Tweens::Work, because they run callbacks.
    void Step(double seconds) { Run(clock + seconds); }
    void Play();
    void Pause();
    void Restart();
    void Complete();
    void Goto(double seconds);
    void Kill();

protected:
    // The move of a tween, and of all tweens in it, to another time. It is cancelled when a callback kills
    // the tween or moves it elsewhere.
    struct Move {
        const TweenNode& root;
        uint32_t number;
        bool isQuiet;

        bool Goes() const { return !root.isKilled && root.moves == number; }
    };

    enum class Way {
        Again,    // to the start of the current loop
        ToFirst,  // to the start of the first loop
        GoOn,     // the next loop starts from the values that this one has left
    };

    virtual bool HasOwner() const { return true; }
    // Called when the tween begins, also after it was rewound.
    virtual void ReadStart() {}
    virtual void Apply(double /*progress*/, const Move&) {}
    virtual void RewindContent(Way, bool /*isShown*/) {}
    virtual void StartLoop() {}
    virtual std::span<const std::unique_ptr<TweenNode>> GetChildren() const { return {}; }

    // Moves to a time, counted from the start of the delay.
    void MoveTo(double time, const Move& move);
    // Raises the callbacks for the end, once in each run.
    void Finish(const Move& move);
    void Rewind(Way way);
    // Begins a new run, in which all callbacks are called again.
    void Renew();
    double Shape(double share) const;

    int loop = 0;

private:
    friend class SequenceNode;
    enum class Stage : uint8_t { Waiting, Running, Complete };

    void Run(double time);
    bool Begin(const Move& move);
    bool Place(double share, const Move& move);
    bool Raise(TweenMoment moment, const Move& move);
    void Raise(TweenMoment moment);
    // Logs only the first error, because most would occur again in each frame.
    void TellError(std::string_view error);
    int GetLoopAt(double time) const;
    void MarkKilled();
    void RaiseKilled();

    Tweens& tweens;
    double duration;
    double clock = 0;    // since the start of the delay; not used in a sequence
    double elapsed = 0;  // since the end of the delay
    double place = 0;    // start time in its sequence
    uint32_t moves = 0;
    Stage stage = Stage::Waiting;
    bool isPlaying = true;
    bool isNested = false;
    bool isKilled = false;
    bool isBroken = false;
    bool hasToldError = false;
    bool hasBegun = false;
    bool wasStarted = false;    // in this run
    bool wasCompleted = false;  // in this run
    int stepsTold = 0;          // loops of this run whose StepComplete was raised
};

}  // namespace engine
