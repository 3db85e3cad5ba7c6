#pragma once

#include <concepts>
#include <memory>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/routines/Routine.h"

namespace engine {

class Component;

// Resumes the started routines when their waits are over.
class Routines {
public:
    static Routines& Get();

    // Runs a routine up to its first wait. It ends when its component is destroyed or the object becomes
    // inactive, but not when the component is disabled. A routine that was stopped continues where it was.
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

    // The owner for routines that must outlive every screen.
    Component& GetHost();

    void Run();
    void RunEndOfFrame();
    // Removes routines that have ended. Call it only when no routine is running.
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
