#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// The behaviour of a unit while no other action controls it.
class BehaviourTree {
public:
    explicit BehaviourTree(std::unique_ptr<BehaviourTreeNode> root) : root(std::move(root)) {}

    // Runs one step. Returns the status before finished nodes are reset to NODE_READY.
    BTStatus Process(const GameFrame& frame);
    void Save() { root->Save(); }
    void Restore() { root->Restore(); }
    void RestoreVisual() { root->RestoreVisual(); }
    void OnDamageReceive(const DamageBlock& damage) { root->OnDamageReceive(damage); }
    // Whether this is the tree made by StopHeroBehaviourTree().
    bool IsStoppedAi() const;

    // Only the state of the nodes is stored. Read() needs a tree built from the same configuration.
    void Write(IWriter& writer) const { root->Write(writer); }
    void Read(IReader& reader) { root->Read(reader); }

private:
    std::unique_ptr<BehaviourTreeNode> root;
};

}  // namespace battle
