#pragma once

#include "battle_ui/spells/DataClick.h"
#include "net/analytics/AnalyticsManager.h"

namespace battle_host {

net::SpellClicks Count(const battle_ui::DataClick& clicks);
// Reports a restart of the current battle to the analytics services.
void ReportRestart();

}  // namespace battle_host
