/*
 * Readies a body and the objects it lists for a battle, so that their textures are kept and
 * prepared and the listed ones have pools. Everything passes through LoadMaterial(), which gathers
 * textures from the renderers of an object.
 */
#include "presentation/pools/GameEntityResourceLoader.h"

#include "engine/Engine.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/scene/WorldRenderer.h"
#include "engine/types/DefineType.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(GameEntityResourceLoader);

namespace {

constexpr size_t copies = 3;

}  // namespace

void GameEntityResourceLoader::LoadResources(PoolSystem& pools, engine::KeptTextures& textures,
                                             const engine::SceneObject* body) const {
    if (body) LoadMaterial(*body, textures);
    for (const auto& resource : resources) {
        if (!resource) continue;
        // Textures are read from the template itself, before any copy exists. A listed object
        // without a PoolEntity still gets this step, because Register() ignores null.
        LoadMaterial(*resource, textures);
        pools.Register(resource->FindComponent<PoolEntity>(), copies);
    }
}

void GameEntityResourceLoader::LoadMaterial(const engine::SceneObject& object,
                                            engine::KeptTextures& textures) {
    engine::GraphicsDevice* const device = engine::Engine::Get().renderer.GetDevice();
    const auto load = [&](const engine::Texture* texture) {
        // Add() comes before the test of the device, so textures are kept even when there is none
        // to prepare them.
        if (texture && textures.Add(*texture) && device) device->Prepare(*texture);
    };
    for (const auto* renderer :
         object.FindComponentsBelow<engine::WorldRenderer>(engine::Look::InactiveToo)) {
        for (const engine::Texture* texture : renderer->GetTextures()) load(texture);
        for (int slot = 0; slot < renderer->GetMaterialCount(); slot++)
            if (const engine::Material* material = renderer->GetMaterial(slot))
                load(material->GetMainTexture());
    }
}

}  // namespace presentation
