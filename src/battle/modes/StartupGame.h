#pragma once

#include <memory>
#include <span>

#include "battle/stepping/QuestGame.h"

namespace battle {

// What the beginnings of all battles share. Between the two the game type adds its own systems.
namespace StartupGame {

std::shared_ptr<QuestGame> Create(std::shared_ptr<QuestInfo> questInfo);
// Adds the systems of the presentation, behind all others of their priority.
void InitializeVisual(QuestGame& game, std::span<const std::shared_ptr<IEcsSystem>> systems);

}  // namespace StartupGame
}  // namespace battle
