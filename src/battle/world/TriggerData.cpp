#include "battle/world/TriggerData.h"

#include "math/json/JsonExtensions.h"

namespace battle {
namespace {

template <class E>
void Get(const math::JsonValue& data, std::string_view key, E& variable) {
    variable = static_cast<E>(math::GetInt(data, key, static_cast<int32_t>(E::None)));
}

}  // namespace

void TriggerData::Serialize(math::JsonWriter& writer) const {
    math::WriteProperty(writer, "id", id);
    math::WriteProperty(writer, "trigger_type", static_cast<int32_t>(triggerType));
    math::WriteProperty(writer, "trigger_handle_event", static_cast<int32_t>(triggerHandleEvent));
    math::WriteProperty(writer, "trigger_action_type", static_cast<int32_t>(triggerActionType));
    if (groups.Count() == 0) return;
    math::WriteArray(writer, "groups", [&] {
        for (const std::string& group : groups)
            math::WriteObject(writer, [&] { math::WriteProperty(writer, "name", group); });
    });
}

void TriggerData::DeserializeLocal(const math::JsonValue& data) {
    math::GetString(data, "id", id);
    Get(data, "trigger_type", triggerType);
    Get(data, "trigger_handle_event", triggerHandleEvent);
    Get(data, "trigger_action_type", triggerActionType);
    groups = {};
    math::GetArray(data, "groups",
                   [&](math::JsonValue group) { groups.Add(std::string(group["name"].AsString())); });
}

void TriggerData::State(math::Archive& ar) {
    ar(id, triggerType, triggerHandleEvent, triggerActionType, groups);
}

std::shared_ptr<TimeTriggerData> TimeTriggerData::Deserialize(const math::JsonValue& data) {
    auto trigger = std::make_shared<TimeTriggerData>();
    trigger->DeserializeLocal(data);
    return trigger;
}

void TimeTriggerData::Serialize(math::JsonWriter& writer) const {
    TriggerData::Serialize(writer);
    math::WriteProperty(writer, "delay", delay);
    math::WriteProperty(writer, "period", period);
    math::WriteProperty(writer, "cycled", cycled);
}

void TimeTriggerData::DeserializeLocal(const math::JsonValue& data) {
    TriggerData::DeserializeLocal(data);
    math::GetInt(data, "delay", delay);
    math::GetInt(data, "period", period);
    math::GetBool(data, "cycled", cycled);
}

void TimeTriggerData::State(math::Archive& ar) {
    TriggerData::State(ar);
    ar(delay, period, cycled);
}

}  // namespace battle
