/*
 * Times the damage and effects systems alone, by calling them directly instead of simulating whole
 * steps of the game. Both systems are registered before the game is initialized, and the units and
 * their effects are made before the timed loop.
 */
#include <benchmark/benchmark.h>

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/QuestGame.h"

namespace battle {
namespace {

// The effects and hits of a step with 144 units, of which 40 are under effects and hit.
void EffectsAndHits(benchmark::State& state) {
    using namespace EffectsExtension;
    // Passed as the duration of each effect: 1,073,741,824, so large that the effects should
    // outlast the loop.
    constexpr int32_t forever = 1 << 30;
    QuestGame game(std::make_shared<QuestInfo>());
    GameFrame& frame = *game.CurrentFrame;
    frame.AiTables = {};
    frame.EcsSystems.Add(std::make_shared<DamageSystem>()).Add(std::make_shared<DamageEffectsSystem>());
    game.Initialize();
    const auto damage = frame.GetSystem<DamageSystem>();
    const auto effects = frame.GetSystem<DamageEffectsSystem>();
    for (int32_t i = 0; i < EntityMaxCount; i++) {
        const auto config = std::make_shared<EntityConfig>("Goblin1", 1, "");
        const EntityRef unit =
            frame.CreateEntity(config, frame.AllegianceData.EnemyController, {})->entity.entityRef;
        // The loop below picks its targets by their index in this list, so the units with effects
        // have to be the first ones added.
        frame.CurrentEntities.Add(unit);
        if (i >= 40) continue;
        effects->AddEffect(unit, RefOf(CreateColdEffect(frame, unit, forever)));
        effects->AddEffect(unit, RefOf(CreateIncreaseDamageEffect(frame, unit, 50, forever)));
        effects->AddEffect(unit, RefOf(CreateShieldEffect(frame, unit, 25, forever)));
    }
    for (auto _ : state) {
        effects->Simulate(frame);
        for (int32_t i = 0; i < 40; i++) {
            const EntityRef unit = frame.CurrentEntities[i];
            damage->SendDamage(unit, unit, FP::Epsilon, DamageType::Normal);
            // Puts the next health back to 1 after each hit, so that hits don't add up from one
            // iteration to the next.
            frame.GetGameEntity(unit)->HealthComponent.healthAmountNext = 1;
        }
        damage->SendDamageEventToUI();
    }
}
BENCHMARK(EffectsAndHits)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace battle
