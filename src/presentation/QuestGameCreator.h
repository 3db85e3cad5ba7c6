#pragma once

#include <memory>
#include <vector>

#include "battle/levels/ReplayInfo.h"
#include "battle/stepping/QuestGame.h"
#include "presentation/TimeScaleSystem.h"

namespace presentation {

class FXSystem;
class PoolSystem;

// Makes a battle that can be seen: its rules first, then what shows it.
namespace QuestGameCreator {

using Systems = std::vector<std::shared_ptr<battle::IEcsSystem>>;

std::shared_ptr<battle::QuestGame> CreateCampaignGame(const battle::ReplayInfo& replayInfo,
                                                      TimeScaleSystem::Action timeScaleAction,
                                                      std::shared_ptr<PoolSystem> poolSystem,
                                                      std::shared_ptr<FXSystem> fxSystem,
                                                      bool multithreading);

// What shows a battle of its kind, in order.
Systems CreateVisuals(battle::QuestGame& game, std::shared_ptr<PoolSystem> poolSystem,
                      std::shared_ptr<FXSystem> fxSystem, TimeScaleSystem::Action timeScaleAction);

}  // namespace QuestGameCreator

}  // namespace presentation
