/*
 * Plays clients against a GameServer and checks its replies, its pushed events and the rows it
 * stores. Player sends JSON commands and keeps the last reply, the pushes and whether its
 * connection has ended, while Order runs the owner's text orders. Tests on the fixture's own
 * server move time by changing now and then send a command or call Tick, which does the work that
 * is due without a request. An account has to log in once before an order can name it, and the
 * first one in a new database gets the id 1001. Tests that restart a server or read its tables use
 * a file in the temporary directory, and close one user of it before the next opens it.
 */
#include "server/GameServer.h"

#include <fmt/format.h>

#include <random>

#include "base/diagnostics/Log.h"
#include "server/Player.h"

namespace server {
namespace {

struct GameServerTest : testing::Test {
    GameServerTest() {
        // The clock reads now at each call, so a test only has to change that number. The
        // constructor of the server has already run by this point, without this clock.
        game.clock = [this] { return now; };
    }

    // Wins the first bonus level as an administrator, but doesn't close its slot. Returns the level's id.
    std::string WinBonus() {
        // The id is copied into a string because it must outlive the parsed account.
        // CompleteBonusQuest is left to the caller, and that is what keeps the slot open.
        client.LogIn("one");
        game.Order("role 1001 1");
        const base::JsonDocument account(client.reply);
        const std::string quest(account.Root()["profile"]["bonuses"]["list"][0]["quest"]["id"].AsString());
        client.Claim(quest, 3);
        return quest;
    }

    static constexpr int64_t day = 86'400'000;
    // Time is in milliseconds and starts one second after a midnight. Adding a few hours therefore
    // stays within the day, while taking off a whole day crosses midnight.
    int64_t now = 20'000 * day + 1000;
    GameServer game{":memory:", ReadRules()};
    Player client{game};
};

TEST_F(GameServerTest, KnowsItsPlayersAgain) {
    // Without a log-in there is no account to rename, so the command is refused.
    EXPECT_EQ(client.CodeOf(R"({"cmd":"SetName","name":"Rook"})"), 3);
    client.LogIn("one");
    EXPECT_EQ(client.player, 1001);
    Player second(game);
    second.LogIn("two");
    EXPECT_EQ(second.player, 1002);
    // The name exists but the password is wrong. This must neither open the account nor create
    // another one under the same name.
    EXPECT_EQ(second.CodeOf(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"guess"})"), 2);

    Player again(game);
    again.LogIn("one");
    EXPECT_EQ(again.player, 1001);
    // An account has one connection at a time after a log-in: the newer one ends the older and
    // takes its player from it. Other accounts don't notice.
    EXPECT_TRUE(client.isEnded);
    EXPECT_EQ(client.player, 0);
    EXPECT_FALSE(second.isEnded);
}

TEST_F(GameServerTest, SendsOldClientsToTheNewOne) {
    Tables tables = ReadRules();
    tables.leastVersion = "1.10";
    tables.updateAddress = "https://example.org/new";
    GameServer strict(":memory:", tables);
    Player player(strict);
    // Versions are compared number by number. As text "1.9" would come after "1.10", but 9 is less
    // than 10, so it is too old. A further part makes a version newer, as in 1.10.1.
    const std::pair<const char*, int32_t> cases[] = {
        {"1.9", 1}, {"1", 1}, {"1.10", 0}, {"1.10.1", 0}, {"2", 0}};
    for (const auto& [version, code] : cases) {
        const std::string logIn =
            fmt::format(R"({{"cmd":"Auth","version":"{}","name":"one","pass":"p"}})", version);
        EXPECT_EQ(player.CodeOf(logIn), code) << version;
        if (code == 0) continue;
        const base::JsonDocument refusal(player.reply);
        EXPECT_EQ(refusal.Root()["error"]["URL_Android"].AsString(), tables.updateAddress);
        // The refused versions come before the accepted ones, so no earlier log-in can have set
        // the player.
        EXPECT_EQ(player.player, 0);
    }
}

TEST_F(GameServerTest, TellsTheWholeAccountAtTheLogIn) {
    const base::JsonValue document =
        client.Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})");
    // The time in the reply comes from the fixture's clock, so it can be compared exactly.
    EXPECT_EQ(document["serverTime"].AsLong(), now);
    EXPECT_EQ(document["chests"][0]["type"].AsInt(), document["profile"]["nextStarsChest"].AsInt());
    const base::JsonValue profile = document["profile"];
    EXPECT_EQ(profile["name"].AsString(), "Player1001");
    EXPECT_EQ(profile["heroes"].Count(), 32);
    EXPECT_EQ(profile["quests"].Count(), 1);
    EXPECT_EQ(profile["dailyRewards"]["baseList"][0]["days"].AsInt(), 0);
    EXPECT_GT(profile["power"].AsInt(), 0);
    // Only the presence of these members is checked, not what they hold.
    for (const char* member : {"activities", "roles", "tasks", "tasksResetTime", "newsChannel", "gameData",
                               "chestKeys", "keyValue", "storage"})
        EXPECT_TRUE(profile.Find(member)) << member;
}

