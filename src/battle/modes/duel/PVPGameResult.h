/*
 * Holds the outcome of a duel as plain values that can be compared and serialized.
 */
#pragma once

#include <cstdint>

#include "battle/Math.h"

namespace battle {

// How a duel ended.
struct PVPGameResult {
    // 0 if the player's side won, 1 if the opponent's did. It is also 0 while the duel is
    // undecided.
    int32_t winTeam = 0;
    int32_t heroDeathCountTeam0 = 0;
    int32_t heroDeathCountTeam1 = 0;

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const PVPGameResult&, const PVPGameResult&) = default;
};

// A field that is missing from this list isn't passed to the archive.
template <class Ar>
void Fields(Ar& ar, PVPGameResult& result) {
    ar(result.winTeam, result.heroDeathCountTeam0, result.heroDeathCountTeam1);
}

}  // namespace battle
