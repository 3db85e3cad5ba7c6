/*
 * Produces a repeatable sequence of numbers from a seed. The constructor fills and mixes a table
 * of 55 entries; each draw then subtracts two entries 21 places apart and stores the result in the
 * first, so every draw changes later ones.
 */
#include "battle/stepping/SubtractiveRandom.h"

#include <cstdlib>
#include <stdexcept>

namespace battle {
namespace {

constexpr int32_t MBIG = INT32_MAX;
constexpr int32_t MSEED = 161803398;

// Overflows for large seeds. Keep that, because the sequence depends on it.
int32_t Subtract(int32_t a, int32_t b) {
    const auto difference = static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
    return difference < 0 ? difference + MBIG : difference;
}

}  // namespace

SubtractiveRandom::SubtractiveRandom(int32_t seed) {
    int32_t mj = MSEED - (seed == INT32_MIN ? MBIG : std::abs(seed));
    int32_t mk = 1;
    table[length] = mj;
    for (size_t i = 1; i < length; i++) {
        // 21 and 55 share no factor, so the 54 steps fill indexes 1 to 54 once each: 21, 42, 8 and
        // so on.
        int32_t& item = table[21 * i % length];
        item = mk;
        mk = Subtract(mj, mk);
        mj = item;
    }
    for (int round = 0; round < 4; round++) {
        for (size_t i = 1; i <= length; i++) table[i] = Subtract(table[i], table[1 + (i + 30) % length]);
    }
}

int32_t SubtractiveRandom::Next() {
    inext = inext % length + 1;
    inextp = inextp % length + 1;
    int32_t next = Subtract(table[inext], table[inextp]);
    // MBIG would make NextDouble() return 1, and a range would then yield its maximum.
    if (next == MBIG) next--;
    return table[inext] = next;
}

int32_t SubtractiveRandom::Next(int32_t min, int32_t max) {
    if (min > max) throw std::invalid_argument("The minimum of a random number is above its maximum");
    const int64_t range = int64_t{max} - min;
    return static_cast<int32_t>(min + static_cast<int64_t>(NextDouble() * static_cast<double>(range)));
}

double SubtractiveRandom::NextDouble() { return Next() * (1.0 / MBIG); }

}  // namespace battle