TEST_F(GameServerTest, RefusesWhatItDoesntServe) {
    client.LogIn("one");
    const std::pair<const char*, int32_t> cases[] = {
        {R"({"cmd":"UpgradeHero","id":"Knight"})", 3},
        {R"({"cmd":"OpenStarsChest"})", 3},
        {R"({"cmd":"GetGameInfo","gameType":"adventure"})", 3},
        {R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"01"})", 3},
        {R"({"cmd":"GetGameInfo","gameType":"survival","questID":"other"})", 3},
        {R"({"cmd":"GetGameInfo","gameType":"survival","questID":"survival"})", 3},
        {R"({"cmd":"GetGameInfo","gameType":"clanBoss","questID":"other"})", 3},
        {R"({"cmd":"GetGameInfo","gameType":"clanBoss"})", 3},
        {R"({"cmd":"Auth","version":"1.00000000000000000000000000000000","name":"one","pass":"secret"})", 2},
        {R"({"cmd":"GoToTheFuture","type":-1,"time":1000})", 3},
        {R"({"cmd":"SetName","name":""})", 4},
        {R"({"cmd":"SetName","name":"sixteen letters."})", 4},
        {R"({"cmd":"SetName","name":"two\nlines"})", 4},
        {R"({"cmd":"SetName","name":"Läufer"})", 0},
        {R"({"cmd":"SetName","name":"★ 龍 🐉"})", 0},
        {"{\"cmd\":\"SetName\",\"name\":\"🏴\u200D☠\uFE0F Pirates\"}", 0},
        {"{\"cmd\":\"SetName\",\"name\":\"Pi\u200Drates\"}", 4},
        {"{\"cmd\":\"SetName\",\"name\":\"turned \u2067round\"}", 4},
        {"{\"cmd\":\"SetName\",\"name\":\" \u3164\u2800\u00A0\"}", 4},
        {R"({"cmd":"BuyChestKeys","count":6})", 3},
        {R"({"cmd":"BuyChestKeys","count":-1})", 3},
        {R"({"cmd":"BuyChestKeys","count":5})", 0},
        {R"({"cmd":"CompleteTask","taskID":"STARS"})", 3},
        {R"({"cmd":7})", 3},
        {"[]", 3},
        {"nonsense", 3},
    };
    for (const auto& [request, code] : cases) EXPECT_EQ(client.CodeOf(request), code) << request;
}

// A value must come back with the type it was sent with: the text "5" doesn't become a number. The
// long value is 2^53 + 1, which a double can't hold. On a way through a double it would return as
// 9007199254740992.
TEST_F(GameServerTest, KeepsTheTypesOfValues) {
    client.LogIn("one");
    client.Ask(R"({"cmd":"KeyValue","type":"add","key":"text","value":"5"})");
    client.Ask(R"({"cmd":"KeyValue","type":"add","key":"flag","value":true})");
    client.Ask(R"({"cmd":"KeyValue","type":"add","key":"long","value":9007199254740993})");
    // A second log-in makes the server tell the values again from the account.
    client.LogIn("one");
    const base::JsonDocument document(client.reply);
    const base::JsonValue values = document.Root()["profile"]["keyValue"];
    EXPECT_EQ(values["text"].AsString(), "5");
    EXPECT_TRUE(values["flag"].AsBool());
    EXPECT_EQ(values["long"].AsLong(), 9007199254740993);
}

