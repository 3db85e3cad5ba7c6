#include <filesystem>

#include "battle_host/HostFixture.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

namespace battle_host {
namespace {

struct TemplatesTest : HostFixture {};

// Many screens are opened only at rare moments.
TEST_F(TemplatesTest, HaveNoMistake) {
    for (const auto& file : std::filesystem::directory_iterator(ZELVAN_TEMPLATES "/UIControls")) {
        const std::string name = "UIControls/" + file.path().stem().string();
        EXPECT_TRUE(engine.resources.Load<engine::Object>(name)) << name;
    }
}

}  // namespace
}  // namespace battle_host
