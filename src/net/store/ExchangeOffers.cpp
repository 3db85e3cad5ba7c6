/*
 * Reads exchange offers from JSON, each with its amount and a price in gems.
 */
#include "net/store/ExchangeOffers.h"

#include "base/json/JsonExtensions.h"

namespace net {
namespace {

// A missing "gems" gives a price of 0, unlike a missing amount.
foundation::PriceInfo PriceInGems(const base::JsonValue& data) {
    return {foundation::PriceInfo::CurrencyType::Gems, GetInt(data, "gems", 0)};
}

}  // namespace

StoreItemGold::StoreItemGold(const base::JsonValue& data)
    : Amount(data["gold"].AsInt()), Price(PriceInGems(data)) {}

StoreItemExp::StoreItemExp(const base::JsonValue& data)
    : Amount(data["exp"].AsInt()), Price(PriceInGems(data)) {}

}  // namespace net
