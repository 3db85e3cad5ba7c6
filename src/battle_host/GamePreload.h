#pragma once

#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/QuestGame.h"
#include "engine/routines/Routine.h"
#include "presentation/pools/PoolSystem.h"

namespace battle_host::GamePreload {

// Has a body ready for every unit that the battle may create, so that nothing is read while it runs. The
// loading screen's bar goes from one progress to the other.
engine::Routine Load(battle::QuestGame& game, const battle::ReplayInfo& replay,
                     presentation::PoolSystem& pools, float startProgress, float endProgress);

}  // namespace battle_host::GamePreload
