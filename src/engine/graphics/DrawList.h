#pragma once

#include <array>
#include <glm/mat4x4.hpp>
#include <optional>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/graphics/CameraView.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"

namespace engine {

class GraphicsDevice;

// Whether an item is drawn, or opens or closes a mask. Transparent pixels don't belong to the mask.
enum class MaskStep : uint8_t { None, Open, Close };

struct DrawItem {
    const Mesh* mesh = nullptr;  // has to live as long as the list is drawn
    Ref<Material> material;
    Ref<Texture> texture = {};           // in place of the material's main texture
    glm::mat4 matrix{1};                 // from the mesh to the world
    std::optional<PixelRect> clip = {};  // in pixels of the target
    float alpha = 1;
    float light = 1;  // multiplies the colors: less than 1 darkens
    int pass = -1;    // -1: all passes of the material

    // The number of masks around the item, including one that it closes, but not one that it opens.
    uint8_t maskDepth = 0;
    MaskStep maskStep = MaskStep::None;
    bool takesFog = false;
};

// A vertex as the shaders read it.
struct DrawnVertex {
    glm::vec3 position;
    Color8 color;
    glm::vec4 uv0;
    glm::vec4 uv1;
    uint16_t place[2];  // x and y in the mesh's bounding box, from 0 to 65535
    uint16_t picture;   // index into the textures of the draw call
};

// Meshes that are drawn in as few calls as possible, the first one lowest. An item joins an earlier batch
// with the same state if it overlaps nothing that is drawn in between. A list that is filled again with the
// same items isn't rebuilt.
class DrawList : public Object {
public:
    void Clear();
    void Add(const DrawItem& item);
    void Draw(GraphicsDevice& device, const CameraView& view);
    size_t GetCount() const { return items.size(); }
    const DrawItem& GetItem(size_t index) const { return items[index].item; }

    const std::vector<DrawnVertex>& GetVertices() const { return vertices; }
    const std::vector<uint32_t>& GetIndices() const { return indices; }
    // Changes whenever the vertices and indices do.
    uint32_t GetBuildCount() const { return buildCount; }

private:
    struct Box {
        glm::vec2 low;
        glm::vec2 high;
    };
    struct Entry {
        DrawItem item;
        uint64_t revision;
        Shader::EachValues each;
        bool operator==(const Entry& other) const;
    };
    struct Part {
        const Entry* entry;
        Box box;
        int next;
        int picture;
    };
    // Consecutive parts of a batch and their common box, so that most parts needn't be tested for overlap.
    struct Group {
        Box box;
        int firstPart;
        int count;
        int next;
    };
    struct Batch {
        Ref<Material> material;
        std::optional<PixelRect> clip;
        int pass;
        uint8_t maskDepth;
        MaskStep maskStep;
        bool takesFog;
        Box box;
        std::array<Ref<Texture>, Shader::maxPictures> pictures = {};
        int pictureCount = 0;
        bool isFaint = true;
        // firstGroup, lastGroup and lastPart are -1 while the batch is empty.
        int firstGroup = -1;
        int lastGroup = -1;
        int lastPart = -1;
        int firstIndex = 0;
        int indexCount = 0;
    };

    void Build(const glm::mat4& worldToClip, const PixelRect& picture);
    void Place(const Entry& entry, const Box& box);
    bool Joins(const Batch& batch, const DrawItem& item);
    // Returns the index of the item's texture in the batch, or -1 when there is no room for it.
    static int FindPicture(const Batch& batch, const DrawItem& item);
    bool Overlaps(const Batch& batch, const Box& box) const;
    void AddPart(Batch& batch, const Entry& entry, const Box& box);
    void ReserveAll();
    void Write(Batch& batch);
    void WriteMesh(const Part& part);
    bool AreStillSame() const;
    static Box FindBox(const DrawItem& item, const glm::mat4& worldToClip, const PixelRect& picture);

    std::vector<Entry> items;
    std::vector<Entry> builtItems;  // items of the last build, only for comparison: their meshes may be gone
    bool isBuilt = false;           // the batches were built from "items"
    glm::mat4 builtView{0};
    PixelRect builtPicture;

    std::vector<Part> parts;
    std::vector<Group> groups;
    std::vector<Batch> batches;
    // Materials that share a batch because their values were equal. If that changes, the list is rebuilt.
    std::vector<std::pair<Ref<Material>, Ref<Material>>> sameMaterials;
    std::vector<DrawnVertex> vertices;
    std::vector<uint32_t> indices;
    uint32_t buildCount = 0;
};

}  // namespace engine
