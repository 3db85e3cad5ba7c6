#pragma once

#include "engine/canvas/Graphic.h"
#include "net/social/SocialManager.h"
#include "ui/controls/TwoFaceToggle.h"
#include "ui/controls/UIToggle.h"

namespace net {

// Shows whether the account is linked to another service, and links it.
class SocialLinkButton : public engine::Component {
public:
    void Toggle();

    void OnCreated() override;

private:
    SocialManager::IService* Service() const { return SocialManager::GetService(serviceType); }
    void UpdateData();
    void TakeResult(bool isLinked);

    engine::Ref<ui::UIToggle> toggle;
    engine::Ref<ui::ToggleWithRotate> wait;
    SocialManager::ServiceEnum serviceType{};
    // back and icon are shown until the account is linked, and connectedIcon afterwards.
    engine::Ref<engine::SceneObject> back, icon, connectedIcon;
    engine::Ref<engine::Graphic> connect, disconnect;
    engine::Color startColor;

    ENGINE_CLASS(SocialLinkButton, (engine::Component),
                 (toggle, wait, serviceType, back, icon, connectedIcon, connect, disconnect, Toggle))
};

}  // namespace net
