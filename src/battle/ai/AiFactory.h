#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "battle/ai/tree/BehaviourTree.h"
#include "battle/characters/HeroUtils.h"

namespace battle {

enum class AiType : int32_t;
class EntityConfig;

// Chooses the behaviour tree of each unit. The choice depends only on the unit's configuration, so that a
// restored unit gets the same tree.
namespace AiFactory {

using Builder = std::unique_ptr<BehaviourTreeNode> (*)(GameFrame& frame, const EntityRef& entityRef);

template <class Kind>
struct Choice {
    Kind kind;
    Builder tree;
};
using HeroChoice = Choice<HeroEnum>;
using MobChoice = Choice<AiType>;

// The tree builder of each kind of unit. A unit whose kind is missing does nothing.
struct Tables {
    std::span<const HeroChoice> heroes;  // of the first race; the other races share its trees
    std::span<const MobChoice> mobs;
};

// The default tables of a battle. Tests put their own into GameFrame::AiTables.
extern const Tables tables;

std::unique_ptr<BehaviourTree> CreateAi(GameFrame& frame, const EntityRef& entityRef,
                                        const EntityConfig& config);
std::unique_ptr<BehaviourTree> CreateHeroBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                       const EntityConfig& config);
std::unique_ptr<BehaviourTree> CreateMobBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                      const EntityConfig& config);

}  // namespace AiFactory
}  // namespace battle
