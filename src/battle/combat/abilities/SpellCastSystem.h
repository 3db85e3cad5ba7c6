#pragma once

#include "battle/combat/abilities/ISpellCastEcsSystem.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/world/EntityRef.h"

namespace battle {

class HeroesCooldownSystem;
class ManaSystem;
class QuestGame;
struct GameEntity;

// Casts the spells of the player's heroes. Duels, where both sides cast, use PvpSpellCastSystem instead.
class SpellCastSystem : public IEcsSystem, public ISpellCastEcsSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    void UseAbility(int32_t index) override;
    void UseAbility(uint8_t, int32_t index) override { UseAbility(index); }
    void LS_UseAbility(uint8_t controllerID, int32_t heroType) override;
    bool CanCast(int32_t index, CastProblemType& type) const override;
    bool CanCast(uint8_t, int32_t index, CastProblemType& type) const override {
        return CanCast(index, type);
    }

private:
    // Tells the hero to cast. False when it is casting already.
    bool TryUseAbility(GameEntity& hero);
    EntityRef FindHero(int32_t heroType) const;

    Ptr<HeroesCooldownSystem> heroesCooldownSystem;
    Ptr<ManaSystem> manaSystem;
    Ptr<QuestGame> game;
    Ptr<GameFrame> gameFrame;
};

}  // namespace battle
