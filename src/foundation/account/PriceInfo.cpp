/*
 * Reads a price from JSON whose keys come in longer and shorter forms, and formats it as a sprite
 * tag followed by the amount.
 */
#include "foundation/account/PriceInfo.h"

#include <fmt/format.h>

#include <optional>

#include "base/text/EnumNames.h"

namespace foundation {
namespace {

std::optional<int32_t> FindNumber(const base::JsonValue& data, std::string_view key) {
    const auto found = data.Find(key, base::JsonType::Int);
    return found ? std::optional(found->AsInt()) : std::nullopt;
}

}  // namespace

PriceInfo::PriceInfo(const base::JsonValue& data) {
    // Both keys are tried, so if both hold numbers, "t" wins over "curr".
    for (const char* key : {"curr", "t"})
        if (const auto number = FindNumber(data, key)) currency = static_cast<CurrencyType>(*number);
    // The first key that exists is used, even if its value isn't a number.
    for (const char* key : {"price", "value", "v"}) {
        if (!data.Find(key)) continue;
        // Data such as {"price": "x", "v": 5} gives 0, because "price" exists and ends the search.
        Value = FindNumber(data, key).value_or(0);
        break;
    }
}

std::string PriceInfo::ToRichString(CurrencyType currency, int32_t value) {
    return fmt::format("<sprite name={}>{}", base::EnumName(currency), value);
}

std::string PriceInfo::ToRichStringWithSpace() const {
    return fmt::format("<sprite name={}> {}", base::EnumName(currency), Value);
}

}  // namespace foundation
