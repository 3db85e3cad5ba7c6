#include "battle_host/brokers/UIBroker.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/shell/IMainScreen.h"
#include "net/account/Account.h"
#include "net/requests/ServerRequest.h"
#include "ui/dialogs/ScreenLoad.h"

using foundation::ObjectExtensions::Find;

namespace battle_host {

void UIBroker::ShowClanBossScreenDialog() {
    if (const auto main = Find<IMainScreen>())
        main->SetActionAfterReturnFromGame({nullptr, [main] { main->ShowClanBossScreen(); }});
}

void UIBroker::AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) {
    if (const auto main = Find<IMainScreen>()) main->AdjustResourcePanel(camera, settings);
}

void UIBroker::AdjustChestPanel(const ui::DialogSettings& settings) {
    if (!settings.HasResources()) return;
    if (const auto main = Find<IMainScreen>()) main->UpdateChestPanel();
}

void UIBroker::ShowResourceWindow(bool openButtonActive, bool interactable) {
    if (const auto main = Find<IMainScreen>()) main->ShowResourceWindow(openButtonActive, interactable);
}

void UIBroker::HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate) {
    if (const auto main = Find<IMainScreen>())
        main->HideResourceWindow(returnLayer, std::move(onComplete), animate);
    else
        onComplete();
}

}  // namespace battle_host
