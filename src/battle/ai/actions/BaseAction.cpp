/*
 * Holds what actions have in common: the started flag around their start and stop hooks, a
 * comparison, and the state kept in a snapshot.
 */
#include "battle/ai/actions/BaseAction.h"

namespace battle {

void BaseAction::OnStart(GameFrame& frame) {
    isStarted = true;
    OnStartRunning(frame);
}

void BaseAction::OnRemove(GameFrame& frame) {
    // The flag is cleared after this hook, and in OnStart it is set before the other, so both
    // hooks see a started action.
    OnStopRunning(frame);
    isStarted = false;
}

bool BaseAction::Equals(const BaseAction& other) const {
    return priority == other.priority && actionName == other.actionName && continuous == other.continuous &&
           exclusive == other.exclusive && instant == other.instant && isStarted == other.isStarted &&
           attachedRef == other.attachedRef;
}

void BaseAction::State(base::Archive& ar) {
    ar(priority);
    if (ar.Reading()) {
        ar.Require(ar.Reader().ReadString() == actionName, "An action has another kind's name");
    } else {
        ar.Writer().Write(actionName);
    }
    // Reading goes into copies, so the flags of this kind aren't overwritten and can be compared
    // with the stored ones.
    bool stays = continuous;
    bool dropped = instant;
    ar(stays, exclusive, dropped, isStarted, attachedRef);
    ar.Require(priority >= 0 && stays == continuous && dropped == instant,
               "An action has the priority or flags of another kind");
}

void BaseAction::UnitState(base::Archive& ar) {
    // A copy again, so a foreign owner is noticed and doesn't replace entityRef.
    EntityRef owner = entityRef;
    ar(owner);
    ar.Require(owner == entityRef, "An action belongs to another unit");
}

}  // namespace battle
