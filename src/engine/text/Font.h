#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/text/FontFace.h"

namespace engine {

// Faces in the order in which letters are looked for. The system's own follow the given ones: DejaVu, then a
// face for the scripts of East Asia.
class Font {
public:
    using Faces = std::vector<std::shared_ptr<const FontFace>>;

    struct Choice {
        uint16_t face = 0;
        // Bold text found no bold face: the mesh thickens the letter.
        bool thicken = false;
    };

    // The first face sets the measures of lines.
    explicit Font(const Faces& regular = {}, const Faces& bold = {});

    // The face for a letter with the marks that stand on it; the first one when none has it.
    Choice Pick(std::u32string_view letter, bool bold) const;

    const std::shared_ptr<const FontFace>& GetFace(uint16_t index) const { return faces[index]; }
    const FontMetrics& GetMetrics() const { return faces[regularOrder.front().face]->GetMetrics(); }

private:
    void Append(const Faces& added, std::vector<Choice>& order, bool thicken);

    Faces faces;
    std::vector<Choice> regularOrder, boldOrder;
};

}  // namespace engine
