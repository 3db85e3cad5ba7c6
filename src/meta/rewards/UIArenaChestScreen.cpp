/*
 * Shows the icon of the account's duel chest, and hides itself and requests the chest when the
 * player taps to open it.
 */
#include "meta/rewards/UIArenaChestScreen.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/duels/DuelsManager.h"
#include "net/requests/ChestRequests.h"

namespace meta {

ENGINE_TYPE(UIArenaChestScreen);

void UIArenaChestScreen::OnStart() {
    if (const auto& account = net::Account::Instance)
        chestIcon->SetSprite(chestsSprites->GetSprite(account->duelsManager->chestType));
}

void UIArenaChestScreen::UIOpenClick() {
    // Sets the flag and tests its old value in one step, so a second tap sends no second request.
    if (std::exchange(request, true)) return;
    Hide(false);
    net::ServerRequest::DuelsOpenChest({this, [this] { request = false; }});
}

}  // namespace meta
