/*
 * Fills the row from the account's shared profiles at the start, and opens the full profile by the
 * same id on request.
 */
#include "PlayerOf.h"

#include "engine/types/DefineType.h"
#include "meta/profile/OpenProfile.h"
#include "meta/profile/ProfileItem.h"
#include "net/account/Account.h"

ENGINE_TYPE(PlayerOf);

void PlayerOf::OnStart() {
    const auto profile = net::Account::Instance->sharedProfiles->GetProfileByID(id);
    GetSceneObject().FindComponent<meta::ProfileItem>()->UpdateData(*profile);
}

void PlayerOf::Open() { meta::OpenProfile(id, *this); }
