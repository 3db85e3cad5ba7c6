/*
 * Runs the game inside a test, one frame at a time. The constructor starts it and clears its
 * greetings away, tests move it on with Frames and RunUntil, and the destructor fails the test if
 * a warning is left in complaints.
 */
#pragma once

#include <gtest/gtest.h>

#include <limits>

#include "Assets.h"
#include "Player.h"
#include "battle/Characters.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/Scene.h"
#include "foundation/settings/StoredValues.h"
#include "net/account/Account.h"
#include "net/link/TCPConnection.h"
#include "shell/main/MainController.h"
#include "shell/startup/Game.h"
#include "shell/startup/ScreenLoadUtils.h"
#include "ui/dialogs/ScreenLoad.h"

namespace shell {

// The whole game on its main screen, without graphics. The account is the one that the gallery shows.
struct GameFixture : testing::Test {
    GameFixture() {
        // Set before anything starts, so that warnings from loading count too.
        engine::SetLogSink([this](engine::LogLevel level, std::string_view text) {
            (level >= engine::LogLevel::Warning ? complaints : told) += std::string(text) + "\n";
        });
        foundation::OpenPreferences(":memory:");
        OpenAssets();
        engine.scenes.loadingShare = std::numeric_limits<double>::infinity();
        player = std::make_unique<Player>();
        game = std::make_unique<Game>("");
        RunUntil(&IsOnMainScreen);
        // Two dialogs greet the player: the gems for a new version, and the daily gift.
        for (int greeting = 0; greeting < 2; greeting++) {
            Frames(3);
            ui::UIControlStack::GetActive()->HideAll(false);
        }
    }
    ~GameFixture() override {
        // The game ends while the sink still collects, so its last warnings count. The sink holds
        // this, so it has to go before the strings do.
        game.reset();
        engine::SetLogSink({});
        EXPECT_EQ(complaints, "");
    }

    static bool IsOnMainScreen() { return MainController::Instance && !ui::ScreenLoad::IsActive(); }
    static net::TCPConnection& Link() { return *net::TCPConnection::Instance; }
    static MainController& Main() { return *MainController::Instance; }

    void Frames(int count) {
        for (int i = 0; i < count; i++) engine.Step(1.0f / 60);
    }
    void RunUntil(const std::function<bool()>& condition) {
        // A thousand frames are about 17 seconds of game time. The assertion below only leaves
        // this method, so the calling test goes on after a failure.
        for (int i = 0; i < 1000 && !condition(); i++) Frames(1);
        ASSERT_TRUE(condition());
    }

    const battle::Characters characters;
    engine::Engine engine;
    std::string complaints, told;
    std::unique_ptr<Player> player;
    std::unique_ptr<Game> game;
};

}  // namespace shell
