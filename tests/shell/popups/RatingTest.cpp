/*
 * Checks how the game asks for a rating when the server wants one. Ask delivers the server's
 * event, whose form decides between the game's own dialog and the question of the store. The
 * dialog waits until the stack is unlocked and no reward is on its way. The answers are read from
 * the requests sent to the server and from the log, where the store leaves its traces.
 */
#include "base/json/JsonDocument.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "shell/GameFixture.h"
#include "shell/popups/RateUsDialog.h"
#include "widgets/rewards/RewardItemCreator.h"

namespace shell {
namespace {

struct RatingTest : GameFixture {
    RatingTest() {
        player->server->told.Add(nullptr, [this](std::string_view kind, std::string_view what) {
            // The server reports other things here as well, but only what the client has sent is
            // collected.
            if (kind == "Sent") sent += what;
        });
    }
    // The store's review object is shared, so an error set by a test would spoil the next one.
    ~RatingTest() override { StoreReview::Get().error = StoreReview::ErrorCode::NoError; }

    static ui::UIControlStack& Stack() { return *ui::UIControlStack::GetActive(); }
    // The server asks for a rating.
    static void Ask(const std::string& name, int form) {
        const std::string request = R"({"name":")" + name + R"(","form":)" + std::to_string(form) + "}";
        const base::JsonDocument payload(request);
        net::Account::Instance->HandleEvent("RateUs", payload.Root());
    }
    // Returns whether the store was asked for a review since the last call.
    bool TakeStore() { return std::exchange(told, {}).find("The store may ask") != std::string::npos; }
    std::string TakeSent() { return std::exchange(sent, {}); }

    std::string sent;
};

TEST_F(RatingTest, AsksInItsOwnWayAndTellsTheAnswer) {
    struct Case {
        int form;
        const char* content;
        bool isYes;
    };
    // The form picks the one part of the dialog that is active: -1 and 1 show "Liked", 2 shows
    // "Won" and 5 shows "Helped".
    for (const auto& [form, content, isYes] :
         {Case{-1, "Liked", true}, {1, "Liked", false}, {2, "Won", true}, {5, "Helped", false}}) {
        SCOPED_TRACE(form);
        Ask("tower2", form);
        Frames(2);
        auto* const dialog = Stack().GetControl<RateUsDialog>();
        ASSERT_TRUE(dialog);
        for (const std::string part : {"Liked", "Won", "Helped"})
            EXPECT_EQ(dialog->GetSceneObject().FindChild(part)->IsActive(), part == content);
        EXPECT_TRUE(Stack().IsInterfaceLocked());
        // Drops what was logged before the answer, so that the next call tells only of the
        // answer's effect.
        TakeStore();
        // Closing the dialog without an answer counts as a no.
        isYes ? dialog->ClickYesOrNo(true) : dialog->Hide();
        EXPECT_EQ(TakeStore(), isYes);
        // A yes is sent as 5 and a no as 0, together with the event just as the server sent it.
        EXPECT_EQ(TakeSent(), R"({"cmd":"SendReview","message":"","rate":)" + std::string(isYes ? "5" : "0") +
                                  R"(,"event":{"name":"tower2","form":)" + std::to_string(form) + "}}");
        Frames(60);
        EXPECT_FALSE(Stack().IsInterfaceLocked());
        // The dialog has closed by now, and closing must not send a second answer after a yes.
        EXPECT_EQ(TakeSent(), "");
    }
}

TEST_F(RatingTest, LeavesOldPhonesAlone) {
    // Version 21 is the first for which the dialog appears.
    for (const int version : {20, 21}) {
        MainController::androidVersion = [version] { return version; };
        Ask("tower2", 1);
        Frames(2);
        EXPECT_EQ(Stack().GetControl<RateUsDialog>() != nullptr, version == 21);
    }
    // The function is static and would otherwise change the version for the tests that follow.
    MainController::androidVersion = {};
}

TEST_F(RatingTest, WaitsForItsMomentAndKeepsTheLastRequest) {
    Stack().LockInterface();
    Ask("first", 1);
    // The second request replaces the first while both wait, so only one dialog comes and it
    // carries the later name.
    Ask("second", 1);
    Frames(3);
    EXPECT_TRUE(Stack().IsEmpty());
    // The dialog waits until the player has seen the reward.
    auto* const gold = widgets::RewardItemCreator::CreateGold(5);
    ASSERT_TRUE(gold);
    // The reward's animation takes over from the lock as the reason to wait: after 10 frames it
    // still holds the dialog back, and within 200 more it has ended.
    gold->StartAnimation(true, widgets::TypeStartAnimation::ScaleFade, true);
    Stack().UnlockInterface();
    Frames(10);
    EXPECT_TRUE(Stack().IsEmpty());
    Frames(200);
    ASSERT_TRUE(Stack().GetControl<RateUsDialog>());
    EXPECT_EQ(Stack().GetControl<RateUsDialog>()->Data.name, "second");
    Stack().HideAll(false);
    Frames(3);
    EXPECT_TRUE(Stack().IsEmpty());
}

TEST_F(RatingTest, WaitsUntilTheRewardsOfAChestHaveLanded) {
    auto& screen = Stack().Create<meta::UIOpenChestControl>(ui::DialogMode::Fullscreen, false);
    screen.Create();
    screen.Show();
    Frames(60);
    Ask("tower12", 1);
    net::Chest chest;
    chest.gold = 5;
    screen.MakeAllFinishActions(&chest);
    RunUntil([] { return ui::UIFlyingRewardBase::IsAnyFlying(); });
    // The chest's screen has left the stack already, so the flying reward is all that keeps the
    // dialog waiting.
    EXPECT_TRUE(Stack().IsEmpty());
    RunUntil([] { return Stack().HasControl<RateUsDialog>(); });
    EXPECT_FALSE(ui::UIFlyingRewardBase::IsAnyFlying());
}

TEST_F(RatingTest, LeavesTheQuestionToTheStore) {
    TakeStore();
    // Form 0 opens no dialog and sends the server no review. The question goes straight to the
    // store.
    Ask("store", 0);
    Frames(2);
    EXPECT_TRUE(TakeStore());
    StoreReview::Get().error = StoreReview::ErrorCode::NotAvailable;
    Ask("store", 0);
    Frames(2);
    // This has to come before TakeStore, which empties the log.
    EXPECT_NE(told.find("NotAvailable"), std::string::npos);
    EXPECT_FALSE(TakeStore());
    EXPECT_TRUE(Stack().IsEmpty());
    EXPECT_EQ(TakeSent(), "");
}

}  // namespace
}  // namespace shell
