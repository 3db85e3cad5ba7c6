#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/Time.h"
#include "engine/core/Event.h"

namespace engine {

class Audio;
class CanvasUpdates;
class ComponentLists;
class Display;
class EventSystem;
class Graveyard;
class Input;
class Letters;
class Localization;
class Resources;
class Routines;
class SceneRenderer;
class Scenes;
class Tweens;
struct Layers;

// The phases of a frame, in order. Handlers are added with Engine::At(). Between the phases the engine runs
// components, routines and tweens; see Engine::Step().
enum class Phase {
    Input,
    FixedStep,  // in each fixed step, after the components
    Events,
    Animators,
    Canvas,
    Cameras,
};

// The size of a screen and its safe area, which no notch covers. In pixels from the lower left.
struct Screen {
    int width = 1920;
    int height = 1080;
    int safeLeft = 0;
    int safeBottom = 0;
    int safeWidth = width - safeLeft;
    int safeHeight = height - safeBottom;
};

// The engine and all its parts. Only one can exist at a time. Include the header of a part to use it.
class Engine {
    struct Parts;
    std::unique_ptr<Parts> parts;

public:
    Engine();
    // Destroys all objects, which calls their OnDisabled() and OnDestroyed().
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    static Engine& Get();

    // Runs one frame of this length.
    void Step(float seconds);
    // Runs one frame of the main loop after this many real seconds. For the game, at most a third of a second
    // passes, so that a long pause for loading doesn't end every fade.
    void Run(double elapsed);

    // The event of a phase. Exceptions from its handlers are logged.
    Event<>& At(Phase phase) { return phases[static_cast<size_t>(phase)]; }

    // Call these two when the application pauses or resumes, or its focus changes. They notify components.
    void SetPaused(bool value);
    void SetFocused(bool value);
    bool IsPaused() const { return isPaused; }
    bool IsFocused() const { return isFocused; }
    // Asks the main loop to end.
    void Quit() { isQuitting = true; }
    bool IsQuitting() const { return isQuitting; }

    // The size of the picture that the game draws. Display::GetOwn() is that of the device's display.
    const Screen& GetScreen() const { return screen; }
    // Sets Display::GetOwn() and, from it, GetScreen(). Canvases and other listeners adjust immediately.
    void SetScreen(const Screen& value);
    Event<> screenChanged;
    // The size for which all user interfaces are designed, in units of a canvas.
    glm::vec2 referenceSize{1242, 2208};

    // Logs an error that may occur in every frame. While it keeps occurring, it isn't logged again.
    void LogFrameError(std::string_view text);

    // The part of the next fixed step that has already passed, from 0 to 1.
    float GetStepShare() const { return static_cast<float>(unstepped / time.fixedStep); }

    Time time;
    std::string version;  // of the application

    Display& display;
    Layers& layers;
    Graveyard& graveyard;
    ComponentLists& components;
    Scenes& scenes;
    Resources& resources;
    Routines& routines;
    Tweens& tweens;
    Input& input;
    EventSystem& eventSystem;
    CanvasUpdates& canvasUpdates;
    Letters& letters;
    Localization& localization;
    SceneRenderer& renderer;
    Audio& audio;

private:
    void Raise(Phase phase);
    void RunFixedSteps();
    void FreeMemory();

    std::array<Event<>, 6> phases;
    std::map<std::string, int64_t, std::less<>> frameErrors;  // the frame in which each error last occurred
    Screen screen;
    double unstepped = 0;  // scaled time that no fixed step has covered yet
    bool isStepping = false;
    bool isPaused = false;
    bool isFocused = true;
    bool isQuitting = false;
};

}  // namespace engine
