#include "engine/input/EventSystem.h"
#include "shell/SceneFixture.h"

namespace shell {
namespace {

struct SurvivalPageTest : SceneFixture {};

// The link may be lost while the page scrolls back to the player's stage.
TEST_F(SurvivalPageTest, LeavesNobodyWithoutTouchesWhenItGoes) {
    Open("survival-page");
    Do("touch SurvivalCard");
    Wait(1);
    Do("drag 900 1000 to 400 1000 in 0.2");
    Wait(1);
    Do("touch StartRun");
    EXPECT_FALSE(engine.eventSystem.IsEnabled());
    engine.scenes.Load("Empty");
    Wait(0.1f);
    EXPECT_TRUE(engine.eventSystem.IsEnabled());
}

}  // namespace
}  // namespace shell
