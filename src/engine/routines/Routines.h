#pragma once

#include <concepts>
#include <memory>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/routines/Routine.h"

namespace engine {

class Component;

// Runs the started routines when they are due.
class Routines {
public:
    // Those of the engine.
    static Routines& Get();

    // Runs it at once up to its first wait. It ends with its component, and when the object becomes inactive,
    // but goes on when only the component is switched off. One that was stopped goes on where it was.
    Routine Start(Component& owner, Routine routine);
    // Keeps the function as long as the routine, since a coroutine doesn't keep what a lambda captures.
    template <std::invocable Function>
    Routine Start(Component& owner, Function function) {
        auto kept = std::make_shared<Function>(std::move(function));
        Routine routine = (*kept)();
        Keep(routine, std::move(kept));
        return Start(owner, std::move(routine));
    }
    void StopAll(const Component& owner);

    // Owns routines that must outlive every screen.
    Component& GetHost();

    void Run();
    void RunEndOfFrame();
    // Drops what has ended; to be called when no routine runs.
    void Free();

private:
    static void Keep(Routine& routine, std::shared_ptr<void> function);
    static void Resume(RoutineState& state);
    void RunDue(bool isEndOfFrame);

    std::vector<std::shared_ptr<RoutineState>> running;
    int64_t endedFrames = 0;
    Ref<Component> host;

    friend struct Routine::promise_type;
};

// Starts a routine, or a function that returns one; see Routines::Start.
template <class Start>
Routine StartRoutine(Component& owner, Start start) {
    return Routines::Get().Start(owner, std::move(start));
}

}  // namespace engine
