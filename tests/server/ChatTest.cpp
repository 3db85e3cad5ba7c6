/*
 * Lets several players chat on one game server in the same process and checks channels,
 * conversations, limits, bans, clan announcements and the size of an account. Small helpers build
 * the JSON requests, while Texts and Heard condense replies and pushed events into short strings
 * that tests compare as a whole. Players get their ids in the order of their first log-in, from
 * 1001 on, and message ids run through all channels together, so the numbers in the tests depend
 * on the order of the calls. Time stands still unless a test changes "now".
 */
#include <fmt/format.h>

#include "server/Player.h"

namespace server {
namespace {

using base::JsonValue;

struct ChatTest : testing::Test {
    ChatTest() {
        // The server reads "now" through this function, so a test moves the time by assigning to
        // it.
        game.clock = [this] { return now; };
        one.LogIn("one");
        two.LogIn("two");
    }

    // The text goes into the JSON string as it is. Callers write a line break as \\n in C++, so
    // that the server's parser sees the escape.
    static std::string Say(const std::string& channel, const std::string& text) {
        return fmt::format(R"({{"cmd":"Channel","id":"{}","action":"Send","message":"{}"}})", channel, text);
    }
    // With 0, the page starts at the newest message, otherwise at the newest one with an id below
    // "before".
    static std::string Page(const std::string& channel, int64_t before = 0) {
        return fmt::format(R"({{"cmd":"Channel","id":"{}","action":"LoadMore","messageId":{}}})", channel,
                           before);
    }
    static std::string Remove(const std::string& channel, int64_t message) {
        return fmt::format(R"({{"cmd":"Channel","id":"{}","action":"Remove","messageId":{}}})", channel,
                           message);
    }
    static std::string Read(const std::string& channel, int64_t message) {
        return fmt::format(R"({{"cmd":"ChannelMarkAsRead","id":"{}","lastRead":{}}})", channel, message);
    }
    // The texts of a page, the newest first.
    static std::string Texts(Player& player, const std::string& channel, int64_t before = 0) {
        // A message without a text becomes "?", as happens after a ban. One that its author
        // removed is missing altogether.
        std::string texts;
        GetArray(player.Ask(Page(channel, before))["list"], [&](JsonValue message) {
            std::string text = "?";
            GetString(message, "text", text);
            texts += text + " ";
        });
        return texts;
    }
    // The events since the last call, with their most important members.
    static std::string Heard(Player& player) {
        std::string heard;
        // Taking the events out empties the list, so a call whose result is ignored serves to
        // forget what came before.
        for (const std::string& push : std::exchange(player.pushes, {})) {
            const base::JsonDocument document(push);
            // An event is an object whose first member has the event's name and holds its content.
            const auto [name, value] = document.Root().MemberAt(0);
            const auto profile = value.Find("profile");
            // Only account updates with a profile are spelled out, for example as "unread 1 count
            // 1 got 1 read 1 ". Other events leave just their name.
            if (name != "UpdateAccount" || !profile) {
                heard += fmt::format("{} ", name);
                continue;
            }
            GetIntValue(*profile, "unreadPrivateChannels",
                        [&](int32_t count) { heard += fmt::format("unread {} ", count); });
            GetArray(*profile, "privateChannels", [&](JsonValue channel) {
                heard += fmt::format("count {} got {} read {} ", channel["unreadCount"].AsInt(),
                                     channel["opponent"]["lastDelivered"].AsString(),
                                     channel["opponent"]["lastRead"].AsString());
            });
        }
        return heard;
    }
    // Returns the id of the conversation, which is the same whichever of the two players opens it.
    std::string Open(Player& player, const std::string& other) {
        return std::string(
            player.Ask(R"({"cmd":"ChannelOpen","uid":")" + other + "\"}")["channel"]["id"].AsString());
    }
    // The returned value points into the document, so the caller provides the pointer that keeps
    // it alive.
    static JsonValue LogInAgain(Player& player, const char* name,
                                std::unique_ptr<base::JsonDocument>& document) {
        player.LogIn(name);
        document = std::make_unique<base::JsonDocument>(player.reply);
        return document->Root();
    }

