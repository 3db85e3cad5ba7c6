// Shows a scene: in a window, or in pictures when there is no display.

#include <Paths.h>
#include <fmt/format.h>
#include <spdlog/spdlog.h>

#include <cstdio>
#include <filesystem>
#include <functional>
#include <limits>

#include "../shared/Assets.h"
#include "../shared/Guide.h"
#include "../shared/Help.h"
#include "../shared/KeptPictures.h"
#include "../shared/Showing.h"
#include "Brokers.h"
#include "Inspection.h"
#include "LookOver.h"
#include "Options.h"
#include "Player.h"
#include "SceneFile.h"
#include "Stage.h"
#include "base/FunctionRef.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "engine/Engine.h"
#include "engine/core/Random.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/settings/StoredValues.h"
#include "shell/notices/NotificationManager.h"

namespace {

// Thrown for a mistake that has already been logged.
struct Told {};

std::string NameOf(const GalleryOptions& options) {
    return std::filesystem::path(options.scene).stem().string();
}

void OpenScene(const GalleryOptions& options, Player& player) {
    const SceneFile file(base::ReadFile(options.scene));
    const base::JsonDocument account(file.account, base::JsonSyntax::Relaxed);
    const base::JsonDocument replies(file.replies, base::JsonSyntax::Relaxed);
    player.CheckNames(account.Root());
    player.Change(account.Root());
    player.server->AddReplies(replies.Root());

    engine::Engine& engine = engine::Engine::Get();
    engine.resources.Add(
        "Scenes/" + NameOf(options), [text = file.scene] { return text; }, options.scene);
    bool isWrong = false;
    base::SetLogSink(
        [&isWrong](base::LogLevel level, std::string_view) { isWrong |= level == base::LogLevel::Error; });
    const bool isOpen = OpenOnStage(NameOf(options), file.mode);
    base::SetLogSink({});
    if (isWrong) throw Told();
    if (!isOpen) throw std::runtime_error(options.scene + " holds no scene");
}

// Prints the milliseconds and draw calls of a frame.
void Bench(Showing& showing) {
    constexpr int frames = 300;
    const FrameCosts costs = showing.Measure(frames);
    fmt::print("{{\"milliseconds\":{:.3f},\"longest\":{:.3f},\"drawCalls\":{},\"vertices\":{}}}\n",
               costs.milliseconds / frames, costs.longest, costs.drawCalls, costs.vertices / frames);
}

// Plays the scene's script. Returns false after reporting pictures that differ, or other faults.
bool Test(Showing& showing, const GalleryOptions& options) {
    KeptPictures kept(NameOf(options), options.folder);
    showing.pictureTaken.Add<&KeptPictures::Compare>(&kept);
    bool isFine = true;
    base::SetLogSink(
        [&](base::LogLevel level, std::string_view) { isFine &= level == base::LogLevel::Info; });
    if (showing.Run()) kept.Finish();
    isFine &= Inspect(showing);
    base::SetLogSink({});
    return isFine && kept.AreSame();
}

// Opens the scene in an engine of its own, and calls "use" with it.
void Show(const GalleryOptions& options, const std::function<void(Showing&)>& use) {
    engine::Engine engine;
    engine.SetScreen(options.GetScreen());
    // Without a time limit for loading, all runs take the same number of frames.
    engine.scenes.loadingShare = std::numeric_limits<double>::infinity();
    if (options.home) {
        std::filesystem::create_directories(*options.home);
        foundation::OpenPreferences(*options.home + "/preferences");
    }
    OpenAssets();
    engine.version = "1.0";  // the version of the replays in the scenes
    engine.resources.AddFolder(paths::Scenes("/templates"));
    foundation::ApplicationSettings::FollowDisplay();
    foundation::Terms::SetLanguage(options.language);
    const Brokers brokers;
    Player player;
    shell::NotificationManager::Create();
    Showing showing("Gallery: " + NameOf(options), options, fmt::format("0.48 picture {}", NameOf(options)));
    Brokers::asked.Add(&showing.trace,
                       [&](const std::string& question) { showing.trace.Note("Asked", question); });
    player.server->told.Add<&Trace::Note>(&showing.trace);
    engine::SetRandomSeed(1);
    OpenScene(options, player);
    use(showing);
}

int LookOver(GalleryOptions options) {
    // No picture is needed, so this needs no graphics driver.
    options.bench = true;
    const int seconds = std::stoi(SceneFile(base::ReadFile(options.scene)).seconds);
    return LookOver(options, [seconds](const GalleryOptions& one, const std::function<void()>& look) {
        Show(one, [&](Showing& showing) {
            showing.RunFrames(60 * seconds);
            look();
        });
    });
}

int Test(GalleryOptions options) {
    bool isFine = false;
    Show(options, [&](Showing& showing) { isFine = Test(showing, options); });
    // The runs below log the same again, which would hide the faults among dozens of lines.
    spdlog::set_level(spdlog::level::warn);
    options.script.reset();
    for (const char* const language : {"en", "ru"}) {
        options.language = language;
        isFine &= LookOver(options) == 0;
    }
    return isFine ? 0 : 1;
}

// Returns the exit status of the program.
int Run(const GalleryOptions& options) {
    if (options.isLookedOver) return LookOver(options);
    if (options.isTest) return Test(options);
    Show(options,
         [&](Showing& showing) { options.bench ? Bench(showing) : static_cast<void>(showing.Run()); });
    return 0;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc == 1 || AsksForHelp(argc, argv)) {
        fmt::print("{}\n", GalleryUsage());
        return 0;
    }
    base::StartLog("gallery");
    try {
        GalleryOptions options = ParseGalleryOptions(argc, argv);
        Guide guide;
        options.guide = &guide;
        if (options.isTest) setenv("SDL_VIDEODRIVER", "offscreen", 1);
        const int result = Run(options);
        if (std::fflush(stdout) != 0) throw std::runtime_error("Can't write the result");
        return result;
    } catch (const Told&) {
        return 2;
    } catch (const std::exception& error) {
        fmt::print(stderr, "gallery: {}\n", error.what());
        return 2;
    }
}
