#include "meta/profile/ShortProfileInfo.h"

#include "engine/types/DefineType.h"
#include "meta/profile/OpenProfile.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"

namespace meta {

ENGINE_TYPE(ShortProfileInfo);

void ShortProfileInfo::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const net::Profile& profile = *net::Account::Instance->profile;
    nameText->SetText(profile.name);
    profile.AdjustTextForList(nameText);
    powerText->SetText(std::to_string(profile.power));
    avatarImage->SetAvatar(profile.avatar);
}

void ShortProfileInfo::Click() { ShowOwnProfile(); }

}  // namespace meta
