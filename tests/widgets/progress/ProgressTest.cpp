/*
 * Builds progress bars from JSON layouts, sets values on them and reads back what a player would
 * see. MakeBar puts the wanted component into a shared layout, and See condenses the visible
 * pictures, the full mark and the label into one string. Animated bars are checked right after a
 * change and again once Wait has let time pass.
 */
#include "ui/UiTest.h"
#include "widgets/progress/AnimatedProgressControl.h"
#include "widgets/progress/DiscreteProgressBar.h"

namespace widgets {
namespace {

// The percent sign stands for the component's name, which MakeBar fills in, so both kinds of bar
// share these five pictures.
constexpr char discrete[] =
    R"({ "%": { "progressImages": ["A", "B", "C", "D", "E"], "EffectFull": "Full", "label": "Label" },
    "children": { "A": { "Image": {} }, "B": { "Image": {} }, "C": { "Image": {} }, "D": { "Image": {} }, "E": { "Image": {} },
        "Full": {}, "Label": { "Text": "" } } })";

struct ProgressTest : ui::UiTest {
    template <class T>
    T& MakeBar(const std::string& name) {
        std::string text = discrete;
        return Make<T>(text.replace(text.find('%'), 1, name));
    }
    // Returns the names of the visible pictures, like "ABC", then "!" if the bar is full, and the label.
    static std::string See(const DiscreteProgressBar& bar) {
        std::string seen;
        for (const auto& part : bar.GetSceneObject().GetChildren())
            if (const auto* image = part->FindComponent<engine::Image>(); image && image->IsEnabled())
                seen += part->name;
        return seen + (bar.GetSceneObject().FindChild("Full")->IsActive() ? "!" : "") + " " +
               bar.GetSceneObject().FindChild("Label")->FindComponent<engine::Text>()->GetText();
    }
};

TEST_F(ProgressTest, ShowsAValueAsPictures) {
    auto& bar = MakeBar<DiscreteProgressBar>("DiscreteProgressBar");
    bar.Init(3, 5);
    EXPECT_EQ(See(bar), "ABC 3/5");
    bar.SetValue(5);
    EXPECT_EQ(See(bar), "ABCDE! 5/5");
    // A value above the maximum is kept and shown in the label, while the pictures stop at five.
    bar.SetValue(7);
    EXPECT_EQ(See(bar), "ABCDE! 7/5");
    // Halves round to the even neighbour: 0.5 * 5 = 2.5 gives 2, and 0.7 * 5 = 3.5 gives 4.
    bar.SetNormalizedValue(0.5f);
    EXPECT_EQ(bar.GetValue(), 2);
    bar.SetNormalizedValue(0.7f);
    EXPECT_EQ(bar.GetValue(), 4);
    // The pictures follow the value and not the ratio, so all five show at about 40%. The label
    // shortens 250000 but leaves 99999 whole.
    bar.Init(99999, 250000);
    EXPECT_EQ(See(bar), "ABCDE 99999/250K");
    // With a maximum of 0 there is no ratio to compute: value 0 counts as empty and value 1 as
    // full.
    bar.Init(0, 0);
    EXPECT_EQ(bar.GetNormalizedValue(), 0);
    bar.SetValue(1);
    EXPECT_EQ(bar.GetNormalizedValue(), 1);
}

TEST_F(ProgressTest, TheNewestPictureFillsUp) {
    auto& bar = MakeBar<FilledDiscreteBar>("FilledDiscreteBar");
    bar.Init(2, 5);
    Wait(0.4f);
    bar.SetValue(4);
    const auto fill = [&](const char* name) {
        return bar.GetSceneObject().FindChild(name)->FindComponent<engine::Image>()->GetFillAmount();
    };
    // Going from 2 to 4 completes the third picture at once; only the last one starts empty and
    // fills.
    EXPECT_EQ(fill("C"), 1);
    EXPECT_EQ(fill("D"), 0);
    Wait(0.4f);
    EXPECT_EQ(fill("D"), 1);
}

TEST_F(ProgressTest, ARunIsSeenBesideTheRecord) {
    auto& run = Make<AnimatedProgressControl>(R"({
        "AnimatedProgressControl": { "progressBar": "Bar", "floatText": "Now", "floatTextObject": "Now", "recordText": "Record" },
        "children": { "Bar": { "UISimpleProgressBar": { "valueRect": "Value" }, "children": { "Value": {} } },
            "Now": { "Text": "" }, "Record": { "Text": "" } } })");
    auto* bar = run.GetSceneObject().FindChild("Bar")->FindComponent<ui::UISimpleProgressBar>();
    auto* now = run.GetSceneObject().FindChild("Now")->FindComponent<engine::Text>();
    run.currDistance = 1000;
    run.UpdateData(false, false);
    // 1000 is a fifth of the initial maximum, which is therefore 5000.
    EXPECT_FLOAT_EQ(bar->GetProgress(), 0.2f);
    run.prevDistance = 1000;
    run.currDistance = 6000;
    run.UpdateData(true, false);
    // The animated update starts counting at prevDistance and reaches currDistance within 1.3
    // seconds.
    EXPECT_EQ(now->GetText(), "1000");
    Wait(1.3f);
    EXPECT_EQ(now->GetText(), "6000");
    EXPECT_EQ(bar->GetProgress(), 1);
    // Zero of zero must give an empty bar and not an undefined ratio.
    run.currDistance = run.maxDistance = 0;
    run.UpdateData(false, true);
    EXPECT_EQ(bar->GetProgress(), 0);
    EXPECT_FALSE(now->GetSceneObject().IsActive());
}

}  // namespace
}  // namespace widgets
