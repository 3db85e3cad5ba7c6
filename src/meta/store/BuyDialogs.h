#pragma once

#include <optional>
#include <vector>

#include "meta/store/ExchangeItems.h"
#include "meta/store/UIStoreItemBase.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "widgets/rewards/HeldMoney.h"

namespace meta {

// A short list from the shop for players who can't pay a price. Closes as soon as they can.
class BaseBuyDialog : public ui::UIControl {
public:
    // Raised with true when the player has bought enough and the counter shows it, or with false if the
    // player gives up. The dialog may be gone by then.
    using Callback = engine::Event<bool>;

    void OnStart() override;
    void OnDestroyed() override;

protected:
    template <class Dialog>
    static void Open(const Callback& callback, std::optional<foundation::PriceInfo> price);
    // Sets the currency that the player buys here.
    void Watch(widgets::Currency newCurrency);
    void OnHide(bool animated) override;

private:
    void OnChange();
    bool CanPay() const;
    void GoOn();

    engine::Ref<ui::UITween> positionTween;
    Callback callback;
    std::optional<foundation::PriceInfo> requaired;
    widgets::Currency currency = nullptr;
    engine::Subscription subscription;

    ENGINE_CLASS(BaseBuyDialog, (ui::UIControl), (positionTween))
};

class BuyGemsDialog : public BaseBuyDialog {
public:
    static void Show(const Callback& callback, std::optional<foundation::PriceInfo> price);

    void OnStart() override;
    void OnDestroyed() override;

private:
    void Draw();

    std::vector<engine::Ref<UIStoreItemGems>> gemsItems;

    ENGINE_CLASS(BuyGemsDialog, (BaseBuyDialog), (gemsItems))
};

class BuyGoldDialog : public BaseBuyDialog {
public:
    static void Show(const Callback& callback, std::optional<foundation::PriceInfo> price);

    void OnStart() override;
    void OnDestroyed() override;

private:
    void Draw();

    std::vector<engine::Ref<GoldConvertItem>> storeItemViews;

    ENGINE_CLASS(BuyGoldDialog, (BaseBuyDialog), (storeItemViews))
};

// Sells experience. Opened without a price, so there is no callback.
class BuyExpDialog : public BaseBuyDialog {
public:
    void OnStart() override;
    void OnDestroyed() override;

private:
    void Draw();

    std::vector<engine::Ref<ExpConvertItem>> storeItemViews;

    ENGINE_CLASS(BuyExpDialog, (BaseBuyDialog), (storeItemViews))
};

// Shows the shop's packs of gems on the cards, the smallest first, and hides unused cards.
void ShowGems(const std::vector<engine::Ref<UIStoreItemGems>>& cards);

}  // namespace meta
