#pragma once

#include <atomic>
#include <memory>

#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/QuestGame.h"
#include "engine/graphics/Texture.h"
#include "engine/routines/Routine.h"
#include "presentation/pools/PoolSystem.h"

namespace battle_host::GamePreload {

// Has what nearly every battle shows read on another thread, while the player is still in the menus. Gives
// the progress from 0 to 1.
std::shared_ptr<const std::atomic<float>> ReadAhead();

// Has a body ready for every unit that the battle may create, so that nothing is read while it runs. Its
// textures take the place of the last battle's. The loading screen's bar goes from one progress to the other.
engine::Routine Load(battle::QuestGame& game, const battle::ReplayInfo& replay,
                     presentation::PoolSystem& pools, engine::KeptTextures& textures, float startProgress,
                     float endProgress);

}  // namespace battle_host::GamePreload
