#pragma once

#include <cstdint>
#include <string_view>

#include "base/serialization/Archive.h"
#include "battle/stepping/RegisteredType.h"
#include "battle/world/DamageBlock.h"

namespace battle {

class GameFrame;

// Something that a unit does. An action runs while it is on top of the unit's stack, until it has finished.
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

    // Runs one step. Returns true when the action has finished.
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

    // Compares the fields. A snapshot contains the running action twice, and this finds the pair.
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
    // Overrides call this first, then serialise their own fields and UnitState(), in the order of snapshots.
    void State(base::Archive& ar) override;
    void UnitState(base::Archive& ar);

    const RegisteredType type;
    const std::string_view actionName;
    const EntityRef entityRef;
    // Actions of higher priority run first.
    int32_t priority;
    // Whether a started action stays in the stack when another one is pushed.
    const bool continuous;
    // Whether pushing this action removes all others. Never set, but stored in snapshots.
    bool exclusive = false;
    // Whether the action is dropped if it can't run immediately.
    const bool instant;
    bool isStarted = false;
    EntityRef attachedRef;
};

}  // namespace battle
