#pragma once

#include <atomic>
#include <memory>

#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/QuestGame.h"
#include "engine/graphics/Texture.h"
#include "engine/routines/Routine.h"
#include "presentation/pools/PoolSystem.h"

namespace battle_host::GamePreload {

// Starts a thread that loads what nearly every battle shows, while the player is still in the menus. Returns
// the progress from 0 to 1.
std::shared_ptr<const std::atomic<float>> ReadAhead();

// Creates pooled scene objects for all units that the battle may need, so that nothing is loaded while it
// runs. Their textures replace those of the previous battle. The loading screen shows the progress.
engine::Routine Load(battle::QuestGame& game, const battle::ReplayInfo& replay,
                     presentation::PoolSystem& pools, engine::KeptTextures& textures, float startProgress,
                     float endProgress);

}  // namespace battle_host::GamePreload
