#pragma once

#include <string>
#include <vector>

#include "Picture.h"

namespace art {

// Every device with OpenGL ES 3.0 supports textures of this size, but not every one supports larger ones.
constexpr int largestPage = 2048;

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

// Finds a place for each picture. Throws if one is larger than a page. Only pictures with the same name in
// "companies" share pages; if that is empty, all may.
Packing Pack(const std::vector<Picture>& pictures, const std::vector<std::string>& companies = {});

}  // namespace art
