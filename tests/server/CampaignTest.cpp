/*
 * Plays campaign battles with the local battle engine, reports them to a game server in the same
 * process and checks what it pays, stores, shows and refuses. Fight gets the quest and its seeds
 * from the server, runs the battle to its end and then sends BeginQuest, whose gameID ties the
 * report to one begun battle. Fought turns this report into a CompleteQuest request. Helpers edit
 * a finished log or record, so that a request differs from the real battle in a chosen point. What
 * is logged after the log-in is gathered in a string for the tests that check it.
 */
#include <Paths.h>
#include <fmt/format.h>

#include <random>

#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/playing/BattlePlay.h"
#include "server/Fights.h"
#include "server/Player.h"

namespace server {
namespace {

using base::Compressor::CompressToString;
using base::Compressor::DecompressToString;

// A finished battle, and what the client would send about it.
struct Fought : Report {
    // Comes from the reply to BeginQuest. A completed battle uses it up, and another player can't
    // complete a battle with it.
    std::string gameId;

    // The request claims three stars whatever the battle brought, which CountsTheStarsThatItSees
    // relies on. The arguments are inserted without escaping, and a nonempty "more" has to begin
    // with a comma.
    std::string Request(const std::string& replay, const std::string& info, const std::string& quest = "1",
                        const std::string& more = "") const {
        return R"({"cmd":"CompleteQuest","questID":")" + quest + R"(","gameID":")" + gameId +
               R"(","completionStatus":3)" + more + R"(,"replay":")" + replay + R"(","replayInfo":")" + info +
               "\"}";
    }
    std::string Request() const { return Request(log, record); }
};

// Rules with a hard first tower, because nobody loses the tutorial's levels.
Tables RulesWithAHardTower() {
    Tables rules = ReadRulesForVeterans();
    // Quest ids count from 1, so quest "1" gets the level of quest "10".
    rules.campaign.towers[0].quest.level = rules.campaign.towers[9].quest.level;
    return rules;
}

struct CampaignTest : testing::Test {
    CampaignTest() {
        client.LogIn("one");
        // The sink is set after the log-in, so the log starts empty. SetLogSink returns the former
        // sink, which the destructor needs.
        before = base::SetLogSink([this](base::LogLevel, std::string_view text) { log += text; });
    }
    // The sink writes to a member through "this", so it has to be gone before the members are
    // destroyed.
    ~CampaignTest() override { base::SetLogSink(before); }

    // WriteSquad supplies a whole JSON member, name included. The doubled braces are fmt's way to
    // write a single one.
    static std::string Begin(const battle::Configs& squad, const std::string& tower = "1") {
        return fmt::format(R"({{"cmd":"BeginQuest","questID":"{}",{}}})", tower, WriteSquad(squad));
    }

    // Fights the first tower. Placing the squad takes stepsBefore steps.
    Fought Fight(const battle::Configs& squad, bool isNew = true, int32_t stepsBefore = 0) {
        // With isNew false, the server hands out the same battle as before, so the same squad
        // leads to an identical log.
        const base::JsonValue info =
            client.Ask(std::string(R"({"cmd":"GetGameInfo","questID":"1","gameType":"campaign","update":)") +
                       (isNew ? "true}" : "false}"));
        auto record = std::make_shared<battle::ReplayInfo>();
        // Quest, seeds and squad have to be those that the server knows, or its own run of the
        // battle would end differently.
        record->questInfo = battle::QuestInfo::Deserialize(DecompressToString(info["questInfo"].AsString()));
        record->seed = info["seed"].AsInt();
        record->gameSeed = info["gameSeed"].AsInt();
        record->heroesConfigs = squad;
        battle::BattlePlay::Settings settings;
        // The steps before the start would otherwise use up the limit for the battle itself.
        settings.maxSteps += stepsBefore;
        battle::BattlePlay play(record, settings);
        for (int32_t i = 0; i < stepsBefore; i++) play.Game().Simulate();
        play.Begin();
        while (play.Step()) {
        }
        // Braces evaluate from left to right: the report is complete before BeginQuest is sent.
        return {Report(play), std::string(client.Ask(Begin(squad))["gameID"].AsString())};
    }

