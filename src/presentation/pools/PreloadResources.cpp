/*
 * Pools the listed templates that have no pool yet and prepares their textures, while null entries
 * are logged and skipped.
 */
#include "presentation/pools/PreloadResources.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/types/DefineType.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(PreloadResources);

void PreloadResources::LoadResources(PoolSystem& pools, engine::KeptTextures& textures) const {
    for (const auto& entity : poolEntities) {
        if (!entity) {
            engine::LogError(fmt::format("{} has null ref", GetName()));
        } else if (!pools.Contains(entity->GetPoolName())) {
            // A name without an entry gets one object. Entries of 0 or -3 are raised to 1 before
            // the cast, which would turn a negative number into a huge size.
            const auto crowd = crowds.find(entity->GetPoolName());
            pools.Register(entity.Get(),
                           crowd == crowds.end() ? 1 : static_cast<size_t>(std::max(crowd->second, 1)));
            GameEntityResourceLoader::LoadMaterial(entity->GetSceneObject(), textures);
        }
    }
}

}  // namespace presentation
