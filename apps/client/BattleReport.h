#pragma once

#include <optional>
#include <set>
#include <string>

#include "battle_host/GamePlayer.h"

// Prints how each battle ends, a line of JSON each. It also names what was read for the first time after Play,
// since a battle has to have everything ready by then.
class BattleReport : public engine::Object {
public:
    BattleReport();
    ~BattleReport() override;

private:
    void OnCreated() { ready.reset(); }
    // Comes once for each hero.
    void OnStarted();
    void OnComplete();

    std::optional<std::set<std::string>> ready;
};
