#pragma once

#include <memory>

#include "battle/levels/QuestInfo.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

// Adds systems to a battle. Systems of equal priority run in the order in which they are added.
class BattleAssembly {
public:
    BattleAssembly(QuestGame& game, bool multithreading);

    template <class System, class... Arguments>
    BattleAssembly& Add(Arguments&&... arguments) {
        frame.EcsSystems.Add(std::make_shared<System>(std::forward<Arguments>(arguments)...));
        return *this;
    }
    BattleAssembly& AddMoveSystem();

private:
    GameFrame& frame;
};

Configs Copies(const Configs& units);

// Copies of the level's enemies, strengthened by its difficulty.
Configs ScaledEnemies(const QuestInfo& level);

// The speed at which energy is restored on a level; 1 is normal.
inline FP EnergyMultiplier(const QuestInfo& level) { return FP(level.energyMultiplier) / FP::_100; }

}  // namespace battle
