/*
 * Draws a framed square and writes a name on it in white with a tiny built-in font, so no font
 * file is needed. MakeLabel picks a scale from the size, lets Lines break the name to fit the
 * width, and centers each line. DrawGlyph then sets the pixels letter by letter.
 */
#include "Label.h"

#include <algorithm>
#include <cctype>
#include <string>
#include <vector>

namespace art {
namespace {

struct Glyph {
    char letter;
    // A digit for each row of pixels, from the top. Its three bits are the pixels from left to right.
    const char* rows;
};

constexpr Glyph glyphs[] = {
    {'A', "25755"}, {'B', "65656"}, {'C', "34443"}, {'D', "65556"}, {'E', "74647"}, {'F', "74644"},
    {'G', "34553"}, {'H', "55755"}, {'I', "72227"}, {'J', "11152"}, {'K', "55655"}, {'L', "44447"},
    {'M', "57755"}, {'N', "65555"}, {'O', "25552"}, {'P', "65644"}, {'Q', "25563"}, {'R', "65655"},
    {'S', "34216"}, {'T', "72222"}, {'U', "55557"}, {'V', "55552"}, {'W', "55775"}, {'X', "55255"},
    {'Y', "55222"}, {'Z', "71247"}, {'0', "75557"}, {'1', "26227"}, {'2', "61247"}, {'3', "61216"},
    {'4', "55711"}, {'5', "74616"}, {'6', "34652"}, {'7', "71222"}, {'8', "25252"}, {'9', "25316"},
    {'_', "00007"},
};
// The space each letter takes, including a gap: glyphs are 3 wide and 5 high before scaling.
constexpr int glyphWidth = 4, glyphHeight = 7;

// Breaks a name into lines, at each "/" and after "length" characters.
std::vector<std::string> Lines(std::string_view name, size_t length) {
    std::vector<std::string> lines(1);
    for (const char c : name) {
        // The length is checked before a character is added, so a full line breaks only if more
        // follows.
        if (c == '/' || lines.back().size() == length) lines.emplace_back();
        if (c != '/') lines.back() += char(std::toupper(static_cast<unsigned char>(c)));
    }
    return lines;
}

void DrawGlyph(Picture& picture, char letter, int left, int top, int scale) {
    // A character without a glyph draws nothing, but MakeLabel still moves on, which leaves a gap.
    const auto glyph = std::ranges::find(glyphs, letter, &Glyph::letter);
    if (glyph == std::end(glyphs)) return;
    for (int y = 0; y < 5 * scale; ++y) {
        for (int x = 0; x < 3 * scale; ++x) {
            // For the digit 6, binary 110, the shifts 2, 1 and 0 give set, set and clear.
            const bool set = (glyph->rows[y / scale] - '0') >> (2 - x / scale) & 1;
            const bool inside = left + x < picture.width && top + y < picture.height;
            if (set && inside) picture.At(left + x, top + y) = {255, 255, 255, 255};
        }
    }
}

}  // namespace

Picture MakeLabel(std::string_view name, int size, Pixel frame) {
    Picture picture(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const bool edge = std::min({x, y, size - 1 - x, size - 1 - y}) < 2;
            picture.At(x, y) = edge ? frame : Pixel{40, 40, 48, 255};
        }
    }
    // A size of 256 gives scale 3, 250 / 12 = 20 letters a line and 21 pixels from line to line.
    const int scale = std::max(1, size / 72);
    const int length = std::max(1, (size - 6) / (glyphWidth * scale));
    const std::vector<std::string> lines = Lines(name, size_t(length));
    // With too many lines the text starts at 4, and DrawGlyph drops what falls below the picture.
    int top = std::max(4, (size - int(lines.size()) * glyphHeight * scale) / 2);
    for (const std::string& line : lines) {
        int left = (size - int(line.size()) * glyphWidth * scale) / 2;
        for (const char letter : line) {
            DrawGlyph(picture, letter, left, top, scale);
            left += glyphWidth * scale;
        }
        top += glyphHeight * scale;
    }
    return picture;
}

}  // namespace art
