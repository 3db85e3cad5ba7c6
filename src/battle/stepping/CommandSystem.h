/*
 * Declares the system that forwards commands to the game and the spell system.
 */
#pragma once

#include "battle/stepping/EcsSystems.h"

namespace battle {

class ISpellCastEcsSystem;
class QuestGame;

// Carries out the play and the cast commands.
class CommandSystem : public IEcsSystem, public IEcsExecuteCommandSystem, public IEcsInitializeSystem {
public:
    // Systems of higher priority get each command first.
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    void Execute(const Command& command) override;
    void Initialize() override;

private:
    Ptr<QuestGame> game;
    // Set in Initialize(). Null if no system casts spells.
    Ptr<ISpellCastEcsSystem> spellCastSystem;
};

}  // namespace battle