    int64_t now = 20'000 * Call::millisecondsADay;
    GameServer game{":memory:", ReadRules()};
    Player one{game}, two{game};
};

TEST_F(ChatTest, AllReadTheMainChannel) {
    EXPECT_EQ(one.CodeOf(Say("m", "a")), 0);
    EXPECT_EQ(two.CodeOf(Say("m", "b")), 0);
    // Authors receive their own messages as events too, so both players get two identical ones.
    EXPECT_EQ(one.pushes.size(), 2);
    EXPECT_EQ(one.pushes, two.pushes);
    EXPECT_NE(one.pushes[0].find(R"("channel":"m","id":"1","type":"Msg","profileId":"1001")"),
              std::string::npos);
    EXPECT_EQ(Texts(one, "m"), "b a ");
    for (int i = 0; i < 60; i++) {
        // One message a second stays below the limit of ten in ten seconds.
        now += 1000;
        one.Ask(Say("m", std::to_string(i)));
    }
    const JsonValue page = two.Ask(Page("m"));
    // There are 62 messages by now, and a page holds 30 of them.
    EXPECT_EQ(page["list"].Count(), 30);
    EXPECT_TRUE(page["hasMore"].AsBool());
    EXPECT_EQ(page["list"][0]["profile"]["name"].AsString(), "Player1001");
    // "a" and "b" have the ids 1 and 2, so "0" has 3. These are all below 4, and hasMore is false.
    EXPECT_EQ(Texts(two, "m", 4), "0 b a ");
    EXPECT_FALSE(two.Ask(Page("m", 4))["hasMore"].AsBool());
}

TEST_F(ChatTest, TakesOnlyWhatCanBeShown) {
    const std::string longest(500, 'x');
    // The limit is 500 characters. Text that shows nothing is refused, and so are a tab and a line
    // separator inside a text. One line break more than in the accepted text is too many. The last
    // text has an invisible joiner, which is fine between two emoji. Ten texts also fit into the
    // ten messages that are allowed at one moment.
    const std::pair<std::string, int32_t> texts[] = {{"x", 0},
                                                     {longest, 0},
                                                     {longest + "x", 3},
                                                     {"", 3},
                                                     {" \\n\\u200b ", 3},
                                                     {"a\\tb", 3},
                                                     {"a\\u2028b", 3},
                                                     {"\\n\\n\\n\\n\\n\\n\\n\\n\\n\\na", 0},
                                                     {"\\n\\n\\n\\n\\n\\n\\n\\n\\n\\n\\na", 3},
                                                     {"\U0001F469\u200D\U0001F680", 0}};
    for (const auto& [text, code] : texts) EXPECT_EQ(one.CodeOf(Say("m", text)), code) << text;
}

TEST_F(ChatTest, TakesTenMessagesInTenSeconds) {
    const std::string channel = Open(one, "1002");
    // These take the ids 1 to 20, so the first message of the conversation is 21, which is removed
    // below.
    game.Order("chatter m 20");
    // Alternates between two channels, because the limit counts a player's messages in all of them
    // together.
    for (int i = 0; i < 10; i++) EXPECT_EQ(one.CodeOf(Say(i % 2 == 0 ? channel : "m", "x")), 0) << i;
    EXPECT_EQ(one.CodeOf(Say("m", "x")), 3);
    // Deleted messages count as well.
    one.Ask(Remove(channel, 21));
    EXPECT_EQ(one.CodeOf(Say(channel, "x")), 3);
    // The limit holds for a single player, not for the channel.
    EXPECT_EQ(two.CodeOf(Say("m", "x")), 0);
    // Messages stop counting after exactly 10'000 ms.
    now += 10'000;
    EXPECT_EQ(one.CodeOf(Say("m", "x")), 0);
    // A clock that was wrong for a while doesn't silence anybody.
    now -= 60'000;
    for (int i = 0; i < 10; i++) EXPECT_EQ(one.CodeOf(Say("m", "x")), 0) << i;
}

TEST_F(ChatTest, AConversationHasTicksAndCounts) {
    const std::string channel = Open(one, "1002");
    EXPECT_EQ(Open(two, "1001"), channel);
    // Unsubscribing doesn't cut off the player: the message and the new counts still arrive below.
    two.Ask(R"({"cmd":"ChannelUnsubscribe","id":")" + channel + "\"}");
    Heard(one), Heard(two);

