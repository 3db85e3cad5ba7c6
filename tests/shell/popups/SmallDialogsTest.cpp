/*
 * Checks a handful of small dialogs, each opened as a prepared scene and then worked by touches
 * and keys. The tests compare what the player sees with the requests that reach the server.
 * AddReplies lets a test decide how the server answers a command, and Wait gives that answer time
 * to arrive. Several tests repeat a touch or a key to prove that it has no second effect.
 */
#include "engine/input/Input.h"
#include "engine/text/InputField.h"
#include "meta/tutorial/UIHelloDialog.h"
#include "net/clans/Clan.h"
#include "shell/SceneFixture.h"
#include "shell/popups/UIChangeAccountControl.h"
#include "shell/popups/UIDeletionCancelDialog.h"
#include "shell/popups/UIDeletionConfirmDialog.h"
#include "shell/popups/UIGiftScreen.h"
#include "shell/popups/UIReviewDialog.h"
#include "widgets/UITextInputDialog.h"

namespace shell {
namespace {

struct SmallDialogsTest : SceneFixture {
    void AddReplies(const char* replies) {
        const base::JsonDocument document(replies);
        player->server->AddReplies(document.Root());
    }
    void Touch(const glm::vec2& place) {
        // The press and the release are handled in different frames, as with a real finger.
        for (const auto kind :
             {engine::WindowEvent::Kind::PointerDown, engine::WindowEvent::Kind::PointerUp}) {
            engine.input.Add({.kind = kind, .position = place});
            Wait(0.02f);
        }
    }
};

TEST_F(SmallDialogsTest, HelloLeadsToTheRules) {
    Open("hello");
    std::string opened;
    engine::SetLogSink([&](engine::LogLevel, std::string_view line) { opened += std::string(line) + "\n"; });
    const auto* const text =
        Find<meta::UIHelloDialogHandleLinks>().GetSceneObject().FindComponent<engine::Text>();
    const engine::Camera* const camera = text->GetCanvas()->GetWorldCamera();
    // The first point found on each link, and one beside the links.
    std::map<int, glm::vec2> places;
    // Feels its way over the canvas in steps of 8. The number of the link is the key and
    // try_emplace keeps the first place for each, so two links and the space beside them make
    // three entries.
    for (float y = 0; y < 2208; y += 8)
        for (float x = 0; x < 1242; x += 8) places.try_emplace(text->FindLink({x, y}, camera), x, y);
    ASSERT_EQ(places.size(), 3u);
    // The shift by 4 moves the touch from the edge into the link. The map is sorted by link, which
    // gives the expected order, and the place beside the links opens nothing.
    for (const auto& [link, place] : places) Touch(place + glm::vec2(4));
    EXPECT_EQ(opened, "Opens https://zelvan.example/terms\nOpens https://zelvan.example/privacy\n");
}

TEST_F(SmallDialogsTest, AnAccountIsOnlyLeavingWhenTheServerSaysSo) {
    Open("deletion");
    const auto& dialog = Find<UIDeletionConfirmDialog>();
    // There is one refusal for two touches, and afterwards the dialog is still open and the
    // account unmarked, so the player can try again.
    AddReplies(R"({"DeleteAccount":{"error":{"code":3}}})");
    Do("touch Delete");
    Do("touch Delete");
    Wait(0.5f);
    EXPECT_FALSE(dialog.IsHidden());
    EXPECT_FALSE(net::Account::Instance->IsAccountMarkForDeletion());

    // Forgets the requests of the refused attempt, so that only the new one is compared.
    TakeSent();
    AddReplies(R"({"DeleteAccount":{"profile":{"deleteTime":1798500000000}}})");
    Do("touch Delete");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"DeleteAccount\"}\n");
    Wait(0.1f);
    EXPECT_TRUE(dialog.IsHidden());
    EXPECT_TRUE(net::Account::Instance->IsAccountMarkForDeletion());
}

TEST_F(SmallDialogsTest, ALeavingAccountCanStay) {
    Open("deletion-reminder");
    const auto& dialog = Find<UIDeletionCancelDialog>();
    Do("touch Stop");
    // This dialog closes with the touch itself, without waiting for the server. Whether the
    // account stays is checked only once the answer has had time to arrive.
    EXPECT_TRUE(dialog.IsHidden());
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"CancelDelete\"}\n");
    Wait(0.1f);
    EXPECT_FALSE(net::Account::Instance->IsAccountMarkForDeletion());
}

