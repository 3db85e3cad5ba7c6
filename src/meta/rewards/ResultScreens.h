#pragma once

#include "battle_host/shell/IResultScreens.h"

namespace meta {

// Opens the result screen of each battle mode, unless the player has left before the server replied.
class ResultScreens : public battle_host::IResultScreens {
public:
    void ShowResult(const battle_host::BattleResult& result) override;
    void ShowSurvivalEnd(const battle_host::SurvivalResult& result) override;
};

}  // namespace meta
