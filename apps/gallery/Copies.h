#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

// Copies the children of its object in turn until there are "count" of them, and arranges them in rows. Each
// gets a number, which also replaces "#" in its texts. This keeps scenes with hundreds of objects short.
class Copies : public engine::Component {
    int count = 100;
    int columns = 1;
    // The offsets between columns and between rows.
    glm::vec3 column{0};
    glm::vec3 row{0};
    // By how many columns every second row is shifted.
    float stagger = 0;

    void OnCreated() override;

    ENGINE_CLASS(Copies, (engine::Component), (count, columns, column, row, stagger))
};
