/*
 * Measures how long whole screens take to open, update and scroll. A Shown sets up the engine, a
 * player and a scene from the gallery, and replies to requests come from prepared JSON instead of
 * a server. The benchmarks then look up a component in the scene, trigger a change and step the
 * engine by one frame, in which the change is laid out and drawn. Setup and waiting happen before
 * the loop or while the clock is paused. Several benchmarks also report draw calls, which depend
 * on the content and not on the machine.
 */
#include <Paths.h>
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <thread>

#include "Assets.h"
#include "Player.h"
#include "SceneFile.h"
#include "Stage.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/text/Words.h"
#include "engine/Engine.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "foundation/settings/StoredValues.h"
#include "meta/chat/ChatControl.h"
#include "meta/clans/MainView.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "shell/main/ModeWindow.h"
#include "widgets/UITabsWindow.h"

// Screens with much content, drawn without a graphics driver.

namespace shell {
namespace {

// Passed to the engine as the length of a step, however long the step really takes.
constexpr float frameTime = 1.0f / 60;

// A scene of the gallery, with its account and the replies of its server.
struct Shown {
    // The account and the replies are in place before the scene opens, so that its components find
    // them from their first frame. More replies are added after those of the scene's own file, and
    // the tab is the one that is open at the start.
    explicit Shown(const std::string& name, const std::string& moreReplies = "{}", int tab = 4) {
        base::SetLogSink([](base::LogLevel, std::string_view) {});
        foundation::OpenPreferences(":memory:");
        engine.SetScreen({.width = 1080, .height = 1920});
        OpenAssets();
        engine.resources.AddFolder(paths::Scenes("/templates"));
        engine.renderer.SetDevice(&device);
        player = std::make_unique<Player>();
        const SceneFile file(base::ReadFile(paths::Scenes("/") + name + ".json"));
        const base::JsonDocument account(file.account, base::JsonSyntax::Relaxed);
        Player::Change(account.Root());
        for (const std::string& replies : {file.replies, moreReplies}) {
            const base::JsonDocument document(replies, base::JsonSyntax::Relaxed);
            player->server->AddReplies(document.Root());
        }
        std::string scene = file.scene;
        // Works on the text of the scene, so it has an effect only where the file contains exactly
        // this spelling with tab 4.
        base::ReplaceAll(scene, R"("OpenTab": 4)", fmt::format(R"("OpenTab": {})", tab));
        // The function keeps its own copy of the text, because it may be called after the
        // constructor has returned.
        engine.resources.Add("Scenes/" + name, [scene] { return scene; });
        OpenOnStage(name, file.mode);
        // A second passes here, so that the first frames of the scene aren't measured.
        Run(1);
    }
    ~Shown() {
        // The scene is left while the player and the device still exist.
        engine.scenes.Load("Empty");
        player.reset();
        // The device is declared after the engine and so is destroyed before it. The renderer has
        // to let go of it first.
        engine.renderer.SetDevice(nullptr);
        base::SetLogSink({});
    }

    // Run(1) makes about 60 steps. The sum of the rounded frame times decides, so the number can
    // differ by one.
    void Run(float seconds) {
        for (float passed = 0; passed < seconds; passed += frameTime) engine.Step(frameTime);
    }
    // Returns the first match in the scene loaded last and looks at inactive objects too, because
    // pages that aren't open may be switched off. It throws when there is none, so callers can use
    // the reference unchecked.
    template <class T>
    T& Find() const {
        for (const auto& root : engine.scenes.GetLast().GetRoots())
            if (T* const found = root->template FindComponentBelow<T>(engine::Look::InactiveToo))
                return *found;
        throw std::logic_error("There is none");
    }

