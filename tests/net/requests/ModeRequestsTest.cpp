/*
 * Drives the requests of boosters, duels, survival, event wares and the clan boss against a peer
 * that plays the server. A Case holds an action, the request it must send, the reply, and the
 * trace expected in "done", where P, E and C mark the profile update, the event and the callback
 * in the order they happen. Reports of a battle come from a Fight instead: ReadKeys takes the
 * request and lists its members, and Answer sends the reply. The steps of a test share one
 * account, so what an earlier reply or Update has set still holds for the later ones.
 */
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "battle/Characters.h"
#include "battle/characters/EntityConfig.h"
#include "battle/playing/BattlePlay.h"
#include "battle/playing/BattleRecord.h"
#include "battle/stepping/StreamPlaybackSystem.h"
#include "math/Tables.h"
#include "net/CommandFixture.h"
#include "net/boosters/BoostersManager.h"
#include "net/chests/Chest.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/requests/ChestRequests.h"
#include "net/survival/SurvivalManager.h"

#include <Paths.h>

namespace net {
namespace {

using battle::EntityConfig;

// Every hero stands at {1, 2}. Requests carry positions multiplied by 65536, which is why the
// expected JSON below has x 65536 and y 131072.
battle::Configs Squad(std::initializer_list<const char*> names) {
    battle::Configs squad;
    for (const char* name : names) {
        squad.Add(std::make_shared<EntityConfig>(name, 0, name));
        squad[squad.Count() - 1]->position = {1, 2};
    }
    return squad;
}

// A battle in one of the real levels, a few steps after Play.
struct Fight {
    explicit Fight(const std::string& level) : play(Read(level), {}) {
        play.Begin();
        Step();
    }
    static std::shared_ptr<battle::ReplayInfo> Read(const std::string& level) {
        const std::string text = base::ReadFile(paths::Data("/levels/") + level + ".json");
        auto record = battle::ReadBattleRecord(text, level);
        // A level whose record names no heroes is played with a single Knight, so the battle has a
        // hero to report.
        if (record->heroesConfigs.Count() == 0) record->heroesConfigs = Squad({"Knight"});
        return record;
    }
    void Step() {
        for (int i = 0; i < 40; i++) play.Step();
    }
    battle::QuestGame& Game() { return play.Game(); }

    // Members are constructed in the order of their declaration, so the characters exist before
    // Read builds the record for "play", and they are destroyed after it.
    const battle::Characters characters;
    battle::BattlePlay play;
};

struct ModeRequestsTest : CommandFixture {
    // Reads the next request into "request", and returns the names of its members.
    std::string ReadKeys() {
        // The document is kept in the fixture, so a test can still look up values after it has
        // compared the names.
        request = std::make_unique<base::JsonDocument>(peer.ReadRequest());
        std::string keys;
        // Whatever sending has added is dropped, so the next check of "done" covers the reply
        // alone.
        done.clear();
        // Each name is followed by a space, so the expected strings end with one. They also fix
        // the order of the members.
        for (const auto& [key, value] : request->Root().Members()) keys += std::string(key) + " ";
        return keys;
    }
    // Feeds the account directly, without a request or a reply. Clearing the trace afterwards
    // keeps the letters of this preparation out of the next check.
    void Update(const char* json) {
        const base::JsonDocument document(json);
        Account::Instance->UpdateProfile(document.Root());
        done.clear();
    }
    engine::Event<const SimpleReward&> Gold() {
        return CallWith<const SimpleReward&>([](auto& reward) { return std::to_string(reward.Gold); });
    }

