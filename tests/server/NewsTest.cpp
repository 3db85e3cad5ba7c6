/*
 * Puts news into the server with the owner's orders and reads them back from the Auth reply, so
 * the whole way from order to log-in is tested. The fixture reduces that reply to one line of
 * titles, newest first, which shows language, order and unread marks together. The first log-in
 * under a name creates the account, and that moment decides which news count as new.
 */
#include "server/Player.h"

namespace server {
namespace {

struct NewsTest : testing::Test {
    // Returns the titles that a player receives at log-in, with a mark at the unread ones.
    std::string TitlesAtLogIn(const std::string& name, const std::string& locale) {
        Player client(game);
        const base::JsonValue account = client.Ask(R"({"cmd":"Auth","version":"9","pass":"secret","name":")" +
                                                   name + R"(","locale":")" + locale + R"("})");
        std::string titles;
        GetArray(account["profile"]["newsChannel"], "list", [&](base::JsonValue item) {
            titles += std::string(item["title"].AsString()) + (item["read"].AsBool() ? " " : "! ");
        });
        return titles;
    }

    GameServer game{":memory:", ReadRules()};
};

TEST_F(NewsTest, ComeInThePlayersLanguage) {
    TitlesAtLogIn("one", "en");
    game.Order(R"(news "Hello" "Text" ru "Привет" "Текст" DE "Hallo" "Text")");
    game.Order(R"(news "Towers" "Text")");
    // Logging in doesn't mark news as read, so the marks are still there in the log-ins below.
    EXPECT_EQ(TitlesAtLogIn("one", "en"), "Towers! Hello! ");
    EXPECT_EQ(TitlesAtLogIn("one", "RU"), "Towers! Привет! ");
    EXPECT_EQ(TitlesAtLogIn("one", "de"), "Towers! Hallo! ");
    EXPECT_EQ(TitlesAtLogIn("one", "fr"), "Towers! Hello! ");
    // A title without its text refuses the whole order. The next log-in shows that nothing of it
    // was stored.
    EXPECT_THROW(game.Order(R"(news "Half" "Text" ru "Половина")"), std::runtime_error);
    EXPECT_EQ(TitlesAtLogIn("one", "ru"), "Towers! Привет! ");
}

TEST_F(NewsTest, AreOnlyNewForPlayersWhoWereThere) {
    game.Order(R"(news "Before" "Text")");
    TitlesAtLogIn("late", "en");
    game.Order(R"(news "After" "Text")");
    EXPECT_EQ(TitlesAtLogIn("late", "en"), "After! Before ");
}

}  // namespace
}  // namespace server
