/*
 * Runs the button that offers the player a booster, from the arrangement of the squad into the
 * battle. Events about the game and its boosters lead to UpdateState(), which gets one of three
 * states from FindState() and sets icons and texts to match. While the state is active, OnUpdate()
 * draws the cooldown until it ends. ClickUseButton() checks whether the booster can be used, then
 * sends the command or, for some refusals, shows a hint. Show() and Hide() keep the button out of
 * the way of the list of cards.
 */
#include "battle_ui/boosters/BoosterButton.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/text/EnumNames.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/modes/survival/BoosterAISystem.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/stepping/QuestGameExtension.h"
#include "battle_ui/arrangement/cards/UICharactersListViewControl.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "ui/controls/FlowTooltip.h"

using battle::GlobalAbilityEnum;

namespace battle_ui {

ENGINE_TYPE(BoosterButton);

namespace {

bool IsReal(GlobalAbilityEnum booster) {
    return booster != GlobalAbilityEnum::None && booster != GlobalAbilityEnum::EnergyX3;
}

}  // namespace

void BoosterButton::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    activationDistance = game->QuestInfo->bonusEnableDistance.AsInt();
    distanceSystem = game->GetSystem<battle::SurvivalDistanceSystem>();
    boostersSystem = game->GetSystem<battle::BoostersSystem>();
    boosterAISystem = game->GetSystem<battle::BoosterAISystem>();
    smartSpellCastSystem = game->GetSystem<battle::SmartSpellCastSystem>();
    // These handlers needn't be removed, because the list of cards is destroyed when the battle begins.
    if (characterAlignmentManager) {
        UICharactersListViewControl& cards = characterAlignmentManager->GetCardHandView();
        cards.eventHideEnd.Add<&BoosterButton::Show>(this);
        cards.eventShowBegin.Add<&BoosterButton::Hide>(this);
    }
    // Until HandleGameStarted() enables it, the button may be seen but not clicked.
    uiButton->SetEnabled(false);
    buttonTween->Hide(false);
    UpdateState();
}

void BoosterButton::OnEnabled() {
    hub.Add<&BoosterButton::HandleGameStarted>(globalEvents->GameStarted, this);
    hub.Add<&BoosterButton::UpdateState>(globalEvents->BoosterGenerated, this);
    hub.Add<&BoosterButton::HandleBoosterUsed>(globalEvents->BoosterUsed, this);
}

void BoosterButton::Show() {
    // GamePlaying is tested first, so that the list isn't asked during a battle, when it no longer
    // exists.
    const bool isFree = game->GamePlaying || !characterAlignmentManager ||
                        !characterAlignmentManager->GetCardHandView().IsVisibile();
    if (HasBoosters() && isFree) buttonTween->TryToggle(true, true);
}

void BoosterButton::Hide() {
    if (HasBoosters()) buttonTween->Hide(true);
}

void BoosterButton::ShowControls() {
    Show();
    HandleGameStarted();
}

void BoosterButton::HideControls() { buttonTween->TryToggle(false, true); }

// When the battle begins, the button can be used, but no longer moved.
void BoosterButton::HandleGameStarted() {
    Show();
    arrows->SetActive(!game->GamePlaying);
    buttonDrag->SetEnabled(!game->GamePlaying);
    uiButton->SetEnabled(true);
    UpdateState();
}

void BoosterButton::HandleBoosterUsed(GlobalAbilityEnum booster) {
    if (!IsReal(booster)) return;
    UpdateState();
    if (game->GamePlaying) flash->Show(booster);
}

bool BoosterButton::IsAutomatic() const {
    // Both switches count, so turning one off is enough to return to manual use, as
    // ClickUseButton() does.
    return boosterAISystem->AutoCast && smartSpellCastSystem->AutoCast;
}

bool BoosterButton::IsLocked() const {
    return distanceSystem->CurrentDistanceFloat() < static_cast<float>(activationDistance);
}

