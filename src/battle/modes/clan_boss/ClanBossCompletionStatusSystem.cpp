/*
 * Rates a clan boss battle by how many heroes survive.
 */
#include "battle/modes/clan_boss/ClanBossCompletionStatusSystem.h"

#include "battle/stepping/QuestGame.h"

namespace battle {

QuestCompletionStatus ClanBossCompletionStatusSystem::CalculateStatus() const {
    const int32_t all = game->CurrentFrame->heroes.Count();
    const int32_t left = all - game->CurrentFrame->diedHeroes.Count();
    if (left == 0) return QuestCompletionStatus::None;
    // The half is an integer division: of 5 heroes, 1 left gives one star, 2 to 4 give two, and 5
    // give three.
    if (left < all / 2) return QuestCompletionStatus::Star1;
    return left < all ? QuestCompletionStatus::Star2 : QuestCompletionStatus::Star3;
}

}  // namespace battle
