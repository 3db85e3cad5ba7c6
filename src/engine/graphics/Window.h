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
    int key = 0;              // the character; 27 for escape or back; 256 + n for the keypad's digit n
    bool isRepeated = false;  // sent again because the key is held down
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

    // The language of the device, such as "ru"; empty when it is unknown.
    static std::string GetDeviceLanguage();

    bool IsOffscreen() const { return isOffscreen; }
    glm::ivec2 GetSize() const;  // pixels
    GraphicsDevice& GetDevice() { return *device; }

    // Returns the events since the last call.
    std::vector<WindowEvent> TakeEvents();
    // Shows the frame that was drawn, and waits if SetFrameRate() doesn't allow another one yet.
    void Present();
    void SetFrameRate(int value) { frameRate = value; }
    // Returns the frame rate that a display can show evenly: the lowest that isn't below "wanted". A refresh
    // rate of 0 is unknown.
    static double FindEvenFrameRate(int refreshRate, int wanted);
    // Whether the display stays on while nobody touches it.
    void SetStayingOn(bool value);
    // Whether the player is typing. A device without a keyboard then shows one on the screen.
    void SetTyping(bool value);

private:
    // Returns nullopt for events that the game doesn't use.
    std::optional<WindowEvent> Convert(const SDL_Event& event);
    std::optional<WindowEvent> ConvertFinger(const SDL_TouchFingerEvent& event);
    int FindFinger(long long id, bool isDown);
    glm::vec2 MouseToPixels(int x, int y) const;
    glm::vec2 ToPixels(float x, float y) const;

    SDL_Window* window = nullptr;
    void* context = nullptr;
    std::unique_ptr<GraphicsDevice> device;
    std::vector<long long> fingers;  // the system's id for each pointer number, or -1 while the finger is up
    bool isOffscreen = false;
    uint32_t presented = 0;
    bool isTyping = false;
    bool isStayingOn = true;
    int frameRate = 60;
    std::chrono::steady_clock::time_point lastPresent;
};

// Opens a URL in the system's browser or another app. Without a display, the URL is only logged.
void OpenAddress(const std::string& address);
// Copies a text to the system's clipboard.
void CopyText(const std::string& text);

}  // namespace engine
