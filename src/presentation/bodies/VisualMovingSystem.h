#pragma once

#include <vector>

#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"

namespace presentation {

class VisualFactorySystem;

// Lets the bodies glide from one step of the battle to the next, and tells their views who walks.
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
