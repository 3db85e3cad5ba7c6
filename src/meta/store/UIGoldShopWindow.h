#pragma once

#include <array>

#include "engine/scroll/ScrollView.h"
#include "engine/tweens/Tween.h"
#include "meta/store/BuyDialogs.h"
#include "meta/store/PiggyBank.h"
#include "meta/store/UIVIPDialog.h"

namespace meta {

// The shop's page: what is sold, from the day's offers to gems, gold and experience.
class UIGoldShopWindow : public ui::UIControl {
public:
    // These three scroll to their part of the page.
    void GoToGems() { GoToTarget(*gemTitle); }
    void GoToGold() { GoToTarget(*goldTitle); }
    void GoToPiggy() { GoToTarget(piggyBank->GetRect()); }
    bool IsPiggyVisible() const { return IsOnScreen(piggyBank->GetRect()); }

    void OpenChestDialog(int tab);
    void OpenVipDialog() { UIVIPDialog::Open(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void GoToTarget(engine::RectTransform& title);
    void ShowGoldAndExp();
    void UpdateGroup(const std::string& group);
    void FindOffers();
    void ShowPiggyBank();
    // Hides the notification marks of free items that have scrolled into view.
    void HideSeenMarks(const glm::vec2&);
    bool IsOnScreen(const engine::RectTransform& target) const;

    engine::Ref<engine::ScrollView> scrollRect;
    // Pictures on the button to the chests. legendChestObject is shown while such chests are sold in packs.
    engine::Ref<engine::SceneObject> legendChestObject, epicChestObject;
    engine::Ref<engine::RectTransform> gemTitle, goldTitle;
    std::vector<engine::Ref<GoldConvertItem>> goldItems;
    std::vector<engine::Ref<ExpConvertItem>> expItems;
    // Everything about experience, hidden while the shop doesn't sell any.
    std::vector<engine::Ref<engine::SceneObject>> expObjects;
    std::vector<engine::Ref<UIStoreItemGems>> gemsItems;
    engine::Ref<UIPiggyBankStoreItem> piggyBank;
    engine::Ref<engine::RectTransform> freeChestsNotificationMark, freeGoldNotificationMark,
        freeExpNotificationMark, freePiggyNotificationMark;

    std::shared_ptr<net::Account> account;
    engine::Tween forceMoveTween;

    ENGINE_CLASS(UIGoldShopWindow, (ui::UIControl),
                 (scrollRect, legendChestObject, epicChestObject, gemTitle, goldTitle, goldItems, expItems,
                  expObjects, gemsItems, piggyBank, freeChestsNotificationMark, freeGoldNotificationMark,
                  freeExpNotificationMark, freePiggyNotificationMark, OpenChestDialog, OpenVipDialog))
};

}  // namespace meta
