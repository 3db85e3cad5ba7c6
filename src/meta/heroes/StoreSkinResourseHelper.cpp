/*
 * Fits a hero's painting to a common size and manages the special effect attached to it. The link
 * fx decides who is responsible for the effect: ShowSpecialFXEffect creates it, OnDestroyed
 * destroys it, and during a skin change ReplaceSpecialFX hands it to another skin, after which the
 * former holder must clear its link. GetMaterial separately prepares materials for burning.
 */
#include "meta/heroes/StoreSkinResourseHelper.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(StoreSkinResourseHelper);

// Scales all paintings to the same height, and puts their lower edge, the hip, at the origin.
void StoreSkinResourseHelper::PlaceFigure() {
    constexpr float height = 8;
    const engine::Sprite* const sprite = figure->GetSprite();
    if (!sprite) return;
    // A sprite of 400 pixels at 100 per unit is 4 units high, so the scale is 8 * 100 / 400 = 2.
    // With its pivot at 0.5 it is then raised by 4.
    const float scale = height * sprite->pixelsPerUnit / sprite->rect.height;
    figure->GetTransform().SetLocalScale(glm::vec3(scale));
    figure->GetTransform().SetLocalPosition({0, sprite->pivot.y * height, 0});
}

void StoreSkinResourseHelper::PlaySyncAnimation(StoreSkinResourseHelper& other) {
    activeIdleComponent->PlaySyncAnimation(*other.activeIdleComponent);
}

void StoreSkinResourseHelper::ShowSpecialFXEffect(float alpha, bool animated) {
    // An effect that already runs is kept, so repeated calls don't stack copies.
    if (!specialFxEffect || fx) return;
    fx = &engine::Instantiate(specialFxEffect, socket ? socket.Get() : &GetTransform());
    if (FxHider* const hider = GetFxHider()) hider->Show(alpha, animated);
}

void StoreSkinResourseHelper::HideSpecialFXEntity() {
    // The hider is found through fx, so it has to be told before the link is dropped.
    if (FxHider* const hider = GetFxHider()) hider->Hide();
    fx = nullptr;
}

void StoreSkinResourseHelper::ReplaceSpecialFX(engine::SceneObject& effect) {
    fx = &effect;
    fx->SetParent(socket ? socket.Get() : &GetTransform(), !socket);
    if (socket) fx->GetTransform().SetLocalPosition(glm::vec3(0));
}

void StoreSkinResourseHelper::OnDestroyed() { engine::Destroy(fx.Get()); }

std::unique_ptr<engine::Material> StoreSkinResourseHelper::GetMaterial(std::string_view type, int32_t index,
                                                                       bool isIn, bool isDisable) {
    static const int keyAlpha = engine::GetNameId("_Alpha");
    engine::Resources& resources = engine::Engine::Get().resources;
    const std::string own =
        fmt::format("CharactersUpgradeEffects/Materials/{}_{}{}", type, index, isIn ? "In" : "Out");
    // For example, type "Knight" with index 2 and isIn looks for "Knight_2In". The copy lets
    // callers change shader and values without touching the loaded resource.
    auto material = std::make_unique<engine::Material>(
        *resources.Load<engine::Material>(resources.Has(own) ? own : "Effects/Dissolve"));
    // If the shader can't be loaded, the material keeps its own.
    if (isDisable && ShaderDisable()) {
        material->SetShader(*ShaderDisable());
        material->SetFloat(keyAlpha, ALPHA_DISABLE);
    }
    return material;
}

engine::Shader* StoreSkinResourseHelper::ShaderDisable() {
    return engine::Engine::Get().resources.Load<engine::Shader>(SHADER_DISABLE);
}

}  // namespace meta
