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

// The points of a frame at which the handlers of At() are called, in this order. Between them the engine
// itself runs starts, updates, routines, tweens, late updates and destructions; see Engine::Step.
enum class Phase {
    Input,
    FixedStep,  // in each fixed step, after the components
    Events,
    Animators,
    Canvas,
    Cameras,
};

// The drawn picture, in pixels. The safe area, from the lower left, is the part that no notch covers.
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
    // Destroys all objects, which runs their disabled and destroyed hooks.
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    static Engine& Get();

    // Runs one frame of this length.
    void Step(float seconds);
    // Runs one frame of the main loop after this much real time. The game sees at most a third of a second of
    // it, so that a long pause for loading doesn't end every fade.
    void Run(double elapsed);

    // The event of a phase. Exceptions from its handlers are logged.
    Event<>& At(Phase phase) { return phases[static_cast<size_t>(phase)]; }

    // These two notify components when the application is paused or resumed, or its focus changes.
    void SetPaused(bool value);
    void SetFocused(bool value);
    bool IsPaused() const { return isPaused; }
    bool IsFocused() const { return isFocused; }
    // Asks the main loop to end.
    void Quit() { isQuitting = true; }
    bool IsQuitting() const { return isQuitting; }

    // The screen that the game draws. Display::GetOwn() is that of the device.
    const Screen& GetScreen() const { return screen; }
    // Sets the size of the device's display. Canvases and other listeners adjust inside the call.
    void SetScreen(const Screen& value);
    Event<> screenChanged;
    // The size for which all user interfaces are designed, in units of a canvas.
    glm::vec2 referenceSize{1242, 2208};

    // Logs an error that may occur in every frame, and again only if it hasn't occurred for a while.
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
    std::map<std::string, int64_t, std::less<>> frameErrors;  // with the last frame in which each occurred
    Screen screen;
    double unstepped = 0;  // scaled time that no fixed step has covered yet
    bool isStepping = false;
    bool isPaused = false;
    bool isFocused = true;
    bool isQuitting = false;
};

}  // namespace engine
