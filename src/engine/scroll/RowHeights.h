#pragma once

#include <vector>

namespace engine {

// Where each row of a long list lies, when a row anywhere may get another height. Sums are exact far beyond
// what a float can tell apart.
class RowHeights {
public:
    void Reset(int count, float height);
    void Insert(int row, int count, float height);
    void Remove(int row, int count);
    void Set(int row, float height);

    int GetCount() const { return int(heights.size()); }
    float Get(int row) const { return heights[row]; }
    // Of all rows before this one; of all rows there are for the count.
    double GetStart(int row) const;
    // The row at so many units from the start, or the nearest one; -1 when there is none.
    int Find(double place) const;

private:
    void AddUp();

    std::vector<float> heights;
    // Entry i holds the sum of the last i & -i rows up to row i, counted from 1.
    std::vector<double> sums;
};

}  // namespace engine
