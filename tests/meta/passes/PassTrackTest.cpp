/*
 * Checks how a value on the pass becomes a fill length and how the track scrolls, first as plain
 * arithmetic over marks and then in the opened dialog. The dialog test compares the bar's position
 * and its labels before and after the steps are announced again.
 */
#include "meta/passes/PassTrack.h"

#include "meta/passes/BasePassProgressBar.h"
#include "net/duels/DuelsManager.h"
#include "shell/SceneFixture.h"

namespace meta {
namespace {

constexpr PassMark steps[] = {{50, 100}, {100, 300}, {200, 500}, {200, 700}, {300, 900}};

TEST(PassTrackTest, FillsFromStepToStep) {
    // Between two marks the fill is linear: 75 lies halfway from 50 to 100, so it gives 100 + 200
    // / 2 = 200. Of the two marks at 200 the later one counts, so 250 starts from 700 and gives
    // 800. Past the last mark the fill stops halfway to the end, at 950.
    for (const auto& [value, fill] : {std::pair{0, 50.0f},
                                      {45, 80.0f},
                                      {50, 100.0f},
                                      {75, 200.0f},
                                      {150, 400.0f},
                                      {250, 800.0f},
                                      {300, 950.0f},
                                      {9000, 950.0f}})
        EXPECT_FLOAT_EQ(FindPassFill(steps, 1000, value), fill) << value;
    constexpr PassMark equal[] = {{200, 500}, {200, 700}, {300, 900}};
    // Below a doubled first mark the fill still ends at the earlier of the two.
    EXPECT_FLOAT_EQ(FindPassFill(equal, 1000, 100), 500);
    EXPECT_FLOAT_EQ(FindPassFill(std::span(steps, 1), 400, 9000), 100);
    EXPECT_FLOAT_EQ(FindPassFill({}, 0, 7), 50);
}

TEST(PassTrackTest, ScrollsToTheMiddleOfTheView) {
    // Half the view is taken off the position: (1000 - 500) / (2000 - 1000) = 0.5. Results outside
    // 0 to 1 are clamped, and content narrower than the view gives 0.
    EXPECT_FLOAT_EQ(FindPassScroll(1000, 2000, 1000), 0.5f);
    EXPECT_FLOAT_EQ(FindPassScroll(100, 2000, 1000), 0);
    EXPECT_FLOAT_EQ(FindPassScroll(1990, 2000, 1000), 1);
    EXPECT_FLOAT_EQ(FindPassScroll(500, 800, 1000), 0);
}

using PassDialogTest = SceneFixture;

// At midnight the server sends the whole account again, which must not move the page.
TEST_F(PassDialogTest, StaysAsItIsWhenTheStepsComeAnew) {
    Open("arena-pass");
    const auto describe = [&] {
        BasePassProgressBar& bar = Find<BasePassProgressBar>();
        std::vector<float> heights{bar.CurrentPosition()};
        for (const auto* label : bar.GetSceneObject().FindComponentsBelow<LeagueItemRateLabel>())
            heights.push_back(label->GetRect().GetAnchoredPosition().y);
        return heights;
    };
    const std::vector<float> before = describe();
    // Guards against comparing two nearly empty lists, which would be equal without proving
    // anything.
    EXPECT_GT(before.size(), 10u);
    net::DuelsManager::EventPassInited();
    Wait(0.1f);
    EXPECT_EQ(describe(), before);
}

}  // namespace
}  // namespace meta
