/*
 * Checks the settings screen from the tap on a button to its effect on the display, the sound, the
 * language, the notifications and the account. The fixture builds a dialog stack over real
 * templates and a server whose requests the test reads and answers by hand. Tap works the buttons,
 * Change plays an update of the account, and Read and IsSeen look at the result. Many settings are
 * global and outlive a test, so some tests put them back.
 */
#include "shell/settings/UISettingsControl.h"

#include "base/json/JsonDocument.h"
#include "engine/Display.h"
#include "engine/scene/Layers.h"
#include "engine/sound/SoundIndex.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "foundation/audio/SoundManager.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/CommandFixture.h"
#include "net/social/SocialManager.h"
#include "shell/notices/NotificationManager.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/ChangeLanguageDialog.h"

#include <Paths.h>

namespace shell {
namespace {

namespace Settings = foundation::ApplicationSettings;
using widgets::ChangeLanguageDialog;

// Lets dialogs open without the panels of the game around them. The calls do nothing, and the one
// that has to return an animation returns an empty sequence.
struct NoPanels : ui::IUIBroker {
    void ShowProfileDialog(engine::Component&, const std::string&) override {}
    void ShowClanBossScreenDialog() override {}
    void ReturnFromReplayToGame() override {}
    void AdjustResourcePanel(engine::Camera&, const ui::DialogSettings&) override {}
    void AdjustChestPanel(const ui::DialogSettings&) override {}
    void GemDialogClickOk(battle_ui::UISurvivalResurrectDialog&) override {}
    void ShowResourceWindow(bool, bool) override {}
    void HideResourceWindow(bool, engine::Event<>, bool) override {}
    engine::Sequence CreateStarToChest(const glm::vec2&, battle_ui::SurvivalProgressControl&) override {
        return engine::MakeSequence();
    }
};

struct SettingsControlTest : net::CommandFixture {
    SettingsControlTest() {
        engine.SetScreen({.width = 1242, .height = 2208});
        engine.layers.names.emplace_back("Chest3DUI");
        // The folders have to be known before the stack's template can be loaded below.
        for (const std::string& folder : {paths::Assets("/art"), paths::Templates()})
            engine.resources.AddFolder(folder);
        AddSounds(engine.resources, paths::Assets("/sounds/index.json"));
        foundation::Terms::SetLanguage("en");
        Settings::FollowDisplay();
        // The broker is registered before the stack is created, so that it is there for whatever
        // the stack opens.
        container->RegisterSingleton<ui::IUIBroker, NoPanels>();
        stack = &engine::Instantiate(engine.resources.Load<ui::UIControlStack>("Dialogs/Stack"));
        ui::UIControlStack::ChangeActive(stack.Get(), false);
        NotificationManager::SetIsEnabled(true);
        NotificationManager::Create();
    }

    void Open() {
        screen = &stack->Create<UISettingsControl>(ui::DialogMode::Fullscreen);
        // Gives the screen a second to finish opening before a test looks at it.
        engine.Step(0.5f);
        engine.Step(0.5f);
    }
    engine::SceneObject& Find(std::string_view path) const {
        // The path must exist, because the result is used without a check. Parts that are switched
        // off are found too, which IsSeen depends on.
        return *screen->GetSceneObject().FindDeepChild(path);
    }
    bool IsSeen(std::string_view path) const { return Find(path).IsActiveInHierarchy(); }
    std::string Read(std::string_view path) const {
        return Find(path).FindComponent<engine::Text>()->GetText();
    }
    void Tap(std::string_view path) {
        engine::PointerEvent event;
        // Calls the button directly instead of sending a touch, so this doesn't prove that the
        // button is in view or uncovered.
        Find(path).FindComponent<ui::UIButton>()->OnPointerClick(event);
        engine.Step(0.5f);
    }
    void Change(const std::string& account) {
        const base::JsonDocument document(account);
        net::Account::Instance->UpdateData(document.Root());
        // The open screen learns of the new data through this event.
        net::Events::EventAccountUpdated();
    }

