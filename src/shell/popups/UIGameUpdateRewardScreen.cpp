#include "shell/popups/UIGameUpdateRewardScreen.h"

#include "engine/canvas/Canvas.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/requests/ChestRequests.h"
#include "shell/settings/UpdateMessage.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/UIResourceWindow.h"

namespace shell {

ENGINE_TYPE(UIGameUpdateRewardScreen);

void UIGameUpdateRewardScreen::OnStart() {
    ShowChanges();
    closeObject->SetActive(foundation::ApplicationSettings::IsDebugActive.Value());
    gemRewardItem->SetText(std::to_string(net::Account::Instance->newVersionGems));
    if (const auto& bar = widgets::UIResourceWindow::Instance)
        gemRewardItem->SetTargetTransform(bar->GemIcon());
}

// The message may also announce a version that this client doesn't have yet.
void UIGameUpdateRewardScreen::ShowChanges() {
    const auto changes = net::Account::Instance->HasNewVersion() ? std::nullopt : ReadUpdateMessage();
    changesText->GetSceneObject().SetActive(changes.has_value());
    if (changes) changesText->SetText(*changes);
}

void UIGameUpdateRewardScreen::ClickClaim() {
    claimButton->SetInteractable(false);
    claimButton->SetWaiterActive(true);
    // The server refuses if the gems have been claimed already.
    net::ServerRequest::GetVersionReward({this, [this] { Fly(); }}, {this, [this] { Hide(); }});
}

// The account has the gems already, so HoldBack() hides them from the counter until they arrive. They stay
// visible while the screen closes, and fly then.
void UIGameUpdateRewardScreen::Fly() {
    gemRewardItem->eventAppearTarget.Add(
        nullptr, widgets::HoldBack(&net::Account::gemsController, net::Account::Instance->newVersionGems));
    auto& canvas = *GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    gemRewardItem->ChangeParent(canvas.GetRect(), canvas);
    HideCompleteEvent.Add(this, [this](UIControl&) {
        gemRewardItem->ChangeParentToTargetCanvas();
        gemRewardItem->StartAnimation(true, widgets::TypeStartAnimation::Static, true);
    });
    Hide();
}

void UIGameUpdateRewardScreen::SecretClick() {
    constexpr int enough = 5;
    if (++clickCount == enough) Hide();
}

}  // namespace shell