    engine::Engine engine;
    engine::GraphicsDevice device{1080, 1920};
    std::unique_ptr<Player> player;
};

// Updates a page of a clan of fifty, as after a message from the server.
void UpdateClanPage(benchmark::State& state) {
    Shown shown("clan");
    shown.Find<meta::MainView>().SetActivePage(static_cast<int>(state.range(0)));
    shown.Run(1);
    for (auto _ : state) {
        // The event alone may only mark things as changed, so the step after it belongs to the
        // measurement.
        net::Events::EventAccountUpdated();
        shown.engine.Step(frameTime);
    }
}
BENCHMARK(UpdateClanPage)->DenseRange(0, 3)->Unit(benchmark::kMillisecond);

// Updates a page that players see every day, as after a message from the server.
void UpdatePage(benchmark::State& state, const char* scene, void (ModeWindow::*open)()) {
    Shown shown(scene);
    // Null for scenes that already show the page to be measured.
    if (open) (shown.Find<ModeWindow>().*open)();
    shown.Run(1);
    int mostCalls = 0;
    for (auto _ : state) {
        net::Events::EventAccountUpdated();
        shown.engine.Step(frameTime);
        mostCalls = std::max(mostCalls, shown.device.GetStatistics().drawCalls);
    }
    state.counters["draw calls"] = mostCalls;
}
BENCHMARK_CAPTURE(UpdatePage, arena, "arena", &ModeWindow::ShowDuels)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(UpdatePage, season, "survival-season", &ModeWindow::ShowSurvival)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(UpdatePage, pass, "arena-pass", nullptr)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(UpdatePage, tasks, "daily-tasks", nullptr)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(UpdatePage, rankings, "leaders", nullptr)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(UpdatePage, tournament, "tournament", nullptr)->Unit(benchmark::kMillisecond);

// The time from the tap on a tab to its first frame.
void OpenClanTab(benchmark::State& state) {
    constexpr int battles = 2, clans = 4;
    for (auto _ : state) {
        state.PauseTiming();
        // Opens on another tab, and anew in each iteration, so that the clan tab is opened for the
        // first time whenever it is measured.
        auto shown = std::make_unique<Shown>("clan", "{}", battles);
        auto& tabs = shown->Find<widgets::UITabsWindow>();
        state.ResumeTiming();
        tabs.SetActiveTab(clans, false);
        shown->engine.Step(frameTime);
        state.PauseTiming();
        // Ends this screen before the next iteration builds another, with the clock still paused.
        shown.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenClanTab)->Unit(benchmark::kMillisecond)->Iterations(5);

// Writes the server's reply for the main channel, newest message first. The five texts take turns
// by id % 5, so short ones, long ones and emoji are mixed, and three successive ids mostly share a
// sender from 2 to 51.
std::string WriteTalk(int count) {
    constexpr const char* texts[] = {"gg", "Who comes along for a duel tonight?", "😀🔥", "👋",
                                     "I have. Place the Healer behind the Knight, never beside him: a "
                                     "dragon's breath takes the whole first row. 🎉"};
    std::string list;
    // The times lie 4,000 seconds apart. The factor has the type long long because the product
    // outgrows 32 bits: for id 1 of 600 it is 599 * 4,000,000 = 2,396,000,000.
    for (int id = count; id > 0; id--)
        list += fmt::format(
            R"({}{{"id":"{}","type":"Msg","profileId":"{}","ct":{},"loc":"ru","text":"{}","profile":{{"id":"{}","name":"Player{}","level":5,"avatar":"Knight"}}}})",
            list.empty() ? "" : ",", id, id / 3 % 50 + 2, 1'798'075'000'000 - (count - id) * 4'000'000LL,
            texts[id % std::size(texts)], id / 3 % 50 + 2, id / 3 % 50 + 2);
    return fmt::format(R"({{"Channel":{{"hasMore":false,"lastRead":"0","list":[{}]}}}})", list);
}

// Waits until the messages are ready, because their emoji are read on another thread.
void AwaitTalk(Shown& shown) {
    const auto channel = net::Account::Instance->chatManager->GetReadyGlobalChannel();
    while (!channel->IsDonePrepare()) {
        shown.engine.Step(frameTime);
        std::this_thread::yield();
    }
}

// Keeps the list moving and measures single frames of it. The distance covered is reported as
// well, because a list that stood still would look fast.
void GlideThroughChat(benchmark::State& state) {
    Shown shown("chat", WriteTalk(600));
    AwaitTalk(shown);
    auto& list = shown.Find<meta::ChatAdapter>();
    int mostCalls = 0;
    float speed = 0;
    double way = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // Scrolls as fast as after a quick swipe, up to the first message and back.
        if (list.GetContentInset(engine::ListEnd::Start) > -2000) speed = 8000;
        if (list.GetContentInset(engine::ListEnd::Finish) > -2000) speed = -8000;
        // Set anew for each frame, so that the list doesn't slow down. At 8,000 units a second a
        // frame covers about 8000 / 60 = 133 units.
        list.SetVelocity({0, speed});
        const float before = list.GetContentInset(engine::ListEnd::Start);
        state.ResumeTiming();
        shown.engine.Step(frameTime);
        way += std::abs(list.GetContentInset(engine::ListEnd::Start) - before);
        mostCalls = std::max(mostCalls, shown.device.GetStatistics().drawCalls);
    }
    state.counters["draw calls"] = mostCalls;
    state.counters["units a frame"] = benchmark::Counter(way, benchmark::Counter::kAvgIterations);
}
BENCHMARK(GlideThroughChat)->Unit(benchmark::kMillisecond)->Iterations(2000);

// Opens a channel whose emoji have already been read.
void OpenChannel(benchmark::State& state) {
    Shown shown("chat", WriteTalk(30));
    AwaitTalk(shown);
    auto& chat = shown.Find<meta::ChatControl>();
    for (auto _ : state) {
        state.PauseTiming();
        // Goes to another screen and drops the messages, so that the channel has to be filled
        // again. The half second lets this settle outside the measured time.
        chat.SwitchScreen(meta::ChatControl::Type::UsersList, false);
        net::Account::Instance->chatManager->ClearMainChannel();
        shown.Run(0.5f);
        state.ResumeTiming();
        chat.SwitchScreen(meta::ChatControl::Type::MainChannel, false);
        // The messages are prepared again after the clearing, and this wait is part of what a
        // player experiences. The step after it shows the finished list.
        AwaitTalk(shown);
        shown.engine.Step(frameTime);
    }
}
// Real time, because part of the work is done on another thread, whose processor time wouldn't be
// counted.
BENCHMARK(OpenChannel)->Unit(benchmark::kMillisecond)->Iterations(50)->UseRealTime();

}  // namespace
}  // namespace shell
