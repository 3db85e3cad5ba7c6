/*
 * Holds what the battle screens share, for live battles and replays alike. OnEnabled() subscribes
 * the handlers to the battle's events through hub, and OnDisabled() removes them. The events then
 * drive the screen: the start shows the energy bar and sets isGameStarted, completion hides the
 * bar and resets the speed, and the exit destroys the screen. HideControls() saves the state that
 * ShowControls() restores, and the pause dialog depends on this pair. Notices, the boss bar and
 * damage numbers react to events of their own.
 */
#include "battle_ui/screens/UIGameControllerBase.h"

#include <algorithm>

#include "battle/modes/Constants.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle_ui/controls/UISurvivalResurrectDialog.h"
#include "engine/canvas/Canvas.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"
#include "foundation/formatting/Terms.h"
#include "presentation/bodies/SocketsContainer.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/KeyController.h"
#include "ui/dialogs/AndroidEscapeKeyHandler.h"
#include "ui/dialogs/UIControlStack.h"

using battle::EntityRef;
using battle::GameTriggerEvent;
using ui::KeyController;

namespace battle_ui {

ENGINE_TYPE(UIGameControllerBase);

namespace {

// The controller index whose notices appear on the right; the notices of other controllers appear
// on the left.
constexpr uint8_t player = 0;
// The number of hero notices that fit above the energy bar.
constexpr int maxStateNotices = 4;
// Yellow. The channels range from 0 to 1, so values out of 255 are divided.
constexpr engine::Color criticalColor{1, 235 / 255.0f, 4 / 255.0f, 1};

TypePosition GetSide(uint8_t controller) {
    return controller == player ? TypePosition::RightTop : TypePosition::LeftTop;
}

struct DamageText {
    std::string text;
    // Points to a string literal, so it stays valid however long it is kept.
    const char* key;
    engine::Color color;
};

// Chooses the text, key and colour of one damage number. A critical hit is checked first and
// outranks the damage type: a critical Special hit of 250 gives "250" in yellow, while healing of
// 40 that isn't critical gives "+40". The ability power matters only for the colour of Special
// damage.
DamageText Describe(const battle::Damage& damage, int32_t abilityPower) {
    namespace Colors = foundation::CommonConstants;
    const std::string number = std::to_string(damage.damage.AsInt());
    if (damage.critical) return {number, "critical", criticalColor};
    switch (damage.damageType) {
        case battle::DamageType::Healing:
            return {"+" + number, "heal", Colors::healingColor};
        case battle::DamageType::Special:
            return {number, "special",
                    Colors::GetTextAbilityColor(battle::Constants::GetAbilityIndex(abilityPower))};
        default:
            return {number, "default", Colors::normalDamageColor};
    }
}

}  // namespace

engine::Canvas& UIGameControllerBase::RootCanvas() const {
    // The screen has to lie below a canvas in the scene, because the search starts from its own
    // object and goes upwards.
    return GetSceneObject().FindComponentAbove<engine::Canvas>()->GetRootCanvas();
}

void UIGameControllerBase::OnEnabled() {
    UIControl::OnEnabled();
    // These may open during the battle, and loading them then would take too long.
    for (const char* later : {"UIControls/UIPauseControl", ui::FlowTooltip::defaultPathCustom})
        engine::Engine::Get().resources.Load<engine::SceneObject>(later);
    // Applies the current setting once, because the subscription below only reports later changes.
    SetActiveDamageIndicators(settingsBroker->IsDamageTextActive().Value());
    foundation::BoolParam& isDamageTextActive = settingsBroker->IsDamageTextActive();
    hub.Add<&UIGameControllerBase::SetActiveDamageIndicators>(isDamageTextActive.EventValueChanged, this);
    // These handlers are virtual, so a call through the base class's pointer reaches the override
    // of the derived screen. Derived classes therefore must not subscribe them again, or they
    // would run twice.
    hub.Add<&UIGameControllerBase::HandleGameEnter>(globalEvents->gameEnter, this);
    hub.Add<&UIGameControllerBase::HandleGameExit>(globalEvents->gameExit, this);
    hub.Add<&UIGameControllerBase::HandleGamePrepare>(globalEvents->gamePrepare, this);
    hub.Add<&UIGameControllerBase::HandleGameStarted>(globalEvents->GameStarted, this);
    hub.Add<&UIGameControllerBase::HandleGameComplete>(globalEvents->GameComplete, this);
    hub.Add<&UIGameControllerBase::HandleGameRestored>(globalEvents->GameRestored, this);
    hub.Add<&UIGameControllerBase::HandleAbilityUsed>(globalEvents->AbilityUsed, this);
    hub.Add<&UIGameControllerBase::HandleTrigger>(globalEvents->GameTrigger, this);
    hub.Add<&UIGameControllerBase::BossHandler>(globalEvents->ShowBossHpBar, this);
    // This event has two independent handlers: this one is for the boss bar, and
    // HandleCharacterDead() is for the hero's notice.
    hub.Add<&UIGameControllerBase::BossDeadHandler>(globalEvents->CharacterDead, this);
    hub.Add<&UIGameControllerBase::HandleUsedGlobalAbility>(globalEvents->GlobalAbilityUsed, this);
    hub.Add<&UIGameControllerBase::HandleUsedTalent>(globalEvents->TalentUsed, this);
    hub.Add<&UIGameControllerBase::HandleBoosterUsed>(globalEvents->BoosterUsed, this);
    hub.Add<&UIGameControllerBase::HandleCharacterDamaged>(globalEvents->CharacterDamaged, this);
    hub.Add<&UIGameControllerBase::HandleStunned>(globalEvents->HeroStunnedSeconds, this);
    hub.Add<&UIGameControllerBase::HandleCooldown>(globalEvents->HeroCooldownBeginSeconds, this);
    hub.Add<&UIGameControllerBase::HandleCharacterDead>(globalEvents->CharacterDead, this);
    // Key handlers aren't kept in hub, so OnDisabled() has to remove this one separately, with the
    // same key and priority.
    KeyController::RegisterHandlerWithPriority<&UIGameControllerBase::UIReturnToMapClick>(
        KeyController::escape, this, 0);
    if (replayControl) replayControl->SetDefaultSpeed(false);
    visualFactory = game->GetSystem<presentation::VisualFactorySystem>();
    ShowActiveBoosters();
    HideSpeedButton(true);
}

void UIGameControllerBase::OnDisabled() {
    SetActiveDamageIndicators(false);
    // Removes all subscriptions at once, so a disabled screen no longer reacts to the battle.
    // Enabling it again subscribes them anew.
    hub.Clear();
    KeyController::UnregisterHandlerWithPriority<&UIGameControllerBase::UIReturnToMapClick>(
        KeyController::escape, this, 0);
    UIControl::OnDisabled();
}

void UIGameControllerBase::HandleGameEnter() {
    energySliderControl->SetActive(false);
    if (hpBarControl) hpBarControl->SetActive(false);
}

void UIGameControllerBase::HandleGamePrepare() {
    uiBroker->HideResourceWindow(false, {}, false);
    energySliderControl->SetActive(false);
    RecoverSpeed();
}

void UIGameControllerBase::HandleGameRestored() {
    RecoverSpeed();
    WaitForPlayer();
}

void UIGameControllerBase::HandleGameStarted() {
    if (hpBarControl) hpBarControl->SetActive(true);
    ShowEnergyControl(true);
    // Derived screens read this flag to tell the first start from later ones and to decide whether
    // their panels may be shown.
    isGameStarted = true;
    enableInvulnerableRequest->Enable(*game);
}

void UIGameControllerBase::HandleGameComplete() {
    HideEnergyControl(true);
    SetDefaultSpeedAndHideSpeedButton();
    if (hpBarControl) hpBarControl->SetActive(false);
    if (bossHPTween) bossHPTween->Hide(true);
}

void UIGameControllerBase::HandleGameExit() {
    if (IsDestroyed()) return;
    // The tweens are stopped first, so that they don't go on moving objects that are destroyed
    // below.
    energySliderTween->Kill(false);
    if (bossHPTween) bossHPTween->Kill(false);
    engine::Destroy(&GetSceneObject());
}

void UIGameControllerBase::HandleTrigger(std::string name) {
    // Names other than these two are ignored here. Overrides call this method first and then
    // handle names of their own.
    if (name == GameTriggerEvent::bossAttack) ShowMoment(UITriggerType::BossAttack, "BOSS_ATTACK");
    if (name == GameTriggerEvent::danger) ShowMoment(UITriggerType::Danger, "DANGER");
}

void UIGameControllerBase::ShowMoment(UITriggerType type, const char* term) {
    triggerTextController->Activate(type, foundation::Terms::Say(term));
}

// Only works before the battle begins. Dialogs and result screens have their own handlers for the back key.
void UIGameControllerBase::UIReturnToMapClick() {
    // Once the battle is playing, or while something else claims the back key, the press is left
    // to others.
    if (game->GamePlaying || !ui::IsBackKeyFree()) return;
    Hide();
    gamePlayer->ExitGame();
    if (pauseControl) pauseControl->Hide();
}

// ---- Pause and speed.

void UIGameControllerBase::OnAppPaused(bool paused) {
    // Only going to the background matters: on return the dialog stays open until the player
    // closes it. The check of pauseControl keeps a second dialog from opening over the first.
    if (paused && !pauseControl && IsPlaying()) ShowPauseDialog(false);
}

void UIGameControllerBase::ShowPauseDialog(bool isAnimation) {
    const auto stack = ui::UIControlStack::GetActive();
    // Pausing twice would save the controls' state while they are already hidden, and
    // ShowControls() would then leave the energy bar out.
    if (game->IsPaused() || game->IsComplete() || stack->HasControl<UISurvivalResurrectDialog>()) return;
    stack->HideAll(isAnimation);
    ui::FlowTooltip::Clear();
    // Finish running animations now, because a dialog may show the controls again when it has hidden.
    stack->CompleteForceProcess();
    // Comes after the other dialogs have finished hiding, because the state saved here must be the
    // final one.
    HideControls(isAnimation);
    // Runs on the dialog as part of showing it, so the hide event is already subscribed when
    // Show() returns.
    const auto fill = [this](UIPauseControl& dialog) {
        dialog.SetRestartAvailable(IsRestartAvailable());
        dialog.HideEvent.Add<&UIGameControllerBase::HandlePauseHide>(this);
    };
    pauseControl = stack->Show<UIPauseControl>(ui::DialogMode::Pause, fill, isAnimation);
    if (pauseControl) return;
    // The dialog may have paused the battle before it failed.
    game->SetPaused(false);
    // No hide event will come from a dialog that wasn't shown, so the controls are brought back
    // here.
    ShowControls(isAnimation);
}

void UIGameControllerBase::HandlePauseHide(ui::UIControl& dialog, bool animated) {
    // The subscription is dropped after one use, so a later hide of the same dialog can't show the
    // controls again.
    dialog.HideEvent.Remove<&UIGameControllerBase::HandlePauseHide>(this);
    pauseControl = nullptr;
    ShowControls(animated);
}

void UIGameControllerBase::RecoverSpeed() {
    if (replayControl) replayControl->RecoverSpeed();
    ShowSpeedButton(true);
}

void UIGameControllerBase::ShowSpeedButton(bool isAnimation) {
    if (!speedButtonTween) return;
    // In the editor the button appears regardless. Elsewhere the tutorial must be over and the
    // player must have reached the level for it, so callers may ask for the button without
    // checking this themselves.
    if (networkBroker->IsEditor() ||
        (!settingsBroker->IsTutorialActive() && networkBroker->HasSpeedAutoMinLevel()))
        speedButtonTween->Show(isAnimation);
}

void UIGameControllerBase::HideSpeedButton(bool isAnimation) {
    if (speedButtonTween) speedButtonTween->Hide(isAnimation);
}

void UIGameControllerBase::SetDefaultSpeedAndHideSpeedButton() {
    // During the tutorial the button is left as it is, but the speed is reset in either case.
    if (!settingsBroker->IsTutorialActive()) HideSpeedButton(true);
    if (replayControl) replayControl->SetDefaultSpeed(true);
}

void UIGameControllerBase::HideControls(bool isAnimation) {
    // Has to be read before HideEnergyControl(), which can make the slider inactive.
    safeEnergySliderState = energySliderControl->GetSceneObject().IsActive();
    HideSpeedButton(isAnimation);
    HideEnergyControl(isAnimation);
}

void UIGameControllerBase::ShowControls(bool isAnimation) {
    if (safeEnergySliderState) ShowEnergyControl(isAnimation);
    // Needs no saved state, because ShowSpeedButton() checks for itself whether the button is
    // allowed.
    ShowSpeedButton(isAnimation);
}

// ---- Notices.

ManagerGameEventNotification& UIGameControllerBase::GetManagerEvents() {
    // The manager is created on first use and then kept, so all notices of this screen share its
    // corners and counts.
    if (!managerEvents) {
        const auto* original = engine::Engine::Get().resources.Load<ManagerGameEventNotification>(
            "GameEventNotification/ManagerGameEventNotification");
        // The notices go into contentForEvents if the screen has one, and otherwise straight into
        // the screen's own rectangle.
        managerEvents =
            &engine::Instantiate(original, contentForEvents ? contentForEvents.Get() : &GetRect());
    }
    return *managerEvents;
}

// Shows the boosters that are still active in a restored battle.
void UIGameControllerBase::ShowActiveBoosters() {
    const auto boosters = game->GetSystem<presentation::HeroSpellAvailableSystem>();
    // Without this system there is nothing to show, and the manager isn't created needlessly.
    if (!boosters) return;
    ManagerGameEventNotification& notices = GetManagerEvents();
    // A remaining time below zero is raised to 0, so -0.4 seconds becomes 0, while 12.5 stays as
    // it is.
    for (const auto& [booster, seconds] : boosters->GetActiveBoosters())
        notices.CreateItemAndPush(
            notices.CreateDataGlobalAbility(TypePosition::RightTop, booster, std::max(seconds, 0.0f)));
}

void UIGameControllerBase::HandleUsedGlobalAbility(battle::GlobalAbilityEnum ability,
                                                   battle::BoosterConfig config) {
    ManagerGameEventNotification& notices = GetManagerEvents();
    // Boosters carry no controller, so their notices go to the right, the player's side.
    notices.CreateItemAndPush(
        notices.CreateDataGlobalAbility(TypePosition::RightTop, ability, config.DurationSeconds()));
}

void UIGameControllerBase::HandleUsedTalent(battle::TalentsEnum talent, uint8_t controller) {
    ManagerGameEventNotification& notices = GetManagerEvents();
    notices.CreateItemAndPush(
        notices.CreateDataTalents(GetSide(controller), talent, networkBroker->GetTalentQuality(talent)));
}

void UIGameControllerBase::HandleAbilityUsed(uint8_t controller, EntityRef unit) {
    const auto config = game->CurrentFrame->GetConfig(unit);
    // A unit without a config has no name or power to show, so its notice is skipped.
    if (!config) return;
    ManagerGameEventNotification& notices = GetManagerEvents();
    notices.CreateItemAndPush(
        notices.CreateDataAbility(GetSide(controller), config->GetName(), config->AbilityPower));
}

void UIGameControllerBase::HandleCooldown(EntityRef unit, int32_t seconds) {
    TryCreateOrUpdateNotificationStateHero(unit, static_cast<float>(seconds), "COOLDOWN");
}

void UIGameControllerBase::HandleStunned(EntityRef unit, float seconds) {
    TryCreateOrUpdateNotificationStateHero(unit, seconds, "STUNNED");
}

// Keeps one notice per hero for both stuns and cooldowns, found by the hero's name. If none is
// active, a new one is created; otherwise the existing one is changed only when the new state
// lasts longer.
void UIGameControllerBase::TryCreateOrUpdateNotificationStateHero(const EntityRef& unit, float seconds,
                                                                  std::string_view typeState) {
    const auto config = game->CurrentFrame->GetConfig(unit);
    if (!config) return;
    ManagerGameEventNotification& notices = GetManagerEvents();
    Cell* const cell = notices.GetFirstActiveCell(config->GetName());
    if (!cell) {
        // The first four notices go to the right corner. With four active there, the fifth goes to
        // the left, and once one on the right has ended, the next new one goes right again.
        const auto corner = notices.GetActiveCount(TypePosition::RightBottom) < maxStateNotices
                                ? TypePosition::RightBottom
                                : TypePosition::LeftBottom;
        notices.CreateItemAndPush(
            notices.CreateDataStateHero(corner, config->HeroType(), seconds, typeState));
        return;
    }
    GameEventNotification& item = *cell->GetItem();
    // The state that ends last wins. With 5 seconds left, a stun of 2 seconds is ignored, but one
    // of 8 seconds takes over the notice.
    if (item.GetTimeLeft() >= seconds) return;
    // The notice keeps its corner, even if the right one has free places again by now.
    cell->UpdateCell(
        notices.CreateDataStateHero(item.GetData().Position, config->HeroType(), seconds, typeState));
    item.AnimationUpdate();
}

void UIGameControllerBase::HandleCharacterDead(EntityRef unit) {
    const auto config = game->CurrentFrame->GetConfig(unit);
    Cell* const cell = config ? GetManagerEvents().GetFirstActiveCell(config->GetName()) : nullptr;
    // A dead hero's stun or cooldown no longer matters, so its notice ends before its time is up.
    if (cell) cell->Complete();
}

// ---- The boss.

void UIGameControllerBase::BossHandler(EntityRef unit) {
    // The bar belongs to the first boss as long as it is shown: a second boss doesn't take it
    // over. Once it is hiding, another boss may claim it.
    if (!bossHPTween || bossHPTween->IsActiveAndNotHidding() || game->IsComplete()) return;
    const auto config = game->CurrentFrame->GetConfig(unit);
    if (!config || !config->IsBoss()) return;
    bossHPTween->Show(true);
    bossHPController->Init(unit, config->GetName());
}

void UIGameControllerBase::BossDeadHandler(EntityRef unit) {
    const auto config = game->CurrentFrame->GetConfig(unit);
    if (!bossHPTween || !config || !config->IsBoss()) return;
    // Of two bosses, the bar may show the one who goes on fighting.
    const EntityRef& shown = bossHPController->GetBoss();
    // The bar goes away if its own boss died or that boss has no config any more. If it shows boss
    // A and boss B dies, it stays for A.
    if (shown == unit || !game->CurrentFrame->GetConfig(shown)) bossHPTween->Hide(true);
}

// ---- Damage numbers.

void UIGameControllerBase::SetActiveDamageIndicators(bool active) {
    // Repeated calls with the same value change nothing: a manager is created only if there is
    // none, and destroyed only if there is one.
    if (active && !uiTextDamageManager)
        uiTextDamageManager = &engine::Instantiate(uiTextDamageManagerTemplate);
    if (!active && uiTextDamageManager) engine::Destroy(&uiTextDamageManager->GetSceneObject());
    // Clearing the reference lets the next activation create a new manager.
    if (!active) uiTextDamageManager = nullptr;
}

const engine::SceneObject* UIGameControllerBase::FindBody(const EntityRef& unit) const {
    // Either step may find nothing: there may be no factory, or no visual for this unit. Null then
    // means that no number can be placed.
    const auto visual = visualFactory ? visualFactory->GetVisual(unit) : nullptr;
    return visual ? visual->GetVisualBody() : nullptr;
}

void UIGameControllerBase::HandleCharacterDamaged(battle::DamageBlock damageBlock) {
    if (const auto* body = FindBody(damageBlock.targetRef)) ShowFloatDamageNumbers(damageBlock, *body);
}

// Shows damage and healing only if one of the player's units causes it to a unit that isn't the player's.
void UIGameControllerBase::ShowFloatDamageNumbers(const battle::DamageBlock& damageBlock,
                                                  const engine::SceneObject& body) {
    battle::GameFrame& frame = *game->CurrentFrame;
    const auto isPlayers = [&frame](const EntityRef& unit) {
        // The config is checked before the entity is read, so a unit without one counts as not the
        // player's.
        return frame.GetConfig(unit) &&
               frame.GetGameEntity(unit)->AgentController.controllerID == battle::AgentType::Player;
    };
    // The target's config needs a check of its own: isPlayers() is false for a target without one,
    // which would otherwise pass as an enemy.
    if (!uiTextDamageManager || !frame.GetConfig(damageBlock.targetRef) || isPlayers(damageBlock.targetRef) ||
        !isPlayers(damageBlock.sourceRef))
        return;
    // The source is known to have a config here, because isPlayers() was true for it.
    const int32_t power = frame.GetConfig(damageBlock.sourceRef)->AbilityPower;
    const auto* sockets = body.FindComponent<presentation::SocketsContainer>();
    // The numbers start at the hit socket if the body has sockets, and otherwise at the body's own
    // position.
    const engine::Transform& anchor = sockets ? sockets->GetHitSocket() : body.GetTransform();
    for (int32_t i = 0; i < damageBlock.GetDamageCount(); i++) {
        const battle::Damage damage = damageBlock.GetDamage(i);
        if (damage.realDamage.AsInt() == 0) return;
        const DamageText text = Describe(damage, power);
        uiTextDamageManager->Add(text.text, anchor, text.key, text.color);
    }
}

}  // namespace battle_ui