TEST_F(SmallDialogsTest, AnotherAccountIsAskedForOnce) {
    // Only the first id is sent, as a number. "7x" isn't a number, and 99999999999 doesn't fit
    // into 32 bits, so neither leads to a request.
    for (const auto& [id, request] :
         {std::pair("77", "{\"cmd\":\"GetAuthData\",\"id\":77}\n"), {"7x", ""}, {"99999999999", ""}}) {
        Open("account-switch");
        const engine::Ref dialog = &Find<UIChangeAccountControl>();
        Do("touch Id");
        Do(std::string("type ") + id);
        Do("key enter");
        // The second press must not repeat the request.
        Do("key enter");
        EXPECT_EQ(TakeSent(), request);
        Wait(1);
        // The dialog is destroyed in all three cases, even if nothing was sent.
        EXPECT_FALSE(dialog);
    }
}

TEST_F(SmallDialogsTest, AReviewNeedsWords) {
    Open("review");
    auto& dialog = Find<UIReviewDialog>();
    dialog.Rate = 3;
    // A rating alone isn't enough: without words nothing is sent, and the dialog stays for the
    // words that follow.
    Do("touch Send");
    EXPECT_EQ(TakeSent(), "");
    Do("touch Words");
    Do("type Good");
    Wait(1);
    EXPECT_LT(dialog.GetTransform().GetLocalPosition().y, -300) << "above the keyboard";
    Do("touch Send");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"SendReview\",\"message\":\"Good\",\"rate\":3}\n");
    EXPECT_TRUE(dialog.IsHidden());
}

TEST_F(SmallDialogsTest, ANoticeIsWrittenAnewFromTheOldOne) {
    auto& account = *net::Account::Instance;
    account.clan = std::make_shared<net::Clan>();
    account.clan->noticeText = "Old <b>words</b>";
    Open("clan-notice");
    EXPECT_EQ(See("Words/Label"), "Old <b>words</b>\n");
    // Nothing has been touched yet, so the field must have the focus from the start, with the
    // cursor behind the old text.
    Do("type !");
    EXPECT_EQ(See("Words/Label"), "Old <b>words</b>!\n");
    auto& dialog = Find<widgets::UITextInputDialog>();
    std::string saved;
    // The dialog hands its text to whoever listens, so the test looks here and not at the
    // requests.
    dialog.OnMessageSavedEvent.Add(nullptr, [&](const std::string& text) { saved = text; });
    dialog.SetInputFieldText("New");
    Do("touch Ok");
    EXPECT_EQ(saved, "New");
    EXPECT_TRUE(dialog.IsHidden());
}

TEST_F(SmallDialogsTest, AGiftShowsItsSenderAndTellsWhenItIsTaken) {
    Open("gift");
    auto& screen = Find<UIGiftScreen>();
    net::Profile sender;
    sender.avatar = "Healer";
    screen.Init(sender);
    const auto* const face = screen.GetSceneObject().FindDeepChild("Sender/Face");
    // Exactly one picture is expected, so the sender's avatar must not be drawn on top of another.
    const auto pictures = face->FindComponentsBelow<engine::Image>();
    ASSERT_EQ(pictures.size(), 1u);
    EXPECT_EQ(pictures[0]->GetSprite(), engine.resources.Load<engine::Sprite>("cards/Healer"));
    int taken = 0;
    // Adds 1 only if the screen is already hidden when the event comes. The total of 1 after two
    // touches proves both the order and that the event isn't repeated.
    screen.eventCompleteAndClose.Add(nullptr, [&] { taken += screen.IsHidden(); });
    Do("touch Go");
    Do("touch Go");
    EXPECT_EQ(taken, 1);
}

}  // namespace
}  // namespace shell
