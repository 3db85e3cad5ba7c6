#pragma once

#include <cstdint>
#include <memory>

#include "base/json/JsonValue.h"
#include "net/rankings/ContainerData.h"

namespace net {

class Clan;

// A clan in the ranking of a tournament.
class ClanData : public IDataID {
public:
    std::shared_ptr<net::Clan> Clan;
    // From 1; 0 for none.
    int32_t Place = 0;
    int32_t Stars = 0;

    explicit ClanData(const base::JsonValue& data);
    // Empty without a clan.
    std::string GetID() const override;
};

}  // namespace net
