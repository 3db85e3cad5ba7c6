/*
 * Stores a unit's actions in a snapshot and makes them again. WriteAction puts the number of the
 * kind first, since ReadAction needs it to choose the class before the fields can be read. A
 * behaviour action has its tree appended after the fields, through WriteTree and ReadTree, and
 * both sides must keep this order.
 */
#include "battle/ai/actions/ActionFactory.h"

#include "battle/ai/actions/MobActionBehaviourReactive.h"
#include "battle/ai/actions/MobActionFreeze.h"
#include "battle/ai/actions/MobActionKnockBack.h"
#include "battle/ai/actions/MobActionStun.h"
#include "battle/ai/death/DeathAction.h"
#include "battle/ai/death/DeathColdDamageEffectAction.h"
#include "battle/ai/death/DeathFireDamageEffectAction.h"
#include "battle/ai/death/DeathFreezingDamageEffectAction.h"
#include "battle/ai/death/FrostDeathAction.h"
#include "battle/ai/death/SpawnDamagePuddleDeath.h"
#include "battle/ai/death/SuicideDeathAction.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// Makes an action of the right class for ReadAction to fill. A class without a case here can be
// written by WriteAction but not read back, so a new kind needs a case too.
std::shared_ptr<BaseAction> MakeEmptyAction(GameFrame& frame, const EntityRef& unit, RegisteredType type) {
    switch (type) {
        case RegisteredType::MobActionBehaviourReactive:
            // The tree is null until ReadTree builds it, so this action can't be simulated before
            // then.
            return frame.MakeAction<MobActionBehaviourReactive>(unit, nullptr, 0);
        case RegisteredType::MobActionFreeze:
            return frame.MakeAction<MobActionFreeze>(unit, EntityRef());
        case RegisteredType::MobActionStun:
            return frame.MakeAction<MobActionStun>(unit, EntityRef(), 0);
        case RegisteredType::MobActionKnockBack:
            return frame.MakeAction<MobActionKnockBack>(unit, FPVector3(), 0, FP());
        case RegisteredType::DeathAction:
            return frame.MakeAction<DeathAction>(unit);
        case RegisteredType::FrostDeathAction:
            return frame.MakeAction<FrostDeathAction>(unit);
        case RegisteredType::SpawnDamagePuddleDeath:
            return frame.MakeAction<SpawnDamagePuddleDeath>(unit);
        case RegisteredType::SuicideDeathAction:
            return frame.MakeAction<SuicideDeathAction>(unit);
        case RegisteredType::DeathColdDamageEffectAction:
            return frame.MakeAction<DeathColdDamageEffectAction>(unit);
        case RegisteredType::DeathFireDamageEffectAction:
            return frame.MakeAction<DeathFireDamageEffectAction>(unit);
        case RegisteredType::DeathFreezingDamageEffectAction:
            return frame.MakeAction<DeathFreezingDamageEffectAction>(unit);
        default:
            throw base::StreamError("An action of an unknown kind");
    }
}

}  // namespace

void WriteAction(const BaseAction& action, IWriter& writer) {
    writer.Write(static_cast<uint16_t>(action.Type()));
    action.Write(writer);
    if (action.Type() == RegisteredType::MobActionBehaviourReactive)
        static_cast<const MobActionBehaviourReactive&>(action).WriteTree(writer);
}

std::shared_ptr<BaseAction> ReadAction(GameFrame& frame, const EntityRef& unit, IReader& reader) {
    // The braces accept a number for which the enum has no name. Such a number falls to the
    // default case of MakeEmptyAction, which throws.
    const RegisteredType type{reader.ReadUShort()};
    auto action = MakeEmptyAction(frame, unit, type);
    action->Read(reader);
    // The tree comes after the fields because ReadTree looks up the config through entityRef.
    if (type == RegisteredType::MobActionBehaviourReactive)
        static_cast<MobActionBehaviourReactive&>(*action).ReadTree(frame, reader);
    return action;
}

}  // namespace battle
