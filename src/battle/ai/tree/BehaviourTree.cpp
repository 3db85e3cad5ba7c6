/*
 * Runs a behaviour tree for one step: hands the step number to the nodes, visits the root, then
 * lets Process() reset what has finished.
 */
#include "battle/ai/tree/BehaviourTree.h"

#include <algorithm>

#include "battle/ai/heroes/HeroMoveLeaves.h"
#include "battle/world/GameFrame.h"

namespace battle {

BTStatus BehaviourTree::Process(const GameFrame& frame) {
    root->SetCurrentFrame(frame.FrameCount);
    // A sleeping root is neither visited nor reset.
    if (root->IsSleeping()) return root->Status();
    root->Visit();
    const BTStatus status = root->Status();
    root->Process();
    return status;
}

bool BehaviourTree::IsStoppedAi() const {
    return std::ranges::any_of(root->GetNodes(), [](const auto& child) {
        return dynamic_cast<const AI_StopHeroLoop*>(child.get()) != nullptr;
    });
}

}  // namespace battle
