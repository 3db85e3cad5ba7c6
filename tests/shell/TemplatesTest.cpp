#include <Paths.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/Engine.h"
#include "engine/canvas/Image.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"
#include "engine/sound/SoundIndex.h"
#include "shell/SceneFixture.h"

namespace {

// Loads every template, because many screens only open at rare moments.
TEST(TemplatesTest, HaveNoMistake) {
    std::string complaints;
    engine::SetLogSink([&](engine::LogLevel level, std::string_view text) {
        if (level >= engine::LogLevel::Warning) complaints += std::string(text) + "\n";
    });
    engine::Engine engine;
    engine.layers.names = {"Default", "Hero", "Chest3DUI", "3DUI", "3DUI2"};
    for (const std::string& folder :
         {paths::Assets("/art"), paths::Assets("/bodies"), paths::Assets("/map"), paths::Templates()})
        engine.resources.AddFolder(folder);
    AddSounds(engine.resources, paths::Assets("/sounds/index.json"));
    for (const char* folder : {"UIControls", "Main", "Map", "Prefabs"}) {
        for (const auto& file : std::filesystem::directory_iterator(paths::Templates("/") + folder)) {
            if (file.path().extension() != ".json") continue;
            const std::string name = std::string(folder) + "/" + file.path().stem().string();
            EXPECT_TRUE(engine.resources.Load<engine::Object>(name)) << name;
        }
    }
    engine::SetLogSink({});
    EXPECT_EQ(complaints, "");
}

using LookTest = SceneFixture;

TEST_F(LookTest, WhatWaitsTurnsInItsMiddleAtAnyEdge) {
    engine.resources.Add("Waiting", [] {
        return R"({ "Canvas": {}, "children": { "Busy": { "extends": "Look/Busy", "rect": "bottomRight 64 64 -56 34" } } })";
    });
    const auto& canvas = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Waiting"));
    const engine::RectTransform& sign = canvas.FindComponentBelow<engine::Image>()->GetRect();
    const auto findMiddle = [&] { return (sign.GetWorldCorners()[0] + sign.GetWorldCorners()[2]) / 2.0f; };
    const glm::vec3 middle = findMiddle();
    Wait(0.3f);
    EXPECT_NE(sign.GetLocalRotation(), glm::quat(1, 0, 0, 0));
    EXPECT_LT(glm::distance(findMiddle(), middle), 0.01f);
}

}  // namespace
