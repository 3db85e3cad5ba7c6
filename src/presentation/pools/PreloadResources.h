#pragma once

#include <map>
#include <string>
#include <vector>

#include "presentation/pools/GameEntityResourceLoader.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// What every battle has ready in its pools.
class PreloadResources : public engine::Asset {
public:
    static constexpr const char* Path = "PreloadEffects";

    void LoadResources(PoolSystem& pools, engine::KeptTextures& textures) const;

private:
    std::vector<engine::Ref<PoolEntity>> poolEntities;
    // By name: how many are out at once in a large battle. Of the others there is one.
    std::map<std::string, int> crowds;

    ENGINE_CLASS(PreloadResources, (engine::Asset), (poolEntities, crowds))
};

}  // namespace presentation
