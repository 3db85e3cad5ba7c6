/*
 * Checks how many copies of a startup screen exist at once and when their callbacks run. Count
 * looks in the engine's component list, so a screen that is gone no longer counts. The standby
 * test moves time on itself, in engine steps of 0.1 seconds.
 */
#include "engine/scene/ComponentLists.h"
#include "shell/GameFixture.h"
#include "shell/startup/ConnectionErrorScreen.h"
#include "shell/startup/UIConnectionWarning.h"
#include "shell/startup/UIStandbyScreen.h"

namespace shell {
namespace {

struct LinkScreensTest : GameFixture {
    template <class T>
    size_t Count() const {
        return engine.components.Find<T>().size();
    }
};

TEST_F(LinkScreensTest, AreThereOnce) {
    UIConnectionWarning::HideNow();
    UIConnectionWarning::ShowNow();
    UIConnectionWarning::ShowNow();
    EXPECT_EQ(Count<UIConnectionWarning>(), 1u);
    UIConnectionWarning::HideNow();
    EXPECT_EQ(Count<UIConnectionWarning>(), 0u);

    std::string retried;
    ConnectionErrorScreen::CreateAndShow2({nullptr, [&] { retried += "second "; }});
    // This request finds a screen open and its callback is dropped: after Hide, retried holds just
    // "second ".
    ConnectionErrorScreen::CreateAndShow({nullptr, [&] { retried += "first "; }});
    ASSERT_EQ(Count<ConnectionErrorScreen>(), 1u);
    engine.components.Find<ConnectionErrorScreen>().front()->Hide();
    Frames(60);
    EXPECT_EQ(retried, "second ");
    ConnectionErrorScreen::CreateAndShow({});
    ConnectionErrorScreen::Clear();
    EXPECT_EQ(Count<ConnectionErrorScreen>(), 0u);
}

TEST_F(LinkScreensTest, WaitNoLongerThanAllowed) {
    int timeouts = 0;
    const auto wait = [&](std::optional<float> timeout, float seconds, bool isBroken) {
        auto& screen = ui::UIControlStack::GetActive()->Create<UIStandbyScreen>(ui::DialogMode::Popup);
        screen.Init(timeout, {nullptr, [&] { timeouts++; }});
        for (float passed = 0; passed < seconds; passed += 0.1f) engine.Step(0.1f);
        if (isBroken) screen.Break();
        for (float passed = 0; passed < 3; passed += 0.1f) engine.Step(0.1f);
        // The exchange resets the counter but leaves the screen, so one that hasn't timed out yet
        // can still add to the next call.
        return std::exchange(timeouts, 0);
    };
    // Without a given timeout, 15 + 3 seconds are too short and 18 + 3 are enough.
    EXPECT_EQ(wait({}, 15, false), 0);
    EXPECT_EQ(wait({}, 18, false), 1 + 1);  // the screen of the previous call has timed out, too
    EXPECT_EQ(wait(5, 3, false), 1);
    EXPECT_EQ(wait(5, 1, true), 0);
    EXPECT_EQ(Count<UIStandbyScreen>(), 0u);
}

}  // namespace
}  // namespace shell