    engine::Ref<ui::UIControlStack> stack;
    engine::Ref<UISettingsControl> screen;
};

TEST_F(SettingsControlTest, LetsEachChoiceCountAtOnce) {
    Open();
    EXPECT_EQ(Read("Main/FrameRate/Rate"), "60 Hz");
    Tap("Main/FrameRate");
    EXPECT_EQ(Read("Main/FrameRate/Rate"), "30 Hz");
    EXPECT_EQ(engine.display.frameRate, 30);
    // Back to 60 Hz, because the setting would stay for the tests that follow.
    Tap("Main/FrameRate");
    Tap("Main/Resolution/Choice/Items/Low");
    // The low resolution takes the width from 1242 to about half.
    EXPECT_EQ(engine.GetScreen().width, 622);
    // The resolution is put back by hand, as it is a global setting too.
    Settings::ResolutionIndex.SetValue(2);

    const auto& sounds = *foundation::SoundManager::GetInstance();
    Tap("Main/Music");
    EXPECT_FALSE(sounds.MusicActive());
    EXPECT_TRUE(IsSeen("Main/Music/Off"));
    // The music is on again before the sounds go off, so the next two checks show that the
    // switches don't affect each other.
    Tap("Main/Music");
    Tap("Main/Sounds");
    EXPECT_TRUE(sounds.MusicActive());
    EXPECT_FALSE(sounds.SFXActive());
    Tap("Main/Sounds");

    // Each tab must show its own page and hide the other two. The tab of the main page comes last,
    // so the way back is covered as well.
    for (const auto& [tab, page] : {std::pair("Player", "Account"), std::pair("Reminders", "Notifications"),
                                    std::pair("Game", "Main")}) {
        Tap("Pages/Items/" + std::string(tab));
        for (const char* one : {"Main", "Account", "Notifications"})
            EXPECT_EQ(IsSeen("Page/" + std::string(one)), std::string_view(one) == page) << one << page;
    }
}

TEST_F(SettingsControlTest, ShowsWhatTheAccountSays) {
    Open();
    EXPECT_FALSE(IsSeen("Main/Update"));
    // The message is JSON inside a string, with one text for each language. English finds "New".
    Change(
        R"({"shared":{"updateVersion":"2.5","updateMessage":"{\"de\":\"Neu\",\"en\":\"New\"}","socialLinksEnabled":"1"}})");
    EXPECT_EQ(Read("Main/Update/Name"), "Version 2.5 is here");
    EXPECT_EQ(Read("Main/Update/Note"), "New");
    // The labels follow the language without an update of the account. The message has no Russian
    // text, so the English one remains.
    foundation::Terms::SetLanguage("ru");
    EXPECT_EQ(Read("Main/Update/Name"), "Вышла версия 2.5");
    EXPECT_EQ(Read("Main/Update/Note"), "New");
    EXPECT_FALSE(IsSeen("Main/Help/Support/Mark/Badge"));
    net::Events::NewMessageSupportDesk();
    EXPECT_TRUE(IsSeen("Main/Help/Support/Mark/Badge"));
    // The language is Russian here, which brings its own links in place of the general ones.
    EXPECT_TRUE(IsSeen("Main/Help/SocialRU"));
    EXPECT_FALSE(IsSeen("Main/Help/SocialAll"));
    // None of these gives a text to show: the first isn't JSON, the second has neither Russian nor
    // English, the third isn't an object and the last is empty. The note is hidden instead of
    // showing raw data.
    for (const char* const message : {"New", R"({\"fr\":\"Nouveau\"})", "[]", ""}) {
        Change(R"({"shared":{"updateMessage":")" + std::string(message) + "\"}}");
        EXPECT_FALSE(IsSeen("Main/Update/Note")) << message;
    }

    Tap("Pages/Items/Player");
    EXPECT_TRUE(IsSeen("Account/Delete"));
    // With a time of deletion set, the button for deleting gives way to the one for keeping the
    // account.
    Change(R"({"profile":{"name":"Ada","deleteTime":4000000000000}})");
    EXPECT_EQ(Read("Account/Player/Name"), "Ada");
    EXPECT_FALSE(IsSeen("Account/Delete"));
    Tap("Account/Deletion/Keep");
    EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"CancelDelete"})");
    // The null removes the time of deletion, and with it the reason to hide the button.
    Answer(R"({"profile":{"deleteTime":null}})");
    EXPECT_TRUE(IsSeen("Account/Delete"));
}