    EXPECT_EQ(
        one.Ask(Say(channel, "hi"))["profile"]["privateChannels"][0]["opponent"]["lastDelivered"].AsString(),
        "1");
    // For the receiver, the opponent is the author, who has got and read message 1 by writing it.
    EXPECT_EQ(Heard(two), "NewMessage unread 1 count 1 got 1 read 1 ");
    EXPECT_EQ(Heard(one), "NewMessage ");
    // 99 is beyond the last message. The author hears "read 1", so the server limits the number to
    // what exists.
    EXPECT_EQ(two.Ask(Read(channel, 99))["profile"]["unreadPrivateChannels"].AsInt(), 0);
    EXPECT_EQ(Heard(one), "unread 0 count 0 got 1 read 1 ");
    two.Ask(Read(channel, 0));
    EXPECT_EQ(Heard(one), "") << "lastRead never decreases";

    // An absent player receives the message at the next log-in, and only then the sender is told.
    game.Leave(two);
    const JsonValue sent = one.Ask(Say(channel, "there?"))["profile"]["privateChannels"][0];
    // Message 2 is sent, but the last delivered one is still 1 while the other player is away.
    EXPECT_EQ(sent["opponent"]["lastDelivered"].AsString(), "1");
    Heard(one);
    std::unique_ptr<base::JsonDocument> document;
    const JsonValue profile = LogInAgain(two, "two", document)["profile"];
    EXPECT_EQ(profile["unreadPrivateChannels"].AsInt(), 1);
    // The log-in brings only the newest message of the conversation. "hi" is left for a request of
    // its own, hence hasMore.
    EXPECT_EQ(profile["privateChannels"][0]["messages"].Count(), 1);
    EXPECT_TRUE(profile["privateChannels"][0]["hasMore"].AsBool());
    EXPECT_EQ(Heard(one), "unread 0 count 0 got 2 read 1 ");

    // Players only clear their own copy of a conversation. Authors can delete a message for both players.
    two.Ask(R"({"cmd":"ChannelClear","id":")" + channel + "\"}");
    EXPECT_EQ(Texts(two, channel), "");
    EXPECT_EQ(Texts(one, channel), "there? hi ");
    EXPECT_EQ(two.CodeOf(Remove(channel, 1)), 3);
    EXPECT_EQ(one.CodeOf(Remove(channel, 1)), 0);
    EXPECT_EQ(Texts(one, channel), "there? ");
}

TEST_F(ChatTest, KeepsItsRules) {
    Player three(game);
    three.LogIn("three");
    const std::string channel = Open(one, "1002");
    one.Ask(Say(channel, "hi"));
    // Players can use neither another clan's channel nor somebody else's conversation.
    for (const std::string& other : {std::string("c_7"), channel, std::string("p_1"), std::string("M")}) {
        EXPECT_EQ(three.CodeOf(Say(other, "x")), 3) << other;
        EXPECT_EQ(three.CodeOf(Page(other)), 3) << other;
        EXPECT_EQ(three.CodeOf(Read(other, 1)), 3) << other;
    }
    // The ban list works against the author: player 1001 can't write in this conversation until
    // the entry is removed.
    EXPECT_EQ(two.Ask(R"({"cmd":"BanlistAdd","profile":"1001"})")["profile"]["banlist"][0].AsString(),
              "1001");
    EXPECT_EQ(one.CodeOf(Say(channel, "x")), 3);
    two.Ask(R"({"cmd":"BanlistRemove","profile":"1001"})");
    EXPECT_EQ(one.CodeOf(Say(channel, "x")), 0);

    one.Ask(Say("m", "spam"));
    // "hi" is message 1 and the accepted "x" is 2, since refused messages take no id. So "spam"
    // has the id 3.
    const std::string report = R"({"cmd":"BanUserChat","type":1,"idProfile":"1001","idMessage":"3"})";
    EXPECT_EQ(two.CodeOf(Remove("m", 3)), 3);
    EXPECT_EQ(two.CodeOf(report), 3) << "only moderators can ban";
    // Role 2 may ban, but not a player with role 1. Only after that role is taken away does the
    // same report succeed.
    game.Order("role 1002 2");
    game.Order("role 1001 1");
    EXPECT_EQ(two.CodeOf(report), 3) << "staff";
    game.Order("role 1001 0");
    Heard(one);
    EXPECT_EQ(two.CodeOf(report), 0);
    // The reported message stays in the list but has lost its text.
    EXPECT_EQ(Texts(one, "m"), "? ");
    // The ban covers the main channel, not conversations, and is over after an hour and a
    // millisecond.
    EXPECT_EQ(one.CodeOf(Say("m", "x")), 3);
    EXPECT_EQ(one.CodeOf(Say(channel, "x")), 0);
    now += 3'600'001;
    EXPECT_EQ(one.CodeOf(Say("m", "x")), 0);
}

