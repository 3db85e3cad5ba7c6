/*
 * Times whole steps of a crowded battle in which behaviour, damage, effects, shots and movement
 * run together. Crowd registers the systems, initializes and starts the game, adds the units and
 * runs one step before effects and shots are put on the units. Step replaces the crowd, with the
 * timer paused, once its battle has run for long enough, so the measured steps come from the same
 * stretch of a battle. The counters describe the crowd that is left at the end.
 */
#include <benchmark/benchmark.h>

#include "battle/Assets.h"
#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/movement/MoveSystem.h"
#include "battle/movement/ProjectileSystem.h"
#include "battle/stepping/CommandSystem.h"
#include "battle/stepping/MergeFramesSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/RandomSystem.h"
#include "math/FastRandom.h"

namespace battle {
namespace {

// Eight heroes among mobs of all common kinds, and bosses. Nobody dies.
class Crowd {
public:
    Crowd(int32_t units, int32_t underEffects, int32_t bosses) : game(std::make_shared<QuestInfo>()) {
        frame.EcsSystems.Add(std::make_shared<BehaviourSystem>())
            .Add(std::make_shared<DamageSystem>())
            .Add(std::make_shared<DamageEffectsSystem>())
            .Add(std::make_shared<ProjectileSystem>())
            .Add(std::make_shared<RandomSystem>(1, 2, 3))
            .Add(std::make_shared<MobGenerateSystem>())
            .Add(std::make_shared<NotParallelMoveSystem>())
            .Add(std::make_shared<MergeFramesSystem>())
            .Add(std::make_shared<CommandSystem>());
        game.Initialize();
        game.LS_StartGame();

        Add("GoldRunner", frame.AllegianceData.GoldHeroController, {0, -4});
        for (int32_t i = 0; i < 8; i++) Add("Knight", frame.AllegianceData.PlayerController, {i - 4, 0});
        constexpr const char* mobs[] = {"Goblin1", "Warg",    "Wyvern",      "Brakka1", "Ogre1",
                                        "Golem1",  "Goblin2", "FrogWarrior", "Crud1",   "GoblinArcher"};
        constexpr const char* bossKinds[] = {"GolemBoss", "RedDragon",    "Ravager", "Yeti",
                                             "OgreBoss3", "SwampMonster", "Kelgon",  "GenieBoss"};
        // The runner and the eight knights are the first nine units, so 40 units leave room for 31
        // enemies. With 8 bosses, i = 9 to 16 takes each boss kind once, beginning with the
        // second.
        for (int32_t i = 9; i < units; i++) {
            Add(i < 9 + bosses ? bossKinds[i % std::size(bossKinds)] : mobs[i % std::size(mobs)],
                frame.AllegianceData.EnemyController,
                {FP(random.GetRandom(10)) - 5, FP(random.GetRandom(30)) - 5});
        }
        // Units are only created above, not added to CurrentEntities by hand, so a step runs
        // before the list is indexed.
        game.Simulate();
        // Every third unit gets an effect, and the four kinds take turns. Ten effects go to
        // indices 1, 4 and so on up to 28, and forty reach up to 118, so 3 * (underEffects - 1) +
        // 1 has to stay below the number of units.
        for (int32_t i = 0; i < underEffects; i++) AddEffect(frame.CurrentEntities[i * 3 + 1], i % 4);
    }

    // Adds shots that never arrive.
    void HangShotsInTheAir() {
        const auto shots = frame.GetSystem<ProjectileSystem>();
        DamageBlock damage;
        damage.targetRef = frame.CurrentEntities[1];
        // Ends when no further homing projectile can be had, so the number of shots follows from
        // the frame's own limit and not from a constant here.
        while (const auto shot = frame.CreateHomingProjectile({0, 90, 0}, 0, damage))
            shots->Shoot(shot->entity.entityRef);
        for (int32_t i = 0; i < 6; i++)
            shots->Shoot(frame.CreatePositionalProjectile({0, 90, 0}, {}, 0, damage, 1)->entity.entityRef);
    }

    // Has to be declared before frame, which is bound to this game's current frame while the
    // members are initialized in order.
    QuestGame game;
    GameFrame& frame = *game.CurrentFrame;

private:
    void Add(const char* name, const AgentController& side, const FPVector2& place) {
        auto config = std::make_shared<EntityConfig>(name, 5, name);
        config->position = place;
        // The sides get opposite rotations: -1 for enemies, 1 for all others.
        config->rotation = {side.controllerID == AgentType::Enemy ? -1 : 1, 0};
        // Health of 1,073,741,824 outlasts the damage of a few hundred steps and keeps the number
        // of units steady.
        config->SetCustomValue(Parameter::health_amount, FP(1 << 30));
        frame.CreateEntity(config, side, {});
    }

    void AddEffect(const EntityRef& unit, int32_t kind) {
        using namespace EffectsExtension;
        constexpr int32_t always = 1 << 30;
        // The conditions make sure that only the chosen effect is created in the frame. The other
        // three entries are made from null and are never used.
        const EntityRef effects[] = {
            RefOf(kind == 0 ? CreateColdEffect(frame, unit, always) : nullptr),
            RefOf(kind == 1 ? CreateBurningDamageEffect(frame, unit, 1, 8, always) : nullptr),
            RefOf(kind == 2 ? CreateFreezingEffect(frame, unit, always) : nullptr),
            RefOf(kind == 3 ? CreateShieldEffect(frame, unit, 25, always) : nullptr),
        };
        frame.GetSystem<DamageEffectsSystem>()->AddEffect(unit, effects[kind]);
    }

    // Each crowd starts from the same seed, so crowds with equal arguments draw the same places.
    math::FastRandom random{42};
};

// Runs steps of a battle. The arguments are the numbers of units, of units under effects, and of bosses.
void Step(benchmark::State& state) {
    LoadCharacters();
    // After this many steps most mobs have passed the heroes.
    constexpr int32_t length = 300;
    // Filled in the first iteration, so the counters after the loop can rely on it as long as one
    // iteration has run.
    std::unique_ptr<Crowd> crowd;
    for (auto _ : state) {
        if (!crowd || crowd->frame.FrameCount > length) {
            // Building the units and shots would otherwise be counted as part of the step that
            // follows.
            state.PauseTiming();
            crowd = std::make_unique<Crowd>(static_cast<int32_t>(state.range(0)),
                                            static_cast<int32_t>(state.range(1)),
                                            static_cast<int32_t>(state.range(2)));
            crowd->HangShotsInTheAir();
            state.ResumeTiming();
        }
        crowd->game.Simulate();
    }
    // Counts the units that really have an effect at the end, which can differ from the number
    // asked for.
    int32_t underEffects = 0;
    for (const EntityRef& unit : crowd->frame.CurrentEntities)
        underEffects += crowd->frame.GetGameEntity(unit)->DamageEffectComponent.activeEffects.Count > 0;
    state.counters["units"] = crowd->frame.CurrentEntities.Count();
    state.counters["underEffects"] = underEffects;
}
// Bosses take the places of common mobs, so each pair of runs with 0 and 8 bosses has the same
// number of units.
BENCHMARK(Step)
    ->Args({40, 10, 0})
    ->Args({40, 10, 8})
    ->Args({144, 40, 0})
    ->Args({144, 40, 8})
    ->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace battle
