/*
 * Starts the game again under various conditions: many times in a row, with a link that logs in,
 * with a server that refuses, and with a connection that breaks. Most tests prepare the link or
 * the replies first, because Link().Reconnect() uses them, and then run frames. They wait for the
 * main screen where the start can succeed, and for a fixed number of frames where a question or a
 * refusal holds it up. The last test only moves the clock, to see when the screen may sleep.
 */
#include <malloc.h>

#include <chrono>
#include <thread>

#include "base/json/JsonDocument.h"
#include "battle_host/GamePreload.h"
#include "engine/Display.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentLists.h"
#include "engine/storage/SealedTexts.h"
#include "engine/text/Localization.h"
#include "foundation/settings/ApplicationSettings.h"
#include "shell/GameFixture.h"
#include "ui/controls/KeyController.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "widgets/ChangeLanguageDialog.h"
#include "widgets/UILanguageButton.h"

namespace shell {
namespace {

struct StartTest : GameFixture {
    // Goes through the input queue, so the press reaches whatever handles the back key at that
    // moment.
    void PressBack() {
        engine.input.Add({.kind = engine::WindowEvent::Kind::KeyDown, .key = ui::KeyController::escape});
        Frames(1);
    }
};

TEST_F(StartTest, LeavesNothingBehindWhenItStartsAgain) {
    struct Left {
        size_t objects;
        double megabytes;
    };
    const auto startAgain = [&](int times) -> Left {
        for (int i = 0; i < times; i++) {
            Link().Reconnect();
            RunUntil(&IsOnMainScreen);
        }
        // Inactive objects count too, since a forgotten object may well be hidden. The heap is
        // measured in bytes in use and divided by 2^20 to get megabytes.
        return {engine.components.Find<engine::Transform>(engine::Loaded::InactiveToo).size(),
                static_cast<double>(mallinfo2().uordblks) / (1 << 20)};
    };
    // Resources for battles are loaded in the background, and would distort the measurement.
    const auto read = battle_host::GamePreload::ReadAhead();
    while (*read < 1) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // The first 3 starts fill caches and make allocations that happen only once. After 97 more,
    // the number of objects must be equal, and the heap may have grown by less than 10 MB, so a
    // loss of about 0.1 MB per start is enough to fail.
    const Left early = startAgain(3);
    const Left late = startAgain(97);
    EXPECT_EQ(late.objects, early.objects);
    EXPECT_LT(late.megabytes, early.megabytes + 10);
}

// Any web page can contain a link that logs in, so the player has to confirm the change to another account.
TEST_F(StartTest, TakesTheLogInOfItsLinkOnce) {
    enum Answer { NotAsked, Yes, No, BackKey };
    struct Case {
        const char* link;
        const char* before;
        Answer answer;
        const char* after;
    };
    // Only a link with exactly a login and a password counts, with the game's own scheme or none.
    // There is no question if nothing would change ("rook" with "secret") or if there is no
    // account to lose (an empty "before"). The same login with another password does ask.
    const Case cases[] = {
        {"", "guest", NotAsked, "guest"},
        {"zelvan://login?rook?tower", "guest", Yes, "rook"},
        {"login?rook?tower", "guest", Yes, "rook"},
        {"login?rook?tower", "guest", No, "guest"},
        {"login?rook?tower", "guest", BackKey, "guest"},
        {"login?rook?secret", "rook", NotAsked, "rook"},
        {"login?rook?tower", "rook", No, "rook"},
        {"login?rook?tower", "", NotAsked, "rook"},
        {"zelvan://login?rook", "guest", NotAsked, "guest"},
        {"zelvan://login?rook?tower?more", "guest", NotAsked, "guest"},
        {"other://login?rook?tower", "guest", NotAsked, "guest"},
        {"zelvan://login??tower", "guest", NotAsked, "guest"},
        {"zelvan://login?rook?", "guest", NotAsked, "guest"},
    };
    const auto logIn = [&](const char* present, const char* link, Answer answer) {
        // The present password is "secret" and most links carry "tower", so the password shows
        // later which side has won.
        Link().SetLoginPass(present, "secret");
        ScreenLoadUtils::openingLink = link;
        Link().Reconnect();
        // Waiting for the main screen would be wrong here, because a question holds up the start
        // until it is answered.
        Frames(60);
        const auto questions = engine.components.Find<ui::UIConfirmationDialog>();
        EXPECT_EQ(questions.size(), answer == NotAsked ? 0u : 1u);
        if (answer == Yes) questions.front()->Ok();
        if (answer == No) questions.front()->Cancel();
        if (answer == BackKey) PressBack();
        RunUntil(&IsOnMainScreen);
        // The name alone can't tell if "rook" has declined a link for "rook", as it is the same
        // before and after. The password can: it must still be "secret".
        EXPECT_EQ(Link().GetPass(), answer == Yes || *present == 0 ? "tower" : "secret");
        return Link().GetLogin();
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(std::string(one.before) + " opens " + one.link);
        EXPECT_EQ(logIn(one.before, one.link, one.answer), one.after);
        // The link must be used up even if it was declined or malformed, or the next start would
        // ask again.
        EXPECT_EQ(ScreenLoadUtils::openingLink, "");
    }
    // The password from the link must not turn up in either of the texts that the fixture
    // collects.
    EXPECT_EQ((told + complaints).find("tower"), std::string::npos);
    complaints.clear();
}

TEST_F(StartTest, TellsWhyTheServerRefuses) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"Auth":{"error":{"code":1,"URL_Android":"https://a.example/new"}}})", "WrongVersionScreen"},
        {R"({"Auth":{"error":{"code":2}}})", "LoginControl"},
        {R"({"Auth":{"error":{"code":3}}})", "ConnectionErrorScreen"},
    };
    for (const auto& [reply, screen] : cases) {
        SCOPED_TRACE(reply);
        const base::JsonDocument replies(reply);
        player->server->AddReplies(replies.Root());
        Link().Reconnect();
        Frames(60);
        const auto controls = engine.components.Find<ui::UIControl>();
        // Compares the names of the types, so the table can list the screens as plain text.
        EXPECT_TRUE(std::ranges::any_of(
            controls, [&](const auto* control) { return control->GetType().name == screen; }));
        // The start stops where it is: the loading screen stays, and no scene has replaced the
        // empty one.
        EXPECT_TRUE(ui::ScreenLoad::IsActive());
        EXPECT_EQ(engine.scenes.GetLast().GetName(), "Empty");
    }
}