TEST_F(ChatTest, WhatIsAnnouncedStandsInTheClan) {
    // Commands that make announcements, like those for clans.
    Family clans{.name = "clansOfTheTest",
                 .commands = {{"Join",
                               [](Call& call) {
                                   // The clan has to be set before the announcement, which then
                                   // stands in the channel of clan 7, "c_7".
                                   call.db.Run("UPDATE player SET clan = 7 WHERE id = ?1", call.player);
                                   call.Announce({.type = "CJoin"});
                               }},
                              {"Grow", [](Call& call) { call.Announce({.type = "CLevelUp"}); }},
                              {"Invite", [](Call& call) {
                                   // With a receiver, the announcement goes to this one player
                                   // instead of the clan.
                                   call.Announce({.type = "CInvite",
                                                  .members = R"({"text":"come","clan":{"id":"7"}})",
                                                  .receiver = call.Number("to")});
                               }}}};
    std::vector<const Family*> all(Families().begin(), Families().end());
    all.push_back(&clans);
    // The fixture's server doesn't know the additional commands, so this one is built with them.
    // The ids start at 1001 here as well, and the third player is 1003.
    GameServer world(":memory:", ReadRules(), all);
    Player a(world), b(world), c(world);
    a.LogIn("a");
    b.LogIn("b");
    c.LogIn("c");
    EXPECT_EQ(a.Ask(R"({"cmd":"Join"})")["profile"]["channels"][1].AsString(), "c_7");
    b.Ask(R"({"cmd":"Join"})");
    const JsonValue news = b.Ask(Page("c_7"));
    EXPECT_EQ(news["lastRead"].AsString(), news["list"][0]["id"].AsString())
        << "players have read the message about their own arrival";
    a.pushes.clear();
    b.pushes.clear();
    // Authors have read their own message, so their count stays at 0 while it rises to 1 for the
    // other member.
    EXPECT_EQ(a.Ask(Say("c_7", "hello"))["profile"]["clan"]["unreadCount"].AsInt(), 0);
    ASSERT_EQ(b.pushes.size(), 2);
    EXPECT_NE(b.pushes[1].find(R"("clan":{"unreadCount":1})"), std::string::npos) << b.pushes[1];
    // An announcement that players cause themselves neither adds to their count nor marks earlier
    // messages as read.
    b.Ask(R"({"cmd":"Grow"})");
    EXPECT_NE(b.pushes.back().find(R"("clan":{"unreadCount":1})"), std::string::npos)
        << "the message is still unread";
    // The arrivals are messages 1 and 2, "hello" is 3. Loading a page doesn't mark it as read;
    // that takes the next request.
    EXPECT_EQ(b.Ask(Page("c_7"))["lastRead"].AsString(), "2");
    EXPECT_EQ(b.Ask(Read("c_7", 3))["profile"]["clan"]["unreadCount"].AsInt(), 0);
    EXPECT_EQ(c.pushes.size(), 0);
    a.Ask(R"({"cmd":"Invite","to":1003})");
    ASSERT_EQ(c.pushes.size(), 2);
    EXPECT_NE(c.pushes[0].find(R"("type":"CInvite","profileId":"1001")"), std::string::npos) << c.pushes[0];
    EXPECT_NE(c.pushes[1].find(R"("unreadPrivateChannels":1)"), std::string::npos) << c.pushes[1];
}

