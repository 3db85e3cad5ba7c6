/*
 * Shows the welcome message of a battle mode, after fitting the top panel if the overlay has one.
 * The touch that hides it also marks the hint in the account, so an overlay that goes away
 * untouched can come again.
 */
#include "meta/tutorial/StartGameTutorialMenuBase.h"

#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"

namespace meta {

ENGINE_TYPE(StartGameTutorialMenuBase);
ENGINE_TYPE(TutorialBonus);
ENGINE_TYPE(TutorialClanBoss);
ENGINE_TYPE(TutorialDuel);
ENGINE_TYPE(TutorialSurvival);

void StartGameTutorialMenuBase::ShowWelcomeMessage() {
    if (topPanelRectTransform) PlaceTopPanel();
    ShowMessage(0, 0, true);
    // The tap that closes the message may also select a hero's card.
    HookTouch({this, [this] {
                   HideAll();
                   if (const auto& account = net::Account::Instance) account->SetHint(triggerTag);
               }});
}

void StartGameTutorialMenuBase::PlaceTopPanel() {
    constexpr glm::vec3 edgeOfSquad(0, 0, 5);
    constexpr float belowTop = 100;
    const auto edge = engine::ScreenPointToLocal(GetRect(), cameraManager->GetScreenPoint(edgeOfSquad),
                                                 ui::RectTransformExtension::FindCamera(GetSceneObject()));
    // Adding half the height turns a y counted from the middle into one counted from the bottom:
    // height 1000 and y 100 give 600. If the projection fails, the middle is used.
    topPanelRectTransform->SetOffsetMin({0, GetRect().GetSize().y / 2 + (edge ? edge->y : 0)});
    topPanelRectTransform->SetOffsetMax({0, -belowTop});
}

}  // namespace meta
