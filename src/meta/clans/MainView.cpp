/*
 * Keeps a row of page buttons in step with a scrolling set of pages. A button asks scrollSnap for
 * its page, and PageChanged then leads to ShowPage, which only moves the highlight. Resizing the
 * scroll area passes its size on to all pages.
 */
#include "meta/clans/MainView.h"

#include "engine/layout/LayoutRebuilder.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/clans/ClanInfoDialog.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/clans/Clan.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using foundation::ObjectExtensions::Find;
using net::Events::ClanMessageOkPressed;
using widgets::INavigation;

namespace meta {

ENGINE_TYPE(MainView);

void MainView::OnStart() {
    BaseView::OnStart();
    scrollSnap->PageChanged.Add<&MainView::ShowPage>(this);
    scrollSnap->SizeChanged.Add<&MainView::HandleSize>(this);
    for (int page = 0; page < std::ssize(pageButtons); page++) {
        // pageButtons are the pictures on the buttons, so look for the buttons above them.
        ui::UIButton& button =
            *pageButtons[static_cast<size_t>(page)]->GetSceneObject().FindComponentAbove<ui::UIButton>(
                engine::Look::InactiveToo);
        // The page number is captured by value, so each button keeps its own.
        button.eventClick.Add(this, [this, page](ui::UIButton&) { SetActivePage(page); });
    }
    ClanMessageOkPressed.Add<&MainView::HandleMessageOk>(this);
    // Gives the pages their size before the first one is selected.
    HandleSize();
    // Page 0 is the notice, opened first only when it is new. Otherwise the view starts on page 1.
    const int first = net::IsClanNoticeNew() ? 0 : 1;
    scrollSnap->ChangePage(first, false);
    // Marks the button directly, without relying on PageChanged for the first page.
    ShowPage(first);
}

void MainView::OnDestroyed() {
    // The event isn't part of this view and can outlive it, so the handler has to be removed.
    ClanMessageOkPressed.Remove<&MainView::HandleMessageOk>(this);
    BaseView::OnDestroyed();
}

void MainView::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    if (const auto& clan = net::Account::Instance->clan) clanHeader->UpdateData(clan);
}

void MainView::ShowPage(int page) {
    if (page < 0 || page >= std::ssize(pageButtons)) return;
    const auto mark = [](engine::Image& image, float scale, float alpha) {
        image.GetRect().SetLocalScale(glm::vec3(scale));
        image.SetAlpha(alpha);
    };
    // The old button is reset before the new one is marked. If both are the same, it still ends up
    // marked.
    if (activeButton) mark(*activeButton, 1, 1);
    activeButton = pageButtons[static_cast<size_t>(page)];
    mark(*activeButton, 2, 0.5f);
}

void MainView::HandleSize() {
    const glm::vec2 size = scrollSnap->GetViewRect().GetSize();
    for (const auto& page : elements)
        for (int axis = 0; axis < 2; axis++) page->SetSize(axis, size[axis]);
    engine::RebuildLayoutNow(*scrollSnap->GetContent());
}

void MainView::ShowClanMessagePage() {
    SetActivePage(0);
    // The request is cleared once it has been met, so it doesn't open the notice again.
    if (const auto navigation = Find<INavigation>()) navigation->ClanPageShouldOpenMessage = false;
}

void MainView::ClickInfo() { ui::UIControlStack::GetActive()->Create<ClanInfoDialog>(ui::DialogMode::Popup); }

void MainView::ClickChat() {
    if (const auto navigation = Find<INavigation>()) navigation->ShowChatMain();
}

void MainView::ClickChatClan() {
    if (const auto navigation = Find<INavigation>()) navigation->ShowChatClan();
}

}  // namespace meta
