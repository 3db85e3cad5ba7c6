#pragma once

#include "battle/modes/DebugCompletionStatus.h"

namespace battle {

// The stars of a battle against a clan boss, which depend on the heroes that are left.
class ClanBossCompletionStatusSystem : public DebugCompletionStatus {
protected:
    QuestCompletionStatus CalculateStatus() const override;
};

}  // namespace battle
