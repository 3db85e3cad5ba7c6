#pragma once

#include "battle/modes/bonus/LevelGenerator.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/Ptr.h"

namespace battle {

class QuestGame;

// Keeps the generated level. The scenery is built from it, and snapshots of the battle contain it.
class CustomLevelStorageSystem : public IEcsSystem, public base::SerializableState {
public:
    explicit CustomLevelStorageSystem(battle::Customlevel level) : Customlevel(std::move(level)) {}

    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    battle::Customlevel Customlevel;

protected:
    void State(base::Archive& ar) override;

private:
    Ptr<QuestGame> game;
};

}  // namespace battle
