#include "battle/characters/ParseNumber.h"

#include <algorithm>
#include <charconv>
#include <string>

namespace battle {
namespace {

template <class T>
T Parse(std::string_view text) {
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T number = 0;
    const char* end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && read == end ? number : 0;
}

}  // namespace

int32_t ParseWhole(std::string_view text) { return Parse<int32_t>(text); }

float ParseDecimal(std::string_view text) {
    // from_chars would take words and exponents, too.
    if (text.find_first_not_of("+-0123456789.,") != std::string_view::npos) return 0;
    std::string number(text);
    std::ranges::replace(number, ',', '.');
    return Parse<float>(number);
}

}  // namespace battle
