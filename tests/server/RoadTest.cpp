/*
 * Plays a short campaign through the server's requests and checks after each step what the player
 * has gained, what is refused and what the next log-in shows. The fixture holds one server, one
 * client with administrator rights and a clock that only moves when a test changes now. Battles
 * are claimed rather than fought, and most states are read back with Profile, which logs in again.
 * Code 3 is the refusal that the tests expect throughout.
 */
#include <fmt/format.h>

#include "server/Player.h"

// The campaign from the first tower on: the tutorial, chests and their heroes, coins, bosses and challenges.

namespace server {
namespace {

using base::JsonValue;

constexpr int64_t hour = 3'600'000;

struct RoadTest : testing::Test {
    RoadTest() {
        game.clock = [this] { return now; };
        client.LogIn("one");
        // Claim reports its battles with the debug flag, as an administrator.
        game.Order("role 1001 1");
    }

    // Nine copies of the first tower make a short campaign.
    static Tables MakeRules() {
        Tables rules = ReadRules();
        // The names refer to the members of rules.campaign themselves, so changes to them reach
        // the rules that are returned. The list has to name all members of the campaign, or it
        // doesn't compile.
        auto& [towers, challenges, gates, bosses, coinSeconds] = rules.campaign;
        // Cutting the list down to one tower first makes the next line fill all the other places
        // with copies of it.
        towers.resize(1);
        towers.resize(9, towers[0]);
        for (Tower& tower : towers) tower.coins = 20;
        // Indexes begin at 0: towers 2 and 4 bring one key each, and tower 5 brings five.
        towers[1].keys = towers[3].keys = 1;
        towers[4].keys = 5;
        // The boss of tower 6 and then that of tower 8, each with a chest of type 10.
        bosses = {{"Ogre", 6, 10}, {"Golem", 8, 10}};
        challenges.resize(1);
        return rules;
    }

    // This is a full log-in, so whatever the server does at log-in happens here too. The result is
    // only valid until the client's next request.
    JsonValue Profile() {
        return client.Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})")["profile"];
    }
    // The hero, the level, and whether the hero is locked.
    std::string Shown(const JsonValue& profile, int hero) {
        const JsonValue entry = profile["heroes"][hero];
        return fmt::format("{} {}{}", entry["agent"].AsString(), entry["level"].AsInt(),
                           entry["locked"].Find("not_received") ? " locked" : "");
    }
    int64_t Keys() { return Profile()["chestKeys"]["keys"].AsLong(); }
    int32_t Step() { return Profile()["tooltips"].AsInt(); }
    void Tell(int32_t step) {
        const JsonValue reply = client.Ask(fmt::format(R"({{"cmd":"UpdateTooltipState","state":{}}})", step));
        EXPECT_FALSE(reply.Find("error") || reply.Find("profile"));
    }
    int32_t Complete(const std::string& chest) {
        return client.CodeOf(R"({"cmd":"CompleteChest","tooltips":6,"id":")" + chest + "\"}");
    }
    // The chest's id is copied before Complete sends the next request, which replaces the reply.
    void OpenAndComplete() {
        ASSERT_EQ(Complete(std::string(client.Ask(open)["chest"]["id"].AsString())), 0) << client.reply;
    }

    const std::string open = R"({"cmd":"OpenStarsChest"})";
    int64_t now = 20'000 * Call::millisecondsADay;
    GameServer game{":memory:", MakeRules()};
    Player client{game};
};

