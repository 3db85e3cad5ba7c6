// Shows a scene: in a window, or in pictures when there is no display.

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <memory>

#include "../shared/Script.h"
#include "Brokers.h"
#include "LookOver.h"
#include "Options.h"
#include "Trace.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/graphics/Window.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Audio.h"
#include "engine/sound/SoundIndex.h"
#include "engine/text/Letters.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/StoredValues.h"
#include "net/social/SocialManager.h"

using namespace engine;

namespace {

using Clock = std::chrono::steady_clock;

constexpr float frameTime = 1.0f / 60;

double SecondsSince(Clock::time_point start) {
    return std::chrono::duration<double>(Clock::now() - start).count();
}

// A mistake that the log has told already.
struct Told {};

// Waits for ever.
struct NoSignIn : net::ISignIn {
    void SignIn(std::function<void(std::optional<net::Identity>)>) override {}
};

// The scene on its way through the frames.
class Show {
public:
    explicit Show(const Options& options) : options(options) {
        if (options.script)
            script = WithPlace(*options.script, [&] { return Script(base::ReadFile(*options.script)); });
        engine.SetScreen(options.GetScreen());
        if (options.home) {
            std::filesystem::create_directories(*options.home);
            foundation::OpenPreferences(*options.home + "/preferences");
        }
        Brokers::Register();
        engine.layers.names = {"Default", "Figures", "Stage"};  // for what stands on cards, and before them
        engine.resources.AddFolder(ZELVAN_ASSETS "/art");
        engine.resources.AddFolder(ZELVAN_TEMPLATES);
        engine.resources.AddFolder(ZELVAN_SCENES "/templates");
        AddSounds(engine.resources, ZELVAN_ASSETS "/sounds/index.json");
        if (options.sound) engine.audio.recording = &heard;
        engine.letters.font = engine.resources.Load<FontFamily>("Fonts/Text");
        engine.letters.sprites = engine.resources.Load<TextSprites>("TextSprites");
        foundation::Terms::SetLanguage(options.language);
        // So that the buttons of these services are seen.
        for (const auto service :
             {net::SocialManager::ServiceEnum::googleId, net::SocialManager::ServiceEnum::fb})
            net::SocialManager::Register(service, std::make_unique<NoSignIn>());
        sceneName = std::filesystem::path(options.scene).stem().string();
        std::filesystem::create_directories(options.folder);
        if (script) trace = std::make_unique<Trace>();
        LoadScene();
    }
    ~Show() {
        net::SocialManager::Clear();
        engine.renderer.SetDevice(nullptr);
    }

    void RunUnseen(int frames) {
        GraphicsDevice device(options.size.x, options.size.y);
        engine.renderer.SetDevice(&device);
        for (int frame = 0; frame < frames; ++frame) engine.Step(frameTime);
        engine.renderer.SetDevice(nullptr);
    }

    // Milliseconds and draw calls of a frame, without a driver.
    void Measure() {
        constexpr int warmUp = 30, measured = 300;
        GraphicsDevice device(options.size.x, options.size.y);
        engine.renderer.SetDevice(&device);
        double sum = 0, longest = 0;
        int drawCalls = 0, vertices = 0;
        for (int frame = 0; frame < warmUp + measured; ++frame) {
            PlayScript();
            const auto start = Clock::now();
            engine.Step(frameTime);
            if (frame < warmUp) continue;
            const double milliseconds = SecondsSince(start) * 1000;
            sum += milliseconds;
            longest = std::max(longest, milliseconds);
            drawCalls = std::max(drawCalls, device.GetStatistics().drawCalls);
            vertices += device.GetStatistics().vertices;
        }
        fmt::print("{{\"milliseconds\":{:.3f},\"longest\":{:.3f},\"drawCalls\":{},\"vertices\":{}}}\n",
                   sum / measured, longest, drawCalls, vertices / measured);
        engine.renderer.SetDevice(nullptr);
    }

    void Run() {
        Window window("Gallery: " + sceneName, options.size.x, options.size.y);
        engine.renderer.SetDevice(&window.GetDevice());
        if (!window.IsOffscreen() && !options.sound) engine.audio.OpenCard();
        SetRandomSeed(1);
        window.IsOffscreen() ? RunOffscreen(window) : RunLive(window);
        engine.renderer.SetDevice(nullptr);
        // A finger that was lifted last may still have to move.
        for (int frame = 0; script && frame < 2; ++frame) engine.Step(frameTime);
        if (options.sound) SaveWav(*options.sound, heard);
        if (trace) trace->Save(options.folder + "/trace.txt");
    }

private:
    void LoadScene() {
        engine.resources.Add(
            "Scenes/" + sceneName, [text = base::ReadFile(options.scene)] { return text; }, options.scene);
        bool isWrong = false;
        SetLogSink([&isWrong](LogLevel level, std::string_view) { isWrong |= level == LogLevel::Error; });
        const bool isLoaded = engine.scenes.Load(sceneName);
        SetLogSink({});
        if (isWrong) throw Told();
        if (!isLoaded) throw std::runtime_error(options.scene + " holds no scene");
    }

    // Gives the names of the pictures to be taken after this frame.
    std::vector<std::string> PlayScript() {
        if (!script) return {};
        return WithPlace(*options.script, [this] { return script->Play(engine.time.realSeconds); });
    }

    void RunOffscreen(Window& window) {
        constexpr int frames = 30;
        engine.letters.areComplete = true;
        // So that what tells the time looks the same in every run.
        engine.time.utcClock = [this] {
            constexpr int64_t someDay = 639'000'000'000'000'000;
            return someDay + static_cast<int64_t>(engine.time.realSeconds * ticksPerSecond);
        };
        for (int frame = 1; script ? !script->IsOver() : frame <= frames; ++frame) {
            const double now = engine.time.realSeconds;
            engine.renderer.drawsFrames = script ? script->HasPicture(now) : true;
            auto pictures = PlayScript();
            if (!script && frame == frames) pictures.push_back(sceneName);
            engine.Step(frameTime);
            Save(window, pictures);
        }
    }

    void RunLive(Window& window) {
        for (auto last = Clock::now(); !engine.IsQuitting() && !(script && script->IsOver());) {
            TakeWindowEvents(window);
            const auto pictures = PlayScript();
            const double elapsed = SecondsSince(last);
            last = Clock::now();
            engine.Run(elapsed);
            Save(window, pictures);
            window.Present();
        }
    }

    void Save(Window& window, const std::vector<std::string>& pictures) const {
        for (const std::string& name : pictures)
            window.GetDevice().ReadPicture().SavePng(options.folder + "/" + name + ".png");
    }

    const Options& options;
    std::optional<Script> script;
    std::string sceneName;
    Engine engine;
    std::unique_ptr<Trace> trace;
    std::vector<float> heard;
};

}  // namespace

int main(int argc, char** argv) {
    if (argc == 1) {
        fmt::print("{}\n", Usage());
        return 0;
    }
    base::StartLog("gallery");
    try {
        const Options options = ParseOptions(argc, argv);
        if (options.isLookedOver)
            return LookOver(options, [](const Options& one, const std::function<void()>& look) {
                Show show(one);
                show.RunUnseen(60);
                look();
            });
        Show show(options);
        options.bench ? show.Measure() : show.Run();
        if (std::fflush(stdout) != 0) throw std::runtime_error("Can't write the result");
    } catch (const Told&) {
        return 2;
    } catch (const std::exception& error) {
        fmt::print(stderr, "gallery: {}\n", error.what());
        return 2;
    }
}
