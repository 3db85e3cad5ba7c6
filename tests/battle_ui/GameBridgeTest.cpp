#include "battle_ui/GameBridge.h"

#include <gtest/gtest.h>

namespace battle_ui {
namespace {

struct EnterCount {
    int32_t entered = 0;
    void OnEnter(const battle::UI_GameEnterEvent&) { entered++; }
};

TEST(GameBridgeTest, PassesEventsOnUntilItIsCleared) {
    foundation::GlobalEvents hub;
    battle::QuestGame game(std::make_shared<battle::QuestInfo>());
    GameBridge bridge(hub, game);
    std::string heard;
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

    const auto sendAll = [&] {
        game.Send(battle::PlayGameEvent{});
        game.Send(battle::GamePauseEvent{false});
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

}  // namespace
}  // namespace battle_ui
