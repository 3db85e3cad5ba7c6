#include <fmt/format.h>

#include "base/diagnostics/Log.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/EntityConfig.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "server/Fights.h"
#include "server/Wire.h"

namespace server {
namespace {

using base::JsonValue;
using battle::BattlePlay;
using battle::GameType;
using battle::ReplayInfo;

// A client that knows only what the server tells it, over a real socket.
struct ModesTest : testing::Test, Wire {
    ModesTest() {
        game.clock = [this] { return now; };
        before = base::SetLogSink([this](base::LogLevel, std::string_view text) { log += text; });
        LogIn();
    }
    ~ModesTest() override { base::SetLogSink(before); }

    void LogIn() { account = Ask(R"("cmd":"Auth","version":"1.0","name":"one","pass":"secret")"); }

    // The reply to a command that is given by its members. What is pushed meanwhile is kept.
    std::shared_ptr<base::JsonDocument> Ask(const std::string& members) {
        std::string reply = Wire::Ask(socket, Packet(1, "{" + members + "}"));
        for (; reply[0] == 2; reply = Next(socket)) events += reply.substr(1);
        const auto* const bytes = reinterpret_cast<const uint8_t*>(reply.data());
        if (reply[0] == 9)
            return std::make_shared<base::JsonDocument>(
                base::Compressor::DecompressToString(std::span(bytes + 1, reply.size() - 1)));
        return std::make_shared<base::JsonDocument>(std::string_view(reply).substr(1));
    }
    bool IsRefused(const std::string& members) { return Ask(members)->Root().Find("error").has_value(); }

    JsonValue Profile() const { return account->Root()["profile"]; }
    JsonValue Part(const char* member) {
        LogIn();
        return Profile()[member];
    }
    int64_t Gold() { return Part("gold").AsLong(); }

    // What the server says of the next battle.
    std::shared_ptr<ReplayInfo> GetGameInfo(GameType mode, const std::string& quest = "") {
        const auto reply = Ask(fmt::format(R"("cmd":"GetGameInfo","gameType":"{}"{})", base::EnumName(mode),
                                           quest.empty() ? "" : fmt::format(R"(,"questID":"{}")", quest)));
        const JsonValue info = reply->Root();
        auto record = std::make_shared<ReplayInfo>();
        record->questInfo = battle::QuestInfo::CreatePvpQuestInfo(battle::ArenaType::ArenaSnow);
        if (const auto level = info.Find("questInfo"))
            record->questInfo =
                battle::QuestInfo::Deserialize(base::Compressor::DecompressToString(level->AsString()));
        EXPECT_EQ(record->questInfo->questType, mode);
        record->questType = mode;
        record->seed = info["seed"].AsInt();
        record->gameSeed = info["gameSeed"].AsInt();
        record->heroesConfigs = StrongSquad();
        return record;
    }

    static Report Fight(const std::shared_ptr<ReplayInfo>& record, BattlePlay::Settings settings = {}) {
        BattlePlay play(record, std::move(settings));
        play.Begin();
        while (play.Step()) {
        }
        return Report(play);
    }

    int64_t now = 20'000 * Call::millisecondsADay;
    tcp::socket socket = Connect();
    std::shared_ptr<base::JsonDocument> account;
    std::string events;
    std::string log;
    base::LogSink before;
};

TEST_F(ModesTest, PaysABonusSlotOnce) {
    const JsonValue slot = Profile()["bonuses"]["list"][0];
    const std::string quest(slot["quest"]["id"].AsString());
    const int32_t gold = slot["gold"].AsInt();
    const auto fight = [&](const battle::Configs& squad) {
        const auto record = GetGameInfo(GameType::bonus, quest);
        record->heroesConfigs = squad;
        const Report report = Fight(record);
        const auto begun =
            Ask(fmt::format(R"("cmd":"BeginQuest","questID":"{}",{})", quest, WriteSquad(squad)));
        const auto reply = Ask(fmt::format(R"("cmd":"CompleteQuest","questID":"{}","gameID":"{}",{})", quest,
                                           begun->Root()["gameID"].AsString(), report.Members()));
        EXPECT_NE(log.find(fmt::format("{:016x}", report.hash)), log.npos);
        return GetInt(reply->Root()["reward"], "gold", 0);
    };
    const std::string close = fmt::format(R"("cmd":"CompleteBonusQuest","questID":"{}")", quest);

    EXPECT_TRUE(IsRefused(close));
    // One hero alone opens a few of the chests.
    const int32_t share = fight(WeakSquad());
    EXPECT_GT(share, 0);
    EXPECT_LT(share, gold);
    EXPECT_EQ(fight(StrongSquad()), 0);
    const auto closed = Ask(close);
    EXPECT_EQ(closed->Root()["list"].Count(), 2);
    EXPECT_TRUE(IsRefused(close));
    now = closed->Root()["nextSlotTime"].AsLong();
    const JsonValue bonuses = Part("bonuses");
    EXPECT_EQ(bonuses["list"].Count(), 3);
    EXPECT_FALSE(bonuses.Find("nextSlotTime"));
    EXPECT_TRUE(IsRefused(fmt::format(R"("cmd":"GetGameInfo","gameType":"bonus","questID":"{}")", quest)));
}

}  // namespace
}  // namespace server
