/*
 * Plays battles as a client would and checks that the server comes to the same end, and what it
 * then pays, counts and stores. A typical test asks for a battle, simulates it from the seeds in
 * the reply, begins it with a squad and sends the report of its end. The report's hash must then
 * appear in the server's log or come out of a stored replay. Time is a variable that the tests
 * set, and a log-in shows the account as it stands at that time. Other tests skip the battle and
 * claim a result with "debug", after giving the account role 1.
 */
#include <fmt/format.h>

#include <random>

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
        // The server asks this function for the time, so a test moves the clock by changing `now`.
        // The log is redirected before the log-in, so that its messages are collected, too.
        game.clock = [this] { return now; };
        before = base::SetLogSink([this](base::LogLevel, std::string_view text) { log += text; });
        LogIn();
    }
    ~ModesTest() override {
        // The sink writes to a member of this object, while the server belongs to the base class
        // and lives on after this destructor. So the former sink must be back before `log` is
        // destroyed.
        base::SetLogSink(before);
        EXPECT_TRUE(!isHonest || log.find(" reports ") == log.npos) << log;
    }

    // Replaces the snapshot of the account. What was read from an earlier snapshot doesn't show
    // later changes.
    void LogIn() { account = Ask(R"("cmd":"Auth","version":"1.0","name":"one","pass":"secret")"); }

    // Sends a command with these members, and returns the reply. Events that arrive before it are kept.
    std::shared_ptr<base::JsonDocument> Ask(const std::string& members) {
        std::string reply = Wire::Ask(socket, Packet(1, "{" + members + "}"));
        // Packets of type 2 are events, which the server sends unasked. Reading goes on until
        // another type arrives, and that packet is the reply: packed if its type is 9, otherwise
        // plain text after the first byte.
        for (; reply[0] == 2; reply = Next(socket)) events += reply.substr(1);
        const auto* const bytes = reinterpret_cast<const uint8_t*>(reply.data());
        if (reply[0] == 9)
            return std::make_shared<base::JsonDocument>(
                base::Compressor::DecompressToString(std::span(bytes + 1, reply.size() - 1)));
        return std::make_shared<base::JsonDocument>(std::string_view(reply).substr(1));
    }
    // The command is really sent. If the result is false, the server has accepted it, and its
    // effects on the account remain.
    bool IsRefused(const std::string& members) { return Ask(members)->Root().Find("error").has_value(); }

    // Reads the last snapshot without asking the server, whereas Part logs in first. After a
    // command or a change of the clock a test calls Part, and can then use Profile for other
    // members of the same snapshot.
    JsonValue Profile() const { return account->Root()["profile"]; }
    JsonValue Part(const char* member) {
        LogIn();
        return Profile()[member];
    }
    int64_t Gold() { return Part("gold").AsLong(); }
    // Founds a clan, because clans have a boss.
    void FoundClan() {
        // The level comes first, because the test's account is new and founding a clan is expected
        // to succeed.
        game.Order("give 1001 level 5");
        EXPECT_FALSE(IsRefused(foundClan));
    }

    // Asks the server for the next battle.
    std::shared_ptr<ReplayInfo> GetGameInfo(GameType mode, const std::string& quest = "") {
        const auto reply = Ask(fmt::format(R"("cmd":"GetGameInfo","gameType":"{}"{})", base::EnumName(mode),
                                           quest.empty() ? "" : fmt::format(R"(,"questID":"{}")", quest)));
        const JsonValue info = reply->Root();
        auto record = std::make_shared<ReplayInfo>();
        // This level stays if the reply has no "questInfo". Otherwise the packed level from the
        // reply replaces it.
        record->questInfo = battle::QuestInfo::CreatePvpQuestInfo(battle::ArenaType::ArenaSnow);
        if (const auto level = info.Find("questInfo"))
            record->questInfo =
                battle::QuestInfo::Deserialize(base::Compressor::DecompressToString(level->AsString()));
        // The level of an adventure calls itself a campaign level, so this case is allowed for,
        // and the requested mode is then written into both the level and the record.
        EXPECT_EQ(record->questInfo->questType, mode == GameType::adventure ? GameType::campaign : mode);
        record->questType = record->questInfo->questType = mode;
        // Both seeds come from the server, because the two simulations can only agree if they draw
        // the same random numbers. Tests may replace the squad afterwards, but must then send that
        // same squad to the server.
        record->seed = info["seed"].AsInt();
        record->gameSeed = info["gameSeed"].AsInt();
        record->heroesConfigs = StrongSquad();
        return record;
    }

    static Report Fight(const std::shared_ptr<ReplayInfo>& record, BattlePlay::Settings settings = {}) {
        BattlePlay play(record, std::move(settings));
        // Step returns false once the battle is over, so the report describes the final state.
        // Nothing is sent here: a test can fight before it begins the battle on the server,
        // because the preparation has already fixed the seeds.
        play.Begin();
        while (play.Step()) {
        }
        return Report(play);
    }

    // A whole number of days in milliseconds. Tests add to it, or set it to a time that the server
    // has named, to reach a limit exactly.
    int64_t now = 20'000 * Call::millisecondsADay;
    tcp::socket socket = Connect();
    std::shared_ptr<base::JsonDocument> account;
    // Collects the texts of the events without separators. A test clears it before the step whose
    // events it wants to see.
    std::string events;
    std::string log;
    // False if the client uses other rules or reports wrong results, which the server logs as a warning.
    bool isHonest = true;
    base::LogSink before;
};

TEST_F(ModesTest, PaysABonusSlotOnce) {
    const JsonValue slot = Profile()["bonuses"]["list"][0];
    const std::string quest(slot["quest"]["id"].AsString());
    const int32_t gold = slot["gold"].AsInt();
    // Goes through the whole sequence with one squad and returns the gold it was paid, or 0 if the
    // reward has none. The hash is searched for as 16 hexadecimal digits, the way the server logs
    // it.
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

    // The slot can't be closed before it has been fought.
    EXPECT_TRUE(IsRefused(close));
    // One hero alone opens a few of the chests.
    const int32_t share = fight(WeakSquad());
    EXPECT_GT(share, 0);
    EXPECT_LT(share, gold);
    // The strong squad would open more chests, but the first fight has settled the slot, so even
    // the gold that was left isn't paid any more.
    EXPECT_EQ(fight(StrongSquad()), 0);
    const auto closed = Ask(close);
    EXPECT_EQ(closed->Root()["list"].Count(), 2);
    EXPECT_TRUE(IsRefused(close));
    // Closing took the slot off the list of three. Exactly at the announced time a new one fills
    // the gap, the announcement disappears, and the old quest can't be requested again.
    now = closed->Root()["nextSlotTime"].AsLong();
    const JsonValue bonuses = Part("bonuses");
    EXPECT_EQ(bonuses["list"].Count(), 3);
    EXPECT_FALSE(bonuses.Find("nextSlotTime"));
    EXPECT_TRUE(IsRefused(fmt::format(R"("cmd":"GetGameInfo","gameType":"bonus","questID":"{}")", quest)));
}

// The server sends the level without the adventure's difficulty, which the client adds.
TEST_F(ModesTest, FightsAnAdventureAsStrongAsTheClient) {
    const JsonValue adventure = Profile()["adventure"];
    const auto record = GetGameInfo(GameType::adventure, "a1");
    record->questInfo->difficulty = adventure["difficulty"].AsInt();
    // With a difficulty of 0 the client would add nothing, and equal hashes wouldn't show that
    // both sides apply it.
    ASSERT_GT(record->questInfo->difficulty, 0);
    // The skin of a hero is part of the battle's state.
    battle::Configs placed = StrongSquad();
    // A reference to the hero himself, not to his place in the list, so it changes the squad that
    // is sent. The squad that fights is a separate one and gets the same skin on its own.
    battle::EntityConfig& mage = *placed[5];
    mage.SetSkinName("DarkFire_Mage_0");
    record->heroesConfigs[5]->SetSkinName("DarkFire_Mage_0");
    const Report report = Fight(record);
    EXPECT_GT(report.stars, 0);
    // Each of these names is refused for this hero. The refusals don't use up the preparation,
    // because the same adventure begins below without being requested again.
    for (const char* other : {"DarkKnight_0", "DarkFire_Mage_1", "Fire_Mage_0"}) {
        mage.SetSkinName(other);
        EXPECT_TRUE(IsRefused(R"("cmd":"BeginQuest","questID":"a1",)" + WriteSquad(placed))) << other;
    }
    mage.SetSkinName("DarkFire_Mage_0");
    // The squad was placed in another order than it fights in.
    std::swap(placed[0], placed[5]);
    const auto begun = Ask(R"("cmd":"BeginQuest","questID":"a1",)" + WriteSquad(placed));
    const auto reply =
        Ask(fmt::format(R"("cmd":"CompleteQuest","questID":"a1","gameID":"{}",{},{})",
                        begun->Root()["gameID"].AsString(), report.Members(), WriteSquad(StrongSquad())));
    EXPECT_NE(log.find(fmt::format("{:016x}", report.hash)), log.npos);
    EXPECT_EQ(reply->Root()["profile"]["adventure"]["currentStars"].AsInt(), report.stars);
    // The battle can't be watched again, because its record has no squad.
    const auto replays = Ask(R"("cmd":"GetProfileReplays","from":0,"count":10)");
    EXPECT_EQ(replays->Root()["list"].Count(), 0);
}

