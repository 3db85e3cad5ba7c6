/*
 * Tries the debugging tools: who gets to see them, what they send to the server and what they
 * change in the game. DebugButtonTest reaches the account panel through its button in the main
 * view, while DebugTest opens scenes or creates small templates and works on their components.
 * Commands are compared as complete lines of JSON, so even another order of their fields fails.
 */
#include <fmt/format.h>

#include <filesystem>
#include <regex>
#include <set>

#include "engine/sound/Audio.h"
#include "engine/sound/SoundFile.h"
#include "foundation/settings/ApplicationSettings.h"
#include "shell/GameFixture.h"
#include "shell/SceneFixture.h"
#include "shell/debug/DebugButton.h"
#include "shell/debug/DebugObject.h"
#include "shell/debug/DebugPanel.h"
#include "shell/debug/SoundLoader.h"
#include "shell/debug/UIDebugAccountPanel.h"
#include "shell/debug/UIDebugConnectDialog.h"

namespace shell {
namespace {

using Panel = UIDebugAccountPanel;
using foundation::ApplicationSettings::IsDebugActive;

using DebugButtonTest = GameFixture;

// The switch is global and outlives a test. Resetting it in the destructor also works when an
// ASSERT leaves the test early.
struct DebugTest : SceneFixture {
    ~DebugTest() override { IsDebugActive.SetValue(false); }
};

TEST_F(DebugButtonTest, LetsAdministratorsAloneIn) {
    const engine::SceneObject& canvas = Main().Canvas().GetSceneObject();
    const auto* const original = engine.resources.Load<ButtonsPanel>("Main/Buttons");
    // The administrator's role, 1, comes last: its panel stays open for the checks after the loop,
    // whereas each round expects a canvas without one.
    for (const int role : {0, 2, 1}) {
        net::Account::SetRole(role);
        auto& buttons = engine::Instantiate(original, &Main().Canvas());
        // The button is inactive for other roles, so a search among active objects would find
        // nothing to check.
        auto* const button =
            buttons.GetSceneObject().FindComponentBelow<DebugButton>(engine::Look::InactiveToo);
        EXPECT_EQ(button->GetSceneObject().IsActive(), role == 1);
        EXPECT_FALSE(canvas.FindComponentBelow<Panel>());
        if (role == 1) button->UIShowDebugPanel();
    }
    auto* const panel = canvas.FindComponentBelow<Panel>();
    ASSERT_TRUE(panel);
    Frames(2);
    const auto* const text = panel->GetSceneObject().FindDeepChild("Connection");
    EXPECT_TRUE(text->FindComponent<engine::Text>()->GetText().starts_with("Remote the scene"));
    panel->Close();
    // Looks again without a frame in between, so the panel has to be gone as soon as Close
    // returns.
    EXPECT_FALSE(canvas.FindComponentBelow<Panel>());
}

TEST_F(DebugTest, SendsWhatAdministratorsMayAskFor) {
    Open("debug");
    auto& panel = Find<Panel>();
    // Each text is what follows "cmd" up to the closing brace. Times are in milliseconds: ten
    // hours are 10 * 3600 * 1000 = 36000000.
    const std::pair<void (Panel::*)(), const char*> requests[] = {
        {&Panel::UIGetGold, R"("PLZGiveMeTheMoney","gold":0,"gems":10000,"stars":0)"},
        {&Panel::UIGetStars, R"("PLZGiveMeTheMoney","gold":0,"gems":0,"stars":100)"},
        {&Panel::UICompleteCup, R"("CompleteCupConditions")"},
        {&Panel::UICompleteAllTasks, R"("CompleteAllTasks")"},
        {&Panel::UIResetAllTasks, R"("ResetAllTasks")"},
        {&Panel::UIPlus1Min, R"("GoToTheFuture","type":-1,"time":60000)"},
        {&Panel::UIPlus10Min, R"("GoToTheFuture","type":-1,"time":600000)"},
        {&Panel::UIPlus1Hour, R"("GoToTheFuture","type":-1,"time":3600000)"},
        {&Panel::UIPlus10Hours, R"("GoToTheFuture","type":-1,"time":36000000)"},
        {&Panel::UIPlus1Day, R"("GoToTheFuture","type":-1,"time":86400000)"},
        {&Panel::UIPlus1Week, R"("GoToTheFuture","type":-1,"time":604800000)"},
        {&Panel::ResetSurvival, R"("SurvivalClearProcess","local":false)"},
        {&Panel::ResetSurvivalLocal, R"("SurvivalClearProcess","local":true)"},
        {&Panel::ClearOffers, R"("ClearOffers")"},
    };
    for (const auto& [press, request] : requests) {
        (panel.*press)();
        // Taking the sent lines after each press keeps a request from turning up in the next
        // comparison.
        EXPECT_EQ(TakeSent(), std::string(R"({"cmd":)") + request + "}\n");
    }
    panel.ShowAllPurchases();
    Wait(0.1f);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"GetAllOffers\"}\n");
}

TEST_F(DebugTest, ProposesTheLastServer) {
    Open("debug-server");
    // Expects one line with a host, a colon and a port in digits, whatever the host is.
    EXPECT_TRUE(std::regex_search(See("Address/Label"), std::regex("^\\S+:\\d+\n$")));
    Do("touch Address");
    Do("type 7");
    // Remembers what the label shows after typing, so the test depends on no particular address.
    const std::string typed = See("Address/Label");
    Find<UIDebugConnectDialog>().ClickOk();
    Wait(1);
    Open("debug-server");
    EXPECT_EQ(See("Address/Label"), typed);
    complaints.clear();  // the typed port doesn't exist, which is logged
}

TEST_F(DebugTest, ShowsSomeThingsToDevelopersAlone) {
    // The null is an empty slot among the targets, which the component has to bear.
    engine.resources.Add("Things", [] {
        return std::string(R"({ "DebugObject": { "targets": ["Follows", null] },
                                "children": { "Follows": {}, "Stays": { "UIDebugGO": {} } } })");
    });
    const auto& things = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Things"));
    // Switches on and off again, because the target has to follow in both directions.
    for (const bool isActive : {false, true, false}) {
        IsDebugActive.SetValue(isActive);
        Wait(0.1f);
        EXPECT_EQ(things.FindChild("Follows")->IsActive(), isActive);
        EXPECT_FALSE(things.FindChild("Stays")->IsActive());
    }
}

