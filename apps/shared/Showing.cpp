/*
 * Drives the engine frame by frame: by the clock in a live window, otherwise in fixed steps of a
 * sixtieth of a second. In each frame the script first gives its input, then the engine runs, and
 * then the pictures that the script asked for are read, saved and compared. Run repeats this until
 * something ends the program, lets the script check its end, and writes the recorded sound last.
 */
#include "Showing.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <thread>
#include <utility>

#include "Footprint.h"
#include "Loudness.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/input/Input.h"
#include "engine/sound/Audio.h"
#include "engine/text/Letters.h"

using engine::Engine;
using Clock = std::chrono::steady_clock;

namespace {

constexpr float frameTime = 1.0f / 60;

// Returns the processor time of this thread, which other programs don't change.
double GetWorkMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

}  // namespace

void FrameCosts::Count(double frameMilliseconds, const engine::FrameStatistics& statistics) {
    ++frames;
    milliseconds += frameMilliseconds;
    longest = std::max(longest, frameMilliseconds);
    drawCalls = std::max(drawCalls, statistics.drawCalls);
    vertices += statistics.vertices;
}

Showing::Showing(const std::string& title, const ShowOptions& options, std::string_view unseen)
    : options(options) {
    // The trace and the pictures go into this folder, so it has to exist before the trace is
    // opened.
    std::filesystem::create_directories(options.folder);
    if (options.script) {
        trace.WriteTo(options.folder + "/trace.txt");
        WithPlace(GetScriptName(), [&] {
            script.emplace(base::ReadFile(*options.script), trace, options.ways, options.guide,
                           options.incidents);
        });
    }
    if (options.bench)
        counter = std::make_unique<engine::GraphicsDevice>(options.size.x, options.size.y);
    else
        window = std::make_unique<engine::Window>(title, options.size.x, options.size.y);
    Engine& engine = Engine::Get();
    engine.renderer.SetDevice(window ? &window->GetDevice() : counter.get());
    const bool isLive = window && !window->IsOffscreen();
    // This has to wait until the window exists, which tells whether there is a display. In a live
    // window the player gives the input instead, and a script from the options goes first.
    if (!script && !isLive && !unseen.empty()) script.emplace(unseen, trace);
    engine.letters.areComplete = !isLive;
    if (options.sound)
        engine.audio.recording = &heard;
    else if (isLive)
        engine.audio.OpenCard();
}

Showing::~Showing() {
    // The engine holds pointers to the sound buffer and the device. Both are members, so it has to
    // let go of them before they are destroyed.
    Engine::Get().audio.recording = nullptr;
    Engine::Get().renderer.SetDevice(nullptr);
}

bool Showing::Run() {
    while (!IsOver()) RunFrame();
    // This runs the last steps of the script, so it comes before the sound is measured and saved.
    // If it throws, no sound is written.
    const bool isPlayed = !script || EndScript();
    if (options.sound) {
        MeasureLoudness(heard).Print();
        engine::SaveWav(*options.sound, heard);
    }
    return isPlayed;
}

void Showing::RunFrames(int count) {
    for (int i = 0; i < count; ++i) RunFrame();
}

engine::Picture Showing::TakePicture() {
    Engine::Get().renderer.drawsFrames = true;
    Step();
    return window->GetDevice().ReadPicture();
}

FrameCosts Showing::Measure(int frames) {
    constexpr int warmUp = 30;
    if (!counter) counter = std::make_unique<engine::GraphicsDevice>(options.size.x, options.size.y);
    Engine::Get().renderer.SetDevice(counter.get());
    RunFrames(warmUp);
    // Discards the costs of the first 30 frames, so that work done only at the beginning doesn't
    // distort the result.
    costs = {};
    RunFrames(frames);
    return costs;
}

bool Showing::IsOver() const {
    const Engine& engine = Engine::Get();
    return engine.IsQuitting() || (script && script->IsOver()) || engine.time.realSeconds >= options.until;
}

void Showing::RunFrame() {
    if (window) engine::TakeWindowEvents(*window);
    std::vector<Script::Shot> shots;
    if (script) {
        // Play comes before the engine's step, so that the input takes effect in this frame and
        // the pictures show its result.
        WithPlace(GetScriptName(), [this] { script->Play(Engine::Get().time.realSeconds); });
        shots = script->TakeShots();
    }
    if (window && !window->IsOffscreen()) {
        RunLiveFrame();
    } else {
        Engine::Get().renderer.drawsFrames = counter || !shots.empty();
        Step();
        const bool isForOthers = script && script->IsWaitingForOthers(Engine::Get().time.realSeconds);
        // A step covers one sixtieth of a second of the program's time. Sleeping as long keeps
        // that time from running ahead of the other program's.
        if (isForOthers || isWaiting()) std::this_thread::sleep_for(std::chrono::duration<float>(frameTime));
    }
    // With --bench there is no window, so the script's pictures are neither saved nor compared.
    if (window) Save(shots);
}

