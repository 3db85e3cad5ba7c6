/*
 * Converts triggers to and from JSON and passes the same fields to an archive. Each method of the
 * timed trigger calls the base method first and then handles its own delay, period and cycled.
 */
#include "battle/world/TriggerData.h"

#include "base/json/JsonExtensions.h"

namespace battle {
namespace {

// Enums are stored as their numbers. A missing key gives None, so the old value of the variable
// doesn't survive.
template <class E>
void Get(const base::JsonValue& data, std::string_view key, E& variable) {
    variable = static_cast<E>(base::GetInt(data, key, static_cast<int32_t>(E::None)));
}

}  // namespace

void TriggerData::Serialize(base::JsonWriter& writer) const {
    base::WriteProperty(writer, "id", id);
    base::WriteProperty(writer, "trigger_type", static_cast<int32_t>(triggerType));
    base::WriteProperty(writer, "trigger_handle_event", static_cast<int32_t>(triggerHandleEvent));
    base::WriteProperty(writer, "trigger_action_type", static_cast<int32_t>(triggerActionType));
    // An empty list leaves out the key altogether.
    if (groups.Count() == 0) return;
    base::WriteArray(writer, "groups", [&] {
        for (const std::string& group : groups)
            base::WriteObject(writer, [&] { base::WriteProperty(writer, "name", group); });
    });
}

void TriggerData::DeserializeLocal(const base::JsonValue& data) {
    base::GetString(data, "id", id);
    Get(data, "trigger_type", triggerType);
    Get(data, "trigger_handle_event", triggerHandleEvent);
    Get(data, "trigger_action_type", triggerActionType);
    // The callback below only appends, so without this a second load into the same object would
    // keep the groups of the first.
    groups = {};
    base::GetArray(data, "groups",
                   [&](base::JsonValue group) { groups.Add(std::string(group["name"].AsString())); });
}

// The order of the fields is the order in the archive, so changing it changes the stored form.
void TriggerData::State(base::Archive& ar) {
    ar(id, triggerType, triggerHandleEvent, triggerActionType, groups);
}

std::shared_ptr<TimeTriggerData> TimeTriggerData::Deserialize(const base::JsonValue& data) {
    auto trigger = std::make_shared<TimeTriggerData>();
    trigger->DeserializeLocal(data);
    return trigger;
}

void TimeTriggerData::Serialize(base::JsonWriter& writer) const {
    TriggerData::Serialize(writer);
    base::WriteProperty(writer, "delay", delay);
    base::WriteProperty(writer, "period", period);
    base::WriteProperty(writer, "cycled", cycled);
}

void TimeTriggerData::DeserializeLocal(const base::JsonValue& data) {
    TriggerData::DeserializeLocal(data);
    base::GetInt(data, "delay", delay);
    base::GetInt(data, "period", period);
    base::GetBool(data, "cycled", cycled);
}

void TimeTriggerData::State(base::Archive& ar) {
    // The base fields come first in the archive, followed by those of the timer.
    TriggerData::State(ar);
    ar(delay, period, cycled);
}

}  // namespace battle
