/*
 * Runs the start scene while reading the files is forbidden, and checks whether the game quits or
 * shows a message. The constructor replaces the permission hooks and adds a small scene whose
 * message is hidden at first. IsHopeless then steps the engine and looks at that message.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "shell/startup/LoadingSceneBehaviour.h"

namespace shell {
namespace {

// A device on which the game's files can't be read.
struct LoadingSceneTest : testing::Test {
    LoadingSceneTest() {
        StoragePermission::isGranted = [this] { return isGranted; };
        StoragePermission::ask = [this] {
            asked++;
            isGranted = isWilling;
        };
        engine.resources.Add("Scenes/StartScene", [] {
            return R"({ "children": { "Start": {
                "LoadingSceneBehaviour": { "reinstallMessage": "Message" }, "children": { "Message": { "active": false } } } } })";
        });
    }
    ~LoadingSceneTest() override {
        // The hooks are static and hold this fixture's address, so they must be replaced before it
        // dies.
        StoragePermission::isGranted = [] { return true; };
        StoragePermission::ask = [] {};
    }

    // Returns whether the player is told to install the game again within this time.
    bool IsHopeless(int seconds) {
        // The first call loads the scene and a second one goes on with it, so IsHopeless(2) called
        // twice covers 4 seconds.
        if (engine.scenes.GetLast().GetName().empty()) engine.scenes.Load("StartScene");
        for (int i = 0; i < seconds * 10; i++) engine.Step(0.1f);
        return engine.scenes.GetLast().GetRoots().front()->FindChild("Message")->IsActive();
    }

    engine::Engine engine;
    bool isGranted = false, isWilling = false;
    int asked = 0;
};

TEST_F(LoadingSceneTest, EndsWhenThePlayerForbidsToReadTheFiles) {
    EXPECT_FALSE(IsHopeless(2));
    EXPECT_TRUE(engine.IsQuitting());
    EXPECT_EQ(asked, 1);
}

TEST_F(LoadingSceneTest, AsksToInstallAgainWhenTheFilesStayAway) {
    isWilling = true;
    EXPECT_FALSE(IsHopeless(2));
    EXPECT_TRUE(IsHopeless(2));
    EXPECT_FALSE(engine.IsQuitting());
    EXPECT_EQ(asked, 1);
}

}  // namespace
}  // namespace shell