TEST_F(StartTest, IsReadInThePlayersLanguageFromTheLogInOn) {
    const base::JsonDocument refusal(R"({"Auth":{"error":{"code":2}}})");
    player->server->AddReplies(refusal.Root());
    Link().Reconnect();
    Frames(60);
    // Russian is confirmed with the button and English with the back key, which here takes over
    // the chosen language as well instead of cancelling. As the languages differ, the second round
    // can't pass by keeping the first.
    for (const auto& [language, isByBackKey] : {std::pair("ru", false), {"en", true}}) {
        engine.components.Find<widgets::UILanguageButton>().front()->UIChangeLanguage();
        Frames(60);
        auto& dialog = *engine.components.Find<widgets::ChangeLanguageDialog>().front();
        dialog.Locale = language;
        isByBackKey ? PressBack() : dialog.UIOkClick();
        Frames(60);
        EXPECT_EQ(engine.localization.GetLanguage(), language);
        EXPECT_TRUE(engine.components.Find<widgets::ChangeLanguageDialog>().empty());
    }
}

// If the connection is lost while a scene is loading, that scene must not replace the empty scene.
TEST_F(StartTest, GivesUpTheSceneThatLoads) {
    engine.scenes.loadingShare = 0;
    Link().Reconnect();
    RunUntil([&] { return engine.scenes.GetLast().GetName() == "Empty"; });
    // The empty scene comes first, and a few frames later the next one is being loaded, so the
    // connection is lost in between. The 100 frames at the end give a load that wasn't given up
    // time to show its scene.
    Frames(5);
    Link().Disconnect();
    ui::ScreenLoad::OnDisconnect();
    Link().UnloadScene();
    Frames(100);
    EXPECT_EQ(engine.scenes.GetLast().GetName(), "Empty");
}

TEST_F(StartTest, LetsTheScreenSleepWhenNobodyPlays) {
    // Moves the clock by hand and runs a single frame, so ten minutes cost no time.
    const auto wait = [&](double seconds) {
        engine.time.realSeconds += seconds;
        Frames(1);
        return engine.display.staysOn;
    };
    EXPECT_TRUE(wait(590));
    EXPECT_FALSE(wait(20));
    engine.input.Add({.kind = engine::WindowEvent::Kind::PointerDown, .position = {1, 1}});
    engine.input.Add({.kind = engine::WindowEvent::Kind::PointerUp, .position = {1, 1}});
    Frames(2);  // the finger rests for one frame
    EXPECT_TRUE(engine.display.staysOn);
    // The tap has restarted the count. Without it, 590 seconds more would be far beyond the limit,
    // which lies between 590 and 610 seconds.
    EXPECT_TRUE(wait(590));
    foundation::ApplicationSettings::SleepTimeout.SetValue(true);
    EXPECT_FALSE(wait(0)) << "the device's own timeout applies";
    foundation::ApplicationSettings::SleepTimeout.SetValue(false);
    // Switching the setting back doesn't restart the count: 590 + 20 seconds have passed since the
    // tap.
    EXPECT_FALSE(wait(20));
}

}  // namespace
}  // namespace shell
