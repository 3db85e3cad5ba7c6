/*
 * Turns a unit's configuration into JSON and into a stream, and back. Both routes pass custom
 * values through Store, which pairs each value with a type code, and the two ReadValue overloads
 * choose the type again from that code. JSON fields are found by key and may be absent. The stream
 * carries no field names, so State, WriteMaps and ReadMaps must keep to one order and the same
 * types. Both ways of reading end with HasRepeatedKeys, which rejects the whole unit.
 */
#include <algorithm>
#include <iterator>

#include "base/json/JsonError.h"
#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"

// Reads and writes an EntityConfig as JSON and in snapshots of a battle.

namespace battle {
namespace {

// The type codes of stored custom values. Floats can't be stored: they become None with an empty text.
enum class ValueCode : int32_t { None = 0, Int = 1, Long = 2, Bool = 3, Text = 4 };

// Calls callback(code, value) with the value in its own type.
template <class Callback>
void Store(const DataBase& value, Callback callback) {
    if (const auto* whole = value.Get<int32_t>()) return callback(ValueCode::Int, *whole);
    // A fixed-point value takes this branch too, because SetCustomValue stores an FP as its
    // int64_t RawValue.
    if (const auto* raw = value.Get<int64_t>()) return callback(ValueCode::Long, *raw);
    if (const auto* flag = value.Get<bool>()) return callback(ValueCode::Bool, *flag);
    if (const auto* text = value.Get<std::string>())
        return callback(ValueCode::Text, std::string_view(*text));
    callback(ValueCode::None, std::string_view());
}

// Turns a reader that fills a reference into an expression. The result stays at the given value if
// the reader leaves it alone. Callers name T explicitly, so that the type of the function pointer
// selects the right overload.
template <class T>
T Get(base::JsonValue data, std::string_view key, void (*reader)(base::JsonValue, std::string_view, T&),
      T value = {}) {
    reader(data, key, value);
    return value;
}

// An entry without "t" counts as None. The empty result lets Deserialize drop the entry, so a
// value stored as None doesn't survive JSON.
std::optional<DataBase> ReadValue(base::JsonValue entry) {
    switch (static_cast<ValueCode>(base::GetInt(entry, "t", 0))) {
        case ValueCode::Int:
            return DataFactory::Create(Get<int32_t>(entry, "v", base::GetInt));
        case ValueCode::Long:
            return DataFactory::Create(Get<int64_t>(entry, "v", base::GetLong));
        case ValueCode::Bool:
            return DataFactory::Create(Get<bool>(entry, "v", base::GetBool));
        case ValueCode::Text:
            return DataFactory::Create(Get<std::string>(entry, "v", base::GetString));
        default:
            return std::nullopt;
    }
}

// Unlike the JSON overload, this one can't skip an entry: the value must be consumed, or the next
// read would start in the wrong place. None and Text share the default branch because Store passes
// text for both, so a None value returns as an empty text under its key.
DataBase ReadValue(IReader& reader) {
    switch (static_cast<ValueCode>(reader.ReadInt())) {
        case ValueCode::Int:
            return DataFactory::Create(reader.ReadInt());
        case ValueCode::Long:
            return DataFactory::Create(reader.ReadLong());
        case ValueCode::Bool:
            return DataFactory::Create(reader.ReadBool());
        default:
            return DataFactory::Create(reader.ReadString().value_or(""));
    }
}

// Serialize writes the RawValue of each coordinate, so the file holds whole numbers and no decimal
// rounding.
FPVector2 ReadVector(base::JsonValue document, std::string_view x, std::string_view y) {
    return {FP(Get<int64_t>(document, x, base::GetLong)), FP(Get<int64_t>(document, y, base::GetLong))};
}

// Whether two items have the same key. Sorts the keys, because a manipulated file may contain very many.
template <class Items, class Key>
bool HasRepeated(const Items& items, Key key) {
    // These views point into the items, which must stay unchanged until the search is over.
    std::vector<std::string_view> keys;
    std::ranges::transform(items, std::back_inserter(keys), key);
    std::ranges::sort(keys);
    // Sorting has put equal keys side by side: "b", "a", "b" became "a", "b", "b", and the search
    // stops at the first "b".
    return std::ranges::adjacent_find(keys) != keys.end();
}

constexpr const char* repeatedKey = "Two triggers or two values of a unit have the same key";

}  // namespace

// The lists are checked separately, so a trigger may have the same id as the key of a custom
// value.
bool EntityConfig::HasRepeatedKeys() const {
    return HasRepeated(triggerList, &Triggers::value_type::first) ||
           HasRepeated(customParameters, &CustomValue::key);
}

void EntityConfig::Serialize(base::JsonWriter& writer) const {
    base::WriteProperty(writer, "n", name);
    base::WriteProperty(writer, "px", position.X.RawValue);
    base::WriteProperty(writer, "py", position.Y.RawValue);
    base::WriteProperty(writer, "rx", rotation.X.RawValue);
    base::WriteProperty(writer, "ry", rotation.Y.RawValue);
    base::WriteProperty(writer, "l", level);
    base::WriteProperty(writer, "p", AbilityPower);
    base::WriteProperty(writer, "sk", skinName);
    // Deserialize takes a missing "s" as 1, so a scale of 0 has to be written out.
    if (scale != 1) base::WriteProperty(writer, "s", int32_t{scale});
    base::WriteProperty(writer, "g", guid);
    if (!triggerList.empty()) {
        base::WriteArray(writer, "tr", [&] {
            for (const auto& [id, trigger] : triggerList) {
                writer.StartObject();
                trigger->Serialize(writer);
                writer.EndObject();
            }
        });
    }
    if (!customParameters.empty()) {
        base::WriteArray(writer, "cp", [&] {
            for (const CustomValue& custom : customParameters) {
                // The lambda is instantiated for each stored type, so "v" keeps its own JSON type.
                // An int32_t of 5 gives "t" 1 and "v" 5.
                Store(custom.value, [&](ValueCode code, auto value) {
                    base::WriteObject(writer, [&] {
                        base::WriteProperty(writer, "t", static_cast<int32_t>(code));
                        base::WriteProperty(writer, "k", custom.key);
                        base::WriteProperty(writer, "v", value);
                    });
                });
            }
        });
    }
}

std::shared_ptr<EntityConfig> EntityConfig::Deserialize(const base::JsonValue& document) {
    auto config = std::make_shared<EntityConfig>();
    config->SetName(Get<std::string>(document, "n", base::GetString));
    config->SetSkinName(Get<std::string>(document, "sk", base::GetString));
    config->guid = Get<std::string>(document, "g", base::GetString);
    config->position = ReadVector(document, "px", "py");
    config->rotation = ReadVector(document, "rx", "ry");
    config->level = base::GetInt(document, "l", 0);
    config->AbilityPower = base::GetInt(document, "p", 0);

    // The range is checked before the cast, which would otherwise wrap: 256 would become 0.
    const int32_t scale = base::GetInt(document, "s", 1);
    if (scale < 0 || scale > UINT8_MAX) throw base::JsonError("The scale of a unit lies outside 0 to 255");
    config->scale = static_cast<uint8_t>(scale);

    base::GetArray(document, "tr", [&](base::JsonValue entry) {
        auto trigger = TimeTriggerData::Deserialize(entry);
        // The JSON has no separate id for the list, so it comes from the trigger. Appending
        // directly bypasses the check in AddTrigger, which the single test for repeated keys below
        // replaces.
        config->triggerList.emplace_back(trigger->id, trigger);
    });
    base::GetArray(document, "cp", [&](base::JsonValue entry) {
        if (auto value = ReadValue(entry))
            config->AddCustomValue(Get<std::string>(entry, "k", base::GetString), *std::move(value));
    });
    if (config->HasRepeatedKeys()) throw base::JsonError(repeatedKey);
    return config;
}

void EntityConfig::State(base::Archive& ar) {
    ar(name);
    ar.Id(guid);
    ar(skinName, position, rotation, squadPosition, level, AbilityPower, scale, AdditionalDPS,
       AdditionalHealth);
    // The lists must come last, because ReadMaps hands the name and skin read above to the
    // setters.
    ar.Reading() ? ReadMaps(ar.Reader()) : WriteMaps(ar.Writer());
}

void EntityConfig::WriteMaps(IWriter& writer) const {
    writer.Write(static_cast<int32_t>(triggerList.size()));
    for (const auto& [id, trigger] : triggerList) {
        writer.Write(id);
        writer.Write(trigger);
    }
    // height_offset only changes how the unit is drawn, so hashes of the battle's state leave it out.
    const auto isShown = [&](const CustomValue& custom) {
        return custom.parameter == Parameter::height_offset && writer.WantsStateOnly();
    };
    // The count must match the entries that follow. With three values, one of them height_offset,
    // a state hash gets the count 2 and a full snapshot 3.
    writer.Write(
        static_cast<int32_t>(customParameters.size() - std::ranges::count_if(customParameters, isShown)));
    for (const CustomValue& custom : customParameters) {
        if (isShown(custom)) continue;
        writer.Write(custom.key);
        Store(custom.value, [&]<class T>(ValueCode code, T value) {
            writer.Write(static_cast<int32_t>(code));
            // Decided at compile time, so that the versions of this lambda for numbers and bools
            // contain no call of WriteId.
            if constexpr (std::is_same_v<T, std::string_view>) {
                // A fire sphere's target is the id of a unit. Ids may be random, so state hashes skip them.
                if (custom.parameter == Parameter::target) return writer.WriteId(value);
            }
            writer.Write(value);
        });
    }
}

void EntityConfig::ReadMaps(IReader& reader) {
    // State() has set the members directly. The setters also reset cached tables and replace an empty skin.
    SetName(std::string(name));
    // The setter takes a view, so it gets a copy rather than a view of the member that it assigns.
    SetSkinName(std::string(skinName));
    // The object may already hold triggers. Left in place, they would mix with those of the
    // snapshot and could look like repeated ids.
    triggerList.clear();
    for (int32_t left = reader.ReadCount(); left > 0; left--) {
        const std::string id = reader.ReadString().value_or("");
        triggerList.emplace_back(id, reader.Read<std::shared_ptr<TimeTriggerData>>());
    }
    customParameters.clear();
    for (int32_t left = reader.ReadCount(); left > 0; left--) {
        // The key is read in a statement of its own because C++ doesn't fix the order in which
        // arguments are evaluated. Within one call, the value might be read before the key.
        const std::string key = reader.ReadString().value_or("");
        AddCustomValue(key, ReadValue(reader));
    }
    if (HasRepeatedKeys()) throw base::StreamError(repeatedKey);
}

}  // namespace battle
