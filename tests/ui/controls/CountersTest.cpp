/*
 * Checks controls that show a changing number: counters, digit reels, a progress bar, a ring, a
 * timer, clock hands and a badge. Each test builds its control from JSON with Make(), sets a
 * value, lets frames pass with Wait() or engine.Step(), and reads back the text, fill, scale or
 * angle on view. Event handlers append words to the fixture's log, and TakeLog() returns what has
 * gathered since it was last called. So the expected strings depend on where the earlier TakeLog()
 * calls stand.
 */
#include "ui/UiTest.h"
#include "ui/controls/NotificationCircleMarkBase.h"
#include "ui/controls/ReelTextField.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITimer.h"

namespace ui {
namespace {

using namespace std::chrono_literals;

struct CountersTest : UiTest {
    // Splices the given JSON object in as the counter's own fields. The log then gets the number
    // in view at each update, and "done " or "set " at completion, depending on whether the value
    // was reached by an animated count.
    IntAnimatedCounter& MakeCounter(const std::string& fields) {
        auto& counter =
            Make<IntAnimatedCounter>(R"({ "rect": "center 100 100", "IntAnimatedCounter": )" + fields + " }");
        counter.eventUpdate.Add(nullptr,
                                [this, &counter] { log += std::to_string(counter.GetCurrentValue()) + ' '; });
        counter.eventCompleted.Add(
            nullptr, [this](IntAnimatedCounter&, bool animated) { log += animated ? "done " : "set "; });
        return counter;
    }
};

TEST_F(CountersTest, ANumberIsCountedInSteps) {
    IntAnimatedCounter& counter = MakeCounter("{}");
    counter.SetValue(100, true);
    Wait(1.5f);
    // The step is 7 for a distance of 100, so the last full step is 98 and the next is cut short
    // at the target. The target is logged twice, once when reached and once more just before
    // completion.
    EXPECT_EQ(TakeLog(), "0 7 14 21 28 35 42 49 56 63 70 77 84 91 98 100 100 done ");
    counter.SetValue(97, true);
    Wait(0.1f);
    // SetValue() counts from the last target, SetCorrectValue() from the number in view.
    counter.SetValue(98, true);
    counter.SetCorrectValue(99, true);
    // The count to 97 gives 100 99 98, the one to 98 starts again at 97 and gives 97 98, and the
    // corrected one gives 98 99. A count that is overtaken logs no "done ".
    EXPECT_EQ(TakeLog(), "100 99 98 97 98 98 99 ");
    Wait(0.2f);
    EXPECT_EQ(TakeLog(), "99 done ");
    // The largest 64-bit number is in view as soon as the call returns, so the arithmetic for the
    // steps has to hold at the very end of the range.
    counter.SetValue(std::numeric_limits<int64_t>::max(), true, 0.01f);
    EXPECT_EQ(counter.GetCurrentValue(), std::numeric_limits<int64_t>::max());
    Wait(0.1f);
    TakeLog();
    counter.SetValue(0, true);
    // Hiding the object in the middle of a count ends it with an ordinary completion. Showing it
    // again logs the final number once, with no second completion.
    counter.GetSceneObject().SetActive(false);
    EXPECT_TRUE(TakeLog().ends_with("done "));
    counter.GetSceneObject().SetActive(true);
    EXPECT_EQ(TakeLog(), "0 ");
    counter.GetSceneObject().SetActive(false);
    // There is nothing to animate on a hidden object, so the value is set at once and reported as
    // not animated, although animation was asked for.
    counter.SetValue(5, true);
    EXPECT_EQ(TakeLog(), "5 set ");
}

TEST_F(CountersTest, ACountMayBeginAtTheEndOfAnother) {
    IntAnimatedCounter& counter = MakeCounter("{}");
    // Each completion starts the next count from inside the event, so the target climbs 0, 1, 2, 3
    // and the condition ends the chain. The counter must not clear its state after raising the
    // event, or it would wipe out the count just begun.
    counter.eventCompleted.Add(nullptr, [](IntAnimatedCounter& ended, bool) {
        if (ended.GetTargetValue() < 3) ended.SetValue(ended.GetTargetValue() + 1, true);
    });
    counter.SetValue(0, true);
    Wait(1);
    EXPECT_EQ(counter.GetCurrentValue(), 3);
    EXPECT_FALSE(counter.IsCounting());
}

TEST_F(CountersTest, ACountMayBeginWhileItsPageAppears) {
    auto& page = Make<IntAnimatedCounter>(
        R"({ "rect": "fill", "IntAnimatedCounter": {}, "children": { "Inner": { "IntAnimatedCounter": {} } } })");
    // The inner counter is a child of the page, so both are shown by the same SetActive() call.
    auto& inner = *page.GetSceneObject().FindChild("Inner")->FindComponent<IntAnimatedCounter>();
    page.SetValue(5, true);
    page.GetSceneObject().SetActive(false);
    // Added only after the page is hidden, so the handler first runs from the update that
    // reactivation raises, while the page is still being activated.
    page.eventUpdate.Add(nullptr, [&inner] { inner.SetValue(5, true); });
    page.GetSceneObject().SetActive(true);
    // A count takes its first step within SetValue(), so 1 proves that the inner counter is
    // counting towards 5. Had it taken itself for hidden, it would show 5 already.
    EXPECT_EQ(inner.GetCurrentValue(), 1);
}

TEST_F(CountersTest, OneCountRunsAtATime) {
    IntAnimatedCounter& counter = MakeCounter(R"({ "scaleRect": "." })");
    counter.eventCompleted.Add(nullptr, [](IntAnimatedCounter& ended, bool) {
        // The condition limits this to the first count. Without it the completion of 9 would start
        // another count to 9, and so on.
        if (ended.GetTargetValue() == 1) ended.SetValue(9, true);
    });
    counter.SetValue(1, true);
    while (counter.IsCounting()) engine.Step(0.02f);
    // Ending the pulse early raises eventCompleted, which starts a count to 9. Only the count to 3 may go on.
    counter.SetValue(3, true);
    // Drops the start of the count to 3, which is logged inside SetValue(), so that only its end
    // is compared below. A count to 9 still running would show up there as higher numbers.
    TakeLog();
    Wait(1);
    EXPECT_EQ(TakeLog(), "3 3 done ");
    EXPECT_EQ(counter.GetTransform().GetLocalScale(), glm::vec3(1));
}

TEST_F(CountersTest, APulseLeavesNothingBehind) {
    IntAnimatedCounter& counter = MakeCounter(R"({ "scaleRect": "." })");
    const auto& transform = counter.GetTransform();
    counter.SetValue(100, true);
    Wait(0.3f);
    // The scale is above 1 while the number runs, so the next call interrupts a pulse that is
    // really under way.
    EXPECT_GT(transform.GetLocalScale().x, 1);
    counter.SetOneStepValue(7);
    Wait(0.5f);
    EXPECT_EQ(transform.GetLocalScale(), glm::vec3(1));
}

TEST_F(CountersTest, ReelsStopOnTheirDigits) {
    // One reel is a strip with two texts, 50 units apart, that moves past the viewer. The field
    // below uses this template twice, which gives it two digits.
    Add("Reel", R"({ "ReelBlock": { "textFields": ["Strip/Top", "Strip/Next"], "container": "Strip",
        "partsHeight": 50, "turnDuration": 0.05 },
        "children": { "Strip": { "children": { "Top": { "Text": "" }, "Next": { "Text": "" } } } } })");
    auto& field = Make<ReelTextField>(R"({ "ReelTextField": { "blocks": ["Reels/A", "Reels/B"] },
        "children": { "Reels": { "children": { "A": "Reel", "B": "Reel" } } } })");
    // Reads the number as a player would see it. A strip moved by more than 25, half of the 50
    // between its texts, shows "Next", otherwise "Top".
    const auto read = [&] {
        std::string seen;
        for (const char* name : {"Reels/A", "Reels/B"}) {
            const auto* strip = field.GetSceneObject().FindChild(std::string(name) + "/Strip");
            const float height =
                static_cast<engine::RectTransform&>(strip->GetTransform()).GetAnchoredPosition().y;
            seen += strip->FindChild(height > 25 ? "Next" : "Top")->FindComponent<engine::Text>()->GetText();
        }
        return seen;
    };
    EXPECT_EQ(read(), "00");
    // The values cover a leading zero (7 is read as "07"), the same number twice, which must still
    // report one stop, and a change of both digits.
    for (const int value : {7, 42, 42, 90}) {
        field.Set(value, {nullptr, [this] { log += "stopped "; }}, 1);
        Wait(5);
        EXPECT_EQ(TakeLog(), "stopped ");
        EXPECT_EQ(std::stoi(read()), value);
    }
    // Two blocks can show 99 at most, so a third digit is refused with an exception.
    EXPECT_THROW(field.Init(100), std::invalid_argument);
    field.GetSceneObject().SetActive(false);
    // A value given while the field is hidden must be in view once it is shown.
    field.Init(35);
    field.GetSceneObject().SetActive(true);
    Wait(1);
    EXPECT_EQ(read(), "35");
}

