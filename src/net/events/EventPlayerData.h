#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/json/JsonValue.h"
#include "net/rankings/ContainerData.h"

namespace net {

struct Profile;

// A player in the ranking of an event.
class EventPlayerData : public IDataID {
public:
    std::shared_ptr<net::Profile> Profile;
    // From 1; 0 for none.
    int32_t Place = 0;

    // The id of the player's profile; empty without a profile.
    std::string GetID() const override;
    // If the data only has the id of an unknown player, the current profile is kept.
    virtual void UpdateData(const base::JsonValue& data);
};

}  // namespace net
