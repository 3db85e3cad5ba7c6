#pragma once

#include "net/events/EventPlayerData.h"

namespace net {

// A player in the ranking of a tournament.
class TournamentPlayerData : public EventPlayerData {
public:
    // The score, in stars or points.
    int32_t Value = 0;

    explicit TournamentPlayerData(const base::JsonValue& data) { TournamentPlayerData::UpdateData(data); }
    void UpdateData(const base::JsonValue& data) override;
};

}  // namespace net
