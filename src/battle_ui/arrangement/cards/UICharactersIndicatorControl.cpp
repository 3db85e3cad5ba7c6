/*
 * Writes the count of placed heroes against the limit, and again whenever the model reports an
 * update. The model isn't owned: its eventDeleted leads to LeaveModel(), which unsubscribes and
 * clears the pointer.
 */
#include "battle_ui/arrangement/cards/UICharactersIndicatorControl.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/characters/EntityConfig.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UICharactersIndicatorControl);

void UICharactersIndicatorControl::Init(CharacterExpoModel& newModel, int32_t limit) {
    // Leaving first allows a second Init(), with the same or another model, without double
    // subscriptions.
    LeaveModel();
    model = &newModel;
    heroesLimit = limit;
    model->eventUpdated.Add<&UICharactersIndicatorControl::UpdateText>(this);
    model->eventDeleted.Add<&UICharactersIndicatorControl::LeaveModel>(this);
    UpdateText();
}

void UICharactersIndicatorControl::LeaveModel() {
    if (!model) return;
    model->eventUpdated.Remove<&UICharactersIndicatorControl::UpdateText>(this);
    model->eventDeleted.Remove<&UICharactersIndicatorControl::LeaveModel>(this);
    model = nullptr;
}

void UICharactersIndicatorControl::OnDestroyed() {
    LeaveModel();
    UIControl::OnDestroyed();
}

void UICharactersIndicatorControl::UpdateText() {
    // A gold staff on the table is no hero: three heroes and a staff with a limit of 5 read "3/5".
    const auto heroes = std::ranges::count_if(
        model->Table(), [](const Card& card) { return !battle::HeroUtils::IsGoldStaff(*card); });
    countText->SetText(fmt::format("{}/{}", heroes, heroesLimit));
}

}  // namespace battle_ui
