#pragma once

#include "base/collections/OrderedMap.h"
#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/world/EntityRef.h"

namespace battle {

class QuestGame;

// The cooldown between two spells of a hero. With a duration of 0 there is none.
class HeroesCooldownSystem : public IEcsSystem, public IEcsSimulateSystem, public base::SerializableState {
public:
    HeroesCooldownSystem() = default;
    explicit HeroesCooldownSystem(int32_t seconds);

    int32_t GetPriority() const override { return Priority(SystemPriority::Normal); }
    void Inject(Injector& inject) override;

    void StartCooldownForHero(const EntityRef& hero);
    bool CanCast(const EntityRef& hero) const;
    // In seconds.
    int32_t GetCooldownDuration() const { return CooldownDuration; }

    void Simulate(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override;

private:
    Ptr<QuestGame> game;

    // The remaining cooldown of each hero, in steps.
    base::OrderedMap<EntityRef, int32_t> heroCooldownTicks;
    int32_t CooldownDurationTicks = 0;
    int32_t CooldownDuration = 0;
};

}  // namespace battle
