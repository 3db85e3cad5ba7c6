#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "battle/ai/tree/BehaviourTree.h"
#include "battle/characters/HeroUtils.h"

namespace battle {

enum class AiType : int32_t;
class EntityConfig;

// The one place where a unit gets its behaviour. The choice depends on its configuration alone, so that a
// restored unit gets the same one.
namespace AiFactory {

using Builder = std::unique_ptr<BehaviourTreeNode> (*)(GameFrame& frame, const EntityRef& entityRef);

template <class Kind>
struct Choice {
    Kind kind;
    Builder tree;
};
using HeroChoice = Choice<HeroEnum>;
using MobChoice = Choice<AiType>;

// A unit whose kind isn't listed does nothing.
struct Tables {
    std::span<const HeroChoice> heroes;  // every race has the trees of the first
    std::span<const MobChoice> mobs;
};

// What a battle begins with. Tests give theirs other trees.
extern const Tables tables;

std::unique_ptr<BehaviourTree> CreateAi(GameFrame& frame, const EntityRef& entityRef,
                                        const EntityConfig& config);
std::unique_ptr<BehaviourTree> CreateHeroBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                       const EntityConfig& config);
std::unique_ptr<BehaviourTree> CreateMobBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                      const EntityConfig& config);

}  // namespace AiFactory
}  // namespace battle