// An account must stay small enough to be sent in one reply, however a client fills its storage.
// Large values, keys that grow when they are escaped and a great number of keys are tried in turn.
TEST_F(GameServerTest, KeepsAnAccountReadable) {
    client.LogIn("one");
    const auto add = [&](const std::string& key, size_t size) {
        return client.CodeOf(fmt::format(R"({{"cmd":"KeyValue","type":"add","key":"{}","value":"{}"}})", key,
                                         std::string(size, 'x')));
    };
    // Fills the account until a value is refused. The bound of 100 ends the loop if that never
    // happens. Five values are 450,000 bytes, and twelve would be 1,080,000, more than the
    // 1,048,576 that the reply must stay below.
    int count = 0;
    while (count < 100 && add("large" + std::to_string(count), 90'000) == 0) count++;
    EXPECT_GE(count, 5);
    // Each of these 97 control characters is one byte once it is parsed, but six in JSON, so 582
    // in all. A limit that counted the parsed bytes would let the reply grow far beyond it.
    std::string control;
    for (int i = 0; i < 97; i++) control += "\\u0001";
    // The codes are ignored, as many of these may be refused. What counts is the size of the next
    // log-in's reply.
    for (int i = 0; i < 1000; i++) add(control + std::to_string(i), 1);
    client.LogIn("one");
    EXPECT_LT(client.reply.size(), size_t{1} << 20);

    // A new account has room for 1000 keys. One more is refused, but a key that exists can still
    // get another value, because that adds none.
    client.LogIn("two");
    for (int i = 0; i < 1000; i++) EXPECT_EQ(add(std::to_string(i), 1), 0);
    EXPECT_EQ(add("another", 1), 3);
    EXPECT_EQ(add("7", 2), 0);
}

TEST_F(GameServerTest, GivesOneGiftADay) {
    client.LogIn("one");
    const auto take = [&](int index) {
        return client.CodeOf(R"({"cmd":"DailyRewardGet","index":)" + std::to_string(index) + "}");
    };
    // For each gift the days until it is due, or x if it was taken.
    const auto shown = [&] {
        // Logs in again because the list of gifts is part of the account that a log-in returns.
        // This also replaces client.reply, so whatever a test wants from the last reply has to be
        // read before.
        client.LogIn("one");
        const base::JsonDocument document(client.reply);
        std::string text;
        GetArray(document.Root()["profile"]["dailyRewards"]["baseList"], [&](base::JsonValue gift) {
            text += gift["done"].AsBool() ? "x" : std::to_string(gift["days"].AsInt());
        });
        return text;
    };
    // On the first day only the gift with index 0 is due, and a later one can't be taken ahead of
    // it.
    EXPECT_EQ(take(1), 3);
    const std::string days = "01234567";
    // On the day with index 2 the list reads xx01234: two gifts are taken, one is due and the
    // others follow. Once it is taken the list reads xxx1234.
    for (int index = 0; index < 7; index++) {
        const std::string before(static_cast<size_t>(index), 'x');
        EXPECT_EQ(shown(), before + days.substr(0, 7 - before.size()));
        EXPECT_EQ(take(index), 0);
        // Only the last of the seven gifts brings a chest. The reply checked is still that of
        // take, because shown hasn't run again yet.
        EXPECT_EQ(client.reply.find("\"chest\":{") != std::string::npos, index == 6);
        EXPECT_EQ(shown(), before + "x" + days.substr(1, 6 - before.size()));
        // The next gift must wait for the next day. After the last gift this asks for index 7,
        // which doesn't exist and is refused too.
        EXPECT_EQ(take(index + 1), 3);
        now += day;
    }
    // The day after the seventh gift the whole list begins again.
    EXPECT_EQ(shown(), "0123456");
    EXPECT_EQ(take(0), 0);
}

TEST_F(GameServerTest, BeginsTasksAnewAtMidnight) {
    client.LogIn("one");
    game.Order("role 1001 1");
    client.Ask(R"({"cmd":"CompleteAllTasks"})");
    // Read before the first claim, because the sums below start from this amount.
    int64_t gold = client.Gold();
    EXPECT_EQ(client.CodeOf(R"({"cmd":"CompleteTask","taskID":"STARS"})"), 0);
    // A task pays once, however often it is claimed on the same day.
    EXPECT_EQ(client.CodeOf(R"({"cmd":"CompleteTask","taskID":"STARS"})"), 3);
    const std::vector<TaskKind> tasks = ReadRules().tasks;
    EXPECT_EQ(client.Gold(), gold + tasks[0].reward.gold * tasks[0].bonus);

    client.pushes.clear();
    // Within the same day a tick has nothing to tell. This shows that the push below comes from
    // midnight alone.
    game.Tick();
    EXPECT_TRUE(client.pushes.empty());
    now += day;
    game.Tick();
    ASSERT_EQ(client.pushes.size(), 1u);
    const base::JsonDocument event(client.pushes[0]);
    const base::JsonValue profile = event.Root()["TasksReset"]["profile"];
    EXPECT_EQ(profile["tasks"][0]["progress"].AsInt(), 0);
    EXPECT_FALSE(profile["tasks"][0]["rewarded"].AsBool());
    // Tasks that were completed but not claimed are paid.
    for (const TaskKind& task : tasks) gold += task.reward.gold * task.bonus;
    // The sum holds every task, also the one claimed above, since gold still has the amount from
    // before that claim. The claimed task must not be paid a second time.
    EXPECT_EQ(profile["gold"].AsLong(), gold);
    EXPECT_EQ(client.Gold(), gold);

    // The clock may be set back over midnight.
    client.Ask(R"({"cmd":"CompleteAllTasks"})");
    EXPECT_EQ(client.CodeOf(R"({"cmd":"CompleteTask","taskID":"STARS"})"), 0);
    // The first step goes back to the day before and the second returns to the day whose reward
    // was taken. Neither may pay again, so a day that merely differs from the last one isn't
    // enough.
    for (const int64_t step : {-day, day}) {
        now += step;
        client.Ask(R"({"cmd":"CompleteAllTasks"})");
        EXPECT_EQ(client.CodeOf(R"({"cmd":"CompleteTask","taskID":"STARS"})"), 3);
    }
}

// Each kind of daily reward must come once a day, even when the clock jumps. A clock that is set
// back by a day gives nothing twice, but one that was a month ahead must not lock players out
// until that month is over.
TEST_F(GameServerTest, GivesOnceADayWhateverItsClockSays) {
    client.LogIn("one");
    game.Order("role 1001 1");
    game.Order("give 1001 level 9");
    game.Order("give 1001 gold 1000000");
    client.Claim("1", 3);
    const auto isGiven = [&](const std::string& command) { return client.CodeOf(command) == 0; };
    // Each function claims everything there is, and returns whether there was something.
    const std::pair<const char*, std::function<bool()>> cases[] = {
        {"task",
         [&] {
             client.Ask(R"({"cmd":"CompleteAllTasks"})");
             return isGiven(R"({"cmd":"CompleteTask","taskID":"STARS"})");
         }},
        {"gift",
         [&] {
             bool isAny = false;
             // The assignment evaluates its right side each time, so all seven gifts are tried
             // even after one was given.
             for (int i = 0; i < 7; i++)
                 isAny |= isGiven(fmt::format(R"({{"cmd":"DailyRewardGet","index":{}}})", i));
             return isAny;
         }},
        {"advertisement",
         [&] {
             // Takes all that the day allows. The loop ends only when the server refuses.
             bool isAny = false;
             while (isGiven(R"({"cmd":"GetFreeGold"})")) isAny = true;
             return isAny;
         }},
        {"free talent",
         [&] {
             // With this much gold an upgrade can also be bought, so an accepted command proves
             // little. It was free only if the gold is unchanged.
             const int64_t gold = client.Gold();
             return isGiven(R"({"cmd":"UpgradeTalent"})") && client.Gold() == gold;
         }},
        {"expedition",
         [&] {
             // The gain in gold tells whether the expedition paid, as the result of Claim isn't
             // used here.
             const int64_t gold = client.Gold();
             client.Claim("a1", 3);
             return client.Gold() > gold;
         }},
    };
    // The shifts of each case add up to zero, so every case starts at the same time. Going back
    // one day leaves the last claim one day ahead, and that still counts. Going back thirty leaves
    // it so far ahead that it is disregarded.
    for (const auto& [name, take] : cases) {
        SCOPED_TRACE(name);
        EXPECT_TRUE(take());
        EXPECT_FALSE(take());
        now += day;
        EXPECT_TRUE(take());
        now -= day;
        EXPECT_FALSE(take()) << "the clock was set back over midnight";
        now += 30 * day;
        EXPECT_TRUE(take());
        now -= 30 * day;
        EXPECT_TRUE(take()) << "the clock was a month ahead";
    }
}

TEST_F(GameServerTest, TellsWhatComesBack) {
    const std::string quest = WinBonus();
    EXPECT_EQ(client.Ask(R"({"cmd":"CompleteBonusQuest","questID":")" + quest + "\"}")["list"].Count(), 2);
    // Clears what the setup pushed, so that the counts below hold only later events.
    client.pushes.clear();
    game.Tick();
    EXPECT_TRUE(client.pushes.empty());
    // An hour later a slot is free again and the list grows from two levels to three. The second
    // tick must not report the same change again.
    now += 3'600'000;
    game.Tick();
    game.Tick();
    ASSERT_EQ(client.pushes.size(), 1u);
    const base::JsonDocument event(client.pushes[0]);
    EXPECT_EQ(event.Root()["UpdateAccount"]["profile"]["bonuses"]["list"].Count(), 3);

    // Changes that the log-in has reported aren't sent again.
    client.Ask(R"({"cmd":"ActivateCampaignBooster","tower":"1"})");
    // In all 13 hours have passed since the start, one second after midnight. The day is still the
    // same, so no reset of the tasks can add a push of its own.
    now += 12 * 3'600'000;
    client.LogIn("one");
    client.pushes.clear();
    game.Tick();
    EXPECT_TRUE(client.pushes.empty());
}

// The player won the level but never closed its slot. The next log-in does this for him: the level
// is gone from the list, and the time of the next slot lies ahead.
TEST_F(GameServerTest, ClosesPaidBonusLevelsAtTheLogIn) {
    const std::string quest = WinBonus();
    client.LogIn("one");
    const base::JsonDocument account(client.reply);
    const base::JsonValue bonuses = account.Root()["profile"]["bonuses"];
    EXPECT_EQ(bonuses["list"].Count(), 2);
    EXPECT_NE(bonuses["list"][0]["quest"]["id"].AsString(), quest);
    EXPECT_GT(bonuses["nextSlotTime"].AsLong(), now);
}

// The reward is for exactly the newest version, so 1.10.1 and 2.0 get none although they are
// higher. It is given once: neither a repeated request nor a return from 1.9 to 1.10 brings it
// again.
TEST_F(GameServerTest, RewardsTheNewestVersionOnce) {
    Tables rules = ReadRules();
    rules.newestVersion = "1.10";
    GameServer newer(":memory:", rules);
    Player player(newer);
    const std::pair<const char*, int32_t> cases[] = {{"1.9", 3},    {"1.9.1", 3}, {"1.10", 0}, {"1.10", 3},
                                                     {"1.10.1", 3}, {"2.0", 3},   {"1.9", 3},  {"1.10", 3}};
    for (const auto& [version, code] : cases) {
        // GetVersionReward carries no version, so each case first logs in with its own.
        player.Ask(fmt::format(R"({{"cmd":"Auth","version":"{}","name":"one","pass":"secret"}})", version));
        EXPECT_EQ(player.CodeOf(R"({"cmd":"GetVersionReward"})"), code) << version;
    }
}

// Two log-ins in a row return the same account, even if parts of it have expired before the first one.
TEST_F(GameServerTest, TellsAtOnceWhatItTellsAgain) {
    client.LogIn("one");
    for (const char* order : {"role 1001 1", "give 1001 level 9", "give 1001 gold 100000",
                              "give 1001 stage 6", "give 1001 rating 3900"})
        game.Order(order);
    // foundClan holds only the members of a command. The outer pairs of doubled braces become the
    // braces of the object, and the inner pair takes the text.
    client.Ask(fmt::format("{{{}}}", foundClan));
    // A day of the player, with the weekly tournaments.
    const auto play = [&] {
        // The rewards of the last tournaments are asked for before the next ones start. The codes
        // are ignored, since it only matters that the account has much that can expire.
        for (const char* command :
             {"StarsTournamentGetReward", "SurvivalTournamentGetReward", "ClanStarsTournamentGetReward",
              "StarTournamentStart", "SurvivalTournamentStart", "ClanStarTournamentStart", "CompleteAllTasks",
              "UpgradeTalent"})
            client.Ask(fmt::format(R"({{"cmd":"{}"}})", command));
        for (const char* quest : {"1", "a1"}) client.Claim(quest, 3);
        // The level is asked for before the run begins, as a client would do it.
        client.Ask(R"({"cmd":"GetGameInfo","gameType":"survival","questID":"survival"})");
        const base::JsonValue begun =
            client.Ask(R"({"cmd":"SurvivalBegin","id":"survival","heroes":[{"id":"Knight","x":0,"y":0}]})");
        const std::string run(begun["gameID"].AsString());
        client.Ask(R"({"cmd":"SurvivalProcess","gameID":")" + run +
                   R"(","complete":true,"distance":5950,"checkpoint":119,"debug":true})");
    };
    const auto tell = [&] {
        client.LogIn("one");
        return client.reply;
    };
    // Thirty days pass several weekly changes as well as the daily ones. The clock moves after
    // play, so the first log-in is the one that finds things expired.
    for (int32_t days = 0; days < 30; days++) {
        play();
        now += day;
        const std::string first = tell();
        // The time doesn't move between the two log-ins, so even serverTime agrees and the replies
        // can be compared as plain text.
        EXPECT_EQ(first, tell()) << days;
    }
}