TEST_F(DebugTest, SlidesItsPanelIn) {
    Open("debug-panel");
    Do("touch Open");
    Wait(2);
    Do("touch Exit");
    Wait(0.1f);
    // Find throws when there is no such component, which shows that the closed panel was removed
    // and not just hidden.
    EXPECT_THROW(Find<DebugPanel>(), std::logic_error);
}

TEST_F(DebugTest, HearsTheSoundsOfAFolder) {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "zelvan new sounds";
    std::filesystem::create_directories(folder);
    // Writes silence: Blow_05.wav lasts 1 second and Blow_07.wav 3, so a clip can be recognized by
    // its length.
    for (const int seconds : {1, 3})
        engine::SaveWav(folder / fmt::format("Blow_{:02}.wav", seconds + 4),
                        std::vector<float>(engine::soundRate * engine::soundChannels * seconds));
    // One preset is empty and has files in the folder; the other has a clip of its own and no
    // files, and must still have a clip after loading.
    engine.resources.Add("Tried/Blow", [] { return R"({ "ClipPreset": {} })"; });
    engine.resources.Add("Tried/Step",
                         [] { return R"({ "ClipPreset": { "clips": ["sounds/Click.ogg"] } })"; });
    engine.resources.Add("Loader", [folder] {
        // The path is a URL and the folder's name contains blanks, which have to be written as
        // %20.
        return R"({ "SoundLoader": { "presets": ["Tried/Blow", "Tried/Step"], "path": "file://)" +
               std::regex_replace(folder.string(), std::regex(" "), "%20") + "\" } }";
    });
    engine::Instantiate(engine.resources.Load<SoundLoader>("Loader")).LoadSounds();
    Wait(1);
    const auto& blow = *engine.resources.Load<foundation::ClipPreset>("Tried/Blow");
    ASSERT_TRUE(blow.GetRandomClip());
    std::set<float> lengths;
    // If both clips are equally likely, 50 draws miss one of them with a chance of 2 in 2^50.
    for (int i = 0; i < 50; i++) lengths.insert(blow.GetRandomClip()->GetLength());
    EXPECT_EQ(lengths, (std::set<float>{1, 3}));
    EXPECT_TRUE(engine.resources.Load<foundation::ClipPreset>("Tried/Step")->GetRandomClip());
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace shell
