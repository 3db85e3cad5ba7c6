/*
 * Provides a battle with the systems for behaviour, damage, projectiles and spawning, so that a
 * test can place units, step the battle and ask who was hit, when and how hard. Sent damage
 * arrives as an event during a step and is kept in a list that HitsOn() filters by target.
 * LetUnitsOnly() must run before the units that it is meant for are added.
 */
#pragma once

#include <vector>

#include "battle/TestBattle.h"
#include "battle/ai/AiType.h"
#include "battle/ai/BehaviourSystem.h"
#include "battle/ai/tree/TreeBuilder.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

// A battle in which units act, hit, shoot and die. It notes every hit.
class Arena : public TestBattle {
public:
    // Two arenas made with the default spawner have the same systems, which is what restoring a
    // snapshot of one into the other needs.
    explicit Arena(const std::shared_ptr<IEcsSystem>& spawner = std::make_shared<MobGenerateSystem>())
        : TestBattle({std::make_shared<BehaviourSystem>(), std::make_shared<DamageSystem>(),
                      std::make_shared<DamageEffectsSystem>(), std::make_shared<ProjectileSystem>(),
                      std::make_shared<RandomSystem>(1, 2, 3), spawner}) {
        // The base class has already started the game here, and the list of hits exists, so the
        // handler can fill it.
        game.Subscribe<&Arena::OnDamageSent>(this);
    }

    // Units that are added from now on without an ai_type get this node as their only behaviour.
    template <class Node, auto... arguments>
    void LetUnitsOnly() {
        // The row is static because it has to outlive this call: units that are added later are
        // built from it. The table for heroes stays empty, so a name doesn't choose a tree.
        static constexpr AiFactory::MobChoice choices[] = {
            {AiType::MeleeOnMove, [](GameFrame& frame, const EntityRef& unit) {
                 const TreeBuilder builder(frame, unit);
                 return builder.FirstOf({builder.Make<Node>(arguments...)});
             }}};
        frame.AiTables = {{}, choices};
    }

    // Adds an enemy that looks toward smaller Z, where the heroes come from.
    EntityRef AddMob(const FPVector2& place, const Values& values = {}) {
        return AddFacing({-1, 0}, AgentType::Enemy, place, values);
    }
    // Adds a unit with 1000 health that only stands there.
    EntityRef AddTarget(const FPVector2& place, AgentType side = AgentType::Player, const Values& more = {}) {
        Values values = {{Parameter::ai_type, Value(AiType::Nothing)},
                         {Parameter::health_amount, Value(FP(1000))}};
        // The extra values come last, so they are set after the two defaults.
        values.insert(values.end(), more.begin(), more.end());
        return AddFacing({1, 0}, side, place, values);
    }

    // The unit must have a current action, because the pointer isn't checked.
    BaseAction& Action(const EntityRef& unit) { return *frame.GetActionMachine(unit)->GetCurrentAction(); }

    struct Hit {
        int32_t step;  // 1 for the first
        FP amount;

        friend bool operator==(const Hit&, const Hit&) = default;
        friend std::ostream& operator<<(std::ostream& out, const Hit& hit) {
            return out << hit.amount.ToString() << " in step " << hit.step;
        }
    };
    using Hits = std::vector<Hit>;
    Hits HitsOn(const EntityRef& unit) const {
        Hits found;
        for (const auto& [target, hit] : hits) {
            if (target == unit) found.push_back(hit);
        }
        return found;
    }

private:
    EntityRef AddFacing(const FPVector2& rotation, AgentType side, const FPVector2& place,
                        const Values& values) {
        auto config = std::make_shared<EntityConfig>("Unit", 0, "unit");
        config->position = place;
        config->rotation = rotation;
        for (const auto& [key, value] : values) config->SetCustomValue(key, value);
        return AddUnit(config, side);
    }

    void OnDamageSent(const DamageSentEvent& event) {
        const DamageBlock& block = event.damageBlock;
        FP amount;
        // A block can carry several damages, which count as one hit: 20 and 12 are noted as 32.
        for (int32_t i = 0; i < block.GetDamageCount(); i++) amount += block.GetDamage(i).damage;
        hits.push_back({block.targetRef, {frame.FrameCount + 1, amount}});
    }

    std::vector<std::pair<EntityRef, Hit>> hits;
};

}  // namespace battle
