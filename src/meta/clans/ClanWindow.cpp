/*
 * Switches the clan tab between the page of the player's clan and the start page, and handles
 * joining a clan. While the window is enabled, each account update runs UpdateGuild(), so gaining
 * or losing a clan changes the page. JoinClan() leaves the switch to that path: it only explains a
 * failure or navigates to the tab.
 */
#include "meta/clans/ClanWindow.h"

#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/clans/MainView.h"
#include "meta/clans/StartView.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/account/Events.h"
#include "net/requests/ClanRequests.h"
#include "ui/controls/BubbleBase.h"
#include "ui/controls/FlowTooltip.h"
#include "widgets/INavigation.h"
#include "widgets/LevelLock.h"
#include "widgets/hints/HintBase.h"

using foundation::ObjectExtensions::Find;
using net::Account;
using widgets::INavigation;

namespace meta {

ENGINE_TYPE(ClanWindow);

namespace {

// These values are defined by the server.
enum class JoinResult { Joined = 0, NoFreeSlots = 1, LowLevel = 2, Locked = 4 };

void ExplainJoin(JoinResult result) {
    switch (result) {
        case JoinResult::NoFreeSlots:
            ui::FlowTooltip::ShowHint("CLAN/HINT_NO_FREE_SLOTS");
            return;
        case JoinResult::LowLevel:
            ui::FlowTooltip::ShowHint("CLAN/LIMIT_BY_LEVEL");
            return;
        case JoinResult::Locked:
            widgets::LevelLock::ShowHint(net::Activities::ClansLockValue);
            return;
        // A code without a case, such as 3, gives no hint, although JoinClan() still treats it as
        // a failure.
        default:
            return;
    }
}

}  // namespace

// Uses no window, so a join can start from other screens. The flag is copied into the callback,
// which runs when the reply arrives.
void ClanWindow::JoinClan(std::string_view clanId, bool isOpenClanTabAndCloseAllDialogs) {
    net::ServerRequest::ClanJoin(clanId, {nullptr, [isOpenClanTabAndCloseAllDialogs](int32_t code) {
                                              const auto result = static_cast<JoinResult>(code);
                                              if (result != JoinResult::Joined) return ExplainJoin(result);
                                              const auto navigation = Find<INavigation>();
                                              if (isOpenClanTabAndCloseAllDialogs && navigation)
                                                  navigation->GoToClan();
                                          }});
}

void ClanWindow::OnCreated() {
    UIControl::OnCreated();
    Instance = this;
}

void ClanWindow::OnEnabled() {
    UIControl::OnEnabled();
    net::Events::EventAccountUpdated.Add<&ClanWindow::FollowAccount>(this);
    // A disabled window does not follow the account, so it catches up here, without animation. The
    // notice comes afterwards, because it opens only if this call has left the main view active.
    UpdateGuild(false, false);
    ShowMessageIfWanted();
}

void ClanWindow::ShowMessageIfWanted() {
    const auto navigation = Find<INavigation>();
    if (navigation && navigation->ClanPageShouldOpenMessage && mainView->IsActive())
        mainView->ShowClanMessagePage();
}

void ClanWindow::OnDisabled() {
    net::Events::EventAccountUpdated.Remove<&ClanWindow::FollowAccount>(this);
    UIControl::OnDisabled();
}

void ClanWindow::UpdateGuild(bool animated, bool isForcedBreak) {
    if (!Account::Instance) return;
    const bool hasClan = Account::Instance->HasClan() && !isForcedBreak;
    // The cast gives both operands a common type, as the two pages are different classes.
    ui::UIControl& shown = hasClan ? static_cast<ui::UIControl&>(*mainView) : *startView;
    ui::UIControl& hidden = hasClan ? static_cast<ui::UIControl&>(*startView) : *mainView;
    // Only a page that is really visible is hidden, so repeated account updates do not restart the
    // animation. Bubbles and hints are cleared just for an actual switch, because they may belong
    // to the page that goes away.
    if (hidden.GetSceneObject().IsActive() && !hidden.IsHidden()) {
        ui::BubbleBase::Clear();
        widgets::HintBase::Clear();
        hidden.Hide(animated);
    }
    if (!shown.GetSceneObject().IsActive() || shown.IsHidden()) shown.Show(animated);
}

void ClanWindow::UpdateItems() { startView->UpdateItems(); }

}  // namespace meta
