#pragma once

#include "battle/modes/DebugCompletionStatus.h"

namespace battle {

// The stars of a fight against a clan boss: by the heroes that are left.
class ClanBossCompletionStatusSystem : public DebugCompletionStatus {
protected:
    QuestCompletionStatus CalculateStatus() const override;
};

}  // namespace battle
