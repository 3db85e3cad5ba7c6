/*
 * Compares two views of the same ranking: the list of rows, and the place that the server reports
 * to the player under "me". First, four rankings are read from the top to check their order and
 * numbering. Then a second player's rating and hero change round by round, and the reported place
 * has to lead to his own row each time.
 */
#include <fmt/format.h>

#include "server/Player.h"

namespace server {
namespace {

using base::JsonValue;

// The destructor of Player also checks the plans of all queries.
TEST(RankingsTest, ShowThePlayerAmongTheBest) {
    const Tables rules = ReadRules();
    GameServer game(":memory:", rules);
    Player client(game);
    client.LogIn("one");
    // These gifts give the player a rating and more power, but no stars and no survival distance,
    // hence the two values of hasPlace.
    game.Order("give 1001 rating 5000");
    game.Order("give 1001 hero Archer 20");
    const struct {
        const char *command, *key;
        bool hasPlace;
    } cases[] = {{"DuelsRating", "rating", true},
                 {"PowerRating", "power", true},
                 {"StarsRating", "stars", false},
                 {"SurvivalRating", "distance", false}};
    for (const auto& [command, key, hasPlace] : cases) {
        SCOPED_TRACE(command);
        const JsonValue reply =
            client.Ask(fmt::format(R"({{"cmd":"{}","skip":0,"limit":100,"local":false}})", command));
        // The largest number lets the first row pass. Places have to be 1, 2, 3 and so on without
        // gaps, even where two rows have equal values.
        int64_t last = INT64_MAX, place = 0;
        GetArray(reply, "list", [&](JsonValue row) {
            EXPECT_EQ(row["place"].AsInt(), ++place);
            EXPECT_LE(row[key].AsLong(), last);
            last = row[key].AsLong();
        });
        EXPECT_GT(place, 5);
        // A player who has won nothing has no place.
        ASSERT_EQ(reply.Find("me").has_value(), hasPlace);
        if (!hasPlace) continue;
        const int32_t own = reply["me"]["place"].AsInt();
        // Places begin at 1 and the list at 0. The place must be within the 100 rows requested.
        EXPECT_EQ(reply["list"][own - 1]["profile"]["id"].AsString(), "1001");
    }
    // However the ranking changes, a player's place has to match the list.
    Player other(game);
    other.LogIn("two");
    for (int i = 0; i < 10; i++) {
        game.Order("give 1002 rating 150");
        game.Order(fmt::format("give 1002 hero Archer {}", i + 1));
        for (const char* command : {"DuelsRating", "PowerRating"}) {
            const auto ask = [&](int32_t skip) {
                return other.Ask(fmt::format(R"({{"cmd":"{}","skip":{},"limit":1}})", command, skip));
            };
            const int32_t place = ask(0)["me"]["place"].AsInt();
            // Skipping all rows before the player makes him the first one: for place 7, six rows
            // are skipped.
            EXPECT_EQ(ask(place - 1)["list"][0]["profile"]["id"].AsString(), "1002") << command << place;
        }
    }
    EXPECT_EQ(client.Ask(R"({"cmd":"DuelsRating","skip":1,"limit":2,"local":true})")["list"].Count(), 2);
}

}  // namespace
}  // namespace server
