#include "battle_host/GameScreens.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "battle_host/GamePlayer.h"
#include "battle_ui/screens/UIGameControllerBase.h"
#include "engine/core/Log.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"

using battle::GameType;
using battle_ui::UIGameControllerBase;
using ui::UIControlStack;

namespace battle_host {

ENGINE_TYPE(GameScreens);

namespace {

constexpr std::pair<GameType, std::string_view> screens[] = {
    {GameType::campaign, "UICampaignGameController"}, {GameType::adventure, "UICampaignGameController"},
    {GameType::arena, "UIPvpGameController"},         {GameType::bonus, "UIBonusGameController"},
    {GameType::survival, "UISurvivalGameController"}, {GameType::clanBoss, "UIClanBossGameController"},
};

std::string_view FindScreen(GameType type) {
    const auto* found = std::ranges::find(screens, type, [](const auto& entry) { return entry.first; });
    if (found == std::end(screens))
        throw std::runtime_error(fmt::format("GameType is {}", base::EnumName(type)));
    return found->second;
}

}  // namespace

void GameScreens::OnCreated() {
    Instance = this;
    const auto& hub = GamePlayer::GetGlobalEvents();
    hub->gameCreated.Add<&GameScreens::HandleGameCreated>(this);
    hub->gameExit.Add<&GameScreens::HandlerGameExit>(this);
}

void GameScreens::OnDestroyed() {
    const auto& hub = GamePlayer::GetGlobalEvents();
    hub->gameCreated.Remove<&GameScreens::HandleGameCreated>(this);
    hub->gameExit.Remove<&GameScreens::HandlerGameExit>(this);
}

void GameScreens::HandleGameCreated() {
    const battle::QuestGame* const game = GamePlayer::Instance->GetGame();
    UIControlStack::ChangeActive(gameStack.Get(), false);
    if (gameWindow) engine::Destroy(&gameWindow->GetSceneObject());
    gameWindow = nullptr;
    if (game && !game->IsReplay) SetupForGame(FindScreen(game->QuestInfo->questType));
}

void GameScreens::SetupForGame(std::string_view screen) {
    const auto* const original = ui::UIControl::LoadByName<ui::UIControl>(screen);
    if (!original) throw std::runtime_error(fmt::format("There is no template UIControls/{}", screen));
    gameWindow = &engine::Instantiate(original, place);
    gameWindow->SetActive(true);
    UIGameControllerBase::currentGame = engine::As<UIGameControllerBase>(gameWindow.Get());
}

void GameScreens::HandlerGameExit() {
    UIControlStack::ChangeActive(mainStack.Get(), false);
    engine::Engine::Get().renderer.fog = {};
    if (auto* sounds = foundation::SoundManager::GetInstance()) sounds->PlayMenuMusic();
    UIGameControllerBase::currentGame = nullptr;
    if (const auto action = std::exchange(ActionAfterReturnFromGame, {})) action();
}

}  // namespace battle_host
