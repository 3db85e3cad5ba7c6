#pragma once

#include <map>

#include "base/json/JsonValue.h"
#include "engine/resources/Download.h"
#include "engine/routines/Routine.h"
#include "net/services/IPurchaseService.h"

namespace net {

// Simulates the phone's store with the program "shop".
class ShopPurchases : public engine::Object,
                      public IPurchaseService,
                      public std::enable_shared_from_this<ShopPurchases> {
public:
    ShopPurchases();

    // The shop's address, such as "127.0.0.1:9183". Without it nothing can be bought.
    static inline std::string shop;

    void Initialize(ProductIds ids, std::weak_ptr<IPurchaseListener> listener) override;
    void SetDeveloper(bool value) override { isDeveloper = value; }
    const std::vector<ProductPtr>& GetProducts() const override { return products; }
    void FetchAdditionalProducts(ProductIds ids, std::function<void()> success,
                                 std::function<void(InitializationFailureReason)> failure) override;
    void InitiatePurchase(const std::string& id) override;
    void ConfirmPendingPurchase(const std::string& id) override;
    // Everything is consumed, so there is nothing to restore.
    bool CanRestore() const override { return false; }
    void RestoreTransactions(engine::Event<bool> result) override { result(false); }

private:
    // Called with null if the shop hasn't replied.
    using Answered = std::function<void(const base::JsonValue* answer)>;

    void Ask(std::string path, engine::WebForm form, Answered answered);
    // Requests products until the shop replies in the current language. Passes null if there is no shop.
    void AskForProducts(const ProductIds& ids, Answered answered);
    void TakeProducts(const base::JsonValue& answer);
    void Translate();
    void TellPending(const base::JsonValue& answer);
    ProductPtr Find(std::string_view id) const;
    void Pay(const std::string& id);
    void Fail(const std::string& id, PurchaseFailureReason reason);

    std::vector<ProductPtr> products;
    // How often the purchase of each product was confirmed.
    std::map<std::string, int32_t> confirmed;
    std::weak_ptr<IPurchaseListener> listener;
    bool isDeveloper = false;
};

}  // namespace net
