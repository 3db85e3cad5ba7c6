#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

#include "base/json/JsonValue.h"

namespace foundation {

// An amount in one currency.
class PriceInfo {
public:
    // The server uses the same numbers.
    enum class CurrencyType {
        Gold,
        Gems,
        Stars,
        ArenaPointsRating,
        Exp,
        Real,
        Gift,
        ArenaPointsCrown,
        ChestKey,
        NY,
        SV,
    };
    BOOST_DESCRIBE_NESTED_ENUM(CurrencyType, Gold, Gems, Stars, ArenaPointsRating, Exp, Real, Gift,
                               ArenaPointsCrown, ChestKey, NY, SV)

    PriceInfo() = default;
    PriceInfo(CurrencyType currency, int32_t value) : Value(value), currency(currency) {}
    // Reads a price from data of the server. By default the currency is gold, and the value 0.
    explicit PriceInfo(const base::JsonValue& data);

    CurrencyType Currency() const { return currency; }
    int32_t Value = 0;

    bool operator==(const PriceInfo&) const = default;

    // The price as rich text with the currency's icon, for example "<sprite name=Gems>150".
    std::string ToRichString() const { return ToRichString(currency, Value); }
    static std::string ToRichString(CurrencyType currency, int32_t value);
    std::string ToRichStringWithSpace() const;

private:
    CurrencyType currency = CurrencyType::Gold;
};

}  // namespace foundation
