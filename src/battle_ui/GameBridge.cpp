/*
 * Relays what happens in one battle to GlobalEvents, and carries gameEnter the other way, into the
 * battle. The constructor makes the connections. Events whose fields can be handed on as they are
 * go through Pass(), while those that need a conversion, a sound call or some state have a handler
 * of their own. The two music handlers share the list of bosses, which decides when battle music
 * may return. Clear() cuts both directions.
 */
#include "battle_ui/GameBridge.h"

#include "foundation/audio/SoundManager.h"
#include "presentation/PresentationEvents.h"
#include "presentation/views/mobs/MobViews.h"

namespace battle_ui {

using namespace battle;
using Hub = foundation::GlobalEvents;
using foundation::SoundManager;

// Forward() expands the listed fields by position, so their order has to match the parameters of
// the hub's event. AbilityUsed, for example, receives id and then entity, which
// CastPanel::OnAbilityUsed() takes as side and hero. Without fields, the hub's event is raised
// with no arguments.
GameBridge::GameBridge(Hub& globalEvents, QuestGame& game) : globalEvents(globalEvents), game(game) {
    Pass<AbilityUsedEvent, &Hub::AbilityUsed, &AbilityUsedEvent::id, &AbilityUsedEvent::entity>();
    Pass<CharacterDeadEvent, &Hub::CharacterDead, &CharacterDeadEvent::entityRef>();
    Pass<GameContinueDialogueEvent, &Hub::GameContinueDialogue>();
    Pass<StarsCountChangedEvent, &Hub::StarsCountChanged, &StarsCountChangedEvent::stars>();
    Pass<GameEndTimeChangedEvent, &Hub::GameEndTimeChanged, &GameEndTimeChangedEvent::time>();
    Pass<PlayGameEvent, &Hub::GameStarted>();
    Pass<GameCompleteEvent, &Hub::GameComplete>();
    Pass<GamePauseEvent, &Hub::GamePaused, &GamePauseEvent::paused>();
    Pass<CharacterDamagedEvent, &Hub::CharacterDamaged, &CharacterDamagedEvent::damageBlock>();
    Pass<GoldChangedEvent, &Hub::GoldChanged, &GoldChangedEvent::entityRef, &GoldChangedEvent::goldChanged,
         &GoldChangedEvent::goldAmount, &GoldChangedEvent::sign>();
    Subscribe<&GameBridge::OnGameTrigger>();
    Pass<TipSpellCastEvent, &Hub::TipSpellCast, &TipSpellCastEvent::entity>();
    Pass<SurvivalProcessEvent, &Hub::SurvivalProcess>();
    Pass<DangerNotificationEvent, &Hub::DangerNotification, &DangerNotificationEvent::boss,
         &DangerNotificationEvent::show>();
    Pass<HeroStunnedSecondsEvent, &Hub::HeroStunnedSeconds, &HeroStunnedSecondsEvent::entityRef,
         &HeroStunnedSecondsEvent::time>();
    Pass<HeroCooldownBeginSecondsEvent, &Hub::HeroCooldownBeginSeconds,
         &HeroCooldownBeginSecondsEvent::entity, &HeroCooldownBeginSecondsEvent::time>();
    Pass<BoosterGeneratedEvent, &Hub::BoosterGenerated>();
    Pass<BoosterUsedEvent, &Hub::BoosterUsed, &BoosterUsedEvent::booster>();
    Subscribe<&GameBridge::OnGlobalAbility>();
    Pass<TalentUsedEvent, &Hub::TalentUsed, &TalentUsedEvent::talent, &TalentUsedEvent::controller>();
    Subscribe<&GameBridge::OnCoins>();
    Subscribe<&GameBridge::OnSound>();
    Subscribe<&GameBridge::OnBattleMusic>();
    Subscribe<&GameBridge::OnBossMusic>();
    Subscribe<&GameBridge::OnCameraTarget>();
    Pass<ShowBossHpBarEvent, &Hub::ShowBossHpBar, &ShowBossHpBarEvent::entityRef>();
    Pass<GameRestoredEvent, &Hub::GameRestored>();
    Pass<DistanceChangedEvent, &Hub::DistanceChanged>();
    Pass<CheckpointChangedEvent, &Hub::CheckpointChanged>();
    Pass<GoldRunnerAttackTimeEvent, &Hub::GoldRunnerAttackTime, &GoldRunnerAttackTimeEvent::boss,
         &GoldRunnerAttackTimeEvent::time>();
    // The returned handle is kept because Clear() needs it to remove this lambda, which captures
    // the bridge and must not outlive it.
    gameEnter = globalEvents.gameEnter.Add(nullptr, [this] { GameEnter(); });
}

void GameBridge::Clear() {
    subscriptions.Clear();
    globalEvents.gameEnter.Remove(gameEnter);
}

void GameBridge::GameEnter() { game.Send(UI_GameEnterEvent{}); }

void GameBridge::OnGameTrigger(const GameTriggerEvent& event) {
    globalEvents.GameTrigger(std::string(event.eventName));
}

void GameBridge::OnGlobalAbility(const GlobalAbilityUsedEvent& event) {
    // An event without a config still reaches subscribers, with a default-constructed
    // BoosterConfig in its place.
    globalEvents.GlobalAbilityUsed(event.booster, event.config ? *event.config : BoosterConfig());
}

void GameBridge::OnCoins(const presentation::IncreaseGoldFromObjectEvent& event) {
    globalEvents.IncreaseGoldFromObject({event.fx.Get(), event.gold, event.time});
}

void GameBridge::OnCameraTarget(const presentation::ChangeCameraTargetEvent& event) {
    globalEvents.ChangeCameraTarget(event.transform.Get(), event.time);
}

void GameBridge::OnSound(const presentation::PlayGlobalSoundEvent& event) {
    SoundManager::PlayGamePlaySound(event.preset.Get(), event.priority);
}

void GameBridge::OnBattleMusic(const presentation::PlayBattleMusicEvent& event) {
    // The music of a boss continues while another one fights. A boss that the squad has passed is
    // removed without an event.
    std::erase_if(bosses, [&](const EntityRef& boss) {
        // With bosses A and B listed, the event for A erases A. If B is still in the current
        // frame, the list isn't empty and B's music goes on. If B has left the frame, it is erased
        // too and battle music starts. A boss that was listed twice goes in one pass.
        return boss == event.boss || !game.CurrentFrame->CurrentEntities.Contains(boss);
    });
    if (!bosses.empty()) return;
    if (SoundManager* const sounds = SoundManager::Instance()) sounds->PlayBattleMusic();
}

void GameBridge::OnBossMusic(const presentation::PlayBossMusicEvent& event) {
    // The boss is listed even if there is no SoundManager, so the list doesn't depend on sound.
    // The key of the latest boss is the one that plays.
    bosses.push_back(event.boss);
    if (SoundManager* const sounds = SoundManager::Instance()) sounds->PlayBossMusic(event.key);
}

}  // namespace battle_ui