    std::unique_ptr<base::JsonDocument> request;
};

TEST_F(ModeRequestsTest, ActivateBoosters) {
    // The trace shows the outcome as "Con" or "Coff". A reply of "{}" already counts as agreement,
    // as the survival booster shows, and only the refusals give "Coff".
    const auto agreed = CallWith<bool>([](bool isActive) { return isActive ? "on" : "off"; });
    const Case cases[] = {
        {[&] { BoostersManager::ActivateCampaignBooster("4", agreed); },
         R"({"cmd":"ActivateCampaignBooster","tower":"4"})", profile, "PECon"},
        {[&] { BoostersManager::ActivateCampaignBooster("4", agreed); },
         R"({"cmd":"ActivateCampaignBooster","tower":"4"})", refusal, "Coff"},
        {[&] { BoostersManager::AdActivateSurvivalBooster(agreed); },
         R"({"cmd":"AdActivateSurvivalBooster"})", "{}", "Con"},
        {[&] { BoostersManager::AdActivateClanBossBooster(agreed); },
         R"({"cmd":"AdActivateClanBossBooster"})", refusal, "Coff"},
        {[&] { BoostersManager::AdActivateDuelBooster("rival1", agreed); },
         R"({"cmd":"ActivateDuelBooster","opponentID":"rival1"})", profile, "PECon"},
        {[&] { BoostersManager::UseBooster(battle::GlobalAbilityEnum::Heal, "", C()); },
         R"({"cmd":"UseBooster","gameID":"","booster":"Heal"})", profile, "PEC"},
    };
    for (const Case& test : cases) Check(test);

    EXPECT_FALSE(BoostersManager::IsSurvivalTournament());
    Update(R"({"survivalTournament":{"started":true}})");
    EXPECT_TRUE(BoostersManager::IsSurvivalTournament());

    BoostersManager& boosters = *Account::Instance->boostersManager;
    Update(R"({"boosters":{"FreeEnergyX3":4,"availableEnergyX3":2,"energyX3Price":{"t":1,"v":10}}})");
    // The server sent the number 4 where a string is kept, so the field stays empty, and the
    // members after it are still read.
    EXPECT_EQ(boosters.FreeEnergyX3, "");
    EXPECT_EQ(boosters.AvailableEnergyX3, 2);
    EXPECT_EQ(boosters.EnergyX3Price.Value, 10);
    // An explicit null sets the number back to 0 instead of keeping the earlier 2.
    Update(R"({"boosters":{"availableEnergyX3":null}})");
    EXPECT_EQ(boosters.AvailableEnergyX3, 0);
}

constexpr const char* opponent = R"({"duels":{"enemies":[{"id":"d","profile":{},"heroes":[]}]}})";

TEST_F(ModeRequestsTest, BringNewOpponentsOneRequestAtATime) {
    DuelsManager& duels = *Account::Instance->duelsManager;
    const auto came = CallWith<bool>([](bool isNew) { return isNew ? "new" : "old"; });
    Update(opponent);
    Check({[&] {
               // The first call empties the list at once, before any reply. The second finds a
               // reset under way and sends nothing, but its callback is kept too, so one refusal
               // answers both and gives "ColdCold".
               duels.DuelsReset(came);
               EXPECT_TRUE(duels.enemiesList.empty());
               duels.DuelsReset(came);
           },
           R"({"cmd":"DuelsReset"})", refusal, "ColdCold"});
    // The refusal brings back the opponents that the reset had taken away.
    EXPECT_TRUE(duels.GetDuelById("d"));

    // When the server demands new opponents, the client waits for the end of the duel.
    duels.DuelEnter();
    Update(R"({"duels":{"resetReady":true}})");
    EXPECT_FALSE(Link().HasAnyRequests());
    // Leaving the duel sends the reset that was put off. No callback was passed, so the trace has
    // no C.
    Check({[&] { duels.DuelExit(); }, R"({"cmd":"DuelsReset"})",
           R"({"profile":{"gold":7,"duels":{"resetReady":false,"enemies":[]}}})", "PE"});
    // The reply has to end the reset, because no second request goes out while one is waiting.
    EXPECT_FALSE(duels.IsDuelsResetting());
    // Outside a duel the same demand sends the request immediately.
    Check({[&] { Update(R"({"duels":{"resetReady":true}})"); }, R"({"cmd":"DuelsReset"})", "{}", ""});

    // New opponents would cost gems now, so the client doesn't request them by itself.
    Update(R"({"duels":{"resetReady":true,"nextResetTime":9999999999999}})");
    duels.DuelExit();
    EXPECT_FALSE(Link().HasAnyRequests());
}

TEST_F(ModeRequestsTest, ReportDuels) {
    DuelsManager& duels = *Account::Instance->duelsManager;
    // Of these four only the Knight appears in the requests below: the two Gold heroes are left
    // out, and so is the Archer, who has no valid position.
    const battle::Configs squad = Squad({"Knight", "GoldHero", "GoldRunner", "Archer"});
    squad[3]->SetInvalidPosition();
    // The account doesn't know the duel "d" yet, so the success callback isn't called. With a
    // refusal callback, as in the second call, the failure is reported at once, without waiting
    // for a reply.
    duels.DuelBegin("d", squad, C());
    EXPECT_EQ(done, "");
    const engine::Event<> refused(nullptr, [this] { done += "!"; });
    duels.DuelBegin("d", squad, C(), refused);
    EXPECT_EQ(done, "!");
    Update(opponent);
    // A refusal by the server goes to the last callback alone, so the trace has "!" and no C.
    Check({[&] { duels.DuelBegin("d", squad, C(), refused); },
           R"({"cmd":"DuelBegin","id":"d","heroes":[{"id":"Knight","x":65536,"y":131072}]})", refusal, "!"});
    Check({[&] { duels.DuelBegin("d", squad, C()); },
           R"({"cmd":"DuelBegin","id":"d","heroes":[{"id":"Knight","x":65536,"y":131072}]})", "{}", "C"});
    // The duel remembers more than the request tells: both Gold heroes are kept with the Knight,
    // and only the Archer is missing, which makes 4 - 1 = 3.
    EXPECT_EQ(duels.GetDuelById("d")->HeroesPositions.size(), 3u);

    Fight fight("duel");
    duels.DuelComplete("d", "", fight.Game(), Gold());
    EXPECT_EQ(ReadKeys(), "cmd id gameID replay score winTeam stars boostersData heroes replayInfo ");
    const base::JsonValue heroes = request->Root()["heroes"];
    // The report has one hero fewer than the current frame.
    EXPECT_EQ(heroes.Count(), fight.Game().CurrentFrame->heroes.Count() - 1);
    EXPECT_EQ(heroes[0]["type"].AsString(), "Knight");
    Answer(R"({"serverTime":1,"reward":{"gold":4},"profile":{"gold":6}})");
    EXPECT_EQ(done, "PEC4");
    // The duel can be watched again, even after the server has sent the opponent again.
    Update(opponent);
    const auto replay = duels.GetDuelById("d")->replayInfo;
    EXPECT_TRUE(replay && replay->questInfo && replay->replay);

    // The correction of the clock is saved here to show that the refused report below leaves it as
    // it was.
    const auto apart = Account::Instance->correctSpan;
    // A debug battle adds "debug" to the report and sends "win" in place of "winTeam".
    fight.Game().IsDebug = true;
    duels.DuelComplete("d", "", fight.Game(), Gold(), C());
    EXPECT_EQ(ReadKeys(), "cmd id gameID replay debug score win stars boostersData heroes replayInfo ");
    Answer(refusal);
    EXPECT_EQ(done, "C") << "a refused result doesn't count as a victory";
    EXPECT_EQ(Account::Instance->correctSpan, apart);
}

TEST_F(ModeRequestsTest, ClaimStepsOfThePassOnce) {
    // This callback writes no C, so its part of the trace is just the amount of gold, or "no" when
    // it receives null.
    const engine::Event<const SimpleReward*> paid{nullptr, [this](const SimpleReward* reward) {
                                                      done += reward ? std::to_string(reward->Gold) : "no";
                                                  }};
    const auto isClaimed = CallWith<bool>([](bool isTrue) { return isTrue ? "yes" : "no"; });
    // This string hides the fixture's member of the same name. All three ways to claim a reward
    // send this same command.
    const std::string request = R"({"cmd":"DuelsPassGetReward","id":"p2"})";
    DuelsManager::EventUpdated.Add(nullptr, [this] { done += "U"; });
    // The simple reward is handed over before the level, the profile and the events, while the
    // custom chest below calls back after them, hence "100LPEU" here and "PEUCyes" there.
    Check({[&] { DuelsManager::GetPassRewardSimple("p2", paid); }, request,
           R"({"reward":{"gold":100},"NewLevel":{"level":2},"profile":{"gold":106}})", "100LPEU"});
    Check({[&] { DuelsManager::GetPassRewardSimple("p2", paid); }, request, refusal, "no"});
    Check({[&] { DuelsManager::GetPassRewardChestCustom("p2", isClaimed); }, request,
           R"({"reward":{"chest":{"id":"1","type":4}},"profile":{"gold":107}})", "PEUCyes"});
    Check({[&] { DuelsManager::GetPassRewardChest("p2", foundation::ChestTypeEnum::ArenaBlue, isClaimed); },
           request, refusal, "Cno"});
    // EventUpdated is static and would outlive the fixture that the handler captures, so it has to
    // be emptied before the test ends.
    DuelsManager::EventUpdated.Clear();
}

TEST_F(ModeRequestsTest, ReportSurvivalRuns) {
    SurvivalManager& survival = *Account::Instance->survivalManager;
    Update(R"({"survival":{"questID":"s"}})");
    const auto id = CallWith<const std::string&>([](auto& gameId) { return gameId; });
    const std::string begin =
        R"({"cmd":"SurvivalBegin","id":"s","heroes":[{"id":"Knight","x":65536,"y":131072}]})";
    const auto send = [&] { survival.SurvivalBegin(Squad({"Knight", "GoldRunner"}), id); };
    // The quest's ID comes from the Update above, and the reply fills GameInfo.
    Check({[&] { survival.LoadQuest(C()); }, R"({"cmd":"GetGameInfo","questID":"s","gameType":"survival"})",
           R"({"seed":4})", "C"});
    EXPECT_TRUE(survival.GameInfo);

    // The report describes the moment when it was prepared, not when it is sent.
    Fight fight("survival");
    // The log is taken before the extra command and steps, so it is what the prepared report must
    // contain.
    const std::string log = fight.Game().GetSystem<battle::StreamPlaybackSystem>()->GetSerializedReplay();
    const auto report = survival.PrepareSurvivalProcess(fight.Game(), Gold());
    // This moves the battle past the prepared moment. Without it a report that reads the game late
    // would pass as well.
    fight.Game().SendCommand({battle::InputCode::Play, battle::Command::localPlayer, 1});
    fight.Step();
    // The game's ID is only supplied when the report is sent.
    report("g");
    EXPECT_EQ(ReadKeys(),
              "cmd gameID replay complete distance checkpoint gemResurrect boostersData replayInfo ");
    EXPECT_EQ(request->Root()["gameID"].AsString(), "g");
    EXPECT_EQ(request->Root()["replay"].AsString(), log);
    // The rewards are added up for the callback: 10 + 5 = 15 gold.
    const char* paid = R"({"rewards":[{"gold":10},{"gold":5,"gems":1}],"survival":{"resurrectPrice":{"v":9}},
        "profile":{"gold":6}})";
    Answer(paid);
    EXPECT_EQ(done, "PEC15");
    EXPECT_EQ(survival.resurrectPrice.Value, 9);

