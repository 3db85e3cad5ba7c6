/*
 * Lets code that knows only net::IStoreScreens open the screens of meta. The class keeps no state:
 * results come back through the callbacks or the item that the caller hands in.
 */
#pragma once

#include "net/shell/IStoreScreens.h"

namespace meta {

// Opens screens for the store and for advertisements.
class StoreScreens : public net::IStoreScreens {
public:
    void ShowSheet(const net::Product& product, bool isDeveloper, Decision decided) override;
    void ShowPurchaseFailed() override;
    void ConfirmGemPurchase(int32_t gems, engine::Event<> confirmed) override;
    void ShowNotEnoughGems() override;
    void ShowPayment(std::shared_ptr<net::StoreItem> item) override;
    void ShowOwnAd(bool hasTimer, engine::Event<> closed, engine::Event<> rewarded) override;
    void AnnouncePiggyBank() override;
};

}  // namespace meta