// Reports a run like the client's screen: when it leaves the first line, and at each checkpoint.
struct Reporter {
    explicit Reporter(BattlePlay& play) : play(play) {
        // The subscription keeps the address of this object, so a Reporter must stay where it was
        // created. It must also exist before the battle begins, or it could miss the first event.
        subscriptions.Add<&Reporter::OnProcess>(play.Game().Mediator(), this);
    }
    // Takes the report at once, because the battle goes on and its state changes with the next
    // step.
    void OnProcess(const battle::SurvivalProcessEvent&) { reports.emplace_back(play); }

    BattlePlay& play;
    std::vector<Report> reports;
    battle::Subscriptions subscriptions;
};

struct SurvivalTest : ModesTest {
    // The base class has already logged in, so `account` shows the old level until the next
    // log-in.
    SurvivalTest() { game.Order("give 1001 level 6"); }

    // Reports a checkpoint as an administrator, without a battle.
    std::shared_ptr<base::JsonDocument> Claim(const std::string& id, int32_t checkpoint, bool isOver) {
        // The distance follows from the checkpoint, 50 for each and 10 more. Checkpoint 6 gives
        // 310 and checkpoint 119 gives 5960, which the tests expect again as record or points.
        return Ask(fmt::format(R"("cmd":"SurvivalProcess","gameID":"{}","complete":{},"checkpoint":{},)"
                               R"("distance":{},"debug":true)",
                               id, isOver, checkpoint, checkpoint * 50 + 10));
    }
    // Prepares a run from the account, like the battle host.
    std::shared_ptr<ReplayInfo> PrepareRun() {
        // The request must come first, because it prepares the run whose checkpoint and seed are
        // read from the account afterwards. The log-in in Part also refreshes the tables and
        // boosters that the next lines read.
        const auto record = GetGameInfo(GameType::survival, "survival");
        const JsonValue march = Part("survival");
        battle::SurvivalReplayInfoPart& run = record->survivalPart;
        // The table of checkpoints stands beside the profile in the reply, while the player's own
        // progress is the "survival" inside the profile.
        run.survivalInfo = battle::SurvivalInfo(account->Root()["survival"]);
        battle::Constants::ParseBoosterConfig(Profile()["boosters"], run.boosters);
        run.checkpoint = march["checkpoint"].AsInt();
        run.battleSeed = march["battleSeed"].AsInt();
        run.isGemResurrect = march["gemResurrection"].AsInt() > 0;
        return record;
    }
    std::vector<Report> Run(const std::shared_ptr<ReplayInfo>& record, BattlePlay::Settings settings = {}) {
        BattlePlay play(record, std::move(settings));
        Reporter reporter(play);
        play.Begin();
        while (play.Step()) {
        }
        // The last entry is always the report of the end. The entries before it are those that the
        // Reporter took on the way, in order.
        reporter.reports.emplace_back(play);
        return reporter.reports;
    }
    std::string Begin() {
        // Returns the id that the reports must name. Calling it again without another PrepareRun
        // restarts the same prepared run, and the reports use the newer id.
        const auto begun = Ask(R"("cmd":"SurvivalBegin","id":"survival",)" + WriteSquad(StrongSquad()));
        return std::string(begun->Root()["gameID"].AsString());
    }
    static std::string Process(const std::string& gameId, const Report& report) {
        return fmt::format(R"("cmd":"SurvivalProcess","gameID":"{}",{})", gameId, report.Members());
    }
};

TEST_F(SurvivalTest, PaysARunFromCheckpointToCheckpoint) {
    BattlePlay::Settings settings;
    settings.isAutomatic = true;
    const auto record = PrepareRun();
    const battle::SurvivalInfo& rules = record->survivalPart.survivalInfo;
    const std::vector<Report> reports = Run(record, settings);
    // The report holds its members without the braces around them, so they are added to make a
    // document.
    const base::JsonDocument end("{" + reports.back().result + "}");
    const int32_t reached = end.Root()["checkpoint"].AsInt();
    int64_t earned = 0;
    // Entry 0 is the start of the march and is left out. For a run to checkpoint 3 the sum is the
    // gold of the entries 1, 2 and 3.
    for (int32_t i = 1; i <= reached; i++) earned += rules.checkpointsInfo[static_cast<size_t>(i)].gold;
    ASSERT_GT(earned, 0);

    const std::string uuid(Profile()["survival"]["uuid"].AsString());
    const int64_t gold = Gold();
    Begin();
    // A restart before the first report takes no life.
    const std::string id = Begin();
    EXPECT_EQ(Part("survival")["tickets"].AsInt(), 3);

    // The client recognises an interrupted run by ticketTime, so the reports mustn't change that.
    const int64_t ticketTime = Part("survival")["ticketTime"].AsLong();
    for (size_t i = 0; i < reports.size(); i++) {
        const auto reply = Ask(Process(id, reports[i]));
        ASSERT_FALSE(reply->Root().Find("error")) << i;
        int32_t sum = 0;
        GetArray(reply->Root()["rewards"], [&](JsonValue reward) { sum += GetInt(reward, "gold", 0); });
        // The first report comes from leaving the first line and pays nothing, and those at
        // checkpoints pay gold. The final one pays gold only if the run ended at a checkpoint to
        // which a player is set back.
        EXPECT_EQ(sum > 0, i > 0 && (i + 1 < reports.size() || rules.IsRollback(reached))) << i;
        // An hour passes between reports, as in a run that is interrupted again and again. The
        // server must accept the later reports all the same.
        now += 3'600'000;
        const JsonValue march = Part("survival");
        // The final report ends the run and changes its "uuid", so the checks for a run that is
        // still open don't apply to it.
        if (i + 1 == reports.size()) break;
        EXPECT_EQ(march["uuid"].AsString(), uuid);
        // Checked only after the first report, because the lives have returned by the later ones.
        if (i == 0) {
            EXPECT_EQ(march["tickets"].AsInt(), 2);
            const auto newer = Ask(R"("cmd":"Auth","version":"2.0","name":"one","pass":"secret")");
            EXPECT_GT(newer->Root()["profile"]["survival"]["ticketTime"].AsLong(), now)
                << "a newer client gets the time of the next life instead of the run";
        }
        EXPECT_EQ(march["ticketTime"].AsLong(), ticketTime);
    }
    EXPECT_NE(log.find(fmt::format("{:016x}", reports.back().hash)), log.npos);
    // The sum of all payments must be exactly that of the table, so nothing was paid twice or left
    // out.
    EXPECT_EQ(Gold(), gold + earned);
    const JsonValue march = Part("survival");
    EXPECT_NE(march["uuid"].AsString(), uuid);
    EXPECT_EQ(march["checkpoint"].AsInt(), rules.GetCurrentRollback(reached));
    EXPECT_EQ(march["record"].AsInt(), end.Root()["distance"].AsInt());
    // The run is over, so repeating its last report must not pay again.
    EXPECT_TRUE(IsRefused(Process(id, reports.back())));

    // The run can be watched again without the account's tables.
    const auto stored = Ask(fmt::format(R"("cmd":"GetSavedReplay","replayID":"{}")", id));
    const auto replay = ReplayInfo::CreateFromJson(stored->Root()["replay"]);
    // No settings are passed this time, so the stored record itself must contain what the
    // automatic player did.
    EXPECT_EQ(Fight(replay).hash, reports.back().hash);
}

// The client resumes an interrupted run if "uuid" is still the same.
TEST_F(SurvivalTest, ReplacesTheRunOfAnotherDevice) {
    const auto readRun = [this] { return std::string(Part("survival")["uuid"].AsString()); };
    // "uuid" changes when a run begins on a new preparation. Neither another Begin on the same
    // preparation nor a new preparation alone may change it, which the steps below check one by
    // one.
    PrepareRun();
    Begin();
    const std::string first = readRun();
    Begin();
    EXPECT_EQ(readRun(), first) << "the first reply was lost, and the client has reported the same run again";
    PrepareRun();
    EXPECT_EQ(readRun(), first) << "the other device hasn't begun its run yet";
    Begin();
    EXPECT_NE(readRun(), first);
}

TEST_F(SurvivalTest, UsesEnergyX3WithTheFirstReport) {
    EXPECT_FALSE(IsRefused(R"("cmd":"AdActivateSurvivalBooster")"));
    BattlePlay::Settings settings;
    // The booster is used right after the start, so even the first report already includes it.
    settings.inputs = {{5, {battle::InputCode::ActivateBooster, battle::Command::localPlayer, -1}}};
    const std::vector<Report> reports = Run(PrepareRun(), settings);
    // The test needs two reports from the middle of the run besides that of its end.
    ASSERT_GT(reports.size(), 2u);
    Begin();
    const std::string id = Begin();
    EXPECT_TRUE(Part("survival")["EnergyX3"].AsBool()) << "a run without a report doesn't use up the booster";
    EXPECT_FALSE(IsRefused(Process(id, reports[0])));
    EXPECT_FALSE(Part("survival")["EnergyX3"].AsBool());
    EXPECT_FALSE(IsRefused(Process(id, reports[1]))) << "the run keeps its booster";
    // Begin is called first here and opens a new run. The report shows a booster that this run
    // doesn't have, so it is refused.
    EXPECT_TRUE(IsRefused(Process(Begin(), reports[1]))) << "the last run has used up the booster";
}

