#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <variant>

#include "battle/ai/tree/BehaviourTree.h"

namespace battle {

class EntityConfig;

// The one place where a unit gets its behaviour. The choice depends on its configuration alone, so that a
// restored unit gets the same one.
namespace AiFactory {

using Builder = std::unique_ptr<BehaviourTreeNode> (*)(GameFrame& frame, const EntityRef& entityRef);

// Which tree a number stands for. A text is the name of a tree that isn't written yet.
struct Choice {
    int32_t number;
    std::variant<Builder, std::string_view> tree;
};

// A unit whose number isn't listed does nothing, and so does one whose tree isn't written.
struct Tables {
    std::span<const Choice> heroes;  // by kind; every race has the trees of the first
    std::span<const Choice> mobs;    // by ai_type
};

// What a battle begins with. Tests give theirs other trees.
extern const Tables tables;

std::unique_ptr<BehaviourTree> CreateAi(GameFrame& frame, const EntityRef& entityRef,
                                        const EntityConfig& config);
std::unique_ptr<BehaviourTree> CreateHeroBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                       const EntityConfig& config);
std::unique_ptr<BehaviourTree> CreateMobBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                      const EntityConfig& config);

// The name of the tree that a unit should have and that isn't written yet, else nothing.
std::string_view FindMissingTree(const Tables& from, const EntityConfig& config);

}  // namespace AiFactory
}  // namespace battle
