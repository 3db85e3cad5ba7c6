#pragma once

#include <map>
#include <string>
#include <vector>

#include "presentation/pools/GameEntityResourceLoader.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// The objects that are pooled for every battle.
class PreloadResources : public engine::Asset {
public:
    static constexpr const char* Path = "PreloadEffects";

    void LoadResources(PoolSystem& pools, engine::KeptTextures& textures) const;

private:
    std::vector<engine::Ref<PoolEntity>> poolEntities;
    // How many objects a large battle uses at the same time, by name. The default is 1.
    std::map<std::string, int> crowds;

    ENGINE_CLASS(PreloadResources, (engine::Asset), (poolEntities, crowds))
};

}  // namespace presentation
