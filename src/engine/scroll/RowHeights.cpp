/*
 * Keeps the heights of rows beside a Fenwick tree of their sums, so that changing a height and
 * finding a row or its start take logarithmic time, while adding or removing rows rebuilds the
 * tree.
 */
#include "engine/scroll/RowHeights.h"

#include <algorithm>
#include <bit>

namespace engine {

void RowHeights::Reset(int count, float height) {
    heights.assign(count, height);
    AddUp();
}

void RowHeights::Insert(int row, int count, float height) {
    heights.insert(heights.begin() + row, count, height);
    AddUp();
}

void RowHeights::Remove(int row, int count) {
    heights.erase(heights.begin() + row, heights.begin() + row + count);
    AddUp();
}

void RowHeights::AddUp() {
    const size_t count = heights.size();
    sums.assign(count + 1, 0);
    for (size_t i = 1; i <= count; ++i) {
        sums[i] += heights[i - 1];
        if (const size_t above = i + (i & -i); above <= count) sums[above] += sums[i];
    }
}

void RowHeights::Set(int row, float height) {
    const double more = double(height) - heights[row];
    heights[row] = height;
    for (size_t i = row + 1; i < sums.size(); i += i & -i) sums[i] += more;
}

double RowHeights::GetStart(int row) const {
    double start = 0;
    for (size_t i = row; i > 0; i -= i & -i) start += sums[i];
    return start;
}

// With heights 10, 20 and 30, place 35 first skips two rows (sum 30), which leaves 5. That is less
// than the 30 of the next row, so the result is 2. A place on a border belongs to the row that
// starts there.
int RowHeights::Find(double place) const {
    size_t row = 0;
    for (size_t step = std::bit_floor(heights.size()); step > 0; step /= 2) {
        if (row + step >= sums.size() || sums[row + step] > place) continue;
        row += step;
        place -= sums[row];
    }
    return std::min(int(row), GetCount() - 1);
}

}  // namespace engine
