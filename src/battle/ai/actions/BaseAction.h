#pragma once

#include <cstdint>
#include <string_view>

#include "base/serialization/Archive.h"
#include "battle/stepping/RegisteredType.h"
#include "battle/world/DamageBlock.h"

namespace battle {

class GameFrame;

// Something that a unit does until it has finished or another action covers it.
class BaseAction : public base::SerializableState {
public:
    BaseAction(RegisteredType type, std::string_view actionName, const EntityRef& entityRef, int32_t priority,
               bool continuous, bool instant)
        : type(type),
          actionName(actionName),
          entityRef(entityRef),
          priority(priority),
          continuous(continuous),
          instant(instant) {}
    BaseAction(const BaseAction&) = delete;
    BaseAction& operator=(const BaseAction&) = delete;

    // One step. True when the action has finished.
    virtual bool Simulate(GameFrame&) { return false; }
    virtual void OnComplete(GameFrame& frame) { OnStopRunning(frame); }
    virtual void OnStartRunning(GameFrame&) {}
    virtual void OnStopRunning(GameFrame&) {}
    virtual void OnDamageReceive(const DamageBlock&) {}
    virtual void RestoreVisual() {}

    void OnStart(GameFrame& frame);
    void OnSuspend(GameFrame& frame) { OnStopRunning(frame); }
    void OnResume(GameFrame& frame) { OnStartRunning(frame); }
    void OnRemove(GameFrame& frame);

    // By value: tells whether two records of a snapshot stand for one action.
    bool Equals(const BaseAction& other) const;

    RegisteredType Type() const { return type; }
    std::string_view Name() const { return actionName; }
    int32_t GetPriority() const { return priority; }
    bool IsContinuous() const { return continuous; }
    bool IsExclusive() const { return exclusive; }
    bool IsInstant() const { return instant; }
    bool IsStarted() const { return isStarted; }
    // The effect that owns the action, if any.
    const EntityRef& AttachedRef() const { return attachedRef; }

protected:
    // A subclass first calls this, then adds its own fields, with the unit at its place among them.
    void State(base::Archive& ar) override;
    void UnitState(base::Archive& ar);

    const RegisteredType type;
    const std::string_view actionName;
    const EntityRef entityRef;
    // Higher ones cover lower ones.
    int32_t priority;
    // Stays below when another action is pushed after it has started.
    const bool continuous;
    // Empties the machine when it is pushed on top. No action does.
    bool exclusive = false;
    // Is dropped when it can't run at once.
    const bool instant;
    bool isStarted = false;
    EntityRef attachedRef;
};

}  // namespace battle
