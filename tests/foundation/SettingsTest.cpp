#include <gtest/gtest.h>

#include <filesystem>

#include "engine/Engine.h"
#include "foundation/settings/BaseParam.h"

namespace foundation {
namespace {

TEST(SettingsTest, AreAsTheyWereLeft) {
    const std::filesystem::path file = testing::TempDir() + "/zelvan-settings/values";
    std::filesystem::remove_all(file.parent_path());
    std::filesystem::create_directories(file.parent_path());
    OpenPreferences(file);
    engine::Engine engine;

    BoolParam sound("Sound", true);
    IntParam speed("Speed", 3);
    EXPECT_TRUE(sound.Value());
    EXPECT_EQ(speed.Value(), 3);
    EXPECT_FALSE(GetPreferences().Has("Speed"));

    int told = 0;
    sound.EventValueChanged.Add(nullptr, [&](bool value) { told += value ? 10 : 1; });
    sound.SetValue(false);
    sound.SetValue(false);
    EXPECT_EQ(told, 2);
    // One that the player chose is no longer the default's business.
    sound.SetDefault(true);
    EXPECT_FALSE(sound.Value());
    speed.SetDefault(2);
    EXPECT_EQ(speed.Value(), 2);
    speed.SetValue(4);

    OpenPreferences(file);
    EXPECT_FALSE(BoolParam("Sound", true).Value());
    EXPECT_EQ(IntParam("Speed", 3).Value(), 4);
    GetPreferences().SetInt("Sound", 2);
    EXPECT_FALSE(BoolParam("Sound", true).Value());
    OpenPreferences(":memory:");
}

}  // namespace
}  // namespace foundation
