/*
 * Runs the screen of a replayed campaign level: title on entering, panels while it plays, and a
 * question about watching again at the end. The overrides call the base class first and then add
 * their own part. Gold and tip events arrive through the hub and become effects at the unit's
 * body. The variant for bonus levels changes just the end dialog and the way back.
 */
#include "battle_ui/replays/UICampaignReplayGameController.h"

#include <fmt/format.h>

#include "battle_ui/controls/UIReplayEndControl.h"
#include "battle_ui/replays/UIBonusReplayGameController.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_ui {

ENGINE_TYPE(UICampaignReplayGameController);
ENGINE_TYPE(UIBonusReplayGameController);

namespace {

// Channels run from 0 to 1, so 235 becomes about 0.92 and 4 about 0.016.
constexpr engine::Color goldColor{1, 235 / 255.0f, 4 / 255.0f, 1};

}  // namespace

void UICampaignReplayGameController::OnEnabled() {
    UIReplayGameController::OnEnabled();
    hub.Add<&UICampaignReplayGameController::OnGoldChanged>(globalEvents->GoldChanged, this);
    hub.Add<&UICampaignReplayGameController::OnTipSpellCast>(globalEvents->TipSpellCast, this);
}

void UICampaignReplayGameController::HandleGameEnter() {
    UIReplayGameController::HandleGameEnter();
    questTitle->SetText(gamePlayer->GetGameTitle());
    questTitleTween->Show(true);
    // The loading screen shown when the replay was requested is removed here, once the title is in
    // place.
    ui::ScreenLoad::HideNow();
}

void UICampaignReplayGameController::HandleGameStarted() {
    UIReplayGameController::HandleGameStarted();
    ToggleControls(true);
}

void UICampaignReplayGameController::HandleGameComplete() {
    UIReplayGameController::HandleGameComplete();
    ToggleControls(false);
    ShowEndControl();
}

void UICampaignReplayGameController::ToggleControls(bool isShown) {
    // The three panels move together: in when the battle starts, out before the end dialog
    // appears.
    for (const auto& panel : {starsAndGoldTween, exitButtonTween, botTween}) panel->Toggle(isShown, true);
}

void UICampaignReplayGameController::ShowEndControl() {
    AskToRewatch<UIReplayEndControl>(
        [this](UIReplayEndControl& dialog) { dialog.Init(gamePlayer->GetGameTitle()); });
}

void UICampaignReplayGameController::Return() {
    // Either leaves for the map or goes back to the battle from which the replay was opened.
    ReturnToMap ? gamePlayer->ExitGame() : uiBroker->ReturnFromReplayToGame();
}

void UICampaignReplayGameController::OnGoldChanged(battle::EntityRef unit, int64_t changed, int64_t,
                                                   int32_t sign) {
    // A sign of 0 or less means no text, so losses of gold stay silent. A gain of 15 shows as
    // "+15" at the unit, provided its body is found.
    const engine::SceneObject* const body = sign < 1 ? nullptr : FindBody(unit);
    if (body && uiTextDamageManager)
        uiTextDamageManager->Add(fmt::format("+{}", changed), body->GetTransform(), "default", goldColor);
}

void UICampaignReplayGameController::OnTipSpellCast(battle::EntityRef hero) {
    const engine::SceneObject* const body = FindBody(hero);
    if (!body) return;
    // The hero's world position is turned into a screen point and then into a position within this
    // control's rectangle, because the hand is created as its child. If that conversion yields
    // nothing, no hand appears.
    const glm::vec2 point = cameraManager->GetScreenPoint(body->GetTransform().GetPosition());
    const auto place = engine::ScreenPointToLocal(GetRect(), point, RootCanvas().GetWorldCamera());
    if (!place) return;
    TutorialHand& pointing = engine::Instantiate(hand, this);
    pointing.GetTransform().SetLocalPosition({*place, 0});
    pointing.Show();
}

void UIBonusReplayGameController::ShowEndControl() { AskToRewatch<UISurvivalReplayEndControl>(); }

}  // namespace battle_ui
