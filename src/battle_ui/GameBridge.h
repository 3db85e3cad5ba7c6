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

// Forwards the events of one battle to GlobalEvents, where screens receive them, until Clear() is called.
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
    // Raises "member" of GlobalEvents for each event of this type, with "fields" of the event as arguments.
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
    // The bosses whose music has begun.
    std::vector<battle::EntityRef> bosses;
};

}  // namespace battle_ui
