#pragma once

#include "server/Call.h"

namespace server {

// A clan's boss lives as long as the clan, or until everybody is paid who has hurt him.
void BeginBosses(Call& call, int64_t clan);
void EndBosses(Call& call, int64_t clan);
// From 1.
int32_t BossLevelOf(Call& call, int64_t clan);
// The player hurts the boss of his clan, and the others hear of it. Nothing happens while nobody can fight
// him.
void HurtBoss(Call& call, int64_t damage);
// He rolls the dice for the prizes, if he may. 0 if he may not.
int32_t RollDice(Call& call);
// He leaves the clan: he gets his prize, and stands in no list any more.
void LeaveBoss(Call& call, int64_t clan);
// Before the first hit the boss's health grows with the clan.
void TellBossHealth(Call& call, int64_t clan);
// For a clan's clock that is moved.
void MoveBoss(Call& call, int64_t clan, int64_t time);
void EndBossPhase(Call& call, int64_t clan);

}  // namespace server
