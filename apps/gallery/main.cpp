// Shows a scene: in a window, or in pictures when there is no display.

#include <fmt/format.h>

#include <cstdio>
#include <filesystem>
#include <limits>

#include "../shared/Assets.h"
#include "../shared/Showing.h"
#include "Brokers.h"
#include "LookOver.h"
#include "Options.h"
#include "Player.h"
#include "SceneFile.h"
#include "Stage.h"
#include "base/FunctionRef.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/core/Random.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/settings/StoredValues.h"
#include "shell/notices/NotificationManager.h"

namespace {

// A mistake that the log has told already.
struct Told {};

std::string NameOf(const Options& options) { return std::filesystem::path(options.scene).stem().string(); }

std::optional<ui::DialogMode> ReadMode(const std::string& text) {
    const base::JsonDocument document(text, base::JsonSyntax::Relaxed);
    if (document.Root().Type() == base::JsonType::Null) return {};
    const auto known = base::EnumFromName<ui::DialogMode>(document.Root().AsString());
    if (!known) throw std::runtime_error("There is no mode " + text);
    return known;
}

void OpenScene(const Options& options, Player& player) {
    const SceneFile file(base::ReadFile(options.scene));
    const base::JsonDocument account(file.account, base::JsonSyntax::Relaxed);
    const base::JsonDocument replies(file.replies, base::JsonSyntax::Relaxed);
    player.Change(account.Root());
    player.server->AddReplies(replies.Root());

    engine::Engine& engine = engine::Engine::Get();
    engine.resources.Add(
        "Scenes/" + NameOf(options), [text = file.scene] { return text; }, options.scene);
    bool isWrong = false;
    base::SetLogSink(
        [&isWrong](base::LogLevel level, std::string_view) { isWrong |= level == base::LogLevel::Error; });
    const bool isOpen = OpenOnStage(NameOf(options), ReadMode(file.mode));
    base::SetLogSink({});
    if (isWrong) throw Told();
    if (!isOpen) throw std::runtime_error(options.scene + " holds no scene");
}

// Milliseconds and draw calls of a frame, without a driver.
void Measure(Showing& showing) {
    constexpr int warmUp = 30, measured = 300;
    showing.RunFrames(warmUp);
    showing.costs = {};
    showing.RunFrames(measured);
    const FrameCosts& costs = showing.costs;
    fmt::print("{{\"milliseconds\":{:.3f},\"longest\":{:.3f},\"drawCalls\":{},\"vertices\":{}}}\n",
               costs.milliseconds / measured, costs.longest, costs.drawCalls, costs.vertices / measured);
}

// Opens the scene, and lets somebody do with it what he wants.
void Show(const Options& options, base::FunctionRef<void(Showing&)> run) {
    engine::Engine engine;
    engine.SetScreen(options.GetScreen());
    // All runs take the same frames.
    engine.scenes.loadingShare = std::numeric_limits<double>::infinity();
    if (options.home) {
        std::filesystem::create_directories(*options.home);
        foundation::OpenPreferences(*options.home + "/preferences");
    }
    OpenAssets();
    foundation::Terms::SetLanguage(options.language);
    engine.resources.AddFolder(ZELVAN_SCENES "/templates");
    foundation::ApplicationSettings::FollowDisplay();
    const Brokers brokers;
    Player player;
    shell::NotificationManager::Create();
    Showing showing("Gallery: " + NameOf(options), options, fmt::format("0.48 picture {}", NameOf(options)));
    Brokers::asked.Add(&showing.trace,
                       [&](const std::string& question) { showing.trace.Note("Asked", question); });
    player.server->told.Add<&Trace::Note>(&showing.trace);
    OpenScene(options, player);
    engine::SetRandomSeed(1);
    run(showing);
}

int Run(const Options& options) {
    if (options.isLookedOver)
        return LookOver(options, [](const Options& one, const std::function<void()>& look) {
            Show(one, [&](Showing& showing) {
                showing.RunFrames(60);
                look();
            });
        });
    Show(options, [&](Showing& showing) { options.bench ? Measure(showing) : showing.Run(); });
    return 0;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc == 1) {
        fmt::print("{}\n", Usage());
        return 0;
    }
    base::StartLog("gallery");
    try {
        const int status = Run(ParseOptions(argc, argv));
        if (std::fflush(stdout) != 0) throw std::runtime_error("Can't write the result");
        return status;
    } catch (const Told&) {
        return 2;
    } catch (const std::exception& error) {
        fmt::print(stderr, "gallery: {}\n", error.what());
        return 2;
    }
}
