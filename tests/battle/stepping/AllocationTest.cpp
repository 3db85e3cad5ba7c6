#include "Allocations.h"
#include "battle/Campaign.h"
#include "battle/Characters.h"
#include "battle/combat/CombatLogSystem.h"

namespace battle {
namespace {

// A system that notices new units and commands.
struct Newcomers : IEcsSystem, IEcsEntityCreateSystem, IEcsExecuteCommandSystem {
    bool came = false;
    void OnEntityCreate(const EntityRef&) override { came = true; }
    void Execute(const Command&) override { came = true; }
};

TEST(AllocationTest, ARunningStepTakesNoMemory) {
    const Characters characters;
    const auto newcomers = std::make_shared<Newcomers>();
    Campaign battle({.observer = newcomers});
    // The combat log would allocate memory, because it keeps every hit.
    battle.game.GetSystem<CombatLogSystem>()->Deactivate();

    int32_t quiet = 0;
    int64_t taken = 0;
    bool cameBefore = true;
    for (int32_t i = 0; !battle.game.IsComplete(); i++) {
        battle.SendInput();
        newcomers->came = false;
        const int64_t before = Allocations::Now().count;
        battle.game.Simulate();
        // The step before may allocate memory, too, because it creates the command that this one executes.
        if (!cameBefore && !newcomers->came) {
            quiet++;
            EXPECT_EQ(taken, 0) << "step " << i - 1;
        }
        taken = Allocations::Now().count - before;
        cameBefore = newcomers->came;
    }
    EXPECT_GT(quiet, 900);
}

}  // namespace
}  // namespace battle
