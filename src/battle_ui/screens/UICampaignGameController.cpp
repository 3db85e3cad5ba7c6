/*
 * Runs the screens of towers, adventures and bonus levels from the arrangement of heroes to the
 * result. Preparing shows the arrangement and any tutorial, the first start brings in the stars
 * and gold, and completion passes the stars and spell clicks to the injected control. The player
 * can also pause the battle to open the tips dialog. HideControls() saves which panels were
 * visible, and ShowControls() relies on those flags, so the two have to be called in that order.
 */
#include "battle_ui/screens/UICampaignGameController.h"

#include "battle_ui/boosters/AdEnergyX3Controller.h"
#include "battle_ui/replays/TipsDialogNew.h"
#include "battle_ui/screens/UIBonusGameController.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "ui/controls/UIButton.h"
#include "ui/dialogs/ScreenLoad.h"

using foundation::ObjectExtensions::Inject;

namespace battle_ui {

ENGINE_TYPE(UICampaignGameController);
ENGINE_TYPE(UIBonusGameController);

void UICampaignGameController::OnCreated() {
    UILiveGameController::OnCreated();
    Inject(*this);
    // Battles that only show what a hero's spell does (fakeGame) have no rewards.
    if (game->QuestInfo->fakeGame) {
        for (const auto& panel : {tipsTween, stars3Tween})
            if (panel) engine::Destroy(&panel->GetSceneObject());
        if (EnergyX3()) engine::Destroy(&EnergyX3()->GetSceneObject());
    }
}

void UICampaignGameController::ShowStartMessage() {
    ShowMoment(UITriggerType::SaveGold, game->QuestInfo->HasGoldRunner() ? "BEGIN_CAMPAIGN" : "ARENA/FIGHT");
}

void UICampaignGameController::HandleGameEnter() {
    UILiveGameController::HandleGameEnter();
    questTitle->SetText(gamePlayer->GetGameTitle());
    tutorialInjection->CheckStepTower5(*this, game->QuestInfo->IsAdventureQuest());
}

foundation::BoolParam* UICampaignGameController::GetAutoCastSetting() const {
    return gamePlayer->GetGameType() == battle::GameType::campaign ? nullptr
                                                                   : &settingsBroker->IsCampaignBotEnabled();
}

void UICampaignGameController::HandleGamePrepare() {
    UILiveGameController::HandleGamePrepare();
    const bool isTutorial = tutorialInjection->IsTutorial();
    const battle::QuestInfo& quest = *game->QuestInfo;
    ShowArrangement(controlInjection->GamePrepare(quest, isTutorial), quest.heroesLimit, true);
    // Battles that only show what a hero's spell does have no title.
    questTitleTween->Toggle(!gamePlayer->GetGameTitle().empty(), true);
    if (isTutorial) tutorialInjection->CreateTutorial(*this);
    // Comes last, so that the arrangement, title and tutorial are set up before the loading screen
    // goes away.
    ui::ScreenLoad::HideNow();
}

void UICampaignGameController::HandleGameStarted() {
    // Has to be read before the base handler, because UIGameControllerBase sets isGameStarted
    // there. Later calls then stop below and don't show the panels again.
    const bool isFirstHero = !isGameStarted;
    UILiveGameController::HandleGameStarted();
    if (!isFirstHero) return;
    starsAndGoldTween->Show(true);
    if (stars3Tween) stars3Tween->Hide(false);
}

int32_t UICampaignGameController::GetStars() const {
    return static_cast<int32_t>(game->GetSystem<battle::IEcsCompletionStatusSystem>()->GetCompletionStatus());
}

void UICampaignGameController::HandleGameComplete() {
    // A battle that is being torn down must not be reported as a result.
    if (game->Destroying) return;
    UILiveGameController::HandleGameComplete();
    AnimationTipsButton(false, true);
    starsAndGoldTween->Hide(true);
    controlInjection->GameComplete(*game, GetStars(), uiSpellButtonControl->ClickInfo);
}

void UICampaignGameController::HandleGameRestored() {
    UILiveGameController::HandleGameRestored();
    questTitleTween->Show(false);
}

void UICampaignGameController::AnimationTipsButton(bool isShow, bool isAnimation) {
    if (!tipsTween) return;
    // The button is disabled at once, so it can't be clicked while it is still moving out.
    tipsTween->GetSceneObject().FindComponent<ui::UIButton>()->SetInteractable(isShow);
    tipsTween->Toggle(isShow, isAnimation);
}

void UICampaignGameController::UIHelperClick() {
    // A battle paused by something else is left alone, since goOn would later resume it.
    if (game->IsPaused() || game->IsComplete()) return;
    HideControls(true);
    game->SetPaused(true);
    const auto goOn = [this](bool isReplaced) {
        // By now a replay may have replaced this battle, or the close button may have resumed it.
        if (game->IsValid && game->IsPaused()) game->SetPaused(false);
        if (!isReplaced) ShowControls(true);
    };
    auto* const dialog = TipsDialogNew::CreateAndShow(gamePlayer->GetQuestID());
    // Without a dialog no hide event will come, so the battle is resumed and the controls are
    // restored right away.
    if (!dialog) return goOn(false);
    dialog->HideCompleteEvent.Add(this, [goOn, dialog](ui::UIControl&) { goOn(dialog->IsSuccess()); });
}

void UICampaignGameController::HideControls(bool isAnimation) {
    UILiveGameController::HideControls(isAnimation);
    // The flags are read before anything is hidden. A panel that is already on its way out counts
    // as hidden, so ShowControls() won't bring it back.
    safeTipsState = tipsTween && tipsTween->IsActiveAndNotHidding();
    safeStars3State = stars3Tween && stars3Tween->IsActiveAndNotHidding();
    safeStarsAndGoldState = starsAndGoldTween->IsActiveAndNotHidding();
    AnimationTipsButton(false, isAnimation);
    if (stars3Tween) stars3Tween->Hide(isAnimation);
    starsAndGoldTween->Hide(isAnimation);
    tutorialInjection->HideTutorial();
}

void UICampaignGameController::ShowControls(bool isAnimation) {
    UILiveGameController::ShowControls(isAnimation);
    if (safeTipsState && !game->QuestInfo->IsAdventureQuest()) AnimationTipsButton(true, isAnimation);
    // This needs no null check, because the flag is true only if stars3Tween existed in
    // HideControls().
    if (safeStars3State) stars3Tween->Show(isAnimation);
    if (safeStarsAndGoldState) starsAndGoldTween->Show(isAnimation);
    tutorialInjection->CharacterAlignmentUpdatedHandler();
}

void UIBonusGameController::OnCreated() {
    UICampaignGameController::OnCreated();
    // This class has its own controlInjection, which hides the base class's member of the same
    // name. Both are used: the base class prepares and starts the level with its own, and this
    // class reports the result with the one declared here.
    Inject(*this);
}

void UIBonusGameController::HandleGamePrepare() {
    UICampaignGameController::HandleGamePrepare();
    controlInjection->CreateTutorial(GetTransform());
}

void UIBonusGameController::HandleGameComplete() {
    if (game->Destroying) return;
    UILiveGameController::HandleGameComplete();
    starsAndGoldTween->Hide(true);
    controlInjection->GameComplete(*game, GetStars(), uiSpellButtonControl->ClickInfo);
}

}  // namespace battle_ui
