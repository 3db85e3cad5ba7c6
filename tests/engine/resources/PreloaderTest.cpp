/*
 * Preloads templates together with the files they refer to and checks which thread read each file.
 * The fixture registers files whose read functions count their calls, separately for the main
 * thread and for others. A test calls Preload, usually waits until its progress is 1, then loads
 * on the main thread and compares the counters. Other tests let the main thread overtake the
 * queue, preload broken files, or destroy the engine without waiting.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <future>
#include <iterator>
#include <thread>

#include "engine/Probe.h"
#include "engine/graphics/SpriteAtlas.h"
#include "engine/resources/Resources.h"

namespace engine {
namespace {

// Templates that refer to each other, an atlas and its page. Counts the files that each thread reads.
struct PreloaderTest : testing::Test {
    PreloaderTest() {
        // The picture goes through a temporary file just to get its PNG bytes. From then on the
        // engine reads them from memory.
        const std::string path = testing::TempDir() + "/preloaded.png";
        Picture(4, 4, {255, 0, 0, 255}).SavePng(path);
        std::ifstream file(path, std::ios::binary);
        Add("art/page.png", {std::istreambuf_iterator<char>(file), {}});
        std::filesystem::remove(path);
        Add("art/units", R"({ "SpriteAtlas": { "pages": ["page.png"],
            "sprites": { "Knight": { "rect": [0, 0, 4, 4], "size": [4, 4] } } } })");
        Add("Unit", R"({ "SpriteRenderer": "art/units/Knight" })");
        Add("Battle", R"({ "children": { "First": "Unit", "Second": { "extends": "Unit" } } })");
    }

    void Add(std::string name, std::string bytes) {
        engine.resources.Add(std::move(name), [this, bytes = std::move(bytes)] {
            (std::this_thread::get_id() == mainThread ? readHere : readAhead)++;
            return bytes;
        });
    }
    // Waits until everything is preloaded. Returns whether the progress never went back.
    static bool Wait(const std::atomic<float>& progress) {
        float last = 0;
        while (last < 1) {
            // Progress is read once per round, so the value that is compared is also the one that
            // is remembered.
            const float now = progress;
            if (now < last) return false;
            last = now;
            std::this_thread::yield();
        }
        return true;
    }

    // Set before the constructor's body runs, so the read functions can compare against it from
    // the start.
    const std::thread::id mainThread = std::this_thread::get_id();
    std::atomic<int> readHere = 0;
    std::atomic<int> readAhead = 0;
    // Declared last, so it is destroyed first. The read functions use the members above, which
    // must still exist while the engine ends.
    Engine engine;
};

TEST_F(PreloaderTest, ReadsAheadWhatATemplateNeeds) {
    EXPECT_TRUE(Wait(*engine.resources.Preload({"Battle"})));
    // The four files are Battle, Unit, art/units and art/page.png. Unit counts once although two
    // children refer to it.
    EXPECT_EQ(readAhead, 4);
    const auto* battle = engine.resources.Load<SceneObject>("Battle");
    ASSERT_TRUE(battle);
    EXPECT_EQ(battle->GetChildren().size(), 2u);
    EXPECT_EQ(engine.resources.Load<Sprite>("art/units/Knight")->texture->ReadOpacity(0.5f, 0.5f), 1);
    // The loads above found everything ready, so the main thread had nothing to read.
    EXPECT_EQ(readHere, 0);

    // Loaded files aren't read again, but unloaded ones are.
    EXPECT_TRUE(Wait(*engine.resources.Preload({"Battle", "art/units/Knight"})));
    EXPECT_EQ(readAhead, 4);
    engine.resources.Unload("art/page.png");
    EXPECT_TRUE(Wait(*engine.resources.Preload({"art/page.png"})));
    EXPECT_TRUE(engine.resources.Load<Texture>("art/page.png"));
    // Only the unloaded page is read again, which makes five.
    EXPECT_EQ(readAhead, 5);
    EXPECT_EQ(readHere, 0);
}

TEST_F(PreloaderTest, WhatIsUsedEarlierWaitsOrIsReadAtOnce) {
    std::promise<void> begun, goesOn;
    engine.resources.Add("Slow", [&] {
        begun.set_value();
        goesOn.get_future().wait();
        return R"({ "children": { "Slow": {} } })";
    });
    const auto progress = engine.resources.Preload({"Slow", "Unit"});
    // From here on another thread is inside the read function of "Slow" and stays there until
    // goesOn is set.
    begun.get_future().wait();
    // "Unit" is still queued behind "Slow", and is read by this thread.
    EXPECT_TRUE(engine.resources.Load<SceneObject>("Unit"));
    // This thread reads Unit and what it needs: art/units and art/page.png.
    EXPECT_EQ(readHere, 3);
    EXPECT_LT(*progress, 1);
    // The load of "Slow" below blocks this thread, so another one has to let the reading go on.
    // The pause gives the load time to start waiting first.
    std::thread release([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        goesOn.set_value();
    });
    // Reading "Slow" twice would throw, because its promise can be set only once.
    EXPECT_TRUE(engine.resources.Load<SceneObject>("Slow"));
    release.join();
    EXPECT_TRUE(Wait(*progress));
    // "Slow" is registered without the counting Add, and this thread read all the rest.
    EXPECT_EQ(readAhead, 0);
}

TEST_F(PreloaderTest, MistakesAreToldOnceAndTheRestIsLoaded) {
    Add("Broken", "{");
    Add("Broken.png", "no picture");
    const ErrorLog log;
    EXPECT_TRUE(Wait(*engine.resources.Preload({"Batle", "Broken", "Broken.png", "Unit"})));
    // Preloading reports just the unknown name. The broken files are reported when they are loaded
    // below, which makes three errors.
    EXPECT_EQ(log.errors,
              std::vector<std::string>{R"(There is no "Batle" to preload; did you mean "Battle"?)"});
    EXPECT_FALSE(engine.resources.Load<SceneObject>("Broken"));
    EXPECT_FALSE(engine.resources.Load<Texture>("Broken.png"));
    EXPECT_EQ(log.errors.size(), 3u);
    EXPECT_TRUE(engine.resources.Load<SceneObject>("Unit"));
    // An empty list must reach 1 too, or a caller would wait forever.
    EXPECT_TRUE(Wait(*engine.resources.Preload({})));
}

// The engine may be destroyed while files are being preloaded.
TEST_F(PreloaderTest, EndsInTheMiddle) {
    for (int i = 0; i < 100; ++i) Add("Row" + std::to_string(i), "{}");
    std::vector<std::string> names;
    for (int i = 0; i < 100; ++i) names.push_back("Row" + std::to_string(i));
    engine.resources.Preload(names);
    engine.resources.Preload({"Battle"});
    // The name stands last in the first list, so the test ends soon after this load without
    // waiting for the others.
    EXPECT_TRUE(engine.resources.Load<SceneObject>("Row99"));
}

}  // namespace
}  // namespace engine
