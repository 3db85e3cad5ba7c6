/*
 * Shows the outcome, distance and reward of a survival run, and leaves the battle when it hides.
 */
#include "meta/standins/ResultDialog.h"

#include <fmt/format.h>

#include "battle_host/GamePlayer.h"
#include "engine/types/DefineType.h"

using battle_host::GamePlayer;
using battle_host::SurvivalResult;

namespace meta {

ENGINE_TYPE(ResultDialog);

void ResultDialog::Init(const SurvivalResult& result) {
    // Stars play no part in this result, so the parent of the first one is hidden with all that it
    // holds.
    stars.front()->GetSceneObject().GetParent()->SetActive(false);
    Show(result.isNewRecord ? "New record" : "The run is over",
         fmt::format("Distance: {} m", result.distance), result.reward);
}

void ResultDialog::Show(std::string_view outcome, std::string_view whatHappened,
                        const net::SimpleReward& reward) {
    title->SetText(std::string(outcome));
    facts->SetText(std::string(whatHappened));
    std::map<std::string, int64_t> earned;
    reward.GetEarned(earned);
    for (const auto& item : rewards->GetChildren()) {
        // A reward that wasn't earned is missing from the map and reads as 0, which hides its
        // item. An amount of 50 shows as "+50".
        const int64_t amount = earned[item->name];
        item->SetActive(amount != 0);
        item->FindChild("Amount")->FindComponent<engine::Text>()->SetText(fmt::format("{:+}", amount));
    }
    UIControl::Show();
}

// Whatever closes it leads out of the battle.
void ResultDialog::OnHide(bool animated) {
    UIControl::OnHide(animated);
    GamePlayer::Instance->ExitGame();
}

}  // namespace meta
