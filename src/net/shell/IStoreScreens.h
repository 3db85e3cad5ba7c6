#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/core/Event.h"
#include "net/services/IPurchaseService.h"

namespace net {

class StoreItem;

// The screens that the store and the advertisements open.
class IStoreScreens {
public:
    virtual ~IStoreScreens() = default;

    // Shows the phone's purchase sheet. Calls back with nothing if the player pays, and with a reason if the
    // purchase fails. Developers can choose the reason.
    using Decision = std::function<void(std::optional<PurchaseFailureReason>)>;
    virtual void ShowSheet(const Product& product, bool isDeveloper, Decision decided) = 0;
    // Tells the player that a purchase has failed, as the phone's own sheet does.
    virtual void ShowPurchaseFailed() = 0;
    // Asks whether the player wants to pay so many gems.
    virtual void ConfirmGemPurchase(int32_t gems, engine::Event<> confirmed) = 0;
    // Opens the gem shop and tells the player that there aren't enough gems.
    virtual void ShowNotEnoughGems() = 0;
    // Lets the player choose how to pay on the web.
    virtual void ShowPayment(std::shared_ptr<StoreItem> item) = 0;
    // Shows one of our own advertisements. With the timer it can only be closed after a while.
    virtual void ShowOwnAd(bool hasTimer, engine::Event<> closed, engine::Event<> rewarded) = 0;
    // Opens the piggy bank as soon as the interface isn't locked.
    virtual void AnnouncePiggyBank() = 0;
};

}  // namespace net