// A run that began behind the end of its stage would never end.
TEST(ShortenedStageTest, CountsAsPassed) {
    const std::string file = testing::TempDir() + "zelvan-shortened.db";
    // A file left by an earlier run would bring its old account into this one.
    std::remove(file.c_str());
    Tables rules = ReadRules();
    const auto stages = rules.survival.stages;
    // Each call starts a server on the same file and closes it on return, so the calls act as
    // restarts. The rules are captured by reference, and a change to them holds from the next call
    // on. With a checkpoint the player first marches there; with 0 he only logs in.
    const auto march = [&](int32_t checkpoint) {
        GameServer game(file, rules);
        Player client(game);
        client.LogIn("one");
        for (const char* order : {"role 1001 1", "give 1001 level 9"}) game.Order(order);
        if (checkpoint > 0) {
            game.Order("give 1001 stage 2");
            client.Ask(R"({"cmd":"GetGameInfo","gameType":"survival","questID":"survival"})");
            const std::string run(
                client
                    .Ask(R"({"cmd":"SurvivalBegin","id":"survival","heroes":[{"id":"Knight","x":0,"y":0}]})")
                        ["gameID"]
                    .AsString());
            client.Ask(
                fmt::format(R"({{"cmd":"SurvivalProcess","gameID":"{}","complete":true,"distance":360,)"
                            R"("checkpoint":{},"debug":true}})",
                            run, checkpoint));
        }
        client.LogIn("one");
        const base::JsonDocument account(client.reply);
        const base::JsonValue survival = account.Root()["profile"]["survival"];
        return std::pair(survival["stage"].AsInt(), survival["checkpoint"].AsInt());
    };
    // The run stops within stage 2. The second call plays nothing, so it shows that the file has
    // kept the place.
    EXPECT_EQ(march(7), std::pair(2, 7));
    EXPECT_EQ(march(0), std::pair(2, 7));
    // The stage now ends as early as the first one does, and checkpoint 7 lies behind its end. The
    // log-in moves the player to the start of stage 3.
    rules.survival.stages[2] = stages[0];
    EXPECT_EQ(march(0), std::pair(3, 0));
    std::remove(file.c_str());
}

