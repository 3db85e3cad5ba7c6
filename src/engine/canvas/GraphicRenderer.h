#pragma once

#include <vector>

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"

namespace engine {

// What is drawn of one graphic.
struct GraphicRenderer {
    // A graphic with several materials is drawn with one after the other.
    struct Slot {
        Ref<Material> material;
        Ref<Texture> texture;        // in place of the material's own
        const Mesh* mesh = nullptr;  // in place of the renderer's
    };

    Mesh mesh;
    std::vector<Slot> slots;
    // Multiplied by that of the groups; the colors of the mesh stay as they are.
    float alpha = 1;
    // Multiplies the colors: less than 1 darkens.
    float light = 1;
};

}  // namespace engine
