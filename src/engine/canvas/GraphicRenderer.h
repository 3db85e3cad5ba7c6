#pragma once

#include <vector>

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"

namespace engine {

// The meshes, materials and textures that a graphic is drawn with.
struct GraphicRenderer {
    // A graphic with several materials is drawn with one after the other.
    struct Slot {
        Ref<Material> material;
        Ref<Texture> texture;        // in place of the material's own
        const Mesh* mesh = nullptr;  // in place of the renderer's
    };

    Mesh mesh;
    std::vector<Slot> slots;
    // Multiplied by the alpha of the groups. A change doesn't rebuild the mesh.
    float alpha = 1;
    // Multiplies the colors: less than 1 darkens.
    float light = 1;
};

}  // namespace engine
