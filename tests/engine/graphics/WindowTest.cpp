/*
 * Checks how the window turns SDL events into its own, how it picks a frame rate, and that long
 * drawing doesn't pile up memory. The event tests push made-up SDL events and collect the results
 * with TakeEvents. The window and SDL's queue are shared with other tests, so each of these tests
 * first takes and drops whatever is still waiting.
 */
#include "engine/graphics/Window.h"

#include <SDL2/SDL_clipboard.h>
#include <SDL2/SDL_events.h>
#include <unistd.h>

#include <fstream>

#include "engine/canvas/Image.h"
#include "engine/graphics/TestWindow.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

using Kind = WindowEvent::Kind;

// SDL gives finger positions as fractions of the window, from 0 to 1, measured from the top left
// corner.
void PushFinger(uint32_t type, SDL_FingerID finger, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = finger;
    event.tfinger.x = x;
    event.tfinger.y = y;
    SDL_PushEvent(&event);
}

void PushKey(SDL_Keycode key, uint16_t modifiers = KMOD_NONE) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = key;
    event.key.keysym.mod = modifiers;
    SDL_PushEvent(&event);
}

// Unlike fingers, the mouse is given in whole pixels, also from the top left.
void PushButton(uint8_t button, int x, int y) {
    SDL_Event event{};
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = button;
    event.button.x = x;
    event.button.y = y;
    SDL_PushEvent(&event);
}

TEST(WindowTest, NumbersFingersFromZeroAndFreesTheirNumbers) {
    Window& window = GetTestWindow();
    window.TakeEvents();
    PushFinger(SDL_FINGERDOWN, 700, 0, 0);
    PushFinger(SDL_FINGERDOWN, 900, 0.5f, 0.25f);
    PushFinger(SDL_FINGERUP, 700, 0, 0);
    // Gives no event, which is why eight pushes make seven events. Finger 800 then gets number 0,
    // which finger 700 has freed, while 900 keeps number 1.
    PushFinger(SDL_FINGERMOTION, 700, 0, 0);  // this finger is no longer down
    PushFinger(SDL_FINGERMOTION, 900, 0.5f, 0.5f);
    PushFinger(SDL_FINGERDOWN, 800, 0, 0);
    PushFinger(SDL_FINGERUP, 900, 0, 0);
    PushFinger(SDL_FINGERUP, 800, 0, 0);

    const std::vector<WindowEvent> events = window.TakeEvents();
    const std::pair<Kind, int> expected[] = {
        {Kind::PointerDown, 0}, {Kind::PointerDown, 1}, {Kind::PointerUp, 0}, {Kind::PointerMoved, 1},
        {Kind::PointerDown, 0}, {Kind::PointerUp, 1},   {Kind::PointerUp, 0}};
    ASSERT_EQ(events.size(), std::size(expected));
    for (size_t i = 0; i < events.size(); ++i) {
        EXPECT_EQ(events[i].kind, expected[i].first) << i;
        EXPECT_EQ(events[i].pointer, expected[i].second) << i;
    }
    // The window measures from the bottom: 0.5 * 200 = 100 and (1 - 0.25) * 200 = 150.
    EXPECT_EQ(events[1].position, glm::vec2(100, 150));
}

TEST(WindowTest, PastesAsIfItWereTyped) {
    Window& window = GetTestWindow();
    window.TakeEvents();
    SDL_SetClipboardText("ünder");
    PushKey(SDLK_v);
    PushKey(SDLK_v, KMOD_LCTRL);
    const std::vector<WindowEvent> events = window.TakeEvents();
    // The plain V gives one key event. With Ctrl the key event is followed by the text of the
    // clipboard.
    ASSERT_EQ(events.size(), 3u);
    EXPECT_EQ(events[2].kind, Kind::Text);
    EXPECT_EQ(events[2].text, "ünder");
}

