#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

// Copies its object's children in turn until there are so many, and lays them out in rows; "#" in their texts
// becomes their number. So a scene with hundreds of objects stays short.
class Copies : public engine::Component {
    int count = 100;
    int columns = 1;
    // From one column to the next, and from one row to the next. Every second row is moved by half a column.
    glm::vec3 column{0};
    glm::vec3 row{0};

    void OnCreated() override;

    ENGINE_CLASS(Copies, (engine::Component), (count, columns, column, row))
};
