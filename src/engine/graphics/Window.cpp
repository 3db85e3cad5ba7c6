/*
 * Opens an SDL window with an OpenGL ES 3.0 context, shows finished frames at an even pace and
 * translates SDL's events into the engine's own. The constructor starts video, then the window,
 * the context and the graphics device, and the destructor undoes this in reverse. TakeEvents()
 * drains SDL's queue through Convert(), which turns positions into pixels counted from the lower
 * left and gives each finger a small number. Without a display, the window falls back to the
 * offscreen driver, which changes how Present() paces frames.
 */
#include "engine/graphics/Window.h"

#define SDL_MAIN_HANDLED
#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <string_view>
#include <thread>
#include <utility>

#include "engine/core/Log.h"
#include "engine/graphics/Gl.h"
#include "engine/graphics/GraphicsDevice.h"

namespace engine {

namespace {

// Marks a free place in the list of fingers.
constexpr long long noFinger = -1;

// Call this directly after the SDL function that failed, because another SDL call may replace the
// error message.
[[noreturn]] void Fail(const std::string& what) { throw std::runtime_error(what + ": " + SDL_GetError()); }

void StartVideo(bool isOffscreen) {
    // Needed before SDL starts, because SDL_MAIN_HANDLED leaves the program's main function to us.
    SDL_SetMainReady();
    // Otherwise each touch would also arrive as mouse events.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
#if defined(__linux__) && !defined(__ANDROID__)
    // Without XDG_RUNTIME_DIR, Wayland can't start, and prints an error.
    if (!std::getenv("XDG_RUNTIME_DIR")) SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,KMSDRM,offscreen");
#endif
    // Comes after the list for Linux in order to replace it.
    if (isOffscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) return;
    // The first attempt may have failed for lack of a display, so offscreen drawing is tried
    // before giving up.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("Can't draw without a display");
}

// Whether a key is pressed with Ctrl. AltGr may count as Ctrl and Alt, but types letters.
bool IsShortcut(const SDL_Keysym& key) {
    return (key.mod & (KMOD_CTRL | KMOD_GUI)) != 0 && (key.mod & KMOD_ALT) == 0;
}

// Finds the key by its place in layouts without Latin letters, such as the Russian one.
bool IsV(const SDL_Keysym& key) {
    return key.sym == SDLK_v || (key.sym > 127 && key.scancode == SDL_SCANCODE_V);
}

std::string ReadClipboard() {
    // SDL allocates the text, and the caller has to free it with SDL_free().
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

// Keypad digits become 256 to 265, so keypad 5 gives 257 + 4 = 261. The back button of a phone
// acts as Escape, which is 27. Other keys keep SDL's number.
int ToKey(SDL_Keycode key) {
    // SDL numbers the keypad's 0 after its 9.
    if (key >= SDLK_KP_1 && key <= SDLK_KP_9) return 257 + (key - SDLK_KP_1);
    if (key == SDLK_KP_0) return 256;
    return key == SDLK_AC_BACK ? 27 : key;
}

// Mouse buttons count down from 0 while fingers count up from 0, so the left button and the first
// finger are the same pointer, and the other buttons never collide with a finger.
std::optional<int> ToPointer(int button) {
    switch (button) {
        case SDL_BUTTON_LEFT:
            return 0;
        case SDL_BUTTON_RIGHT:
            return -1;
        case SDL_BUTTON_MIDDLE:
            return -2;
        default:
            return std::nullopt;
    }
}

std::optional<WindowEvent::Kind> ToKind(const SDL_WindowEvent& event) {
    using Kind = WindowEvent::Kind;
    switch (event.event) {
        // SDL sends this for each change of size, also for one made by the program itself.
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            return Kind::Resized;
        case SDL_WINDOWEVENT_HIDDEN:
        case SDL_WINDOWEVENT_MINIMIZED:
            return Kind::Hidden;
        case SDL_WINDOWEVENT_SHOWN:
        case SDL_WINDOWEVENT_RESTORED:
            return Kind::Shown;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            return Kind::FocusLost;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            return Kind::FocusGained;
        default:
            return std::nullopt;
    }
}

}  // namespace

std::string Window::GetDeviceLanguage() {
    // SDL returns the locales in order of preference, in one allocation, so the first entry is
    // enough. The result is empty when the system names none.
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    return locales && locales->language ? locales->language : "";
}

Window::Window(const std::string& title, int width, int height, bool wantsOffscreen) {
    StartVideo(wantsOffscreen);
    // Asks SDL for the driver in use, because StartVideo() may have fallen back to offscreen
    // although a display was wanted.
    isOffscreen = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    // These attributes only affect windows and contexts that are created afterwards.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    const uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    // The destructor doesn't run when a constructor throws, so whatever exists by then is released
    // here. StartVideo() stays outside, because there is nothing to release when it fails.
    try {
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                                  height, flags);
        if (!window) Fail("Can't open a window");
        context = SDL_GL_CreateContext(window);
        if (!context) Fail("Can't start OpenGL ES 3.0");
        if (!isOffscreen) SDL_GL_SetSwapInterval(1);
        // The device needs the size in pixels, which can be larger than the requested width and
        // height on a dense display.
        const glm::ivec2 size = GetSize();
        device = std::make_unique<GraphicsDevice>(LoadGl(SDL_GL_GetProcAddress), size.x, size.y);
        device->waitsForTextures = isOffscreen;
    } catch (...) {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw;
    }
}

Window::~Window() {
    // The device works through the context, so it has to go while the context still exists.
    device.reset();
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

glm::ivec2 Window::GetSize() const {
    glm::ivec2 size(0);
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    return size;
}

// Finds the rate nearest to an even division of the refresh rate that the display can keep. At 144
// Hz with 60 wanted, 145 / 60 gives 2 refreshes per frame, so 72 frames a second. At 59 Hz it
// gives 1 and thus 59. An unknown rate of 0, or a display slower than wanted, returns the wanted
// rate, which must not be 0.
double Window::FindEvenFrameRate(int refreshRate, int wanted) {
    // Displays may report 59 or 119 Hz, because their rate is rounded down.
    const int refreshes = (refreshRate + 1) / wanted;
    return refreshes > 0 ? static_cast<double>(refreshRate) / refreshes : wanted;
}

void Window::Present() {
    if (isOffscreen) {
        SDL_GL_SwapWindow(window);
        // Offscreen frames don't wait for a display, so the driver would queue more and more of them.
        constexpr int mostWaiting = 16;
        // Every sixteenth frame waits until the driver has caught up, which limits the queue.
        if (++presented % mostWaiting == 0) device->Finish();
        return;
    }
    using namespace std::chrono;
    // Wakes up a little early, because SDL_GL_SwapWindow() waits for the display's next refresh.
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode);
    // At 60 frames a second this is 14.6 of 16.7 milliseconds. If SDL can't tell the mode, its
    // rate stays 0 and the wanted frame rate is used.
    const auto shortest = duration<double>(0.875 / FindEvenFrameRate(mode.refresh_rate, frameRate));
    std::this_thread::sleep_until(lastPresent + duration_cast<steady_clock::duration>(shortest));
    // Incomplete frames aren't shown: the previous one stays.
    if (device->GetStatistics().isWhole) SDL_GL_SwapWindow(window);
    // Taken after the swap, so the next sleep is counted from the time when this frame was handed
    // over.
    lastPresent = steady_clock::now();
}

void Window::SetStayingOn(bool value) {
    // SDL is only called when the value changes.
    if (std::exchange(isStayingOn, value) == value) return;
    if (value)
        SDL_DisableScreenSaver();
    else
        SDL_EnableScreenSaver();
}

// Takes fractions of the window with y running down, and returns pixels with y running up. In a
// window of 800 by 600, (0.25, 0.25) becomes (200, 450).
glm::vec2 Window::ToPixels(float x, float y) const {
    const glm::vec2 size(GetSize());
    return {x * size.x, (1 - y) * size.y};
}

// Returns the finger's place in the list, or -1 for an unknown finger that isn't just touching
// down. Places are reused but never removed, so the other fingers keep their numbers: if fingers 0
// and 1 are down and 0 is lifted, the next touch becomes 0 and the other one stays 1.
int Window::FindFinger(long long id, bool isDown) {
    auto place = std::ranges::find(fingers, id);
    if (place == fingers.end() && isDown) {
        place = std::ranges::find(fingers, noFinger);
        if (place == fingers.end()) place = fingers.insert(place, id);
        *place = id;
    }
    return place == fingers.end() ? -1 : static_cast<int>(place - fingers.begin());
}

glm::vec2 Window::MouseToPixels(int x, int y) const {
    // Mouse positions come in the window's own units, which may be larger than pixels.
    glm::ivec2 units(1);
    SDL_GetWindowSize(window, &units.x, &units.y);
    // The half aims at the middle of a unit. With 100 units on 200 pixels, x = 0 gives 0.5 / 100 *
    // 200 = 1, the middle of the two pixels that the unit covers.
    return ToPixels((static_cast<float>(x) + 0.5f) / static_cast<float>(units.x),
                    (static_cast<float>(y) + 0.5f) / static_cast<float>(units.y));
}

std::optional<WindowEvent> Window::ConvertFinger(const SDL_TouchFingerEvent& event) {
    const int finger = FindFinger(event.fingerId, event.type == SDL_FINGERDOWN);
    // A movement or release whose start wasn't seen is ignored.
    if (finger < 0) return std::nullopt;
    // Frees the place for the next touch; this event still carries the old number.
    if (event.type == SDL_FINGERUP) fingers[static_cast<size_t>(finger)] = noFinger;
    const auto kind = event.type == SDL_FINGERDOWN ? WindowEvent::Kind::PointerDown
                      : event.type == SDL_FINGERUP ? WindowEvent::Kind::PointerUp
                                                   : WindowEvent::Kind::PointerMoved;
    return WindowEvent{.kind = kind, .pointer = finger, .position = ToPixels(event.x, event.y)};
}

std::optional<WindowEvent> Window::Convert(const SDL_Event& event) {
    using Kind = WindowEvent::Kind;
    switch (event.type) {
        case SDL_QUIT:
            return WindowEvent{Kind::Quit};
        case SDL_WINDOWEVENT: {
            const auto kind = ToKind(event.window);
            // The device learns the new size before the caller sees the event. The size is asked
            // for again, because the one in SDL's event is in window units instead of pixels.
            if (kind == Kind::Resized) device->SetScreenSize(GetSize().x, GetSize().y);
            return kind ? std::optional(WindowEvent{*kind}) : std::nullopt;
        }
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            const auto pointer = ToPointer(event.button.button);
            if (!pointer) return std::nullopt;
            return WindowEvent{
                .kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp,
                .pointer = *pointer,
                .position = MouseToPixels(event.button.x, event.button.y)};
        }
        case SDL_MOUSEMOTION:
            return WindowEvent{.kind = Kind::PointerMoved,
                               .position = MouseToPixels(event.motion.x, event.motion.y)};
        case SDL_MOUSEWHEEL:
            // Here the position holds the distance scrolled, not a place in the window.
            return WindowEvent{.kind = Kind::Wheel, .position = {event.wheel.preciseX, event.wheel.preciseY}};
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return ConvertFinger(event.tfinger);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return WindowEvent{.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp,
                               .key = ToKey(event.key.keysym.sym),
                               .isRepeated = event.key.repeat != 0};
        case SDL_TEXTINPUT:
            return WindowEvent{.kind = Kind::Text, .text = event.text.text};
        case SDL_APP_LOWMEMORY:
            return WindowEvent{Kind::LowMemory};
        default:
            return std::nullopt;
    }
}

