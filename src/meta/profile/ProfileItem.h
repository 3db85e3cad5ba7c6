#pragma once

#include <string>

#include "engine/text/Text.h"
#include "net/account/Profile.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// A player in a list. Updated whenever there is new data about the player.
class ProfileItem : public engine::RectComponent {
public:
    void UpdateData(const net::Profile& profile);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void HandleEventProfileChanged(net::Profile& profile);

    ui::WrittenText nameText;
    engine::Ref<engine::Text> levelText;
    // powerText, onlineStatus and offlineStatus are null in some lists.
    engine::Ref<engine::Text> powerText;
    engine::Ref<ui::AvatarImage> cupImage;
    engine::Ref<engine::SceneObject> onlineStatus, offlineStatus;
    bool useNameMaterial = true;
    bool isPowerShort = false;  // abbreviates the power, like "24K"
    std::string id;

    ENGINE_CLASS(ProfileItem, (engine::RectComponent),
                 (levelText, nameText, powerText, cupImage, onlineStatus, offlineStatus, useNameMaterial,
                  isPowerShort))
};

}  // namespace meta
