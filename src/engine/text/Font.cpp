/*
 * Chooses a font face for each letter. The constructor fills one list of distinct faces and two
 * search orders that refer to it by index, one for regular and one for bold text. Pick() walks
 * through an order and returns the first face that holds the letter.
 */
#include "engine/text/Font.h"

#include <algorithm>
#include <stdexcept>

#include "engine/text/SystemFonts.h"
#include "engine/text/TextCharacters.h"

namespace engine {

namespace {

Font::Faces LoadExisting(std::initializer_list<const char*> names) {
    Font::Faces result;
    for (const char* name : names)
        if (auto face = LoadSystemFont(name)) result.push_back(std::move(face));
    return result;
}

// Loaded at the first call and then shared by all fonts.
const Font::Faces& SystemFaces() {
    static const Font::Faces faces = LoadExisting({"DejaVuSans.ttf", "DroidSansFallbackFull.ttf"});
    return faces;
}

const Font::Faces& BoldSystemFaces() {
    static const Font::Faces faces = LoadExisting({"DejaVuSans-Bold.ttf"});
    return faces;
}

bool Holds(const FontFace& face, std::u32string_view letter) {
    // Glyph 0 stands for a missing character. The letter must not be empty.
    if (face.GlyphOf(letter.front()) == 0) return false;
    // Invisible characters such as joiners are never drawn, so a face may lack them.
    return std::all_of(letter.begin() + 1, letter.end(),
                       [&](char32_t c) { return IsInvisible(c) || face.GlyphOf(c) != 0; });
}

}  // namespace

Font::Font(const Faces& regular, const Faces& bold) {
    Append(bold, boldOrder, false);
    // A given regular face, thickened, precedes the system's real bold one, so bold text keeps the
    // look of the given font.
    Append(regular, boldOrder, true);
    Append(BoldSystemFaces(), boldOrder, false);
    Append(SystemFaces(), boldOrder, true);
    Append(regular, regularOrder, false);
    Append(SystemFaces(), regularOrder, false);
    // Pick() and GetMetrics() rely on a first entry. The bold order contains all regular faces
    // too, so it isn't empty either.
    if (regularOrder.empty()) throw std::runtime_error("There is no font: DejaVu Sans isn't installed");
}

void Font::Append(const Faces& added, std::vector<Choice>& order, bool thicken) {
    for (const auto& face : added) {
        const auto known = std::find(faces.begin(), faces.end(), face);
        // Taken before push_back(), which may invalidate the iterator. For a new face this is the
        // index that it is about to get.
        const auto index = static_cast<uint16_t>(known - faces.begin());
        if (known == faces.end()) faces.push_back(face);
        order.push_back({index, thicken});
    }
}

Font::Choice Font::Pick(std::u32string_view letter, bool bold) const {
    const std::vector<Choice>& order = bold ? boldOrder : regularOrder;
    // The whole letter is tried in all faces first, so a later face with letter and accent wins
    // over an earlier one that has only the letter.
    for (const std::u32string_view wanted : {letter, letter.substr(0, 1)}) {
        for (const Choice& choice : order)
            if (Holds(*faces[choice.face], wanted)) return choice;
        if (letter.size() == 1) break;
    }
    return order.front();
}

}  // namespace engine