// Players at the highest level keep earning experience. It counts once there are further levels.
TEST_F(GameServerTest, RaisesAPlayerToLevelsThatAreNew) {
    const std::string file = testing::TempDir() + "zelvan-levels.db";
    std::remove(file.c_str());
    Tables rules = ReadRules();
    // The shortened list is built from copies before exchange moves the full one out, so reading
    // rules.levels in the same call is sound.
    const std::vector<PlayerLevel> all = std::exchange(rules.levels, {rules.levels[0], rules.levels[1]});
    {
        // The block closes the older server before the newer one opens the same file.
        GameServer older(file, rules);
        Player player(older);
        player.LogIn("one");
        older.Order("give 1001 level 2");
        // Enough experience for two levels that don't exist yet, and 7 more that must be left
        // over. An entry's index is one less than its level, so all[2] and all[3] lead to levels 3
        // and 4.
        older.Order(fmt::format("give 1001 exp {}", all[2].exp + all[3].exp + 7));
    }
    rules.levels = all;
    GameServer newer(file, rules);
    Player player(newer);
    const Money won{.gold = all[2].gold + all[3].gold, .gems = all[2].gems + all[3].gems};
    // The second log-in must find the same level and money, which shows that the rewards weren't
    // added again.
    for (int logIn = 0; logIn < 2; logIn++) {
        player.LogIn("one");
        const base::JsonDocument account(player.reply);
        const base::JsonValue profile = account.Root()["profile"];
        EXPECT_EQ(profile["level"].AsInt(), 4);
        EXPECT_EQ(profile["exp"].AsInt(), 7);
        EXPECT_EQ(profile["gold"].AsInt(), rules.start.gold + won.gold);
        EXPECT_EQ(profile["gems"].AsInt(), rules.start.gems + won.gems);
    }
    const std::string told =
        fmt::format(R"({{"NewLevel":{{"level":4,"gold":{},"gems":{}}}}})", won.gold, won.gems);
    // Both levels are told in a single event with their rewards added up, and the second log-in
    // adds no other.
    EXPECT_EQ(player.pushes, std::vector{told}) << "once";
    std::remove(file.c_str());
}

