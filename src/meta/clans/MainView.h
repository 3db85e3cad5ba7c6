/*
 * Declares a view that leaves the current page to scrollSnap and remembers only which button is
 * highlighted. Page changes go through SetActivePage, while ShowPage just follows them.
 */
#pragma once

#include "meta/clans/ClanHeader.h"
#include "ui/lists/SimpleScrollSnap.h"
#include "widgets/BaseView.h"

namespace meta {

// The player's clan: pages for its notice, daily task, experience and duels.
class MainView : public widgets::BaseView {
public:
    void ClickInfo();
    void ClickChat();
    void ClickChatClan();
    void SetActivePage(int page) { scrollSnap->ChangePage(page, true); }
    void ShowClanMessagePage();

    void OnStart() override;
    void OnDestroyed() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    void ShowPage(int page);
    void HandleSize();
    // Leaves the notice on page 0 for the page after it.
    void HandleMessageOk() { SetActivePage(1); }

    engine::Ref<ClanHeader> clanHeader;
    engine::Ref<ui::SimpleScrollSnap> scrollSnap;
    std::vector<engine::Ref<engine::RectTransform>> elements;
    std::vector<engine::Ref<engine::Image>> pageButtons;
    // Empty until the first ShowPage, which therefore checks it before resetting the old button.
    engine::Ref<engine::Image> activeButton;

    ENGINE_CLASS(MainView, (widgets::BaseView),
                 (clanHeader, scrollSnap, elements, pageButtons, ClickInfo, ClickChat, ClickChatClan))
};

}  // namespace meta