constexpr auto barTemplate = R"({ "rect": "center 200 40",
    "UIProgressBar": { "image": "Fill", "lineImage": "Line", "label": "Label" },
    "children": { "Fill": { "rect": "fill", "SlicedFilledImage": {} }, "Label": { "Text": "" },
                  "Line": { "rect": "left 4", "Image": {} } } })";

TEST_F(CountersTest, ABarFillsUp) {
    auto& bar = Make<UIProgressBar>(barTemplate);
    const auto& fill = *bar.GetSceneObject().FindChild("Fill")->FindComponent<SlicedFilledImage>();
    bar.Init(50, 100);
    EXPECT_EQ(fill.GetFillAmount(), 0.5f);
    EXPECT_EQ(bar.GetLabel()->GetText(), "50/100");
    const auto& line =
        static_cast<engine::RectTransform&>(bar.GetSceneObject().FindChild("Line")->GetTransform());
    // The line marks the end of the fill: half of a bar 200 wide is 100. Its height is taken from
    // the bar, which is 40 high.
    EXPECT_EQ(line.GetAnchoredPosition().x, 100);
    EXPECT_EQ(line.GetSizeDelta().y, 40);

    bar.SetValue(55, true);
    // The duration depends on the distance: 5 of 100 takes 0.35 seconds, while the 45 from 55 to
    // 100 takes a whole second.
    EXPECT_FLOAT_EQ(bar.GetAnimationDuration(), 0.35f);
    Wait(0.1f);
    EXPECT_GT(fill.GetFillAmount(), 0.5f);
    EXPECT_LT(fill.GetFillAmount(), 0.55f);
    bar.SetValue(100, true);
    // A new value ends the running animation at its target first, so the fill jumps to 0.55 and
    // the next animation starts from there.
    EXPECT_FLOAT_EQ(fill.GetFillAmount(), 0.55f);
    EXPECT_FLOAT_EQ(bar.GetAnimationDuration(), 1);
    Wait(1.2f);
    EXPECT_EQ(fill.GetFillAmount(), 1);
    EXPECT_EQ(bar.GetLabel()->GetText(), "100/100");
    // A full bar has no edge to mark, so the line is hidden.
    EXPECT_FALSE(line.GetSceneObject().IsActive());
    // With a maximum of zero the share can't be divided out. The bar counts as full, and an update
    // from there gets the 0.35 seconds of a small change.
    bar.Init(0, 0);
    EXPECT_EQ(fill.GetFillAmount(), 1);
    bar.UpdateProgress(0, 0);
    EXPECT_FLOAT_EQ(bar.GetAnimationDuration(), 0.35f);
}

