/*
 * Decides when a view is redrawn from the current account. Being enabled and a change of language
 * only set needUpdate, so several of them before the next OnStart() or OnLateUpdate() cost one
 * update without animation. Account events and followed events update at once.
 */
#include "widgets/BaseView.h"

#include <utility>

#include "engine/Engine.h"
#include "engine/scene/Hooks.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"

namespace widgets {

ENGINE_TYPE(BaseView);

void BaseView::UpdateData(bool animated) {
    const auto current = net::Account::Instance;
    if (!current) return;
    // Compares with the account shown last, so the first data after a change of account appears
    // without animation.
    const bool isKnown = account.lock() == current;
    account = current;
    OnUpdateData(animated && isKnown);
}

void BaseView::OnEnabled() {
    UIControl::OnEnabled();
    net::Events::EventAccountUpdated.Add<&BaseView::FollowAccount>(this);
    engine::Engine::Get().localization.languageChanged.Add<&BaseView::MarkForUpdate>(this);
    MarkForUpdate();
}

void BaseView::OnDisabled() {
    net::Events::EventAccountUpdated.Remove<&BaseView::FollowAccount>(this);
    engine::Engine::Get().localization.languageChanged.Remove<&BaseView::MarkForUpdate>(this);
    UIControl::OnDisabled();
}

// Models raise their events while they read a reply of the server. An error in a view must not stop that.
void BaseView::FollowEvent() {
    if (GetSceneObject().IsActiveInHierarchy()) engine::CallHook(*this, [this] { UpdateData(true); });
}

void BaseView::DrawIfNeeded() {
    // The flag is cleared first, so a request made during the update is kept for the next frame.
    if (std::exchange(needUpdate, false)) UpdateData(false);
}

}  // namespace widgets
