#include "battle/modes/StartupGame.h"

namespace battle::StartupGame {

std::shared_ptr<QuestGame> Create(std::shared_ptr<QuestInfo> questInfo) {
    return std::make_shared<QuestGame>(std::move(questInfo));
}

void InitializeVisual(QuestGame& game, std::span<const std::shared_ptr<IEcsSystem>> systems) {
    for (const auto& system : systems) game.CurrentFrame->EcsSystems.Add(system);
}

}  // namespace battle::StartupGame