TEST(WindowTest, PastesWithTheRussianLayout) {
    Window& window = GetTestWindow();
    window.TakeEvents();
    SDL_SetClipboardText("ünder");
    SDL_Event key{}, letter{};
    key.type = SDL_KEYDOWN;
    // The key has the place of V but yields another letter, so the shortcut must be recognized by
    // the scancode. The letter's own text event is swallowed, or it would be typed along with the
    // pasted text.
    key.key.keysym = {.scancode = SDL_SCANCODE_V, .sym = U'м', .mod = KMOD_LCTRL, .unused = 0};
    letter.type = SDL_TEXTINPUT;
    SDL_strlcpy(letter.text.text, "м", sizeof letter.text.text);
    SDL_PushEvent(&key);
    SDL_PushEvent(&letter);
    const std::vector<WindowEvent> events = window.TakeEvents();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[1].text, "ünder");
}

TEST(WindowTest, ShowsFramesEvenlyOnEachDisplay) {
    // The display's rate is divided by a whole number so that each frame stays equally long: 144 /
    // 2 = 72 for a wanted 60, as 144 / 3 = 48 would be too slow. 119 / 2 = 59.5 is near enough.
    // For the displays of 0 and 50 the wanted rate is returned as it is.
    const struct {
        int display, wanted;
        double rate;
    } cases[] = {{60, 60, 60}, {59, 60, 59}, {90, 60, 90},  {120, 60, 60}, {119, 60, 59.5}, {144, 60, 72},
                 {60, 30, 30}, {90, 30, 30}, {144, 30, 36}, {0, 60, 60},   {50, 60, 60}};
    for (const auto& [display, wanted, rate] : cases)
        EXPECT_EQ(Window::FindEvenFrameRate(display, wanted), rate) << display << " " << wanted;
}

TEST(WindowTest, TellsMouseButtonsAndKeysApart) {
    Window& window = GetTestWindow();
    window.TakeEvents();
    PushButton(SDL_BUTTON_LEFT, 10, 0);
    PushButton(SDL_BUTTON_RIGHT, 10, 0);
    for (const SDL_Keycode key : {SDLK_ESCAPE, SDLK_AC_BACK, SDLK_1, SDLK_KP_0, SDLK_KP_1, SDLK_KP_8})
        PushKey(key);

    const std::vector<WindowEvent> events = window.TakeEvents();
    ASSERT_EQ(events.size(), 8u);
    EXPECT_EQ(events[0].pointer, 0);
    // The middle of the clicked pixel, with the height counted from the bottom: 10 + 0.5 and 200 -
    // 0 - 0.5.
    EXPECT_EQ(events[0].position, glm::vec2(10.5f, 199.5f));
    EXPECT_EQ(events[1].pointer, -1);
    // Escape and the back key share 27, the digit 1 keeps its character code 49, and the keypad's
    // digits count up from 256, so that they differ from the digits above the letters.
    const int keys[] = {27, 27, 49, 256, 257, 264};
    for (size_t i = 0; i < std::size(keys); ++i) EXPECT_EQ(events[i + 2].key, keys[i]);
}

// The second number in statm counts the resident pages of the process, hence the multiplication by
// the page size. This needs Linux.
int64_t GetMemory() {
    int64_t all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * sysconf(_SC_PAGESIZE);
}

TEST(WindowTest, KeepsNoPicturesThatNobodyReads) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "The sanitizer delays the release of freed memory";
#endif
    DrawnEngine drawn({200, 200});
    auto& canvas = SceneObject::Create("Canvas");
    canvas.AddComponent<Canvas>();
    for (int i = 0; i < 1000; ++i)
        SceneObject::Create("Image", &canvas).AddComponent<Image>().GetRect().SetSizeDelta({4, 4});
    auto& moving = SceneObject::Create("Moving", &canvas).AddComponent<Image>();
    int64_t before = 0;
    for (int frame = 0; frame < 150; ++frame) {
        // The first 50 frames let caches and buffers reach their usual size. The 100 frames after
        // them may add less than 16 MB.
        if (frame == 50) before = GetMemory();
        moving.GetRect().SetAnchoredPosition({static_cast<float>(frame), 0});
        // Steps the engine directly, because Draw would read the picture back, and this test is
        // about frames that nobody reads.
        drawn.engine.Step(0.02f);
        GetTestWindow().Present();
    }
    EXPECT_LT(GetMemory() - before, 16 << 20);
}

}  // namespace
}  // namespace engine