    survival.SurvivalProcess("g", fight.Game());
    // The names were checked above. The call is needed to take the request from the peer before
    // answering it.
    ReadKeys();
    Answer(paid);
    // The rewards of a run accumulate over its reports: 15 + 15 = 30.
    EXPECT_EQ(survival.currentGameReward.Gold, 30);
    // A run that begins successfully passes its ID on, "h" here, and empties the accumulated
    // reward.
    Check({send, begin, R"({"gameID":"h","profile":{"gold":7}})", "PChE"});
    EXPECT_TRUE(survival.currentGameReward.IsEmpty());
    // Without a refusal callback the ordinary one is called with an empty ID and the event is
    // raised. With one, as in the next check, only that is called.
    Check({send, begin, refusal, "CE"});
    Check({[&] { survival.SurvivalBegin(Squad({"Knight", "GoldRunner"}), {}, C()); }, begin, refusal, "C"});
    Check({[&] { survival.SurvivalClearProcess(true, C()); },
           R"({"cmd":"SurvivalClearProcess","local":true})", profile, "PEC"});
}

TEST_F(ModeRequestsTest, BuyWaresOfEvents) {
    // A refusal passes null, which is written as "-".
    const auto chest =
        CallWith<const Chest*>([](const Chest* opened) { return opened ? opened->from : "-"; });
    // The two shops differ in the type of the ID: BuyNYItem sends a string and BuySVItem a number.
    const Case cases[] = {
        {[&] { ServerRequest::BuyNYItem("3", C()); }, R"({"cmd":"BuyNYItem","id":"3"})", profile, "PEC"},
        {[&] { ServerRequest::BuySVItem(3, C()); }, R"({"cmd":"BuySVItem","id":3})", refusal, "C"},
        {[&] { SurvivalManager::SurvivalChestRequest(chest); }, R"({"cmd":"SurvivalOpenChest"})",
         R"({"profile":{"gold":6},"chest":{"type":1,"from":"Survival"}})", "PECSurvival"},
        {[&] { SurvivalManager::SurvivalChestRequest(chest); }, R"({"cmd":"SurvivalOpenChest"})", refusal,
         "C-"},
    };
    for (const Case& test : cases) Check(test);
}

