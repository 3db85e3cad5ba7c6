/*
 * Derives the frame to draw from the native display and the chosen resolution. A new resolution
 * passes the unchanged native screen to Engine::SetScreen(), which calls GetDrawn() and tells its
 * listeners.
 */
#include "engine/Display.h"

#include <cmath>
#include <cstdlib>
#include <utility>

namespace engine {

void Display::SetResolution(const glm::ivec2& value) {
    // The new value is stored before the comparison, so GetDrawn() already sees it during
    // SetScreen().
    if (std::exchange(resolution, value) == value) return;
    Engine::Get().SetScreen(own);
}

float Display::GetKeyboard() const {
    // With a display 2400 pixels high and frames of 1200, a keyboard of 800 becomes 400.
    return own.height > 0 ? keyboard * static_cast<float>(GetDrawn().height) / static_cast<float>(own.height)
                          : 0;
}

void Display::SetKeyboard(float height) {
    if (std::exchange(keyboard, height) != height) keyboardChanged();
}

Screen Display::GetDrawn() const {
    // One pixel of difference to the display is ignored, because scaling would blur the picture.
    const bool isOwn = std::abs(resolution.x - own.width) <= 1 && std::abs(resolution.y - own.height) <= 1;
    if (isOwn || resolution.x <= 0 || resolution.y <= 0) return own;
    const auto scale = [](int part, int to, int from) {
        return static_cast<int>(std::lround(static_cast<double>(part) * to / from));
    };
    return {.width = resolution.x,
            .height = resolution.y,
            .safeLeft = scale(own.safeLeft, resolution.x, own.width),
            .safeBottom = scale(own.safeBottom, resolution.y, own.height),
            .safeWidth = scale(own.safeWidth, resolution.x, own.width),
            .safeHeight = scale(own.safeHeight, resolution.y, own.height)};
}

}  // namespace engine
