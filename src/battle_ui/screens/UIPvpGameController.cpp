/*
 * Shows a duel as a live battle between two player banners, and leaves the account's side of it to
 * pvpGameControlInjection. That supplies the squad when the battle is prepared, takes the
 * arrangement when play is clicked, and is told of the completion and the exit. A duel that starts
 * automatically goes from preparing straight to OnPlayClick().
 */
#include "battle_ui/screens/UIPvpGameController.h"

#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle/modes/duel/PvpRageSystem.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_ui {

ENGINE_TYPE(UIPvpGameController);

void UIPvpGameController::OnCreated() {
    UILiveGameController::OnCreated();
    foundation::ObjectExtensions::Inject(*this);
}

void UIPvpGameController::OnStart() {
    UILiveGameController::OnStart();
    pvpGameControlInjection->CreateTutorial(GetTransform());
}

void UIPvpGameController::OnPlayClick() {
    pvpGameControlInjection->PlayGame(Arrangement(), EnergyX3());
    for (const auto& banner : {banner0, banner1}) {
        banner->HidePowerBar(true);
        banner->ShowHpBar(true);
    }
    vsTextTween->Hide(true);
    ShowMoment(UITriggerType::Danger, "ARENA/FIGHT");
}

void UIPvpGameController::HandleGameEnter() {
    UILiveGameController::HandleGameEnter();
    if (!game->QuestInfo->IsPvpQuest()) return;
    const auto duel = game->GetSystem<battle::PvpGameCommonSystem>();
    banner0->SetData(duel->Player0);
    banner1->SetData(duel->Player1);
    // From here on the battle was already running when the screen entered it. The text goes
    // without animation, and rage that has already begun is shown now, as its trigger in
    // HandleTrigger() may have passed.
    if (!game->GamePlaying) return;
    vsTextTween->Hide(false);
    const auto rage = game->GetSystem<battle::PvpRageSystem>();
    if (rage && rage->IsRaging() && rageAnimator) rageAnimator->FireNamed("trigger");
}

void UIPvpGameController::HandleGamePrepare() {
    UILiveGameController::HandleGamePrepare();
    ShowArrangement(pvpGameControlInjection->GamePrepare(*game->QuestInfo, *positionSaver), 0,
                    game->CurrentFrame->IsFirstLocation());
    // Has to follow ShowArrangement(), since OnPlayClick() hands the arrangement to PlayGame().
    if (gamePlayer->GetShouldStartAutomatically()) OnPlayClick();
    ui::ScreenLoad::HideNow();
}

void UIPvpGameController::HandleGameStarted() {
    UILiveGameController::HandleGameStarted();
    ui::ScreenLoad::HideNow();
}

void UIPvpGameController::HandleGameComplete() {
    // A battle that is being destroyed gets neither the closing music nor the call to
    // GameComplete().
    if (game->Destroying) return;
    UILiveGameController::HandleGameComplete();
    for (const auto& banner : {banner0Tween, banner1Tween}) banner->Hide(true);
    if (auto* sounds = foundation::SoundManager::GetInstance()) {
        sounds->PlayGameWinMusic();
        sounds->PlayGameWinEntry();
    }
    pvpGameControlInjection->GameComplete(*game);
}

void UIPvpGameController::HandleTrigger(std::string name) {
    // Compared before the name is moved from.
    if (name == "RageTriggerUI" && rageAnimator) rageAnimator->FireNamed("trigger");
    UILiveGameController::HandleTrigger(std::move(name));
}

void UIPvpGameController::HideControls(bool isAnimation) {
    UILiveGameController::HideControls(isAnimation);
    // The first banner stands for both, and is read before the loop hides it.
    bannersActive = banner0Tween->GetSceneObject().IsActive();
    for (const auto& tween : {banner0Tween, banner1Tween, vsTextTween}) tween->Hide(isAnimation);
    slotsActive = slotsTween && slotsTween->IsActiveAndNotHidding();
    if (slotsActive) slotsTween->Hide(isAnimation);
}

void UIPvpGameController::ShowControls(bool isAnimation) {
    UILiveGameController::ShowControls(isAnimation);
    if (bannersActive) {
        banner0Tween->Show(isAnimation);
        banner1Tween->Show(isAnimation);
    }
    // The text and the tabs belong to the time before play, so they stay hidden once it runs,
    // whatever was stored. slotsActive also implies that slotsTween isn't null.
    if (game->GamePlaying) return;
    if (bannersActive) vsTextTween->Show(isAnimation);
    if (slotsActive) slotsTween->Show(isAnimation);
}

void UIPvpGameController::HandleGameExit() {
    pvpGameControlInjection->GameExit();
    UILiveGameController::HandleGameExit();
}

}  // namespace battle_ui
