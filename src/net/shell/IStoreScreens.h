#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/core/Event.h"
#include "net/services/IPurchaseService.h"

namespace net {

class StoreItem;

// What store and advertisements show of themselves.
class IStoreScreens {
public:
    virtual ~IStoreScreens() = default;

    // The phone's own sheet over everything. It tells why the player doesn't pay, or nothing when he does; a
    // developer can choose the reason.
    using Decision = std::function<void(std::optional<PurchaseFailureReason>)>;
    virtual void ShowSheet(const Product& product, bool isDeveloper, Decision decided) = 0;
    // Asks whether the player wants to pay so many gems.
    virtual void ConfirmGemPurchase(int32_t gems, engine::Event<> confirmed) = 0;
    // The player can't pay that: the shop's gems, and a word about it.
    virtual void ShowNotEnoughGems() = 0;
    // Where the player chooses how he pays on the web.
    virtual void ShowPayment(std::shared_ptr<StoreItem> item) = 0;
    // Our own advertisement. It can be closed after a while, or at once without the timer.
    virtual void ShowOwnAd(bool hasTimer, engine::Event<> closed, engine::Event<> rewarded) = 0;
    // As soon as the interface is free.
    virtual void AnnouncePiggyBank() = 0;
};

}  // namespace net