TEST_F(RoadTest, LeadsThroughTheTutorial) {
    EXPECT_EQ(Shown(Profile(), 0), "Knight 0");
    EXPECT_EQ(Shown(Profile(), 1), "Axeman -1 locked");
    EXPECT_EQ(client.CodeOf(R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"1"})"), 0);
    EXPECT_EQ(client.CodeOf(R"({"cmd":"BeginQuest","questID":"1","heroes":[{"id":"Axeman","x":0,"y":0}]})"),
              3);
    Tell(3);
    Tell(1);
    // The step never goes back: 1 after 3 is accepted without an error, but changes nothing.
    EXPECT_EQ(Step(), 3);

    client.Claim("1", 1);
    EXPECT_EQ(client.CodeOf(open), 3) << "no key";
    now += 100 * hour;
    EXPECT_EQ(Keys(), 0) << "keys return only after the fifth tower";
    client.Claim("2", 1);
    Tell(5);
    // The client announces the step before it opens the chest.
    Tell(6);
    // Step 6 has been announced, but it only counts once the chest is open. Until then a log-in
    // still shows 5.
    EXPECT_EQ(Step(), 5);
    const JsonValue reply = client.Ask(open);
    const JsonValue chest = reply["chest"];
    const std::string id(chest["id"].AsString());
    EXPECT_EQ(chest["type"].AsInt(), 0);
    EXPECT_EQ(chest["heroes"][0]["type"].AsString(), "Axeman");
    EXPECT_EQ(chest["heroes"][0]["count"].AsInt(), 5);
    EXPECT_TRUE(chest["heroes"][0]["unlock"].AsBool());
    // Opening removes the lock, but the level stays at -1 until the chest is completed. Then it
    // becomes 0.
    EXPECT_EQ(Shown(reply["profile"], 1), "Axeman -1");
    // Two towers with one star each have paid the chest's price of two stars.
    EXPECT_EQ(reply["profile"]["stars"].AsInt(), 0);
    EXPECT_FALSE(reply["profile"].Find("storage") || reply["profile"].Find("tooltips"));
    // A player who leaves here finds the chest again at the next log-in.
    EXPECT_EQ(Profile()["storage"]["opened_chest"]["id"].AsString(), id);
    EXPECT_EQ(Step(), 6);

    const int64_t gold = client.Gold();
    EXPECT_EQ(Complete(id), 0);
    // This chest contains at least 50 gold.
    EXPECT_GE(client.Gold(), gold + 50);
    // A chest can be completed only once, so its contents aren't paid out twice.
    EXPECT_EQ(Complete(id), 3);
    EXPECT_FALSE(Profile()["storage"].Find("opened_chest"));
    EXPECT_EQ(Shown(Profile(), 1), "Axeman 0");
    EXPECT_EQ(Profile()["heroes"][1]["exp"].AsInt(), 0);

    client.Claim("3", 1);
    client.Claim("4", 1);
    Tell(9);
    // As before, the announced step waits for the chest.
    EXPECT_EQ(Step(), 6);
    EXPECT_EQ(Profile()["nextStarsChest"].AsInt(), 0);
    OpenAndComplete();
    EXPECT_EQ(Step(), 9);
    EXPECT_EQ(Shown(Profile(), 2), "Fire_Mage 0");
    EXPECT_EQ(Profile()["nextStarsChest"].AsInt(), 10);
    client.Claim("5", 1);
    EXPECT_EQ(Keys(), 5);
    // Four of the five stars earned so far went into two chests. The one that is left can't pay
    // the 8 stars of the next.
    EXPECT_EQ(client.CodeOf(open), 3) << "too few stars";
    game.Order("give 1001 stars 8");
    const JsonValue third = client.Ask(open);
    EXPECT_TRUE(third["profile"]["hasChestAD"].AsBool());
    EXPECT_EQ(Complete(std::string(third["chest"]["id"].AsString())), 0);
    EXPECT_EQ(Keys(), 4);
    // Of 1 + 8 = 9 stars, the third chest has taken 8. This one is opened with a single star and
    // without a key, thanks to the advertisement.
    OpenAndComplete();
    EXPECT_EQ(Keys(), 4) << "the advertisement has replaced the key";
    EXPECT_EQ(client.CodeOf(open), 3) << "one advertisement a day";
    now += hour;
    // The rules return a key after 3600 seconds, up to five: 4 + 1 = 5.
    EXPECT_EQ(Keys(), 5) << "now keys return";
    Tell(std::numeric_limits<int32_t>::max());
    EXPECT_EQ(Step(), std::numeric_limits<int32_t>::max());
}

