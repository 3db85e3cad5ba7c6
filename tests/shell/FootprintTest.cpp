#include <Paths.h>

#include "base/files/Files.h"
#include "battle/playing/BattleRecord.h"
#include "battle_host/GamePlayer.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/resources/Resources.h"
#include "math/Tables.h"
#include "shell/GameFixture.h"

namespace shell {
namespace {

// Measures the textures and sounds that the game keeps, in megabytes. Unlike the memory of the process, they
// are the same on every machine.
struct FootprintTest : GameFixture {
    FootprintTest() {
        engine.SetScreen({.width = 1080, .height = 1920});
        engine.renderer.SetDevice(&device);
    }
    ~FootprintTest() override { engine.renderer.SetDevice(nullptr); }

    // Waits until everything that is visible has been loaded.
    double MeasureTextures() {
        Frames(60);
        return static_cast<double>(device.CountTextureBytes()) / (1 << 20);
    }
    // Starts the battle for a tower. Its squad can be placed as soon as IsIdle() is true.
    static void Begin(const std::string& tower) {
        const std::string path = paths::Assets("/levels/tower") + tower + ".json";
        battle_host::Host().CreateNewGame(battle::ReadBattleRecord(base::ReadFile(path), path));
    }
    static bool IsIdle() { return !battle_host::Host().IsBusy() && !ui::ScreenLoad::IsActive(); }

    engine::GraphicsDevice device{1080, 1920};
};

TEST_F(FootprintTest, NothingStaysOfABattle) {
    EXPECT_LT(MeasureTextures(), 70);
    Main().GoToMapWindow();
    const double map = MeasureTextures();
    EXPECT_LT(map, 110);
    // These towers are in seven different landscapes.
    for (const char* tower : {"1", "8", "9", "12", "13", "16", "21"}) {
        SCOPED_TRACE(tower);
        Begin(tower);
        RunUntil(&IsIdle);
        EXPECT_LT(MeasureTextures(), 120);
        battle_host::Host().ExitGame();
        RunUntil(&IsIdle);
        EXPECT_NEAR(MeasureTextures(), map, 20);
    }
    // Short sounds stay in memory, and other resources are freed.
    EXPECT_LT(engine.resources.CountBytes(), size_t{30} << 20);
}

}  // namespace
}  // namespace shell
