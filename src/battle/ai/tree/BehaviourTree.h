#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// What a unit does when nothing else has taken it over.
class BehaviourTree {
public:
    explicit BehaviourTree(std::unique_ptr<BehaviourTreeNode> root) : root(std::move(root)) {}

    // One step. Gives the status before what has finished went back to waiting.
    BTStatus Process(const GameFrame& frame);
    void Save() { root->Save(); }
    void Restore() { root->Restore(); }
    void RestoreVisual() { root->RestoreVisual(); }
    void OnDamageReceive(const DamageBlock& damage) { root->OnDamageReceive(damage); }
    // Whether it is the tree that holds a hero still.
    bool IsStoppedAi() const;

    // The shape isn't stored: Read needs a tree built from the same configuration.
    void Write(IWriter& writer) const { root->Write(writer); }
    void Read(IReader& reader) { root->Read(reader); }

private:
    std::unique_ptr<BehaviourTreeNode> root;
};

}  // namespace battle