TEST_F(SurvivalTest, ChargesContinuesAndLives) {
    game.Order("role 1001 1");
    game.Order("give 1001 stage 5");
    PrepareRun();
    // The first life goes here. The run's end at checkpoint 12 is also where the next one starts,
    // because players aren't set back from there.
    Claim(Begin(), 12, true);
    const auto record = PrepareRun();
    EXPECT_EQ(record->survivalPart.checkpoint, 12);
    BattlePlay::Settings settings;
    // The command waits until step 10,000, so that the squad has been beaten by then and can be
    // revived. The limit of steps ends the run even if it would go on.
    settings.inputs = {{10'000, {battle::InputCode::TournamentContinue, battle::Command::localPlayer}}};
    settings.maxSteps = 100'000;
    const std::vector<Report> reports = Run(record, settings);
    // Read after the first run, so that only the second one's gems are compared.
    const int64_t gems = Part("gems").AsLong();
    const std::string second = Begin();
    EXPECT_FALSE(IsRefused(Process(second, reports.back())));
    EXPECT_NE(log.find("1 continues"), log.npos);
    // If the run reaches the next goal, that pays gems, too.
    const int32_t goal = record->survivalPart.survivalInfo.checkpointsInfo[16].gems;
    const int64_t paid = gems - Part("gems").AsLong();
    // A continue costs 10 gems. If the run reaches checkpoint 16, its prize comes back, and the
    // difference is smaller by that amount. Both results are right, because how far the squad gets
    // depends on the battle's rules.
    EXPECT_TRUE(paid == 10 || paid == 10 - goal) << paid;
    // Of three lives, each run took one, and the clock stood still, so none has returned. The
    // continue costs no life.
    EXPECT_EQ(Part("survival")["tickets"].AsInt(), 1);
}

TEST_F(SurvivalTest, PaysACheckpointOnceWhenARunBeginsAnew) {
    game.Order("role 1001 1");
    game.Order("give 1001 stage 6");
    // Counts the entries in the reply's list of rewards, of which a newly passed checkpoint brings
    // one.
    const auto earn = [&](const std::string& id, int32_t checkpoint, bool isOver) {
        return Claim(id, checkpoint, isOver)->Root()["rewards"].Count();
    };
    PrepareRun();
    EXPECT_EQ(earn(Begin(), 5, false), 5);
    // A restart on the same preparation remembers what the run before it was paid. Checkpoints 1
    // to 5 bring nothing again, and only the sixth is new.
    const std::string again = Begin();
    EXPECT_EQ(earn(again, 5, false), 0);
    EXPECT_EQ(earn(again, 6, true), 1);
    // The next run starts where the last one was set back to, and from there the checkpoints pay
    // again. If that were 3, checkpoint 6 would bring 6 - 3 = 3 rewards.
    const int32_t start = PrepareRun()->survivalPart.checkpoint;
    EXPECT_EQ(earn(Begin(), 6, true), 6 - start);

    // The new run's progress isn't lost either when another one replaces it and ends immediately.
    now += Call::millisecondsADay;
    EXPECT_EQ(PrepareRun()->survivalPart.checkpoint, start);
    EXPECT_EQ(earn(Begin(), 13, false), 13 - start);
    // This run ends at its start and earns nothing. The 13 that its forerunner reached must still
    // count, and a player is set back from there to 12, which the next line checks.
    EXPECT_EQ(earn(Begin(), start, true), 0);
    EXPECT_EQ(PrepareRun()->survivalPart.checkpoint, 12);
}

TEST_F(SurvivalTest, LeadsFromStageToStage) {
    game.Order("role 1001 1");
    const std::string open = R"("cmd":"SurvivalOpenChest")";
    // The first stage's chest is earned at checkpoint 6, so it can't be opened yet.
    EXPECT_TRUE(IsRefused(open));
    EXPECT_EQ(Part("survival")["chest"]["checkpoint"].AsInt(), 6);
    PrepareRun();
    const std::string id = Begin();
    // The run keeps the old table until it is over.
    EXPECT_EQ(Claim(id, 5, false)->Root()["survival"]["checkpoints"].Count(), 7);
    const auto passed = Claim(id, 6, true);
    EXPECT_EQ(passed->Root()["survival"]["checkpoints"].Count(), 9);
    const JsonValue march = passed->Root()["profile"]["survival"];
    EXPECT_EQ(march["stage"].AsInt(), 1);
    // The march starts again in the new stage, but the record stays: 6 * 50 + 10 is 310.
    EXPECT_EQ(march["checkpoint"].AsInt(), 0);
    EXPECT_EQ(march["distance"].AsInt(), 0);
    EXPECT_EQ(march["record"].AsInt(), 310);
    EXPECT_EQ(march["chest"]["state"].AsInt(), 1);

    // The player earns another chest before opening the first one.
    PrepareRun();
    Claim(Begin(), 8, true);
    // Two chests are waiting. Opening one leaves the state at 1, the second sets it to 0, and a
    // third attempt is refused.
    EXPECT_EQ(Ask(open)->Root()["chest"]["from"].AsString(), "Survival");
    EXPECT_EQ(Part("survival")["chest"]["state"].AsInt(), 1);
    EXPECT_FALSE(IsRefused(open));
    EXPECT_EQ(Part("survival")["chest"]["state"].AsInt(), 0);
    EXPECT_TRUE(IsRefused(open));
}

TEST_F(SurvivalTest, BeginsASeasonAnewOnceNoRunIsAwaited) {
    game.Order("role 1001 1");
    PrepareRun();
    // A run that ends at 4 sets the player back to 3. The checks below recognise by this 3 that
    // the old season still holds, and by 0 that a new one has begun.
    Claim(Begin(), 4, true);
    const int64_t end = Part("survival")["seasonTime"].AsLong();
    // The run is prepared a minute before the season ends and looked at a minute after. The server
    // must keep checkpoint and seed, or the client's battle would no longer match.
    now = end - 60'000;
    const auto record = PrepareRun();
    now = end + 60'000;
    const JsonValue held = Part("survival");
    EXPECT_EQ(held["checkpoint"].AsInt(), 3);
    EXPECT_EQ(held["seasonTime"].AsLong(), end - 60'000 + Call::millisecondsADay)
        << "a prepared run delays the season for a day at most";
    EXPECT_EQ(held["battleSeed"].AsInt(), record->survivalPart.battleSeed);
    // The run may be interrupted for hours.
    const std::string open = Begin();
    now = end + 7'200'000;
    EXPECT_EQ(Part("survival")["checkpoint"].AsInt(), 3);
    EXPECT_EQ(Part("survival")["seasonTime"].AsLong(), end + Call::millisecondsADay);
    // The run's end releases the season, and the same reply already shows the new one. Progress
    // and stage are gone, the record of 4 * 50 + 10 stays, and the next end is seven days after
    // the old one, not after the delay.
    const auto last = Claim(open, 4, true);
    const JsonValue march = last->Root()["profile"]["survival"];
    EXPECT_EQ(march["checkpoint"].AsInt(), 0);
    EXPECT_EQ(march["distance"].AsInt(), 0);
    EXPECT_EQ(march["stage"].AsInt(), 0);
    EXPECT_EQ(march["record"].AsInt(), 210);
    EXPECT_EQ(march["seasonTime"].AsLong(), end + 7 * Call::millisecondsADay);

    // A run that is prepared but never begun doesn't delay the season for long.
    PrepareRun();
    // Almost a week has passed since the preparation, so the day for which it holds a season is
    // long over.
    now = end + 7 * Call::millisecondsADay + 3'600'000;
    EXPECT_EQ(Part("survival")["seasonTime"].AsLong(), end + 14 * Call::millisecondsADay);

    // A player who was in the middle of a run begins the new season with the next one.
    PrepareRun();
    Claim(Begin(), 4, true);
    PrepareRun();
    Begin();
    now = end + 14 * Call::millisecondsADay + 60'000;
    EXPECT_EQ(Part("survival")["checkpoint"].AsInt(), 3);
    // Requesting the next run tells the client about the new season. From then on the march counts
    // from 0, so checkpoint 4 pays four rewards.
    const auto told = Ask(R"("cmd":"GetGameInfo","gameType":"survival","questID":"survival")");
    EXPECT_EQ(told->Root()["profile"]["survival"]["checkpoint"].AsInt(), 0);
    EXPECT_EQ(Claim(Begin(), 4, true)->Root()["rewards"].Count(), 4);

    // A run that was restarted on the last one's result isn't requested, but it can be finished as well.
    const std::string restarted = Begin();
    now = end + 21 * Call::millisecondsADay + 60'000;
    EXPECT_EQ(Part("survival")["checkpoint"].AsInt(), 3);
    EXPECT_EQ(Claim(restarted, 5, true)->Root()["rewards"].Count(), 2);
    // The season may also end while the squad is placed, just before the client is told.
    now = end + 28 * Call::millisecondsADay + 500;
    // The season ended half a second ago, before the run begins, so the run belongs to the new
    // season and all five checkpoints pay.
    EXPECT_EQ(Claim(Begin(), 5, true)->Root()["rewards"].Count(), 5);

    // After the last stage, a season isn't extended.
    game.Order("give 1001 stage 6");
    PrepareRun();
    Begin();
    now = end + 35 * Call::millisecondsADay + 60'000;
    EXPECT_EQ(Part("survival")["seasonTime"].Type(), base::JsonType::Null);
}

struct TournamentTest : SurvivalTest {
    // Runs after SurvivalTest's constructor, so level 7 replaces its 6. The role allows Claim, and
    // stage 6 has enough checkpoints for a claim of 119.
    TournamentTest() {
        game.Order("role 1001 1");
        game.Order("give 1001 level 7");
        game.Order("give 1001 stage 6");
    }
    // The member is an object while there is a tournament to show, and has another type between
    // two tournaments.
    bool Has(const char* tournament) { return Part(tournament).Type() == base::JsonType::Object; }
};

TEST_F(TournamentTest, PaysByPlaceOnce) {
    const std::string start = R"("cmd":"SurvivalTournamentStart")";
    const std::string claim = R"("cmd":"SurvivalTournamentGetReward")";
    EXPECT_FALSE(Part("survivalTournament")["started"].AsBool());
    EXPECT_FALSE(IsRefused(start));
    EXPECT_TRUE(IsRefused(start));
    // The runs of a tournament have other boosters.
    const auto record = PrepareRun();
    // Tells the local battle to use the tournament's boosters. Without it the client would fight
    // another battle than the server, and the hash wouldn't be found in the log.
    record->survivalPart.isTournament = 1;
    BattlePlay::Settings settings;
    settings.isAutomatic = true;
    const std::vector<Report> reports = Run(record, settings);
    EXPECT_FALSE(IsRefused(Process(Begin(), reports.back())));
    EXPECT_NE(log.find(fmt::format("{:016x}", reports.back().hash)), log.npos);

    PrepareRun();
    const auto reply = Claim(Begin(), 119, true);
    const JsonValue tournament = reply->Root()["profile"]["survivalTournament"];
    // The points are the distance, 119 * 50 + 10.
    EXPECT_EQ(tournament["points"].AsInt(), 5960);
    EXPECT_EQ(tournament["place"].AsInt(), 1);
    const auto list = Ask(R"("cmd":"SurvivalTournamentGetList")");
    // The player and 20 others.
    EXPECT_EQ(list->Root()["list"].Count(), 21);
    EXPECT_EQ(list->Root()["me"]["profile"]["id"].AsString(), "1001");
    // The tournament is still running, so there is no prize yet.
    EXPECT_TRUE(IsRefused(claim));

    // The prize can still be claimed while the next tournament is being played.
    const int64_t end = tournament["time"].AsLong();
    // Three days after the end the next tournament is open. The old prize is shown in its place
    // until it is claimed, and then the new tournament appears, which the player hasn't started
    // and which ends a week after the old one.
    now = end + 3 * Call::millisecondsADay;
    EXPECT_TRUE(Part("survivalTournament")["reward"].AsBool());
    EXPECT_EQ(Part("survival")["deltaMedal"].AsInt(), 100);
    EXPECT_FALSE(IsRefused(claim));
    EXPECT_TRUE(IsRefused(claim));
    EXPECT_EQ(Part("storage")["opened_chest"]["from"].AsString(), "Tournament");
    EXPECT_FALSE(Part("survivalTournament")["started"].AsBool());
    EXPECT_EQ(Profile()["survivalTournament"]["time"].AsLong(), end + 7 * Call::millisecondsADay);
    const std::string medals = R"("cmd":"TournamentGetMedals","type":"survival")";
    // The medals are taken by a command of their own, separately from the prize, and also just
    // once.
    EXPECT_EQ(Ask(medals)->Root()["profile"]["survivalMedal"].AsInt(), 100);
    EXPECT_TRUE(IsRefused(medals));
}

// The next tournament, which the player hasn't joined, is over, too.
TEST_F(TournamentTest, ShowsTheRankingOfAPrizeThatIsTakenLate) {
    Ask(R"("cmd":"SurvivalTournamentStart")");
    PrepareRun();
    Claim(Begin(), 119, true);
    // A week after the first tournament's end the second one ends, too. The prize, the place and
    // the ranking must still be those of the first.
    now = Part("survivalTournament")["time"].AsLong() + 7 * Call::millisecondsADay;
    const auto reply = Ask(R"("cmd":"SurvivalTournamentGetReward")");
    EXPECT_EQ(reply->Root()["profile"]["survivalTournament"]["place"].AsInt(), 1);
    EXPECT_EQ(Ask(R"("cmd":"SurvivalTournamentGetList")")->Root()["me"]["points"].AsInt(), 5960);
    now += Call::millisecondsADay;
    EXPECT_FALSE(Part("survivalTournament")["started"].AsBool());
    // Two weeks after the first end the third tournament is over. The player didn't join it and
    // has no prize left, so nothing is shown.
    now += 6 * Call::millisecondsADay;
    EXPECT_FALSE(Has("survivalTournament")) << "the old tournament isn't shown again";
}

TEST_F(TournamentTest, CountsStarsFromMondayOn) {
    EXPECT_TRUE(Has("starsTournament"));
    const int64_t end = Part("starsTournament")["time"].AsLong();
    // The end belongs to the pause already: at this very millisecond the tournament is gone. A day
    // later the next one can be started.
    now = end;
    EXPECT_FALSE(Has("starsTournament"));
    EXPECT_TRUE(IsRefused(R"("cmd":"StarTournamentStart")"));
    now += Call::millisecondsADay;
    EXPECT_FALSE(IsRefused(R"("cmd":"StarTournamentStart")"));
    // The quest must be requested before it is begun, even though the battle itself is skipped and
    // its 3 stars are only claimed.
    GetGameInfo(GameType::campaign, "1");
    const auto begun = Ask(R"("cmd":"BeginQuest","questID":"1",)" + WriteSquad(StrongSquad()));
    Ask(fmt::format(R"("cmd":"CompleteQuest","questID":"1","gameID":"{}","stars":3,"debug":true)",
                    begun->Root()["gameID"].AsString()));
    EXPECT_EQ(Part("starsTournament")["stars"].AsInt(), 3);
    // Joining alone wins nothing.
    now = end + 7 * Call::millisecondsADay;
    // Three stars leave the player behind the first ten, and such a place brings no prize. So
    // nothing has to be claimed, and a day later the next tournament is shown.
    EXPECT_GT(Part("starsTournament")["place"].AsInt(), 10);
    EXPECT_FALSE(Profile()["starsTournament"]["reward"].AsBool());
    now += Call::millisecondsADay;
    EXPECT_FALSE(Part("starsTournament")["started"].AsBool());
}

// The player is online while the server's date is wrong.
TEST_F(TournamentTest, GoesOnAfterAWrongClock) {
    const std::string start = R"("cmd":"SurvivalTournamentStart")";
    const std::string claim = R"("cmd":"SurvivalTournamentGetReward")";
    Ask(start);
    PrepareRun();
    // 14 * 50 + 10 is 710, the points that must still be there after each excursion of the clock.
    Claim(Begin(), 14, true);
    const int32_t reached = Part("survival")["checkpoint"].AsInt();
    EXPECT_GT(reached, 0);
    game.Order("give 1001 rating 4000");
    const int64_t end = Part("survivalTournament")["time"].AsLong();
    // 32 days are more than the 28 of a duel season, whose end would lower a rating of 4000. The
    // other value moves the clock more than eight years back.
    for (const int64_t days : {32, -3000}) {
        SCOPED_TRACE(days);
        now += days * Call::millisecondsADay;
        // Lets the server act on the wrong date while the player is connected. It must then put
        // the old state back once the clock is right.
        game.Tick();
        EXPECT_NE(Part("survivalTournament")["time"].AsLong(), end);
        if (days > 0) {
            // Joining a tournament of the wrong time mustn't cost the player the one he was in.
            EXPECT_FALSE(IsRefused(start));
        }
        now -= days * Call::millisecondsADay;
        game.Tick();
        LogIn();
        const JsonValue tournament = Profile()["survivalTournament"];
        EXPECT_TRUE(tournament["started"].AsBool());
        EXPECT_EQ(tournament["time"].AsLong(), end);
        EXPECT_EQ(tournament["points"].AsInt(), 710);
        EXPECT_EQ(Profile()["survival"]["checkpoint"].AsInt(), reached);
        EXPECT_EQ(Profile()["duels"]["rating"].AsInt(), 4000);
    }
    // The true tournament goes on to its regular end, and its prize and medals come once, although
    // its end was already passed in the first excursion.
    PrepareRun();
    Claim(Begin(), 119, true);
    now = end;
    EXPECT_EQ(Part("survivalTournament")["place"].AsInt(), 1);
    EXPECT_EQ(Part("survival")["deltaMedal"].AsInt(), 100) << "once";
    EXPECT_FALSE(IsRefused(claim));
    EXPECT_TRUE(IsRefused(claim));
}

TEST_F(TournamentTest, BringsOthersEachWeek) {
    const auto first = [&] {
        const auto list = Ask(R"("cmd":"StarsTournamentGetList")");
        return std::string(list->Root()["list"][0]["profile"]["id"].AsString());
    };
    const std::string before = first();
    now += 7 * Call::millisecondsADay;
    // The first entry must be somebody else a week later, so the list isn't filled with the same
    // opponents again.
    EXPECT_NE(first(), before);
}

TEST_F(TournamentTest, IsPlayedInSmallGroups) {
    const std::string start = R"("cmd":"SurvivalTournamentStart")";
    for (int i = 0; i < 32; i++) {
        tcp::socket other = Connect();
        Wire::Ask(other,
                  Packet(1, fmt::format(R"({{"cmd":"Auth","version":"1.0","name":"p{}","pass":"p"}})", i)));
        // Accounts are numbered in the order of their first log-in. The fixture's is 1001, so
        // these are 1002 to 1033.
        game.Order(fmt::format("give {} stage 6", 1002 + i));
        Wire::Ask(other, Packet(1, "{" + start + "}"));
    }
    Ask(start);
    const auto list = Ask(R"("cmd":"SurvivalTournamentGetList")");
    // 33 people have joined, but the last one sees only 3 of them, himself included, beside the
    // usual 20 others.
    EXPECT_EQ(list->Root()["list"].Count(), 20 + 3);
}

struct DuelTest : ModesTest {
    // Level 4 opens the arena, as OpensTheArenaAtItsLevel checks.
    DuelTest() { game.Order("give 1001 level 4"); }

    // Prepares a duel with the weakest opponent whom the account offers.
    std::shared_ptr<ReplayInfo> PrepareDuel() {
        const auto record = GetGameInfo(GameType::arena);
        const JsonValue duels = Part("duels");
        const JsonValue enemy = duels["enemies"][0];
        GetEnum(duels, "league", record->pvpPart.league0);
        GetEnum(enemy, "league", record->pvpPart.league1);
        // The opponent's heroes come from the account and not from the reply to GetGameInfo, so
        // both must be read without replacing the opponents in between.
        record->pvpPart.enemiesConfigs = ReplayInfo::DeserializeSquad(enemy["heroes"]);
        for (const auto& hero : record->pvpPart.enemiesConfigs) hero->NewGuid();
        // BeginWith and Complete send this id, so one of PrepareDuel and Claim must come before
        // them.
        duel = enemy["id"].AsString();
        return record;
    }
    std::shared_ptr<base::JsonDocument> Complete(const Report& report) {
        // Clients send the id of an earlier battle here.
        return Ask(fmt::format(R"("cmd":"DuelComplete","id":"{}","gameID":"77",{})", duel, report.Members()));
    }
    // In duels the gold hero stands at the healer's usual position.
    static battle::Configs MakeRoom(battle::Configs squad) {
        for (const auto& hero : squad)
            if (hero->GetName() == "Healer") hero->position = {0, 0};
        return squad;
    }
    std::string BeginWith(const battle::Configs& squad) const {
        return fmt::format(R"("cmd":"DuelBegin","id":"{}",{})", duel, WriteSquad(squad));
    }
    // Reports a duel's stars as an administrator, without a battle.
    std::shared_ptr<base::JsonDocument> Claim(int opponent, int stars) {
        // Requests a duel, picks the opponent by his place in the list, begins and then claims.
        // The reply to DuelBegin isn't checked, so a test must choose opponents who can still be
        // fought.
        GetGameInfo(GameType::arena);
        duel = Part("duels")["enemies"][opponent]["id"].AsString();
        Ask(BeginWith(StrongSquad()));
        return Ask(fmt::format(R"("cmd":"DuelComplete","id":"{}","debug":true,"stars":{})", duel, stars));
    }

    std::string duel;
};

TEST_F(DuelTest, PaysTheBestFight) {
    game.Order("give 1001 rating 30");
    int32_t best = 0;
    // The weak squad goes first, so that the strong one can improve on it. The account must show
    // the better result of the two, whatever order they come in.
    for (const battle::Configs& squad : {MakeRoom(WeakSquad()), MakeRoom(StrongSquad())}) {
        const auto record = PrepareDuel();
        record->heroesConfigs = squad;
        const Report report = Fight(record);
        ASSERT_FALSE(IsRefused(BeginWith(squad)));
        const auto reply = Complete(report);
        EXPECT_NE(log.find(fmt::format("{:016x}", report.hash)), log.npos);
        best = std::max(report.stars, best);
        // The reply contains the whole account.
        EXPECT_EQ(reply->Root()["serverTime"].AsLong(), now);
        EXPECT_EQ(reply->Root()["profile"]["duels"]["enemies"][0]["stars"].AsInt(), best);
        // The fight is already completed, so the same report finds nothing to complete.
        EXPECT_TRUE(Complete(report)->Root().Find("error"));
    }
    EXPECT_GT(best, 0);
    // An opponent can be fought again until he has been beaten with three stars.
    EXPECT_EQ(IsRefused(BeginWith(StrongSquad())), best == 3);
}

TEST_F(DuelTest, CountsAFightOnceByAnyName) {
    const auto record = PrepareDuel();
    record->heroesConfigs = MakeRoom(WeakSquad());
    const Report report = Fight(record);
    const auto isCounted = [&] {
        // The duel isn't prepared again, so seeds and squad are the same and the report describes
        // the same battle. Beginning it is allowed, but the second report is refused, even after a
        // change of name.
        EXPECT_FALSE(IsRefused(BeginWith(record->heroesConfigs)));
        return !Complete(report)->Root().Find("error");
    };
    EXPECT_TRUE(isCounted());
    EXPECT_FALSE(IsRefused(R"("cmd":"SetName","name":"Another")"));
    EXPECT_FALSE(isCounted());
}

TEST_F(DuelTest, CostsRatingOnceWhenItIsLost) {
    game.Order("role 1001 1");
    game.Order("give 1001 rating 15");
    // The first two columns are what is claimed, the next two what the reply must pay, and the
    // last three what the account must show afterwards. The rating starts at 15.
    const struct {
        int opponent, stars;
        int change, gold;
        int rating, last, crowns;
    } fights[] = {{0, 0, -10, 0, 5, -10, 0},
                  {0, 0, 0, 0, 5, -10, 0},
                  {0, 1, 10, 10, 15, 10, 10},
                  {0, 3, 10, 20, 25, 20, 20},
                  {1, 0, -10, 0, 15, -10, 20},
                  {2, 0, -10, 0, 5, -10, 20},
                  // Only 5 points are left to lose.
                  {3, 0, -5, 0, 0, -10, 20},
                  {4, 0, 0, 0, 0, -10, 20}};
    for (const auto& [opponent, stars, change, gold, rating, last, crowns] : fights) {
        // The defeat costs 10 once: 15 becomes 5, and repeating it changes nothing. One star then
        // brings 10, and three stars only what is missing to 20, so the rating goes from 5 to 15
        // to 25.
        const auto reply = Claim(opponent, stars);
        const JsonValue reward = reply->Root()["reward"];
        const JsonValue duels = reply->Root()["profile"]["duels"];
        EXPECT_EQ(reward["rating"].AsInt(), change) << opponent << stars;
        EXPECT_EQ(GetInt(reward, "gold", 0), gold);
        EXPECT_EQ(duels["rating"].AsInt(), rating);
        EXPECT_EQ(duels["enemies"][opponent]["lastRating"].AsInt(), last);
        EXPECT_EQ(duels["chestProgress"].AsInt(), crowns);
    }
    EXPECT_NE(log.find("1001 gets 10 rating, 20 gold: duel1, 3 stars"), log.npos) << log;
}

TEST_F(DuelTest, BringsLittleRatingForVictoriesOverALowRating) {
    game.Order("role 1001 1");
    for (const char* present : {"rating 3000", "gems 1000"}) game.Order(fmt::format("give 1001 {}", present));
    // The rating was raised after the account's opponents had been chosen, so new ones are taken.
    // A victory with three stars is then worth 1 instead of 20 rating, but still 20 crowns.
    Ask(R"("cmd":"DuelsReset")");
    const auto reply = Claim(0, 3);
    const JsonValue duels = reply->Root()["profile"]["duels"];
    EXPECT_EQ(reply->Root()["reward"]["rating"].AsInt(), 1);
    EXPECT_EQ(reply->Root()["reward"]["crow"].AsInt(), 20);
    EXPECT_EQ(duels["rating"].AsInt(), 3001);
    EXPECT_EQ(duels["enemies"][0]["lastRating"].AsInt(), 1);
    EXPECT_EQ(duels["chestProgress"].AsInt(), 20);
}

TEST_F(DuelTest, OpensTheCrownChestForItsPrice) {
    game.Order("role 1001 1");
    const std::string open = R"("cmd":"DuelsOpenChest")";
    for (int i = 0; i < 4; i++) {
        if (i < 3) {
            // Three victories bring 3 * 20 = 60 crowns, and before that the chest stays closed.
            // The fourth makes 80, and the chest takes 60 of them, which leaves 20 and isn't
            // enough for another.
            EXPECT_TRUE(IsRefused(open));
        }
        Claim(i, 3);
        if (i == 1) game.Order("give 1001 rating 300");
    }
    const auto reply = Ask(open);
    EXPECT_EQ(reply->Root()["chest"]["type"].AsInt(), 5);
    EXPECT_EQ(reply->Root()["profile"]["duels"]["chestProgress"].AsInt(), 20);
    EXPECT_TRUE(IsRefused(open));
}

TEST_F(DuelTest, PaysEachLeagueOnce) {
    game.Order("role 1001 1");
    game.Order("give 1001 rating 95");
    const int64_t gold = Gold();
    events.clear();
    Claim(0, 3);
    // 30 gold are for the duel with three stars and 100 for the new league, which 95 + 20 points
    // reach.
    EXPECT_EQ(Gold(), gold + 30 + 100);
    EXPECT_TRUE(events.ends_with(R"({"NewLeague":{"league":"GRAY_II","gold":100,"gems":3}})")) << events;
    events.clear();
    // The player falls back to the lower league, and rises again.
    for (int i = 1; i < 3; i++) Claim(i, 0);
    EXPECT_EQ(Part("duels")["league"].AsString(), "GRAY_III");
    Claim(3, 3);
    EXPECT_EQ(Part("duels")["league"].AsString(), "GRAY_II");
    EXPECT_EQ(events, "");
}

TEST_F(DuelTest, ChangesOpponentsForAFallingPrice) {
    std::set<std::string> players;
    const auto meet = [&](JsonValue duels) {
        GetArray(duels, "enemies",
                 [&](JsonValue enemy) { players.emplace(enemy["profile"]["id"].AsString()); });
    };
    const auto reset = [&] {
        // Collects the five opponents before and the five after the change, so ten different ids
        // mean that nobody is offered twice in a row.
        players.clear();
        meet(Part("duels"));
        const std::string before(Part("duels")["enemies"][0]["id"].AsString());
        const auto reply = Ask(R"("cmd":"DuelsReset")");
        EXPECT_NE(reply->Root()["profile"]["duels"]["enemies"][0]["id"].AsString(), before);
        meet(reply->Root()["profile"]["duels"]);
        EXPECT_EQ(players.size(), 10u) << "an opponent is offered again";
        return reply->Root()["resetPrice"]["v"].AsInt();
    };
    const int64_t gems = Part("gems").AsLong();
    EXPECT_EQ(reset(), 20);
    // The price falls from 20 to 0 within twelve hours. After six of them it is 10, and the
    // payment starts the time anew.
    now += Call::millisecondsADay / 4;
    EXPECT_EQ(reset(), 10);
    EXPECT_FALSE(Part("duels")["resetReady"].AsBool());
    now += Call::millisecondsADay / 2;
    events.clear();
    game.Tick();
    // The second tick must not repeat the message. Equal results of find and rfind mean at most
    // one event, and the next check shows that there is one.
    game.Tick();
    EXPECT_TRUE(Part("duels")["resetReady"].AsBool());
    EXPECT_EQ(events.find("DuelsUpdated"), events.rfind("DuelsUpdated")) << events;
    EXPECT_NE(events.find(R"({"DuelsUpdated":{"resetReady":true}})"), events.npos) << events;
    EXPECT_EQ(reset(), 0);
    // 20 + 10 + 0 gems were paid.
    EXPECT_EQ(Part("gems").AsLong(), gems - 30);
}

TEST_F(DuelTest, OffersPeopleAsTheyStoodThen) {
    tcp::socket other = Connect();
    const auto tell = [&](const std::string& members) {
        return Wire::Ask(other, Packet(1, "{" + members + "}"));
    };
    tell(R"("cmd":"Auth","version":"1.0","name":"two","pass":"secret")");
    // Ends with an open quote, so the callers add the value and the closing quote. The value is
    // JSON within a JSON string, which is why its own quotes are escaped.
    const std::string key = R"("cmd":"KeyValue","type":"add","key":"PositionsSlot_4","value":")";
    // Returns type, level and row of each hero of player 1002, or nothing if he isn't among the
    // opponents. Five different opponents are expected in either case, so others must fill the
    // gaps.
    const auto findThem = [&](bool isNew = true) {
        if (isNew) Ask(R"("cmd":"DuelsReset")");
        const JsonValue enemies = Part("duels")["enemies"];
        EXPECT_EQ(enemies.Count(), 5);
        std::set<std::string_view> players;
        std::string squad;
        GetArray(enemies, [&](JsonValue enemy) {
            players.insert(enemy["profile"]["id"].AsString());
            if (enemy["profile"]["id"].AsString() != "1002") return;
            duel = enemy["id"].AsString();
            GetArray(enemy["heroes"], [&](JsonValue hero) {
                squad += fmt::format("{} {} {} ", hero["type"].AsString(), hero["level"].AsInt(),
                                     hero["y"].AsInt() / 65536);
            });
        });
        EXPECT_EQ(players.size(), 5u);
        return squad;
    };
    game.Order("give 1001 gems 1000");
    // Players whose squad isn't valid aren't offered as opponents.
    for (const char* heroes : {"", R"({\"heroes\":[{\"guid\":\"Knight\",\"x\":0,\"y\":99999999}]})",
                               R"({\"heroes\":[{\"guid\":\"Golem\",\"x\":0,\"y\":0}]})", "{"}) {
        tell(key + heroes + "\"");
        // An empty value, a position far off the field, a type that can't be in a squad and broken
        // JSON must all keep the player out of the list without an error for the one who asks.
        EXPECT_EQ(findThem(), "") << heroes;
    }
    tell(key + R"({\"heroes\":[{\"guid\":\"Knight\",\"x\":0,\"y\":65536}]}")");
    EXPECT_EQ(findThem(), "Knight 2 1 ");
    game.Order("give 1002 hero Knight 4");
    // No new opponents are requested here. The offer was made with a Knight at level 2 and stays
    // like that, although his owner has a better one now.
    EXPECT_EQ(findThem(false), "Knight 2 1 ");
    // Players in the lowest leagues only meet opponents who aren't stronger.
    EXPECT_EQ(findThem(), "");
    game.Order("role 1001 1");
    game.Order("give 1002 rating 400");
    // Five victories over each of three lists raise the player's own rating, until the stronger
    // opponent may be offered and appears with his present Knight.
    for (int i = 0; i < 15; i++) {
        if (i % 5 == 0) Ask(R"("cmd":"DuelsReset")");
        Claim(i % 5, 3);
    }
    EXPECT_EQ(findThem(), "Knight 4 1 ");
}

TEST_F(DuelTest, MixesPeopleOfAllStrengths) {
    // A fixed seed makes the choice of opponents repeatable.
    game.random = std::mt19937(1);
    for (int i = 0; i < 10; i++) {
        tcp::socket other = Connect();
        const auto tell = [&](const std::string& members) {
            Wire::Ask(other, Packet(1, "{" + members + "}"));
        };
        tell(fmt::format(R"("cmd":"Auth","version":"1.0","name":"other{}","pass":"secret")", i));
        tell(R"("cmd":"KeyValue","type":"add","key":"PositionsSlot_4",)"
             R"("value":"{\"heroes\":[{\"guid\":\"Knight\",\"x\":0,\"y\":65536}]}")");
        // The ids are 1002 to 1011. The first five get the rating 100, the others 300.
        game.Order(fmt::format("give {} rating {}", 1002 + i, i < 5 ? 100 : 300));
    }
    std::set<std::string> players;
    for (int list = 0; list < 2; list++) {
        Ask(R"("cmd":"DuelsReset")");
        std::set<int32_t> ratings;
        GetArray(Part("duels"), "enemies", [&](JsonValue enemy) {
            players.emplace(enemy["profile"]["id"].AsString());
            ratings.insert(enemy["rating"].AsInt());
        });
        // Both ratings must appear in each list and no other one, which also shows that nobody but
        // these ten was chosen.
        EXPECT_EQ(ratings, (std::set{100, 300}));
    }
    EXPECT_EQ(players.size(), 10u) << "an opponent is offered again";
    EXPECT_EQ(players.count("1002") + players.count("1011"), 2u)
        << "real players come before the server's own";
}

TEST_F(DuelTest, GivesMedalsAtTheSeasonsEnd) {
    const std::string take = R"("cmd":"TournamentGetMedals","type":"duels")";
    game.Order("give 1001 rating 3900");
    EXPECT_TRUE(IsRefused(take));
    const int64_t end = Part("duels")["seasonTime"].AsLong();
    EXPECT_GT(end, now);
    now = end;
    game.Tick();
    // A second tick at the same time must not end another season: the rating falls by 100 only
    // once, and there are 20 medals and not 40.
    game.Tick();
    JsonValue duels = Part("duels");
    EXPECT_EQ(duels["rating"].AsInt(), 3800);
    EXPECT_EQ(duels["deltaMedal"].AsInt(), 20) << log;
    EXPECT_EQ(duels["seasonTime"].AsLong(), end + 28 * Call::millisecondsADay);
    const auto reply = Ask(take);
    EXPECT_EQ(reply->Root()["profile"]["duelsMedal"].AsInt(), 20);
    EXPECT_EQ(reply->Root()["profile"]["duels"]["deltaMedal"].AsInt(), 0);
    EXPECT_TRUE(IsRefused(take));
    // The season ends by the player's own clock.
    game.Order("role 1001 1");
    // Moves this player's clock instead of the server's by one season. The former medals were
    // taken, so 20 means that the season ended once more.
    Ask(fmt::format(R"("cmd":"GoToTheFuture","time":{})", 28 * Call::millisecondsADay));
    EXPECT_EQ(Part("duels")["deltaMedal"].AsInt(), 20);
}

TEST_F(DuelTest, PaysTheStepsOfThePassByRating) {
    const auto claim = [&](const char* id) {
        return Ask(fmt::format(R"("cmd":"DuelsPassGetReward","id":"{}")", id));
    };
    EXPECT_TRUE(claim("p1")->Root().Find("error"));
    game.Order("give 1001 rating 160");
    const std::vector<PassStep> steps = ReadRules().duels.pass;
    // The steps are numbered from 1, so p1 is the first entry of the table.
    EXPECT_EQ(claim("p1")->Root()["reward"]["chest"]["type"].AsInt(), steps[0].chest);
    const auto paid = claim("p2");
    EXPECT_EQ(paid->Root()["reward"]["gold"].AsInt(), steps[1].money.gold);
    EXPECT_EQ(paid->Root()["profile"]["duelsPassDone"].Count(), 2);
    const auto ability = claim("p3");
    const JsonValue chest = ability->Root()["reward"]["chest"];
    EXPECT_EQ(chest["heroes"].Count(), 0);
    EXPECT_EQ(chest["heroAbilityPowers"].Count(), 1);
    // The first three are already paid, p4 needs more rating than 160, and the rest are no steps
    // at all.
    for (const char* id : {"p1", "p2", "p3", "p4", "p", "p99", ""})
        EXPECT_TRUE(claim(id)->Root().Find("error")) << id;
    EXPECT_NE(
        log.find(fmt::format("1001 gets {} gold: pass step p2, rating 160 of 100", steps[1].money.gold)),
        log.npos);

    // After the last step of the pass, more rating still brings rewards.
    EXPECT_FALSE(Part("duels").Find("masterReward"));
    game.Order("give 1001 rating 9000");
    // Takes the remaining steps up to the last one, p36. Only then does progress towards the
    // further rewards count.
    for (int i = 4; i <= 36; i++) claim(fmt::format("p{}", i).c_str());
    game.Order("role 1001 1");
    Claim(0, 3);
    EXPECT_EQ(Part("duels")["masterReward"]["progress"].AsInt(), 20);
    // The reward is part of the reply to the duel that earns it.
    game.Order("give 1001 gems 1000");
    // The opponents are used up after five victories, so a new list is taken whenever the index
    // returns to 0. With the one before and the one after the loop there are 50 victories, or 1000
    // points at 20 each, and the last one brings the gems.
    for (int i = 1; i < 49; i++) {
        if (i % 5 == 0) Ask(R"("cmd":"DuelsReset")");
        Claim(i % 5, 3);
    }
    EXPECT_EQ(Claim(4, 3)->Root()["reward"]["gems"].AsInt(), 20);
}

TEST_F(DuelTest, BringsPointsWhileAnEventLasts) {
    EXPECT_EQ(Part("event").Type(), base::JsonType::Null);
    game.Order("event ny 2");
    game.Order("event sv 1");
    // Both events have begun, and neither is over after half a day. The list of opponents is
    // replaced because the present one was made before the events.
    now += Call::millisecondsADay / 2;
    Ask(R"("cmd":"DuelsReset")");
    game.Order("role 1001 1");
    // With an opponent in the event's costume, client and server still simulate the same battle.
    const auto record = PrepareDuel();
    EXPECT_TRUE(Profile()["duels"]["enemies"][0]["ny"].AsBool());
    // The costume belongs to the opponent's state in battle, so the record must say the same as
    // the account.
    record->pvpPart.hasSanta = true;
    record->heroesConfigs = MakeRoom(StrongSquad());
    const Report report = Fight(record);
    Ask(BeginWith(record->heroesConfigs));
    const auto reply = Complete(report);
    EXPECT_NE(log.find(fmt::format("{:016x}", report.hash)), log.npos);
    EXPECT_EQ(reply->Root()["reward"]["ny"].AsInt(), 2 * report.stars);

    const std::string buy = R"("cmd":"BuySVItem","id":1)";
    EXPECT_TRUE(IsRefused(buy));
    for (int opponent = 1; opponent < 4; opponent++) Claim(opponent, 3);
    // Three more victories with three stars add 9 stars, and each star counts 3 points. If the
    // first duel also had three stars, the sum is 3 * 12 = 36.
    EXPECT_EQ(Part("svevent")["points"].AsInt(), 3 * (report.stars + 9));
    EXPECT_EQ(Ask(buy)->Root()["profile"]["svevent"]["shop"][0]["count"].AsInt(), 4);
    const auto bought = Ask(R"("cmd":"BuyNYItem","id":"1")");
    EXPECT_EQ(bought->Root()["chest"]["from"].AsString(), "Event");
    EXPECT_EQ(bought->Root()["profile"]["event"]["shop"][0]["state"].AsInt(), 1);
    // The first ware is already bought, and the other ids aren't accepted either. "x" isn't even a
    // number.
    for (const char* ware : {"1", "0", "7", "x"})
        EXPECT_TRUE(IsRefused(fmt::format(R"("cmd":"BuyNYItem","id":"{}")", ware))) << ware;
    // A day and a half after the orders, the event that was given 1 is over and its shop is
    // closed.
    now += Call::millisecondsADay;
    EXPECT_EQ(Part("svevent").Type(), base::JsonType::Null);
    EXPECT_TRUE(IsRefused(buy));
}

TEST_F(ModesTest, OpensTheArenaAtItsLevel) {
    EXPECT_TRUE(IsRefused(R"("cmd":"GetGameInfo","gameType":"arena")"));
    game.Order("give 1001 level 4");
    EXPECT_FALSE(IsRefused(R"("cmd":"GetGameInfo","gameType":"arena")"));
}

struct ClanBossTest : ModesTest {
    ClanBossTest() { FoundClan(); }
    std::shared_ptr<ReplayInfo> PrepareFight() {
        const auto record = GetGameInfo(GameType::clanBoss);
        const JsonValue boss = Part("clanBossEvent");
        // Cooldown and duration are rules of the fight that the account supplies. With other
        // values the client would simulate a different fight than the server.
        record->clanBossPart = {boss["heroAbilityCooldownSeconds"].AsInt(),
                                boss["playerFightDurationSeconds"].AsInt()};
        return record;
    }
    // Uses the same squad that GetGameInfo puts into the record, so that the report fits what was
    // begun.
    std::string Begin() {
        const auto begun = Ask(R"("cmd":"ClanBossBegin",)" + WriteSquad(StrongSquad()));
        return std::string(begun->Root()["gameID"].AsString());
    }
};

TEST_F(ClanBossTest, WearsTheBossDown) {
    const Report report = Fight(PrepareFight());
    const std::string id = Begin();
    const auto reply = Ask(fmt::format(R"("cmd":"ClanBossComplete","gameID":"{}",{})", id, report.Members()));
    EXPECT_EQ(GetInt(reply->Root()["reward"], "stars", 0), report.stars);
    const base::JsonDocument result("{" + report.result + "}");
    const int32_t damage = result.Root()["damage"].AsInt();
    JsonValue boss = Part("clanBossEvent");
    EXPECT_GT(damage, 0);
    EXPECT_EQ(boss["currentDamage"].AsInt(), damage);
    EXPECT_EQ(boss["members"][0]["dmg"].AsInt(), damage);
    EXPECT_EQ(boss["tickets"].AsInt(), 2);
    EXPECT_EQ(boss["heroes"].Count(), 8);

    // The boss is defeated, and fights against the next one cost gems.
    game.Order("role 1001 1");
    // Two lives are left, so one of these three fights is paid with gems.
    for (int fights = 0; fights < 3; fights++) {
        Ask(fmt::format(R"("cmd":"ClanBossComplete","gameID":"{}","debug":true,"damage":40000,"stars":0)",
                        Begin()));
    }
    boss = Part("clanBossEvent");
    EXPECT_EQ(boss["bossLevel"].AsInt(), 3);
    // 105,000 of the damage went into the bosses that were beaten. What exceeds that is carried
    // over to the next boss instead of being lost.
    EXPECT_EQ(boss["currentDamage"].AsInt(), damage + 120'000 - 105'000);
    EXPECT_EQ(boss["tickets"].AsInt(), 0);
    EXPECT_EQ(Profile()["gems"].AsLong(), 50);
}

struct BoosterTest : ModesTest {
    // Wins a tower with triple energy, and returns the command that reports it.
    std::string Win(const std::string& tower) {
        const auto record = GetGameInfo(GameType::campaign, tower);
        BattlePlay::Settings settings;
        settings.inputs = {{5, {battle::InputCode::ActivateBooster, battle::Command::localPlayer, -1}}};
        const Report report = Fight(record, settings);
        // The battle is begun here, but its report is only returned. So a test can hold several
        // reports and send them in the order it wants.
        const auto begun =
            Ask(fmt::format(R"("cmd":"BeginQuest","questID":"{}",{})", tower, WriteSquad(StrongSquad())));
        return fmt::format(R"("cmd":"CompleteQuest","questID":"{}","gameID":"{}",{})", tower,
                           begun->Root()["gameID"].AsString(), report.Members());
    }
    bool IsTaken() { return !IsRefused(Win("1")); }
};

TEST_F(BoosterTest, AllowsEnergyX3WhereItWasActivated) {
    const std::string activate = R"("cmd":"ActivateCampaignBooster","tower":"1")";
    EXPECT_FALSE(IsTaken());
    // The first two activations are free, and the third costs 10 gems. A second activation is
    // refused while one is waiting, and the report that uses the booster clears it.
    for (const int64_t gems : {100, 100, 90}) {
        EXPECT_FALSE(IsRefused(activate));
        EXPECT_TRUE(IsRefused(activate));
        EXPECT_EQ(Part("boosters")["FreeEnergyX3"].AsString(), "1");
        EXPECT_EQ(Profile()["gems"].AsLong(), gems);
        EXPECT_TRUE(IsTaken());
        EXPECT_EQ(Part("boosters")["FreeEnergyX3"].AsString(), "");
        EXPECT_FALSE(IsTaken());
    }
    EXPECT_EQ(Part("boosters")["availableEnergyX3"].AsInt(), 0);
    // Tower 1 is the only one that has been won, and tower 3 is too far ahead. The next test
    // activates a booster for tower 2 in the same position.
    EXPECT_TRUE(IsRefused(R"("cmd":"ActivateCampaignBooster","tower":"3")"));

    EXPECT_FALSE(IsRefused(R"("cmd":"UseBooster","gameID":"","booster":"EnergyX3")"));
    EXPECT_TRUE(IsRefused(R"("cmd":"UseBooster","gameID":"","booster":"Heal")"));

    // The booster is bound to the opponent's player id, not to the id of the duel that BeginWith
    // sends.
    const JsonValue rival = Part("duels")["enemies"][0]["profile"]["id"];
    EXPECT_FALSE(
        IsRefused(fmt::format(R"("cmd":"ActivateDuelBooster","opponentID":"{}")", rival.AsString())));
    EXPECT_TRUE(Part("duels")["enemies"][0]["energyX3"].AsBool());
    EXPECT_FALSE(IsRefused(R"("cmd":"AdActivateSurvivalBooster")"));
    EXPECT_TRUE(Part("survival")["EnergyX3"].AsBool());
    FoundClan();
    EXPECT_FALSE(IsRefused(R"("cmd":"AdActivateClanBossBooster")"));
    EXPECT_TRUE(Part("clanBossEvent")["EnergyX3"].AsBool());
}

TEST_F(BoosterTest, ServesOneBattleWhicheverIsFoughtNext) {
    EXPECT_FALSE(IsRefused(R"("cmd":"ActivateCampaignBooster","tower":"1")"));
    EXPECT_TRUE(IsTaken());
    EXPECT_FALSE(IsRefused(R"("cmd":"ActivateCampaignBooster","tower":"2")"));
    EXPECT_TRUE(IsRefused(R"("cmd":"ActivateCampaignBooster","tower":"1")"))
        << "the booster is already active";
    // Both battles are begun and fought while a single booster is active. It was activated for
    // tower 2, but the report from tower 1 comes first and uses it.
    const std::string first = Win("1"), second = Win("2");
    EXPECT_FALSE(IsRefused(first));
    EXPECT_TRUE(IsRefused(second)) << "the first report has used up the booster";

    // The opponents may be replaced before the player fights the one with the paid booster.
    const JsonValue rival = Part("duels")["enemies"][0]["profile"]["id"];
    EXPECT_FALSE(
        IsRefused(fmt::format(R"("cmd":"ActivateDuelBooster","opponentID":"{}")", rival.AsString())));
    // The new list contains other opponents, so the paid booster must pass to one of them.
    EXPECT_FALSE(IsRefused(R"("cmd":"DuelsReset")"));
    EXPECT_TRUE(Part("duels")["enemies"][0]["energyX3"].AsBool());
}

TEST_F(DuelTest, SurvivesDamagedReports) {
    isHonest = false;
    const auto record = PrepareDuel();
    record->heroesConfigs = MakeRoom(WeakSquad());
    const Report report = Fight(record);
    ASSERT_FALSE(IsRefused(BeginWith(record->heroesConfigs)));
    std::mt19937 random(1);
    // It doesn't matter which reports are refused. The server must go on answering, because Ask
    // waits for a reply to each. The fixed seed lets a failure be repeated.
    for (int i = 0; i < 500; i++) {
        // Some damaged reports are still valid and complete the duel.
        if (!Complete(Damage(report, random))->Root().Find("error")) Ask(BeginWith(record->heroesConfigs));
    }
}

TEST_F(SurvivalTest, SurvivesDamagedReports) {
    isHonest = false;
    const auto record = PrepareRun();
    record->heroesConfigs = WeakSquad();
    // Copies the report of the end, since the list it comes from is gone after this line.
    const Report report = Run(record).back();
    const std::string begin = R"("cmd":"SurvivalBegin","id":"survival",)" + WriteSquad(WeakSquad());
    std::string id(Ask(begin)->Root()["gameID"].AsString());
    std::mt19937 random(1);
    for (int i = 0; i < 500; i++) {
        // A refused report leaves the run open, so its id is used again. An accepted one may have
        // ended it, and a new run is begun for the next report.
        if (!IsRefused(Process(id, Damage(report, random)))) id = Ask(begin)->Root()["gameID"].AsString();
    }
}

struct ReplaysTest : DuelTest {
    // Plays a stored replay like a client without the account, and returns the hash of its end.
    uint64_t HashOf(const std::string& id) {
        const auto reply = Ask(fmt::format(R"("cmd":"GetSavedReplay","replayID":"{}")", id));
        const auto record = ReplayInfo::CreateFromJson(reply->Root()["replay"]);
        // Without the recorded inputs or the level the client could start a battle, but not this
        // one.
        EXPECT_TRUE(record->replay && record->questInfo);
        return Fight(record).hash;
    }
};

TEST_F(ReplaysTest, ListsWhatWasFought) {
    const auto record = PrepareDuel();
    const std::string rival(Profile()["duels"]["enemies"][0]["profile"]["id"].AsString());
    record->heroesConfigs = MakeRoom(StrongSquad());
    const Report won = Fight(record);
    Ask(BeginWith(record->heroesConfigs));
    Complete(won);
    FoundClan();
    const auto boss = GetGameInfo(GameType::clanBoss);
    // Set by hand, so the stored replay gives the same hash only if the server used the same
    // cooldown and duration.
    boss->clanBossPart = {5, 60};
    const Report hurt = Fight(boss);
    const auto begun = Ask(R"("cmd":"ClanBossBegin",)" + WriteSquad(StrongSquad()));
    Ask(fmt::format(R"("cmd":"ClanBossComplete","gameID":"{}",{})", begun->Root()["gameID"].AsString(),
                    hurt.Members()));

    const auto reply = Ask(R"("cmd":"GetProfileReplays","from":0,"count":10)");
    const JsonValue list = reply->Root()["list"];
    ASSERT_EQ(list.Count(), 2);
    // The newest entry comes first: the fight against the boss has type 5, and the duel before it
    // type 4.
    EXPECT_EQ(list[0]["type"].AsInt(), 5);
    EXPECT_GT(list[0]["damage"].AsInt(), 0);
    EXPECT_EQ(list[1]["type"].AsInt(), 4);
    EXPECT_EQ(list[1]["stars"].AsInt(), won.stars);
    EXPECT_EQ(list[1]["date"].AsLong(), now);
    EXPECT_EQ(list[1]["version"].AsString(), "1.0");
    EXPECT_EQ(list[1]["opponentProfile"]["id"].AsString(), rival);
    EXPECT_EQ(HashOf(std::string(list[0]["id"].AsString())), hurt.hash);
    EXPECT_EQ(HashOf(std::string(list[1]["id"].AsString())), won.hash);
    // Skips the newest entry, so one of the two is left.
    const auto second = Ask(R"("cmd":"GetProfileReplays","from":1,"count":10)");
    EXPECT_EQ(second->Root()["list"].Count(), 1);

    // The entry of a tower contains the gold that was saved, and that of a challenge doesn't.
    game.Order("give 1001 hero Axeman 2");
    const auto fightLevel = [&](const std::string& quest, const battle::Configs& squad) {
        const auto level = GetGameInfo(GameType::campaign, quest);
        level->heroesConfigs = squad;
        const Report report = Fight(level);
        const auto id = Ask(fmt::format(R"("cmd":"BeginQuest","questID":"{}",{})", quest, WriteSquad(squad)));
        Ask(fmt::format(R"("cmd":"CompleteQuest","questID":"{}","gameID":"{}",{})", quest,
                        id->Root()["gameID"].AsString(), report.Members()));
        // Asks for a single entry, which is the battle just fought.
        return Ask(R"("cmd":"GetProfileReplays","from":0,"count":1)");
    };
    const auto tower = fightLevel("1", MakeSquad({{"Knight", {0, 3}}}));
    EXPECT_EQ(tower->Root()["list"][0]["type"].AsInt(), 0);
    EXPECT_GT(tower->Root()["list"][0]["gold"].AsInt(), 0);
    game.Order("role 1001 1");
    // Wins the first eight towers without simulating them, before the challenge c1 is requested.
    for (int number = 1; number <= 8; number++) {
        const std::string quest = std::to_string(number);
        GetGameInfo(GameType::campaign, quest);
        const auto id = Ask(fmt::format(R"("cmd":"BeginQuest","questID":"{}",{})", quest,
                                        WriteSquad(MakeSquad({{"Knight", {0, 3}}}))));
        Ask(fmt::format(
            R"("cmd":"CompleteQuest","questID":"{}","gameID":"{}","completionStatus":3,"debug":true)", quest,
            id->Root()["gameID"].AsString()));
    }
    const auto challenge = fightLevel("c1", MakeSquad({{"Axeman", {0, 3}}}));
    EXPECT_EQ(challenge->Root()["list"][0]["type"].AsInt(), 1);
}

}  // namespace
}  // namespace server
