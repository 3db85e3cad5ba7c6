/*
 * Keeps the toggle, icons and captions in step with the service's link state. UpdateData() redraws
 * them at creation and after each account update, while Toggle() starts a link whose answer
 * arrives in TakeResult().
 */
#include "net/social/SocialLinkButton.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"

namespace net {

ENGINE_TYPE(SocialLinkButton);

void SocialLinkButton::OnCreated() {
    if (!Service()) return GetSceneObject().SetActive(false);
    // Must be read before the first UpdateData(), which paints the captions white if the account
    // is linked.
    startColor = connect->GetColor();
    Events::EventAccountUpdated.Add<&SocialLinkButton::UpdateData>(this);
    UpdateData();
}

void SocialLinkButton::UpdateData() {
    if (Service()->IsLinking()) wait->SetMode(true, false);
    const bool isLinked = Service()->IsLinked();
    toggle->SetIsOn(isLinked);
    foundation::SetActiveIfNot(back.Get(), !isLinked);
    foundation::SetActiveIfNot(icon.Get(), !isLinked);
    foundation::SetActiveIfNot(connectedIcon.Get(), isLinked);
    for (const auto& caption : {connect, disconnect})
        caption->SetColor(isLinked ? engine::Color{1, 1, 1, 1} : startColor);
    isLinked ? toggle->Disativate() : toggle->Activate();
}

void SocialLinkButton::Toggle() {
    // Link() drops a call during a running link without calling back, so the tap is ignored here.
    if (Service()->IsLinking()) return;
    wait->SetMode(true, true);
    if (!Service()->IsLinked()) Service()->Link({this, [this](bool isLinked) { TakeResult(isLinked); }});
}

void SocialLinkButton::TakeResult(bool isLinked) {
    if (wait) wait->SetMode(false, true);
    if (isLinked) REPORT(LinkAccount, base::EnumName(serviceType));
    toggle->SetIsOn(isLinked);
}

}  // namespace net
