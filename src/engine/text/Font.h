#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/text/FontFace.h"

namespace engine {

// Font faces in the order in which they are searched for a letter: first the given ones, then the system's
// DejaVu, then a system font for the scripts of East Asia.
class Font {
public:
    using Faces = std::vector<std::shared_ptr<const FontFace>>;

    struct Choice {
        uint16_t face = 0;
        // True for bold text without a bold face: the mesh thickens the letter then.
        bool thicken = false;
    };

    // The first regular face sets the height of lines.
    explicit Font(const Faces& regular = {}, const Faces& bold = {});

    // Picks a face that has the letter with its marks, or the letter alone. Otherwise returns the first face.
    Choice Pick(std::u32string_view letter, bool bold) const;

    const std::shared_ptr<const FontFace>& GetFace(uint16_t index) const { return faces[index]; }
    const FontMetrics& GetMetrics() const { return faces[regularOrder.front().face]->GetMetrics(); }

private:
    void Append(const Faces& added, std::vector<Choice>& order, bool thicken);

    Faces faces;
    std::vector<Choice> regularOrder, boldOrder;
};

}  // namespace engine
