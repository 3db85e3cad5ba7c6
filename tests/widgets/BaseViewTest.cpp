/*
 * Checks when a view updates and whether it does so with an animation. TestView notes a finished
 * update as a letter. See runs some frames, then returns the letters and clears them, so a check
 * sees just what happened since the one before.
 */
#include "widgets/BaseView.h"

#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "net/AccountFixture.h"

namespace widgets {

// Records its updates: "a" for an animated one, "s" for any other.
class TestView : public BaseView {
public:
    std::string drawn;
    bool isBroken = false;
    static inline engine::Event<> modelChanged;

    void OnCreated() override { Follow(modelChanged); }

private:
    void OnUpdateData(bool animated) override {
        BaseView::OnUpdateData(animated);
        // Thrown before the letter is added, so a failed update leaves nothing in drawn.
        if (isBroken) throw std::runtime_error("no text");
        drawn += animated ? 'a' : 's';
    }

    ENGINE_CLASS(TestView, (BaseView))
};
ENGINE_TYPE(TestView);

namespace {

struct BaseViewTest : net::AccountFixture {
    std::string See(int frames = 1) {
        for (int i = 0; i < frames; i++) engine.Step(0.02f);
        return std::exchange(view.drawn, {});
    }

    engine::SceneObject& object = engine::SceneObject::Create("View");
    // Initialised from object, so it has to be declared after it.
    TestView& view = object.AddComponent<TestView>();
};

TEST_F(BaseViewTest, IsDrawnOnceWhenItAppearsAndAtEachUpdate) {
    EXPECT_EQ(See(3), "s");
    net::Events::EventAccountUpdated();
    net::Events::EventAccountUpdated();
    EXPECT_EQ(See(3), "aa");
    engine.localization.SetLanguage("ru", {});
    EXPECT_EQ(See(3), "s");
    object.SetActive(false);
    net::Events::EventAccountUpdated();
    EXPECT_EQ(See(), "");
    object.SetActive(true);
    // The update sent while the object was inactive isn't made up for with an animation. The view
    // is drawn once, as when it first appeared.
    EXPECT_EQ(See(3), "s");
}

// The model may be reading a reply of the server, which an exception would interrupt.
TEST_F(BaseViewTest, StopsNoModelWhenItFails) {
    See();
    TestView::modelChanged();
    EXPECT_EQ(See(), "a");
    view.isBroken = true;
    EXPECT_NO_THROW(TestView::modelChanged());
    EXPECT_EQ(See(), "");
}

TEST_F(BaseViewTest, BeginsAnewWithEachAccount) {
    const auto first = std::exchange(net::Account::Instance, nullptr);
    EXPECT_EQ(See(), "");
    net::Account::Instance = first;
    // A new account alone draws nothing; the view waits for the event.
    EXPECT_EQ(See(), "");
    net::Events::EventAccountUpdated();
    net::Events::EventAccountUpdated();
    // The first event after the gap draws without animation, the second one with it.
    EXPECT_EQ(See(), "sa");
    net::Account::Instance = std::make_shared<net::Account>();
    net::Events::EventAccountUpdated();
    EXPECT_EQ(See(), "s");
}

}  // namespace
}  // namespace widgets
