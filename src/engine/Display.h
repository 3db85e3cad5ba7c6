#pragma once

#include <glm/vec2.hpp>

#include "engine/Engine.h"

namespace engine {

// The display of the device. TakeWindowEvents() applies these settings to the window.
class Display {
public:
    // The display in its own pixels. Engine::GetScreen() is the picture that the game draws.
    const Screen& GetOwn() const { return own; }

    // Draws frames with this many pixels and stretches them. The default is the display's own resolution.
    void SetResolution(const glm::ivec2& value);

    int frameRate = 60;
    // Keeps the display from turning off while nobody touches it.
    bool staysOn = true;

    // The height of the on-screen keyboard in pixels of the game, or 0 when it is closed. SetKeyboard() takes
    // pixels of the display.
    float GetKeyboard() const;
    void SetKeyboard(float height);
    Event<> keyboardChanged;

    // Raised when the device is short of memory, so that caches can be emptied.
    Event<> memoryIsLow;

private:
    friend class Engine;

    // The display, scaled to the resolution that was set.
    Screen GetDrawn() const;

    Screen own;
    float keyboard = 0;
    glm::ivec2 resolution{0};
};

}  // namespace engine
