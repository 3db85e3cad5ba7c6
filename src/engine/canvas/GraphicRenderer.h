#pragma once

#include <vector>

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"

namespace engine {

// The meshes, materials and textures that a graphic is drawn with.
struct GraphicRenderer {
    // The graphic is drawn once for each slot, in their order.
    struct Slot {
        Ref<Material> material;
        Ref<Texture> texture;        // null for the material's own texture
        const Mesh* mesh = nullptr;  // null for the renderer's mesh
    };

    Mesh mesh;
    std::vector<Slot> slots;
    // Fades the graphic without rebuilding its mesh. Multiplied by the alpha of its canvas groups.
    float alpha = 1;
    // Multiplies the colors: less than 1 darkens.
    float light = 1;
};

}  // namespace engine
