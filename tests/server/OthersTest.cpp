/*
 * Checks what one logged-in client learns about other accounts, many of them residents whom the
 * server creates from its rules, and what the daily gifts for advertisements allow. Tests send
 * JSON requests through the fixture's client and change accounts directly with game.Order, where
 * the client is player 1001. The server reads its time from the fixture, so days pass only when a
 * test changes now.
 */
#include <fmt/format.h>

#include <map>
#include <set>

#include "server/Player.h"

// Other players: searching for them, their profiles, and the gifts for advertisements.

namespace server {
namespace {

using base::JsonValue;

struct OthersTest : testing::Test {
    OthersTest() {
        // Set before the log-in, so that the account is already created at the test's time.
        game.clock = [this] { return now; };
        client.LogIn("one");
    }
    // The names that are found, or their number if there are more than three.
    std::string Find(const std::string& text, const std::string& more = "") {
        // The text in more is pasted behind a complete member, so it has to begin with a comma, as
        // in ,"minLevel":2.
        const JsonValue profiles = client.Ask(
            fmt::format(R"({{"cmd":"FindPlayer","search":"{}","invite":true{}}})", text, more))["profiles"];
        if (profiles.Count() > 3) return std::to_string(profiles.Count());
        std::string names;
        GetArray(profiles,
                 [&](JsonValue profile) { names += std::string(profile["name"].AsString()) + " "; });
        return names;
    }

