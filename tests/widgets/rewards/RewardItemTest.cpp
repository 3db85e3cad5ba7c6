/*
 * Follows single reward icons from creation to landing, and checks the smaller reward widgets.
 * RewardItemTest creates an icon for 20 gold and writes its events into log, so the text shows
 * both their order and their timing. Creating an icon holds its amount back from the visible
 * balance, and arrival returns it. SmallRewardsTest builds its widgets from JSON and places them
 * inside the panel.
 */
#include <utility>

#include "engine/canvas/Canvas.h"
#include "ui/controls/RectTransformExtension.h"
#include "widgets/rewards/BarFixture.h"
#include "widgets/rewards/RewardItemCreator.h"
#include "widgets/rewards/RewardSimple.h"
#include "widgets/rewards/SimpleFlyingTweener.h"

using ui::RectTransformExtension::GetScreenPosition;

namespace widgets {
namespace {

struct RewardItemTest : BarFixture {
    RewardItemTest() {
        item->eventMove.Add(nullptr, [this] { log += "move "; });
        item->eventAppearTarget.Add(nullptr, [this] { log += "arrive "; });
        item->eventComplete.Add(nullptr, [this] { log += "complete "; });
    }
    // An icon that has completed destroys itself and leaves the reference empty. One still alive
    // is removed before the base fixture takes down the panel it flies to.
    ~RewardItemTest() override { engine::DestroyNow(item ? &item->GetSceneObject() : nullptr); }

    glm::vec2 PlaceOfIcon() const {
        // Measures the moving child in screen pixels, so that positions can be compared across
        // canvases.
        return GetScreenPosition(item->GetSceneObject().FindDeepChild("Flying")->GetTransform());
    }
    void ExpectAt(const glm::vec2& place) const {
        EXPECT_NEAR(PlaceOfIcon().x, place.x, 2);
        EXPECT_NEAR(PlaceOfIcon().y, place.y, 2);
    }

    // Initialized after the base fixture, so the panel and the account already exist when the icon
    // is created.
    engine::Ref<RewardItem> item = RewardItemCreator::CreateGold(20);
    std::string log;
};

TEST_F(RewardItemTest, DrawsBackAndFliesToWhereTheTargetIsNow) {
    item->StartAnimation(false, TypeStartAnimation::ScaleFade, true);
    ExpectAt({621, 839});
    Wait(1);
    // The icon first draws back, from 839 to below 780, and no event has been reported yet.
    EXPECT_LT(PlaceOfIcon().y, 780);
    EXPECT_EQ(log, "");
    Wait(0.2f);
    // Moves the target during the animation. The icon must land at the new place, so the target's
    // position cannot be fixed at the start.
    bar->GoldCoinIcon().SetAnchoredPosition({90, -60});
    Wait(0.36f);
    EXPECT_EQ(log, "move ");
    Wait(0.04f);
    EXPECT_EQ(log, "move arrive ");
    ExpectAt(GetScreenPosition(bar->GoldCoinIcon()));
    Wait(1.1f);
    EXPECT_EQ(log, "move arrive complete ");
    // The icon outlives its arrival for a while and is destroyed only when it completes.
    EXPECT_FALSE(item);
}

TEST_F(RewardItemTest, HidesTheAmountUntilItFadesIn) {
    item->StartAnimation(false, TypeStartAnimation::ScaleFade, true);
    EXPECT_EQ(item->GetSceneObject().FindDeepChild("Amount")->FindComponent<engine::Text>()->GetAlpha(), 0);
}

TEST_F(RewardItemTest, ChangesItsCanvasWithoutAJump) {
    auto& camera = engine::SceneObject::Create("Camera").AddComponent<engine::Camera>();
    camera.isOrthographic = true;
    camera.orthographicSize = 77;
    auto& canvas = engine::SceneObject::Create("Canvas").AddComponent<engine::Canvas>();
    canvas.SetMode(engine::CanvasMode::Camera);
    canvas.SetWorldCamera(&camera);
    // Lets the new canvas take its size from the camera before anything is measured.
    engine.Step(0);
    const glm::vec2 before = PlaceOfIcon();
    // The new canvas has a different scale, so the icon's local position has to change for its
    // place on the screen to stay the same.
    item->ChangeParent(canvas.GetRect(), canvas);
    ExpectAt(before);
    item->ChangeParentToTargetCanvas();
    ExpectAt(before);
}

TEST_F(RewardItemTest, EndsWhereItIsWithoutATarget) {
    item->StartAnimation(true, TypeStartAnimation::Static, true);
    Wait(0.5f);
    // The target vanishes in mid-flight. The icon stays where it was but still reports its
    // arrival, because that returns the 20 gold: 980 becomes 1000 again.
    engine::DestroyNow(&bar->GoldCoinIcon().GetSceneObject());
    const glm::vec2 last = PlaceOfIcon();
    Wait(0.4f);
    ExpectAt(last);
    EXPECT_EQ(log, "move arrive ");
    EXPECT_EQ(Mine().goldController.Visual(), 1000);
}

TEST_F(RewardItemTest, ADeadOneStartsNothing) {
    item->Kill();
    item->StartAnimation(true, TypeStartAnimation::Static, true);
    Wait(3);
    EXPECT_EQ(log, "");
    // Without a flight there is no completion, and so nothing that would destroy the icon.
    EXPECT_TRUE(item);
}

TEST_F(RewardItemTest, TheFirstAmountOfARewardCounts) {
    net::SimpleReward reward;
    EXPECT_EQ(RewardItemCreator::CreateReward(reward), nullptr);
    reward.Gems = 3;
    EXPECT_TRUE(RewardItemCreator::CreateReward(reward));
    // The new icon holds back its 3 gems: 100 - 3 = 97.
    EXPECT_EQ(Mine().gemsController.Visual(), 97);
    reward.Gold = 100;
    reward.Stars = 5;
    EXPECT_TRUE(RewardItemCreator::CreateReward(reward));
    // With stars, gold and gems all set, the stars are chosen: 40 - 5 = 35.
    EXPECT_EQ(Mine().starsController.Visual(), 35);
    EXPECT_EQ(RewardItemCreator::CreateReward({foundation::PriceInfo::CurrencyType::Real, 5}), nullptr);
}

struct SmallRewardsTest : BarFixture {
    template <class T>
    T& Make(const char* text) {
        // The lambda keeps only the pointer, so the text must last as long as the resource; the
        // string literals passed here do.
        engine.resources.Add("Made", [text] { return std::string(text); });
        return engine::Instantiate(engine.resources.Load<T>("Made"), &bar->GetSceneObject());
    }
};

TEST_F(SmallRewardsTest, PopOutAndFlyToAFixedPlace) {
    const engine::Ref<SimpleFlyingTweener> star = &Make<SimpleFlyingTweener>(R"({
        "rect": "center 10 10", "SimpleFlyingTweener": { "soundPlayer": "Sounds/UIPlayer", "sparks": "Sparks", "image": "Icon", "trailObject": "Trail" },
        "children": { "Sparks": { "ParticleSystem": {} }, "Icon": { "Image": {} }, "Trail": {} } })");
    int arrived = 0;
    star->SetTargetPosition({50, 60, 0});
    star->SetCompleteAction({nullptr, [&] { arrived++; }});
    // Killed before its launch, the star neither flies nor reports anything during the next 2
    // seconds.
    star->Kill();
    star->ShowAndLaunch();
    Wait(2);
    EXPECT_EQ(arrived, 0);
    // A star that never lands calls its complete action when it is destroyed.
    engine::DestroyNow(&star->GetSceneObject());
    // Resets the counter as well, so that the second star starts from zero.
    EXPECT_EQ(std::exchange(arrived, 0), 1);