TEST_F(ModeRequestsTest, ReportFightsAgainstTheClansBoss) {
    Update(R"({"clanBossEvent":{"state":"ACTIVE","tickets":1,"members":[{"profile":{"id":"7"},"dmg":1}]}})");
    ClanBossEvent& boss = *Account::Instance->clanBossEvent;
    const auto gold = CallWith<const std::optional<SimpleReward>&>(
        [](auto& reward) { return reward ? std::to_string(reward->Gold) : "-"; });
    // On a refusal the ID is empty and the flag is set, so the trace has "C!" instead of "Cg".
    const engine::Event<const std::string&, bool> begun(
        nullptr, [&](const std::string& id, bool isRefused) { done += "C" + id + (isRefused ? "!" : ""); });
    const Case cases[] = {
        {[&] { boss.ClanBossBeginRequest({}, begun); }, R"({"cmd":"ClanBossBegin","heroes":[]})",
         R"({"gameID":"g","profile":{"gold":6}})", "PCgE"},
        {[&] { boss.ClanBossBeginRequest({}, begun); }, R"({"cmd":"ClanBossBegin","heroes":[]})", refusal,
         "C!E"},
        {[&] { boss.RollRequest(true, Code()); }, R"({"cmd":"ClanBossRoll","isNeedReward":true})",
         R"({"roll":5,"clanBossEvent":{"currentAttempt":2}})", "EC5"},
        {[&] { boss.RollRequest(false, Code()); }, R"({"cmd":"ClanBossRoll","isNeedReward":false})", refusal,
         ""},
        {[&] { boss.GetMyRewardRequest(gold); }, R"({"cmd":"ClanBossGetReward"})",
         R"({"reward":{"gold":3},"profile":{"gold":6},"NewLevel":{"level":1}})", "PELC3"},
        {[&] {
             // The second call is dropped while the first waits for its reply. Its callback is
             // dropped too, so there is one "C-", unlike DuelsReset, which answers both.
             boss.GetMyRewardRequest(gold);
             boss.GetMyRewardRequest(gold);
         },
         R"({"cmd":"ClanBossGetReward"})", R"({"reward":null})", "C-"},
    };
    for (const Case& test : cases) Check(test);
    // The value came with the reply to the first roll, and the later replies didn't touch it.
    EXPECT_EQ(boss.CurrentAttempt, 2);

    Fight fight("kelgon");
    // A list of rewards is added up, 5 + 7 = 12, but a single "reward" takes precedence over it,
    // so the second reply gives 0 gold. A reply without either passes an empty optional, and a
    // refusal calls only the last callback, without the event.
    for (const auto& [reply, paid] : {std::pair{R"({"rewards":[{"gold":5},{"gold":7}]})", "EC12"},
                                      {R"({"rewards":[{"gold":5}],"reward":{"gems":1}})", "EC0"},
                                      {"{}", "EC-"},
                                      {refusal, "C"}}) {
        EXPECT_TRUE(boss.ClanBossCompleteRequest("g", fight.Game(), gold, C()));
        EXPECT_EQ(ReadKeys(), "cmd gameID replay boostersData damage stars statisticsData replayInfo ");
        Answer(reply);
        EXPECT_EQ(done, paid);
    }
    // A fight can only be reported while the event is active. In the ROLL state the method returns
    // false and sends nothing.
    Update(R"({"clanBossEvent":{"state":"ROLL"}})");
    EXPECT_FALSE(boss.ClanBossCompleteRequest("g", fight.Game(), gold));
    EXPECT_FALSE(Link().HasAnyRequests());
}

}  // namespace
}  // namespace net
