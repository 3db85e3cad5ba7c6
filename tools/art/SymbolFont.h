#pragma once

#include <memory>
#include <string>
#include <vector>

struct FT_LibraryRec_;
struct FT_FaceRec_;

namespace art {

// The distance of each pixel's middle from an outline: above 0 inside, below 0 outside.
struct DepthMap {
    // Interpolates between pixels. Outside the map the nearest pixel is used.
    double At(double x, double y) const;

    int width = 0, height = 0;
    std::vector<float> depths;
};

// A font of symbols that are found by their names.
class SymbolFont {
public:
    // Has no symbols when there is no such file.
    explicit SymbolFont(const std::string& path);

    // Returns the depths of the symbol and some room around it. Empty if there is no such symbol.
    DepthMap Measure(const std::string& symbol, int size) const;

private:
    std::shared_ptr<FT_LibraryRec_> library;
    std::shared_ptr<FT_FaceRec_> face;
};

}  // namespace art
