#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/scroll/RecyclingList.h"

// Watches a list whose rows may come, go and grow, frame by frame: under a finger they stay where it holds
// them, and in a glide none moves against it. Rows are told apart by their names.
class Steadiness {
public:
    explicit Steadiness(engine::RecyclingList& list) : list(&list) {}

    void Look();
    // Prints the worst, and returns it when a row has jumped.
    std::string Judge() const;

private:
    struct Row {
        std::string name;
        float top, height;  // in the view, upwards
    };
    struct Frame {
        std::vector<Row> rows = {};  // from above
        float finger = 0;            // in the view
        bool isTouched = false, isDragging = false;
        float speed = 0;
        float above = 0, below = 0;  // hidden there; less than nothing when an end is in the view
    };

    Frame TakeFrame() const;
    // The list's own spring moves its rows there.
    static bool IsPastEnd(const Frame& before, const Frame& now);
    // How far rows have moved that nothing has come between: the smallest way of all such groups counts,
    // since a change in view has to move something.
    static float FindFault(const Frame& before, const Frame& now);

    engine::Ref<engine::RecyclingList> list;
    std::optional<Frame> last;
    float worstHeld = 0, worstGliding = 0;
    int held = 0, gliding = 0;  // frames
};