TEST_F(SettingsControlTest, SaysLinkedOnceTheServerHasLinked) {
    struct Device : net::ISignIn {
        void SignIn(std::function<void(std::optional<net::Identity>)> callback) override {
            // Answers at once and without a window, so the request to the server follows from the
            // tap alone.
            callback(net::Identity{"T", "Me"});
        }
    };
    const auto google = net::SocialManager::ServiceEnum::googleId;
    net::SocialManager::Register(google, std::make_unique<Device>());
    Open();
    Tap("Pages/Items/Player");
    Tap("Account/Rows/GoogleId");
    // Signing in on the device isn't enough. The row may only say so when the server has answered.
    ASSERT_FALSE(IsSeen("Account/Rows/GoogleId/On"));
    EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"LinkGoogleID","name":"Me","idToken":"T","platform":1})");
    // This answer carries no profile, yet it is enough for the mark. The id arrives with a later
    // update, which must leave the mark in place.
    Answer(R"({"result":0})");
    EXPECT_TRUE(IsSeen("Account/Rows/GoogleId/On"));
    Change(R"({"profile":{"googleId":"me"}})");
    EXPECT_TRUE(IsSeen("Account/Rows/GoogleId/On"));
    EXPECT_FALSE(IsSeen("Account/Rows/GoogleId/Back"));  // a linked account has no button any more
    // The registration is shared by all tests and would otherwise outlast this one.
    net::SocialManager::Clear();
}

TEST_F(SettingsControlTest, KeepsTheServersPushesInStep) {
    Open();
    Tap("Pages/Items/Reminders");
    EXPECT_TRUE(IsSeen("Notifications/Push"));
    // Pushes are on at first, so the first tap turns them off and the second on again. The setting
    // is compared after the server's answer.
    for (const bool isOn : {false, true}) {
        Tap("Notifications/Push");
        const std::string value = isOn ? "true" : "false";
        EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"SetPushEnabled","value":)" + value + "}");
        Answer(R"({"profile":{"pushEnabled":)" + value + "}}");
        EXPECT_EQ(Settings::IsNotificationPushEnabled.Value(), isOn);
    }
    // Switching everything off includes the pushes, so the server is told as well. The row
    // disappears without waiting for the answer, which never comes here.
    Tap("Notifications/All");
    EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"SetPushEnabled","value":false})");
    EXPECT_FALSE(IsSeen("Notifications/Push"));
    EXPECT_FALSE(NotificationManager::IsEnabled());
}

TEST_F(SettingsControlTest, SpeaksAnotherLanguageAtOnce) {
    Open();
    Tap("Main/Language");
    const auto choose = [this](const char* code) {
        auto& dialog = *stack->GetControl<ChangeLanguageDialog>();
        // Chooses through the list's own handler, since the rows are no buttons with a fixed path.
        dialog.GetSceneObject().FindComponentBelow<widgets::LanguagesList>()->RegionSelectHandler(code);
        dialog.Hide();
        // Two and a half seconds let the dialog close and the new texts appear.
        for (int i = 0; i < 5; i++) engine.Step(0.5f);
    };
    choose("ru");
    EXPECT_EQ(Read("Main/Language/Note"), "РУССКИЙ");
    EXPECT_EQ(Read("Main/Language/Label"), "Язык");
    EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"ChangeLocale","locale":"ru"})");
    Answer("{}");
    Tap("Main/Language");
    // The language is the same as before, so the server isn't told again.
    choose("ru");
    EXPECT_FALSE(Link().HasAnyRequests());
    // This changes only the language in use. Going back to the chosen one gives Russian, which
    // proves that the choice was kept.
    foundation::Terms::SetLanguage("en");
    foundation::Terms::SetChosenLanguage();
    EXPECT_EQ(engine.localization.GetLanguage(), "ru");
}

}  // namespace
}  // namespace shell
