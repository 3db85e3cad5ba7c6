/*
 * Checks that settings outlive a reopened store, that display settings reach the engine, and which
 * addresses may be opened. Parameters read and write the preferences opened last, which all tests
 * in the process share. The tests that change them therefore end by opening an empty store in
 * memory.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "base/diagnostics/Log.h"
#include "engine/Display.h"
#include "foundation/OpenAddress.h"
#include "foundation/settings/ApplicationSettings.h"

namespace foundation {
namespace {

TEST(SettingsTest, AreAsTheyWereLeft) {
    const std::filesystem::path file = testing::TempDir() + "/zelvan-settings/values";
    // Values left by an earlier run would hide the defaults expected below, so the folder is
    // emptied first.
    std::filesystem::remove_all(file.parent_path());
    std::filesystem::create_directories(file.parent_path());
    OpenPreferences(file);
    engine::Engine engine;

    BoolParam sound("Sound", true);
    IntParam speed("Speed", 3);
    EXPECT_TRUE(sound.Value());
    EXPECT_EQ(speed.Value(), 3);
    // Reading a default doesn't store it, which is why SetDefault can still change speed from 3 to
    // 2 further down.
    EXPECT_FALSE(GetPreferences().Has("Speed"));

    int told = 0;
    sound.EventValueChanged.Add(nullptr, [&](bool value) { told += value ? 10 : 1; });
    sound.SetValue(false);
    sound.SetValue(false);
    // Two calls with false add 1 each: the event is raised even when the value stays the same.
    EXPECT_EQ(told, 2);
    // A new default doesn't change a value that the player has chosen.
    sound.SetDefault(true);
    EXPECT_FALSE(sound.Value());
    speed.SetDefault(2);
    EXPECT_EQ(speed.Value(), 2);
    speed.SetValue(4);

    // Opening the file again forces the values to come from storage. The defaults given next, true
    // and 3, differ from the stored ones, so a lost value would show.
    OpenPreferences(file);
    EXPECT_FALSE(BoolParam("Sound", true).Value());
    EXPECT_EQ(IntParam("Speed", 3).Value(), 4);
    // A stored 2 reads as false, although it isn't zero and the default is true.
    GetPreferences().SetInt("Sound", 2);
    EXPECT_FALSE(BoolParam("Sound", true).Value());
    OpenPreferences(":memory:");
}

TEST(SettingsTest, GovernTheDisplay) {
    namespace Settings = ApplicationSettings;
    engine::Engine engine;
    engine.SetScreen({.width = 1081, .height = 2400});
    // An index past the end is brought back to the last of the three resolutions.
    Settings::ResolutionIndex.SetValue(7);
    Settings::FollowDisplay();
    EXPECT_EQ(Settings::ResolutionIndex.Value(), 2);

    // These are a half, two thirds and the whole of 1081 by 2400. Widths come out even: 540.5
    // gives 540, about 720.7 gives 722, and 1081 gives 1082, which the screen then caps at 1081.
    const std::array<int, 2> sizes[] = {{540, 1200}, {722, 1600}, {1082, 2400}};
    for (int index = 0; index < 3; index++) {
        Settings::ResolutionIndex.SetValue(index);
        EXPECT_EQ((std::array{Settings::Current().Width, Settings::Current().Height}), sizes[index]);
        // A resolution above that of the screen would only blur the picture.
        EXPECT_EQ(engine.GetScreen().width, std::min(sizes[index][0], 1081));
    }
    EXPECT_THROW(Settings::ChangeResolution(3), std::out_of_range);
    EXPECT_EQ(Settings::Current().Width, 1082);

    Settings::ResolutionIndex.SetValue(0);
    // The chosen half is applied to the new size without a call from the test: 300 becomes 150.
    engine.SetScreen({.width = 400, .height = 300});
    EXPECT_EQ(engine.GetScreen().height, 150) << "half of the window's new height";

    for (const bool isHigh : {false, true}) {
        Settings::IsHighFrameRate.SetValue(isHigh);
        EXPECT_EQ(engine.display.frameRate, isHigh ? 60 : 30);
    }
    OpenPreferences(":memory:");
    // The index outlives this test, so it is put back to full resolution.
    Settings::ResolutionIndex.SetValue(2);
}

TEST(SettingsTest, OpenNothingButPagesAndUpdates) {
    std::vector<std::string> opened;
    base::SetLogSink([&](base::LogLevel level, std::string_view text) {
        if (level == base::LogLevel::Info) opened.emplace_back(text);
    });
    // Each address is tried as a page and as an update. Web addresses pass both times and in
    // either letter case, the market address passes once, and the rest leave no log line.
    for (const char* address :
         {"https://zelvan.example/eula", "HTTP://zelvan.example", "market://details?id=zelvan",
          "file:///etc/passwd", "javascript:alert(1)", "--help", "https", ""}) {
        OpenAddress(address);
        OpenAddress(address, AddressKind::Update);
    }
    // The sink refers to the local list, so it must be gone before the list is.
    base::SetLogSink({});
    EXPECT_EQ(opened,
              (std::vector<std::string>{"Opens https://zelvan.example/eula",
                                        "Opens https://zelvan.example/eula", "Opens HTTP://zelvan.example",
                                        "Opens HTTP://zelvan.example", "Opens market://details?id=zelvan"}));
}

}  // namespace
}  // namespace foundation
