#pragma once

// Starts survival runs, from their page or right after another run.
namespace meta::SurvivalBattles {

// Starts a run behind the loading screen. If the server refuses, the player returns to the page.
void Start(bool shouldStartAutomatically);

}  // namespace meta::SurvivalBattles
