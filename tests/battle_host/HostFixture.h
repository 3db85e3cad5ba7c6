/*
 * Builds a complete battle scene for a test and fails the test if anything was logged at warning
 * level or above. The constructor fills the resources and registers the services before it loads
 * the "Battles" scene, and then runs one frame. Tests move time on through Frames and RunUntil,
 * and reach the running battle through Host and Game. The destructor replaces the scene while the
 * services and the log sink are still in place, and checks the collected messages last.
 */
#pragma once

#include <Paths.h>
#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "base/files/Files.h"
#include "battle/Characters.h"
#include "battle/playing/BattleRecord.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/GameScreens.h"
#include "battle_host/IoCClientStartup.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scene.h"
#include "engine/sound/SoundIndex.h"
#include "engine/text/Letters.h"
#include "foundation/settings/StoredValues.h"
#include "math/Tables.h"

namespace battle_host {

// The battle host in its scene, with the real levels and bodies, but without graphics, screens or a server.
struct HostFixture : testing::Test {
    HostFixture() {
        // Installed before the rest of the set-up, so that warnings raised while the resources and
        // the scene load are counted too.
        engine::SetLogSink([this](engine::LogLevel level, std::string_view text) {
            if (level >= engine::LogLevel::Warning) complaints += std::string(text) + "\n";
        });
        foundation::OpenPreferences(":memory:");
        engine.version = "1.0";
        engine.layers.names.emplace_back("Hero");
        for (const std::string& folder :
             {paths::Assets("/art"), paths::Assets("/bodies"), paths::Templates()})
            engine.resources.AddFolder(folder);
        // Leaves out the real dialog's language button, whose class belongs to a library above battle_host.
        engine.resources.Add("LoginControl", [] { return R"({ "extends": "Dialogs/LogIn" })"; });
        AddSounds(engine.resources, paths::Assets("/sounds/index.json"));
        engine.letters.font = engine.resources.Load<engine::FontFamily>("Fonts/Text");
        foundation::ObjectExtensions::SetActive(services);
        RegisterBrokers(*services);
        engine.scenes.Load("Battles");
        DestroyNow(GameScreens::Instance);
        Frames(1);
    }
    ~HostFixture() override {
        engine.scenes.Load("Empty");
        foundation::ObjectExtensions::SetActive(nullptr);
        // The sink captures this, and complaints is the first member to be destroyed, so the sink
        // has to go while the destructor body still runs.
        engine::SetLogSink({});
        EXPECT_EQ(complaints, "");
    }

    static std::shared_ptr<battle::ReplayInfo> ReadLevel(const std::string& name) {
        const std::string path = paths::Levels("/") + name + ".json";
        auto record = battle::ReadBattleRecord(base::ReadFile(path), path);
        record->questInfo->debugHeroes = MakeSquad();
        return record;
    }
    // A Knight at (0, 2) and an Archer at (-2, 0), built anew on every call, so a test may change
    // its squad without touching another one.
    static battle::Configs MakeSquad() {
        battle::Configs squad;
        for (const auto& [kind, x, y] : {std::tuple("Knight", 0, 2), std::tuple("Archer", -2, 0)}) {
            auto hero = std::make_shared<battle::EntityConfig>(kind, 0, kind);
            hero->position = {battle::FP(x), battle::FP(y)};
            squad.Add(std::move(hero));
        }
        return squad;
    }

    // Runs frames of the engine. With 0 seconds the battle itself doesn't advance.
    void Frames(int count, float seconds = 0) {
        for (int i = 0; i < count; i++) engine.Step(seconds);
    }
    void RunUntil(const std::function<bool()>& condition, float seconds = 0) {
        // The limit of 30000 steps turns a condition that never holds into a failure instead of a
        // hang. The condition is evaluated once more by the assertion, so it must still hold on a
        // second call. A failed assertion leaves only this function, and the calling test goes on.
        for (int i = 0; i < 30000 && !condition(); i++) engine.Step(seconds);
        ASSERT_TRUE(condition());
    }
    GamePlayer& Host() const { return *GamePlayer::Instance; }
    // Needs a game that exists. After CreateNewGame, tests first wait until Host().GetGame() isn't
    // null.
    battle::QuestGame& Game() const { return *Host().GetGame(); }

    const battle::Characters characters;
    engine::Engine engine;
    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
    std::string complaints;
};

}  // namespace battle_host
