#pragma once

#include "battle/stepping/EcsSystems.h"
#include "battle/world/DamageBlock.h"

namespace battle {

class DamageEffectsSystem;
class QuestGame;

// The system through which all damage and healing between units goes.
class DamageSystem : public IEcsSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    // Lets the effects of both units change the damage, and applies it to the health that the target will
    // have after this step. Then attaches effectRef to the target, or frees it. effectRef may be invalid.
    void SendDamage(DamageBlock& damage, const EntityRef& effectRef);
    void SendDamage(const EntityRef& source, const EntityRef& targetRef, FP startDamage, DamageType type,
                    const EntityRef& effectRef = {});
    void SendSpecialDamage(const EntityRef& source, const EntityRef& targetRef, FP startDamage,
                           const EntityRef& effectRef = {});

    // Sends the hits of this step to the views.
    void SendDamageEventToUI();

private:
    void SendDamageEffect(const DamageBlock& damageBlock, const EntityRef& effectRef);
    void OnDamageReceive(DamageBlock& damage, const EntityRef& effectRef);
    void HitProcess(const DamageBlock& damage, bool hitDamaged, bool hitHealed);

    Ptr<QuestGame> game;
    Ptr<DamageEffectsSystem> damageEffectsSystem;
    // Emptied at the end of every step.
    FastList<DamageBlock> damages{128};
};

}  // namespace battle
