#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/Subscriptions.h"
#include "foundation/battle/GlobalEvents.h"

namespace presentation {
struct ChangeCameraTargetEvent;
struct IncreaseGoldFromObjectEvent;
struct PlayBattleMusicEvent;
struct PlayBossMusicEvent;
struct PlayGlobalSoundEvent;
}  // namespace presentation

namespace battle_ui {

// Forwards the events of one battle to the screens, from its creation until Clear().
class GameBridge {
public:
    GameBridge(foundation::GlobalEvents& globalEvents, battle::QuestGame& game);
    GameBridge(const GameBridge&) = delete;
    GameBridge& operator=(const GameBridge&) = delete;
    ~GameBridge() { Clear(); }

    void Clear();

private:
    template <class Event, auto member, auto... fields>
    void Forward(const Event& event) {
        (globalEvents.*member)(event.*fields...);
    }
    // For each event of this type, raises a member of the hub with these fields of the event.
    template <class Event, auto member, auto... fields>
    void Pass() {
        subscriptions.Add<&GameBridge::Forward<Event, member, fields...>>(game.Mediator(), this);
    }
    template <auto handler>
    void Subscribe() {
        subscriptions.Add<handler>(game.Mediator(), this);
    }

    void GameEnter();
    void OnGameTrigger(const battle::GameTriggerEvent& event);
    void OnGlobalAbility(const battle::GlobalAbilityUsedEvent& event);
    void OnCoins(const presentation::IncreaseGoldFromObjectEvent& event);
    void OnCameraTarget(const presentation::ChangeCameraTargetEvent& event);
    void OnSound(const presentation::PlayGlobalSoundEvent& event);
    void OnBattleMusic(const presentation::PlayBattleMusicEvent& event);
    void OnBossMusic(const presentation::PlayBossMusicEvent& event);

    foundation::GlobalEvents& globalEvents;
    battle::QuestGame& game;
    battle::Subscriptions subscriptions;
    engine::Subscription gameEnter;
};

}  // namespace battle_ui
