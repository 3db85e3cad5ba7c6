#pragma once

#include <cstdint>

namespace battle {

class QuestGame;

// Hashes everything that the next steps of a battle depend on. Battles with the same level, seeds and
// commands have the same hash at every step: live, replayed and restored, on every machine and build.
uint64_t StateHash(const QuestGame& game);

}  // namespace battle
