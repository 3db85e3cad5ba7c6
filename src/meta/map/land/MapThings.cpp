#include "meta/map/land/MapThings.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(MapThings);

namespace {

// A picture of size 1 is so many times as large as its own measure.
constexpr float scale = 0.18f;

struct Placed {
    const engine::Sprite* picture;
    bool isFlat;
    glm::vec2 place;
    float size;
};

void AddPicture(engine::Mesh& mesh, const engine::Sprite& picture, const glm::vec2& foot,
                const glm::vec2& size, engine::Color8 color) {
    const glm::vec4 uv = picture.GetOuterUv();
    const glm::vec2 pixel = size * scale / picture.pixelsPerUnit;
    // What packing has cut away belongs to the picture, too.
    const glm::vec2 low = foot + (glm::vec2(picture.margin) - picture.pivot * picture.rect.GetSize()) * pixel;
    const glm::vec2 high = low + picture.textureRect.GetSize() * pixel;
    const int first = mesh.GetVertexCount();
    mesh.AddVertex({low, 0}, color, {uv.x, uv.y});
    mesh.AddVertex({low.x, high.y, 0}, color, {uv.x, uv.w});
    mesh.AddVertex({high, 0}, color, {uv.z, uv.w});
    mesh.AddVertex({high.x, low.y, 0}, color, {uv.z, uv.y});
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first, first + 2, first + 3);
}

}  // namespace

void MapThings::Build() {
    std::vector<Placed> all;
    for (const MapThing& thing : things)
        for (size_t i = 0; i + 2 < thing.places.size(); i += 3)
            all.push_back({thing.picture.Get(),
                           thing.isFlat,
                           {thing.places[i], thing.places[i + 1]},
                           thing.places[i + 2]});
    std::ranges::stable_sort(all, [](const Placed& a, const Placed& b) {
        return a.isFlat != b.isFlat ? a.isFlat : a.place.y > b.place.y;
    });
    const engine::Color8 dark = engine::ToColor8({0, 0, 0, 0.4f});
    for (const Placed& one : all) {
        if (!shade || one.isFlat) continue;
        const float wide = one.size * one.picture->textureRect.width / one.picture->pixelsPerUnit *
                           shade->pixelsPerUnit / shade->rect.width;
        AddPicture(GetMesh(*shade), *shade, one.place, {1.25f * wide, 0.7f * wide}, dark);
    }
    for (const Placed& one : all) {
        const float light = 1 - 0.25f * glm::smoothstep(0.3f, 0.6f, std::abs(one.place.x));
        AddPicture(GetMesh(*one.picture), *one.picture, one.place, glm::vec2(one.size),
                   engine::ToColor8(color * engine::Color(light, light, light, 1)));
    }
}

}  // namespace meta