TEST_F(CountersTest, AHiddenBarHasItsValue) {
    auto& bar = Make<UIProgressBar>(barTemplate);
    const auto& fill = *bar.GetSceneObject().FindChild("Fill")->FindComponent<SlicedFilledImage>();
    // The number may still be counting when the bar is filled.
    for (const float seconds : {0.02f, 0.5f, 1.02f}) {
        bar.Init(20, 100);
        bar.SetValue(90, true);
        Wait(seconds);
        bar.GetSceneObject().SetActive(false);
        bar.GetSceneObject().SetActive(true);
        EXPECT_EQ(bar.GetLabel()->GetText(), "90/100");
        EXPECT_FLOAT_EQ(fill.GetFillAmount(), 0.9f);
    }
    // The last value was 90 of 100, so a fill of 1 after hiding shows that the bar isn't set back
    // to its real value.
    bar.SetFakeFullState();
    bar.GetSceneObject().SetActive(false);
    EXPECT_EQ(fill.GetFillAmount(), 1);
}

TEST_F(CountersTest, ARingWindsForward) {
    auto& ring =
        Make<CircleProgress>(R"({ "CircleProgress": { "mainImage": "." }, "Image": { "type": "Filled" } })");
    const auto& image = *ring.GetSceneObject().FindComponent<engine::Image>();
    ring.SetNormalizedValue(0.8f);
    ring.SetValue(0.2f, true);
    float highest = 0;
    for (int frame = 0; frame < 30; ++frame) {
        // Going from 0.8 to 0.2, the ring passes through full instead of running backwards. The
        // peak is sampled in each frame, because a backward turn would end at 0.2 as well but
        // never exceed 0.8.
        highest = std::max(highest, image.GetFillAmount());
        Wait(0.02f);
    }
    EXPECT_GT(highest, 0.95f);
    EXPECT_EQ(image.GetFillAmount(), 0.2f);
    // The ring takes as long on a faster display.
    ring.SetValue(0.8f, true);
    // 36 frames of 1/144 second make 0.25 seconds, which is half the way from 0.2 to 0.8, so 0.5.
    for (int frame = 0; frame < 36; ++frame) engine.Step(1 / 144.0f);
    EXPECT_NEAR(image.GetFillAmount(), 0.5f, 0.02f);
}

