#include "engine/types/ValueIO.h"

#include <algorithm>

namespace engine {

void ReadNumbers(const Data& data, std::span<float> numbers) {
    const auto wanted = [&] { return fmt::format("a number or a list of {}", numbers.size()); };
    if (data.IsNumber()) {
        std::ranges::fill(numbers, static_cast<float>(data.real));
    } else if (data.kind == Data::Kind::Text && numbers.size() == 4) {
        const auto& text = data.text;
        uint32_t color = 0;
        const auto end = text.data() + text.size();
        if ((text.size() != 7 && text.size() != 9) || text[0] != '#' ||
            std::from_chars(text.data() + 1, end, color, 16).ptr != end)
            throw DataError(data,
                            fmt::format("\"{}\" is no color; write \"#rrggbb\" or \"#rrggbbaa\"", text));
        if (text.size() == 7) color = color << 8 | 0xff;
        for (int i = 0; i < 4; ++i) numbers[i] = static_cast<float>(color >> (24 - 8 * i) & 0xff) / 255.0f;
    } else {
        if (data.kind != Data::Kind::List || data.items.size() != numbers.size()) FailKind(data, wanted());
        for (size_t i = 0; i < numbers.size(); ++i) {
            if (!data.items[i].IsNumber()) FailKind(data.items[i], "a number");
            numbers[i] = static_cast<float>(data.items[i].real);
        }
    }
}

}  // namespace engine
