#pragma once

#include "battle/stepping/EcsRoles.h"
#include "battle/world/Ptr.h"

namespace battle {

class ISpellCastEcsSystem;
class QuestGame;

// Carries out the play and the cast commands of a duel.
class PvpCommandSystem : public IEcsSystem, public IEcsExecuteCommandSystem, public IEcsInitializeSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;
    void Initialize() override;
    void Execute(const Command& command) override;

private:
    Ptr<QuestGame> game;
    Ptr<ISpellCastEcsSystem> spellCastSystem;
};

}  // namespace battle
