/*
 * Runs a unit's behaviour tree as an action and stores it in a snapshot. Simulate processes the
 * tree once per call. State covers the plain fields, while WriteTree and ReadTree carry the tree
 * separately, because the nodes have to be built before their state can be read.
 */
#include "battle/ai/MobActionBehaviourReactive.h"

#include "battle/ai/AiFactory.h"
#include "battle/ai/BasicLeaves.h"
#include "battle/ai/BehaviourTreeRequestSelector.h"
#include "battle/world/GameFrame.h"

namespace battle {

MobActionBehaviourReactive::MobActionBehaviourReactive()
    : BaseAction(ActionType::MobActionBehaviourReactive, "Main", 0, false, true) {}

MobActionBehaviourReactive::MobActionBehaviourReactive(const EntityRef& entityRef,
                                                       std::unique_ptr<BehaviourTree> tree, int32_t priority)
    : MobActionBehaviourReactive() {
    this->entityRef = entityRef;
    this->tree = std::move(tree);
    this->priority = priority;
}

bool MobActionBehaviourReactive::Simulate(GameFrame& frame) {
    const BTStatus status = tree->Process(frame);
    // True once the tree is neither running nor ready, that is, when it has finished.
    return status != BTStatus::NODE_RUNNING && status != BTStatus::NODE_READY;
}

void MobActionBehaviourReactive::State(math::Archive& ar) {
    BaseAction::State(ar);
    ar(entityRef);
}

void MobActionBehaviourReactive::WriteTree(IWriter& writer) const {
    writer.Write(tree->IsStoppedAi());
    tree->Write(writer);
}

void MobActionBehaviourReactive::ReadTree(GameFrame& frame, IReader& reader) {
    // entityRef must already be set, because the config and the new tree depend on it.
    const auto config = frame.GetConfig(entityRef);
    if (!config) throw math::StreamError("A behaviour belongs to no unit");
    // The flag picks the same shape of tree as the one written; with another shape, Read would
    // fill the wrong nodes.
    tree = reader.ReadBool() ? AiFactory::CreateStoppedAi(frame, entityRef)
                             : AiFactory::CreateAi(frame, entityRef, *config);
    tree->Read(reader);
}

}  // namespace battle
