#pragma once

#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/StoredValues.h"

namespace foundation {

// A stored setting that raises an event when it changes. It is read at its first use, so that it can be a
// global variable. The default is never written.
template <class T>
class BaseParam {
public:
    BaseParam(std::string key, T absent) : key(std::move(key)), absent(absent) {}

    const std::string& Key() const { return key; }

    T Value() const {
        if (!value) value = GetSavedValue();
        return *value;
    }
    // Stores the value and raises the event even if nothing changes.
    void SetValue(T newValue) {
        value = newValue;
        GetPreferences().SetInt(key, static_cast<int>(newValue));
        EventValueChanged(newValue);
    }

    // Changes the default, which applies until a value is stored. Raises the event if this changes the value.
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