void Showing::RunLiveFrame() {
    const auto now = Clock::now();
    // The exchange yields the time of the previous frame and stores the new one. The first frame
    // gets the time since this object was made.
    Engine::Get().Run(std::chrono::duration<double>(now - std::exchange(lastFrame, now)).count());
    window->Present();
}

void Showing::Step() {
    // Asked before the step, which may change the answer: the frame that uncovers the screen still
    // counts as covered.
    const bool isSeen = !isCovered();
    const auto start = Clock::now();
    const double startOfWork = GetWorkMilliseconds();
    Engine::Get().Step(frameTime);
    const std::chrono::duration<double, std::milli> spent = Clock::now() - start;
    if (!counter) return;
    // Costs use the processor time of this thread, while the wait below needs the real time that
    // has passed.
    const double work = GetWorkMilliseconds() - startOfWork;
    costs.Count(work, counter->GetStatistics());
    if (!isSeen) return;
    KeepSlowest(work);
    WaitForTextures(spent.count());
}

// Sleeps for the rest of the frame, so that the threads that read textures have as much time as in the game.
void Showing::WaitForTextures(double spentMilliseconds) {
    if (counter->GetStatistics().isWhole) {
        keptFrames = 0;
        return;
    }
    // Counts successive frames that weren't whole; covered frames neither add to the run nor end
    // it. Runs of 4, 7 and 5 frames leave 7, with the second at which that run ended.
    if (++keptFrames > standstill.frames) standstill = {keptFrames, Engine::Get().time.realSeconds};
    const std::chrono::duration<double, std::milli> left(frameTime * 1e3 - spentMilliseconds);
    // After 6 ms of work about 10.7 ms are left. If the frame took longer than its share, the rest
    // is negative and this returns at once.
    std::this_thread::sleep_for(left);
}

void Showing::KeepSlowest(double milliseconds) {
    constexpr size_t kept = 10;
    // The list is sorted from the slowest frame down. A new one goes before the first that is
    // faster, so it comes after its equals. In a full list without a faster one it is dropped.
    const auto place = std::ranges::find_if(
        slowest, [&](const SlowFrame& frame) { return frame.milliseconds < milliseconds; });
    if (place == slowest.end() && slowest.size() == kept) return;
    slowest.insert(place,
                   {milliseconds, Engine::Get().time.realSeconds, counter->GetStatistics().newTextures});
    if (slowest.size() > kept) slowest.pop_back();
}

void Showing::Save(const std::vector<Script::Shot>& shots) {
    for (const Script::Shot& shot : shots) {
        engine::Picture picture = window->GetDevice().ReadPicture();
        // Saved before the comparison, which may throw, so that the differing picture can still be
        // looked at.
        if (options.writesPictures) picture.SavePng(options.folder + "/" + shot.name + ".png");
        WithPlace(GetScriptName(), [&] { Compare(shot, picture); });
        pictureTaken(shot.name, picture);
        if (options.tellsMemory) fmt::print("{}\n", DescribeFootprint(shot.name));
        // Stored last, because the move empties the picture, and because a comparison with the
        // same name has to find the earlier one.
        if (shot.isWanted) pictures.insert_or_assign(shot.name, std::move(picture));
    }
}

void Showing::Compare(const Script::Shot& shot, const engine::Picture& picture) const {
    if (shot.other.empty()) return;
    const auto other = pictures.find(shot.other);
    if (other == pictures.end()) throw ScriptError(shot.line, "There is no earlier picture " + shot.other);
    if ((other->second == picture) != shot.isSame)
        throw ScriptError(shot.line, fmt::format("\"{}\" {} \"{}\"", shot.name,
                                                 shot.isSame ? "differs from" : "is equal to", shot.other));
}

bool Showing::EndScript() {
    Engine::Get().renderer.drawsFrames = false;
    // The last release of a finger may not have been processed yet.
    for (int frame = 0; frame < 2; ++frame) Step();
    // Reached if the time was up or the engine quit first. That is no fault of the script, so it
    // is only logged, and the end isn't checked.
    if (!script->IsOver()) {
        base::LogInfo("The script wasn't played to its end");
        return false;
    }
    WithPlace(GetScriptName(), [this] { script->CheckEnd(); });
    return true;
}
