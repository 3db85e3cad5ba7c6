/*
 * Lets a behaviour tree run as an action: a step of the action processes the tree, and starting or
 * stopping the action restores or saves it.
 */
#include "battle/ai/actions/MobActionBehaviourReactive.h"

#include "battle/ai/AiFactory.h"
#include "battle/ai/heroes/StopHeroBehaviourTree.h"
#include "battle/world/GameFrame.h"

namespace battle {

MobActionBehaviourReactive::MobActionBehaviourReactive(const EntityRef& entityRef,
                                                       std::unique_ptr<BehaviourTree> tree, int32_t priority)
    : BaseAction(RegisteredType::MobActionBehaviourReactive, "Main", entityRef, priority, false, true),
      tree(std::move(tree)) {}

bool MobActionBehaviourReactive::Simulate(GameFrame& frame) {
    const BTStatus status = tree->Process(frame);
    // Success and failure both finish the action; a tree that is ready or running keeps it going.
    return status != BTStatus::NODE_RUNNING && status != BTStatus::NODE_READY;
}

void MobActionBehaviourReactive::State(base::Archive& ar) {
    BaseAction::State(ar);
    UnitState(ar);
}

void MobActionBehaviourReactive::WriteTree(IWriter& writer) const {
    writer.Write(tree->IsStoppedAi());
    tree->Write(writer);
}

void MobActionBehaviourReactive::ReadTree(GameFrame& frame, IReader& reader) {
    // The flag comes ahead of the tree's data, because the matching kind of tree must exist before
    // its state can be read into it.
    tree = reader.ReadBool() ? AI::StopHeroBehaviourTree(frame, entityRef)
                             : AiFactory::CreateAi(frame, entityRef, *frame.GetConfig(entityRef));
    tree->Read(reader);
}

}  // namespace battle
