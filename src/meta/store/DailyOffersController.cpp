/*
 * Scrolls a row of cards by itself, one page every five seconds, and reverses at either end. A
 * single delayed call, held in sequence, drives it: Turn moves one page and then schedules the
 * next call through RestartTurning. A touch or a finished purchase starts the wait again, while a
 * starting purchase or disabling the component cancels it.
 */
#include "meta/store/DailyOffersController.h"

#include <algorithm>

#include "engine/layout/LayoutElement.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/store/StoreManager.h"

namespace meta {

ENGINE_TYPE(DailyOffersController);

void DailyOffersController::OnCreated() {
    cards->CardsChanged.Add<&DailyOffersController::Refresh>(this);
    scrollSnap->Touched.Add<&DailyOffersController::RestartTurning>(this);
}

void DailyOffersController::OnEnabled() {
    // Remembers this account so that OnDisabled unsubscribes from the same one, even if Instance
    // has changed by then.
    account = net::Account::Instance;
    if (const auto known = account.lock()) {
        known->storeManager->PurchaseProcessInitiated.Add<&DailyOffersController::StopTurning>(this);
        known->storeManager->PurchaseProcessFinished.Add<&DailyOffersController::RestartTurning>(this);
    }
    Refresh();
    RestartTurning();
}

void DailyOffersController::OnDisabled() {
    StopTurning();
    if (const auto known = account.lock()) {
        known->storeManager->PurchaseProcessInitiated.Remove<&DailyOffersController::StopTurning>(this);
        known->storeManager->PurchaseProcessFinished.Remove<&DailyOffersController::RestartTurning>(this);
    }
}

void DailyOffersController::Refresh() {
    pages->Refresh();
    const auto& shown = scrollSnap->GetContent()->GetSceneObject().GetChildren();
    // Leaves room for the dots below the cards, unless there is only one card.
    constexpr float cardHeight = 444, dotsHeight = 56;
    const float below = shown.size() > 1 ? dotsHeight : 0;
    scrollSnap->GetViewRect().SetOffsetMin({0, below});
    // One card gives a height of 444, two or more give 444 + 56 = 500.
    GetSceneObject().FindComponent<engine::LayoutElement>()->SetPreferredSize(1, cardHeight + below);
    // Makes each card as large as its page.
    for (const auto& card : shown) {
        auto& rect = static_cast<engine::RectTransform&>(card->GetTransform());
        rect.SetSizeDelta({0, -30});
        rect.SetAnchoredPosition({0, -15});
    }
    rightDirection = true;
}

void DailyOffersController::RestartTurning() {
    constexpr float seconds = 5;
    // Without this, each touch would add another chain of turns beside the pending one.
    StopTurning();
    sequence = engine::CallLater(this, seconds, [this] { Turn(); });
}

void DailyOffersController::Turn() {
    const int last = scrollSnap->GetPagesCount() - 1;
    // With three pages, going right from page 1 gives 2, which is the last, so the next turns go
    // to 1 and 0. With no pages, last is -1, and std::max keeps the bounds of the clamp in order.
    const int next =
        std::clamp(scrollSnap->GetActivePage() + (rightDirection ? 1 : -1), 0, std::max(last, 0));
    if (last > 0) scrollSnap->ChangePage(next, true);
    if (next == last) rightDirection = false;
    if (next == 0) rightDirection = true;
    RestartTurning();
}

}  // namespace meta
