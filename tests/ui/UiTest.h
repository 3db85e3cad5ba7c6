/*
 * Runs a small engine with one canvas for tests of controls. Templates are registered as text and
 * instantiated on the canvas, input is queued as window events, and time moves only when the
 * engine is stepped. Press, Release and Key each end with a step of 0.02 seconds, so input takes
 * time as well. Callbacks of a test write to the log, which TakeLog hands over.
 */
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <utility>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/input/Raycasters.h"
#include "engine/resources/Resources.h"

namespace ui {

// A canvas of 400 x 600 units on as many pixels, with templates written in the test.
struct UiTest : testing::Test {
    UiTest() {
        engine.referenceSize = {400, 600};
        engine.SetScreen({.width = 400, .height = 600});
        canvas.AddComponent<engine::Canvas>();
        canvas.AddComponent<engine::CanvasRaycaster>();
    }

    void Add(const std::string& name, std::string text) {
        engine.resources.Add(name, [text = std::move(text)] { return text; });
    }
    // Instantiates a template on the canvas and returns the component of its root.
    template <class T>
    T& Make(std::string text) {
        // A new name for every template, Made1, Made2 and so on, keeps several calls in one test
        // apart.
        const std::string name = "Made" + std::to_string(++made);
        Add(name, std::move(text));
        return engine::Instantiate(engine.resources.Load<T>(name), &canvas);
    }

    void Wait(float seconds) {
        // The small tolerance absorbs the rounding of the summed floats, so that Wait(0.3f) makes
        // 15 steps and not 16.
        for (float passed = 0; passed < seconds - 1e-4f; passed += 0.02f) engine.Step(0.02f);
    }
    void Press(const glm::vec2& place, int pointer = 0) {
        engine.input.Add(
            {.kind = engine::WindowEvent::Kind::PointerDown, .pointer = pointer, .position = place});
        engine.Step(0.02f);
    }
    void Release(const glm::vec2& place, int pointer = 0) {
        engine.input.Add(
            {.kind = engine::WindowEvent::Kind::PointerUp, .pointer = pointer, .position = place});
        engine.Step(0.02f);
    }
    void Tap(const glm::vec2& place, int pointer = 0) {
        Press(place, pointer);
        Release(place, pointer);
    }
    void Key(int key) {
        engine.input.Add({.kind = engine::WindowEvent::Kind::KeyDown, .key = key});
        engine.input.Add({.kind = engine::WindowEvent::Kind::KeyUp, .key = key});
        engine.Step(0.02f);
    }
    // Empties the log as well, so the next check sees only what happened since.
    std::string TakeLog() { return std::exchange(log, {}); }

    // Stays above canvas: members are initialized in this order, and the engine has to exist when
    // the canvas object is created.
    engine::Engine engine;
    engine::SceneObject& canvas = engine::SceneObject::Create("Canvas");
    std::string log;
    int made = 0;
};

}  // namespace ui
