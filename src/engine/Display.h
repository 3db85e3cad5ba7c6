#pragma once

#include <glm/vec2.hpp>

#include "engine/Engine.h"

namespace engine {

// What the game wants of the device that shows it. The window follows with its next events.
class Display {
public:
    // All of it, as the device has it. Engine::GetScreen() is what the game draws.
    const Screen& GetOwn() const { return own; }

    // Frames are drawn in so many pixels, and stretched; in the display's own until somebody says so.
    void SetResolution(const glm::ivec2& value);

    int frameRate = 60;
    // Doesn't go dark while nobody touches it.
    bool staysOn = true;

    // How many pixels of the game a keyboard on the screen covers from below; 0 when there is none. It is
    // told in the display's own pixels.
    float GetKeyboard() const;
    void SetKeyboard(float height);
    Event<> keyboardChanged;

    // The device needs memory: who keeps things for later lets them go.
    Event<> memoryIsLow;

private:
    friend class Engine;

    // The own screen in the resolution that was asked for.
    Screen GetDrawn() const;

    Screen own;
    float keyboard = 0;
    glm::ivec2 resolution{0};
};

}  // namespace engine
