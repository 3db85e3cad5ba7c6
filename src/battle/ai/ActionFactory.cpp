/*
 * Saves and restores actions of different classes: the type number written first tells ReadAction
 * which empty object to make before its record is read.
 */
#include "battle/ai/ActionFactory.h"

#include "battle/ai/MobActionBehaviourReactive.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

std::shared_ptr<BaseAction> MakeEmptyAction(GameFrame& frame, ActionType type) {
    switch (type) {
        case ActionType::MobActionBehaviourReactive:
            return frame.MakeAction<MobActionBehaviourReactive>();
        default:
            throw math::StreamError("An action of an unknown kind");
    }
}

}  // namespace

void WriteAction(const BaseAction& action, IWriter& writer) {
    writer.Write(static_cast<uint16_t>(action.Type()));
    action.Write(writer);
    // The tree isn't part of the record that Write produces, so it follows separately.
    if (action.Type() == ActionType::MobActionBehaviourReactive) {
        static_cast<const MobActionBehaviourReactive&>(action).WriteTree(writer);
    }
}

std::shared_ptr<BaseAction> ReadAction(GameFrame& frame, IReader& reader) {
    const ActionType type{reader.ReadUShort()};
    auto action = MakeEmptyAction(frame, type);
    action->Read(reader);
    if (type == ActionType::MobActionBehaviourReactive) {
        // Mirrors the order of WriteAction; a tree read any earlier would take the record's bytes
        // for its own.
        static_cast<MobActionBehaviourReactive&>(*action).ReadTree(frame, reader);
    }
    return action;
}

}  // namespace battle