TEST_F(CountersTest, ATimerCountsRealSeconds) {
    int64_t now = 1'000'000 * engine::ticksPerSecond;
    engine.time.utcClock = [&] { return now; };
    // Moves the clock and the frames on together in tenths of a second. Stepping the engine alone
    // would leave the time of day where it is.
    const auto pass = [&](int seconds) {
        for (int i = 0; i < seconds * 10; ++i) {
            now += engine::ticksPerSecond / 10;
            engine.Step(0.1f);
        }
    };
    auto& timer = Make<UITimer>(
        R"({ "UITimer": { "timerLabel": ".", "format": "HrMinSec", "autoHide": true }, "Text": "" })");
    timer.Completed.Add(nullptr, [this] { log += "over "; });
    timer.Updated.Add(nullptr, [this](int64_t seconds) { log += std::to_string(seconds) + ' '; });
    timer.SetTargetTime(foundation::Now() + 3s);
    EXPECT_EQ(timer.GetLabel().GetText(),
              "<mspace=0.55em>00</mspace>:<mspace=0.55em>00</mspace>:<mspace=0.55em>03</mspace>");
    // With the game's time stopped the seconds still go by, since the timer follows the clock.
    engine.time.scale = 0;
    pass(2);
    EXPECT_EQ(TakeLog(), "3 2 1 ");
    pass(3);
    // Three more seconds pass but only one was left. Zero and the completion are reported once
    // each, and nothing follows.
    EXPECT_EQ(TakeLog(), "0 over ");
    engine.time.scale = 1;
    pass(1);
    // Because of autoHide the label turns transparent once the time is over. A new target brings
    // it back, as the last check shows.
    EXPECT_EQ(timer.GetLabel().GetAlpha(), 0);
    timer.SetTargetTime(foundation::Now() + 49h);
    timer.SetCustomText("In {time}!");
    EXPECT_NE(timer.GetLabel().GetText().find("In 00"), 0);
    pass(1);
    EXPECT_EQ(timer.GetLabel().GetAlpha(), 1);
}

TEST_F(CountersTest, HandsTurnTogether) {
    const std::string watch =
        R"({ "UIWatchFace": { "arrow": "." }, "rotation": [0, 0, 100], "rect": "center 10 10" })";
    const auto angle = [](const UIWatchFace& face) {
        return engine::GetAngles(face.GetTransform().GetLocalRotation()).z;
    };
    UITimer::StartTick();
    const auto& first = Make<UIWatchFace>(watch);
    // The hand is made at 100 degrees and is put on 90 straight away. From there it makes a
    // quarter turn each second: 90, 0, -90.
    EXPECT_NEAR(angle(first), 90, 0.01f);
    Wait(0.5f);
    const auto& second = Make<UIWatchFace>(watch);
    Wait(0.8f);
    EXPECT_NEAR(angle(first), 0, 0.01f);
    // This hand was made half a second later but arrives together with the first, so the tick is
    // shared and not counted from each hand's creation.
    EXPECT_NEAR(angle(second), 0, 0.01f);
    Wait(1);
    EXPECT_NEAR(angle(first), -90, 0.01f);
}

TEST_F(CountersTest, ABadgeCountsNews) {
    auto& badge = Make<NotificationCircleMarkBase>(R"({
        "NotificationCircleMarkBase": { "content": "Circle", "textPro": "Circle/Number", "animationWaitInterval": 0.1 },
        "children": { "Circle": { "children": { "Number": { "Text": "" } } } } })");
    const auto& circle = *badge.GetSceneObject().FindChild("Circle");
    EXPECT_FALSE(circle.IsActive());
    badge.Set(7);
    EXPECT_TRUE(circle.IsActive());
    const auto* number = circle.FindChild("Number")->FindComponent<engine::Text>();
    EXPECT_EQ(number->GetText(), "7");
    // The circle swells only for a moment, so the largest scale over 60 frames is kept instead of
    // one reading.
    float largest = 0;
    for (int frame = 0; frame < 60; ++frame) {
        largest = std::max(largest, circle.GetTransform().GetLocalScale().x);
        Wait(0.02f);
    }
    EXPECT_GT(largest, 1.2f);
    // A negative number shows an exclamation mark in place of a count, and zero hides the circle.
    badge.Set(-2);
    EXPECT_EQ(number->GetText(), "!");
    badge.Set(0);
    EXPECT_FALSE(circle.IsActive());
}

}  // namespace
}  // namespace ui