TEST_F(RoadTest, BringsEachHeroOnce) {
    // Twelve chests follow: two at 2 stars and ten at 8 make 84 stars. No tower is won in this
    // test, so the keys have to be bought.
    game.Order("give 1001 stars 200");
    game.Order("give 1001 gems 1000");
    client.Ask(R"({"cmd":"BuyChestKeys","count":20})");
    // The second chest is opened before the first one is completed.
    const std::string first(client.Ask(open)["chest"]["id"].AsString());
    const std::string second(client.Ask(open)["chest"]["id"].AsString());
    // Completed in reverse order, to show that a chest is found by its id and not just as the
    // latest one.
    EXPECT_EQ(Complete(second), 0);
    EXPECT_EQ(Complete(first), 0);
    for (int i = 0; i < 10; i++) OpenAndComplete();
    int64_t heroes = 0, least = std::numeric_limits<int64_t>::max(), most = 0;
    GetArray(Profile()["heroes"], [&](JsonValue hero) {
        // Heroes whom the player doesn't have yet would spoil the minimum.
        if (hero["level"].AsInt() < 0) return;
        heroes++;
        least = std::min(least, hero["exp"].AsLong());
        most = std::max(most, hero["exp"].AsLong());
    });
    // The first two chests contained nothing but the heroes. The cards of the others are shared equally.
    EXPECT_EQ(heroes, 3);
    // Each of the ten later chests has 36 cards, which are 12 for each of the three heroes.
    EXPECT_EQ(least, 10 * 12);
    EXPECT_EQ(most, 10 * 12);
}

TEST_F(RoadTest, BringsCardsForTheSquadThatFights) {
    for (const char* present : {"hero Knight 5", "hero Axeman 3", "hero Archer 0", "gems 1000"})
        game.Order(fmt::format("give 1001 {}", present));
    // Claim fights with a single hero, so a chest that follows the last squad contains cards of
    // one hero.
    const auto drawHero = [&] {
        const JsonValue heroes = client.Ask(R"({"cmd":"BuyChest","type":8})")["chest"]["heroes"];
        return fmt::format("{} of {}", heroes[0]["type"].AsString(), heroes.Count());
    };
    // These are won with the Knight, whom Claim sends by default. Tower 9 stays open, so the
    // campaign isn't finished yet.
    for (const char* tower : {"1", "2", "3", "4", "5", "6", "7", "8"}) client.Claim(tower, 1);
    client.Claim("a1", 1, "Axeman");
    EXPECT_EQ(drawHero(), "Knight of 1") << "on the way, only towers count";
    client.Claim("9", 1);
    EXPECT_EQ(drawHero(), "Knight of 1");
    // After the last tower, adventures count too, and the chest follows the Archer who fought
    // here.
    client.Claim("a1", 2, "Archer");
    EXPECT_EQ(drawHero(), "Archer of 1");
    client.Claim("c1", 1, "Axeman");
    EXPECT_EQ(drawHero(), "Archer of 1") << "challenges name their heroes";
}

