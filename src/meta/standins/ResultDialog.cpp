#include "meta/standins/ResultDialog.h"

#include <fmt/format.h>

#include "battle_host/GamePlayer.h"
#include "engine/types/DefineType.h"
#include "net/requests/BattleRequests.h"
#include "ui/dialogs/UIControlStack.h"

using battle_host::BattleResult;
using battle_host::GamePlayer;
using battle_host::SurvivalResult;

namespace meta {

ENGINE_TYPE(ResultDialog);

namespace {

// What the modes tell of their battles. A lost one of the campaign tells nothing.
std::string Describe(const BattleResult& result) {
    if (result.isClanBossReward)
        return fmt::format("Damage: {}\nHeroes lost: {}", result.reward.Damage, result.heroDeathCount);
    if (!result.isWin) return {};
    const std::string gold = fmt::format("Gold kept: {} %", result.goldLeftPercent);
    return result.isBonus ? gold : fmt::format("{}\nHeroes lost: {}", gold, result.heroDeathCount);
}

}  // namespace

void ResultDialog::Init(const BattleResult& result) {
    isBonusWon = result.isBonus && result.isWin;
    const battle::GameType type = GamePlayer::Instance->GetGameType();
    again->SetActive(type == battle::GameType::campaign);
    for (size_t i = 0; i < stars.size(); ++i)
        stars[i]->SetColor(static_cast<int>(i) < result.stars ? engine::Color(1)
                                                              : engine::Color(0.2f, 0.2f, 0.25f, 0.5f));
    // Duels say nothing else of a loss.
    const bool isWon = result.isWin && result.stars > 0;
    Show(isWon ? "Victory" : "Defeat", Describe(result), result.reward);
}

void ResultDialog::Init(const SurvivalResult& result) {
    again->SetActive(false);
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

void ResultDialog::Return() {
    Hide();
    GamePlayer& host = *GamePlayer::Instance;
    if (!isBonusWon) return host.ExitGame();
    net::ServerRequest::CompleteBonusQuest(host.GetQuestID(), {&host, [&host] { host.ExitGame(); }});
}

void ResultDialog::Again() {
    Hide();
    GamePlayer::Instance->Restart();
}

namespace {

template <class Result>
void Open(const Result& result) {
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    auto& dialog = stack.Create<ResultDialog>(ui::DialogMode::FullscreenTransparentCustom, false);
    // A new level is celebrated after it.
    stack.LockInterfaceAuto(dialog);
    dialog.Init(result);
}

}  // namespace

void ResultScreens::ShowResult(const BattleResult& result) { Open(result); }
void ResultScreens::ShowSurvivalEnd(const SurvivalResult& result) { Open(result); }

}  // namespace meta
