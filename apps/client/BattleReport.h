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

// Prints a line of JSON after each battle: its result, the time spent at each speed (0 for a pause), and the
// resources that were only loaded after Play was pressed, when everything should be ready. Another line tells
// how long a new player waits from the welcome to the first hit.
class BattleReport : public engine::Object {
public:
    explicit BattleReport(Showing& showing);
    ~BattleReport() override;

private:
    void OnCreated();
    // Called for each hero. Only the first call counts.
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
    // The speed and the step number in the last frame.
    float speed = 0;
    int32_t steps = 0;
    // When the welcome dialog appeared. Reset at the first hit.
    std::optional<double> welcomedAt;
};
