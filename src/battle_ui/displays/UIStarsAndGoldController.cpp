/*
 * Shows won stars and the remaining gold while a battle runs. The stars are polled in OnUpdate,
 * whereas gold arrives through GoldChanged and goes to the counter, whose update event makes
 * ShowShare write the percentage. The subscription lasts from OnEnabled to OnDisabled, so enabling
 * the control again doesn't add a second one.
 */
#include "battle_ui/displays/UIStarsAndGoldController.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UIStarsProgressControl);
ENGINE_TYPE(UIStarsAndGoldController);

void UIStarsProgressControl::SetStarsCount(int32_t value) {
    starsCount = value;
    // Places count from 0: with a value of 2, places 0 and 1 are won and place 2 is not. The cast
    // keeps the comparison signed, so a negative value wins no place.
    const auto isWon = [value](size_t place) { return static_cast<int32_t>(place) < value; };
    for (size_t i = 0; i < activeStars.size(); i++) activeStars[i]->SetActive(isWon(i));
    for (size_t i = 0; i < disabledStars.size(); i++) disabledStars[i]->SetActive(!isWon(i));
}

void UIStarsAndGoldController::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    goldAmountSystem = game->GetSystem<battle::IGoldAmountSystem>();
    statusSystem = game->GetSystem<battle::IEcsCompletionStatusSystem>();
}

void UIStarsAndGoldController::OnEnabled() {
    UIControl::OnEnabled();
    hub.Add<&UIStarsAndGoldController::HandleGoldChanged>(globalEvents->GoldChanged, this);
    // Sets the stars at once instead of waiting for the next frame.
    OnUpdate();
    // Battles that only show what a hero's spell does (fakeGame) have no rewards.
    if (GetMaxGoldAmount() == 0 || game->QuestInfo->fakeGame) return GetSceneObject().SetActive(false);
    if (game->QuestInfo->IsAdventureQuest()) return ShowStarsAlone();
    // Set before the values, so that an update they cause already reaches ShowShare.
    counter->eventUpdate.Set<&UIStarsAndGoldController::ShowShare>(this);
    counter->SetMaxValue(GetMaxGoldAmount());
    counter->SetValue(GetGoldAmount(), false);
}

void UIStarsAndGoldController::ShowStarsAlone() {
    const engine::RectTransform& stars = starsProgress->GetRect();
    counter->GetSceneObject().SetActive(false);
    // Adds the offset of the stars on both sides: a width of 120 at offset 10 gives 140.
    GetRect().SetSize(0, stars.GetSize().x + 2 * stars.GetAnchoredPosition().x);
}

// Checks the stars each frame, because a theft sends StarsCountChanged before the gold is gone.
void UIStarsAndGoldController::OnUpdate() {
    const auto stars = static_cast<int32_t>(statusSystem->GetCompletionStatus());
    if (stars != starsProgress->GetStarsCount()) starsProgress->SetStarsCount(stars);
}

void UIStarsAndGoldController::OnDisabled() {
    hub.Clear();
    UIControl::OnDisabled();
}

void UIStarsAndGoldController::HandleGoldChanged(battle::EntityRef, int64_t, int64_t goldAmount, int32_t) {
    counter->SetValue(goldAmount, true);
}

void UIStarsAndGoldController::ShowShare() {
    // Uses the counter's own value, not the gold in the game, so the percentage agrees with the
    // number on the counter.
    value->SetText(fmt::format("{}%", GoldProgressPercent(static_cast<int32_t>(counter->GetCurrentValue()))));
}

}  // namespace battle_ui
