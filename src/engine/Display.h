#pragma once

#include <glm/vec2.hpp>

#include "engine/Engine.h"

namespace engine {

// The device's display and its settings, which TakeWindowEvents() passes to the window.
class Display {
public:
    // The display at its native resolution. Engine::GetScreen() is the picture that the game draws.
    const Screen& GetOwn() const { return own; }

    // Sets the resolution of frames, which are then stretched to the display. The default is the native one.
    void SetResolution(const glm::ivec2& value);

    int frameRate = 60;
    // Keeps the display from turning off while nobody touches it.
    bool staysOn = true;

    // The height of the on-screen keyboard, or 0 while it is closed. GetKeyboard() returns pixels of the
    // drawn frame, SetKeyboard() takes pixels of the display.
    float GetKeyboard() const;
    void SetKeyboard(float height);
    Event<> keyboardChanged;

    // Raised when the device is short of memory, so that caches can be emptied.
    Event<> memoryIsLow;

private:
    friend class Engine;

    // The size and safe area of the frames that are drawn; see SetResolution().
    Screen GetDrawn() const;

    Screen own;
    float keyboard = 0;
    glm::ivec2 resolution{0};
};

}  // namespace engine
