/*
 * Collects meshes and merges them into batches that the device can draw with few calls. Add()
 * copies each item together with its mesh's revision and its material's per-item values; Draw()
 * compares these with the last build and calls Build() only if something differs. Build() first
 * places the items into batches, linking parts and groups by index, and then writes the vertices
 * and indices batch by batch. The vertices are in world space, so meshes with different matrices
 * can share a call.
 */
#include "engine/graphics/DrawList.h"

#include <algorithm>
#include <glm/common.hpp>
#include <limits>

#include "engine/graphics/GraphicsDevice.h"

namespace engine {

namespace {

// The number of earlier batches that an item is compared with; looking further costs more than a draw call.
constexpr int maxSink = 16;
// A batch of 160 parts has 10 groups, so an overlap test can often end after 10 boxes.
constexpr int groupSize = 16;
// Items below this opacity are hardly visible, so they are skipped until their textures are loaded.
constexpr float faintAlpha = 0.05f;

// Adding 0.5 rounds to the nearest value: 255 by 0.5 is 127.5 and becomes 128. The factor has to
// lie between 0 and 1, or the result may not fit a byte.
uint8_t Multiplied(uint8_t part, float by) {
    return static_cast<uint8_t>(static_cast<float>(part) * by + 0.5f);
}

// The comparisons are strict, so boxes that merely touch don't overlap: 0 to 10 and 10 to 20 fail
// at 10 < 10. Tiles side by side can therefore still be reordered.
bool Overlap(const glm::vec2& low, const glm::vec2& high, const glm::vec2& otherLow,
             const glm::vec2& otherHigh) {
    return low.x < otherHigh.x && otherLow.x < high.x && low.y < otherHigh.y && otherLow.y < high.y;
}

}  // namespace

// The mesh is compared by its revision and not by its pointer, and nothing is read through that
// pointer. The per-item values are those copied by Add(), so a later change in the material shows
// up when the item is added again.
bool DrawList::Entry::operator==(const Entry& other) const {
    const DrawItem& a = item;
    const DrawItem& b = other.item;
    return revision == other.revision && a.material == b.material && a.texture == b.texture &&
           a.matrix == b.matrix && a.clip == b.clip && a.alpha == b.alpha && a.light == b.light &&
           a.pass == b.pass && a.maskDepth == b.maskDepth && a.maskStep == b.maskStep &&
           a.takesFog == b.takesFog && each == other.each;
}

// Keeps the drawn items for the comparison in the next Draw(). If nothing was drawn since the last
// Clear(), builtItems already holds what the batches were built from and must not be replaced.
void DrawList::Clear() {
    if (isBuilt) std::swap(items, builtItems);
    isBuilt = false;
    items.clear();
}

// Adding to a list that has been drawn first saves the items of that build, because builtItems has
// to match the batches whenever isBuilt is false. Meshes without indices are left out.
void DrawList::Add(const DrawItem& item) {
    if (isBuilt) {
        builtItems = items;
        isBuilt = false;
    }
    if (!item.mesh || item.mesh->GetIndices().empty()) return;
    items.push_back({item, item.mesh->GetRevision(),
                     item.material ? item.material->GetEachValues() : Shader::EachValues()});
}

void DrawList::Draw(GraphicsDevice& device, const CameraView& view) {
    const glm::mat4 worldToClip = view.GetWorldToClip();
    const PixelRect picture = view.GetPixelRect();
    const bool isSame =
        (isBuilt || items == builtItems) && worldToClip == builtView && picture == builtPicture;
    // Materials are checked apart from the items, since their values can change while the items
    // stay equal.
    if (!isSame || !AreStillSame()) Build(worldToClip, picture);
    // This also holds without a build, because the items were found equal to the built ones.
    isBuilt = true;

    device.SetViewport(picture);
    // Has to follow Build(), since the device uploads the geometry when the build count has
    // changed, and has to precede the draw calls, which use the bound geometry.
    device.UseGeometry(*this, worldToClip);
    for (const Batch& batch : batches) {
        if (!batch.material) continue;
        const int passes = batch.material->GetPassCount();
        for (int pass = 0; pass < passes; ++pass) {
            if (batch.pass >= 0 && batch.pass != pass) continue;
            device.Draw({*batch.material,
                         pass,
                         {batch.pictures.data(), static_cast<size_t>(batch.pictureCount)},
                         batch.clip,
                         batch.maskDepth,
                         batch.maskStep,
                         batch.takesFog,
                         batch.isFaint,
                         batch.firstIndex,
                         batch.indexCount});
        }
    }
}

// True when no materials were merged by value. A pair with a null in it counts as changed.
bool DrawList::AreStillSame() const {
    return std::ranges::all_of(sameMaterials, [](const auto& pair) {
        return pair.first && pair.second && pair.first->IsSame(*pair.second);
    });
}

// Clearing the vectors keeps their capacity for the next build. The parts point into items, which
// must not change until the last batch is written.
void DrawList::Build(const glm::mat4& worldToClip, const PixelRect& picture) {
    builtView = worldToClip;
    builtPicture = picture;
    parts.clear();
    groups.clear();
    batches.clear();
    sameMaterials.clear();
    vertices.clear();
    indices.clear();
    ++buildCount;

    const glm::vec2 low(picture.x, picture.y);
    const glm::vec2 high = low + glm::vec2(picture.width, picture.height);
    for (const Entry& entry : items) {
        // An invisible item still counts if it opens or closes a mask, because the stencil has to
        // be changed by it all the same.
        if (!entry.item.material || (entry.item.alpha <= 0 && entry.item.maskStep == MaskStep::None))
            continue;
        const Box box = FindBox(entry.item, worldToClip, picture);
        if (Overlap(low, high, box.low, box.high)) Place(entry, box);
    }
    ReserveAll();
    for (Batch& batch : batches) Write(batch);
}

// Projects the corners of the mesh's bounding box to pixels of the target. The bits of the corner
// number choose the sides: 5 is binary 101, thus high x, low y and high z. A flat mesh needs just
// the first four. The test of w is written as a negation so that NaN also gives the unlimited box.
DrawList::Box DrawList::FindBox(const DrawItem& item, const glm::mat4& worldToClip,
                                const PixelRect& picture) {
    constexpr float far = std::numeric_limits<float>::max();
    const glm::mat4 toClip = worldToClip * item.matrix;
    const glm::vec3& low = item.mesh->GetLow();
    const glm::vec3& high = item.mesh->GetHigh();
    Box box{glm::vec2(far), glm::vec2(-far)};
    for (int corner = 0; corner < (low.z == high.z ? 4 : 8); ++corner) {
        const glm::vec4 point(corner & 1 ? high.x : low.x, corner & 2 ? high.y : low.y,
                              corner & 4 ? high.z : low.z, 1);
        const glm::vec4 clip = toClip * point;
        // A mesh that reaches behind the camera may cover any part of the picture, so its box is unlimited.
        if (!(clip.w > 1e-6f)) return {glm::vec2(-far), glm::vec2(far)};
        const glm::vec2 place =
            (glm::vec2(clip) / clip.w * 0.5f + 0.5f) * glm::vec2(picture.width, picture.height) +
            glm::vec2(picture.x, picture.y);
        box.low = glm::min(box.low, place);
        box.high = glm::max(box.high, place);
    }
    return box;
}

// Looks for a batch from the top down and stops at the first one that the item may not sink below.
// With batches A and B, an item with A's state joins A if it doesn't touch B; otherwise it starts
// a third batch.
void DrawList::Place(const Entry& entry, const Box& box) {
    const DrawItem& item = entry.item;
    std::optional<PixelRect> clip = item.clip;
    if (clip) {
        const glm::vec2 low(clip->x, clip->y);
        const glm::vec2 high = low + glm::vec2(clip->width, clip->height);
        if (!Overlap(low, high, box.low, box.high)) return;
        const bool isInside =
            box.low.x >= low.x && box.low.y >= low.y && box.high.x <= high.x && box.high.y <= high.y;
        // A clip that cuts nothing off is dropped, so that the item can share a batch with
        // unclipped ones.
        if (isInside) clip.reset();
    }
    // With 20 batches, the search covers 19 down to 4.
    const int lowest = std::max(0, static_cast<int>(batches.size()) - maxSink);
    for (int i = static_cast<int>(batches.size()) - 1; i >= lowest; --i) {
        Batch& batch = batches[static_cast<size_t>(i)];
        // This comes before the overlap test because an item that joins is written last in the
        // batch and so stays above the parts it covers there.
        if (batch.clip == clip && Joins(batch, item)) return AddPart(batch, entry, box);
        if (batch.maskStep != MaskStep::None || item.maskStep != MaskStep::None || Overlaps(batch, box))
            break;
    }
    // The reference from back() is used at once, since a later push_back could move the batches.
    batches.push_back({item.material, clip, item.pass, item.maskDepth, item.maskStep, item.takesFog, box});
    AddPart(batches.back(), entry, box);
}

// Appends the item to the batch's chain of parts. The chain goes by index because parts of
// different batches are mixed in the vector when items sink. Only a batch that accepts the item's
// texture may be passed.
void DrawList::AddPart(Batch& batch, const Entry& entry, const Box& box) {
    const auto grow = [&box](Box& whole) {
        whole = {glm::min(whole.low, box.low), glm::max(whole.high, box.high)};
    };
    // Starts as true and stays so only while each part is faint.
    batch.isFaint &= entry.item.alpha < faintAlpha;
    const int part = static_cast<int>(parts.size());
    const int picture = FindPicture(batch, entry.item);
    // An index equal to the count means a free slot, which is taken here.
    if (picture == batch.pictureCount)
        batch.pictures[static_cast<size_t>(batch.pictureCount++)] = entry.item.texture;
    parts.push_back({&entry, box, -1, picture});
    if (batch.lastPart >= 0) parts[static_cast<size_t>(batch.lastPart)].next = part;
    batch.lastPart = part;
    grow(batch.box);

    // The last group takes parts until it is full: 40 parts make groups of 16, 16 and 8.
    if (batch.lastGroup >= 0) {
        Group& last = groups[static_cast<size_t>(batch.lastGroup)];
        if (last.count < groupSize) {
            ++last.count;
            return grow(last.box);
        }
        last.next = static_cast<int>(groups.size());
    } else {
        batch.firstGroup = static_cast<int>(groups.size());
    }
    batch.lastGroup = static_cast<int>(groups.size());
    groups.push_back({box, part, 1, -1});
}

bool DrawList::Joins(const Batch& batch, const DrawItem& item) {
    if (batch.maskStep != MaskStep::None || item.maskStep != MaskStep::None ||
        batch.maskDepth != item.maskDepth || batch.pass != item.pass || batch.takesFog != item.takesFog ||
        FindPicture(batch, item) < 0)
        return false;
    if (batch.material == item.material) return true;
    if (!batch.material->IsSame(*item.material)) return false;
    if (sameMaterials.empty() || sameMaterials.back().second != item.material)
        sameMaterials.emplace_back(batch.material, item.material);
    return true;
}

// A result equal to pictureCount is a slot still to be filled by AddPart(). An item without a
// texture takes a slot too, for which the device uses the material's main texture. Unless the
// shader draws pictures, a second texture doesn't fit.
int DrawList::FindPicture(const Batch& batch, const DrawItem& item) {
    for (int i = 0; i < batch.pictureCount; ++i)
        if (batch.pictures[static_cast<size_t>(i)] == item.texture) return i;
    const Shader* const shader = batch.material->GetShader();
    const int room = shader && shader->DrawsPictures() ? Shader::maxPictures : 1;
    return batch.pictureCount < room ? batch.pictureCount : -1;
}

// Tests the batch's box, then the groups' and then the parts', because the larger boxes can cover
// empty space where the item may still sink through.
bool DrawList::Overlaps(const Batch& batch, const Box& box) const {
    if (!Overlap(batch.box.low, batch.box.high, box.low, box.high)) return false;
    for (int i = batch.firstGroup; i >= 0; i = groups[static_cast<size_t>(i)].next) {
        const Group& group = groups[static_cast<size_t>(i)];
        if (!Overlap(group.box.low, group.box.high, box.low, box.high)) continue;
        int part = group.firstPart;
        // The count ends the loop, as the chain of parts runs on into the next group.
        for (int count = 0; count < group.count; ++count) {
            const Part& other = parts[static_cast<size_t>(part)];
            if (Overlap(other.box.low, other.box.high, box.low, box.high)) return true;
            part = other.next;
        }
    }
    return false;
}

// Allocates once and with room to spare, so that a page that opens doesn't reallocate many times.
void DrawList::ReserveAll() {
    // Counts over the parts rather than the items, so what was culled takes no room.
    size_t vertexCount = 0, indexCount = 0;
    for (const Part& part : parts) {
        vertexCount += part.entry->item.mesh->GetVertices().size();
        indexCount += part.entry->item.mesh->GetIndices().size();
    }
    if (vertexCount > vertices.capacity()) vertices.reserve(vertexCount * 3 / 2);
    if (indexCount > indices.capacity()) indices.reserve(indexCount * 3 / 2);
}

// Follows the chain across its groups, so that the batch's indices lie in one piece even if its
// items were added far apart.
void DrawList::Write(Batch& batch) {
    batch.firstIndex = static_cast<int>(indices.size());
    for (int i = groups[static_cast<size_t>(batch.firstGroup)].firstPart; i >= 0;
         i = parts[static_cast<size_t>(i)].next)
        WriteMesh(parts[static_cast<size_t>(i)]);
    batch.indexCount = static_cast<int>(indices.size()) - batch.firstIndex;
}

// Appends one mesh in world space. If the shader has per-item values, they travel in the vertices:
// the first four replace uv1 and the other two the second half of uv0. That lets items with
// different values share a call.
void DrawList::WriteMesh(const Part& part) {
    const DrawItem& item = part.entry->item;
    const Shader::EachValues& each = part.entry->each;
    const Shader* const shader = item.material->GetShader();
    const bool carriesEach = shader && !shader->GetEach().empty();
    const auto first = static_cast<uint32_t>(vertices.size());
    const glm::vec3& low = item.mesh->GetLow();
    const glm::vec3 extent = item.mesh->GetHigh() - low;
    // Stretches the bounding box to the range of 16 bits; a side without extent gives 0 instead of
    // a division by zero.
    const glm::vec2 scale(extent.x > 0 ? 65535 / extent.x : 0, extent.y > 0 ? 65535 / extent.y : 0);
    const float alpha = std::clamp(item.alpha, 0.0f, 1.0f);
    const float light = std::clamp(item.light, 0.0f, 1.0f);
    for (const Vertex& vertex : item.mesh->GetVertices()) {
        const glm::vec3& p = vertex.position;
        Color8 color = vertex.color;
        if (alpha < 1) color.a = Multiplied(color.a, alpha);
        if (light < 1)
            color = {Multiplied(color.r, light), Multiplied(color.g, light), Multiplied(color.b, light),
                     color.a};
        vertices.push_back(
            {glm::vec3(item.matrix[0] * p.x + item.matrix[1] * p.y + item.matrix[2] * p.z + item.matrix[3]),
             color,
             carriesEach ? glm::vec4(vertex.uv0.x, vertex.uv0.y, each[4], each[5]) : vertex.uv0,
             carriesEach ? glm::vec4(each[0], each[1], each[2], each[3]) : vertex.uv1,
             {static_cast<uint16_t>((p.x - low.x) * scale.x), static_cast<uint16_t>((p.y - low.y) * scale.y)},
             static_cast<uint16_t>(part.picture)});
    }
    // The meshes share one vertex buffer: after 100 vertices, the indices 0, 1, 2 become 100, 101,
    // 102.
    for (const uint32_t index : item.mesh->GetIndices()) indices.push_back(first + index);
}

}  // namespace engine
