#include "Showing.h"

#include <chrono>
#include <filesystem>
#include <thread>
#include <utility>

#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/input/Input.h"
#include "engine/sound/Audio.h"
#include "engine/text/Letters.h"

using engine::Engine;

Showing::Showing(const std::string& title, glm::ivec2 size, std::optional<std::string> script,
                 std::string folder)
    : path(std::move(script)), folder(std::move(folder)), window(title, size.x, size.y) {
    if (path) this->script = WithPlace(*path, [&] { return Script(base::ReadFile(*path)); });
    std::filesystem::create_directories(this->folder);
    Engine& engine = Engine::Get();
    engine.renderer.SetDevice(&window.GetDevice());
    engine.letters.areComplete = window.IsOffscreen();
    if (!window.IsOffscreen()) engine.audio.OpenCard();
}

Showing::~Showing() { Engine::Get().renderer.SetDevice(nullptr); }

void Showing::Run() {
    using Clock = std::chrono::steady_clock;
    constexpr float frameTime = 1.0f / 60;
    Engine& engine = Engine::Get();
    for (auto last = Clock::now(); !engine.IsQuitting() && !(script && script->IsOver());) {
        engine::TakeWindowEvents(window);
        const auto pictures = PlayScript();
        if (window.IsOffscreen()) {
            engine.renderer.drawsFrames = !pictures.empty();
            engine.Step(frameTime);
            if (isWaiting()) std::this_thread::sleep_for(std::chrono::duration<float>(frameTime));
        } else {
            const auto now = Clock::now();
            engine.Run(std::chrono::duration<double>(now - std::exchange(last, now)).count());
            window.Present();
        }
        Save(pictures);
    }
}

std::vector<std::string> Showing::PlayScript() {
    if (!script) return {};
    return WithPlace(*path, [this] { return script->Play(Engine::Get().time.realSeconds); });
}

void Showing::Save(const std::vector<std::string>& pictures) {
    for (const std::string& name : pictures)
        window.GetDevice().ReadPicture().SavePng(folder + "/" + name + ".png");
}
