#pragma once

#include <boost/describe/enum.hpp>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Event.h"

namespace net {

// The order is fixed, because the service uses these numbers.
enum class PurchaseFailureReason {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown,
};
BOOST_DESCRIBE_ENUM(PurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable,
                    SignatureInvalid, UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

enum class InitializationFailureReason { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };
BOOST_DESCRIBE_ENUM(InitializationFailureReason, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)

// A product that is sold for real money, as the service describes it.
struct Product {
    std::string id;
    std::string localizedTitle;
    std::string localizedPriceString;
    double localizedPrice = 0;
    std::string isoCurrencyCode;
    // The id of the last payment; empty if there was none.
    std::string transactionID;
};
using ProductPtr = std::shared_ptr<const Product>;
using ProductIds = std::set<std::string>;

// The callbacks of IPurchaseService, called in a later frame than the request.
class IPurchaseListener {
public:
    virtual ~IPurchaseListener() = default;

    virtual void OnInitialized() = 0;
    virtual void OnInitializeFailed(InitializationFailureReason reason) = 0;
    // Called when the titles of the products were translated to another language.
    virtual void OnProductsTranslated() = 0;
    // Called when a product was paid. The purchase is pending until it is confirmed. Purchases that were
    // already pending at the start follow right after OnInitialized().
    virtual void ProcessPurchase(const ProductPtr& product) = 0;
    virtual void OnPurchaseFailed(const std::string& id, PurchaseFailureReason reason) = 0;
};

// The phone's store. All products are consumables.
class IPurchaseService {
public:
    virtual ~IPurchaseService() = default;

    // Replaces the previous listener.
    virtual void Initialize(ProductIds ids, std::weak_ptr<IPurchaseListener> listener) = 0;
    // Lets developers make a purchase fail, and choose the reason.
    virtual void SetDeveloper(bool isDeveloper) = 0;

    // In the catalogue's order.
    virtual const std::vector<ProductPtr>& GetProducts() const = 0;
    virtual void FetchAdditionalProducts(ProductIds ids, std::function<void()> success,
                                         std::function<void(InitializationFailureReason)> failure) = 0;
    virtual void InitiatePurchase(const std::string& id) = 0;
    virtual void ConfirmPendingPurchase(const std::string& id) = 0;

    virtual bool CanRestore() const = 0;
    virtual void RestoreTransactions(engine::Event<bool> result) = 0;
};

}  // namespace net
