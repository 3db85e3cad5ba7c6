/*
 * Fills the page of the shop and keeps it current while the window is enabled. OnEnabled takes the
 * present account, subscribes to its store and to account updates, and draws the parts once; after
 * that, each event redraws the part it concerns. OnDisabled ends the subscriptions on that same
 * account. Apart from this, the page can scroll to one of its titles, and scrolling hides the
 * marks of free items that come into view.
 */
#include "meta/store/UIGoldShopWindow.h"

#include <algorithm>

#include "engine/layout/LayoutRebuilder.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/rewards/UIChestsControl.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/shell/IRewardedAds.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/store/StoreManager.h"
#include "ui/controls/RectTransformExtension.h"
#include "widgets/marks/NotificationMarkManager.h"

using ui::MarkType;

namespace meta {

ENGINE_TYPE(UIGoldShopWindow);

void UIGoldShopWindow::OnEnabled() {
    REPORT(ShowShop);
    // This doesn't need an account, so it comes before the check below. OnDisabled likewise
    // removes it before its own check.
    scrollRect->valueChanged.Add<&UIGoldShopWindow::HideSeenMarks>(this);
    account = net::Account::Instance;
    if (!account) return;
    net::StoreManager& store = *account->storeManager;
    store.eventGoldListUpdated.Add<&UIGoldShopWindow::ShowGoldAndExp>(this);
    store.eventExpListUpdated.Add<&UIGoldShopWindow::ShowGoldAndExp>(this);
    store.eventStoreUpdated.Add<&UIGoldShopWindow::UpdateGroup>(this);
    net::Events::EventAccountUpdated.Add<&UIGoldShopWindow::ShowPiggyBank>(this);
    ShowGoldAndExp();
    ShowGems(gemsItems);
    // Besides choosing the chest picture, this group name makes UpdateGroup call FindOffers.
    UpdateGroup("starter");
    ShowPiggyBank();
}

void UIGoldShopWindow::OpenChestDialog(int tab) {
    UIChestsControl::OpenWindow(tab);
    REPORT(ViewChestShop, net::ViewChestShopEnum::Store);
}

void UIGoldShopWindow::OnDisabled() {
    forceMoveTween.Kill(true);
    scrollRect->valueChanged.Remove<&UIGoldShopWindow::HideSeenMarks>(this);
    // The subscriptions must be removed from the object that OnEnabled used, and
    // net::Account::Instance may be another one by now. Clearing the field also makes a repeated
    // call stop at the next line.
    const auto shown = std::exchange(account, nullptr);
    if (!shown) return;
    net::Events::EventAccountUpdated.Remove<&UIGoldShopWindow::ShowPiggyBank>(this);
    net::StoreManager& store = *shown->storeManager;
    store.eventGoldListUpdated.Remove<&UIGoldShopWindow::ShowGoldAndExp>(this);
    store.eventExpListUpdated.Remove<&UIGoldShopWindow::ShowGoldAndExp>(this);
    store.eventStoreUpdated.Remove<&UIGoldShopWindow::UpdateGroup>(this);
}

void UIGoldShopWindow::ShowGoldAndExp() {
    ShowExchanges(goldItems, account->storeManager->GoldItems());
    const auto& exp = account->storeManager->ExpItems();
    ShowExchanges(expItems, exp);
    for (const auto& object : expObjects) object->SetActive(!exp.empty());
}

void UIGoldShopWindow::UpdateGroup(const std::string& group) {
    const net::StoreManager& store = *account->storeManager;
    // Checked on each update, whichever group has changed. Either kind of pack is enough for the
    // legend picture, and one of the two pictures is always shown.
    const bool hasLegend = store.HasItem("LegendChestX5") || store.HasItem("LegendChestX10");
    legendChestObject->SetActive(hasLegend);
    epicChestObject->SetActive(!hasLegend);
    if (group == "gems") ShowGems(gemsItems);
    if (group == "starter") FindOffers();
}

void UIGoldShopWindow::ShowPiggyBank() {
    piggyBank->GetSceneObject().SetActive(account->piggyBankManager != nullptr);
    piggyBank->UpdateAccountData();
}

// Finds the packs that the shop also offers in separate windows.
void UIGoldShopWindow::FindOffers() {
    const auto& packs = account->storeManager->GetGroup("starter");
    // Returns the first pack, in the order of the group, whose ViewType is among the views, or
    // null. If the group holds "starter" and then "upgrade_195", the search for upgrades gives the
    // second pack.
    const auto find = [&](std::initializer_list<std::string_view> views) {
        const auto found = std::ranges::find_if(
            packs, [&](const auto& pack) { return std::ranges::count(views, pack->ViewType) > 0; });
        return found == packs.end() ? nullptr : *found;
    };
    using Offers = net::CampaignHeroOffer;
    Offers::Data& offers = account->offerManager->data;
    offers.cursorStoreOfferUpgradePack = find({"upgrade", "upgrade_195"});
    offers.cursorStoreOfferStarterPack = find({"starter"});
    // The exchange sets the static flag along with reading it, so only the first call that finds
    // the pack asks for its window. Later calls leave IsNeedShowUpgradePack as it is while the
    // pack exists.
    if (!offers.cursorStoreOfferUpgradePack)
        offers.IsNeedShowUpgradePack = false;
    else if (!std::exchange(Offers::IsShownOnceUpgradePack(), true))
        offers.IsNeedShowUpgradePack = true;
    // Here the flag is only read, so each call asks for the window again until the flag is set
    // elsewhere.
    if (!offers.cursorStoreOfferStarterPack)
        offers.IsNeedShowStarterPack = false;
    else if (!Offers::IsShownOnceStarterPack())
        offers.IsNeedShowStarterPack = true;
}

void UIGoldShopWindow::GoToTarget(engine::RectTransform& title) {
    // A request during a running move is ignored, so that two tweens don't pull at the same
    // content.
    if (forceMoveTween.IsActive()) return;
    engine::RectTransform& content = *scrollRect->GetContent();
    // Positions are read below, and parts of the page may have just been shown or hidden, so the
    // layout has to be settled first.
    engine::RebuildLayoutNow(content);
    const float height = title.GetSize().y;
    const float bottom = content.ToLocal(title.ToWorld({title.GetRect().GetCenter(), 0})).y - height / 2;
    const float end = content.GetSize().y - scrollRect->GetViewport().GetSize().y;
    glm::vec2 target = content.GetAnchoredPosition();
    // Leaves half a title's height free above the title, given that y is 0 at the top of the
    // content and falls downwards. With a height of 100 and the centre at -1000, bottom is -1050
    // and the target 900, while the title starts at 950. The limits keep the view within the
    // content. If the content is shorter than the viewport, end is negative, and the maximum with
    // 0 keeps the range valid for std::clamp.
    target.y = std::clamp(-1.5f * height - bottom, 0.0f, std::max(end, 0.0f));
    // Otherwise the remaining speed of a swipe would work against the tween.
    scrollRect->StopMovement();
    constexpr float moveSeconds = 0.7f, punchSeconds = 0.35f;
    engine::Sequence sequence = engine::MakeSequence();
    // The punch starts after the scrolling, when the title is in place. Together they take 1.05
    // seconds, during which further requests are ignored.
    sequence.Append(engine::TweenAnchoredPosition(&content, target, moveSeconds));
    sequence.Append(engine::PunchScale(&title, glm::vec3(0.15f), punchSeconds));
    forceMoveTween = sequence;
}

bool UIGoldShopWindow::IsOnScreen(const engine::RectTransform& target) const {
    const auto view = ui::RectTransformExtension::GetWorldRect(scrollRect->GetViewport());
    const auto rect = ui::RectTransformExtension::GetWorldRect(target);
    // The centre decides, so an item that is partly cut off can still count as seen. A hidden
    // object may lie within the view too, hence the check of the hierarchy.
    return target.GetSceneObject().IsActiveInHierarchy() && view.Contains(rect.GetCenter());
}

void UIGoldShopWindow::HideSeenMarks(const glm::vec2&) {
    const auto ads = foundation::ObjectExtensions::Find<net::IRewardedAds>();
    // While no advertisement is ready, the marks stay, even those in view.
    if (!ads || !ads->IsReady()) return;
    // Points to the anchors instead of copying them. An anchor that isn't set is skipped below.
    const std::pair<MarkType, const engine::Ref<engine::RectTransform>*> marks[] = {
        {MarkType::FreeChests, &freeChestsNotificationMark},
        {MarkType::FreeExp, &freeExpNotificationMark},
        {MarkType::FreeGold, &freeGoldNotificationMark},
        {MarkType::Piggy, &freePiggyNotificationMark}};
    for (const auto& [mark, anchor] : marks)
        if (*anchor && IsOnScreen(**anchor))
            widgets::NotificationMarkManager::Instance().SetMarkHidden(mark, true);
}

}  // namespace meta
