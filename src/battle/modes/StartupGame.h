#pragma once

#include <memory>
#include <span>

#include "battle/stepping/QuestGame.h"

namespace battle {

class ReplayInfo;

// Builds a battle: call Create(), then Fill(), and InitializeVisual() if the battle is shown.
namespace StartupGame {

std::shared_ptr<QuestGame> Create(std::shared_ptr<QuestInfo> questInfo);
// Adds the systems of the battle's game type. Throws for a type that has none.
void Fill(QuestGame& game, const ReplayInfo& replayInfo, bool multithreading);
// Adds the systems of the presentation, after all others of their priority.
void InitializeVisual(QuestGame& game, std::span<const std::shared_ptr<IEcsSystem>> systems);

}  // namespace StartupGame
}  // namespace battle
