/*
 * Fills a dialog with one card for each pet in the deck, and lets a click on a card select that
 * pet. The choice goes to the model, and each card marks or unmarks itself on eventSelectPet, so
 * the cards needn't know of each other.
 */
#include "battle_ui/arrangement/cards/UISelectPetDialog.h"

#include "battle/characters/EntityConfig.h"
#include "engine/types/DefineType.h"
#include "ui/figures/CharacterSprites.h"

namespace battle_ui {

ENGINE_TYPE(UIPetSelectCard);
ENGINE_TYPE(UISelectPetDialog);

void UIPetSelectCard::Init(const Card& shown, CharacterExpoModel& newModel) {
    LeaveModel();
    pet = shown;
    model = &newModel;
    model->eventSelectPet.Add<&UIPetSelectCard::Mark>(this);
    model->eventDeleted.Add<&UIPetSelectCard::LeaveModel>(this);
    // The event only reports later changes, so the current selection is read here. pet must be set
    // by now, because Mark() compares with it.
    Mark(model->SelectedPet());
    petIcon->SetSprite(ui::CharacterSprites::GetHeroSprite(*iconsAtlas, pet->HeroClass(), {}));
    portrait->SetSprite(ui::CharacterSprites::GetHeroSprite(pet->GetName(), *iconsAtlas));
}

void UIPetSelectCard::Mark(Card selectedPet) {
    // A null selection leaves the card unmarked.
    const bool isSelected = selectedPet && *selectedPet == *pet;
    selectedObject->SetActive(isSelected);
    selectObject->SetActive(!isSelected);
}

void UIPetSelectCard::UiClick() {
    if (model) model->SelectPet(pet);
}

void UIPetSelectCard::LeaveModel() {
    if (!model) return;
    model->eventSelectPet.Remove<&UIPetSelectCard::Mark>(this);
    model->eventDeleted.Remove<&UIPetSelectCard::LeaveModel>(this);
    model = nullptr;
}

void UISelectPetDialog::Init(CharacterExpoModel& model) {
    for (const Card& card : model.Deck())
        if (battle::HeroUtils::IsPet(*card))
            engine::Instantiate(cardTemplate.Get(), &container->GetSceneObject()).Init(card, model);
}

}  // namespace battle_ui
