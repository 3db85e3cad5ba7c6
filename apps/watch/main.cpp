// Shows a battle: in a window, or in pictures when there is no display.

#include <Paths.h>
#include <fmt/format.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <limits>

#include "../shared/Assets.h"
#include "../shared/Fight.h"
#include "../shared/Help.h"
#include "../shared/KeptPictures.h"
#include "../shared/Loudness.h"
#include "Blows.h"
#include "Evenness.h"
#include "Hand.h"
#include "Names.h"
#include "Options.h"
#include "Parade.h"
#include "Stage.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/playing/Refuse.h"
#include "battle/stepping/RandomSystem.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/GameScreens.h"
#include "battle_host/IoCClientStartup.h"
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
#include "engine/text/Letters.h"
#include "foundation/audio/SoundManager.h"
#include "foundation/settings/ApplicationSettings.h"
#include "math/LutMaker.h"
#include "presentation/TimeScaleSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "ui/dialogs/ScreenLoad.h"

using namespace engine;
using battle_host::GamePlayer;
using foundation::SoundManager;

namespace {

using Clock = std::chrono::steady_clock;

constexpr float frameTime = 1.0f / 60;
// The number of frames to show after the end of a battle, until the last units have fallen.
constexpr int framesAfterwards = 90;

double MillisecondsSince(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

// Counts the given objects and everything below them: a root with two childless children gives 3.
size_t CountBelow(const SceneObject::Owned& objects) {
    size_t count = objects.size();
    for (const auto& object : objects) count += CountBelow(object->GetChildren());
    return count;
}

// Counts the objects of all open scenes.
size_t CountObjects() {
    size_t count = 0;
    for (const auto& scene : Engine::Get().scenes.GetAll()) count += CountBelow(scene->GetRoots());
    return count;
}

// Plays the battle and takes its pictures.
class Show : public Object {
public:
    explicit Show(const WatchOptions& options)
        : options(options), stage(options), kept(options.kept.value_or(""), options.folder) {
        // The engine records into this member from here on. Run measures and saves it after the
        // last round, so it holds the sound of all rounds.
        if (options.sound) engine.audio.recording = &heard;
        if (options.film) std::filesystem::create_directories(*options.film);
        // OnStep follows the steps of the game, while Act runs in the engine's frames, also in
        // those that load a battle.
        GamePlayer::GetGlobalEvents()->gameFrame.Add<&Show::OnStep>(this);
        engine.At(Phase::Events).Add<&Show::Act>(this);
    }
    // Run may have ended with an exception before it cleared the device. The global events don't
    // belong to this object, so a listener left there would be called after its end.
    ~Show() override {
        engine.renderer.SetDevice(nullptr);
        GamePlayer::GetGlobalEvents()->gameFrame.Remove<&Show::OnStep>(this);
    }

    // Returns false if a picture differs from the kept one.
    bool Run() {
        std::optional<Window> window;
        // Stands in for the window with --bench and --blows, so that draw calls are counted
        // without a graphics driver.
        GraphicsDevice counter(options.size.x, options.size.y);
        if (!options.bench && !options.blows) window.emplace("Zelvan", options.size.x, options.size.y);
        engine.renderer.SetDevice(window ? &window->GetDevice() : &counter);
        // False both for a window without a display and for no window at all. Either way the
        // battle then runs in fixed frames as fast as it can.
        const bool isLive = window && !window->IsOffscreen();
        if (isLive && !options.sound) engine.audio.OpenCard();
        engine.letters.areComplete = !isLive;
        for (int round = 1; round <= options.again; round++) {
            // The record is read for the first round only; later rounds restart the same battle.
            round == 1 ? Open() : GamePlayer::Instance->Restart();
            Begin();
            isLive ? RunLive(*window) : RunOffscreen(window ? &window->GetDevice() : &counter);
            // Numbers that keep growing from round to round point to objects that aren't reused.
            if (options.again > 1)
                fmt::print("{{\"pooled\":{},\"objects\":{}}}\n", stage.GetPools().GetCount(), CountObjects());
        }
        // These values are never reset between rounds, so with --again the average and the maxima
        // cover all of them.
        if (options.bench)
            fmt::print(
                "{{\"milliseconds\":{:.3f},\"longest\":{:.3f},"
                "\"drawCalls\":{},\"made\":{},\"uneven\":{:.4f}}}\n",
                spent / frames, longest, drawCalls, most - atStart, evenness.GetWorst());
        if (options.blows) blows.Report();
        // The window and the counter end with this method, so the renderer has to let go of them
        // first.
        engine.renderer.SetDevice(nullptr);
        if (options.sound) {
            MeasureLoudness(heard).Print();
            SaveWav(*options.sound, heard);
        }
        if (options.kept) kept.Finish();
        return kept.AreSame();
    }

private:
    static battle::QuestGame* GetGame() { return GamePlayer::Instance->GetGame(); }

    void Open() {
        const auto record = options.battle.ReadRecord();
        GamePlayer& host = *GamePlayer::Instance;
        // A restored battle starts from the saved frame, which the record carries in compressed
        // form.
        if (options.battle.restore)
            record->frame = base::Compressor::CompressToString(base::ReadFile(*options.battle.restore));
        // A record with a replay is played back, even if a frame to restore was given. Otherwise
        // the battle is restored or begun anew.
        if (record->replay)
            host.StartReplay(record);
        else
            options.battle.restore ? host.RestoreGame(record) : host.CreateNewGame(record);
    }

    // Resets what belongs to one round. Shots and clicks start over, so with --again each round
    // repeats them.
    void Begin() {
        SetRandomSeed(1);
        isOver = false;
        nextShot = 0;
        nextClick = 0;
        // AwaitBattle steps the engine, and OnStep and Act do nothing without a fight. An old one
        // would follow the new battle while it still loads.
        fight = nullptr;
        stage.AwaitBattle();
        // Has to wait for the loaded game, because the seed belongs to one of its systems.
        GetGame()->GetSystem<battle::RandomSystem>()->SetVisualSeed(1);
        fight = std::make_unique<Fight>(options.battle, stage.services->Resolve<battle::QuestGame>());
        if (SoundManager* sounds = SoundManager::GetInstance()) {
            sounds->PlayGameStarted();
            sounds->PlayBattleMusic();
        }
        const auto rate = GetGame()->GetSystem<presentation::TimeScaleSystem>();
        if (rate) rate->ChangePlayRate(battle::FP(options.speed), true);
    }

    // Once Follow returns false the battle is over. Setting isOver keeps later steps from
    // finishing and reporting it twice.
    void OnStep(battle::QuestGame*) {
        if (!fight || isOver) return;
        isOver = !fight->Follow();
        if (!isOver) return;
        fight->Finish();
        fight->Report();
    }
    void Act() {
        if (fight && GetGame()) hand.Act(*GetGame());
    }

    // Sends each click that is due. The comparison isn't for equality because a frame can advance
    // several steps: if it goes from 299 to 301, a click at 300 still happens.
    void Click() {
        for (;
             nextClick < options.clicks.size() && fight->GetPlay().Steps() >= options.clicks[nextClick].step;
             nextClick++) {
            const glm::ivec2 pixel = options.clicks[nextClick].pixel;
            // Options count pixels from the top, but the input counts from the bottom: in a height
            // of 960, y = 100 becomes 860.
            const glm::vec2 place(pixel.x, options.size.y - pixel.y);
            for (const auto kind : {WindowEvent::Kind::PointerDown, WindowEvent::Kind::PointerUp})
                engine.input.Add({.kind = kind, .position = place});
        }
    }

    // Steps the battle in frames of fixed length, however long they take to compute, until
    // framesAfterwards frames have passed since its end.
    void RunOffscreen(GraphicsDevice* device) {
        int left = framesAfterwards;
        for (int frame = 0; left > 0; frame++) {
            if (isOver) left--;
            // Every second of 60 frames makes 30 pictures a second. Frame 10 becomes 00005.png.
            const bool isFilmed = options.film && frame % 2 == 0;
            // Decided before the step, because the renderer has to know by then whether to draw.
            // The result is kept, since the step changes the answer.
            const bool isShot = TakesShot();
            // With --bench each frame is drawn, as its cost is what gets measured.
            engine.renderer.drawsFrames = options.bench || isFilmed || isShot;
            // The time covers clicks and the step, but not the reading and saving of pictures
            // below.
            const auto start = Clock::now();
            Click();
            engine.Step(frameTime);
            Count(MillisecondsSince(start), *device);
            CountMade();
            Measure();
            if (isFilmed) Save(*device, fmt::format("{}/{:05}.png", *options.film, frame / 2));
            if (isShot) TakeShot(*device);
        }
    }

    // Follows the real clock instead of fixed frames, and stops as soon as the battle is over or
    // the user quits.
    void RunLive(Window& window) {
        for (auto last = Clock::now(); !engine.IsQuitting() && !isOver;) {
            TakeWindowEvents(window);
            const double elapsed = MillisecondsSince(last) / 1000;
            last = Clock::now();
            engine.Run(elapsed);
            window.Present();
        }
    }

    // Whether the next frame shows a step of which a picture is wanted.
    bool TakesShot() const {
        // Like clicks, a shot is still due if its exact step was skipped. One shot is taken per
        // frame, so a step given twice is taken in two successive frames.
        return nextShot < options.shots.size() && fight->GetPlay().Steps() >= options.shots[nextShot];
    }
    void TakeShot(GraphicsDevice& device) {
        // Named after the step that was asked for, not the one reached, so that the name matches
        // the kept picture.
        const std::string moment = std::to_string(options.shots[nextShot++]);
        Save(device, fmt::format("{}/{}.png", options.folder, moment));
        if (options.kept) kept.Compare(moment, device.ReadPicture());
    }
    static void Save(GraphicsDevice& device, const std::string& path) { device.ReadPicture().SavePng(path); }

    void Count(double milliseconds, const GraphicsDevice& device) {
        frames++;
        spent += milliseconds;
        longest = std::max(longest, milliseconds);
        // The highest number in a single frame, not a sum.
        drawCalls = std::max(drawCalls, device.GetStatistics().drawCalls);
    }

    // Counts the objects made since the first steps, because everything should come from the pools.
    void CountMade() {
        // The battle still sets itself up in its first steps, and those objects shouldn't count as
        // made.
        if (!options.bench || fight->GetPlay().Steps() < 3) return;
        const size_t now = CountObjects();
        // Zero means not counted yet. It is set once, so later rounds are compared with the start
        // of the first.
        if (atStart == 0) atStart = now;
        most = std::max(most, now);
    }

    // The frames after the end of the battle are left out.
    void Measure() {
        if (isOver || !GetGame()) return;
        if (options.bench) evenness.Follow(*GetGame(), fight->GetPlay().Steps());
        if (options.blows) blows.Follow(*GetGame());
    }

    const WatchOptions& options;
    // Members are initialized in this order: engine refers into the stage, and hand needs the
    // services that the stage's constructor registers.
    Stage stage;
    Engine& engine = stage.engine;
    Hand hand{*stage.services->Resolve<presentation::VirtualCameraManager>()};
    std::unique_ptr<Fight> fight;
    bool isOver = false;
    size_t nextShot = 0, nextClick = 0;
    KeptPictures kept;
    std::vector<float> heard;
    int frames = 0;
    double spent = 0, longest = 0;
    int drawCalls = 0;
    // The number of scene objects after the first steps, and the highest number since then.
    size_t atStart = 0, most = 0;
    Evenness evenness;
    Blows blows;
};

// Pages of common units and effects aren't compared, because each addition would change them all.
bool IsKept(std::string_view picture) {
    // Compares by prefix: "ArenaSand" and "bosses04" are kept, "ForestTower" and "parade01" are
    // not.
    return std::ranges::any_of(std::array{"Arena", "BossArena", "Gates", "bosses"},
                               [&](const char* begin) { return picture.starts_with(begin); });
}

// Returns false if something is missing, was logged, or looks different.
bool ShowParade(const WatchOptions& options) {
    Stage stage(options);
    Window window("Zelvan", options.size.x, options.size.y);
    stage.engine.renderer.SetDevice(&window.GetDevice());
    // Without a time limit for loading, all runs take the same number of frames.
    stage.engine.scenes.loadingShare = std::numeric_limits<double>::infinity();
    int complaints = 0;
    // Anything logged above or beside Info counts as a complaint. The sink is set before the names
    // are looked up, so that complaints about them count as well.
    SetLogSink([&](LogLevel level, std::string_view) { complaints += level != LogLevel::Info; });
    const int lost = CountLostNames();
    Parade parade(options, stage, window.GetDevice());
    KeptPictures kept(options.kept.value_or(""), options.folder);
    if (options.kept)
        parade.pictureTaken.Add(&kept, [&kept](const std::string& name, const Picture& picture) {
            if (IsKept(name)) kept.Compare(name, picture);
        });
    // Maps come first, because they need the battle's own camera, which the others change.
    parade.ShowMaps();
    parade.ShowGates();
    parade.ShowUnits();
    parade.ShowEffects();
    // The window is destroyed before the stage, so the renderer must not hold its device any
    // longer.
    stage.engine.renderer.SetDevice(nullptr);
    // The sink refers to a local variable, so it has to go before this function returns.
    SetLogSink({});
    if (options.kept) kept.Finish();
    // A single lost name or complaint is enough to fail, even if all pictures match.
    return lost + complaints == 0 && kept.AreSame();
}

}  // namespace

// Exits with 0 on success or after printing the usage, with 1 if something differs or is missing,
// and with 2 on an exception, whose message goes to stderr so that stdout holds just results.
int main(int argc, char** argv) {
    if (argc == 1 || AsksForHelp(argc, argv)) {
        fmt::print("{}\n", WatchUsage());
        return 0;
    }
    base::StartLog("watch");
    try {
        const WatchOptions options = ParseWatchOptions(argc, argv);
        // Battles calculate with these tables and characters, so both are in place before a stage
        // is made.
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        if (options.isParade) return ShowParade(options) ? 0 : 1;
        // The temporary Show is destroyed at the end of this line, so the battle is taken down
        // before the output is flushed.
        const bool isSame = Show(options).Run();
        // Output is buffered, so a full disk may show only now. Without this check the program
        // would report success for a result that was never written.
        if (std::fflush(stdout) != 0) throw std::runtime_error("Can't write the result");
        return isSame ? 0 : 1;
    } catch (const std::exception& error) {
        fmt::print(stderr, "watch: {}\n", error.what());
        return 2;
    }
}
