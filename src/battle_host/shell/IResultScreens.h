#pragma once

#include "battle_host/shell/BattleResult.h"

namespace battle_host {

// The screens after a battle. They lie over the field, and lead the player away from it.
class IResultScreens {
public:
    virtual ~IResultScreens() = default;

    virtual void ShowResult(const BattleResult& result) = 0;
    virtual void ShowSurvivalEnd(const SurvivalResult& result) = 0;
};

}  // namespace battle_host
