#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/scroll/RecyclingList.h"

// Checks in each frame that the rows of a changing list don't jump. Under a finger they have to follow it,
// and while the list scrolls freely none may move against its direction. Rows are identified by their names.
class Steadiness {
public:
    explicit Steadiness(engine::RecyclingList& list) : list(&list) {}

    void Look();
    // Prints the largest jumps of rows. Returns the printed text if one was too large, otherwise "".
    std::string Judge() const;

private:
    struct Row {
        std::string name;
        float top, height;  // in coordinates of the view, with y upwards
    };
    struct Frame {
        std::vector<Row> rows = {};  // from top to bottom
        float finger = 0;            // its y in the view
        bool isTouched = false, isDragging = false;
        float speed = 0;
        float above = 0, below = 0;  // the length beyond each edge of the view; negative past an end
    };

    Frame TakeFrame() const;
    // Whether the list was pulled beyond an end. Its rows then move as it springs back.
    static bool IsPastEnd(const Frame& before, const Frame& now);
    // Returns how far rows have jumped. A row that changes in view has to push the rows on one side of it. So
    // of the groups of rows between changes, only the steadiest counts.
    static float FindFault(const Frame& before, const Frame& now);

    engine::Ref<engine::RecyclingList> list;
    std::optional<Frame> last;
    float worstHeld = 0, worstGliding = 0;
    int held = 0, gliding = 0;  // frames
};
