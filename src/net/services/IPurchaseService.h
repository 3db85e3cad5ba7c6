#pragma once

#include <boost/describe/enum.hpp>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Event.h"

namespace net {

// With the service's numbers.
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

// Something that is sold for money, as the service knows it.
struct Product {
    std::string id;
    std::string localizedTitle;
    std::string localizedPriceString;
    double localizedPrice = 0;
    std::string isoCurrencyCode;
    // Of its last payment; empty without one.
    std::string transactionID;
};
using ProductPtr = std::shared_ptr<const Product>;
using ProductIds = std::set<std::string>;

// All calls come in a later frame.
class IPurchaseListener {
public:
    virtual ~IPurchaseListener() = default;

    virtual void OnInitialized() = 0;
    virtual void OnInitializeFailed(InitializationFailureReason reason) = 0;
    // The same products speak another language.
    virtual void OnProductsTranslated() = 0;
    // It is paid, and stays pending until it is confirmed. One that was paid before the start comes right
    // after OnInitialized.
    virtual void ProcessPurchase(const ProductPtr& product) = 0;
    virtual void OnPurchaseFailed(const std::string& id, PurchaseFailureReason reason) = 0;
};

// The phone's store: it sells what its catalogue holds, and everything is consumed.
class IPurchaseService {
public:
    virtual ~IPurchaseService() = default;

    // Whoever listened before hears nothing more.
    virtual void Initialize(ProductIds ids, std::weak_ptr<IPurchaseListener> listener) = 0;
    // Its sheet then offers each reason to fail.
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
