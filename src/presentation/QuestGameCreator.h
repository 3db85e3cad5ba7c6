#pragma once

#include <memory>
#include <vector>

#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/QuestGame.h"
#include "presentation/TimeScaleSystem.h"

namespace presentation {

class FXSystem;
class PoolSystem;

// Creates battles with graphics: first the simulation, then the systems that show it.
namespace QuestGameCreator {

using Systems = std::vector<std::shared_ptr<battle::IEcsSystem>>;

// A battle of any kind. It isn't initialised yet.
std::shared_ptr<battle::QuestGame> CreateGame(const battle::ReplayInfo& replayInfo,
                                              TimeScaleSystem::Action timeScaleAction,
                                              std::shared_ptr<PoolSystem> poolSystem,
                                              std::shared_ptr<FXSystem> fxSystem, bool multithreading);

// Adds to an existing battle the systems that show it.
void AddVisuals(battle::QuestGame& game, std::shared_ptr<PoolSystem> poolSystem,
                std::shared_ptr<FXSystem> fxSystem, TimeScaleSystem::Action timeScaleAction);

// The systems that show this type of battle, in order.
Systems CreateVisuals(battle::QuestGame& game, std::shared_ptr<PoolSystem> poolSystem,
                      std::shared_ptr<FXSystem> fxSystem, TimeScaleSystem::Action timeScaleAction);

}  // namespace QuestGameCreator

}  // namespace presentation
