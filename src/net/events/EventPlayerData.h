#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/json/JsonValue.h"
#include "net/rankings/ContainerData.h"

namespace net {

struct Profile;

// A player's line in an event.
class EventPlayerData : public IDataID {
public:
    std::shared_ptr<net::Profile> Profile;
    // From 1; 0 for none.
    int32_t Place = 0;

    // Of the player's profile; empty without one.
    std::string GetID() const override;
    // A player whom the data names by his id alone keeps the profile that he has, if nobody knows him.
    virtual void UpdateData(const base::JsonValue& data);
};

}  // namespace net
