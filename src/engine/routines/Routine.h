#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

namespace engine {

// Passed to co_await to make a routine wait. Created by the functions below.
struct Wait {
    enum class Kind { NextFrame, Seconds, RealSeconds, EndOfFrame, Condition };

    Kind kind = Kind::NextFrame;
    double seconds = 0;
    std::function<bool()> condition = {};
};

inline Wait NextFrame() { return {}; }
// Waits in scaled time, and at least until the next frame.
inline Wait Seconds(double seconds) { return {Wait::Kind::Seconds, seconds}; }
inline Wait RealSeconds(double seconds) { return {Wait::Kind::RealSeconds, seconds}; }
// Waits until everything is drawn.
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame}; }
// Waits until a condition is true. It is checked once in each frame after the current one.
inline Wait Until(std::function<bool()> condition) {
    return {Wait::Kind::Condition, 0, std::move(condition)};
}

struct RoutineState;

// A function that runs over many frames: a coroutine that returns Routine and waits with co_await, also for
// another routine. The object is a handle, and copies refer to the same routine. Reference arguments and
// captures of a lambda must outlive the routine. StartRoutine() keeps a lambda that is passed to it.
class Routine {
public:
    struct promise_type;

    Routine() = default;

    // Whether the routine was started, and has neither finished nor been stopped.
    bool IsRunning() const;
    bool IsFinished() const;
    // Stops the routine and the one it waits for. If it stops itself, it still runs to its next co_await.
    void Stop();

private:
    friend class Routines;
    friend struct RoutineState;

    explicit Routine(std::shared_ptr<RoutineState> state) : state(std::move(state)) {}

    std::shared_ptr<RoutineState> state;
};

struct Routine::promise_type {
    // Resumes the routine that waits for this one.
    struct Return {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
            const auto outer = ended.promise().outer;
            return outer ? outer : std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };
    struct Suspend {
        bool await_ready() noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) noexcept {}
        void await_resume() noexcept {}
    };
    struct Inner {
        Routine routine;

        bool await_ready() const { return !routine.state || routine.IsFinished(); }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> outer);
        void await_resume() const;
    };

    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    Return final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    Suspend await_transform(Wait wait);
    Inner await_transform(Routine routine) { return {std::move(routine)}; }

    RoutineState* root = nullptr;  // state of the outermost routine; only that one is scheduled
    std::coroutine_handle<> outer;
    std::exception_ptr error;
};

}  // namespace engine
