#include "Showing.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <thread>
#include <utility>

#include "base/files/Files.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/input/Input.h"
#include "engine/sound/Audio.h"
#include "engine/text/Letters.h"

using engine::Engine;
using Clock = std::chrono::steady_clock;

namespace {

constexpr float frameTime = 1.0f / 60;

}  // namespace

void FrameCosts::Count(double frameMilliseconds, int calls) {
    ++frames;
    milliseconds += frameMilliseconds;
    longest = std::max(longest, frameMilliseconds);
    drawCalls = std::max(drawCalls, calls);
}

Showing::Showing(const std::string& title, const ShowOptions& options) : options(options) {
    if (options.script)
        script = WithPlace(*options.script, [&] { return Script(base::ReadFile(*options.script)); });
    std::filesystem::create_directories(options.folder);
    if (options.bench)
        counter = std::make_unique<engine::GraphicsDevice>(options.size.x, options.size.y);
    else
        window = std::make_unique<engine::Window>(title, options.size.x, options.size.y);
    Engine& engine = Engine::Get();
    engine.renderer.SetDevice(window ? &window->GetDevice() : counter.get());
    const bool isLive = window && !window->IsOffscreen();
    engine.letters.areComplete = !isLive;
    if (options.sound)
        engine.audio.recording = &heard;
    else if (isLive)
        engine.audio.OpenCard();
}

Showing::~Showing() {
    Engine::Get().audio.recording = nullptr;
    Engine::Get().renderer.SetDevice(nullptr);
}

void Showing::Run() {
    Engine& engine = Engine::Get();
    for (auto last = Clock::now(); !engine.IsQuitting() && !(script && script->IsOver());) {
        if (window) engine::TakeWindowEvents(*window);
        const auto pictures = PlayScript();
        if (!window || window->IsOffscreen()) {
            engine.renderer.drawsFrames = counter || !pictures.empty();
            Step();
            if (isWaiting()) std::this_thread::sleep_for(std::chrono::duration<float>(frameTime));
        } else {
            const auto now = Clock::now();
            engine.Run(std::chrono::duration<double>(now - std::exchange(last, now)).count());
            window->Present();
        }
        if (window) Save(pictures);
    }
    if (options.sound) engine::SaveWav(*options.sound, heard);
}

void Showing::Step() {
    const auto start = Clock::now();
    Engine::Get().Step(frameTime);
    const std::chrono::duration<double, std::milli> spent = Clock::now() - start;
    if (counter) costs.Count(spent.count(), counter->GetStatistics().drawCalls);
}

std::vector<std::string> Showing::PlayScript() {
    if (!script) return {};
    return WithPlace(*options.script, [this] { return script->Play(Engine::Get().time.realSeconds); });
}

void Showing::Save(const std::vector<std::string>& pictures) {
    for (const std::string& name : pictures)
        window->GetDevice().ReadPicture().SavePng(options.folder + "/" + name + ".png");
}
