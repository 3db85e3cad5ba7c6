/*
 * Tints the start area's square between blue and red and fades it out, by tweening two shader
 * properties of its own material. Red and Blue share two flags that record the colour last
 * requested.
 */
#include "battle_ui/arrangement/SquareZoneEntity.h"

#include "engine/core/Names.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(SquareZoneEntity);

namespace {

// Shader properties: how red the square is, and its opacity.
const int lerpKey = engine::GetNameId("_Lerp"), alphaKey = engine::GetNameId("_Alpha");
constexpr float fadeTime = 0.2f;

}  // namespace

void SquareZoneEntity::OnCreated() {
    SetPosition(TypePosition::None);
    if (!renderer) return;
    renderer->GetOwnMaterial().SetFloat(lerpKey, 0);
    renderer->GetOwnMaterial().SetFloat(alphaKey, 1);
}

void SquareZoneEntity::SetPosition(TypePosition type) {
    // Indexed by the value of TypePosition, so the order here must match that of the enum.
    constexpr glm::vec3 places[] = {{0, -0.599f, 0}, {0, 0.01f, 0}, {0, 0.01f, 40}};
    GetTransform().SetPosition(places[static_cast<size_t>(type)]);
}

void SquareZoneEntity::Red() {
    // Drag events repeat the same request many times. Without this check, each would restart the
    // fade.
    if (showing) return;
    showing = true;
    hiding = false;
    if (renderer) renderer->SetEnabled(true);
    // Stops the opposite fade, which would otherwise write to the same property.
    fadeAnimation.Kill();
    FadeTo(lerpKey, 1);
}

void SquareZoneEntity::Blue() {
    if (hiding) return;
    hiding = true;
    showing = false;
    fadeAnimation.Kill();
    FadeTo(lerpKey, 0);
}

void SquareZoneEntity::Hide() { FadeTo(alphaKey, 0); }

void SquareZoneEntity::FadeTo(int property, float value) {
    if (renderer) fadeAnimation = engine::TweenFloat(&renderer->GetOwnMaterial(), property, value, fadeTime);
}

}  // namespace battle_ui