TEST_F(RoadTest, GivesCoinsInTurn) {
    for (const char* tower : {"1", "2", "3", "4", "5"}) client.Claim(tower, 3);
    // Removes what the claims have pushed, so that only the messages from Tick are counted.
    client.pushes.clear();
    game.Tick();
    EXPECT_TRUE(client.pushes.empty());
    // Up to this step of the tutorial, won towers give no coins.
    Tell(11);
    game.Tick();
    game.Tick();
    ASSERT_EQ(client.pushes.size(), 2u);
    const base::JsonDocument update(client.pushes[0]);
    EXPECT_EQ(update.Root()["QuestsUpdate"][0]["id"].AsString(), "1");
    EXPECT_EQ(update.Root()["QuestsUpdate"][0]["state"].AsString(), "DIG_2");
    EXPECT_EQ(Profile()["towerRewardTime"].AsLong(), now + 3 * hour);

    const auto gather = [&](const char* tower) {
        return client.CodeOf(fmt::format(R"({{"cmd":"QuestGather","questID":"{}"}})", tower));
    };
    const int64_t gold = client.Gold();
    // Only tower 1 has its coins so far. The next tower's turn is three hours later.
    EXPECT_EQ(gather("2"), 3);
    EXPECT_EQ(gather("1"), 0);
    EXPECT_EQ(gather("1"), 3);
    EXPECT_EQ(client.Gold(), gold + 20);
    // A day later all other towers have coins.
    now += 24 * hour;
    // Tower 5 is won and has coins. Tower 6 is open but not won, so it has none.
    EXPECT_EQ(Profile()["quests"][4]["state"].AsString(), "DIG_2");
    EXPECT_EQ(Profile()["quests"][5]["state"].AsString(), "OPEN");

    // All of them are collected at once, and each is paid for once, however often it is named.
    const auto gatherAll = [&](const char* towers) {
        return client.CodeOf(fmt::format(R"({{"cmd":"QuestGatherAll","questIDs":[{}]}})", towers));
    };
    const int64_t before = client.Gold();
    // One unknown tower refuses the whole request. Tower 1 keeps its coins, and they are paid by
    // the next request.
    EXPECT_EQ(gatherAll(R"("1","99")"), 3);
    EXPECT_EQ(gatherAll(R"("1","2","2","3","6")"), 0);
    // Towers 1, 2 and 3 pay 20 each. The second "2" adds nothing, and tower 6, which isn't won, is
    // passed over without an error.
    EXPECT_EQ(client.Gold(), before + 3 * 20);
    EXPECT_EQ(gatherAll(R"("1","2","3")"), 3);
    EXPECT_EQ(gatherAll(""), 3);
    EXPECT_EQ(gather("4"), 0);
    EXPECT_EQ(client.Gold(), before + 4 * 20);
}

TEST_F(RoadTest, LeadsFromBossToBoss) {
    const std::string openBoss = R"({"cmd":"CampaignOpenChest"})";
    // The boss's tower and whether it is won, such as "6 false", or an empty text when no boss is
    // left.
    const auto task = [&] {
        const auto main = Profile()["campaign"].Find("mainTask");
        return main ? fmt::format("{} {}", (*main)["quest"].AsInt(), (*main)["complete"].AsBool()) : "";
    };
    for (const char* tower : {"1", "2", "3", "4", "5"}) client.Claim(tower, 3);
    EXPECT_EQ(task(), "6 false");
    EXPECT_EQ(client.CodeOf(openBoss), 3);
    // The reply to the victory already shows the task as complete, without another log-in.
    EXPECT_TRUE(client.Claim("6", 3)["profile"]["campaign"]["mainTask"]["complete"].AsBool());
    EXPECT_EQ(client.Ask(openBoss)["chest"]["type"].AsInt(), 10);
    // Opening the chest, not winning the tower, moves the task on to the next boss.
    EXPECT_EQ(task(), "8 false");
    EXPECT_EQ(client.CodeOf(openBoss), 3);
    client.Claim("7", 3);
    client.Claim("8", 3);
    EXPECT_EQ(client.CodeOf(openBoss), 0);
    EXPECT_EQ(task(), "");
}

TEST_F(RoadTest, SendsChallengesAlong) {
    // The challenge stays closed until tower 8 is won, which opens it together with tower 9.
    for (const char* tower : {"1", "2", "3", "4", "5", "6", "7"}) client.Claim(tower, 1);
    EXPECT_EQ(client.CodeOf(R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"c1"})"), 3);
    const JsonValue opened = client.Claim("8", 1)["newQuests"];
    EXPECT_EQ(opened[0]["name"].AsString(), "9");
    EXPECT_EQ(opened[1]["id"].AsString(), "c1");
    EXPECT_EQ(opened[1]["type"].AsInt(), 1);
    const JsonValue allowed = opened[1]["public"]["requiredHeroes"];
    ASSERT_EQ(allowed.Count(), 2);
    EXPECT_EQ(allowed[0].AsString(), "Axeman");
    const auto begin = [&](const char* hero) {
        return client.CodeOf(fmt::format(
            R"({{"cmd":"BeginQuest","questID":"c1","heroes":[{{"id":"{}","x":0,"y":0}}]}})", hero));
    };
    client.Ask(R"({"cmd":"GetGameInfo","gameType":"campaign","questID":"c1"})");
    EXPECT_EQ(begin("Knight"), 3) << "the challenge doesn't allow this hero";
    EXPECT_EQ(begin("Axeman"), 3) << "the player doesn't have this hero yet";
    // Level 0 is enough to own the hero, and he is one of those whom the challenge allows.
    game.Order("give 1001 hero Axeman 0");
    EXPECT_EQ(client.Claim("c1", 3, "Axeman")["reward"]["stars"].AsInt(), 3);
    EXPECT_EQ(Profile()["challenges"][0]["completionStatus"].AsInt(), 3);

    // The next tower begins with the heroes of the last one.
    for (const auto& [quest, hero] : {std::pair("9", "Knight"), std::pair("c1", "Axeman")}) {
        const JsonValue info =
            client.Ask(fmt::format(R"({{"cmd":"GetGameInfo","gameType":"campaign","questID":"{}"}})", quest));
        EXPECT_EQ(info["heroes"][0]["id"].AsString(), hero);
    }
}

