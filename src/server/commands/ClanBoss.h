#pragma once

#include "server/Call.h"

namespace server {

// These two start and end a clan's bosses. The last boss stays until everybody who has hurt it is paid.
void BeginBosses(Call& call, int64_t clan);
void EndBosses(Call& call, int64_t clan);
// The level of the clan's boss, from 1.
int32_t BossLevelOf(Call& call, int64_t clan);
// Adds damage by the player to their clan's boss, and tells the members. Does nothing outside the fight.
void HurtBoss(Call& call, int64_t damage);
// Rolls the dice for the player. Returns 0 if they can't roll now.
int32_t RollDice(Call& call);
// Call this when the player leaves the clan: it pays their prize and removes them from the boss's list.
void LeaveBoss(Call& call, int64_t clan);
// Tells the members the boss's health, which depends on their number until the first hit.
void TellBossHealth(Call& call, int64_t clan);
// These two advance the boss's clock, for the console order "clan".
void MoveBoss(Call& call, int64_t clan, int64_t time);
void EndBossPhase(Call& call, int64_t clan);

}  // namespace server