    const engine::Ref<SimpleFlyingTweener> other =
        &engine::Instantiate(engine.resources.Load<SimpleFlyingTweener>("Made"), &bar->GetSceneObject());
    other->typeDirection = ui::TypeDirection::center;
    other->SetTargetPosition({50, 60, 0});
    other->SetCompleteAction({nullptr, [&] { arrived++; }});
    other->ShowAndLaunch();
    Wait(0.8f);
    // The star first pops out to about -200, away from its goal at 60, and lands within the next
    // 0.4 seconds.
    EXPECT_NEAR(other->GetTransform().GetLocalPosition().y, -200, 10);
    Wait(0.4f);
    EXPECT_EQ(arrived, 1);
    EXPECT_NEAR(other->GetTransform().GetLocalPosition().y, 60, 1);
    Wait(1.1f);
    EXPECT_FALSE(other);
}

TEST_F(SmallRewardsTest, WhatARewardLacksTakesNoRoom) {
    auto& row = Make<RewardSimpleContainer>(R"({
        "RewardSimpleContainer": { "list": ["Gold", "Gems"] }, "children": {
            "Gold": { "rect": "center 10 10", "RewardSimple": { "_type": "Coin", "content": "Content", "text": "Amount" },
                "children": { "Content": { "LayoutElement": { "preferredSize": [130, 50] }, "children": { "Amount": { "Text": "" } } } } },
            "Gems": { "rect": "center 10 10", "RewardSimple": { "_type": "Gem", "content": "Content", "text": "Amount" },
                "children": { "Content": { "LayoutElement": { "preferredSize": [130, 50] }, "children": { "Amount": { "Text": "" } } } } } } })");
    RewardSimple* const gold = row.GetItem(ItemTypeEnum::Coin);
    RewardSimple* const gems = row.GetItem(ItemTypeEnum::Gem);
    gold->InitializeItem(true, "250");
    gems->InitializeItem(false, "");
    // The width comes from the content's preferred size of 130. An item initialized with false
    // shrinks to zero, so the row leaves no gap for it.
    EXPECT_EQ(gold->GetRect().GetSize().x, 130);
    EXPECT_EQ(gold->Text().GetText(), "250");
    EXPECT_EQ(gems->GetRect().GetSize().x, 0);
    EXPECT_EQ(row.GetItem(ItemTypeEnum::Star), nullptr);
}

}  // namespace
}  // namespace widgets
