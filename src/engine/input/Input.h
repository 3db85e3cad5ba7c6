#pragma once

#include <set>
#include <vector>

#include "engine/graphics/Window.h"

namespace engine {

enum class TouchPhase { Began, Moved, Resting, Ended };

// A finger on the screen, as it is in this frame. It stays for the frame in which it was lifted.
struct Touch {
    int finger = 0;
    glm::vec2 position{0};  // pixels from the lower left
    glm::vec2 delta{0};     // since the last frame
    glm::vec2 first{0};     // where its first move of this frame has led
    TouchPhase phase = TouchPhase::Began;
};

// What the player's hands do, frame by frame. It comes from a window, a script or a test alike.
class Input {
public:
    // Counts from the next frame on.
    void Add(WindowEvent event) { waiting.push_back(std::move(event)); }

    // Takes what came since the last frame. A finger begins, moves or ends in a frame, never two of these:
    // the rest waits, so that nobody misses a short tap or the last piece of a swipe.
    void Advance();

    // The left mouse button is finger 0.
    const std::vector<Touch>& GetTouches() const { return touches; }
    // The other mouse buttons that are down, by their numbers: -1 is the right one, -2 the middle one.
    const std::vector<Touch>& GetButtons() const { return buttons; }
    // Where the mouse is, or the first finger was last.
    const glm::vec2& GetPosition() const { return position; }
    // How far the wheel turned in this frame.
    const glm::vec2& GetScroll() const { return scroll; }
    // Whether the key went down in this frame; see WindowEvent::key.
    bool IsPressed(int key) const { return pressedKeys.contains(key); }
    // The keys and texts of this frame in their order, also of keys that are held down.
    const std::vector<WindowEvent>& GetTyped() const { return typed; }

private:
    // False when the event has to wait for the next frame.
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

// Hands over what happened to a window: its size, whether it is seen, its end, and the player's input.
void TakeWindowEvents(Window& window);

}  // namespace engine
