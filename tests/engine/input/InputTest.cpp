/*
 * Turns pointer, key and window events into the state of a frame and checks it. The first tests
 * queue events with Add and read the result after Advance. The others push SDL events, let
 * TakeWindowEvents bring them to the engine, and call Step before they read touches. SDL's queue
 * belongs to the whole process, so these tests empty it before they push.
 */
#include "engine/input/Input.h"

#include <SDL2/SDL_events.h>
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/Display.h"
#include "engine/graphics/TestWindow.h"

namespace engine {
namespace {

using Kind = WindowEvent::Kind;

// Writes finger, phase letter and signed x movement of each touch, as in "0m+30 ". The phase's
// number picks the letter, so "bmre" must keep the order of the enumeration.
std::string Describe(const std::vector<Touch>& touches) {
    std::string text;
    for (const Touch& touch : touches)
        text += fmt::format("{}{}{:+} ", touch.finger, "bmre"[static_cast<int>(touch.phase)], touch.delta.x);
    return text;
}

TEST(InputTest, ShowsEachStepOfAFingerInAFrameOfItsOwn) {
    Input input;
    const auto add = [&](Kind kind, int pointer, float x) {
        input.Add({.kind = kind, .pointer = pointer, .position = {x, 0}});
    };
    // A swipe and the start of the next one, all between two frames, while another finger only taps.
    add(Kind::PointerDown, 0, 10);
    add(Kind::PointerMoved, 0, 20);
    add(Kind::PointerDown, 1, 0);
    add(Kind::PointerMoved, 0, 35);
    add(Kind::PointerUp, 1, 0);
    add(Kind::PointerUp, 0, 40);
    add(Kind::PointerDown, 0, 70);
    // The moves wait for the frame after the start and are summed: from 10 over 20 and 35 to the
    // release at 40 makes +30. The end and the next start get later frames.
    const char* const frames[] = {"0b+0 1b+0 ", "0m+30 1e+0 ", "0e+0 ", "0b+0 ", "0r+0 "};
    for (const char* frame : frames) {
        input.Advance();
        EXPECT_EQ(Describe(input.GetTouches()), frame);
    }
    EXPECT_EQ(input.GetPosition().x, 70);
}

TEST(InputTest, KeepsOtherMouseButtonsOutOfTheTouches) {
    Input input;
    input.Add({.kind = Kind::PointerDown, .pointer = -1});
    input.Advance();
    // The move names no pointer, yet the held button -1 reports it.
    input.Add({.kind = Kind::PointerMoved, .position = {5, 0}});
    input.Advance();
    EXPECT_EQ(Describe(input.GetButtons()), "-1m+5 ");
    EXPECT_TRUE(input.GetTouches().empty());
}

TEST(InputTest, KnowsTheKeysOfTheFrame) {
    Input input;
    input.Add({.kind = Kind::KeyDown, .key = 27});
    input.Add({.kind = Kind::KeyUp, .key = 27});
    input.Add({.kind = Kind::KeyDown, .key = 49, .isRepeated = true});
    input.Advance();
    // A key released within the same frame still counts as pressed in it; a repeat is typed but
    // not pressed.
    EXPECT_TRUE(input.IsPressed(27));
    EXPECT_FALSE(input.IsPressed(49));
    EXPECT_EQ(input.GetTyped().size(), 2u);
    input.Advance();
    EXPECT_FALSE(input.IsPressed(27));
}

TEST(InputTest, FollowsTheWindow) {
    Engine engine;
    GetTestWindow().TakeEvents();
    const auto push = [](uint32_t type, uint8_t kind = 0) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_WINDOWEVENT) event.window.event = kind;
        SDL_PushEvent(&event);
    };
    push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MINIMIZED);
    push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
    push(SDL_FINGERDOWN);
    TakeWindowEvents(GetTestWindow());
    EXPECT_TRUE(engine.IsPaused());
    EXPECT_FALSE(engine.IsFocused());
    EXPECT_FALSE(engine.IsQuitting());
    EXPECT_EQ(engine.GetScreen().safeHeight, 200);
    engine.Step(0.02f);
    EXPECT_EQ(engine.input.GetTouches().size(), 1u);
    push(SDL_FINGERUP);
    push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_SHOWN);
    push(SDL_APP_LOWMEMORY);
    bool isLow = false;
    // The warning is still queued here, so a handler added now hears it.
    engine.display.memoryIsLow.Add(nullptr, [&] { isLow = true; });
    push(SDL_QUIT);
    TakeWindowEvents(GetTestWindow());
    EXPECT_TRUE(engine.IsQuitting());
    EXPECT_TRUE(engine.IsPaused()) << "the last moment to save";
    EXPECT_TRUE(isLow);
}

TEST(InputTest, TouchesWhatIsDrawnInFewerPixels) {
    Engine engine;
    engine.SetScreen({.width = 200, .height = 200, .safeBottom = 20, .safeHeight = 160});
    engine.display.SetResolution({100, 50});
    // Width is halved and height quartered: 20 becomes 5, 160 becomes 40, and a touch in the
    // middle lands on (50, 25).
    EXPECT_EQ(engine.GetScreen().safeBottom, 5);
    EXPECT_EQ(engine.GetScreen().safeHeight, 40);
    GetTestWindow().TakeEvents();
    SDL_Event touch{};
    touch.type = SDL_FINGERDOWN;
    touch.tfinger.x = touch.tfinger.y = 0.5f;
    SDL_PushEvent(&touch);
    TakeWindowEvents(GetTestWindow());
    engine.Step(0.02f);
    EXPECT_EQ(engine.input.GetPosition(), glm::vec2(50, 25));
    // The release is taken from the queue again so that no later test meets it.
    touch.type = SDL_FINGERUP;
    SDL_PushEvent(&touch);
    GetTestWindow().TakeEvents();
}

}  // namespace
}  // namespace engine
