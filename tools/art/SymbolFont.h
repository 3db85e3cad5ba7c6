#pragma once

#include <memory>
#include <string>
#include <vector>

struct FT_LibraryRec_;
struct FT_FaceRec_;

namespace art {

// How deep each pixel's middle lies inside an outline; less than 0 outside.
struct DepthMap {
    // Between the pixels, too. Beyond the edges it is as deep as there.
    double At(double x, double y) const;

    int width = 0, height = 0;
    std::vector<float> depths;
};

// White symbols as outlines, each with a name.
class SymbolFont {
public:
    // Has no symbols when there is no such file.
    explicit SymbolFont(const std::string& path);

    // The symbol with some room around it. Nothing when there is none of that name.
    DepthMap Measure(const std::string& symbol, int size) const;

private:
    std::shared_ptr<FT_LibraryRec_> library;
    std::shared_ptr<FT_FaceRec_> face;
};

}  // namespace art
