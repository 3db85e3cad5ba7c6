/*
 * Holds the parts of value reading that don't depend on a template: the range error, and the
 * reader that fills float spans from a number, a color text or a list.
 */
#include "engine/types/ValueIO.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/graphics/Color.h"

namespace engine {

void FailRange(const Data& data) {
    throw DataError(data, fmt::format("{} is too large or too small here", data.whole));
}

void ReadNumbers(const Data& data, std::span<float> numbers) {
    const auto wanted = [&] { return fmt::format("a number or a list of {}", numbers.size()); };
    if (data.IsNumber()) {
        // One number fills the whole span: 2 becomes (2, 2, 2) for three floats.
        std::ranges::fill(numbers, static_cast<float>(data.real));
    } else if (data.kind == Data::Kind::Text && numbers.size() == 4) {
        const std::optional<Color8> color = ParseColor(data.text);
        if (!color)
            throw DataError(data,
                            fmt::format("\"{}\" is no color; write \"#rrggbb\" or \"#rrggbbaa\"", data.text));
        const Color channels = ToColor(*color);
        for (int i = 0; i < 4; ++i) numbers[i] = channels[i];
    } else {
        // A color text for fewer than four floats also ends up here and is refused, as is a list
        // of another length.
        if (data.kind != Data::Kind::List || data.items.size() != numbers.size()) FailKind(data, wanted());
        for (size_t i = 0; i < numbers.size(); ++i) {
            if (!data.items[i].IsNumber()) FailKind(data.items[i], "a number");
            numbers[i] = static_cast<float>(data.items[i].real);
        }
    }
}

}  // namespace engine
