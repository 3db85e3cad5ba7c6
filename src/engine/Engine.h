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

// The parts of a frame at which other systems are called, in this order. Between them the engine itself runs
// starts, updates, routines, tweens, late updates and destructions; see Engine::Step.
enum class Phase {
    Input,
    FixedStep,  // for each fixed step, after the components
    Events,
    Animators,
    Canvas,
    Cameras,
};

// In pixels. The safe area is what no notch or rounded corner hides, from the lower left.
struct Screen {
    int width = 1920;
    int height = 1080;
    int safeLeft = 0;
    int safeBottom = 0;
    int safeWidth = width - safeLeft;
    int safeHeight = height - safeBottom;
};

// Everything that runs. There is one at a time; it needs no window. Whoever uses a part includes its header.
class Engine {
    struct Parts;
    std::unique_ptr<Parts> parts;

public:
    Engine();
    // Ends everything, running the disabled and destroyed hooks.
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    static Engine& Get();

    // Runs one frame that lasts so many seconds.
    void Step(float seconds);
    // Runs one frame of the main loop after so much real time; the game sees at
    // most a third of a second of it.
    void Run(double elapsed);

    // Handlers run in order of subscription; what they throw is logged.
    Event<>& At(Phase phase) { return phases[static_cast<size_t>(phase)]; }

    // The application was put aside or came back; components are told when it changes.
    void SetPaused(bool value);
    void SetFocused(bool value);
    bool IsPaused() const { return isPaused; }
    bool IsFocused() const { return isFocused; }
    // Asks the main loop to end.
    void Quit() { isQuitting = true; }
    bool IsQuitting() const { return isQuitting; }

    // What is drawn; Display tells what the device has.
    const Screen& GetScreen() const { return screen; }
    // The device's own. Canvases and whoever else listens follow inside the call.
    void SetScreen(const Screen& value);
    Event<> screenChanged;
    // What every interface is made for, in its own units.
    glm::vec2 referenceSize{1242, 2208};

    // For errors that may come back every frame: one is logged again only after it has stayed away for a
    // while.
    void LogFrameError(std::string_view text);

    // How much of the next fixed step has passed already.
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
    std::map<std::string, int64_t, std::less<>> frameErrors;  // and the frame in which each came last
    Screen screen;
    double unstepped = 0;  // scaled time that no fixed step has covered yet
    bool isStepping = false;
    bool isPaused = false;
    bool isFocused = true;
    bool isQuitting = false;
};

}  // namespace engine
