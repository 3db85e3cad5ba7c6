/*
 * Keeps a map button in step with the account: it refreshes when enabled and at each account
 * update until it is disabled. UpdateData picks one state, in which a lock outranks readiness and
 * readiness outranks the countdown. Derived classes supply the answers through IsLocked, IsReady
 * and GetNextTime, and can use ShowLock and ShowHint to explain themselves to the player.
 */
#include "meta/map/MapSideButton.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/RectTransformExtension.h"

namespace meta {

ENGINE_TYPE(MapSideButton);

void MapSideButton::OnEnabled() {
    net::Events::EventAccountUpdated.Add<&MapSideButton::UpdateData>(this);
    // Updates that came while the button was disabled were not heard, so catch up now.
    UpdateData();
}

void MapSideButton::OnDisabled() {
    net::Events::EventAccountUpdated.Remove<&MapSideButton::UpdateData>(this);
}

void MapSideButton::UpdateData() {
    // Before log-in the button stays as it is, because the virtual methods below rely on the
    // account.
    if (!net::Account::Instance) return;
    const bool isLocked = IsLocked();
    const bool isReady = !isLocked && IsReady();
    lockObject->SetActive(isLocked);
    effectObject->SetActive(isReady);
    // A locked button is grey too, since isReady is false for it.
    buttonImage->SetMaterial(isReady ? nullptr : grayMaterial.Get());
    // Show no countdown until the server has sent the time at which it ends.
    const bool isWaiting = !isLocked && !isReady && GetNextTime() > foundation::Now();
    simpleTimer->GetSceneObject().SetActive(isWaiting);
    if (isWaiting) simpleTimer->SetTargetTime(GetNextTime());
}

void MapSideButton::ShowLock(int32_t tower) {
    using ui::FlowTooltip;
    const auto text =
        foundation::Terms::Translate(FlowTooltip::HINT_LOCK_BY_CAMPAIGN, "{level}", std::to_string(tower));
    if (text) FlowTooltip::ShowHint(*text, {}, false);
}

widgets::SimpleHint& MapSideButton::ShowHint(const char* term) const {
    widgets::SimpleHint& hint = engine::Instantiate(hintTemplate);
    hint.Initialize(foundation::Terms::Say(term),
                    ui::RectTransformExtension::GetScreenRectWithPadding(*hintContainer), false);
    return hint;
}

}  // namespace meta
