/*
 * Takes a live battle from arranging the squad to its end, adding the music, the pause button, the
 * spell buttons and the switch for automatic casting to the base handlers. Preparing a battle
 * offers the switch, the first start removes the arrangement, and completion hides the controls.
 * HideControls() stores what ShowControls() later reads, so calls to them have to alternate.
 */
#include "battle_ui/screens/UILiveGameController.h"

#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle_ui/boosters/AdEnergyX3Controller.h"
#include "engine/canvas/Canvas.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"

using foundation::SoundManager;

namespace battle_ui {

ENGINE_TYPE(UILiveGameController);

void UILiveGameController::OnCreated() {
    // Has to come first, since it injects game.
    UIGameControllerBase::OnCreated();
    spellCastSystem = game->GetSystem<battle::SmartSpellCastSystem>();
    uiSpellButtonControl->eventAbilityNoUsed.Add<&UILiveGameController::OnCastRefused>(this);
}

void UILiveGameController::OnEnabled() {
    UIGameControllerBase::OnEnabled();
    hub.Add<&UILiveGameController::OnPlayClick>(characterAlignmentManager->PlayClick, this);
}

void UILiveGameController::OnStart() {
    const float height = characterAlignmentManager->GetListHeight() * RootCanvas().GetScaleFactor();
    // The shift is a fraction of the screen's height: a list 400 units high at a scale of 1.5
    // covers 600 pixels, which is 0.25 of a screen of 2400.
    cameraManager->SetScreenShift(height / static_cast<float>(engine::Engine::Get().GetScreen().height));
}

void UILiveGameController::ShowArrangement(const battle::Configs& heroes, int32_t heroesLimit,
                                           bool isFirstLocation) {
    if (SoundManager* sounds = SoundManager::GetInstance()) sounds->PlayPrepareBattleMusic();
    characterAlignmentManager->GetSceneObject().SetActive(true);
    characterAlignmentManager->Show(heroes, heroesLimit, isFirstLocation);
}

void UILiveGameController::SetAutoCast(bool value) { spellCastSystem->AutoCast = value; }

void UILiveGameController::OfferAutoCast() {
    foundation::BoolParam* const setting =
        networkBroker->HasSpeedAutoMinLevel() ? GetAutoCastSetting() : nullptr;
    // Without a setting this turns automatic casting off, and toggleBot gets no data, by which
    // ShowControls() knows not to show the switch.
    spellCastSystem->AutoCast = setting && setting->Value();
    if (!setting) return;
    toggleBot->SetData(setting);
    hub.Add<&UILiveGameController::SetAutoCast>(setting->EventValueChanged, this);
    botButtonTween->Show(true);
}

// Shakes the energy bar if the cast was refused for lack of energy.
void UILiveGameController::OnCastRefused() {
    const int32_t count = uiSpellButtonControl->ClickInfo.counterNoMana;
    // The counter is compared with its last value: going from 2 to 3 shakes the bar, while a
    // refusal for another reason leaves it at 3 and does nothing.
    if (std::exchange(refusalsForEnergy, count) != count) energySliderControl->Shake();
}

void UILiveGameController::HandleGamePrepare() {
    UIGameControllerBase::HandleGamePrepare();
    pauseTween->TryToggle(true, true);
    OfferAutoCast();
}

// Shows the switch for automatic casting first, so that the pause dialog, which opens next, hides it.
void UILiveGameController::HandleGameRestored() {
    OfferAutoCast();
    UIGameControllerBase::HandleGameRestored();
}

void UILiveGameController::HandleGameEnter() {
    UIGameControllerBase::HandleGameEnter();
    uiSpellButtonControl->SetActive(false);
}

void UILiveGameController::HandleGameComplete() {
    UIGameControllerBase::HandleGameComplete();
    uiSpellButtonControl->SetActive(false);
    pauseTween->Hide(true);
    botButtonTween->Hide(true);
}

void UILiveGameController::HandleGameStarted() {
    // Read before the base handler, which may set the flag. Later heroes just get the spell
    // buttons back.
    const bool isFirstHero = !isGameStarted;
    UIGameControllerBase::HandleGameStarted();
    uiSpellButtonControl->SetActive(true);
    if (!isFirstHero) return;
    pauseTween->TryToggle(true, true);
    if (SoundManager* sounds = SoundManager::GetInstance()) {
        sounds->PlayGameStarted();
        sounds->PlayBattleMusic();
    }
    // HandleGameRestored() doesn't show the arrangement, so there may be nothing to hide before
    // the removal.
    if (characterAlignmentManager->IsInitialized())
        characterAlignmentManager->HideAndRemoveControls();
    else
        characterAlignmentManager->RemoveControls();
}

void UILiveGameController::HideControls(bool isAnimation) {
    UIGameControllerBase::HideControls(isAnimation);
    // Read before Hide(), after which it would be false.
    safePauseState = pauseTween->IsActiveAndNotHidding();
    pauseTween->Hide(isAnimation);
    // Taken from the state of the game: until play begins, the cards count as shown.
    safeCardsExpoState = !game->GamePlaying;
    if (safeCardsExpoState) characterAlignmentManager->HideControls(isAnimation);
    botButtonTween->Hide(isAnimation);
}

void UILiveGameController::ShowControls(bool isAnimation) {
    UIGameControllerBase::ShowControls(isAnimation);
    if (safePauseState) pauseTween->Show(isAnimation);
    if (safeCardsExpoState) characterAlignmentManager->ShowControls(isAnimation);
    if (toggleBot->GetData()) botButtonTween->Show(isAnimation);
}

}  // namespace battle_ui
