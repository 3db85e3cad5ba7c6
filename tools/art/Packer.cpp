#include "Packer.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <stdexcept>
#include <tuple>

namespace art {
namespace {

using Order = std::vector<size_t>;

// The smallest mipmap averages blocks of this many pixels on a side.
constexpr int copyGrid = 4;

// Returns "from", or the next coordinate that has the same place in its block of copyGrid as "elsewhere".
int FindRoom(int from, std::optional<int> elsewhere) {
    return elsewhere ? from + ((*elsewhere - from) % copyGrid + copyGrid) % copyGrid : from;
}

// Arranges pictures in rows on pages of this width.
void LayRows(const std::vector<Picture>& pictures, const Order& order, int width, const Packing* elsewhere,
             Packing& packing) {
    int right = 0, row = largestPage, nextRow = row;
    for (const size_t index : order) {
        const Picture& picture = pictures[index];
        std::optional<int> column, line;
        if (elsewhere) {
            // Measured from the lower edge, where the blocks of mipmaps begin.
            const Place& place = elsewhere->places[index];
            column = place.x, line = place.y - elsewhere->pages[size_t(place.page)].height;
        }
        if (FindRoom(right, column) + picture.width > width) right = 0, row = nextRow;
        if (FindRoom(row, line) + picture.height > largestPage) {
            packing.pages.push_back({0, 0, width, 0});
            right = row = nextRow = 0;
        }
        const Place place{int(packing.pages.size()) - 1, FindRoom(right, column), FindRoom(row, line)};
        packing.places[index] = place;
        right = place.x + picture.width;
        nextRow = std::max(nextRow, place.y + picture.height);
        packing.pages.back().height = FindRoom(nextRow, 0);
    }
}

// Adds pages for these pictures: as few as possible, and as wide as takes the least memory.
void LayOut(const std::vector<Picture>& pictures, Order order, const Packing* elsewhere, Packing& packing) {
    // The highest first, so that the pictures of a row have nearly the same height.
    std::ranges::stable_sort(order, [&](size_t a, size_t b) {
        return std::tie(pictures[a].height, pictures[a].width) >
               std::tie(pictures[b].height, pictures[b].width);
    });
    int widest = 1;
    for (const size_t index : order)
        widest = std::max({widest, pictures[index].width, pictures[index].height});
    if (widest > largestPage) throw std::runtime_error("A picture is larger than a page");
    const size_t first = packing.pages.size();
    const auto tryWidth = [&](int width) {
        packing.pages.resize(first);
        LayRows(pictures, order, width, elsewhere, packing);
        int height = 0;
        for (size_t i = first; i < packing.pages.size(); ++i) height += packing.pages[i].height;
        return std::tuple(packing.pages.size(), int64_t(width) * height, width);
    };
    auto best = tryWidth(largestPage);
    for (int width = FindRoom(widest + (elsewhere ? copyGrid : 0), 0); width < largestPage; width += copyGrid)
        best = std::min(best, tryWidth(width));
    tryWidth(std::get<int>(best));
}

}  // namespace

Packing Pack(const std::vector<Picture>& pictures, const std::vector<std::string>& companies) {
    std::map<std::string, Order> orders;
    // Equal pictures, which may belong to several companies.
    std::map<std::reference_wrapper<const Picture>, Order, std::less<const Picture>> alike;
    Order all;
    for (size_t i = 0; i < pictures.size(); ++i) {
        orders[companies.empty() ? "" : companies[i]].push_back(i);
        Order& twins = alike[pictures[i]];
        if (twins.empty() || companies.empty()) all.push_back(i);
        twins.push_back(i);
    }
    Packing together, apart;
    together.places.resize(pictures.size());
    LayOut(pictures, all, nullptr, together);
    if (orders.size() < 2) return together;
    for (const auto& [picture, twins] : alike)
        for (const size_t twin : twins) together.places[twin] = together.places[twins.front()];
    // Pictures keep their place in copyGrid, so that their mipmaps are the same as on common pages.
    apart.places.resize(pictures.size());
    for (auto& [company, order] : orders) LayOut(pictures, std::move(order), &together, apart);
    return apart;
}

}  // namespace art
