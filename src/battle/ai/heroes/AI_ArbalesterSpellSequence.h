#pragma once

#include "battle/ai/heroes/AI_ArbalesterRangeAttack.h"
#include "battle/ai/heroes/HeroSpecial.h"

namespace battle {

// The arbalester's special: for a while it shoots faster, with burning bolts.
class AI_ArbalesterSpellSequence : public HeroSpecialLeaf {
public:
    AI_ArbalesterSpellSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    void Stop() override;
    void RestoreVisual() override;
    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }

protected:
    void State(base::Archive& ar) override;

private:
    int32_t duration;
    // Not in childNodes, which are reset after a special, so the next special continues an unfinished attack.
    AI_ArbalesterRangeAttack attackNode;
    int32_t currentDuration = 0;
};

}  // namespace battle
