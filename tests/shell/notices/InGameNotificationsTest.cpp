/*
 * Checks the notices that slide in one at a time on the main screen. The fixture locks the dialog
 * stack, so what a test reports through the account, its clan or the events has to wait. Listen
 * unlocks the stack and joins the names of the notices in the order in which they appear. It
 * leaves the stack unlocked, so a second call hears only what has been reported since the first.
 */
#include "base/json/JsonDocument.h"
#include "engine/input/Input.h"
#include "net/account/Events.h"
#include "net/clans/Clan.h"
#include "shell/GameFixture.h"

namespace shell {
namespace {

struct InGameNotificationsTest : GameFixture {
    InGameNotificationsTest() {
        Stack().LockInterface();
        auto& account = *net::Account::Instance;
        account.SetHint(net::Account::Hint::Tasks);
        account.clan = std::make_shared<net::Clan>();
        const base::JsonDocument member(R"({"id":"8","name":"Greta","level":4})");
        account.clan->AddMember(member.Root());
        // Gives both tasks a value to start from, so that later progress counts as a rise.
        Progress(0, 0);
    }

    static ui::UIControlStack& Stack() { return *ui::UIControlStack::GetActive(); }
    // Sets the progress of the two daily tasks. The one for stars is the first in the list.
    static void Progress(int enemies, int stars) {
        // The order of the arguments is the reverse of the list. Progress(3, 0) makes
        // {"tasks":[{"id":"STARS","progress":0},{"id":"KILL_ENEMIES","progress":3}]}.
        const base::JsonDocument profile(R"({"tasks":[{"id":"STARS","progress":)" + std::to_string(stars) +
                                         R"(},{"id":"KILL_ENEMIES","progress":)" + std::to_string(enemies) +
                                         "}]}");
        net::Account::Instance->UpdateProfile(profile.Root());
    }
    static void GretaComes() { net::Account::Instance->clan->SetOnline("8", {}); }
    static const engine::SceneObject& Container() { return Main().Canvas().Notifications().GetSceneObject(); }

    // The notifications that appear from now on, in their order.
    std::string Listen() {
        Stack().UnlockInterface();
        std::string seen;
        const engine::SceneObject* last = nullptr;
        // The number of frames is fixed, so all the expected notices have to appear within it. An
        // empty result means that none came in that time.
        for (int i = 0; i < 1200; i++) {
            Frames(1);
            const auto& children = Container().GetChildren();
            EXPECT_LE(children.size(), 1u);
            // A notice stays for many frames, so it counts only when the object differs from the
            // last one seen. The old pointer is compared but not read again, as its object may be
            // gone.
            if (children.empty() || children[0].get() == last) continue;
            last = children[0].get();
            seen += last->FindChild("Name")->FindComponent<engine::Text>()->GetText() + "|";
        }
        return seen;
    }
};

TEST_F(InGameNotificationsTest, ComeOneAfterTheOther) {
    GretaComes();
    net::Events::EventClanMessageUpdated();
    // Greta comes twice while the stack is locked, yet she is listed once and keeps her first
    // place.
    GretaComes();
    EXPECT_EQ(Listen(), "Greta|Your clan has a new notice|");
}

TEST_F(InGameNotificationsTest, TellOfTheFirstTaskThatCameOn) {
    Progress(3, 0);
    Progress(7, 1);
    Progress(8, 2);
    // Both tasks have risen since 0 and 0, but only the first in the list is told of.
    EXPECT_EQ(Listen(), "Win stars|");
    Progress(8, 2);
    EXPECT_EQ(Listen(), "");
    // Only the enemies rise here, from 8 to 9, so now the second task has its turn.
    Progress(9, 2);
    EXPECT_EQ(Listen(), "Defeat enemies|");
}

TEST_F(InGameNotificationsTest, TellOnceWhatThePiggyBankHasSwallowed) {
    const auto fill = [](const char* bank) {
        const base::JsonDocument profile(std::string(R"({"piggyBank":)") + bank + "}");
        net::Account::Instance->UpdateProfile(profile.Root());
    };
    const base::JsonDocument before(R"({"piggyBank":{"required":100,"current":10}})");
    net::Account::Instance->UpdateProfile(before.Root(), true);
    fill(R"({"current":20})");
    // The piggy bank also fills during a battle, while the main screen is inactive.
    Main().Canvas().GetSceneObject().SetActive(false);
    fill(R"({"current":35})");
    Main().Canvas().GetSceneObject().SetActive(true);
    // An update without an amount adds no notice, and the rises to 20 and 35 are told of together.
    fill(R"({"adsCount":1})");
    EXPECT_EQ(Listen(), "Piggy bank|");
    fill(R"({"current":5})");
    EXPECT_EQ(Listen(), "") << "the amount has fallen, because a new week has begun";
}

TEST_F(InGameNotificationsTest, GoWithASwipeOrWhenTheyAreCancelled) {
    GretaComes();
    net::Events::EventClanMessageUpdated();
    Stack().UnlockInterface();
    Frames(60);
    ASSERT_EQ(Container().GetChildren().size(), 1u);
    auto* const notice = Container().GetChildren()[0]->FindComponent<SlidingNotice>();
    engine::PointerEvent swipe;
    swipe.isEligibleForClick = true;
    swipe.delta = {5, 0};
    notice->OnDrag(swipe);
    Frames(15);
    EXPECT_TRUE(Container().FindDeepChild("Portrait")) << "a swipe to the right doesn't remove the notice";
    swipe.delta = {-5, 0};
    notice->OnDrag(swipe);
    Frames(15);
    EXPECT_FALSE(Container().FindDeepChild("Portrait"));
    // The flag was set before the first drag. It has to be cleared by now, or the swipe would also
    // count as a click.
    EXPECT_FALSE(swipe.isEligibleForClick);
    EXPECT_EQ(Container().GetChildren().size(), 1u) << "the next notice appears";

    GretaComes();
    // Cancelling takes the notice on the screen and also those that still wait, so Listen hears
    // nothing afterwards.
    Main().CancelCurrentNotifications();
    Frames(2);
    EXPECT_TRUE(Container().GetChildren().empty());
    EXPECT_EQ(Listen(), "");
}

}  // namespace
}  // namespace shell
