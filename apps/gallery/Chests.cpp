#include "Chests.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/chests/ChestsManager.h"
#include "net/requests/ChestRequests.h"

ENGINE_TYPE(BoughtChest);

void BoughtChest::OnStart() {
    net::ServerRequest::OpenChest(*net::Account::Instance->chestsManager->GetInfo(type));
}
