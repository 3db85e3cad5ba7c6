#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

#include "base/json/JsonValue.h"

namespace foundation {

// An amount in one currency.
class PriceInfo {
public:
    // With the server's numbers.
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
    // What is missing is gold, or 0.
    explicit PriceInfo(const base::JsonValue& data);

    CurrencyType Currency() const { return currency; }
    int32_t Value = 0;

    bool operator==(const PriceInfo&) const = default;

    // For texts, whose sheet of sprites has one for each currency: "<sprite name=Gems>150".
    std::string ToRichString() const { return ToRichString(currency, Value); }
    static std::string ToRichString(CurrencyType currency, int32_t value);
    std::string ToRichStringWithSpace() const;

private:
    CurrencyType currency = CurrencyType::Gold;
};

}  // namespace foundation
