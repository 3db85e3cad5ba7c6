#include "battle_host/GameScreens.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "battle_host/GamePlayer.h"
#include "battle_ui/screens/UIGameControllerBase.h"
#include "engine/core/Log.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/campaign/Campaign.h"
#include "net/requests/BattleRequests.h"
#include "ui/dialogs/ScreenLoad.h"

using battle::GameType;
using battle_ui::UIGameControllerBase;
using ui::ScreenLoad;
using ui::UIControlStack;

namespace battle_host {

ENGINE_TYPE(GameScreens);

namespace {

struct Screens {
    GameType type;
    std::string_view live, replay;
};

constexpr Screens screens[] = {
    {GameType::campaign, "UICampaignGameController", "UICampaignReplayGameController"},
    {GameType::adventure, "UICampaignGameController", "UICampaignReplayGameController"},
    {GameType::arena, "UIPvpGameController", "UIPvpReplayGameController"},
    {GameType::bonus, "UIBonusGameController", "UIBonusReplayGameController"},
    {GameType::survival, "UISurvivalGameController", "UISurvivalReplayGameController"},
    {GameType::clanBoss, "UIClanBossGameController", "UIClanBossReplayGameController"},
};

std::string_view FindScreen(const battle::QuestGame& game) {
    const GameType type = game.QuestInfo->questType;
    const auto* found = std::ranges::find(screens, type, &Screens::type);
    if (found == std::end(screens))
        throw std::runtime_error(fmt::format("GameType is {}", base::EnumName(type)));
    return game.IsReplay ? found->replay : found->live;
}

std::string FindTitle(const battle::ReplayInfo& replay) {
    const auto* const tower =
        net::Account::Instance->campaign->GetTowerByQuestID(replay.questID.value_or(""));
    if (tower) return tower->Title();
    const bool isBonus = replay.questInfo && replay.questInfo->IsBonusQuest();
    return foundation::Terms::Say(isBonus ? "BONUS_TITLE" : "REPLAY/TITLE");
}

}  // namespace

void GameScreens::OnCreated() {
    Instance = this;
    const auto& hub = GamePlayer::GetGlobalEvents();
    hub->gameWillBeDestroyed.Add<&GameScreens::EmptyGameStack>(this);
    hub->gameCreated.Add<&GameScreens::HandleGameCreated>(this);
    hub->gameExit.Add<&GameScreens::HandlerGameExit>(this);
}

// Removes dialogs that would cover the next battle, but not a chest that is being opened.
void GameScreens::EmptyGameStack() {
    std::vector<const engine::Type*> left;
    for (const auto& item : gameStack->GetStack(true))
        if (item->Owner && item->Owner->GetType().name != "UIOpenChestControl")
            left.push_back(&item->Owner->GetType());
    gameStack->RemoveFromHierarchy(true, left);
    // A removed dialog may have shown the resource panel: adjust it to the one on top now.
    if (!left.empty()) gameStack->AdjustResourcePanel(gameStack->GetLastItem(), false);
}

void GameScreens::HandleGameCreated() {
    const battle::QuestGame* const game = GamePlayer::Instance->GetGame();
    UIControlStack::ChangeActive(gameStack.Get(), false);
    if (gameWindow) engine::Destroy(&gameWindow->GetSceneObject());
    gameWindow = nullptr;
    // Without a battle, the player arranges the squad that defends against other players.
    SetupForGame(game ? FindScreen(*game) : "UIPvpGuardFakeGameController");
}

void GameScreens::SetupForGame(std::string_view screen) {
    const auto* const original = ui::UIControl::LoadByName<ui::UIControl>(screen);
    if (!original) throw std::runtime_error(fmt::format("There is no template UIControls/{}", screen));
    gameWindow = &engine::Instantiate(original, place);
    gameWindow->SetActive(true);
    auto* const window = engine::As<UIGameControllerBase>(gameWindow.Get());
    if (window) window->ReturnToMap = savedReplay.lock() == GamePlayer::Instance->GameInfo();
    UIGameControllerBase::currentGame = window;
}

void GameScreens::StartSavedReplay(const std::string& id) {
    ScreenLoad::ShowNow(true);
    net::ServerRequest::GetSavedReplay(id, {this, [this](std::shared_ptr<battle::ReplayInfo> replay) {
                                                if (!replay) return ScreenLoad::HideNow();
                                                savedReplay = replay;
                                                GamePlayer::Instance->GameTitle = FindTitle(*replay);
                                                GamePlayer::Instance->StartReplay(std::move(replay));
                                            }});
}

void GameScreens::HandlerGameExit() {
    UIControlStack::ChangeActive(mainStack.Get(), false);
    engine::Engine::Get().renderer.fog = {};
    if (auto* sounds = foundation::SoundManager::GetInstance()) sounds->PlayMenuMusic();
    UIGameControllerBase::currentGame = nullptr;
    if (const auto action = std::exchange(ActionAfterReturnFromGame, {})) action();
}

}  // namespace battle_host
