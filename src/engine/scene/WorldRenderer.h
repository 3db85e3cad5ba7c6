#pragma once

#include <optional>

#include "engine/graphics/DrawList.h"
#include "engine/scene/Component.h"

namespace engine {

// Where renderers put what they draw, and who looks at it. Among the graphics of a canvas they are cut and
// faded like these.
struct WorldDrawing {
    DrawList& list;
    const CameraView& view;
    std::optional<PixelRect> clip = {};
    float alpha = 1;
    uint8_t maskDepth = 0;
    bool isOnCanvas = false;

    void Add(DrawItem item) const;
};

// Something that is seen in the world. Below a canvas it is drawn in its place among the canvas's graphics.
//
// Its materials are drawn one after another. Slots compare by identity, so one can be added and taken away
// again.
class WorldRenderer : public Component {
public:
    // Higher ones are drawn later; of equal ones the farther first.
    int sortingLayer = 0;
    int sortingOrder = 0;
    // Lays its picture darkly on the ground while a light is switched on.
    bool castsShadow = false;
    bool receivesShadow = false;

    int GetMaterialCount() const { return 1 + static_cast<int>(added.size()); }
    // None in the first slot is the kind's own material.
    Material* GetMaterial(int slot = 0) const;
    // With which a slot is drawn.
    Material* GetUsedMaterial(int slot) const;
    void SetMaterial(Material* value, int slot = 0);
    void AddMaterial(Material* value) { added.emplace_back(value); }
    // Every slot that holds it; the first one is emptied.
    void RemoveMaterial(const Material* value);
    // A copy for this renderer alone, made and put into the slot when it is first asked for.
    Material& GetOwnMaterial(int slot = 0);

    // What it draws with besides its materials' own textures; none before it has a picture.
    virtual Texture* GetTexture() const { return nullptr; }

    virtual void AddTo(const WorldDrawing& drawing) = 0;
    virtual void AddShadow(const WorldDrawing&, const glm::mat4& /*ontoGround*/) {}

    // A sphere around all that it draws. Outside the picture it costs nothing.
    struct Reach {
        glm::vec3 center{0};
        float radius = 0;
    };
    virtual std::optional<Reach> GetReach() const { return {}; }

protected:
    virtual Material& GetKindMaterial() const = 0;
    // The mesh with each of the materials.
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
