/*
 * Places the copies of all pictures on the land, with shadows under the standing ones. Build
 * flattens the lists into single copies, sorts them from back to front, and then adds the shadows
 * before the pictures. Since later pictures cover earlier ones, this order decides what is seen.
 */
#include "meta/map/land/MapThings.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(MapThings);

namespace {

// The scale of a picture of size 1.
constexpr float scale = 0.18f;

struct Placed {
    const MapThing* kind;
    glm::vec2 place;
    float size;
};

// Adds one picture with its pivot at the foot. With a fade, a third row of vertices splits it into
// two quads, and the lower one goes from transparent to the full opacity.
void AddPicture(engine::Mesh& mesh, const engine::Sprite& picture, const glm::vec2& foot,
                const glm::vec2& size, engine::Color8 color, float fade = 0) {
    const glm::vec4 uv = picture.GetOuterUv();
    const glm::vec2 pixel = size * scale / picture.pixelsPerUnit;
    // Packing has cut off the transparent margin, so restore it.
    const glm::vec2 low = foot + (glm::vec2(picture.margin) - picture.pivot * picture.rect.GetSize()) * pixel;
    const glm::vec2 high = low + picture.textureRect.GetSize() * pixel;
    const int first = mesh.GetVertexCount();
    const auto addRow = [&](float share, uint8_t opacity) {
        const float y = glm::mix(low.y, high.y, share), v = glm::mix(uv.y, uv.w, share);
        const engine::Color8 seen{color.r, color.g, color.b, opacity};
        mesh.AddVertex({low.x, y, 0}, seen, {uv.x, v});
        mesh.AddVertex({high.x, y, 0}, seen, {uv.z, v});
    };
    addRow(0, fade > 0 ? 0 : color.a);
    if (fade > 0) addRow(fade, color.a);
    addRow(1, color.a);
    // Each step joins a row of two vertices to the next row, so two rows give one quad and three
    // give two.
    for (int row = first; row + 3 < mesh.GetVertexCount(); row += 2) {
        mesh.AddTriangle(row, row + 2, row + 3);
        mesh.AddTriangle(row, row + 3, row + 1);
    }
}

}  // namespace

void MapThings::Build() {
    std::vector<Placed> all;
    for (const MapThing& thing : things)
        for (size_t i = 0; i + 2 < thing.places.size(); i += 3)
            all.push_back({&thing, {thing.places[i], thing.places[i + 1]}, thing.places[i + 2]});
    // Flat pictures come first, so that standing ones cover them. Within each group a higher y is
    // farther away and is drawn earlier.
    std::ranges::stable_sort(all, [](const Placed& a, const Placed& b) {
        return a.kind->isFlat != b.kind->isFlat ? a.kind->isFlat : a.place.y > b.place.y;
    });
    const engine::Color8 dark = engine::ToColor8({0, 0, 0, 0.4f});
    for (const auto& [kind, place, size] : all) {
        if (!shade || kind->isFlat) continue;
        // Cancels the shadow picture's own size, so that the shadow follows the width of the
        // object: 1.25 times as wide, whatever the resolution of either picture.
        const float wide = size * kind->picture->textureRect.width / kind->picture->pixelsPerUnit *
                           shade->pixelsPerUnit / shade->rect.width;
        AddPicture(GetMesh(*shade), *shade, place, {1.25f * wide, 0.7f * wide}, dark);
    }
    for (const auto& [kind, place, size] : all) {
        // Darken objects at the sides like the ground, but not clouds, which have no shade.
        const float light = shade ? 1 - 0.25f * glm::smoothstep(0.3f, 0.6f, std::abs(place.x)) : 1;
        AddPicture(GetMesh(*kind->picture), *kind->picture, place, glm::vec2(size),
                   engine::ToColor8(color * engine::Color(light, light, light, 1)), kind->fade);
    }
}

}  // namespace meta
