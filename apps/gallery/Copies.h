#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

// Copies its object's children in turn until there are so many, and lays them out in rows. Each gets a
// number, which also takes the place of "#" in its texts. So a scene with hundreds of objects stays short.
class Copies : public engine::Component {
    int count = 100;
    int columns = 1;
    // From one column to the next, and from one row to the next.
    glm::vec3 column{0};
    glm::vec3 row{0};
    // Every second row is moved by so many columns.
    float stagger = 0;

    void OnCreated() override;

    ENGINE_CLASS(Copies, (engine::Component), (count, columns, column, row, stagger))
};
