/*
 * Measures the client's connection to a real server and the reading of a large account. Three of
 * the benchmarks use the Client from RealServer.h, whose server runs on another thread, while the
 * link itself makes progress only when OnUpdate is called. ApplyAccount needs no server and works
 * on a text built in advance. Those that wait for the server use real time, because the processor
 * time of this thread wouldn't include the server's work.
 */
#include <benchmark/benchmark.h>

#include "RealServer.h"
#include "base/json/JsonDocument.h"
#include "engine/Engine.h"
#include "net/account/Account.h"
#include "net/requests/ProfileRequests.h"

namespace net {
namespace {

// Closing the link in the loop makes each iteration go through connection and authentication
// again.
void LogIn(benchmark::State& state) {
    Client client;
    for (auto _ : state) {
        client.LogIn();
        client.Link().Close();
    }
}
BENCHMARK(LogIn)->Unit(benchmark::kMillisecond)->UseRealTime();

// The time from a small command to its reply.
void RoundTrip(benchmark::State& state) {
    Client client;
    client.LogIn();
    for (auto _ : state) {
        // The callback holds a reference to this flag, so the iteration mustn't end before the
        // reply has come.
        bool isAnswered = false;
        ServerRequest::UpdateTooltipState(11, {nullptr, [&] { isAnswered = true; }});
        while (!isAnswered) client.Link().OnUpdate();
    }
}
BENCHMARK(RoundTrip)->Unit(benchmark::kMicrosecond)->UseRealTime();

void FrameWithoutTraffic(benchmark::State& state) {
    Client client;
    client.LogIn();
    // Nothing is sent after the login, so this is the price of asking the link for news.
    for (auto _ : state) client.Link().OnUpdate();
}
BENCHMARK(FrameWithoutTraffic);

// Reads an account of half a megabyte, with other players and quests.
void ApplyAccount(benchmark::State& state) {
    engine::Engine engine;
    std::string text = R"({"otherProfiles":[)";
    for (int i = 0; i < 4000; i++) {
        text +=
            (i ? "," : "") + std::string(R"({"id":")") + std::to_string(i) +
            R"(","name":"Somebody","level":12,"avatar":"CUP2","power":12345,"online":true,"lastActionTime":1735000000000})";
    }
    text += R"(],"profile":{"quests":[)";
    for (int i = 1; i <= 120; i++) {
        text += (i > 1 ? "," : "") + std::string(R"({"id":"q)") + std::to_string(i) + R"(","name":")" +
                std::to_string(i) +
                R"(","state":"COMPLETE","completionStatus":3,"public":{"heroesLimit":5}})";
    }
    text += "]}}";
    for (auto _ : state) {
        // A fresh account each time, so that the data meets an empty one and not the result of the
        // iteration before. Parsing the text belongs to the measured time too.
        Account::Instance = std::make_shared<Account>();
        const base::JsonDocument document(text);
        Account::Instance->UpdateData(document.Root(), true);
    }
    Account::Instance = nullptr;
    state.counters["KB"] = static_cast<double>(text.size()) / 1024;
}
BENCHMARK(ApplyAccount)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace net
