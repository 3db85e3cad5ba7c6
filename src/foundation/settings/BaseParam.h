#pragma once

#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/StoredValues.h"

namespace foundation {

// A stored setting that tells its changes. It is read at its first use, so that it may be a global one, and
// its default is never written.
template <class T>
class BaseParam {
public:
    BaseParam(std::string key, T absent) : key(std::move(key)), absent(absent) {}

    const std::string& Key() const { return key; }

    T Value() const {
        if (!value) value = GetSavedValue();
        return *value;
    }
    // Stored and told also when nothing changes.
    void SetValue(T newValue) {
        value = newValue;
        GetPreferences().SetInt(key, static_cast<int>(newValue));
        EventValueChanged(newValue);
    }

    // Holds until something is stored, also when the value was read before.
    void SetDefault(T newDefault) {
        const T before = Value();
        absent = newDefault;
        if (GetPreferences().Has(key)) return;
        value = newDefault;
        if (newDefault != before) EventValueChanged(newDefault);
    }

    engine::Event<T> EventValueChanged;

private:
    T GetSavedValue() const {
        const int saved = GetPreferences().GetInt(key, static_cast<int>(absent));
        if constexpr (std::is_same_v<T, bool>)
            return saved == 1;
        else
            return saved;
    }

    std::string key;
    T absent;
    mutable std::optional<T> value;
};

using BoolParam = BaseParam<bool>;
using IntParam = BaseParam<int>;

}  // namespace foundation
