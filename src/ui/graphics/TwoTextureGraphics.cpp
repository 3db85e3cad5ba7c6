/*
 * Draws panels with two textures, each with its own texture coordinates. The base class stores the
 * textures and puts them into the material, while the two derived classes build the mesh. Both
 * divide the panel by four lines per axis into nine cells, with edge cells delta wide, and measure
 * tiles by the panel's width.
 */
#include "ui/graphics/TwoTextureGraphics.h"

#include <algorithm>
#include <array>

#include "engine/core/Names.h"
#include "engine/graphics/ImageMesh.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(TwoTextureGraphic);
ENGINE_TYPE(Background2Tex);
ENGINE_TYPE(RawImageTiledWithShadow);

namespace {

// Returns both edges, and between them the lines at the distance "inside" from each.
std::array<float, 4> FindTileLines(float start, float size, float inside) {
    return {start, start + inside, start + size - inside, start + size};
}

bool IsInner(size_t line) { return line == 1 || line == 2; }

}  // namespace

void TwoTextureGraphic::Set(engine::Ref<engine::Texture>& place, engine::Texture* value) {
    // Setting the same texture again causes no rebuilding.
    if (place == value) return;
    place = value;
    // The vertices can depend on the texture too: RawImageTiledWithShadow computes coordinates
    // from its width.
    MarkVertices();
    MarkMaterial();
}

engine::Texture* TwoTextureGraphic::GetMainTexture() const {
    // The order is the own texture, then the material's, then the default of the base class.
    if (texture) return texture.Get();
    engine::Texture* other = GetMaterial() ? GetMaterial()->GetMainTexture() : nullptr;
    return other ? other : Graphic::GetMainTexture();
}

void TwoTextureGraphic::UpdateMaterial() {
    static const int secondTex = engine::GetNameId("_SecondTex");
    engine::Material* material = GetMaterial();
    if (!material) return Graphic::UpdateMaterial();
    material->SetMainTexture(texture.Get());
    material->SetTexture(secondTex, texture2.Get());
    GetRenderer().slots = {{material, GetMainTexture()}};
}

void Background2Tex::FillMesh(engine::Mesh& mesh) {
    // The triangles below use indices that count from 0, so the mesh must be empty.
    mesh.Clear();
    const engine::Rect rect = GetPixelAdjustedRect();
    // An empty panel would lead to divisions by zero below.
    if (rect.width <= 0 || rect.height <= 0) return;
    // Keeps the four lines in order. With a width of 12, a delta of 10 becomes 6, both inner lines
    // meet, and the middle has no width.
    delta = std::min({delta, rect.width / 2, rect.height / 2});
    const auto x = FindTileLines(rect.x, rect.width, delta), y = FindTileLines(rect.y, rect.height, delta);
    const engine::Color8 inside = engine::ToColor8(insideColor * GetColor());
    const engine::Color8 outside = engine::ToColor8(outsideColor * GetColor());
    const float shorter = std::min(rect.width, rect.height);
    for (size_t column = 0; column < 4; ++column) {
        for (size_t row = 0; row < 4; ++row) {
            const glm::vec2 place(x[column], y[row]);
            // Both axes are divided by the width, so tiles stay square. On a panel of 200 by 100
            // with 5 repeats, the coordinates reach 5 across and 2.5 up.
            const glm::vec2 tile = (place - rect.GetPosition()) * (horizontalRepeat / rect.width);
            // The shorter side spans 0 to 1 and the longer one goes beyond, which keeps the
            // proportions. On 200 by 100, x runs from -0.5 to 1.5.
            const glm::vec2 whole = (place - rect.GetCenter()) / shorter + 0.5f;
            mesh.AddVertex({.position = {place, 0},
                            .color = IsInner(column) && IsInner(row) ? inside : outside,
                            .uv0 = {tile, 0, 0},
                            .uv1 = {whole, 0, 0}});
        }
    }
    for (int column = 0; column < 3; ++column) {
        for (int row = 0; row < 3; ++row) {
            // Vertices were added column by column, four in each, so the next index is one row up
            // and four further is one column to the right. Column 1, row 2 uses 6, 7, 10 and 11.
            const int low = column * 4 + row, top = low + 1, right = low + 4, high = low + 5;
            // The corner cells are divided so that the color changes evenly towards the outside.
            if (column == row) {
                // In each corner cell the diagonal avoids the one vertex with the inside color, so
                // one of the two triangles is entirely in the outside color. For the lower left
                // and upper right corners it runs from top left to bottom right, for the others
                // the opposite way.
                mesh.AddTriangle(low, top, right);
                mesh.AddTriangle(top, high, right);
            } else {
                mesh.AddTriangle(low, top, high);
                mesh.AddTriangle(low, high, right);
            }
        }
    }
}

void RawImageTiledWithShadow::FillMesh(engine::Mesh& mesh) {
    mesh.Clear();
    const engine::Rect rect = GetPixelAdjustedRect();
    if (rect.width <= 0 || rect.height <= 0) return;
    delta = std::min({delta, rect.width / 2, rect.height / 2});
    const auto x = FindTileLines(rect.x, rect.width, delta), y = FindTileLines(rect.y, rect.height, delta);
    // The texture's last column and row are the inner end of the shadow.
    const float last = 1 - 1 / static_cast<float>(GetMainTexture()->GetWidth());
    // Start and end of the shadow's coordinates for the three cells of an axis; the last one is
    // mirrored. For a texture 32 wide, last is 0.96875. Rows use the same values, so the texture's
    // height plays no part.
    const std::array<glm::vec2, 3> spans{{{0, last}, {last, 1}, {last, 0}}};
    // Cells that meet at a line get the same value there, so the pattern runs on across all nine.
    const auto tile = [&](size_t column, size_t row) {
        return (glm::vec2(x[column], y[row]) - rect.GetPosition()) * (horizontalRepeat / rect.width);
    };
    for (size_t column = 0; column < 3; ++column) {
        for (size_t row = 0; row < 3; ++row) {
            const bool isMiddle = column == 1 && row == 1;
            // All corners of the middle cell get the same point, the texture's inner end, so the
            // shadow is constant there.
            const glm::vec2 low = isMiddle ? glm::vec2(1) : glm::vec2(spans[column].x, spans[row].x);
            const glm::vec2 high = isMiddle ? glm::vec2(1) : glm::vec2(spans[column].y, spans[row].y);
            engine::AddQuad(mesh, {x[column], y[row]}, {x[column + 1], y[row + 1]},
                            engine::ToColor8(GetColor()), low, high, tile(column, row),
                            tile(column + 1, row + 1));
        }
    }
}

}  // namespace ui
