#pragma once

#include "battle_host/shell/BattleResult.h"

namespace battle_host {

// What follows the end of a battle. Each lies over the field, which is still there, and leads away from it.
class IResultScreens {
public:
    virtual ~IResultScreens() = default;

    virtual void ShowResult(const BattleResult& result) = 0;
    virtual void ShowSurvivalEnd(const SurvivalResult& result) = 0;
};

}  // namespace battle_host
