#include "net/social/SocialGetAccountButton.h"

#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"
#include "net/link/TCPConnection.h"

namespace net {

ENGINE_TYPE(SocialGetAccountButton);

void SocialGetAccountButton::OnCreated() {
    if (!SocialManager::AvailableService(serviceType)) GetSceneObject().SetActive(false);
    TCPConnection::eventDisconnected.Add<&SocialGetAccountButton::OnDisconnected>(this);
}

// Stops waiting, because the reply will never arrive.
void SocialGetAccountButton::OnDisconnected() {
    if (wait && wait->GetMode()) TakeAccount(nullptr);
}

void SocialGetAccountButton::Toggle() {
    eventLoginBegin();
    // If the button is already waiting, SetMode() doesn't call back, so that no second request is sent.
    wait->SetMode(true, true, {this, [this] { GetAccount(); }});
}

void SocialGetAccountButton::GetAccount() {
    if (auto* service = SocialManager::GetService(serviceType))
        service->GetAccount(
            {this, [this](const SocialManager::AccountInfo* account) { TakeAccount(account); }});
}

void SocialGetAccountButton::TakeAccount(const SocialManager::AccountInfo* account) {
    if (wait) wait->SetMode(false, true);
    if (!account) return eventLoginError();
    TCPConnection::Instance->SetLoginPass(account->login, account->pass);
    eventLoginSuccess();
}

}  // namespace net
