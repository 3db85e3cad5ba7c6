#pragma once

#include <Paths.h>
#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <thread>

#include "Assets.h"
#include "Player.h"
#include "SceneFile.h"
#include "Script.h"
#include "Stage.h"
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "foundation/settings/StoredValues.h"
#include "net/account/Account.h"
#include "net/account/Events.h"

// A scene of the gallery, with its account and its server, but without graphics.
struct SceneFixture : testing::Test {
    SceneFixture() {
        engine::SetLogSink([this](engine::LogLevel level, std::string_view text) {
            if (level >= engine::LogLevel::Warning) complaints += std::string(text) + "\n";
        });
        foundation::OpenPreferences(":memory:");
        engine.SetScreen({.width = 1242, .height = 2208});
        OpenAssets();
        engine.resources.AddFolder(paths::Scenes("/templates"));
        player = std::make_unique<Player>();
        player->server->told.Add(nullptr, [this](std::string_view kind, std::string_view what) {
            if (kind == "Sent") sent += std::string(what) + "\n";
        });
    }
    ~SceneFixture() override {
        engine.scenes.Load("Empty");
        player.reset();
        engine::SetLogSink({});
        EXPECT_EQ(complaints, "");
    }

    // Opens a scene. "change" may edit the text of its file before that.
    void Open(const std::string& name, std::string (*change)(const std::string& text) = nullptr) {
        const std::string text = base::ReadFile(paths::Scenes("/") + name + ".json");
        const SceneFile file(change ? change(text) : text);
        Update(file.account);
        const base::JsonDocument replies(file.replies, base::JsonSyntax::Relaxed);
        player->server->AddReplies(replies.Root());
        engine.resources.Add("Scenes/" + name, [text = file.scene] { return text; });
        ASSERT_TRUE(OpenOnStage(name, file.mode));
        Wait(1);
    }
    // Changes the account, like an update from the server.
    void Update(const std::string& account) {
        const base::JsonDocument document(account, base::JsonSyntax::Relaxed);
        Player::Change(document.Root());
        net::Events::EventAccountUpdated();
        Wait(0.1f);
    }
    void Wait(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.02f) engine.Step(0.02f);
    }
    // Runs frames until something has happened on another thread, for a minute at most.
    void WaitUntil(const std::function<bool()>& condition) {
        for (int i = 0; i < 60'000 && !condition(); i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            engine.Step(0.02f);
        }
        ASSERT_TRUE(condition());
    }
    // Plays a line of a gallery script, like "touch Close".
    void Do(const std::string& action) {
        Script script("0 " + action, trace);
        for (double seconds = 0; !script.IsOver(); seconds += 0.02) {
            script.Play(seconds);
            engine.Step(0.02f);
        }
    }
    // The first component of this type in the scene. Throws if there is none.
    template <class T>
    T& Find() const {
        for (const auto& root : engine.scenes.GetLast().GetRoots())
            if (T* const found = root->template FindComponentBelow<T>()) return *found;
        throw std::logic_error("There is none");
    }
    // All visible texts below the object of this name, one per line.
    std::string See(const std::string& part) const {
        std::string seen;
        for (const auto& root : engine.scenes.GetLast().GetRoots())
            if (const auto* const object = root->FindDeepChild(part))
                for (const auto* text : object->FindComponentsBelow<engine::Text>())
                    seen += text->GetText() + "\n";
        return seen;
    }
    // The requests that were sent since the last call.
    std::string TakeSent() { return std::exchange(sent, {}); }

    engine::Engine engine;
    std::string complaints, sent;
    Trace trace;
    std::unique_ptr<Player> player;
};