// With more than 2 MiB in a packet, a client could never log in again.
TEST(ChatAccountTest, NeverOutgrowsTheLink) {
    constexpr int64_t partners = 500;
    // Fills the table with the players 1001 to 1500, who exist only as rows and don't log in
    // during the test.
    const Family crowd{.name = "crowdOfTheTest", .start = [](Call& call) {
                           for (int64_t id = 1001; id <= 1000 + partners; id++)
                               call.db.Run(
                                   "INSERT INTO player (id, name, gold, gems, stars, tooltips, seen) "
                                   "VALUES (?1, 'WWWWWWWWWWWWWWW', 0, 0, 0, 0, 0)",
                                   id);
                       }};
    std::vector<const Family*> all(Families().begin(), Families().end());
    all.push_back(&crowd);
    GameServer game(":memory:", ReadRules(), all);
    int64_t now = 20'000 * Call::millisecondsADay;
    game.clock = [&now] { return now; };
    Player one(game);
    one.LogIn("one");
    std::string longest;
    // An emoji like this takes four bytes in UTF-8, so the longest message has 2000 bytes. With
    // 500 conversations, the texts alone would come to 1'000'000 bytes.
    for (int i = 0; i < 500; i++) longest += "\U0001F600";
    for (int64_t id = 1001; id <= 1000 + partners; id++) {
        now += 1000;
        const JsonValue opened = one.Ask(fmt::format(R"({{"cmd":"ChannelOpen","uid":"{}"}})", id));
        ASSERT_EQ(one.CodeOf(ChatTest::Say(std::string(opened["channel"]["id"].AsString()), longest)), 0);
        // The first 101 partners are put on the ban list. It holds 100, so the one with the id
        // 1101 is refused.
        if (id > 1101) continue;
        EXPECT_EQ(one.CodeOf(fmt::format(R"({{"cmd":"BanlistAdd","profile":"{}"}})", id)),
                  id <= 1100 ? 0 : 3);
    }
    one.LogIn("one");
    const base::JsonDocument document(one.reply);
    const JsonValue profile = document.Root()["profile"];
    // The account lists just 20 conversations at log-in. Their last texts have about 20 * 2000 =
    // 40'000 bytes, which leaves room below the 100'000 checked further down.
    EXPECT_EQ(profile["privateChannels"].Count(), 20);
    EXPECT_EQ(profile["banlist"].Count(), 100);
    size_t size = 0;
    // Measures the parts that grow with the chat by writing each as JSON again.
    for (const JsonValue& part :
         {profile["privateChannels"], profile["banlist"], document.Root()["otherProfiles"]}) {
        base::JsonWriter writer;
        CopyValue(writer, part);
        size += writer.ToString().size();
    }
    fmt::print("The chat's share of an account: {} KB\n", size / 1000);
    EXPECT_LT(size, 100'000);

    // The other conversations come page by page, each of them once.
    int64_t found = 20;
    for (bool hasMore = profile["hasMorePrivateChannels"].AsBool(); hasMore;) {
        // The request names no position. The server itself remembers how far this client has got,
        // so repeating it brings the next page.
        const JsonValue more = one.Ask(R"({"cmd":"LoadMorePrivateChannels"})")["profile"];
        found += more["privateChannels"].Count();
        hasMore = more["hasMorePrivateChannels"].AsBool();
    }
    EXPECT_EQ(found, partners);
}

TEST_F(ChatTest, WhoGoesTakesHisConversationsAlong) {
    const std::string channel = Open(one, "1002");
    one.Ask(Say(channel, "hi"));
    one.Ask(R"({"cmd":"DeleteAccount"})");
    // The log-in 15 days later creates a new player under the old name. 1001 and 1002 are taken,
    // so the id is 1003.
    now += 15 * Call::millisecondsADay;
    one.LogIn("one");
    EXPECT_EQ(one.player, 1003);
    EXPECT_EQ(two.CodeOf(Page(channel)), 3);
    std::unique_ptr<base::JsonDocument> document;
    // "hi" was unread, but it has gone with the conversation and no longer counts.
    EXPECT_EQ(LogInAgain(two, "two", document)["profile"]["unreadPrivateChannels"].AsInt(), 0);
}

TEST_F(ChatTest, TheServersPlayersChat) {
    game.Order("chatter m 600");
    EXPECT_EQ(one.pushes.size(), 600);
    std::set<std::string> types;
    std::set<int64_t> days;
    // Goes back through the whole channel. Pages have the newest message first, so after a page
    // "before" holds its oldest id, and the next page continues below it.
    for (int64_t before = 0;;) {
        const JsonValue page = two.Ask(Page("m", before));
        GetArray(page["list"], [&](JsonValue message) {
            types.emplace(message["type"].AsString());
            days.insert(message["ct"].AsLong() / Call::millisecondsADay);
            before = std::stoll(std::string(message["id"].AsString()));
        });
        if (!page["hasMore"].AsBool()) break;
    }
    EXPECT_EQ(types.size(), 15);
    // The clock stands still here, so the different days come from the times that the order gives
    // its messages.
    EXPECT_GE(days.size(), 30);
}

}  // namespace
}  // namespace server