TEST_F(GameServerTest, SendsTestersIntoTheFuture) {
    client.LogIn("one");
    game.Order("role 1001 1");
    client.Ask(R"({"cmd":"DailyRewardGet","index":0})");
    // Moves only this player's time on by a day. The fixture's clock stands still, yet the gift of
    // the second day can be taken.
    const base::JsonValue reply =
        client.Ask(R"({"cmd":"GoToTheFuture","type":-1,"time":86400000})")["profile"];
    // Midnight is as far away as for other players.
    EXPECT_EQ(reply["tasksResetTime"].AsLong(), 20'001 * day);
    EXPECT_EQ(client.CodeOf(R"({"cmd":"DailyRewardGet","index":1})"), 0);

    // The account that replaces a deleted one begins at the server's time again.
    client.Ask(R"({"cmd":"DeleteAccount"})");
    // For this player the two weeks until the deletion are over at once, so the next log-in
    // creates the account 1002.
    client.Ask(fmt::format(R"({{"cmd":"GoToTheFuture","type":-1,"time":{}}})", 14 * day));
    client.LogIn("one");
    ASSERT_EQ(client.player, 1002);
    client.LogIn("one");
    const base::JsonDocument account(client.reply);
    // If the shift of two weeks had passed to the new account, this time would lie far beyond the
    // next day.
    EXPECT_LT(account.Root()["profile"]["duels"]["nextResetTime"].AsLong(), now + day);
}

TEST_F(GameServerTest, GivesWhatItsOwnerTypes) {
    client.LogIn("one");
    const auto profile = [&] {
        client.LogIn("one");
        return base::JsonDocument(client.reply);
    };
    game.Order("give 1001 adsFree 1");
    game.Order("give 1001 level 2");
    game.Order("give 1001 gems 5");
    const base::JsonDocument given = profile();
    EXPECT_TRUE(given.Root()["profile"]["adsFree"].AsBool());
    EXPECT_EQ(given.Root()["profile"]["level"].AsInt(), 2);
    // The order adds to what the player has: 5 on top of 100.
    EXPECT_EQ(given.Root()["profile"]["gems"].AsInt(), 105);
    game.Order("give 1001 adsFree 0");
    const base::JsonDocument taken = profile();
    EXPECT_FALSE(taken.Root()["profile"]["adsFree"].AsBool());
    // Each order has one fault, such as a level that is too high, a flag other than 0 or 1, a
    // negative amount, an unknown account or a word too many. It must throw, so that the owner
    // learns of the mistake.
    for (const char* order :
         {"give 1001 level 99", "give 1001 adsFree 2", "give 1001 gold -1", "give 1000 gold 1",
          "give 1001 gold 1 1", "give 1001 hero Warg 1", "give 1001 tutorial half"})
        EXPECT_THROW(game.Order(order), std::runtime_error) << order;
}

TEST_F(GameServerTest, SharesWhatItsOwnerSets) {
    client.LogIn("one");
    // The value is itself JSON, kept as a text. Its quotes are therefore escaped in the order and
    // again in the messages to clients.
    game.Order(R"(shared updateMessage "{\"en\":\"New towers\"}")");
    const std::string set = R"("updateMessage":"{\"en\":\"New towers\"}")";
    ASSERT_EQ(client.pushes.size(), 1u);
    // The number is the fixture's start, 20,000 days of 86,400,000 milliseconds and one second.
    // Players who are online get the change at once, others with their next log-in.
    EXPECT_TRUE(client.pushes[0].starts_with(R"({"UpdateAccount":{"serverTime":1728000001000,"shared":{)"));
    EXPECT_NE(client.pushes[0].find(set), std::string::npos);
    client.LogIn("one");
    EXPECT_NE(client.reply.find(set), std::string::npos);
    EXPECT_NE(client.reply.find(R"("zipLimit":"10240")"), std::string::npos);
    // A misspelled name is an error and doesn't become a new entry.
    EXPECT_THROW(game.Order("shared updateMesage x"), std::runtime_error);
}

TEST_F(GameServerTest, FindsAccountsByIdentities) {
    client.LogIn("one");
    // The order returns a token that the server accepts as proof of this identity. A token it
    // didn't issue, like the guess below, is refused.
    const std::string rook = game.Order("identity rook");
    EXPECT_EQ(client.Ask(R"({"cmd":"LinkGoogleID","name":"R","idToken":")" + rook + "\"}")["result"].AsInt(),
              0);
    EXPECT_NE(client.pushes.at(0).find(R"("profile":{"googleId":"rook"})"), std::string::npos);
    EXPECT_EQ(client.CodeOf(R"({"cmd":"LinkGoogleID","name":"R","idToken":"guess"})"), 3);

    // Another device finds the account by its identity, before it logs in.
    Player other(game);
    const base::JsonValue found =
        other.Ask(R"({"cmd":"GetAccountByGoogleID","idToken":")" + rook + "\"}")["profile"];
    EXPECT_EQ(found["name"].AsString(), "Player1001");
    // The found account comes with a name and a password of its own, with which any device can log
    // in as usual.
    const std::string login(found["login"].AsString());
    const std::string pass(found["pass"].AsString());
    other.LogIn(login, pass);
    EXPECT_EQ(other.player, 1001);
    client.LogIn("one");  // the older password stays valid

    Player third(game);
    third.LogIn("three");
    // The identity already belongs to the first account. It isn't moved: result 1 and the owner's
    // profile tell the client about the conflict.
    const base::JsonValue link = third.Ask(R"({"cmd":"LinkGoogleID","name":"R","idToken":")" + rook + "\"}");
    EXPECT_EQ(link["result"].AsInt(), 1);
    EXPECT_EQ(link["profile"]["id"].AsString(), "1001");
    // An identity counts only for the service it was linked with, so the same token finds nothing
    // here.
    EXPECT_FALSE(other.Ask(R"({"cmd":"GetAccountByFB","token":")" + rook + "\"}").Find("profile"));
}

