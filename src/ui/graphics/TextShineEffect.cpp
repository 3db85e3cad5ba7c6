/*
 * Gives the text a private copy of its material that knows the text's place on the screen.
 * Switching the component on or off marks the text's material as changed, and ModifyMaterial then
 * supplies the copy or the unchanged original. The place is written again in each late update, so
 * it follows a moving text.
 */
#include "ui/graphics/TextShineEffect.h"

#include "engine/Engine.h"
#include "engine/core/Names.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

ENGINE_TYPE(TextShineEffect);

void TextShineEffect::OnCreated() { text = GetSceneObject().FindComponent<engine::Text>(); }

void TextShineEffect::MarkText() {
    if (text) text->MarkMaterial();
}

engine::Material* TextShineEffect::ModifyMaterial(engine::Material* material) {
    if (!IsEnabled()) return material;
    // The copy overwrites the rectangle and the keyword set earlier, so UpdateMaterial() has to
    // come after it.
    modifiedMaterial.CopyFrom(*material);
    UpdateMaterial();
    return &modifiedMaterial;
}

void TextShineEffect::UpdateMaterial() {
    // A line count of 0 would make the division below fail.
    if (!text || !text->GetCanvas() || text->GetLineCount() == 0) return;
    static const int textRect = engine::GetNameId("_TextRect"), underlay = engine::GetNameId("UNDERLAY_ON");
    const engine::Screen& screen = engine::Engine::Get().GetScreen();
    const engine::Rect place = RectTransformExtension::GetScreenRect(
        GetRect(), RectTransformExtension::FindCamera(GetSceneObject()));
    const glm::vec2 size(screen.width, screen.height);
    // Fractions of the screen: a text 270 high on a screen of 1080 has an extent.y of 0.25, and
    // with two lines the material gets 0.125.
    const glm::vec2 low = place.GetPosition() / size, extent = place.GetSize() / size;
    // The third component is the height of one line.
    const float lines = static_cast<float>(text->GetLineCount());
    modifiedMaterial.SetVector(textRect, {low, extent.y / lines, extent.x});
    modifiedMaterial.SetKeyword(underlay, true);
}

}  // namespace ui
