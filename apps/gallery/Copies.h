#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

// Keeps scenes with hundreds of objects short: repeats the children of its object until there are "count",
// and arranges them in rows. "#" in a text becomes the number of the copy.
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