TEST_F(GameServerTest, DeletesAnAccountAfterTwoWeeks) {
    client.LogIn("one");
    client.Ask(R"({"cmd":"DeleteAccount"})");
    // One day before the deletion is due the account can still be entered and the deletion
    // cancelled. The second DeleteAccount starts the two weeks anew.
    now += 13 * day;
    client.LogIn("one");
    EXPECT_EQ(client.player, 1001);
    client.Ask(R"({"cmd":"CancelDelete"})");
    client.Ask(R"({"cmd":"DeleteAccount"})");
    // Another device may still be online when the account is deleted.
    const std::string rook = game.Order("identity rook");
    client.Ask(R"({"cmd":"LinkGoogleID","name":"R","idToken":")" + rook + "\"}");
    Player other(game);
    const base::JsonValue found =
        other.Ask(R"({"cmd":"GetAccountByGoogleID","idToken":")" + rook + "\"}")["profile"];
    const std::string login(found["login"].AsString());
    other.LogIn(login, std::string(found["pass"].AsString()));
    now += 14 * day;
    // The account is due now, so the same name gets a new one. The other device was still online
    // with the old account and loses its connection.
    client.LogIn("one");
    EXPECT_EQ(client.player, 1002);
    EXPECT_TRUE(other.isEnded);
    EXPECT_EQ(other.player, 0);

    // Accounts are also deleted if their players never log in again.
    other.LogIn("two");
    other.Ask(R"({"cmd":"DeleteAccount"})");
    // One millisecond before the end the account can still be seen. One more millisecond and a
    // tick deletes it, without a log-in.
    now += 14 * day - 1;
    game.Tick();
    EXPECT_FALSE(client.Ask(R"({"cmd":"GetFullProfile","id":"1003"})").Find("error"));
    now++;
    // The first deletion set this flag. It is cleared so that the last check can only be met by
    // the second one.
    other.isEnded = false;
    game.Tick();
    EXPECT_EQ(client.CodeOf(R"({"cmd":"GetFullProfile","id":"1003"})"), 3);
    EXPECT_TRUE(other.isEnded);
}

// Deletion can't be undone, so a clock that leaps must not cause it. The server then stops
// deleting until its owner confirms the time, and remembers this in its file.
TEST_F(GameServerTest, DeletesNobodyByADoubtfulClock) {
    const std::string file = testing::TempDir() + "zelvan-clock.db";
    std::remove(file.c_str());
    std::string log;
    // The sink writes to a local variable, so the former one has to be put back before the test
    // returns.
    const base::LogSink before =
        base::SetLogSink([&](base::LogLevel, std::string_view text) { log += text; });
    std::unique_ptr<GameServer> server;
    const auto start = [&] {
        log.clear();
        // The old server must release the file before the new one opens it. The log is cleared
        // first, so that it also holds what the new server says while it starts.
        server.reset();
        server = std::make_unique<GameServer>(file, ReadRules());
        server->clock = [this] { return now; };
    };
    const auto tellsIt = [&] { return log.find("No account is deleted") != log.npos; };
    // Logs in, and returns the account's id.
    const auto logIn = [&] {
        Player player(*server);
        player.LogIn("one");
        return player.player;
    };
    start();
    {
        Player player(*server);
        player.LogIn("one");
        player.Ask(R"({"cmd":"DeleteAccount"})");
    }
    // This tick sees a plausible time and so raises no doubt.
    server->Tick();
    EXPECT_FALSE(tellsIt());
    // By this clock the account is long due, but the leap is too large to be believed, and the
    // log-in still finds the old account.
    now += 30 * day;
    EXPECT_EQ(logIn(), 1001) << "the log-in is the first to see the wrong clock";
    server->Tick();
    EXPECT_TRUE(tellsIt());
    EXPECT_EQ(logIn(), 1001);
    // Neither the right time nor a restart makes the clock trusted again.
    now -= 30 * day;
    server->Tick();
    start();
    // No tick has run since the start, so the doubt comes from the file.
    EXPECT_TRUE(tellsIt());
    // Fifteen days in believable steps pass the two weeks, but the account stays as long as the
    // doubt does.
    for (int i = 0; i < 15; i++) {
        now += day;
        server->Tick();
    }
    EXPECT_EQ(logIn(), 1001);
    EXPECT_THROW(server->Order("clock wrong"), std::runtime_error);
    // Only this order ends the doubt. The next tick then deletes the account, and the log-in
    // creates another.
    server->Order("clock right");
    server->Tick();
    EXPECT_EQ(logIn(), 1002);

    // A server that was off for long doesn't trust the clock either.
    now += 30 * day;
    start();
    server->Tick();
    EXPECT_TRUE(tellsIt());
    base::SetLogSink(before);
    server.reset();
    std::remove(file.c_str());
}

TEST_F(GameServerTest, DrawsTheSameFromTheSameSeed) {
    const auto play = [&](uint32_t seed) {
        GameServer server(":memory:", ReadRules());
        server.clock = [this] { return now; };
        // The generator is replaced before the first command, so everything the player draws
        // follows from the seed. The clock stands still and can't make the replies differ.
        server.random = std::mt19937(seed);
        Player player(server);
        player.LogIn("one");
        server.Order("role 1001 1");
        server.Order("give 1001 level 8");
        player.Ask(R"({"cmd":"GetFreeChest"})");
        return player.reply;
    };
    EXPECT_EQ(play(1), play(1));
    EXPECT_NE(play(1), play(2));
}

