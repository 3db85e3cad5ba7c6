#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A font whose letters are pictures with colors of their own, as those of emoji are.
class ColorFont {
public:
    // Null when the file can't be read or has no such pictures.
    static std::unique_ptr<ColorFont> Load(const std::string& path);
    ~ColorFont();

    struct Glyph {
        int width = 0, height = 0;
        std::vector<uint8_t> colors;  // red, green, blue and opacity, rows from the bottom up
    };
    // The one picture of a whole sequence, as of a flag or a family. Empty when the font has none.
    Glyph Draw(std::string_view utf8) const;

private:
    struct File;

    explicit ColorFont(std::unique_ptr<File> file);

    std::unique_ptr<File> file;
};

// Shrinks a picture smoothly into a square, in whose middle it lies.
std::vector<uint8_t> FitIntoSquare(const ColorFont::Glyph& glyph, int size);

}  // namespace engine