TEST_F(RoadTest, OpensTheAdventuresChestsEachDay) {
    const auto openChest = [&](int32_t n) {
        return client.CodeOf(fmt::format(R"({{"cmd":"AdventureChestOpen","n":{}}})", n));
    };
    EXPECT_EQ(client.CodeOf(R"({"cmd":"GetGameInfo","gameType":"adventure","questID":"a2"})"), 3);
    for (const char* tower : {"1", "2", "3"}) client.Claim(tower, 1);
    for (const int32_t day : {0, 1}) {
        // Adds nothing in the first round and a whole day in the second, after which the stars
        // have to start from 0 again.
        now += day * 24 * hour;
        EXPECT_EQ(Profile()["adventure"]["currentStars"].AsInt(), 0);
        client.Claim("a1", 3);
        // The three stars of a1 aren't enough for the first chest. With those of a2 there are six,
        // and it can be opened.
        EXPECT_EQ(openChest(0), 3);
        client.Claim("a2", 3);
        EXPECT_TRUE(Profile()["adventure"]["rewards"][0]["openStatus"].AsBool());
        for (const int32_t other : {-1, 1, 3}) EXPECT_EQ(openChest(other), 3);
        EXPECT_EQ(openChest(0), 0);
        EXPECT_EQ(openChest(0), 3);
        EXPECT_FALSE(Profile()["adventure"]["rewards"][0]["openStatus"].AsBool());
    }

    // Each turn logs in, completes the one stored chest and logs in again to see whether another
    // has taken its place.
    const auto completeAll = [&] {
        int count = 0;
        while (const auto chest = Profile()["storage"].Find("opened_chest")) {
            EXPECT_EQ((*chest)["from"].AsString(), "Adventure");
            EXPECT_EQ(Complete(std::string((*chest)["id"].AsString())), 0);
            count++;
        }
        return count;
    };
    // One chest from each of the two days. Both were opened above, but not completed.
    EXPECT_EQ(completeAll(), 2);
    // Chests that were earned but not opened arrive by themselves later, however late.
    now += 24 * hour;
    client.Claim("a1", 3);
    client.Claim("a2", 3);
    // This chest is earned but not opened, so on the same day it isn't handed out yet.
    EXPECT_EQ(completeAll(), 0);
    now += 72 * hour;
    EXPECT_EQ(completeAll(), 1);
    // The chest that arrived late comes only once.
    EXPECT_EQ(completeAll(), 0);
}

TEST_F(RoadTest, OpensTheFirstBalloonsChest) {
    const std::string openBalloon = R"({"cmd":"BonusOpenChest"})";
    EXPECT_EQ(client.CodeOf(openBalloon), 3);
    for (const char* quest : {"bonus1", "bonus2"}) {
        client.Claim(quest, 3);
        // The reward of a balloon is a step of its own, after the battle has been claimed.
        client.Ask(fmt::format(R"({{"cmd":"CompleteBonusQuest","questID":"{}"}})", quest));
    }
    // Opening the chest clears the list of balloons, so a second attempt is refused.
    EXPECT_EQ(client.Ask(openBalloon)["profile"]["bonuses"]["list"].Count(), 0);
    EXPECT_EQ(client.CodeOf(openBalloon), 3);
}

}  // namespace
}  // namespace server
