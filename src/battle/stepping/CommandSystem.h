#pragma once

#include "battle/stepping/EcsSystems.h"

namespace battle {

class QuestGame;

// Casts heroes' spells. Each kind of battle brings its own.
class ISpellCastEcsSystem {
public:
    virtual ~ISpellCastEcsSystem() = default;
    // A side's hero of this kind is to cast, as a command says.
    virtual void LS_UseAbility(uint8_t controllerID, int32_t heroType) = 0;
};

// Carries out the play and the cast commands.
class CommandSystem : public IEcsSystem, public IEcsExecuteCommandSystem, public IEcsInitializeSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    void Execute(const Command& command) override;
    void Initialize() override;

private:
    Ptr<QuestGame> game;
    Ptr<ISpellCastEcsSystem> spellCastSystem;
};

}  // namespace battle