    const battle::Configs strong = StrongSquad();
    std::string log;
    base::LogSink before;
    // The database is in memory, so each test starts with an empty one, and its first player gets
    // the id 1001. The client is built on the server and has to be declared after it.
    GameServer game{":memory:", RulesWithAHardTower()};
    Player client{game};
};

// Adds one command to frame 100 and packs the log again. The number of frames and the other
// commands stay as they were.
std::string WithCommand(const std::string& log, battle::InputCode code) {
    const auto replay = battle::Replay::Deserialize(log);
    base::BitStreamReader reader(replay->Content);
    battle::CommandLog commands = battle::ReplayManager::Deserialize(reader);
    commands.frames[100].AddCommand({code, battle::Command::localPlayer, 1});
    base::BitStreamWriter writer;
    battle::ReplayManager::Serialize(commands, writer);
    return battle::Replay{writer.GetSerializedData()}.Serialize();
}

// Changes only the number of frames, not the commands. Negative steps shorten the battle.
std::string Lengthen(const std::string& log, int32_t steps) {
    const auto replay = battle::Replay::Deserialize(log);
    base::BitStreamReader reader(replay->Content);
    battle::CommandLog commands = battle::ReplayManager::Deserialize(reader);
    commands.frameCount += steps;
    base::BitStreamWriter writer;
    battle::ReplayManager::Serialize(commands, writer);
    return battle::Replay{writer.GetSerializedData()}.Serialize();
}

// Replaces the first occurrence only. If there is none, the expectation reports it, and then
// text.replace throws std::out_of_range.
std::string Replace(const std::string& record, const std::string& what, const std::string& by) {
    std::string text = DecompressToString(record);
    const size_t at = text.find(what);
    EXPECT_NE(at, text.npos) << what;
    return CompressToString(text.replace(at, what.size(), by));
}

// Gold adds up as follows: the reward of 120 and 50 for the new level lead to 1170, so there were
// 1000 before. The reward for the ad adds another 120, which makes 1290.
TEST_F(CampaignTest, PaysForWhatItHasFoughtAgain) {
    const Fought fought = Fight(strong);
    ASSERT_EQ(fought.stars, 3);
    const base::JsonValue reply = client.Ask(fought.Request());
    EXPECT_EQ(reply["reward"]["gold"].AsInt(), 120);
    EXPECT_EQ(reply["rewardAD"]["gold"].AsInt(), 120);
    EXPECT_EQ(reply["newQuests"][0]["name"].AsString(), "2");
    // This includes the gold for the new level.
    EXPECT_EQ(reply["profile"]["gold"].AsInt(), 1170);
    EXPECT_EQ(client.pushes, std::vector<std::string>{R"({"NewLevel":{"level":1,"gold":50,"gems":0}})"});
    // The server logs the hash as 16 hexadecimal digits, padded with zeros. It has to equal the
    // hash of the local battle.
    EXPECT_NE(log.find(fmt::format("{:016x}", fought.hash)), std::string::npos);

    // Code 3 is a refusal. Both the battle and its ad are paid once.
    EXPECT_EQ(client.CodeOf(fought.Request()), 3);
    EXPECT_EQ(client.Ask(R"({"cmd":"CompleteQuestAD","questID":"1"})")["profile"]["gold"].AsInt(), 1290);
    EXPECT_EQ(client.CodeOf(R"({"cmd":"CompleteQuestAD","questID":"1"})"), 3);

    // The replay is stored under the gameID, which therefore serves as replayID too.
    const auto stored = battle::ReplayInfo::CreateFromJson(
        client.Ask(R"({"cmd":"GetSavedReplay","replayID":")" + fought.gameId + "\"}")["replay"]);
    EXPECT_EQ(stored->stars, 3);
    EXPECT_EQ(stored->replayID, fought.gameId);
    EXPECT_TRUE(stored->questInfo && stored->replay);
    // Looks at the first replay in the list only.
    const auto shown = [&] {
        return client.Ask(R"({"cmd":"QuestGetHelpReplays","questID":"1"})")["list"][0]["replayID"].AsString();
    };
    EXPECT_EQ(shown(), fought.gameId);
    // Clients of other versions don't get this replay, because the battle may end differently there.
    ASSERT_EQ(client.CodeOf(R"({"cmd":"Auth","version":"1.0.1","name":"one","pass":"secret"})"), 0);
    EXPECT_NE(shown(), fought.gameId);
    client.LogIn("one");