TEST_F(GameServerTest, ForgetsBattlesThatWereNeverFought) {
    client.LogIn("one");
    const auto ask = [&] {
        return client.Ask(R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"1"})");
    };
    // Begins a battle with the hero at x and returns its id. The differing positions tell the
    // battles apart later.
    const auto begin = [&](int x) {
        ask();
        return std::string(client
                               .Ask(fmt::format(R"({{"cmd":"BeginQuest","questID":"1",)"
                                                R"("heroes":[{{"id":"Knight","x":{},"y":0}}]}})",
                                                x))["gameID"]
                               .AsString());
    };
    game.Order("role 1001 1");
    const auto complete = [&](const std::string& id) {
        return client.CodeOf(fmt::format(
            R"({{"cmd":"CompleteQuest","questID":"1","gameID":"{}","debug":true,"completionStatus":0}})",
            id));
    };
    std::vector<std::string> old;
    // Begins 13 battles with the indexes 0 to 12, of which the last ten are 3 to 12. Index 2 is
    // thus the newest forgotten one and index 3 the oldest that is kept. Its age of thirty days
    // doesn't matter, only the number of later battles does.
    for (int x = -6; x <= 6; x++) old.push_back(begin(x));
    EXPECT_EQ(complete(old[2]), 3) << "only the last ten battles are kept";
    now += 30 * day;
    EXPECT_EQ(complete(old[3]), 0);
    EXPECT_EQ(complete(old[12]), 0);
    // The next battle begins with the positions of the last squad.
    EXPECT_EQ(ask()["heroes"][0]["x"].AsInt(), 6);
}

TEST_F(GameServerTest, KeepsLittleOfABattleThatNobodyCanSee) {
    const std::string file = testing::TempDir() + "zelvan-battles.db";
    std::remove(file.c_str());
    {
        GameServer stored(file, ReadRules());
        Player player(stored);
        player.LogIn("one");
        stored.Order("role 1001 1");
        player.Claim("1", 3);
    }
    Database database(file);
    // Joins five columns into one text, so a single comparison shows that only empty objects and
    // lists are left. In SQL one NULL would make the whole text NULL, so none of the columns may
    // be NULL either.
    EXPECT_EQ(database.Find<std::string>(
                  "SELECT level || setup || heroes || places || details FROM fight WHERE player = 1001"),
              "{}[][]{}");
}

TEST_F(GameServerTest, KeepsAPlayersLastReviews) {
    const std::string file = testing::TempDir() + "zelvan-reviews.db";
    std::remove(file.c_str());
    {
        GameServer stored(file, ReadRules());
        Player critic(stored);
        critic.LogIn("one");
        for (int i = 0; i < 25; i++)
            critic.Ask(fmt::format(R"({{"cmd":"SendReview","message":"{}","rate":3}})", i));
    }
    Database database(file);
    // Of the messages 0 to 24 the last ten are 15 to 24. They are compared as numbers, because as
    // text "15" comes before "9" and would hide an older message.
    EXPECT_EQ(database.Find("SELECT count(*) FROM review"), 10);
    EXPECT_EQ(database.Find("SELECT min(CAST(message AS INTEGER)) FROM review"), 15);
    std::remove(file.c_str());
}

TEST_F(GameServerTest, SurvivesDamagedCommands) {
    client.LogIn("one");
    // Each command starts out well formed, so that a small change still gets past the parser often
    // enough to reach the code behind it.
    const std::string commands[] = {
        R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret","gmt":0.0,"system":{}})",
        R"({"cmd":"KeyValue","type":"add","key":"a","value":[1,{"b":null}]})",
        R"({"cmd":"GetGameInfo","questID":"1","gameType":"campaign","update":false})",
        R"({"cmd":"BeginQuest","questID":"1","heroes":[{"id":"Knight","x":0,"y":131072}]})",
        R"({"cmd":"CompleteQuest","questID":"1","gameID":"1","replay":"AAAA","replayInfo":"AAAA"})",
        R"({"cmd":"FBGetFriends","list":["a","b"]})",
        R"({"cmd":"BuyChestKeys","count":1})",
        R"({"cmd":"AdventureChestOpen","n":0})",
        R"({"cmd":"QuestGather","questID":"1"})",
        R"({"cmd":"QuestGatherAll","questIDs":["1","2"]})",
        R"({"cmd":"CompleteChest","id":"1","tooltips":6})",
        R"({"cmd":"FindPlayer","search":"a","invite":true,"minLevel":6,"recommended":true})",
        R"({"cmd":"SurvivalBegin","id":"survival","heroes":[{"id":"Knight","x":0,"y":131072}]})",
        R"({"cmd":"SurvivalProcess","gameID":"2","complete":true,"replay":"AAAA","replayInfo":"AAAA"})",
        R"({"cmd":"DuelBegin","id":"duel1","heroes":[{"id":"Knight","x":0,"y":131072}]})",
        R"({"cmd":"UseBooster","gameID":"2","booster":"Heal"})",
        R"({"cmd":"GetProfileReplays","from":0,"count":10})",
    };
    // The fixed seed repeats the same commands in each run, so a failure can be reproduced.
    std::mt19937 random(1);
    for (int i = 0; i < 60'000; i++) {
        std::string text = commands[random() % std::size(commands)];
        for (auto changes = 1 + random() % 3; changes > 0; changes--) {
            const size_t at = random() % text.size();
            if (random() % 3 == 0) {
                // Removes up to five characters, or fewer at the end of the text.
                text.erase(at, 1 + random() % 5);
            } else {
                // One time in four any byte is written, which can also break the UTF-8. Otherwise
                // it is one of 15 characters that matter in JSON or in its numbers, so that the
                // structure itself is changed.
                text[at] =
                    static_cast<char>(random() % 4 == 0 ? random() : "0129-.\"{}[],:e\\"[random() % 15]);
            }
            // A further change takes a remainder by the size, which must not be 0.
            if (text.empty()) text = "{";
        }
        // An old reply would hide that the server gave none. Every command must be answered,
        // however damaged it is, and the text is printed if one isn't.
        client.reply.clear();
        game.Handle(client, text);
        ASSERT_FALSE(client.reply.empty()) << text;
    }
}

}  // namespace
}  // namespace server
