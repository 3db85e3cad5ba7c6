#pragma once

#include <chrono>
#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct SDL_TouchFingerEvent;
struct SDL_Window;
union SDL_Event;

namespace engine {

class GraphicsDevice;

struct WindowEvent {
    enum class Kind {
        Quit,
        Resized,
        Hidden,
        Shown,
        FocusLost,
        FocusGained,
        PointerDown,
        PointerMoved,
        PointerUp,
        Wheel,
        KeyDown,
        KeyUp,
        Text,
        LowMemory,
    };

    Kind kind;
    // A finger, from 0; the left mouse button is finger 0, the right one -1, the middle one -2.
    int pointer = 0;
    glm::vec2 position{0};    // pixels from the lower left; for the wheel, how far it turned
    int key = 0;              // the character, 27 for escape or back, from 256 for the keypad's digits
    bool isRepeated = false;  // the key is only held down
    std::string text = {};
};

// A window to draw in. Without a display it is a picture in memory, and everything else is the same.
class Window {
public:
    // Throws std::runtime_error when nothing can be drawn here.
    Window(const std::string& title, int width, int height, bool isOffscreen = false);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // What the device speaks, as "ru"; nothing where it doesn't tell.
    static std::string GetDeviceLanguage();

    bool IsOffscreen() const { return isOffscreen; }
    glm::ivec2 GetSize() const;  // pixels
    GraphicsDevice& GetDevice() { return *device; }

    // What happened since the last call.
    std::vector<WindowEvent> TakeEvents();
    // Shows what was drawn, so many times a second at most.
    void Present();
    void SetFrameRate(int value) { frameRate = value; }
    // Whether the display stays on while nobody touches it.
    void SetStayingOn(bool value);
    // Whether a text is being written: where there is no other, a keyboard appears on the screen.
    void SetTyping(bool value);

private:
    // None for what nobody asks about.
    std::optional<WindowEvent> Convert(const SDL_Event& event);
    std::optional<WindowEvent> ConvertFinger(const SDL_TouchFingerEvent& event);
    int FindFinger(long long id, bool isDown);
    glm::vec2 MouseToPixels(int x, int y) const;
    glm::vec2 ToPixels(float x, float y) const;

    SDL_Window* window = nullptr;
    void* context = nullptr;
    std::unique_ptr<GraphicsDevice> device;
    std::vector<long long> fingers;  // the system's number of each finger that is down, or -1
    bool isOffscreen = false;
    uint32_t presented = 0;
    bool isTyping = false;
    bool isStayingOn = true;
    int frameRate = 60;
    std::chrono::steady_clock::time_point lastPresent;
};

// Has the system open an address of any kind. Without a display it is told in the log.
void OpenAddress(const std::string& address);
// For other programs, and whatever field it is pasted into.
void CopyText(const std::string& text);

}  // namespace engine
