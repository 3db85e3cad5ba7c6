#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

namespace battle {

// Knuth's subtractive generator. Other numbers would change all battles and need a new client version.
class SubtractiveRandom {
public:
    // A seed and its negative give the same numbers.
    explicit SubtractiveRandom(int32_t seed);

    // From 0 to 2^31 - 2.
    int32_t Next();
    // From "min" (or 0) to "max" - 1, or "min" if both are equal. Throws if "max" is less than "min".
    int32_t Next(int32_t max) { return Next(0, max); }
    int32_t Next(int32_t min, int32_t max);
    // From 0 to below 1.
    double NextDouble();

private:
    static constexpr size_t length = 55;

    // Index 0 is unused.
    std::array<int32_t, length + 1> table{};
    size_t inext = 0;
    size_t inextp = 21;
};

}  // namespace battle
