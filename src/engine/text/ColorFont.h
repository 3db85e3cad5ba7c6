#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A font whose letters are colored pictures, such as emoji.
class ColorFont {
public:
    // Null when the file can't be read or has no such pictures.
    static std::unique_ptr<ColorFont> Load(const std::string& path);
    ~ColorFont();

    struct Glyph {
        int width = 0, height = 0;
        std::vector<uint8_t> colors;  // red, green, blue and opacity, rows from the bottom up
    };
    // The picture of an emoji, which may consist of several characters. Empty when the font has none.
    Glyph Draw(std::string_view utf8) const;

private:
    struct File;

    explicit ColorFont(std::unique_ptr<File> file);

    std::unique_ptr<File> file;
};

// Scales a picture smoothly to fit into a square, and centers it there.
std::vector<uint8_t> FitIntoSquare(const ColorFont::Glyph& glyph, int size);

}  // namespace engine
