#pragma once

#include "battle_host/shell/IResultScreens.h"

namespace meta {

// Opens what follows a battle of each mode, when its last blow has been seen. A battle that was left before
// the server's answer came has no result.
class ResultScreens : public battle_host::IResultScreens {
public:
    void ShowResult(const battle_host::BattleResult& result) override;
    void ShowSurvivalEnd(const battle_host::SurvivalResult& result) override;
};

}  // namespace meta
