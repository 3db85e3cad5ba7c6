/*
 * Runs the screen for arranging the defending squad, driven by three global events: entering
 * prepares the roads and the camera, preparing loads the squad and shows the list, and exiting
 * destroys the object. The position saver has a single current slot, so positions are loaded and
 * saved only inside WithDefence. The subscriptions last from OnCreated to OnDestroyed.
 */
#include "meta/duels/UIPvpGuardFakeGameController.h"

#include "engine/canvas/Canvas.h"
#include "engine/scene/ComponentLists.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"
#include "presentation/landscape/LevelRoad.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/ScreenLoad.h"
#include "widgets/rewards/ResourcePanel.h"

namespace meta {

ENGINE_TYPE(UIPvpGuardFakeGameController);

template <class Action>
void UIPvpGuardFakeGameController::WithDefence(const Action& action) {
    constexpr int32_t defence = 4;
    const int32_t before = positionSaver->GetCurrentSlot();
    // If slot 1 was selected, the order is 4, action, 1. The action has to finish its work before
    // it returns, because the earlier slot is selected again right after it.
    positionSaver->SetCurrent(defence);
    action();
    positionSaver->SetCurrent(before);
}

void UIPvpGuardFakeGameController::OnCreated() {
    // The injection comes first, since the subscriptions below already need globalEvents.
    foundation::ObjectExtensions::Inject(*this);
    hub.Add<&UIPvpGuardFakeGameController::HandleGameEnter>(globalEvents->gameEnter, this);
    hub.Add<&UIPvpGuardFakeGameController::HandleGamePrepare>(globalEvents->gamePrepare, this);
    hub.Add<&UIPvpGuardFakeGameController::HandleGameExit>(globalEvents->gameExit, this);
    // The button to start stays disabled, because there is no battle.
    characterAlignmentManager->SetAdditionalCheckPlay([] { return false; });
    exitTween->Hide(false);
}

void UIPvpGuardFakeGameController::OnStart() {
    const auto& canvas = *GetSceneObject().FindComponentAbove<engine::Canvas>();
    const float height = characterAlignmentManager->GetListHeight() * canvas.GetScaleFactor();
    // The camera takes the shift as a share of the screen's height: a list of 300 units at a scale
    // of 2 covers 600 pixels, which is 0.5 on a screen 1200 pixels high.
    cameraManager->SetScreenShift(height / static_cast<float>(engine::Engine::Get().GetScreen().height));
}

void UIPvpGuardFakeGameController::OnDestroyed() {
    hub.Clear();
    UIControl::OnDestroyed();
}

void UIPvpGuardFakeGameController::HandleGameEnter() {
    for (const auto& road : engine::Engine::Get().components.Find<presentation::LevelRoad>()) road->Lay(0);
    cameraManager->GameEnter();
}

void UIPvpGuardFakeGameController::HandleGamePrepare() {
    widgets::HideResourceWindow(true, {}, false);
    const battle::Configs heroes =
        net::Account::Instance->heroManager->CreateEntitiesList(battle::GameType::arena, false);
    WithDefence([&] { positionSaver->LoadPositions(heroes); });
    if (auto* sounds = foundation::SoundManager::GetInstance()) sounds->PlayPrepareBattleMusic();
    characterAlignmentManager->GetSceneObject().SetActive(true);
    characterAlignmentManager->Show(heroes, 0, true);
    exitTween->Show(true);
    // The loading screen goes last, when the squad and the list are already in place.
    ui::ScreenLoad::HideNow();
}

void UIPvpGuardFakeGameController::SavePositions() {
    WithDefence([&] { positionSaver->Save(characterAlignmentManager->GetActiveHeroes()); });
    ui::FlowTooltip::ShowHint("HINTS/DEFENCE_SAVED");
}

void UIPvpGuardFakeGameController::UIReturnToMapClick() {
    Hide();
    gamePlayer->ExitFakeGame();
}

void UIPvpGuardFakeGameController::HandleGameExit() {
    // Without this check, an event that reaches a destroyed control would destroy its object a
    // second time.
    if (IsDestroyed()) return;
    cameraManager->GameExit();
    engine::Destroy(&GetSceneObject());
}

}  // namespace meta
