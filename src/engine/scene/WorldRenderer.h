#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/DrawList.h"
#include "engine/scene/Component.h"

namespace engine {

// Passes the items of renderers to a camera's draw list. Items on a canvas are clipped and faded with it.
struct WorldDrawing {
    DrawList& list;
    const CameraView& view;
    std::optional<PixelRect> clip = {};
    float alpha = 1;
    uint8_t maskDepth = 0;
    bool isOnCanvas = false;

    void Add(DrawItem item) const;
};

// Draws something in the world or, on a canvas, in its place among the canvas's graphics. It is drawn once
// with each material.
class WorldRenderer : public Component {
public:
    // Renderers are drawn in order of sortingLayer, then sortingOrder, then distance, farthest first.
    int sortingLayer = 0;
    int sortingOrder = 0;
    // Draws a shadow on the ground while a light is enabled.
    bool castsShadow = false;
    bool receivesShadow = false;

    int GetMaterialCount() const { return 1 + static_cast<int>(added.size()); }
    // May be null in the first slot, which is then drawn with GetKindMaterial().
    Material* GetMaterial(int slot = 0) const;
    // The material with which a slot is drawn.
    Material* GetUsedMaterial(int slot) const;
    void SetMaterial(Material* value, int slot = 0);
    void AddMaterial(Material* value) { added.emplace_back(value); }
    // Removes every slot with this material. The first slot is only emptied.
    void RemoveMaterial(const Material* value);
    // A copy of the slot's material for this renderer alone. The first call puts it into the slot.
    Material& GetOwnMaterial(int slot = 0);

    // The renderer's own texture, in addition to those of its materials. May be null.
    virtual Texture* GetTexture() const { return nullptr; }
    // For renderers with several textures. Some may be null.
    virtual std::vector<Texture*> GetTextures() const { return {GetTexture()}; }

    virtual void AddTo(const WorldDrawing& drawing) = 0;
    virtual void AddShadow(const WorldDrawing&, const glm::mat4& /*ontoGround*/) {}

    // A sphere around everything that is drawn. While it is outside the picture, the renderer is skipped.
    struct Reach {
        glm::vec3 center{0};
        float radius = 0;
    };
    virtual std::optional<Reach> GetReach() const { return {}; }

protected:
    virtual Material& GetKindMaterial() const = 0;
    // Draws the mesh once with each material.
    void AddMesh(const WorldDrawing& drawing, const Mesh& mesh, Texture* texture,
                 const glm::mat4& matrix) const;

private:
    struct Own {
        int slot;
        std::unique_ptr<Material> material;
    };

    Ref<Material> material;
    std::vector<Ref<Material>> added;
    std::vector<Own> own;

    ENGINE_CLASS(WorldRenderer, (Component),
                 (sortingLayer, sortingOrder, castsShadow, receivesShadow, material, added))
};

}  // namespace engine
