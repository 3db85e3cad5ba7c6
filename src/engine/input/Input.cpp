/*
 * Builds the input of a frame from queued window events. TakeWindowEvents() handles application
 * events at once and queues the others with Input::Add(). Advance() clears what lasts a single
 * frame and runs the queue through Take(), where a false result puts the event back for the next
 * frame. This way a pointer's press, movement and release never share a frame, while several moves
 * are merged into one.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <utility>

#include "engine/Display.h"
#include "engine/input/EventSystem.h"

namespace engine {

namespace {

using Kind = WindowEvent::Kind;

bool IsPointer(Kind kind) {
    return kind == Kind::PointerDown || kind == Kind::PointerMoved || kind == Kind::PointerUp;
}

// Moves within a frame add up. From x = 10 to 15 and then 40, "first" is 15, "delta" is 30 and
// "position" is 40.
void MoveTo(Touch& touch, const glm::vec2& position) {
    if (touch.phase != TouchPhase::Moved) touch.first = position;
    touch.delta += position - touch.position;
    touch.position = position;
    touch.phase = TouchPhase::Moved;
}

void BeginFrame(std::vector<Touch>& touches) {
    // Ended touches are dropped only here, so readers see them for one frame.
    std::erase_if(touches, [](const Touch& touch) { return touch.phase == TouchPhase::Ended; });
    for (Touch& touch : touches) {
        touch.delta = {0, 0};
        touch.phase = TouchPhase::Resting;
    }
}

// Returns the factors by which pixels of the display are converted to those of the game.
glm::vec2 GetDrawnShare() {
    const Screen& drawn = Engine::Get().GetScreen();
    const Screen& own = Engine::Get().display.GetOwn();
    return glm::vec2(drawn.width, drawn.height) / glm::vec2(own.width, own.height);
}

}  // namespace

void Input::Advance() {
    BeginFrame(touches);
    BeginFrame(buttons);
    pressedKeys.clear();
    typed.clear();
    scroll = {0, 0};

    std::vector<WindowEvent> later;
    std::set<int> held;  // pointers with an event that waits for the next frame
    for (WindowEvent& event : std::exchange(waiting, {})) {
        const bool isPointer = IsPointer(event.kind);
        // Once an event of a pointer waits, its later ones wait too, or they would overtake it.
        // Keys and other pointers go on.
        if ((isPointer && held.contains(event.pointer)) || !Take(event)) {
            if (isPointer) held.insert(event.pointer);
            later.push_back(std::move(event));
        }
    }
    waiting = std::move(later);

    // The window reports mouse movements only for the left button, so the other buttons are moved here.
    for (Touch& button : buttons)
        if (button.phase == TouchPhase::Resting && button.position != position) MoveTo(button, position);
}

bool Input::Take(const WindowEvent& event) {
    if (IsPointer(event.kind)) return TakePointer(event);
    if (event.kind == Kind::Wheel) scroll += event.position;
    // A repeated key counts as typed but not as pressed again.
    if (event.kind == Kind::KeyDown && !event.isRepeated) pressedKeys.insert(event.key);
    if (event.kind == Kind::KeyDown || event.kind == Kind::Text) typed.push_back(event);
    return true;
}

bool Input::TakePointer(const WindowEvent& event) {
    auto& list = event.pointer < 0 ? buttons : touches;
    const auto touch = std::ranges::find(list, event.pointer, &Touch::finger);
    const bool isDown = touch != list.end();
    if (event.kind == Kind::PointerDown) {
        // A press while the finger is down is dropped. After a release in the same frame it waits,
        // so that a quick double tap remains two touches.
        if (isDown) return touch->phase != TouchPhase::Ended;
        list.push_back({event.pointer, event.position});
    } else if (isDown && touch->phase != TouchPhase::Ended) {
        // The press has to be seen for a frame before the finger moves or lifts.
        if (touch->phase == TouchPhase::Began) return false;
        if (event.kind == Kind::PointerUp) return TakeRelease(*touch, event);
        MoveTo(*touch, event.position);
    }
    // Also reached by mouse movements without a button. Fingers from 1 up don't change the
    // position.
    if (event.pointer <= 0) position = event.position;
    return true;
}

// A release at a new place first becomes a move and waits. In the next frame the touch rests at
// that place, and the same event ends it.
bool Input::TakeRelease(Touch& touch, const WindowEvent& event) {
    if (touch.position != event.position) MoveTo(touch, event.position);
    if (touch.phase == TouchPhase::Moved) return false;
    touch.phase = TouchPhase::Ended;
    return true;
}

void TakeWindowEvents(Window& window) {
    Engine& engine = Engine::Get();
    const Screen& own = engine.display.GetOwn();
    for (WindowEvent& event : window.TakeEvents()) {
        switch (event.kind) {
            case Kind::Quit:
                // Lets components save, as they do whenever the application is paused.
                engine.SetPaused(true);
                engine.Quit();
                break;
            case Kind::Hidden:
            case Kind::Shown:
                engine.SetPaused(event.kind == Kind::Hidden);
                break;
            case Kind::FocusLost:
            case Kind::FocusGained:
                engine.SetFocused(event.kind == Kind::FocusGained);
                break;
            case Kind::LowMemory:
                engine.display.memoryIsLow();
                break;
            // The size is compared after the loop on every call, so the event itself needs no
            // work.
            case Kind::Resized:
                break;
            default:
                // If the game draws 960 pixels across a display of 1920, x = 800 becomes 400. The
                // wheel's turn is not a place and stays unscaled.
                if (IsPointer(event.kind)) event.position *= GetDrawnShare();
                engine.input.Add(std::move(event));
        }
    }
    window.SetTyping(engine.eventSystem.GetSelected() != nullptr);
    window.SetFrameRate(engine.display.frameRate);
    window.SetStayingOn(engine.display.staysOn);
    const glm::ivec2 size = window.GetSize();
    if (size != glm::ivec2(own.width, own.height)) engine.SetScreen({size.x, size.y});
}

}  // namespace engine
