#pragma once

#include <vector>

namespace engine {

// The positions of the rows in a long list, in which any row may change its height. Sums are doubles, because
// floats would be too inexact.
class RowHeights {
public:
    void Reset(int count, float height);
    void Insert(int row, int count, float height);
    void Remove(int row, int count);
    void Set(int row, float height);

    int GetCount() const { return int(heights.size()); }
    float Get(int row) const { return heights[row]; }
    // The sum of the heights of all rows before this one. For GetCount() that is the total height.
    double GetStart(int row) const;
    // Returns the row at this distance from the start, or the nearest one; -1 if there are no rows.
    int Find(double place) const;

private:
    void AddUp();

    std::vector<float> heights;
    // A Fenwick tree: entry i holds the sum of the last i & -i rows up to row i, counted from 1.
    std::vector<double> sums;
};

}  // namespace engine
