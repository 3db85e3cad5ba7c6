/*
 * Starts the chest screens and requests of a scene, using the chest data in the player's account.
 * The chest type set in the scene is looked up there.
 */
#include "Chests.h"

#include "engine/types/DefineType.h"
#include "meta/rewards/UIChestsControl.h"
#include "net/account/Account.h"
#include "net/chests/ChestKeysManager.h"
#include "net/chests/ChestsManager.h"
#include "net/requests/ChestRequests.h"
#include "widgets/UIChestsControlHeaderContainer.h"

ENGINE_TYPE(BoughtChest);
ENGINE_TYPE(ContentsOf);
ENGINE_TYPE(ChestShop);
ENGINE_TYPE(MissingKey);

void BoughtChest::OnStart() {
    // The result of GetInfo is dereferenced at once, so the account must know this type of chest.
    net::ServerRequest::OpenChest(*net::Account::Instance->chestsManager->GetInfo(type));
}

void ContentsOf::OnStart() {
    GetSceneObject().FindComponent<widgets::UIChestsControlHeaderContainer>()->UpdateData(
        *net::Account::Instance->chestsManager->GetInfo(type));
}

void ChestShop::OnStart() { meta::UIChestsControl::OpenWindow(); }

void MissingKey::OnStart() { net::Account::Instance->chestKeysManager->ShowBuyDialog(); }
