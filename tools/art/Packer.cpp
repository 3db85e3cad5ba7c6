#include "Packer.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>
#include <tuple>

namespace art {
namespace {

// Wide enough that all pictures make about a square.
int PageWidth(const std::vector<Picture>& pictures) {
    double area = 0;
    int widest = 1;
    for (const Picture& picture : pictures) {
        area += double(picture.width) * picture.height;
        widest = std::max({widest, picture.width, picture.height});
    }
    if (widest > largestPage) throw std::runtime_error("A picture is larger than a page");
    int width = 64;
    while (width < largestPage && (width < widest || double(width) * width < area)) width *= 2;
    return width;
}

}  // namespace

// Lays them in rows, the highest first, so that the pictures of a row have nearly the same height.
Packing Pack(const std::vector<Picture>& pictures) {
    std::vector<size_t> order(pictures.size());
    std::iota(order.begin(), order.end(), size_t(0));
    std::ranges::stable_sort(order, [&](size_t a, size_t b) {
        return std::tie(pictures[a].height, pictures[a].width) >
               std::tie(pictures[b].height, pictures[b].width);
    });

    Packing packing;
    packing.places.resize(pictures.size());
    const int width = PageWidth(pictures);
    int x = 0, row = 0, nextRow = 0;
    for (const size_t index : order) {
        const Picture& picture = pictures[index];
        if (x + picture.width > width) x = 0, row = nextRow;
        if (packing.pages.empty() || row + picture.height > largestPage) {
            packing.pages.push_back({0, 0, width, 0});
            x = row = nextRow = 0;
        }
        packing.places[index] = {int(packing.pages.size()) - 1, x, row};
        x += picture.width;
        nextRow = std::max(nextRow, row + picture.height);
        packing.pages.back().height = std::max(packing.pages.back().height, nextRow);
    }
    return packing;
}

}  // namespace art
