#include "battle_ui/boosters/AdEnergyX3Controller.h"

#include "battle_ui/arrangement/cards/UICharactersListViewControl.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(AdEnergyX3Controller);

void AdEnergyX3Controller::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    if (networkBroker->IsEditor() || settingsBroker->IsTutorialActive()) GetSceneObject().SetActive(false);
    toggle->Disativate();
}

void AdEnergyX3Controller::OnEnabled() {
    OnAccountUpdated();
    // The server may confirm the previous battle only now, which uses up the triple energy.
    hub.Add<&AdEnergyX3Controller::OnAccountUpdated>(networkBroker->EventAccountUpdated(), this);
    UICharactersListViewControl& cards = characterAlignmentManager->GetCardHandView();
    content->SetActive(!cards.IsVisibile());
    hub.Add<&AdEnergyX3Controller::OnListHidden>(cards.eventHideEnd, this);
    hub.Add<&AdEnergyX3Controller::OnListShown>(cards.eventShowBegin, this);
    hub.Add<&AdEnergyX3Controller::OnPointerDown>(characterAlignmentManager->PointerDown, this);
    hub.Add<&AdEnergyX3Controller::OnPointerUp>(characterAlignmentManager->PointerUp, this);
    hub.Add<&AdEnergyX3Controller::OnGameStarted>(globalEvents->GameStarted, this);
    hub.Add<&AdEnergyX3Controller::OnAdsAvailable>(adsManagerBroker->AvailableEvent(), this);
    // Advertisements may be ready already. Then AvailableEvent isn't raised again.
    OnAdsAvailable();
}

// The list of cards is about to be destroyed. OnDisabled() would unsubscribe from it too late.
void AdEnergyX3Controller::OnGameStarted() {
    hub.Clear();
    tween->Hide(true);
}

void AdEnergyX3Controller::OnAdsAvailable() {
    if (adsManagerBroker->IsReady()) toggle->Activate();
}

void AdEnergyX3Controller::SetTouchable(bool value) {
    canvasGroup->SetBlocksRaycasts(value);
    canvasGroup->SetInteractable(value);
}

}  // namespace battle_ui