// Empties SDL's queue and keeps the order of events. SDL wants this on the thread that started
// video.
std::vector<WindowEvent> Window::TakeEvents() {
    std::vector<WindowEvent> events;
    bool isShortcut = false;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        // X11 also reports a shortcut's letter as text if it isn't Latin.
        if (event.type == SDL_TEXTINPUT && isShortcut) continue;
        if (auto converted = Convert(event)) events.push_back(std::move(*converted));
        // Only a pressed key decides whether the following text belongs to a shortcut; a released
        // key leaves that as it is.
        if (event.type != SDL_KEYDOWN) continue;
        isShortcut = IsShortcut(event.key.keysym);
        // Pasting arrives as ordinary text, right after the KeyDown of the V, so receivers need no
        // clipboard code of their own.
        if (isShortcut && IsV(event.key.keysym))
            events.push_back({.kind = WindowEvent::Kind::Text, .text = ReadClipboard()});
    }
    return events;
}

void Window::SetTyping(bool value) {
    // Text events come only while typing is on, and SDL is told only about changes.
    if (std::exchange(isTyping, value) == value) return;
    if (value)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

void CopyText(const std::string& text) {
    // The clipboard belongs to the video system, so this is checked first for programs that have
    // no window. A failure is only logged.
    if (SDL_WasInit(SDL_INIT_VIDEO) == 0 || SDL_SetClipboardText(text.c_str()) != 0)
        LogInfo("There is no clipboard to copy to");
}

void OpenAddress(const std::string& address) {
    // This is null while video isn't started. In that case, and offscreen, the address is only
    // logged, so that no browser opens during a run without a display.
    const char* const driver = SDL_GetCurrentVideoDriver();
    if (!driver || std::string_view(driver) == "offscreen")
        LogInfo("Opens " + address);
    else if (SDL_OpenURL(address.c_str()) != 0)
        LogWarning("Can't open " + address + ": " + SDL_GetError());
}

}  // namespace engine
