#pragma once

// How survival runs begin: from their page, and right after the last one.
namespace meta::SurvivalBattles {

// Behind the loading screen. Refused, the player is back at the page.
void Start(bool shouldStartAutomatically);

}  // namespace meta::SurvivalBattles
