#pragma once

#include <cstddef>
#include <vector>

namespace foundation {

// Hands out the numbers from 0 to n - 1 in a random order, each once before any comes again.
class Randomer {
public:
    explicit Randomer(int count = 0);

    // Throws when there are no numbers.
    int GetRandomValue();
    void Reshuffle();
    bool IsEmpty() const { return index == values.size(); }

private:
    void Shuffle();

    std::vector<int> values;
    size_t index = 0;
};

}  // namespace foundation
