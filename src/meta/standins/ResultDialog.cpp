#include "meta/standins/ResultDialog.h"

#include <fmt/format.h>

#include "battle_host/GamePlayer.h"
#include "engine/types/DefineType.h"

using battle_host::BattleResult;
using battle_host::GamePlayer;
using battle_host::SurvivalResult;

namespace meta {

ENGINE_TYPE(ResultDialog);

void ResultDialog::Init(const BattleResult& result) {
    for (size_t i = 0; i < stars.size(); ++i)
        stars[i]->SetColor(static_cast<int>(i) < result.stars ? engine::Color(1)
                                                              : engine::Color(0.2f, 0.2f, 0.25f, 0.5f));
    // Duels say nothing else of a loss.
    const bool isWon = result.isWin && result.stars > 0;
    Show(isWon ? "Victory" : "Defeat",
         fmt::format("Gold kept: {} %\nHeroes lost: {}", result.goldLeftPercent, result.heroDeathCount),
         result.reward);
}

void ResultDialog::Init(const SurvivalResult& result) {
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
