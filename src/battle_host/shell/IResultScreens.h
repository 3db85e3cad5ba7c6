#pragma once

#include "battle_host/shell/BattleResult.h"

namespace battle_host {

// Shows the result of a battle over the field, with buttons to leave.
class IResultScreens {
public:
    virtual ~IResultScreens() = default;

    virtual void ShowResult(const BattleResult& result) = 0;
    virtual void ShowSurvivalEnd(const SurvivalResult& result) = 0;
};

}  // namespace battle_host
