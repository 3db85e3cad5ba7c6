/*
 * Keeps a card in step with the pet selected in the model, and opens the dialog for choosing
 * another. New selections are followed only while the card is enabled, but the model's deletion
 * from Init() on, so that the pointer is dropped.
 */
#include "battle_ui/arrangement/cards/UIPetCard.h"

#include "battle_ui/arrangement/cards/UISelectPetDialog.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/UIControlStack.h"

namespace battle_ui {

ENGINE_TYPE(UIPetCard);

void UIPetCard::Init(const Card& shown, bool isButton, CharacterExpoModel* newModel) {
    // Must go first, while model still points to the one subscribed to.
    LeaveModel();
    UICharacterCard::Init(shown, isButton, newModel);
    if (!model) return;
    model->eventDeleted.Add<&UIPetCard::LeaveModel>(this);
    // If the card was enabled before it had a model, OnEnabled() subscribed to nothing, so it is
    // called again here.
    if (IsActive()) OnEnabled();
}

void UIPetCard::OnEnabled() {
    if (model) model->eventSelectPet.Add<&UIPetCard::OnSelectPet>(this);
}

void UIPetCard::OnDisabled() {
    UICharacterCard::OnDisabled();
    if (model) model->eventSelectPet.Remove<&UIPetCard::OnSelectPet>(this);
}

void UIPetCard::LeaveModel() {
    if (!model) return;
    model->eventSelectPet.Remove<&UIPetCard::OnSelectPet>(this);
    model->eventDeleted.Remove<&UIPetCard::LeaveModel>(this);
    model = nullptr;
}

bool UIPetCard::IsButton(const engine::SceneObject& element) const {
    return buttonRect && element.IsBelow(buttonRect->GetSceneObject());
}

void UIPetCard::ShowDialog() {
    const auto stack = ui::UIControlStack::GetActive();
    if (model && stack) stack->Create<UISelectPetDialog>(ui::DialogMode::Popup).Init(*model);
}

}  // namespace battle_ui
