/*
 * Measures the chat from two sides: how long the main thread is busy with a page of older
 * messages, and how long a message travels from one player to another. The first part works
 * without a server, on pages written here as JSON. The second needs a real server with two
 * connections, a full client that reads and a bare link that writes. In both, work is finished
 * only during engine steps, so the code steps the engine until a callback reports the result.
 */
#include <Paths.h>
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <malloc.h>

#include <chrono>
#include <thread>

#include "RealServer.h"
#include "base/json/JsonDocument.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "foundation/settings/StoredValues.h"
#include "net/account/Account.h"
#include "net/chat/ChatManager.h"

namespace net {
namespace {

constexpr int64_t pageSize = 30;

// Writes the newest message first: WritePage(999970) runs from id 999999 down to 999970. Three
// successive ids share a sender, as id / 3 is the same for 999 to 1001, and successive messages
// are 600,000 ms or ten minutes apart.
std::string WritePage(int64_t oldest) {
    std::string text;
    for (int64_t id = oldest + pageSize - 1; id >= oldest; id--)
        text += fmt::format(
            R"({}{{"id":"{}","type":"Msg","profileId":"{}","ct":{},"loc":"en","text":"Message {} of a player who writes as much as most do 😀","profile":{{"id":"{}","name":"Player{}","level":5,"avatar":"Knight"}}}})",
            text.empty() ? "" : ",", id, id / 3 % 50, 1'735'000'000'000 + id * 600'000, id, id / 3 % 50,
            id / 3 % 50);
    return "[" + text + "]";
}

// The main thread's time for reading a page of older messages and inserting it above ten thousand others.
void AddPage(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    engine::Engine engine;
    engine.resources.AddFolder(paths::Templates());
    foundation::OpenPreferences(":memory:");
    Account::Instance = std::make_shared<Account>();
    const auto messages = std::make_shared<ChatData::Messages>(BaseChatMessageModel::EnumTypeChannel::Main);
    int64_t oldest = 1'000'000;
    const auto add = [&] {
        // Each page ends just below the one before, so no id comes twice.
        oldest -= pageSize;
        const base::JsonDocument page(WritePage(oldest));
        bool isDone = false;
        auto start = Clock::now();
        messages->AddOlder(page.Root(), 0, [&](const MessageRow&) { isDone = true; });
        const auto read = Clock::now() - start;
        while (!isDone) {
            std::this_thread::yield();
            // Started anew before each step, so that only the last step counts, the one in which
            // the callback comes. Earlier steps and the waiting between them aren't work on the
            // page.
            start = Clock::now();
            engine.Step(0);
        }
        return std::chrono::duration<double>(read + (Clock::now() - start)).count();
    };
    // The bytes in use on the heap, as glibc counts them.
    const size_t before = mallinfo2().uordblks;
    // 334 pages are added, because the page at count 9,990 still runs: 10,020 messages.
    for (int64_t count = 0; count < 10'000; count += pageSize) add();
    state.counters["MB for 10000"] = static_cast<double>(mallinfo2().uordblks - before) / (1 << 20);
    // With UseManualTime the benchmark takes its time from here and not from its own clock.
    for (auto _ : state) state.SetIterationTime(add());
    // The account is static and would otherwise outlive the engine of this function.
    Account::Instance = nullptr;
}
BENCHMARK(AddPage)->UseManualTime()->Iterations(100)->Unit(benchmark::kMicrosecond);

// The time from another player's message until it has arrived in the reader's channel.
void HearOther(benchmark::State& state) {
    Client reader;
    reader.engine.resources.AddFolder(paths::Templates());
    reader.LogIn();
    ServerLink writer({});
    writer.Connect("127.0.0.1", reader.server.listener.Port());
    const auto say = [&](std::string text) {
        PendingRequest request;
        request.requestData = std::move(text);
        writer.Send(std::move(request));
    };
    say(R"({"cmd":"Auth","version":"1.0","name":"writer","pass":"p"})");
    int32_t heard = 0;
    const auto channel = Account::Instance->chatManager->GetReadyGlobalChannel();
    channel->GetMessages().EventHead.Add(nullptr, [&](const auto&) { heard++; });
    // Notes the count before it sends, then steps the reader until the count differs. Other events
    // at the head of the channel would end the wait as well.
    const auto hear = [&](const std::string& text) {
        const int32_t before = heard;
        say(fmt::format(R"({{"cmd":"Channel","id":"m","action":"Send","message":"{}"}})", text));
        while (heard == before) reader.engine.Step(0);
    };
    // The first message also waits for the writer's login, so it is sent before the measurement.
    hear("Hello 😀");
    for (auto _ : state) hear("Who comes along? 😀");
}
BENCHMARK(HearOther)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace net
