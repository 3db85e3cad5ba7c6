#pragma once

#include <vector>

#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"

namespace presentation {

class VisualFactorySystem;

// Moves the bodies smoothly to the positions of their units, and tells the views whether a unit walks.
class VisualMovingSystem : public battle::IEcsSystem, public battle::IEcsVisualizeSystem {
public:
    int32_t GetPriority() const override { return Priority(battle::SystemPriority::High, 1); }
    void Inject(battle::Injector& inject) override;
    void Visualize() override;

private:
    battle::Ptr<battle::QuestGame> game;
    battle::Ptr<VisualFactorySystem> visualFactorySystem;
};

}  // namespace presentation
