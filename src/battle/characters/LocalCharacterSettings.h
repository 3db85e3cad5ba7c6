#pragma once

#include <string_view>
#include <vector>

#include "battle/Math.h"
#include "battle/characters/DataBase.h"
#include "battle/characters/ParameterMap.h"

namespace battle {

// A character's parameters that are the same at every level. The getters return defaultValue if a parameter
// is absent or has another type.
class LocalCharacterSettings {
public:
    static LocalCharacterSettings Deserialize(const base::JsonValue& element);

    bool ContainsValue(Parameter key) const { return data.Find(key) != nullptr; }

    int32_t GetIntValue(Parameter key, int32_t defaultValue) const { return Get(key, defaultValue); }
    // In steps.
    int32_t GetFixedFrameValue(Parameter key, int32_t defaultValue) const { return Get(key, defaultValue); }
    FP GetFixedFloatValue(Parameter key, FP defaultValue) const {
        return FP(Get(key, defaultValue.RawValue));
    }
    bool GetBoolValue(Parameter key, bool defaultValue) const { return Get(key, defaultValue); }
    float GetFloatValue(Parameter key, float defaultValue) const { return Get(key, defaultValue); }
    std::string_view GetStringValue(Parameter key, std::string_view defaultValue) const;
    // Splits a text at every ';'. Returns an empty list if there is no text.
    std::vector<std::string_view> GetStringArray(Parameter key) const;

private:
    template <class T>
    T Get(Parameter key, T defaultValue) const {
        const DataBase* stored = data.Find(key);
        const T* value = stored ? stored->Get<T>() : nullptr;
        return value ? *value : defaultValue;
    }

    ParameterMap<DataBase> data;
};

// Splits a text at every ';'. Returns an empty list for an empty text.
std::vector<std::string_view> SplitList(std::string_view text);

}  // namespace battle