    int64_t now = 20'000 * Call::millisecondsADay;
    // The server has to be declared before the client, because the client's destructor still calls
    // it.
    GameServer game{":memory:", ReadRules()};
    Player client{game};
};

TEST_F(OthersTest, AreFoundByNameAndId) {
    Player shorter(game);
    shorter.LogIn("three");
    shorter.Ask(R"({"cmd":"SetName","name":"Läu "})");
    now += 1000;
    Player other(game);
    other.LogIn("two");
    other.Ask(R"({"cmd":"SetName","name":"Läufer"})");
    // Ids count up from 1001 in the order of the first log-ins, so "two" is 1003. An id is only
    // found as a whole: "02" doesn't find 1002. Case is ignored beyond ASCII too, a space at the
    // end of the search doesn't matter, and a percent sign is no wildcard, or "100%" would find
    // 1002 and 1003. The 24 is a number of profiles, not a name.
    const struct {
        const char* text;
        const char* more;
        const char* names;
    } cases[] = {{"läUF", "", "Läufer "},
                 {"1003", "", "Läufer "},
                 {"Läufer ", "", "Läufer "},
                 {"Läu", "", "Läu  Läufer "},
                 {"02", "", ""},
                 {"ДОБР", "", "Добрыня "},
                 {"1", "", "Adalbert "},
                 {"Player1001", "", ""},
                 {"Läufer", R"(,"minLevel":2)", ""},
                 {"100%", "", ""},
                 {"", R"(,"minLevel":6,"recommended":true)", "24"},
                 {"", R"(,"minLevel":30)", ""}};
    for (const auto& [text, more, names] : cases) EXPECT_EQ(Find(text, more), names) << text << more;
}

TEST_F(OthersTest, ShowTheirHeroesInTheirProfileAlone) {
    const JsonValue card = client.Ask(R"({"cmd":"FindPlayer","search":"120"})")["profiles"][0];
    EXPECT_EQ(card["id"].AsString(), "120");
    EXPECT_EQ(card["level"].AsInt(), 24);
    EXPECT_GT(card["power"].AsInt(), 0);
    EXPECT_FALSE(card["online"].AsBool());
    EXPECT_GT(card["lastActionTime"].AsLong(), 0);
    EXPECT_FALSE(card.Find("heroes"));
    // This request replaces the document that card points into, so card must not be read after it.
    const JsonValue info = client.Ask(R"({"cmd":"GetFullProfile","id":"120"})")["info"];
    EXPECT_GT(info["heroes"].Count(), 3);
    EXPECT_EQ(info["duels"]["league"].AsString(), "MASTER_I");
    EXPECT_GT(info["survival"]["record"].AsInt(), 1000);
}

TEST_F(OthersTest, DifferFromEachOther) {
    const std::set<std::string_view> shown{"Knight", "Axeman",    "Rogue",      "Healer",
                                           "Archer", "Fire_Mage", "Frost_Mage", "Arbalester"};
    std::map<std::string, int32_t> faces;
    std::set<int32_t> powers;
    constexpr int32_t count = 120;
    for (int32_t id = 1; id <= count; id++) {
        const JsonValue info = client.Ask(fmt::format(R"({{"cmd":"GetFullProfile","id":"{}"}})", id))["info"];
        faces[std::string(info["avatar"].AsString())]++;
        powers.insert(info["power"].AsInt());
        // A profile only shows cards of these heroes.
        int32_t cards = 0;
        GetArray(info["heroes"],
                 [&](JsonValue hero) { cards += static_cast<int32_t>(shown.count(hero["id"].AsString())); });
        // More than half of the cards have to be visible: of eight, at least five.
        EXPECT_GT(2 * cards, info["heroes"].Count()) << id;
    }
    EXPECT_GE(faces.size(), 30u);
    // At most 120 / 30 = 4 residents may share a face.
    for (const auto& [face, number] : faces) EXPECT_LE(number, count / 30) << face;
    EXPECT_GE(powers.size(), 100u);
}

TEST_F(OthersTest, MakeRoomForAVeteranAndFillHisClan) {
    game.Order("veteran 1001");
    client.LogIn("one");
    // LogIn returns no value, so the profile is parsed from the raw reply, into a document that
    // later requests don't replace.
    const base::JsonDocument account(client.reply);
    const JsonValue profile = account.Root()["profile"];
    std::set<std::string_view> heroes;
    GetArray(profile["heroes"], [&](JsonValue hero) {
        EXPECT_EQ(hero["level"].AsInt(), 24) << hero["id"].AsString();
        heroes.insert(hero["id"].AsString());
    });
    EXPECT_TRUE(heroes.contains("Knight") && heroes.contains("SuccubChan"));
    EXPECT_EQ(profile["clan"]["members"].Count(), 50);
    EXPECT_EQ(profile["quests"].Count(), std::ssize(ReadRules().campaign.towers));
    // No chest contains cards of pets.
    game.Order("give 1001 stars 1000");
    EXPECT_EQ(client.CodeOf(R"({"cmd":"CampaignOpenChest"})"), 0);
    EXPECT_EQ(client.reply.find(R"("type":"SuccubChan")"), std::string::npos) << client.reply;
}

TEST_F(OthersTest, AreThereOnceInADatabaseFromBefore) {
    // The database has to be a file here, because one in memory would end with its server.
    const std::string file = testing::TempDir() + "zelvan-residents.db";
    // A file left over from an interrupted run would already contain accounts.
    std::remove(file.c_str());
    Tables rules = ReadRules();
    rules.residents.resize(3);
    // Each call starts a new server on the same file. The id 1001 shows both that the account
    // survives a restart and that added residents don't shift the numbers of players.
    const auto count = [&](const Tables& tables) {
        GameServer server(file, tables);
        Player player(server);
        player.LogIn("one");
        EXPECT_EQ(player.player, 1001);
        return player.Ask(R"({"cmd":"FindPlayer","search":""})")["profiles"].Count();
    };
    EXPECT_EQ(count(rules), 3);
    EXPECT_EQ(count(rules), 3);
    rules.residents = ReadRules().residents;
    rules.residents.resize(20);
    // Only the 17 missing residents may be added: 3 + 17 = 20. Adding the whole list again would
    // give 23.
    EXPECT_EQ(count(rules), 20);
    std::remove(file.c_str());
}

TEST_F(OthersTest, GiveNothingForAnAdvertisementTooMany) {
    const std::string life = R"({"cmd":"GetFreeSurvivalLife"})";
    game.Order("role 1001 1");
    game.Order("give 1001 level 6");
    // Plays one survival battle to its end, which costs a life. The id is copied into a string,
    // because the next request replaces the reply it comes from.
    const auto useLife = [&] {
        client.Ask(R"({"cmd":"GetGameInfo","gameType":"survival","questID":"survival"})");
        const std::string id(
            client
                .Ask(R"({"cmd":"SurvivalBegin","id":"survival","heroes":[{"id":"Knight","x":0,"y":0}]})")
                    ["gameID"]
                .AsString());
        client.Ask(R"({"cmd":"SurvivalProcess","complete":true,"debug":true,"gameID":")" + id + "\"}");
    };
    EXPECT_EQ(client.CodeOf(life), 3) << "the player still has lives";
    // The rules give three lives, and a gift is refused while one is left.
    for (int i = 0; i < 3; i++) useLife();
    // Two gifts a day leave a count of 1, then 0. Each raises the lives from 0 to 1, so that life
    // has to be used up before the next gift can be accepted.
    for (int left = 1; left >= 0; left--) {
        const JsonValue profile = client.Ask(life)["profile"];
        EXPECT_EQ(profile["survival"]["tickets"].AsInt(), 1);
        EXPECT_EQ(profile["adsBonuses"]["freeSurvivalLife"]["count"].AsInt(), left);
        EXPECT_EQ(client.CodeOf(life), 3);
        useLife();
    }
    // No life is left at this point, so the refusal can only come from the daily limit.
    EXPECT_EQ(client.CodeOf(life), 3) << "two a day";
    // The clock may be set back over midnight.
    now -= Call::millisecondsADay;
    EXPECT_EQ(client.CodeOf(life), 3);
    // From the day before the gifts to the day after them, when both are available again.
    now += 2 * Call::millisecondsADay;
    client.LogIn("one");
    const base::JsonDocument account(client.reply);
    const JsonValue bonuses = account.Root()["profile"]["adsBonuses"];
    EXPECT_EQ(bonuses.Count(), 8);
    EXPECT_EQ(bonuses["freeSurvivalLife"]["count"].AsInt(), 2);
}

// The client reminds players of the free chest at this time.
TEST_F(OthersTest, RemindOfTheFreeChestByDay) {
    constexpr int64_t hour = 60 * 60 * 1000, day = Call::millisecondsADay;
    // Since now is exactly the start of day 20,000, the next midnight is the start of day 20,001.
    const int64_t midnight = (now / day + 1) * day;
    // How far the device is ahead of UTC, and the local time of the reminder, in hours.
    for (const auto& [ahead, local] : {std::pair{0, 10}, {-8, 10}, {11, 21}, {13, 10}}) {
        client.Ask(fmt::format(R"({{"cmd":"Auth","version":"1.0","name":"one","pass":"secret","gmt":{}.0}})",
                               ahead * 3600));
        const base::JsonDocument account(client.reply);
        const int64_t time = account.Root()["profile"]["adsBonuses"]["chestResetTime"].AsLong();
        // Worked in UTC: 8 hours behind, 10:00 local is 18:00, and 13 hours ahead it is 21:00. For
        // 11 hours ahead it would be 23:00, but the server chooses 21:00 local, which is 10:00
        // UTC.
        EXPECT_EQ((time + ahead * hour) % day, local * hour) << ahead;
        EXPECT_GE(time, midnight) << ahead;
        EXPECT_LT(time, midnight + day) << ahead;
    }
}

}  // namespace
}  // namespace server
