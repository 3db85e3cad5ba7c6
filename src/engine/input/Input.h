#pragma once

#include <set>
#include <vector>

#include "engine/graphics/Window.h"

namespace engine {

enum class TouchPhase { Began, Moved, Resting, Ended };

// The state of a finger in this frame. A lifted finger stays in the list until the next frame.
struct Touch {
    int finger = 0;
    glm::vec2 position{0};  // pixels from the lower left
    glm::vec2 delta{0};     // since the last frame
    glm::vec2 first{0};     // position after the first move in this frame, where a drag begins
    TouchPhase phase = TouchPhase::Began;
};

// The player's input in each frame. The events come from a window, a script or a test.
class Input {
public:
    // Queues an event for the next frame.
    void Add(WindowEvent event) { waiting.push_back(std::move(event)); }

    // Handles the events since the last frame. An event that would change a finger's TouchPhase a second time
    // waits for the next frame. Otherwise a short tap or the end of a swipe would be missed.
    void Advance();

    // The fingers on the screen. The left mouse button counts as finger 0.
    const std::vector<Touch>& GetTouches() const { return touches; }
    // The other mouse buttons that are down, by their numbers: -1 is the right one, -2 the middle one.
    const std::vector<Touch>& GetButtons() const { return buttons; }
    // The position of the mouse, or the last position of the first finger.
    const glm::vec2& GetPosition() const { return position; }
    // How far the wheel turned in this frame.
    const glm::vec2& GetScroll() const { return scroll; }
    // Whether the key went down in this frame; see WindowEvent::key.
    bool IsPressed(int key) const { return pressedKeys.contains(key); }
    // The keys and texts typed in this frame, in order. A key that is held down is repeated.
    const std::vector<WindowEvent>& GetTyped() const { return typed; }

private:
    // Handles an event. Returns false if it has to wait for the next frame.
    bool Take(const WindowEvent& event);
    bool TakePointer(const WindowEvent& event);
    bool TakeRelease(Touch& touch, const WindowEvent& event);

    std::vector<WindowEvent> waiting;
    std::vector<Touch> touches;
    std::vector<Touch> buttons;
    std::set<int> pressedKeys;
    std::vector<WindowEvent> typed;
    glm::vec2 position{0};
    glm::vec2 scroll{0};
};

// Passes the events of a window to the engine, and the settings of the display to the window.
void TakeWindowEvents(Window& window);

}  // namespace engine
