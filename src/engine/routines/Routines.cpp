#include "engine/routines/Routines.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"

namespace engine {

struct RoutineState : std::enable_shared_from_this<RoutineState> {
    using Frame = std::coroutine_handle<Routine::promise_type>;

    explicit RoutineState(Frame frame) : frame(frame) {}
    ~RoutineState() {
        if (frame) frame.destroy();
    }

    bool IsLive() const {
        if (!frame || frame.done()) return false;
        if (isInner) {
            const auto outer = outermost.lock();
            return outer && outer->IsLive();
        }
        return isStarted && owner && owner->GetSceneObject().GetDeactivations() == deactivations;
    }

    std::shared_ptr<void> function;  // destroyed after the coroutine that uses it
    Frame frame;
    std::coroutine_handle<> next;  // coroutine to resume: this routine, or one that it waits for

    Wait wait;
    double since = 0;        // start of the wait, in scaled or real time
    int64_t sinceFrame = 0;  // frame in which the wait began: Time::frames, or endedFrames for EndOfFrame
    Routine inner;           // a running routine that it waits for

    // Set if another routine has started this one by co_await. The two run and stop together.
    std::weak_ptr<RoutineState> outermost;
    bool isInner = false;

    Ref<Component> owner;
    uint32_t deactivations = 0;  // GetDeactivations() at the start; a new value ends the routine
    bool isStarted = false;
    bool hasBegun = false;
    bool isInside = false;  // its code is running
};

namespace {

class RoutineHost final : public Component {
    ENGINE_CLASS(RoutineHost, (Component))
};
ENGINE_TYPE(RoutineHost);

}  // namespace

Routines& Routines::Get() { return Engine::Get().routines; }

Routine Routine::promise_type::get_return_object() {
    const auto frame = std::coroutine_handle<promise_type>::from_promise(*this);
    auto state = std::make_shared<RoutineState>(frame);
    root = state.get();
    state->next = frame;
    return Routine(std::move(state));
}

Routine::promise_type::Suspend Routine::promise_type::await_transform(Wait wait) {
    const Time& time = Engine::Get().time;
    root->since = wait.kind == Wait::Kind::RealSeconds ? time.realSeconds : time.seconds;
    root->sinceFrame = wait.kind == Wait::Kind::EndOfFrame ? Engine::Get().routines.endedFrames : time.frames;
    root->wait = std::move(wait);
    root->next = std::coroutine_handle<promise_type>::from_promise(*this);
    return {};
}

std::coroutine_handle<> Routine::promise_type::Inner::await_suspend(
    std::coroutine_handle<promise_type> outer) {
    RoutineState* const root = outer.promise().root;
    RoutineState& inner = *routine.state;
    if (inner.hasBegun || inner.isInner) {
        if (!inner.isStarted && root->owner) Engine::Get().routines.Start(*root->owner, routine);
        outer.promise().await_transform(Until([routine = routine] { return !routine.IsRunning(); }));
        root->inner = routine;
        return std::noop_coroutine();
    }
    inner.isInner = true;
    inner.outermost = root->weak_from_this();
    inner.frame.promise().root = root;
    inner.frame.promise().outer = outer;
    return inner.frame;
}

void Routine::promise_type::Inner::await_resume() const {
    if (!routine.state || !routine.state->frame) return;
    if (const auto error = routine.state->frame.promise().error) std::rethrow_exception(error);
}

bool Routine::IsRunning() const { return state && state->IsLive(); }
bool Routine::IsFinished() const { return state && (!state->frame || state->frame.done()); }

void Routine::Stop() {
    if (!state || !std::exchange(state->isStarted, false)) return;
    // The inner routine stops as well, and will resume together with this one.
    if (state->inner.IsRunning())
        state->inner.Stop();
    else
        state->inner = {};
}

void Routines::Keep(Routine& routine, std::shared_ptr<void> function) {
    if (routine.state) routine.state->function = std::move(function);
}

Routine Routines::Start(Component& owner, Routine routine) {
    const auto& state = routine.state;
    if (!state || routine.IsFinished() || state->IsLive() || state->isInner) return routine;
    const SceneObject& object = owner.GetSceneObject();
    if (!object.IsActiveInHierarchy()) {
        LogError(fmt::format("{}: a routine can't start on an inactive object", object.GetPath()));
        return routine;
    }
    state->owner = &owner;
    state->deactivations = object.GetDeactivations();
    state->isStarted = true;
    if (std::ranges::find(running, state) == running.end()) running.push_back(state);
    if (!std::exchange(state->hasBegun, true))
        Resume(*state);
    else if (const auto inner = state->inner.state; inner && inner->owner)
        Start(*inner->owner, state->inner);
    return routine;
}

void Routines::StopAll(const Component& owner) {
    for (const auto& state : running)
        if (state->owner == &owner) Routine(state).Stop();
}

Component& Routines::GetHost() {
    if (!host) {
        auto& object = SceneObject::Create("Routines");
        host = &object.AddComponent<RoutineHost>();
        Engine::Get().scenes.Keep(object);
    }
    return *host;
}

void Routines::Resume(RoutineState& state) {
    Component& owner = *state.owner;  // stays in memory, even if the routine destroys it
    state.inner = {};
    state.isInside = true;
    std::exchange(state.next, {}).resume();
    state.isInside = false;
    if (!state.frame.done()) return;
    const auto error = std::exchange(state.frame.promise().error, nullptr);
    if (error) CallHook(owner, [&] { std::rethrow_exception(error); });
}

void Routines::RunDue(bool isEndOfFrame) {
    const Time& time = Engine::Get().time;
    const auto isDue = [&](const RoutineState& state) {
        const Wait& wait = state.wait;
        if (isEndOfFrame != (wait.kind == Wait::Kind::EndOfFrame)) return false;
        if (isEndOfFrame) return endedFrames > state.sinceFrame;
        if (time.frames <= state.sinceFrame) return false;
        if (wait.kind == Wait::Kind::Seconds) return time.seconds >= state.since + wait.seconds;
        if (wait.kind == Wait::Kind::RealSeconds) return time.realSeconds >= state.since + wait.seconds;
        return wait.kind != Wait::Kind::Condition || wait.condition();
    };
    // Skips routines that start meanwhile, because they have already run to their first wait.
    const size_t count = running.size();
    for (size_t i = 0; i < count; ++i) {
        const auto state = running[i];
        if (!state->IsLive() || state->isInside) continue;
        bool isAsked = false;
        CallHook(*state->owner, [&] {
            const bool isTime = isDue(*state);
            isAsked = true;
            // The condition may have destroyed the owner.
            if (isTime && state->IsLive()) Resume(*state);
        });
        if (!isAsked) Routine(state).Stop();  // the condition has thrown
    }
}

void Routines::Run() { RunDue(false); }
void Routines::RunEndOfFrame() {
    ++endedFrames;
    RunDue(true);
}

void Routines::Free() {
    std::vector<std::shared_ptr<RoutineState>> ended;
    std::erase_if(running, [&](auto& state) {
        if (state->IsLive()) return false;
        ended.push_back(std::move(state));
        return true;
    });
    // A routine without its component can never resume, so its coroutine is destroyed even if handles remain.
    for (const auto& state : ended) {
        if (state->owner) continue;
        std::exchange(state->frame, {}).destroy();
        // These members may hold a handle to the routine itself, which would keep it in memory.
        state->function.reset();
        state->wait = {};
        state->inner = {};
    }
}

}  // namespace engine