    // The same commands after a restart don't count twice. Stars that the player already has bring nothing.
    const Fought restarted = Fight(strong, false);
    EXPECT_EQ(restarted.log, fought.log);
    EXPECT_EQ(client.CodeOf(restarted.Request()), 3);
    // One idle step more makes another log text, but the commands are the same, so this is refused
    // as well.
    EXPECT_EQ(client.CodeOf(restarted.Request(Lengthen(restarted.log, 1), restarted.record)), 3);
    EXPECT_FALSE(client.Ask(Fight(strong).Request()).Find("rewardAD"));
}

// After a day with defeats, the mobs are weaker. Others would lose with the same squad.
TEST_F(CampaignTest, ShowsNoVictoriesOverLoweredMobs) {
    // The clock counts milliseconds, so these are the starts of two successive days. The defeat
    // has to fall on the first one.
    game.clock = [] { return 20'000 * Call::millisecondsADay; };
    client.Ask(Fight(WeakSquad()).Request());
    game.clock = [] { return 20'001 * Call::millisecondsADay; };
    const Fought fought = Fight(strong);
    ASSERT_EQ(fought.stars, 3);
    ASSERT_EQ(client.CodeOf(fought.Request()), 0);
    const base::JsonValue list = client.Ask(R"({"cmd":"QuestGetHelpReplays","questID":"1"})")["list"];
    // The list isn't empty without this victory: one replay of another battle remains in it.
    ASSERT_EQ(list.Count(), 1);
    EXPECT_NE(list[0]["replayID"].AsString(), fought.gameId);
}

TEST_F(CampaignTest, WaitsForASquadThatIsPlacedForLong) {
    // A step lasts 32 ms, so an hour has 3'600'000 / 32 = 112'500 steps. 112'510 steps of placing
    // are accepted, 337'500 are refused.
    constexpr int32_t hour = 3'600'000 / 32;
    EXPECT_EQ(client.CodeOf(Fight(strong, true, hour + 10).Request()), 0);
    EXPECT_EQ(client.CodeOf(Fight(strong, true, 3 * hour).Request()), 3);
}

TEST_F(CampaignTest, CountsTheStarsThatItSees) {
    // The request claims three stars for a battle without any. The server doesn't refuse it but
    // goes by its own result, pays nothing, opens no tower and logs both numbers.
    const Fought lost = Fight(WeakSquad());
    ASSERT_EQ(lost.stars, 0);
    const base::JsonValue reply = client.Ask(lost.Request());
    EXPECT_EQ(reply["reward"].Count(), 0);
    EXPECT_FALSE(reply.Find("newQuests"));
    EXPECT_NE(log.find("campaign 1, version 1.0 reports completionStatus 3 instead of 0"), std::string::npos);
}

// The characters with another damage of a Knight of level 2.
battle::CharactersSettings WithKnight(const std::string& damage) {
    // Finds the value by text search: first the Knight, then the next "dps", then the next 131.
    std::string text = base::ReadFile(paths::Assets("/Characters.json"));
    const size_t knight = text.find(R"("key":"Knight")"), values = text.find(R"("key":"dps")", knight);
    const std::string known = R"({"value":"131"})";
    const size_t level = text.find(known, values);
    // A match further away would belong to something else. If 131 is missing, the distance from
    // npos is huge and fails here too.
    EXPECT_LT(level - values, 100u);
    return battle::CharactersSettings::Deserialize(
        text.replace(level, known.size(), R"({"value":")" + damage + "\"}"));
}

TEST_F(CampaignTest, TellsWhenTheClientHasOtherRules) {
    // Searches everything logged since the test began, so the check for no warning has to come
    // before the battle with other rules.
    const auto hasWarning = [&] { return log.find("campaign 1, version 1.0 reports steps ") != log.npos; };
    client.Ask(Fight(strong).Request());
    EXPECT_FALSE(hasWarning());
    // The settings are global and the server runs in the same process. They have to be back at 131
    // before the report is sent, or the server would fight with the same changed Knight and see no
    // difference.
    battle::CharactersSettings::SetInstance(WithKnight("90"));
    const Fought fought = Fight(strong);
    battle::CharactersSettings::SetInstance(WithKnight("131"));
    EXPECT_EQ(client.CodeOf(fought.Request()), 0) << "the victory is paid all the same";
    EXPECT_TRUE(hasWarning()) << log;
}

TEST_F(CampaignTest, AddsToTheLastWinAlone) {
    game.Order("role 1001 1");
    // Wins the same tower twice without taking the reward for an ad in between. Only one such
    // reward is left, so the first request succeeds and the second is refused.
    for (const int32_t stars : {1, 3}) client.Claim("1", stars);
    for (const int32_t code : {0, 3})
        EXPECT_EQ(client.CodeOf(R"({"cmd":"CompleteQuestAD","questID":"1"})"), code);
}

TEST_F(CampaignTest, AsksForARatingWhenAllWentWell) {
    game.Order("role 1001 1");
    // An empty rateUs means that no request for a rating is expected.
    struct Fight {
        int32_t tower, stars;
        const char* rateUs;
    };
    std::vector<Fight> fights;
    for (int32_t tower = 1; tower < 11; tower++) fights.push_back({tower, 3, ""});
    // Ten full victories bring no request. Tower 11 is lost, then won with two stars, and the
    // request named tower11 comes with the full victory at 12. The later victories bring no second
    // one.
    fights.insert(fights.end(), {{11, 0, ""}, {11, 2, ""}, {12, 3, "tower11"}, {11, 3, ""}, {13, 3, ""}});
    for (const auto& [tower, stars, rateUs] : fights) {
        const base::JsonValue reply = client.Claim(std::to_string(tower), stars);
        ASSERT_FALSE(reply.Find("error")) << client.reply;
        const auto request = reply.Find("rateUs");
        EXPECT_EQ(request ? (*request)["name"].AsString() : "", rateUs) << tower << " " << stars;
        // Without a request, 2 is compared with itself and the check passes.
        EXPECT_EQ(request ? (*request)["form"].AsInt() : 2, 2);
    }
}

TEST_F(CampaignTest, RefusesSquadsThatCantBe) {
    client.Ask(R"({"cmd":"GetGameInfo","questID":"1","gameType":"campaign"})");
    // The squads are: nobody, two single characters that are refused, the same character twice, a
    // distant position, and the smallest 64-bit raw value, whose absolute value would overflow.
    const battle::Configs squads[] = {
        {},
        MakeSquad({{"Santa", {0, 0}}}),
        MakeSquad({{"GoldRunner", {0, 0}}}),
        MakeSquad({{"Knight", {0, 0}}, {"Knight", {2, 0}}}),
        MakeSquad({{"Knight", {0, 40}}}),
        MakeSquad({{"Knight", {battle::FP::FromRaw(std::numeric_limits<int64_t>::min()), 0}}}),
    };
    for (const auto& squad : squads) EXPECT_EQ(client.CodeOf(Begin(squad)), 3) << client.reply;
    // Tower 2 opens only with a victory at tower 1. The last line shows that the refusals were due
    // to the squads and towers, because the same client can still begin tower 1.
    EXPECT_EQ(client.CodeOf(Begin(strong, "2")), 3);
    EXPECT_EQ(client.CodeOf(Begin(strong, "99")), 3);
    EXPECT_EQ(client.CodeOf(Begin(strong)), 0);
}

TEST_F(CampaignTest, RefusesBattlesThatNeverWere) {
    const Fought fought = Fight(strong);
    // Variants of one real victory: shortened, with foreign commands, without a log, for another
    // quest, or with an edited record. The last record is still valid JSON, but 2 << 20 spaces
    // make it larger than 2 MiB once decompressed, while it stays small in the request.
    const std::string requests[] = {
        fought.Request(Lengthen(fought.log, -500), fought.record),
        fought.Request(WithCommand(fought.log, battle::InputCode::ActivateBooster), fought.record),
        fought.Request(WithCommand(fought.log, battle::InputCode::TournamentContinue), fought.record),
        fought.Request(WithCommand(fought.log, battle::InputCode::Play), fought.record),
        fought.Request("", fought.record),
        fought.Request("", fought.record, "1", R"(,"debug":true)"),
        fought.Request(fought.log, fought.record, "2"),
        fought.Request(fought.log, Replace(fought.record, R"("id":"Rogue")", R"("id":"Knight")")),
        fought.Request(fought.log, Replace(fought.record, R"("id":"Rogue")", R"("id":"ElfRogue")")),
        fought.Request(fought.log, Replace(fought.record, "GoldRunner", "Knight")),
        fought.Request(fought.log, Replace(fought.record, "{", "{" + std::string(2 << 20, ' '))),
    };
    for (const std::string& request : requests) EXPECT_EQ(client.CodeOf(request), 3) << client.reply;

    Player other(game);
    other.LogIn("two");
    EXPECT_EQ(other.CodeOf(fought.Request()), 3);
    // The refused requests have changed nothing.
    EXPECT_EQ(client.Ask(fought.Request())["profile"]["gold"].AsInt(), 1170);
}

TEST_F(CampaignTest, SurvivesDamagedLogsAndRecords) {
    Fought fought = Fight(WeakSquad());
    // The fixed seed makes a failure repeatable.
    std::mt19937 random(1);
    for (int i = 0; i < 2000; i++) {
        const Report damaged = Damage(fought, random);
        // Without this, the reply to the previous request would pass for an answer to this one.
        client.reply.clear();
        game.Handle(client, fought.Request(damaged.log, damaged.record));
        ASSERT_FALSE(client.reply.empty());
        // Some damaged reports are still valid and complete the battle.
        if (client.reply.find("error") == std::string::npos)
            fought.gameId = client.Ask(Begin(WeakSquad()))["gameID"].AsString();
    }
}

TEST(FirstPlayerTest, SeesHowEachTowerIsWon) {
    GameServer game{":memory:", ReadRules()};
    Player client{game};
    client.LogIn("one");
    const Campaign& campaign = ReadRules().campaign;
#ifdef __SANITIZE_ADDRESS__
    // Checks the quests 1, 11, 21 and so on.
    constexpr size_t step = 10;  // all battles would take minutes
#else
    constexpr size_t step = 1;
#endif
    // Quest ids are the position counted from 1 after the letters: "1" for the first tower, "c1"
    // for the first challenge.
    const auto check = [&](const auto& quests, const std::string& letters) {
        for (size_t i = 1; i <= quests.size(); i += step) {
            const std::string quest = letters + std::to_string(i);
            SCOPED_TRACE(quest);
            const std::string id(
                client
                    .Ask(R"({"cmd":"QuestGetHelpReplays","questID":")" + quest + "\"}")["list"][0]["replayID"]
                    .AsString());
            const auto record = battle::ReplayInfo::CreateFromJson(
                client.Ask(R"({"cmd":"GetSavedReplay","replayID":")" + id + "\"}")["replay"]);
            // The replay is run with the current rules. A change of balance can therefore turn a
            // recorded victory into less than three stars.
            battle::BattlePlay play(record, {});
            play.Begin();
            while (play.Step()) {
            }
            EXPECT_EQ(play.Game().GetSystem<battle::IEcsCompletionStatusSystem>()->GetCompletionStatus(),
                      battle::QuestCompletionStatus::Star3)
                << "Record it again by campaign --records";
        }
    };
    check(campaign.towers, "");
    check(campaign.challenges, "c");
}

}  // namespace
}  // namespace server
