/*
 * Parses numbers leniently, turning text that can't be parsed into 0.
 */
#include "battle/characters/ParseNumber.h"

#include <algorithm>
#include <string>

#include "base/text/ParseNumber.h"

namespace battle {
namespace {

template <class T>
T Parse(std::string_view text) {
    // Drops one plus sign, so "+5" gives 5. "+-5" keeps its plus, so that it isn't read as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    return base::ParseNumber<T>(text).value_or(0);
}

}  // namespace

int32_t ParseWhole(std::string_view text) { return Parse<int32_t>(text); }

float ParseDecimal(std::string_view text) {
    // std::from_chars would also accept exponents, "inf" and "nan".
    if (text.find_first_not_of("+-0123456789.,") != std::string_view::npos) return 0;
    std::string number(text);
    // "1,5" becomes "1.5".
    std::ranges::replace(number, ',', '.');
    return Parse<float>(number);
}

}  // namespace battle
