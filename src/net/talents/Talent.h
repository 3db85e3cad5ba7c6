#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"

namespace net {

struct Profile;

// A talent of a player. With enough points, it rises to the next of its five qualities.
class Talent {
public:
    static constexpr int32_t MaxQuality = 4;

    Talent(std::shared_ptr<Profile> owner, const base::JsonValue& data);

    // Only changes the values that the data contains.
    void UpdateData(const base::JsonValue& data);
    Talent Clone() const { return *this; }

    const std::string& Id() const { return id; }
    int32_t Current() const { return current; }
    int32_t Required() const { return required; }
    int32_t Quality() const { return quality; }
    // The current bonus, the gain with the next point, and the highest possible bonus.
    double Value() const { return infoValue; }
    double Delta() const { return infoDelta; }
    double Max() const { return infoMax; }
    // The level that unlocks the talent, from 0. Players see it counted from 1.
    int32_t LockLevel() const { return lockLevel; }
    bool HasActiveTime() const { return hasActiveTime; }
    base::DateTime ActiveTime() const { return activeTime; }

    bool IsLockedByLevel() const;
    // Whether the talent has no points yet, or can't get any at the player's level.
    bool IsLocked() const { return (quality <= 0 && current == 0) || IsLockedByLevel(); }
    bool IsMaxLevel() const { return quality == MaxQuality && current == required; }

    // These three return nothing if there is no text for this talent.
    std::optional<std::string> GetDescription() const;
    std::optional<std::string> GetDescriptionForNext() const;
    std::optional<std::string> GetCaption() const;
    std::string ToString() const;

private:
    std::shared_ptr<Profile> profile;
    std::string id;
    int32_t current = 0, required = 0, quality = 0, lockLevel = 0;
    double infoValue = 0, infoMax = 0, infoDelta = 0;
    // Whether the talent loses its points at activeTime.
    bool hasActiveTime = false;
    base::DateTime activeTime = base::MinDateTime;
};

}  // namespace net
