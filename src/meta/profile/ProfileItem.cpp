#include "meta/profile/ProfileItem.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "foundation/formatting/Utils.h"

namespace meta {

ENGINE_TYPE(ProfileItem);

void ProfileItem::UpdateData(const net::Profile& profile) {
    id = profile.id;
    cupImage->SetAvatar(profile.avatar);
    nameText->SetText(profile.name);
    if (useNameMaterial) profile.AdjustTextForList(nameText);
    levelText->SetText(std::to_string(profile.level + 1));
    constexpr int64_t longest = 10'000;
    if (powerText)
        powerText->SetText(isPowerShort ? foundation::Utils::FormatShortValue(profile.power, longest)
                                        : std::to_string(profile.power));
    foundation::SetActiveIfNot(onlineStatus.Get(), profile.online);
    foundation::SetActiveIfNot(offlineStatus.Get(), !profile.online);
}

void ProfileItem::HandleEventProfileChanged(net::Profile& profile) {
    if (profile.id == id) UpdateData(profile);
}

void ProfileItem::OnEnabled() {
    net::SharedProfiles::profileUpdated.Add<&ProfileItem::HandleEventProfileChanged>(this);
}

void ProfileItem::OnDisabled() {
    net::SharedProfiles::profileUpdated.Remove<&ProfileItem::HandleEventProfileChanged>(this);
}

}  // namespace meta
