#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>

#include "../shared/Showing.h"
#include "base/json/JsonWriter.h"
#include "battle_host/GamePlayer.h"
#include "foundation/battle/GlobalEvents.h"
#include "ui/controls/UIControl.h"

// Prints how each battle ends, a line of JSON each: also how many steps it went in how many seconds at each
// speed, 0 for a pause, and what was read for the first time after Play, since a battle has to have
// everything ready by then. A new player's first battle also has a line of its own: how long after his
// welcome the first blow falls.
class BattleReport : public engine::Object {
public:
    explicit BattleReport(Showing& showing);
    ~BattleReport() override;

private:
    void OnCreated();
    // Comes once for each hero.
    void OnStarted();
    void OnComplete();
    void OnFrame();
    void OnPassed(const ui::UIControl& control, ui::UIControl::Moment moment);
    void OnDamaged(battle::DamageBlock);
    void WriteSpeeds(base::JsonWriter& writer) const;

    struct Pace {
        int32_t steps = 0;
        double seconds = 0;
    };

    Showing& showing;
    std::optional<std::set<std::string>> ready;
    std::map<float, Pace> speeds;
    // As the last frame left them.
    float speed = 0;
    int32_t steps = 0;
    // Until that blow.
    std::optional<double> welcomedAt;
};
