/*
 * Checks two parts of scrolling lists: a carousel that places its cards on a curve and lets the
 * user swipe between pages, and shadows that tell whether a list goes on above or below.
 * TestCarousel supplies what its base class asks for, the parameters and the default page. The
 * fixture registers the prefabs, and the tests let frames pass before they read positions or
 * alphas.
 */
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "net/AccountFixture.h"
#include "widgets/lists/ScrollLines.h"
#include "widgets/lists/SwipeListControl.h"

namespace widgets {

class TestCarousel : public SwipeListControl {
public:
    // Takes effect when the parameters are set again, as RecreateContent does below.
    int count = 5;

private:
    void SetParameters() override { parameters = {count, 1, 1, 3}; }
    void ScrollToDefault(bool animated) override { ChangePage(2, animated); }

    ENGINE_CLASS(TestCarousel, (SwipeListControl))
};
ENGINE_TYPE(TestCarousel);

namespace {

struct ListsTest : net::AccountFixture {
    ListsTest() {
        engine.SetScreen({.width = 1242, .height = 2208});
        engine.resources.Add("Card", [] {
            return R"({ "rect": "center 100 100", "CanvasGroup": {}, "SwipeListControlItem": { "canvasGroup": "." } })";
        });
        engine.resources.Add("Carousel", [] {
            return R"({ "Canvas": {}, "SimpleScrollSnap": { "content": "View/Pages", "viewport": "View" },
                "TestCarousel": { "view": "Cards", "scrollSnap": ".", "swipeListControlItemTemplate": "Card" },
                "children": { "Cards": { "rect": "fill" }, "View": { "rect": "center 500 600", "children": {
                    "Pages": { "rect": { "anchorMin": 0, "anchorMax": 1, "pivot": [0, 0.5], "sizeDelta": 0 } } } } } })";
        });
        engine.resources.Add("List", [] {
            return R"({ "Canvas": {}, "children": { "List": { "rect": "center 100 100", "ScrollView": { "content": "Rows" }, "children": {
                "Rows": { "rect": "top 300" },
                "Top": { "CanvasGroup": { "alpha": 0 }, "ScrollTopLine": { "topLine": ".", "list": "List" } },
                "Bottom": { "CanvasGroup": { "alpha": 0 }, "ScrollBotLine": { "topLine": ".", "list": "List" } } } } } })";
        });
    }
    void Wait(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.02f) engine.Step(0.02f);
    }
};

TEST_F(ListsTest, CardsLieOnACurve) {
    auto& carousel = engine::Instantiate(engine.resources.Load<TestCarousel>("Carousel"));
    std::string changed;
    carousel.ChangedPage.Add(nullptr, [&](int page, bool) { changed += std::to_string(page); });
    engine.Step(0.02f);
    struct Card {
        float x, y, scale, alpha;
    };
    const auto expect = [&](size_t index, const Card& card) {
        // Names the card in the message when a check fails.
        SCOPED_TRACE(index);
        const SwipeListControlItem& item = *carousel.GetItems()[index];
        EXPECT_NEAR(item.GetRect().GetAnchoredPosition().x, card.x, 0.1f);
        EXPECT_NEAR(item.GetRect().GetAnchoredPosition().y, card.y, 0.1f);
        EXPECT_NEAR(item.GetRect().GetLocalScale().x, card.scale, 0.01f);
        EXPECT_NEAR(item.GetSceneObject().FindComponent<engine::CanvasGroup>()->GetAlpha(), card.alpha,
                    0.01f);
    };
    ASSERT_EQ(carousel.GetItems().size(), 5);
    // Card 2 is the default page, so it lies in the middle. With each step away the scale falls by
    // 0.7 and alpha by 0.5. The height is 59 - 59 * d * d for a distance of d cards: 59, 0, -177.
    // The second step sideways is 0.6 of the first: 562 + 337.2 = 899.2.
    expect(2, {0, 59, 2.5f, 1});
    expect(3, {562, 0, 1.8f, 0.5f});
    expect(4, {899.2f, -177, 1.1f, 0});
    expect(1, {-562, 0, 1.8f, 0.5f});
    EXPECT_EQ(carousel.GetItems()[0]->GetSceneObject().FindComponent<engine::CanvasGroup>()->GetAlpha(), 0);
    // Forgets what the scroll to the default page may have reported.
    changed.clear();
    for (int i = 0; i < 2; i++) {
        carousel.ClickSwapRight();
        // Lets the page come to rest before the next click.
        Wait(1);
    }
    // The second click changes nothing, although there is still a card with index 4.
    EXPECT_EQ(changed, "3") << "the last page that can be selected";
    expect(3, {0, 59, 2.5f, 1});
    carousel.count = 0;
    carousel.RecreateContent();
    // Without cards there is no page to go to, and the click must do no harm.
    carousel.ClickSwapLeft();
    EXPECT_TRUE(carousel.GetItems().empty());
}

TEST_F(ListsTest, ShadowsTellWhereAListGoesOn) {
    auto& object = engine::Instantiate(engine.resources.Load<engine::SceneObject>("List"));
    auto& list = *object.FindComponentBelow<engine::ScrollView>();
    const auto see = [&](float way) {
        // The content is 300 high in a view of 100, so it can move from 0 at the top to 200 at the
        // bottom.
        list.GetContent()->SetAnchoredPosition({0, way});
        // Gives the shadows time to fade, so that alpha is clearly on one side of 0.5.
        Wait(0.5f);
        std::string seen;
        for (const char* const line : {"List/Top", "List/Bottom"})
            seen +=
                object.FindChild(line)->FindComponent<engine::CanvasGroup>()->GetAlpha() > 0.5f ? '+' : '-';
        return seen;
    };
    EXPECT_EQ(see(0), "-+");
    // So near to the top, the upper shadow keeps the state it had. Coming from 0 it stays hidden,
    // but coming from 100, two checks below, it stays visible.
    EXPECT_EQ(see(1.5f), "-+");
    EXPECT_EQ(see(100), "++");
    EXPECT_EQ(see(1.5f), "++");
    EXPECT_EQ(see(200), "+-");
    EXPECT_EQ(see(0), "-+");
}

}  // namespace
}  // namespace widgets
