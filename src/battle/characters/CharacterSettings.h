#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "battle/Math.h"
#include "battle/characters/ParameterMap.h"

namespace base {
class JsonValue;
}

namespace battle {

// A character's parameters that depend on its level.
class CharacterSettings {
public:
    // A parameter's value, converted in advance to each of these types. Invalid text gives 0 or false.
    struct Value {
        FP fixed;
        int32_t whole = 0;
        // A duration in steps. The database holds milliseconds.
        int32_t frames = 0;
        bool flag = false;

        Value() = default;
        explicit Value(std::string_view text);
    };
    // One value for each level, from level 0.
    using Values = std::vector<Value>;

    static CharacterSettings Deserialize(const base::JsonValue& element);

    bool ContainsValue(Parameter key) const { return parameters.Find(key) != nullptr; }
    // Null when the table lacks the key.
    const Value* Find(Parameter key, int32_t level) const {
        const Values* values = parameters.Find(key);
        return values ? &GetArrayValue(*values, level) : nullptr;
    }
    // Clamps "level" to the levels that the list has.
    static const Value& GetArrayValue(const Values& values, int32_t level) {
        if (values.empty()) return none;
        return values[std::min(static_cast<size_t>(std::max(level, 0)), values.size() - 1)];
    }

    // These three may only be called if ContainsValue(key) is true.
    bool GetBoolValue(Parameter key, int32_t level) const { return Find(key, level)->flag; }
    int32_t GetIntValue(Parameter key, int32_t level) const { return Find(key, level)->whole; }
    FP GetFixedValue(Parameter key, int32_t level) const { return Find(key, level)->fixed; }

private:
    static const Value none;

    ParameterMap<Values> parameters;
};

}  // namespace battle
