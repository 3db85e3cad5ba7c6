#pragma once

#include "battle/stepping/EcsSystems.h"

namespace battle {

class QuestGame;

// Ends the battle when all heroes are dead.
class CompleteGameSystem : public IEcsSystem, public IEcsFrameStart {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 3); }
    void Inject(Injector& inject) override;
    void FrameStart(GameFrame& frame) override;

private:
    Ptr<QuestGame> game;
};

}  // namespace battle
