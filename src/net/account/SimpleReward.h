#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "base/json/JsonValue.h"

namespace base {
class JsonWriter;
}

namespace net {

// The amounts that a battle, a task, a chest or an event grants.
struct SimpleReward {
    int32_t Gems = 0;
    int32_t Exp = 0;
    // The damage dealt to a clan boss. Like Medals, it is neither merged nor serialised.
    int32_t Damage = 0;
    int32_t Gold = 0;
    int32_t Stars = 0;
    int32_t Rating = 0;
    int32_t Crown = 0;
    int32_t Medals = 0;
    int32_t ChestKey = 0;
    int32_t NY = 0;
    int32_t SV = 0;

    SimpleReward() = default;
    explicit SimpleReward(const base::JsonValue& data) { Deserialize(data); }

    // Reads the amounts that the data contains.
    void Deserialize(const base::JsonValue& data);
    // Adds the amounts to the JSON object that the writer has open.
    void Serialize(base::JsonWriter& writer) const;
    // Adds an entry for each amount that isn't 0.
    void GetEarned(std::map<std::string, int64_t>& earned) const;
    void Merge(const SimpleReward& other);
    bool IsEmpty() const;

    friend SimpleReward operator+(const SimpleReward& a, const SimpleReward& b) {
        SimpleReward sum;
        sum.Merge(a);
        sum.Merge(b);
        return sum;
    }
};

}  // namespace net
