#include "foundation/Randomer.h"

#include <numeric>
#include <stdexcept>

#include "engine/core/Random.h"

namespace foundation {

Randomer::Randomer(int count) : values(static_cast<size_t>(count)) {
    std::iota(values.begin(), values.end(), 0);
    Shuffle();
}

int Randomer::GetRandomValue() {
    if (values.empty()) throw std::logic_error("The Randomer has no numbers");
    if (IsEmpty()) Reshuffle();
    return values[index++];
}

void Randomer::Reshuffle() {
    index = 0;
    Shuffle();
}

// Sattolo's algorithm: RandomInt() never returns its upper bound i, so every value moves.
void Randomer::Shuffle() {
    for (int i = 0; i < static_cast<int>(values.size()); ++i)
        std::swap(values[static_cast<size_t>(i)], values[static_cast<size_t>(engine::RandomInt(0, i))]);
}

}  // namespace foundation
