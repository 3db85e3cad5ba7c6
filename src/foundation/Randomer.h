#pragma once

#include <cstddef>
#include <vector>

namespace foundation {

// The numbers from 0 to count - 1 in random order. Each is returned once before any is repeated.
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
