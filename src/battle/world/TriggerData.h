#pragma once

#include <cstdint>
#include <string>

#include "base/serialization/Archive.h"
#include "battle/Math.h"

namespace base {
class JsonValue;
class JsonWriter;
}  // namespace base

namespace battle {

enum class TriggerType : int32_t { None = -1, Time = 0 };

// The events of a unit that start a trigger.
enum class TriggerHandleEvent : int32_t { None = -1, OnLandingEvent = 0, OnSeeEnemyEvent = 1 };

// The action of a trigger when it fires.
enum class TriggerActionType : int32_t { None = -1, SpawnByGame = 0, SpawnByEntity = 1 };

// A trigger of a unit: an event, and the action that it starts.
class TriggerData : public base::SerializableState {
public:
    // The groups of enemies that the trigger spawns: one group each time, in turn.
    FastList<std::string> groups;
    std::string id;
    TriggerType triggerType = TriggerType::None;
    TriggerHandleEvent triggerHandleEvent = TriggerHandleEvent::None;
    TriggerActionType triggerActionType = TriggerActionType::None;

    // Writes only the members. The caller opens and closes the JSON object.
    virtual void Serialize(base::JsonWriter& writer) const;
    virtual void DeserializeLocal(const base::JsonValue& data);

protected:
    void State(base::Archive& ar) override;
};

// A trigger that fires some time after it was started, once or periodically.
class TimeTriggerData : public TriggerData {
public:
    // In steps.
    int32_t delay = 0;
    int32_t period = 0;
    bool cycled = false;

    static std::shared_ptr<TimeTriggerData> Deserialize(const base::JsonValue& data);

    void Serialize(base::JsonWriter& writer) const override;
    void DeserializeLocal(const base::JsonValue& data) override;

protected:
    void State(base::Archive& ar) override;
};

}  // namespace battle
