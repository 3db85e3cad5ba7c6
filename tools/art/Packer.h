#pragma once

#include <string>
#include <vector>

#include "Picture.h"

namespace art {

constexpr int largestPage = 4096;

struct Place {
    int page = 0;
    int x = 0;
    int y = 0;
};

struct Packing {
    // In the order of the pictures.
    std::vector<Place> places;
    // The size of each page, at most largestPage on a side.
    std::vector<Rect> pages;
};

// Finds a place for each picture. None may be larger than a page. Pictures of different companies never share
// a page; without a list all may.
Packing Pack(const std::vector<Picture>& pictures, const std::vector<std::string>& companies = {});

}  // namespace art