BoosterButton::State BoosterButton::FindState() const {
    // Distance goes first: with an activationDistance of 100, the button is locked at 99.5
    // whatever the other conditions are, and at exactly 100 they decide.
    if (IsLocked()) return State::Locked;
    // During a battle with newBoosterSystem, IsFirstLine no longer disables the button.
    const bool isOpenAtOnce = game->QuestInfo->newBoosterSystem && game->GamePlaying;
    return distanceSystem->IsFirstLine && !isOpenAtOnce ? State::Disabled : State::Active;
}

void BoosterButton::UpdateState() {
    const State state = FindState();
    const bool isActive = state == State::Active;
    autoText->GetSceneObject().SetActive(IsAutomatic());
    // The text serves two states: it gives the distance when locked and the booster's name when
    // active. Automatic use hides it in favour of autoText.
    valueText->GetSceneObject().SetActive(!IsAutomatic() && state != State::Disabled);
    cooldownImage->GetSceneObject().SetActive(isActive);
    boosterIcon->GetSceneObject().SetActive(isActive);
    effectObject->SetActive(isActive);
    lockIcon->SetActive(!isActive);
    cooldownTimer->SetActive(state == State::Disabled);
    if (state == State::Locked) valueText->SetText(fmt::format("{}m", activationDistance));
    // Set even if the cooldown is already over, so that OnUpdate() runs at least once to empty the
    // image and check the tutorial.
    isPreparing = isActive;
    if (isActive) ShowOffer();
}

void BoosterButton::ShowOffer() {
    const GlobalAbilityEnum booster = boostersSystem->BoosterType;
    boosterIcon->SetSprite(abilitiesSprites->GetSprite(base::EnumName(booster)));
    diceIcon->SetActive(booster == GlobalAbilityEnum::None && game->GamePlaying);
    valueText->SetText(GetBoosterName(booster));
}

float BoosterButton::GetCooldown() const {
    const auto whole = static_cast<float>(boostersSystem->BoosterDelayTarget);
    // A delay of 30 out of 120 gives 0.25. A target of 0 gives 0 instead of a division by zero,
    // and the clamp holds a delay above the target at 1.
    return whole > 0 ? std::clamp(static_cast<float>(boostersSystem->BoosterDelay) / whole, 0.0f, 1.0f) : 0;
}

void BoosterButton::OnUpdate() {
    if (!isPreparing) return;
    cooldownImage->SetFillAmount(GetCooldown());
    // Tested after drawing, so the frame in which the delay reaches 0 still clears the image. The
    // tutorial check below then runs once, until UpdateState() sets isPreparing again.
    isPreparing = boostersSystem->BoosterDelay > 0;
    // Automatic boosters aren't explained, because they are used before a hint could open.
    if (!isPreparing && !IsAutomatic() && IsReal(boostersSystem->BoosterType)) buttonTutor->CheckStartTutor();
}

void BoosterButton::Tell(std::string_view term, std::string_view mark, const std::string& value) {
    if (const auto text = foundation::Terms::Translate(term, mark, value))
        ui::FlowTooltip::ShowHint(*text, {}, false);
}

void BoosterButton::ClickUseButton() {
    if (IsAutomatic()) {
        // The click isn't spent on this: it goes on below and may use the booster at once.
        boosterAISystem->AutoCast = false;
        UpdateState();
    }
    const GlobalAbilityEnum booster = boostersSystem->BoosterType;
    if (!game->GamePlaying || !HasBoosters()) return;
    if (IsLocked()) return Tell("HINTS/BOOSTER_DISTANCE", "{distance}", std::to_string(activationDistance));
    if (booster == GlobalAbilityEnum::None) return;
    if (boostersSystem->BoosterDelay >= 1) {
        const float seconds = battle::Seconds(boostersSystem->BoosterDelay) * 1.024f;
        return Tell("BOOSTERS_HINTS/Not_Ready", "{time}", fmt::format("{:.1f}", seconds));
    }
    if (buttonTutor->CheckTutor(booster)) return;
    // UpdateState() isn't called here; HandleBoosterUsed() does that on BoosterUsed.
    battle::QuestGameExtension::UI_UseRandomBoosterCommand(*game);
    soundPlayer->Play(boosterPreset.Get());
}

}  // namespace battle_ui
