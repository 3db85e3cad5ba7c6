#pragma once

#include "battle_ui/spells/DataClick.h"
#include "net/analytics/AnalyticsManager.h"

namespace battle_host {

net::SpellClicks Count(const battle_ui::DataClick& clicks);
// Reports that the player restarts the current battle.
void ReportRestart();

}  // namespace battle_host
