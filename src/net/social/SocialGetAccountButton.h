#pragma once

#include "engine/scene/UiEvent.h"
#include "net/social/SocialManager.h"
#include "ui/controls/TwoFaceToggle.h"

namespace net {

// Finds the account that is linked to another service, and uses it for the next log-in.
class SocialGetAccountButton : public engine::Component {
public:
    void Toggle();

    void OnCreated() override;

private:
    void OnDisconnected();
    void GetAccount();
    void TakeAccount(const SocialManager::AccountInfo* account);

    // The toggle shows its other side while a request is running.
    engine::Ref<ui::ToggleWithRotate> wait;
    SocialManager::ServiceEnum serviceType{};
    engine::UiEvent eventLoginBegin, eventLoginSuccess, eventLoginError;

    ENGINE_CLASS(SocialGetAccountButton, (engine::Component),
                 (wait, serviceType, eventLoginBegin, eventLoginSuccess, eventLoginError, Toggle))
};

}  // namespace net
