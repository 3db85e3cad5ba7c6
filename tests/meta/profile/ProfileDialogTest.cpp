/*
 * Drives the profile dialog and the dialog for a new name through account updates, taps and
 * prepared server replies. The tests read the result from the visible text, from the stack of open
 * dialogs and from the commands that were sent. Waits stand between steps because dialogs open,
 * close and receive replies over time.
 */
#include "foundation/settings/ApplicationSettings.h"
#include "meta/profile/UIProfileDialog.h"
#include "meta/profile/UISetNameControl.h"
#include "net/account/Profile.h"
#include "shell/SceneFixture.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {
namespace {

struct ProfileDialogTest : SceneFixture {
    // The setting is static and outlives the fixture, so it is put back for the tests that follow.
    ~ProfileDialogTest() override { foundation::ApplicationSettings::IsShowRoomActive.SetValue(false); }
    int CountRows() {
        return static_cast<int>(
            Find<UIProfileDialog>().GetSceneObject().FindComponentsBelow<ProfileReplayItem>().size());
    }
};

TEST_F(ProfileDialogTest, FollowsTheAccount) {
    Open("profile");
    Update(R"({"profile":{"name":"Ariadna","power":77}})");
    EXPECT_EQ(See("UIProfileDialog/Name"), "Ariadna\n");
    EXPECT_EQ(See("Info/Facts/Power/Amount"), "77\n");
    EXPECT_EQ(See("Tabs/Items/Replays"), "");
    auto& dialog = ui::UIControlStack::GetActive()->Create<UIProfileDialog>(ui::DialogMode::Popup, false);
    dialog.Init();
    dialog.Show();
    Wait(1);
    // The stack is counted after a second, when the older dialog has had time to go.
    EXPECT_EQ(ui::UIControlStack::GetActive()->GetStack(true).size(), 1u)
        << "the new profile replaces the open one";
}

TEST_F(ProfileDialogTest, ListsEachBattleOnce) {
    Open("profile-battles");
    auto& dialog = Find<UIProfileDialog>();
    // The battles are chosen, left and chosen again without a wait, so two fillings of the same
    // list could overlap. Five rows must result, not ten.
    dialog.OnSetSlider(3);
    dialog.OnSetSlider(0);
    dialog.OnSetSlider(3);
    Wait(0.5f);
    EXPECT_EQ(CountRows(), 5);
}

TEST_F(ProfileDialogTest, ShowsWhomThePlayerHasInvited) {
    Open("profile-other");
    Do("touch Info/Clan/Invite");
    Wait(0.5f);
    Do("touch ClanInviteDialog/Invite");
    Wait(1);
    EXPECT_EQ(See("Info/Clan"), "No clan\n");
}

TEST_F(ProfileDialogTest, SavesAnotherName) {
    Open("set-name");
    auto& dialog = Find<UISetNameControl>();
    const std::string own = net::Account::Instance->profile->name;
    // The player's own name, blanks and an empty name must not reach the server, even though Ok is
    // pressed.
    for (const std::string& name : {own, std::string("  "), std::string()}) {
        dialog.CheckForValidName(name);
        dialog.UIClickOk();
        EXPECT_EQ(TakeSent(), "") << name;
    }
    // The replies are used in turn: the first press of Ok meets error 4, the second meets success.
    const base::JsonDocument replies(R"({"SetName":[{"error":{"code":4},"code":4},{}]})");
    player->server->AddReplies(replies.Root());
    auto& field = *dialog.GetSceneObject().FindComponentBelow<engine::InputField>();
    // Three four-byte UTF-8 characters follow the name. They must be gone from the command, which
    // carries just "Rook".
    field.SetText("Rook\xF0\x9F\x91\x8D\xF0\x9F\x91\x8D\xF0\x9F\x8F\xBD");
    dialog.CheckForValidName(field.GetText());
    dialog.UIClickOk();
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"SetName\",\"name\":\"Rook\"}\n");
    Wait(1);
    EXPECT_TRUE(ui::UIControlStack::GetActive()->HasControl("UISetNameError"));
    // A refusal leaves the dialog open, so the same name can be sent again without typing it.
    EXPECT_FALSE(dialog.IsHidden());
    dialog.UIClickOk();
    Wait(0.2f);
    EXPECT_TRUE(dialog.IsHidden());
    EXPECT_EQ(net::Account::Instance->profile->name, "Rook");
}

}  // namespace
}  // namespace meta
