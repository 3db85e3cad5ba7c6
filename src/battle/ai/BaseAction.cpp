/*
 * Tracks whether an action has started, and compares and archives the state that all actions
 * share.
 */
#include "battle/ai/BaseAction.h"

#include <optional>
#include <string>

namespace battle {

void BaseAction::OnStart(GameFrame& frame) {
    isStarted = true;
    OnStartRunning(frame);
}

void BaseAction::OnRemove(GameFrame& frame) {
    // The flag drops only afterwards, so the stop hook still sees a started action.
    OnStopRunning(frame);
    isStarted = false;
}

bool BaseAction::Equals(const BaseAction& other) const {
    return priority == other.priority && actionName == other.actionName && continuous == other.continuous &&
           exclusive == other.exclusive && instant == other.instant && isStarted == other.isStarted &&
           attachedRef == other.attachedRef;
}

void BaseAction::State(math::Archive& ar) {
    ar(priority);
    // Reading compares the name with the one this object already has and never assigns it.
    if (ar.Reading()) {
        ar.Require(ar.Reader().ReadString() == actionName, "An action has another kind's name");
    } else {
        ar.Writer().Write(std::string(actionName));
    }
    ar(continuous, exclusive, instant, isStarted, attachedRef);
}

}  // namespace battle
