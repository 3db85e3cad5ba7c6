/*
 * Splits a cast into a request and its execution. UseAbility only asks for it, while LS_UseAbility
 * changes the battle and therefore belongs to the execution of commands.
 */
#pragma once

#include "battle/combat/abilities/ISpellCastEcsSystem.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/EntityRef.h"
#include "battle/world/Ptr.h"

namespace battle {

class EnemyManaSystem;
class ManaSystem;
class QuestGame;

// Casts the spells of both sides of a duel. Each side pays with its own energy.
class PvpSpellCastSystem : public IEcsSystem, public ISpellCastEcsSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    // The overloads without an id act for the current player.
    void UseAbility(int32_t index) override;
    void UseAbility(uint8_t id, int32_t index) override;
    // Despite its name, heroIndex is a hero type as a number and not a place in the team.
    void LS_UseAbility(uint8_t controllerID, int32_t heroIndex) override;
    // On false, type tells why the cast was refused.
    bool CanCast(int32_t index, CastProblemType& type) const override;
    bool CanCast(uint8_t id, int32_t index, CastProblemType& type) const override;

private:
    ManaSystem& PoolOf(uint8_t id) const;
    EntityRef FindHero(uint8_t id, int32_t heroType) const;

    Ptr<ManaSystem> manaSystem;
    Ptr<EnemyManaSystem> enemyManaSystem;
    Ptr<QuestGame> game;
};

}  // namespace battle
