/*
 * Checks the bridge between the events of a game and those of the hub. One test writes down what
 * reaches each side, clears the bridge and sends everything again to show that nothing more gets
 * through. The other sends music events for bosses and compares the names of the presets that the
 * sound manager plays, in their order.
 */
#include "battle_ui/GameBridge.h"

#include <gtest/gtest.h>

#include "base/files/Files.h"
#include "battle/TestBattle.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/sound/Audio.h"
#include "engine/sound/SoundFile.h"
#include "foundation/audio/SoundManager.h"
#include "foundation/settings/StoredValues.h"
#include "presentation/PresentationEvents.h"

namespace battle_ui {
namespace {

// Listens on the game's side, because entering the game is the one event here that travels from
// the hub to the game.
struct EnterCount {
    int32_t entered = 0;
    void OnEnter(const battle::UI_GameEnterEvent&) { entered++; }
};

TEST(GameBridgeTest, PassesEventsOnUntilItIsCleared) {
    foundation::GlobalEvents hub;
    battle::QuestGame game(std::make_shared<battle::QuestInfo>());
    GameBridge bridge(hub, game);
    std::string heard;
    // Each entry ends with a semicolon, so a single comparison checks the values, the order and
    // the number of events.
    const auto hear = [&](const std::string& text) { heard += text + ";"; };
    hub.GameStarted.Add(nullptr, [&] { hear("started"); });
    hub.GamePaused.Add(nullptr, [&](bool paused) { hear(paused ? "paused" : "goes on"); });
    hub.GoldChanged.Add(nullptr, [&](battle::EntityRef, int64_t change, int64_t amount, int32_t sign) {
        hear(std::to_string(change) + " " + std::to_string(amount) + " " + std::to_string(sign));
    });
    hub.GameTrigger.Add(nullptr, [&](const std::string& name) { hear(name); });
    hub.GlobalAbilityUsed.Add(nullptr, [&](battle::GlobalAbilityEnum booster, const battle::BoosterConfig&) {
        hear(std::to_string(static_cast<int32_t>(booster)));
    });
    EnterCount count;
    game.Subscribe<&EnterCount::OnEnter>(&count);

    // Sent twice, before and after the bridge is cleared. If the second round added to the text or
    // to the count, one direction would still be connected.
    const auto sendAll = [&] {
        game.Send(battle::PlayGameEvent{});
        game.Send(battle::GamePauseEvent{false});
        // Change 5, amount 70 and sign -1 have to be heard as "5 70 -1;", so swapped arguments
        // would be noticed.
        game.Send(battle::GoldChangedEvent{{}, 5, 70, -1});
        game.Send(battle::GameTriggerEvent{"boss"});
        game.Send(battle::GlobalAbilityUsedEvent{battle::GlobalAbilityEnum::Heal, nullptr});
        // Nothing subscribes to this event, which must not cause an error.
        game.Send(battle::DistanceChangedEvent{});
        hub.gameEnter();
    };
    sendAll();
    EXPECT_EQ(heard, "started;goes on;5 70 -1;boss;1;");
    EXPECT_EQ(count.entered, 1);
    bridge.Clear();
    sendAll();
    EXPECT_EQ(heard, "started;goes on;5 70 -1;boss;1;");
    EXPECT_EQ(count.entered, 1);
}

// A boss starts the preset that bears its name, and the battle music may return only when no boss
// is left. Yeti and Ravager appear, Yeti falls and nothing changes, Ravager falls and War begins.
TEST(GameBridgeTest, TheMusicOfABossLastsUntilTheLastOneFalls) {
    engine::Engine engine;
    foundation::OpenPreferences(":memory:");
    const auto services = std::make_shared<foundation::IoCContainer>();
    foundation::GlobalEvents hub;
    services->RegisterSingleton(hub);
    foundation::ObjectExtensions::SetActive(services);
    const auto add = [&](const char* name, const std::string& bytes) {
        // The loader captures its own copy of the bytes, as it may be called after the argument is
        // gone.
        engine.resources.Add(name, [bytes] { return bytes; });
    };
    const std::string path = testing::TempDir() + "/zelvan-battle-music.wav";
    engine::SaveWav(path, std::vector<float>(engine::soundRate));
    add("Tone.wav", base::ReadFile(path));
    // All presets share one silent clip, since the test tells them apart by name and not by sound.
    for (const char* name : {"War", "Yeti", "Ravager"})
        add(name, R"({ "ClipPreset": { "clips": ["Tone.wav"] } })");
    add("Bosses", R"({ "PresetsCollection": { "presets": ["Yeti", "Ravager"] } })");
    add("Sounds/SoundManager",
        R"({ "SoundManager": { "battleClip": "War", "bossPresetsCollection": "Bosses" } })");
    std::string played;
    foundation::presetPlayed.Add(
        nullptr, [&](const foundation::ClipPreset& preset) { played += preset.GetName() + ' '; });
    // Called for its effect only. The resources it loads and the listener for presets have to be
    // in place before this.
    foundation::SoundManager::GetInstance();

    battle::TestBattle battle;
    GameBridge bridge(hub, battle.game);
    const auto appear = [&](const char* name) {
        const battle::EntityRef boss = battle.AddUnit(name, battle::AgentType::Enemy, {0, 10});
        battle.game.Send(presentation::PlayBossMusicEvent{boss, name});
        return boss;
    };
    // Declarators are initialized from left to right, so Yeti is sure to play before Ravager.
    const battle::EntityRef yeti = appear("Yeti"), ravager = appear("Ravager");
    battle.game.Send(presentation::PlayBattleMusicEvent{yeti});
    EXPECT_EQ(played, "Yeti Ravager ");
    battle.game.Send(presentation::PlayBattleMusicEvent{ravager});
    EXPECT_EQ(played, "Yeti Ravager War ");

    // The squad has passed the next boss, and no event reports its death.
    battle.frame.DestroyEntity(appear("Yeti"));
    // The first Yeti-like boss of this round is gone without a music event. When Ravager then
    // appears and falls, War has to come back, so a boss that no longer exists must not hold the
    // music.
    battle.Step();
    battle.game.Send(presentation::PlayBattleMusicEvent{appear("Ravager")});
    EXPECT_EQ(played, "Yeti Ravager War Yeti Ravager War ");
    // The listener refers to local variables, and the event outlives this test, so it has to be
    // cleared before they go.
    foundation::presetPlayed.Clear();
    foundation::ObjectExtensions::SetActive(nullptr);
}

}  // namespace
}  // namespace battle_ui
