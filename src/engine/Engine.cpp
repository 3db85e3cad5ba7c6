/*
 * Owns the engine's parts and runs them through each frame in a fixed order. Run() limits the
 * elapsed time and passes it to Step(), which advances the clocks, handles input and fixed steps,
 * updates the components and draws once they have settled. Sound and the freeing of memory come
 * last. A global pointer to the one engine serves Get() and the logging of drawing errors.
 */
#include "engine/Engine.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Display.h"
#include "engine/canvas/CanvasUpdates.h"
#include "engine/core/Log.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/input/EventSystem.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/routines/Routines.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Graveyard.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Audio.h"
#include "engine/text/Letters.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Tweens.h"

namespace engine {

namespace {

Engine* current = nullptr;

// If an error hasn't occurred for this many frames, its next occurrence is logged again.
constexpr int64_t errorPause = 60;

const auto logFrameError = [](std::string_view error) { current->LogFrameError(error); };

}  // namespace

// Destroyed in reverse order, so that a part can still use those above it in its destructor.
struct Engine::Parts {
    Display display;
    Layers layers;
    Graveyard graveyard;
    ComponentLists components;
    Scenes scenes;
    Resources resources;
    Routines routines;
    Tweens tweens;
    Input input;
    EventSystem eventSystem;
    CanvasUpdates canvasUpdates;
    Letters letters;
    Localization localization;
    SceneRenderer renderer;
    Audio audio;
};

Engine::Engine()
    : parts(std::make_unique<Parts>()),
      display(parts->display),
      layers(parts->layers),
      graveyard(parts->graveyard),
      components(parts->components),
      scenes(parts->scenes),
      resources(parts->resources),
      routines(parts->routines),
      tweens(parts->tweens),
      input(parts->input),
      eventSystem(parts->eventSystem),
      canvasUpdates(parts->canvasUpdates),
      letters(parts->letters),
      localization(parts->localization),
      renderer(parts->renderer),
      audio(parts->audio) {
    // The parts are built before this point, so their constructors can't use Get(). If this
    // throws, ~Engine() doesn't run and current keeps pointing to the first engine.
    if (current) throw std::logic_error("There is an engine already");
    current = this;
}

Engine::~Engine() {
    scenes.Close();
    FreeMemory();
    resources.UnloadAll();
    FreeMemory();
    // Cleared last, so that objects destroyed above can still call Get(). The parts themselves are
    // destroyed after this, when Get() throws.
    current = nullptr;
}

Engine& Engine::Get() {
    if (!current) throw std::logic_error("There is no engine");
    return *current;
}

void Engine::Run(double elapsed) {
    // Limits the frame's time. A long pause for loading would end every fade and run dozens of fixed steps.
    constexpr double longest = 1.0 / 3;
    const double seen = std::clamp(elapsed, 0.0, longest);
    // Adds only the time that was cut off, because Step() adds the rest. After a pause of 2 s,
    // about 1.67 s are added here and 0.33 s in Step(). A negative elapsed time counts as 0.
    time.realSeconds += std::max(elapsed, 0.0) - seen;
    Step(static_cast<float>(seen));
}

void Engine::Step(float seconds) {
    if (isStepping) throw std::logic_error("A frame can't run inside a frame");
    isStepping = true;
    ++time.frames;
    time.unscaledFrame = seconds;
    // A scale of 0 stops the scaled clock and the fixed steps, while unscaledFrame and realSeconds
    // go on.
    time.frame = seconds * time.scale;
    time.realSeconds += seconds;
    time.seconds += time.frame;

    Raise(Phase::Input);
    input.Advance();
    RunFixedSteps();
    scenes.Update();
    components.RunStarts();
    eventSystem.Run(input);
    Raise(Phase::Events);
    components.RunUpdates();
    routines.Run();
    tweens.Step(time.frame, time.unscaledFrame);
    // Updates, routines and tweens may have added components, which have to start before they are
    // animated.
    components.RunStarts();
    components.RunAnimations();
    Raise(Phase::Animators);
    components.RunStarts();
    components.RunLateUpdates();
    graveyard.CarryOut();
    // Nothing may be drawn before its OnStart(), so new components are started here.
    components.RunStarts();
    Raise(Phase::Canvas);
    letters.FollowSprites();
    canvasUpdates.Run();
    letters.Draw();
    // If a shader doesn't compile, an exception ends the drawing of this frame. Later frames skip the shader.
    Guard([this] { renderer.DrawFrame(); }, logFrameError);
    Raise(Phase::Cameras);
    routines.RunEndOfFrame();
    audio.Run(seconds);
    FreeMemory();
    isStepping = false;
}

void Engine::RunFixedSteps() {
    unstepped += time.frame;
    // The remainder is carried over to the next frame. With steps of 0.032 s, a frame of 0.1 s
    // runs three and leaves 0.004 s, so GetStepShare() returns 0.125. The step must be above 0, or
    // this loop wouldn't end.
    while (unstepped >= time.fixedStep) {
        unstepped -= time.fixedStep;
        components.RunFixedUpdates();
        Raise(Phase::FixedStep);
    }
}

void Engine::Raise(Phase phase) { At(phase).RaiseGuarded(); }

void Engine::FreeMemory() {
    routines.Free();
    graveyard.Free();
}

void Engine::SetScreen(const Screen& value) {
    // Both sizes are set before the event, because listeners read them. Display::SetResolution()
    // passes display.own itself, which makes this line a harmless self-assignment.
    display.own = value;
    screen = display.GetDrawn();
    screenChanged.RaiseGuarded();
}

void Engine::LogFrameError(std::string_view text) {
    // Each occurrence renews the error's frame. An error from frame 100 that returns in frame 160
    // stays silent, but if it returns only in frame 161, its entry is erased first and it is
    // logged again.
    std::erase_if(frameErrors, [this](const auto& error) { return time.frames - error.second > errorPause; });
    const auto [error, isNew] = frameErrors.insert_or_assign(std::string(text), time.frames);
    if (isNew) LogError(text);
}

// The new state is stored before components are told, so IsPaused() is already right in their
// handlers. Repeating the same value tells nobody.
void Engine::SetPaused(bool value) {
    if (std::exchange(isPaused, value) != value)
        components.Tell(Hook::AppPaused, &Component::OnAppPaused, value);
}

void Engine::SetFocused(bool value) {
    if (std::exchange(isFocused, value) != value)
        components.Tell(Hook::AppFocused, &Component::OnAppFocused, value);
}

}  // namespace engine
