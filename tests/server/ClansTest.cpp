/*
 * Plays whole clan stories against a real GameServer: guests send JSON commands, and the
 * expectations read the replies, the pushes and a fresh profile. The server asks the fixture for
 * the time, so a test lets days pass by changing "now"; a tick or a login then makes the server
 * act on it. Orders to the game, like "clan 7 boss", stand for administrator's work and move a
 * clan to its next phase without waiting. The fixture remembers the id of the clan founded last,
 * which is the one that later guests join. Where a number is returned, 0 means success and other
 * numbers tell why a command was refused.
 */
#include <fmt/format.h>

#include <array>
#include <deque>

#include "server/Player.h"

namespace server {
namespace {

using base::JsonValue;

// Server times are in milliseconds, so a test adds multiples of this to the clock to pass
// midnights.
constexpr int64_t aDay = Call::millisecondsADay;

// The number of the day on which the tests begin, counted like the server's days from time 0.
// Multiplied by aDay it gives the midnight at which that day starts.
constexpr int64_t today = 20'000;

// A player who remembers the name, so that the same account can log in as often as a test needs a
// fresh profile.
struct Guest : Player {
    Guest(GameServer& game, const std::string& name) : Player(game), name(name) {}
    // The qualified call is needed, because this method hides the one of the base class that takes
    // a name.
    void LogIn() { Player::LogIn(name); }

    const std::string name;
};

// Declaration order matters here: the clock and the file name must exist before the server starts,
// and the players, declared after the server, are destroyed before it.
struct ClansTest : testing::Test {
    // Logs in a new player with a level that is high enough for clans. The first one gets the id 1001.
    Guest& Come() {
        // The size is read before the new player is added, so the names are player0, player1 and
        // so on. Restart relies on the first one being player0.
        Guest& player = players.emplace_back(*game, fmt::format("player{}", players.size()));
        player.LogIn();
        Order(fmt::format("give {} level 5", player.player));
        return player;
    }
    // Replaces the id in "clan". A test with two clans must therefore finish its orders for the
    // first one, or keep its id, before it calls this again.
    Guest& Found(const std::string& name = "Night Watch") {
        Guest& founder = Come();
        EXPECT_EQ(founder.CodeOf(fmt::format(
                      R"({{"cmd":"ClanCreate","name":"{}","region":"RU","emblem":"icon_tower","title":""}})",
                      name)),
                  0)
            << founder.reply;
        // The id comes from a new login and not from the reply to the command, so this also checks
        // that the clan has reached the profile.
        clan = Clan(founder)["id"].AsString();
        return founder;
    }
    // Joins the clan whose id is in "clan" at this moment. Tests change that id to choose another
    // clan, and look at the returned code to see why a player was refused.
    int32_t Join(Guest& player) {
        return player.Ask(fmt::format(R"({{"cmd":"ClanJoin","id":"{}"}})", clan))["result"].AsInt();
    }
    Guest& ComeAndJoin() {
        Guest& player = Come();
        EXPECT_EQ(Join(player), 0) << player.reply;
        return player;
    }
    std::string Order(const std::string& line) { return game->Order(line); }
    // Logs the player in, and returns the profile.
    JsonValue Profile(Guest& player) {
        // Logging in is more than reading: it marks the player as present again and lets the
        // server catch up with the clock. After game->Leave, a call of Profile, Clan, Boss or
        // Members brings the player back.
        player.LogIn();
        // The parsed reply is kept for the whole test, so values taken from it can still be
        // compared after later logins.
        documents.emplace_back(player.reply);
        return documents.back().Root()["profile"];
    }
    JsonValue Clan(Guest& player) { return Profile(player)["clan"]; }
    JsonValue Boss(Guest& player) { return Profile(player)["clanBossEvent"]; }
    // The members and their ranks, like "1001 LEADER, 1002 NOOB".
    std::string Members(Guest& player) {
        std::string members;
        // The order of the server's list is kept, so comparing the text also checks that the
        // leader comes first and how the others are sorted.
        GetArray(Clan(player)["members"], [&](JsonValue member) {
            members += fmt::format("{}{} {}", members.empty() ? "" : ", ", member["id"].AsString(),
                                   member["rank"].AsString());
        });
        return members;
    }
    // Returns the last event of this name that the player received. Without one the test fails.
    static JsonValue Told(Guest& player, const char* event, std::deque<base::JsonDocument>& documents) {
        // Searches from the newest push to the oldest. Pushes from earlier steps also match, so a
        // test that needs a new event clears the list first.
        for (auto push = player.pushes.rbegin(); push != player.pushes.rend(); ++push) {
            documents.emplace_back(*push);
            // A push is an object with the event's name as its key, so what is returned is the
            // content below that key.
            if (const auto told = documents.back().Root().Find(event)) return *told;
        }
        // This doesn't stop the test. The empty value that follows lets the remaining expectations
        // run and fail by themselves.
        ADD_FAILURE() << "The event didn't arrive: " << event;
        return {};
    }
    JsonValue Told(Guest& player, const char* event) { return Told(player, event, documents); }
    // Reports this damage as an administrator, without a battle.
    int32_t Hurt(Guest& player, int32_t damage) {
        // The administrator's role comes first, because the fight is completed with the debug flag
        // and a damage that no battle has produced.
        Order(fmt::format("role {} 1", player.player));
        // The same order as in a real fight: ask for the game, begin it to get its id, then
        // complete it with that id. If this first step is refused, as it is while a prize is
        // unclaimed, no usable id follows and the returned code isn't 0.
        player.Ask(R"({"cmd":"GetGameInfo","gameType":"clanBoss"})");
        const std::string id(
            player.Ask(R"({"cmd":"ClanBossBegin","heroes":[{"id":"Knight","x":0,"y":0}]})")["gameID"]
                .AsString());
        return Complete(player, id, damage);
    }
    // Separate from Hurt, so that a test can let something happen between the beginning and the
    // end of a fight, or end the same fight twice.
    static int32_t Complete(Guest& player, const std::string& id, int32_t damage) {
        return player.CodeOf(fmt::format(
            R"({{"cmd":"ClanBossComplete","gameID":"{}","debug":true,"damage":{},"stars":0}})", id, damage));
    }

    // One second after midnight. Adding up to 23 hours stays within the same day, and adding aDay
    // crosses exactly one midnight.
    int64_t now = today * aDay + 1000;
    // With this name SQLite keeps the database in memory, where it ends with the server. Tests
    // that restart the server call StoreInFile first.
    std::string file = ":memory:";
    // Start reads the file name and lets the server read the clock, so this member has to stay
    // below both.
    std::unique_ptr<GameServer> game = Start();
    // A deque doesn't move its elements when it grows at the end. The references that Come, Found
    // and ComeAndJoin return stay valid while more players arrive, which a vector wouldn't
    // guarantee.
    std::deque<Guest> players;
    std::string clan;
    // A deque for the same reason: JSON values from earlier documents are still in use when new
    // ones are added.
    std::deque<base::JsonDocument> documents;

    // The players refer to the server, so they go first. All references to guests that a test
    // still holds are invalid after this.
    void Stop() {
        players.clear();
        game.reset();
    }
    // Starts again with an empty database, in a file that survives a restart.
    void StoreInFile() {
        // The old server must be gone before its file is deleted and a new one opens it.
        Stop();
        file = testing::TempDir() + "zelvan-clans.db";
        // A file left by an interrupted run would bring its old players and clans into this one.
        // If there is none, the call fails without harm.
        std::remove(file.c_str());
        game = Start();
    }
    // Starts the server again after this time, and returns the first player.
    Guest& Restart(int64_t time) {
        Stop();
        // The clock moves while no server is running, so the new one finds the whole time as a
        // gap.
        now += time;
        game = Start();
        // The player isn't logged in yet. Usually the call is wrapped in Boss, which does that,
        // and the name leads to the account that the first guest had before.
        return players.emplace_back(*game, "player0");
    }
    // The file is removed after the server has closed it.
    void TearDown() override {
        Stop();
        if (file != ":memory:") std::remove(file.c_str());
    }

    std::unique_ptr<GameServer> Start() {
        // The server gets a function and not a number, so a change of "now" is visible to it at
        // once. The function refers to the fixture, which outlives the server.
        return std::make_unique<GameServer>(file, ReadRules(), Families(), [this] { return now; });
    }
};

TEST_F(ClansTest, AreFoundedByOneAndJoinedByOthers) {
    Guest& founder = Found();
    // This is what is left after the founder has paid for the clan.
    EXPECT_EQ(Profile(founder)["gold"].AsLong(), 500);
    EXPECT_EQ(Members(founder), "1001 LEADER");
    Guest& other = Come();
    const JsonValue open = other.Ask(R"({"cmd":"ClanGetOpen"})")["list"];
    // Six clans belong to the server, as a test further down shows, and the seventh is the one
    // just founded.
    ASSERT_EQ(open.Count(), 7);
    EXPECT_EQ(open[0]["name"].AsString(), "Night Watch");
    EXPECT_EQ(open[0]["members"].AsInt(), 1);
    EXPECT_EQ(Join(other), 0);
    // The push lists the newcomer first and not the leader, so it carries news and not the whole
    // list of members.
    EXPECT_EQ(Told(founder, "ClanNewMember")["members"][0]["id"].AsString(), "1002");
    EXPECT_EQ(Told(founder, "ClanNewMember")["clan"]["dailyTask"]["required"].AsInt(), 4)
        << "two stars for each of two members";
    EXPECT_EQ(Join(other), 0) << "joining the own clan again is no error";
    EXPECT_EQ(Members(founder), "1001 LEADER, 1002 NOOB");
    EXPECT_EQ(Members(other), "1001 LEADER, 1002 NOOB");

    const JsonValue info = other.Ask(R"({"cmd":"GetFullProfile","id":"1001"})")["info"];
    EXPECT_EQ(info["clan"]["name"].AsString(), "Night Watch");
    EXPECT_EQ(info["clanRank"].AsString(), "LEADER");
    // The third guest belongs to no clan and sees the public part. The task, the notice and the
    // invitations are for members.
    const JsonValue seen = Come().Ask(fmt::format(R"({{"cmd":"ClanGetInfo","id":"{}"}})", clan))["clan"];
    EXPECT_EQ(seen["members"].Count(), 2);
    for (const char* own : {"dailyTask", "notice", "invites"}) EXPECT_FALSE(seen.Find(own)) << own;
}

TEST_F(ClansTest, TellWhyNobodyCanJoin) {
    Guest& founder = Found();
    Guest& other = Come();
    // The order sets the level and so can also lower it: Come had given level 5, which is enough
    // for clans.
    Order("give 1002 level 4");
    // Each reason has its own code: 4 for a level too low for clans, 2 for one below the clan's
    // own limit, and 1 if there is no place or no such clan.
    EXPECT_EQ(Join(other), 4);
    Order("give 1002 level 5");
    founder.Ask(fmt::format(R"({{"cmd":"ClanUpdateSettings","id":"{}","joinLevel":7}})", clan));
    EXPECT_EQ(Join(other), 2);
    Order("give 1002 level 6");
    // This clan has ten places. The founder and nine invitations, for 110 to 118, fill them all.
    for (int i = 0; i < 9; i++)
        founder.Ask(fmt::format(R"({{"cmd":"ClanInvite","profileID":"{}","message":"Come"}})", 110 + i));
    EXPECT_EQ(Join(other), 1) << "the places are reserved for invited players";
    // One invitation is exchanged for another, so the clan stays full: 1 member + 9 invitations =
    // 10. The next attempt to invite 110 is refused.
    founder.Ask(R"({"cmd":"ClanInviteRemove","profileID":"110"})");
    founder.Ask(R"({"cmd":"ClanInvite","profileID":"1002","message":"Come"})");
    EXPECT_EQ(founder.CodeOf(R"({"cmd":"ClanInvite","profileID":"110","message":"Come"})"), 3);
    EXPECT_EQ(Clan(founder)["invites"].Count(), 9);
    EXPECT_EQ(Join(other), 0);
    // Joining uses up the player's own invitation: 9 become 8, and with two members the ten places
    // are still taken.
    EXPECT_EQ(Clan(founder)["invites"].Count(), 8);
    // No clan has this id. The attempt must fail before the player is taken out of the present
    // clan.
    clan = "999";
    EXPECT_EQ(Join(other), 1);
    EXPECT_EQ(Members(other), "1001 LEADER, 1002 NOOB") << "a refused player stays in the old clan";
}

TEST_F(ClansTest, RefuseWhatARankMayNot) {
    Guest& leader = Found();
    Guest& officer = ComeAndJoin();
    Guest& soldier = ComeAndJoin();
    Guest& stranger = Come();
    const auto rank = [&](const char* player, const char* type) {
        return leader.CodeOf(
            fmt::format(R"({{"cmd":"ClanRank","profileID":"{}","type":"{}"}})", player, type));
    };
    // Three steps lead from NOOB over SOLDIER and VETERAN to OFFICER.
    for (int i = 0; i < 3; i++) EXPECT_EQ(rank("1002", "up"), 0);
    EXPECT_EQ(rank("1003", "up"), 0);
    // The first member in this push is the one whose rank has changed, although the leader comes
    // first in the full list.
    EXPECT_EQ(Told(soldier, "ClanRankChanged")["clan"]["members"][0]["rank"].AsString(), "SOLDIER");
    const std::string members = "1001 LEADER, 1002 OFFICER, 1003 SOLDIER";
    ASSERT_EQ(Members(leader), members);

    const std::string settings = fmt::format(R"("cmd":"ClanUpdateSettings","id":"{}")", clan);
    // The commands are stored without their outer braces, so that further fields can be added to
    // the common beginning of the settings. The loop below puts the braces around them.
    const std::pair<Player&, std::string> cases[] = {
        {soldier, R"("cmd":"ClanNotice","message":"Mine")"},
        {officer, R"("cmd":"ClanNotice","message":"Mine")"},
        {officer, R"("cmd":"ClanKick","profileID":"1001")"},
        {officer, R"("cmd":"ClanKick","profileID":"1003")"},
        {soldier, R"("cmd":"ClanInvite","profileID":"110","message":"")"},
        {officer, settings + R"(,"name":"Mine")"},
        {officer, R"("cmd":"ClanSetLeader","id":"1002")"},
        {officer, R"("cmd":"ClanRank","profileID":"1002","type":"up")"},
        {leader, R"("cmd":"ClanRank","profileID":"1001","type":"down")"},
        {leader, R"("cmd":"ClanRank","profileID":"1004","type":"up")"},
        {leader, R"("cmd":"ClanKick","profileID":"1001")"},
        {leader, R"("cmd":"ClanInvite","profileID":"1002","message":"")"},
        {leader, settings + R"(,"name":"")"},
        {leader, settings + R"(,"emblem":"<b>")"},
        {leader, R"("cmd":"ClanUpdateSettings","id":"1","name":"Mine")"},
        {leader, R"("cmd":"ClanCreate","name":"Second","emblem":"icon_tower","title":"")"},
        {leader, fmt::format(R"("cmd":"ClanNotice","message":"{}")", std::string(501, 'x'))},
        {soldier, R"("cmd":"ClanDailyComplete")"},
        {soldier, R"("cmd":"ClanGetTaskReward")"},
        {soldier, R"("cmd":"ClanBossRoll","isNeedReward":true)"},
        {soldier, R"("cmd":"ClanBossGetReward")"},
        {stranger, R"("cmd":"ClanLeave")"},
        {stranger, R"("cmd":"GetFreeClanStar")"},
        {stranger, R"("cmd":"GetAdClanBossFight")"},
        {stranger, R"("cmd":"GetGameInfo","gameType":"clanBoss")"},
        {stranger,
         R"("cmd":"ClanCreate","name":"Third","emblem":"icon_tower","title":"","region":7,"name":""))"},
    };
    // Two of the cases try to found a clan, which costs gold. The amount is compared afterwards to
    // show that a refused command takes nothing.
    const auto gold = Profile(leader)["gold"].AsLong();
    // It only matters that the command is refused. The exact code differs from case to case.
    for (const auto& [player, command] : cases) EXPECT_NE(player.CodeOf("{" + command + "}"), 0) << command;
    EXPECT_EQ(Members(leader), members);
    EXPECT_EQ(Profile(leader)["gold"].AsLong(), gold);
    EXPECT_EQ(Clan(leader)["name"].AsString(), "Night Watch");
    EXPECT_FALSE(Clan(leader).Find("notice"));
}

TEST_F(ClansTest, TakeOnlyTextsThatCanBeShown) {
    Guest& leader = Found();
    Guest& invited = Come();
    // Each command ends where its text begins, so the loop can add one text after the other: a
    // clan's title, a notice and an invitation follow the same rules.
    const std::string commands[] = {fmt::format(R"("cmd":"ClanUpdateSettings","id":"{}","title":)", clan),
                                    R"("cmd":"ClanNotice","message":)",
                                    R"("cmd":"ClanInvite","profileID":"1002","message":)"};
    for (const std::string& command : commands) {
        // The raw strings keep the backslashes, so the server's JSON parser turns them into the
        // real characters: too many line breaks, a control character, a zero character and a
        // Unicode line separator.
        for (const char* text :
             {R"("a\n\n\n\n\n\n\n\n\n\n\nb")", R"("a\u0007b")", R"("a\u0000b")", R"("a\u2028b")"})
            EXPECT_EQ(leader.CodeOf("{" + command + text + "}"), 3) << command << text;
        // An empty text is allowed. For the last command this really invites 1002, and that is the
        // one letter counted below.
        EXPECT_EQ(leader.CodeOf("{" + command + R"("")" + "}"), 0) << command;
    }
    // However often an invitation is repeated, only one a day appears in the conversation.
    const auto letters = [&] {
        // The exchange empties the list of pushes, so each call counts the letters that have
        // arrived since the previous one.
        return std::ranges::count_if(std::exchange(invited.pushes, {}), [](const std::string& push) {
            return push.find("CInvite") != std::string::npos && push.starts_with(R"({"NewMessage")");
        });
    };
    const auto inviteAnew = [&] {
        // Without the removal the player would still be invited, and the second command wouldn't
        // be a new invitation.
        leader.Ask(R"({"cmd":"ClanInviteRemove","profileID":"1002"})");
        EXPECT_EQ(leader.CodeOf(R"({"cmd":"ClanInvite","profileID":"1002","message":"Come"})"), 0);
    };
    EXPECT_EQ(letters(), 1);
    inviteAnew();
    // The invitation itself is renewed, as the next line shows. It's just not written into the
    // conversation a second time on the same day.
    EXPECT_EQ(letters(), 0);
    EXPECT_EQ(Clan(leader)["invites"].Count(), 1);
    now += aDay;
    inviteAnew();
    EXPECT_EQ(letters(), 1);

    // Invitations also count as messages, of which ten are allowed in ten seconds.
    int written = 1;
    // The clock stands still, so all attempts fall into the same ten seconds. One invitation has
    // already been written in them, so 9 of these 13 succeed and make 10.
    for (int64_t stranger = 1003; stranger < 1016; stranger++) {
        Come();
        written += leader.CodeOf(fmt::format(R"({{"cmd":"ClanInvite","profileID":"{}","message":"Come"}})",
                                             stranger)) == 0;
        // Removing the invitation keeps places free, so that the limit on messages is the reason
        // for a refusal and not a full clan.
        leader.Ask(fmt::format(R"({{"cmd":"ClanInviteRemove","profileID":"{}"}})", stranger));
    }
    EXPECT_EQ(written, 10);
    int joined = 0;
    for (int i = 0; i < 20; i++) {
        joined += invited.CodeOf(fmt::format(R"({{"cmd":"ClanJoin","id":"{}"}})", clan)) == 0;
        // Leaving makes the next attempt a real one. Joining the own clan again is no error and
        // would be counted as a success.
        invited.Ask(R"({"cmd":"ClanLeave"})");
    }
    EXPECT_EQ(joined, 10) << "joining again and again must not fill the clan's channel";
}

TEST_F(ClansTest, WriteToWhomTheyInvite) {
    Guest& leader = Found();
    Guest& online = Come();
    Guest& away = Come();
    Guest& known = Come();
    // The three guests cover the different cases: one is online, one is offline when invited, and
    // one already has a conversation with the leader.
    game->Leave(away);
    const std::string channel(known.Ask(R"({"cmd":"ChannelOpen","uid":"1001"})")["channel"]["id"].AsString());
    known.Ask(fmt::format(R"({{"cmd":"Channel","id":"{}","action":"Send","message":"Hi"}})", channel));
    for (const char* invited : {"1002", "1003", "1004"}) {
        EXPECT_EQ(leader.CodeOf(
                      fmt::format(R"({{"cmd":"ClanInvite","profileID":"{}","message":"Come"}})", invited)),
                  0);
    }
    // The player who is online learns of the letter from a push, without logging in again.
    EXPECT_EQ(Told(online, "UpdateAccount")["profile"]["unreadPrivateChannels"].AsInt(), 1);
    for (Guest* const invited : {&online, &away, &known}) {
        const JsonValue profile = Profile(*invited);
        const JsonValue talk = profile["privateChannels"][0];
        // For the third guest this also shows that the own "Hi" doesn't count as unread.
        EXPECT_EQ(profile["unreadPrivateChannels"].AsInt(), 1) << invited->player;
        EXPECT_EQ(talk["unreadCount"].AsInt(), 1) << invited->player;
        EXPECT_EQ(talk["messages"][0]["type"].AsString(), "CInvite") << invited->player;
        // The id is taken from the letter, because this is where an invited player's client finds
        // the clan to join.
        clan = talk["messages"][0]["clan"]["id"].AsString();
        EXPECT_EQ(Join(*invited), 0);
    }
    EXPECT_EQ(Members(leader), "1001 LEADER, 1002 NOOB, 1003 NOOB, 1004 NOOB");

    // An invitation from another page doesn't mark the received messages as read.
    const JsonValue profile = Profile(leader);
    // The one unread message is the "Hi" from 1004, which the leader has not opened.
    EXPECT_EQ(profile["unreadPrivateChannels"].AsInt(), 1);
    GetArray(profile["privateChannels"], [&](JsonValue talk) {
        // Messages are listed from the newest, so a conversation is read if the last read id is
        // that of the first message. This must hold for the two new conversations, but not for the
        // one with the "Hi".
        const bool hasRead = talk["lastRead"].AsString() == talk["messages"][0]["id"].AsString();
        EXPECT_EQ(hasRead, talk["id"].AsString() != channel);
    });
}

TEST_F(ClansTest, KeepNoPlaceForWhoIsDeleted) {
    Guest& leader = Found();
    Guest& member = ComeAndJoin();
    Guest& invited = Come();
    const auto invite = [&](int64_t player) {
        return leader.CodeOf(
            fmt::format(R"({{"cmd":"ClanInvite","profileID":"{}","message":"Come"}})", player));
    };
    // The list ends with the clans that have no free place.
    const auto hasPlace = [&] {
        const JsonValue open = member.Ask(R"({"cmd":"ClanGetOpen"})")["list"];
        return open[open.Count() - 1]["name"].AsString() != "Night Watch";
    };
    // The command only announces the deletion. It's carried out when the player logs in 15 days
    // later, so this helper moves the clock for everybody.
    const auto erase = [&](Guest& player) {
        player.Ask(R"({"cmd":"DeleteAccount"})");
        now += 15 * aDay;
        player.LogIn();
    };
    // Seven invitations, one more for the guest and two members make 2 + 7 + 1 = 10, and the clan
    // is full.
    for (int64_t player = 110; player < 117; player++) ASSERT_EQ(invite(player), 0);
    ASSERT_EQ(invite(invited.player), 0);
    EXPECT_FALSE(hasPlace());
    erase(invited);
    EXPECT_EQ(Told(leader, "ClanUpdate")["clan"]["invites"].Count(), 7);
    EXPECT_TRUE(hasPlace());
    // The invitations of a deleted player don't keep places either.
    ASSERT_EQ(invite(117), 0);
    // The place that became free is taken again: two members and eight invitations.
    EXPECT_FALSE(hasPlace());
    erase(leader);
    // All of these invitations were the leader's, so none is left when the account is gone.
    EXPECT_EQ(Clan(member)["invites"].Count(), 0);
    EXPECT_TRUE(hasPlace());
}

TEST_F(ClansTest, GoOnWithoutTheirLeader) {
    Guest& leader = Found();
    ComeAndJoin();
    Guest& third = ComeAndJoin();
    // The promotion makes 1003 a SOLDIER. Therefore 1003 follows the leader, although 1002 has
    // been in the clan longer.
    leader.Ask(R"({"cmd":"ClanRank","profileID":"1003","type":"up"})");
    leader.Ask(R"({"cmd":"ClanLeave"})");
    const JsonValue left = Told(third, "ClanLeave");
    EXPECT_EQ(left["target"].AsString(), "1001");
    EXPECT_EQ(left["clan"]["members"][0]["rank"].AsString(), "LEADER");
    EXPECT_EQ(Members(third), "1003 LEADER, 1002 NOOB");
    EXPECT_EQ(Clan(leader).Type(), base::JsonType::Null);

    // A leader who was away for two weeks is replaced when another member logs in.
    game->Leave(third);
    // Both are offline when the time passes. The next line but one logs in 1002 alone, so 1003 is
    // the one who was away.
    game->Leave(players[1]);
    now += 15 * aDay;
    EXPECT_EQ(Members(players[1]), "1002 LEADER, 1003 LEADER_VICE");

    players[1].Ask(R"({"cmd":"ClanKick","profileID":"1003"})");
    Guest& fourth = ComeAndJoin();
    players[1].Ask(R"({"cmd":"ClanKick","profileID":"1004"})");
    const JsonValue kicked = Told(fourth, "ClanKick");
    EXPECT_EQ(kicked["target"].AsString(), "1004");
    for (const char* part : {"clan", "clanBossEvent"})
        EXPECT_EQ(kicked["profile"][part].Type(), base::JsonType::Null) << part;
    // The channel of the clan has to disappear together with the clan.
    EXPECT_EQ(kicked["profile"]["channels"].Count(), 1) << "only the public channel is left";

    // A deleted player leaves the clan, and the clan ends with its last member.
    Order("role 1002 1");
    players[1].Ask(R"({"cmd":"DeleteAccount"})");
    now += 15 * aDay;
    players[1].LogIn();
    // A clan that has ended gives the same code as an id that never existed.
    EXPECT_EQ(Join(fourth), 1);
}

TEST_F(ClansTest, KeepTheirLeaderUnderAWrongClock) {
    Guest& leader = Found();
    Guest& other = ComeAndJoin();
    const std::string members = Members(other);
    // Here the server ticks before the clock jumps. The test before this one has no tick and
    // expects a new leader; after this jump the leader must stay, although both members seem to
    // have been away for a month.
    game->Tick();
    game->Leave(leader);
    game->Leave(other);
    now += 30 * aDay;
    EXPECT_EQ(Members(other), members);
}

TEST_F(ClansTest, TellNothingToWhoHasLeft) {
    Found();
    Guest& other = ComeAndJoin();
    // Earlier pushes rightly contain the clan. Only those caused by leaving are of interest.
    other.pushes.clear();
    EXPECT_EQ(other.Ask(R"({"cmd":"ClanLeave"})")["profile"]["clan"].Type(), base::JsonType::Null);
    for (const std::string& push : other.pushes)
        EXPECT_EQ(push.find(R"("clan":{)"), std::string::npos) << push;
}

TEST_F(ClansTest, FillTheDaysTask) {
    Guest& leader = Found();
    Guest& other = ComeAndJoin();
    const std::string star = R"({"cmd":"ClanDailyComplete"})";
    // The experience counts twice: the clan reaches level 1 with 100 of it and keeps 15, and the
    // player can turn it into stars for the day's task.
    Order("give 1001 exp 115");
    EXPECT_EQ(Told(other, "ClanExpAdded")["clan"]["members"][0]["exp"]["d1"].AsInt(), 115);
    EXPECT_EQ(Clan(other)["level"].AsInt(), 1);
    EXPECT_EQ(Clan(other)["exp"].AsInt(), 15);
    JsonValue task = leader.Ask(star)["profile"]["clan"]["dailyTask"];
    // A star costs 20, so 115 - 20 = 95 are left.
    EXPECT_EQ(task["conditions"][0]["progress"].AsInt(), 95);
    EXPECT_EQ(task["required"].AsInt(), 4);
    ComeAndJoin();
    EXPECT_EQ(Clan(other)["dailyTask"]["required"].AsInt(), 4)
        << "the task has begun, so it doesn't grow with a new member";
    // Four more stars cost 80 of the 95. The remaining 15 are too few for another one, which is
    // refused with 3.
    for (int i = 0; i < 4; i++) EXPECT_EQ(leader.CodeOf(star), 0);
    EXPECT_EQ(leader.CodeOf(star), 3);
    // The free star needs no experience, but there is only one for this player on this day.
    EXPECT_EQ(other.CodeOf(R"({"cmd":"GetFreeClanStar"})"), 0);
    EXPECT_EQ(Told(leader, "NewMessage")["type"].AsString(), "CLStars");
    EXPECT_EQ(other.CodeOf(R"({"cmd":"GetFreeClanStar"})"), 3);

    const std::string claim = R"({"cmd":"ClanGetTaskReward"})";
    // The task needed 4 stars and has got more, so the reward is waiting for those who took part.
    EXPECT_TRUE(Told(leader, "ClanDailyAdded")["clan"]["dailyTask"].Find("reward"));
    EXPECT_EQ(leader.Ask(claim)["reward"]["stars"].AsInt(), 2);
    EXPECT_EQ(leader.CodeOf(claim), 3);
    EXPECT_FALSE(Clan(leader)["dailyTask"].Find("reward"));
    const int64_t stars = Profile(other)["stars"].AsLong();
    other.Ask(R"({"cmd":"ClanLeave"})");
    EXPECT_EQ(Profile(other)["stars"].AsLong(), stars + 2)
        << "the waiting reward is paid when the player leaves";
    EXPECT_EQ(Join(other), 0);
    EXPECT_EQ(other.CodeOf(claim), 3) << "one reward a day, whatever the clan";

    now += aDay;
    task = Clan(leader)["dailyTask"];
    EXPECT_EQ(task["progress"].AsInt(), 0);
    // The new day's task is measured anew: two stars for each of three members, because the player
    // who left has come back.
    EXPECT_EQ(task["required"].AsInt(), 6);
    // The new day is today + 1, and it ends at the midnight with which today + 2 begins.
    EXPECT_EQ(task["rewardTime"].AsLong(), (today + 2) * aDay);
    const JsonValue work = Clan(leader)["members"][0]["stars"];
    EXPECT_EQ(work["total"].AsInt(), 5);
    EXPECT_EQ(work["d1"].AsInt(), 0);
    // The leader's five stars of yesterday have moved on from d1, while the total keeps them.
    EXPECT_EQ(work["d2"].AsInt(), 5);
    Order("clan " + clan + " week");
    EXPECT_EQ(Told(leader, "ClanDailyReset")["clan"]["members"][0]["stars"]["d2"].AsInt(), 0);
}

TEST_F(ClansTest, PayTheDaysTaskAtMidnight) {
    Guest& leader = Found();
    Guest& online = ComeAndJoin();
    Guest& offline = ComeAndJoin();
    Guest& idle = ComeAndJoin();
    const std::string star = R"({"cmd":"ClanDailyComplete"})";
    // Four members need 8 stars, and 3 + 3 + 2 brings exactly that. The fourth one brings nothing
    // and must get nothing.
    const std::pair<Guest*, int> workers[] = {{&leader, 3}, {&online, 3}, {&offline, 2}};
    for (const auto& [player, stars] : workers) {
        // Each star costs 20 experience, so the players get just what they need.
        Order(fmt::format("give {} exp {}", player->player, 20 * stars));
        for (int i = 0; i < stars; i++) ASSERT_EQ(player->CodeOf(star), 0);
    }
    ASSERT_EQ(leader.CodeOf(R"({"cmd":"ClanGetTaskReward"})"), 0);
    const auto stars = [&](Guest& player) { return Profile(player)["stars"].AsLong(); };
    // Reading the stars logs the players in, so the offline one can leave only after this line.
    const int64_t before[] = {stars(leader), stars(online), stars(offline), stars(idle)};
    game->Leave(offline);

    // The server only ticks again days after midnight.
    now += 3 * aDay;
    // Cleared so that the event found below comes from this tick.
    online.pushes.clear();
    game->Tick();
    EXPECT_EQ(Told(online, "TasksReset")["profile"]["stars"].AsLong(), before[1] + 2);
    // Two visits, a day apart, show that the reward is paid once and not again with the next
    // login.
    for (int visit = 0; visit < 2; visit++, now += aDay) {
        EXPECT_EQ(stars(leader), before[0]) << "this player has already claimed the reward";
        EXPECT_EQ(stars(online), before[1] + 2);
        EXPECT_EQ(stars(offline), before[2] + 2);
        EXPECT_EQ(stars(idle), before[3]) << "this player has brought no stars";
    }
}

TEST_F(ClansTest, PromoteWhoBringsStars) {
    Guest& leader = Found();
    Guest& member = ComeAndJoin();
    // Enough for the whole test, which brings 9 + 1 + 1 + 69 + 1 = 81 stars for 20 each, or 1620.
    Order("give 1002 exp 2000");
    const auto bring = [&](int stars) {
        for (int i = 0; i < stars; i++) ASSERT_EQ(member.CodeOf(R"({"cmd":"ClanDailyComplete"})"), 0);
    };
    // The player's progress to the next rank.
    const auto way = [&] {
        // The leader comes first in the list, so the second entry is this player.
        const JsonValue me = Clan(member)["members"][1];
        return fmt::format("{} {} {}/{}", me["rank"].AsString(), me["nextRank"].AsString(),
                           me["rankProgress"].AsInt(), me["rankRequired"].AsInt());
    };
    bring(9);
    EXPECT_EQ(way(), "NOOB SOLDIER 9/10");
    bring(1);
    // The tenth star brings the promotion, and the count for the next rank starts at 0.
    EXPECT_EQ(way(), "SOLDIER VETERAN 0/60");
    EXPECT_EQ(Told(leader, "ClanRankChanged")["clan"]["members"][0]["rank"].AsString(), "SOLDIER");
    const auto isNews = [](const std::string& push) {
        return push.find(R"("type":"CRank","profileId":"1002")") != std::string::npos;
    };
    EXPECT_EQ(std::ranges::count_if(member.pushes, isNews), 1);

    leader.Ask(R"({"cmd":"ClanRank","profileID":"1002","type":"down"})");
    const auto isLoss = [](const std::string& push) {
        return push.find(R"("rank":"NOOB","isLower":true)") != std::string::npos;
    };
    EXPECT_EQ(std::ranges::count_if(member.pushes, isLoss), 1);
    bring(1);
    EXPECT_EQ(way(), "NOOB SOLDIER 1/10") << "the next star doesn't restore the lost rank";
    // Nine stars complete the ten for SOLDIER again, and 60 more make a VETERAN.
    bring(9 + 60);
    EXPECT_EQ(way(), "VETERAN OFFICER 0/0") << "stars don't earn higher ranks";
    bring(1);
    EXPECT_EQ(Members(member), "1001 LEADER, 1002 VETERAN");
}

TEST_F(ClansTest, TellEverybodyOfANotice) {
    Guest& leader = Found();
    Guest& other = ComeAndJoin();
    leader.Ask(R"({"cmd":"ClanNotice","message":"Boss at eight"})");
    for (Guest* const player : {&leader, &other}) {
        const JsonValue notice = Told(*player, "ClanUpdate")["clan"]["notice"];
        EXPECT_EQ(notice["message"].AsString(), "Boss at eight");
        EXPECT_EQ(notice["time"].AsLong(), now);
    }
    // Clients recognise a notice by its time, so two notices never have the same one.
    Order("clan " + clan + " day");
    // The order doesn't change the time of the notice, and the clock stands still in the whole
    // test.
    EXPECT_EQ(Clan(other)["notice"]["time"].AsLong(), now);
    leader.Ask(R"({"cmd":"ClanNotice","message":"Boss at nine"})");
    // The second notice is written in the same millisecond as the first, so the server moves its
    // time on by one.
    EXPECT_EQ(Clan(other)["notice"]["time"].AsLong(), now + 1);
}

TEST_F(ClansTest, StandInOneRanking) {
    Guest& leader = Found();
    // There are seven clans. Without the first two, five are left, beginning with place 3. The new
    // clan is the last one, and "me" tells its place independently of the page.
    const JsonValue clans = leader.Ask(R"({"cmd":"ClanRating","skip":2,"limit":100})");
    EXPECT_EQ(clans["list"].Count(), 5);
    EXPECT_EQ(clans["list"][0]["place"].AsInt(), 3);
    EXPECT_EQ(clans["me"]["place"].AsInt(), 7);
    EXPECT_EQ(clans["me"]["members"].AsInt(), 1);
}

TEST_F(ClansTest, FightOneBoss) {
    Guest& first = Found();
    Guest& second = ComeAndJoin();
    Guest& third = ComeAndJoin();
    // The health depends on the number of members, three at this moment. It's fixed by the first
    // hit, so the fourth member below doesn't change it.
    EXPECT_EQ(Boss(first)["targetDamage"].AsInt(), 150'000);
    EXPECT_EQ(Hurt(first, 100'000), 0) << first.reply;
    ComeAndJoin();
    EXPECT_EQ(Boss(second)["targetDamage"].AsInt(), 150'000)
        << "the health doesn't change after the first hit";

    // The boss is defeated while another player is still fighting.
    Order("role 1002 1");
    second.Ask(R"({"cmd":"GetGameInfo","gameType":"clanBoss"})");
    const std::string begin = R"({"cmd":"ClanBossBegin","heroes":[{"id":"Knight","x":0,"y":0}]})";
    const std::string id(second.Ask(begin)["gameID"].AsString());
    // 100,000 + 60,000 is 10,000 more than the first boss has. The rest goes to the boss of level
    // 2, and the 30,000 of the fight that began earlier make it 40,000.
    EXPECT_EQ(Hurt(first, 60'000), 0);
    EXPECT_EQ(Complete(second, id, 30'000), 0);
    // A fight counts once. Its id is refused the second time.
    EXPECT_EQ(Complete(second, id, 30'000), 3);
    const JsonValue told = Told(first, "UpdateAccount")["profile"]["clanBossEvent"];
    for (const JsonValue boss : {told, Boss(first), Boss(second), Boss(third)}) {
        EXPECT_EQ(boss["bossLevel"].AsInt(), 2);
        EXPECT_EQ(boss["currentDamage"].AsInt(), 40'000);
        EXPECT_EQ(boss["targetDamage"].AsInt(), 220'000);
        // Only those who have dealt damage are listed, two of the four members.
        EXPECT_EQ(boss["members"].Count(), 2);
        EXPECT_EQ(boss["members"][0]["max"].AsInt(), -1);
    }

    const JsonValue rivals = second.Ask(R"({"cmd":"GuildBossRating","skip":0,"limit":100,"local":false})");
    EXPECT_EQ(rivals["list"][0]["profile"]["id"].AsString(), "1001");
    EXPECT_EQ(rivals["list"][0]["profile"]["clan"].AsString(), "Night Watch");
    // The ranking adds up all fights, also across two bosses: 100,000 + 60,000. A player without
    // damage has no entry of their own.
    EXPECT_EQ(rivals["list"][0]["damage"].AsInt(), 160'000);
    EXPECT_EQ(rivals["me"]["damage"].AsInt(), 30'000);
    EXPECT_FALSE(third.Ask(R"({"cmd":"GuildBossRating","skip":0,"limit":100})").Find("me"));

    // A fight that ends after the clan has begun to roll for the prizes doesn't count.
    second.Ask(R"({"cmd":"GetGameInfo","gameType":"clanBoss"})");
    // This fight begins while the boss can still be fought, and the order below starts the roll
    // before it ends.
    const std::string late(second.Ask(begin)["gameID"].AsString());
    Order("clan " + clan + " boss");
    EXPECT_EQ(Complete(second, late, 30'000), 3);
    const JsonValue rolling = Boss(second);
    EXPECT_EQ(rolling["state"].AsString(), "ROLL");
    EXPECT_EQ(rolling["currentAttempt"].AsInt(), 2);
    // The roll lasts a day, and the next boss comes a day after that.
    EXPECT_EQ(rolling["rollEndTime"].AsLong(), now + aDay);
    EXPECT_EQ(rolling["endTime"].AsLong(), now + 2 * aDay);

    // Players who roll come before those who pass, whatever their damage was.
    const std::string pass = R"({"cmd":"ClanBossRoll","isNeedReward":false})";
    const std::string roll = R"({"cmd":"ClanBossRoll","isNeedReward":true})";
    // Passing is stored as -1, which puts the player behind everybody who rolls, even with the
    // most damage.
    EXPECT_EQ(first.Ask(pass)["roll"].AsInt(), -1);
    int32_t best = 0;
    // This player has two rolls, and the better one counts. After that there is none left, the one
    // who passed can't change their mind, and the third player hasn't fought.
    for (int i = 0; i < 2; i++) best = std::max(best, second.Ask(roll)["roll"].AsInt());
    EXPECT_EQ(second.CodeOf(roll), 3);
    EXPECT_EQ(first.CodeOf(roll), 3);
    EXPECT_EQ(third.CodeOf(roll), 3);
    EXPECT_EQ(Boss(first)["members"][0]["roll"].AsInt(), best);
    // The same order now ends the roll: each one moves the clan from ACTIVE to ROLL, then to
    // COOLDOWN_CLAN, then to the next boss.
    Order("clan " + clan + " boss");
    EXPECT_EQ(Boss(second)["state"].AsString(), "COOLDOWN_CLAN");
    EXPECT_EQ(Boss(third)["reward"].Type(), base::JsonType::Null);
    EXPECT_EQ(Boss(second)["reward"]["ability"]["level"].AsInt(), 109);

    // A card comes in a chest, money immediately. Both can still be claimed when the next boss is there.
    now += 2 * aDay;
    game->Tick();
    EXPECT_EQ(Boss(first)["state"].AsString(), "ACTIVE");
    EXPECT_EQ(Boss(first)["members"].Count(), 0);
    EXPECT_EQ(first.CodeOf(R"({"cmd":"GetGameInfo","gameType":"clanBoss"})"), 3)
        << "the last prize must be claimed first";
    const std::string claim = R"({"cmd":"ClanBossGetReward"})";
    const int64_t gold = Profile(first)["gold"].AsLong();
    EXPECT_EQ(first.Ask(claim)["reward"]["gold"].AsInt(), 1000);
    EXPECT_EQ(Profile(first)["gold"].AsLong(), gold + 1000);
    EXPECT_EQ(first.CodeOf(claim), 3);
    const JsonValue reply = second.Ask(claim);
    // The reply names no reward, because the card is still in the chest. The player gets it when
    // the chest is completed.
    EXPECT_FALSE(reply.Find("reward"));
    const JsonValue chest = reply["profile"]["storage"]["opened_chest"];
    EXPECT_EQ(chest["heroAbilityPowers"][0]["power"].AsInt(), 109);
    EXPECT_EQ(second.CodeOf(fmt::format(R"({{"cmd":"CompleteChest","id":"{}"}})", chest["id"].AsString())),
              0);
    const auto tellsGain = [](const std::string& push) {
        return push.find(R"("abilityPower":109,"delta":9)") != std::string::npos;
    };
    // The other member is told too when the chest is opened.
    EXPECT_TRUE(std::ranges::any_of(first.pushes, tellsGain));
    EXPECT_EQ(Hurt(first, 10), 0);
}

TEST_F(ClansTest, OweThePrizeToWhomTheyExpel) {
    Guest& leader = Found();
    Guest& expelled = ComeAndJoin();
    Guest& last = ComeAndJoin();
    for (Guest* const player : {&leader, &expelled, &last}) ASSERT_EQ(Hurt(*player, 10), 0);
    Order("clan " + clan + " boss");
    // The only one who rolls, and so the winner of the card, is expelled before the roll ends.
    expelled.Ask(R"({"cmd":"ClanBossRoll","isNeedReward":true})");
    leader.Ask(R"({"cmd":"ClanKick","profileID":"1002"})");
    EXPECT_EQ(Boss(leader)["members"].Count(), 2);
    Order("clan " + clan + " boss");
    EXPECT_FALSE(Boss(leader)["reward"].Find("ability")) << "another player has won the card";
    // The expelled player can't claim in a clan any more, so the chest is already in the profile.
    EXPECT_EQ(Profile(expelled)["storage"]["opened_chest"]["heroAbilityPowers"].Count(), 1);

    // If the last member leaves, the prize still comes at the usual time, and so does the boss of a new clan.
    Order("clan " + clan + " boss");
    leader.Ask(R"({"cmd":"ClanLeave"})");
    // The old prize must be claimed first, or the next fight would be refused.
    last.Ask(R"({"cmd":"ClanBossGetReward"})");
    ASSERT_EQ(Hurt(last, 10), 0);
    Order("clan " + clan + " boss");
    const auto hasCard = [&] { return Profile(last)["storage"].Find("opened_chest").has_value(); };
    // The first round leaves the old clan, the second one the clan just founded. Neither may bring
    // the card or the next boss earlier.
    for (int i = 0; i < 2; i++) {
        EXPECT_EQ(last.CodeOf(R"({"cmd":"ClanLeave"})"), 0);
        EXPECT_FALSE(hasCard());
        Order("give 1003 gold 500");
        EXPECT_EQ(last.CodeOf(fmt::format("{{{}}}", foundClan)), 0);
        EXPECT_EQ(Boss(last)["state"].AsString(), "COOLDOWN_CLAN");
        EXPECT_EQ(Boss(last)["endTime"].AsLong(), now + 2 * aDay);
        EXPECT_EQ(Boss(last)["levelState"].AsInt(), 0) << "the new clan hasn't fought a boss yet";
    }
    // The roll would have ended now, so the prize arrives, though its clan no longer exists. The
    // next boss follows after another day.
    now += aDay;
    game->Tick();
    EXPECT_TRUE(hasCard());
    now += aDay;
    game->Tick();
    EXPECT_EQ(Boss(last)["state"].AsString(), "ACTIVE");
}

TEST_F(ClansTest, LetNobodyGoFromBossToBoss) {
    Found();
    Guest& traveller = ComeAndJoin();
    ASSERT_EQ(Hurt(traveller, 10), 0);
    // After two days the first clan's fight is over, and the roll starts with this tick.
    now += 2 * aDay;
    game->Tick();
    // The player's clan already rolls for its prizes, while another clan still fights.
    now += aDay / 2;
    // This also changes "clan", so the traveller joins the second clan in the next line and leaves
    // the first.
    Guest& other = Found("Day Watch");
    ASSERT_EQ(Join(traveller), 0);
    EXPECT_EQ(Hurt(other, 10), 0);
    EXPECT_EQ(traveller.CodeOf(R"({"cmd":"GetGameInfo","gameType":"clanBoss"})"), 3);
    EXPECT_EQ(Boss(traveller)["state"].AsString(), "COOLDOWN_CLAN");
    // The roll began half a day ago and the next boss comes two days after that beginning, which
    // leaves a day and a half.
    EXPECT_EQ(Boss(traveller)["endTime"].AsLong(), now + 3 * aDay / 2);
    now += 3 * aDay / 2;
    // Cleared so that the push found below is the one sent when the waiting time ends.
    traveller.pushes.clear();
    game->Tick();
    EXPECT_EQ(Told(traveller, "UpdateAccount")["profile"]["clanBossEvent"]["state"].AsString(), "ACTIVE");
    EXPECT_EQ(Hurt(traveller, 10), 0);
}

TEST_F(ClansTest, TellATravellerWhenHeMayFight) {
    Found();
    Guest& traveller = ComeAndJoin();
    ASSERT_EQ(Hurt(traveller, 10), 0);
    Order("clan " + clan + " boss");
    // The other clan gets its next boss a day before the traveller's old clan.
    Guest& other = Found("Day Watch");
    ASSERT_EQ(Hurt(other, 10), 0);
    // The first order starts the roll of the second clan and the next one ends it at once. This
    // saves a day compared to the first clan, whose roll has just begun.
    for (int i = 0; i < 2; i++) Order("clan " + clan + " boss");
    ASSERT_EQ(Join(traveller), 0);
    EXPECT_EQ(Boss(other)["endTime"].AsLong(), now + aDay);
    // Of the two times the later one counts for the traveller, while the other members wait only
    // for their own clan's.
    EXPECT_EQ(Boss(traveller)["endTime"].AsLong(), now + 2 * aDay);
}

TEST_F(ClansTest, KeepTheirBossOverADeadServer) {
    StoreInFile();
    Found();
    ASSERT_EQ(Hurt(players[0], 10), 0);
    // Restart destroys all guests, so no reference is kept in this test. The logged-in player is
    // players[0] each time.
    const auto restart = [&](int64_t days) { return Boss(Restart(days * aDay)); };
    EXPECT_EQ(restart(0)["currentDamage"].AsInt(), 10);
    // However long the server was off, there is a day for the roll.
    EXPECT_EQ(restart(10)["state"].AsString(), "ROLL");
    EXPECT_EQ(Boss(players[0])["rollEndTime"].AsLong(), now + aDay);
    // The rest of that day is kept when the server is off again.
    now += aDay / 2;
    // The tick lets the server notice that half a day has passed while it was running. The ten
    // days off that follow don't count, so the other half remains.
    game->Tick();
    const JsonValue held = restart(10);
    EXPECT_EQ(held["rollEndTime"].AsLong(), now + aDay / 2);
    now += aDay / 2;
    // Now the day for the roll is over while the server runs, so the restart finds the next boss
    // and a prize that waits.
    game->Tick();
    const JsonValue next = restart(10);
    EXPECT_EQ(next["state"].AsString(), "ACTIVE");
    EXPECT_EQ(next["reward"]["ability"]["level"].AsInt(), 105);
    // A boss without damage stays.
    const JsonValue stays = restart(5);
    EXPECT_EQ(stays["state"].AsString(), "ACTIVE");
    // Nobody has hurt this boss, so there is nothing to roll for. It stays, and there is a day
    // left to fight it.
    EXPECT_EQ(stays["endTime"].AsLong(), now + aDay);
}

TEST_F(ClansTest, LeaveADayForTheDiceAfterAnySleep) {
    for (const int64_t hours : {49, 60, 96, 240}) {
        // Each duration begins with an empty database. Only the clock goes on from one round to
        // the next.
        StoreInFile();
        game->Tick();
        clan = "3";
        // Much more than the server's own players can deal, because only the first place has four rolls.
        ASSERT_EQ(Hurt(ComeAndJoin(), 700'000), 0);
        const JsonValue boss = Boss(Restart(hours * 3'600'000));
        EXPECT_EQ(boss["state"].AsString(), "ROLL") << hours;
        // However much longer than the two days of the fight the sleep was, the players still have
        // at least a day to roll.
        EXPECT_GE(boss["rollEndTime"].AsLong(), now + aDay) << hours;
        EXPECT_EQ(boss["currentAttempt"].AsInt(), 4) << hours;
    }
}

TEST_F(ClansTest, PlayForTheirPlaceInTheWeek) {
    Guest& first = Found();
    Guest& second = ComeAndJoin();
    const auto tournament = [&](Guest& player) { return Profile(player)["clanStarsTournament"]; };
    const auto win = [&](Guest& player) {
        Order(fmt::format("role {} 1", player.player));
        player.Claim("1", 3);
    };
    // These stars are won before the clan takes part, so they must not appear in the tournament.
    win(first);
    EXPECT_FALSE(tournament(first)["started"].AsBool());
    EXPECT_EQ(first.CodeOf(R"({"cmd":"ClanStarTournamentStart"})"), 0);
    EXPECT_TRUE(Told(second, "UpdateAccount")["profile"]["clanStarsTournament"]["started"].AsBool());
    EXPECT_EQ(Told(second, "NewMessage")["type"].AsString(), "CSTStart");
    // Another member's start does no harm: the clan already takes part, and the command still
    // succeeds.
    EXPECT_EQ(second.CodeOf(R"({"cmd":"ClanStarTournamentStart"})"), 0);
    win(second);
    EXPECT_EQ(Told(first, "UpdateAccount")["profile"]["clanStarsTournament"]["stars"].AsInt(), 3)
        << "only stars won since the clan joined the tournament";
    const JsonValue clans = first.Ask(R"({"cmd":"ClanStarsTournamentGetList"})");
    EXPECT_EQ(clans["me"]["clan"]["name"].AsString(), "Night Watch");
    EXPECT_EQ(
        first.Ask(R"({"cmd":"ClanStarsTournamentGetUsersList"})")["list"][0]["profile"]["id"].AsString(),
        "1002");

    // Kept to show that the end of the week begins another tournament.
    const std::string id(tournament(first)["id"].AsString());
    Order("clan " + clan + " week");
    EXPECT_NE(tournament(first)["id"].AsString(), id);
    EXPECT_TRUE(tournament(first)["reward"].AsBool());
    EXPECT_EQ(tournament(first)["place"].AsInt(), 1)
        << "the place of the last tournament, until the prize is claimed";
    Guest& late = ComeAndJoin();
    EXPECT_FALSE(tournament(late)["reward"].AsBool()) << "this player has joined the clan too late";
    const std::string claim = R"({"cmd":"ClanStarsTournamentGetReward"})";
    EXPECT_EQ(first.Ask(claim)["reward"]["gems"].AsInt(), 100);
    EXPECT_EQ(first.CodeOf(claim), 3);
    const int64_t gems = Profile(second)["gems"].AsLong();
    // The second player hasn't claimed the prize, so it's paid when leaving, like the reward of
    // the day's task.
    second.Ask(R"({"cmd":"ClanLeave"})");
    EXPECT_EQ(Profile(second)["gems"].AsLong(), gems + 100);
}

TEST_F(ClansTest, KeepEachWeeksPrize) {
    Guest& first = Found("First");
    Guest& second = Found("Second");
    for (Guest* const player : {&first, &second}) Order(fmt::format("role {} 1", player->player));
    // Plays one week: both clans take part, win their stars and the week passes. A clan with 0
    // stars takes part without winning anything.
    const auto play = [&](const char* tower, int32_t firstStars, int32_t secondStars) {
        for (const auto& [player, stars] : {std::pair(&first, firstStars), std::pair(&second, secondStars)}) {
            player->Ask(R"({"cmd":"ClanStarTournamentStart"})");
            // The clock may be wrong for a while.
            for (const int64_t days : {30, -30}) {
                now += days * aDay;
                Profile(*player);
            }
            if (stars > 0) player->Claim(tower, stars);
        }
        now += 7 * aDay;
    };
    // The second clan comes second, then first, and then has no stars. Two prizes wait for it, and
    // three for the first clan.
    play("1", 3, 2);
    play("2", 1, 2);
    play("3", 1, 0);

    const std::string claim = R"({"cmd":"ClanStarsTournamentGetReward"})";
    const auto starsIn = [&](const char* list) {
        return second.Ask(fmt::format(R"({{"cmd":"{}"}})", list))["me"]["stars"].AsInt();
    };
    // The clan's and the player's stars in the rankings, the clan's place, and the gems for it.
    const auto next = [&] {
        // The rankings and the place belong to the oldest unclaimed week. They must be read before
        // the claim, which moves on to the next one.
        const int32_t clans = starsIn("ClanStarsTournamentGetList");
        const int32_t own = starsIn("ClanStarsTournamentGetUsersList");
        const int32_t place = Profile(second)["clanStarsTournament"]["place"].AsInt();
        return std::array{clans, own, place, second.Ask(claim)["reward"]["gems"].AsInt()};
    };
    // Second place in the first week, with 2 stars against 3, is worth 70 gems.
    EXPECT_EQ(next(), (std::array{2, 2, 2, 70}));
    EXPECT_EQ(next(), (std::array{2, 2, 1, 100}));
    EXPECT_EQ(second.CodeOf(claim), 3) << "no prize without stars";

    // A player who leaves the clan gets all waiting prizes.
    const int64_t gems = Profile(first)["gems"].AsLong();
    first.Ask(R"({"cmd":"ClanLeave"})");
    // The first clan was first, second and first again.
    EXPECT_EQ(Profile(first)["gems"].AsLong(), gems + 100 + 70 + 100);
}

TEST_F(ClansTest, GetTheirPlaceEvenAfterMonths) {
    Guest& first = Found("First");
    Guest& second = Found("Second");
    for (const auto& [player, stars] : {std::pair(&first, 3), std::pair(&second, 2)}) {
        Order(fmt::format("role {} 1", player->player));
        player->Ask(R"({"cmd":"ClanStarTournamentStart"})");
        player->Claim("1", stars);
    }
    now += 100 * aDay;
    // Two logins of the other clan's player come first. They must not use up or overwrite the
    // place that the second player sees afterwards.
    for (int i = 0; i < 2; i++) Profile(first);
    EXPECT_EQ(Profile(second)["clanStarsTournament"]["place"].AsInt(), 2);
}

TEST_F(ClansTest, TakeTurnsAtWinningTheWeek) {
    Guest& founder = Found();
    // Day 0 was a Thursday, so adding 3 makes Mondays divisible by 7. For the first day (20,000 +
    // 3) % 7 is 4, a Friday, and the loop below goes on for three days.
    const auto isMonday = [&] { return (now / aDay + 3) % 7 == 0; };
    while (!isMonday()) now += aDay;
    std::set<std::string> winners;
    for (int week = 0; week < 3; week++) {
        founder.Ask(R"({"cmd":"ClanStarTournamentStart"})");
        // The body runs before the check, because the week already starts on a Monday and the loop
        // would otherwise end at once.
        do {
            game->Tick();
            now += aDay;
        } while (!isMonday());
        constexpr int64_t toSunday = 2000;
        // The clock stands one second after Monday's midnight. Two seconds less is the last second
        // of Sunday, when the old week's list is final but still there.
        now -= toSunday;
        const JsonValue list = founder.Ask(R"({"cmd":"ClanStarsTournamentGetList"})")["list"];
        ASSERT_EQ(list.Count(), 7);
        winners.emplace(list[0]["clan"]["name"].AsString());
        // The lead is so large that a single player's stars don't decide the week.
        EXPECT_GT(list[0]["stars"].AsInt(), list[5]["stars"].AsInt() + 300);
        // Back to Monday, so that the next week starts at its usual time.
        now += toSunday;
    }
    // Three weeks have three different winners.
    EXPECT_EQ(winners.size(), 3);
}

TEST_F(ClansTest, AreThereForWhoeverComesAlone) {
    Guest& player = Come();
    const JsonValue open = player.Ask(R"({"cmd":"ClanGetOpen"})")["list"];
    ASSERT_EQ(open.Count(), 6);
    clan = open[0]["id"].AsString();
    EXPECT_GT(open[0]["members"].AsInt(), 10);
    ASSERT_EQ(Join(player), 0);
    // Taken after joining, so what is added later is the work of the server's own players, as this
    // one does nothing.
    const int32_t stars = Clan(player)["dailyTask"]["progress"].AsInt();
    const int32_t damage = Boss(player)["currentDamage"].AsInt();
    // Twenty hours from just after midnight stay within the day, so the task isn't reset and its
    // progress can be compared.
    for (int hour = 0; hour < 20; hour++) {
        now += 3'600'000;
        game->Tick();
    }
    EXPECT_GT(Clan(player)["dailyTask"]["progress"].AsInt(), stars);
    EXPECT_GT(Boss(player)["currentDamage"].AsInt(), damage);
    EXPECT_FALSE(player.pushes.empty());
    player.Ask(R"({"cmd":"ClanLeave"})");
    EXPECT_EQ(Join(player), 0) << "the clan continues without the player";
}

TEST_F(ClansTest, AreJoinedByTheServersOwnPlayersWhoHaveNone) {
    const auto live = [&](int days) {
        // Six ticks an hour, ten minutes apart, because the server's own players act when it
        // ticks.
        for (int i = 0; i < days * 24 * 6; i++) {
            now += 10 * 60'000;
            game->Tick();
        }
    };
    Guest& founder = Found();
    Guest& other = Come();
    // 111 already has a clan, and 1002 isn't one of the server's own players.
    for (const char* invited : {"110", "111", "1002"})
        founder.Ask(fmt::format(R"({{"cmd":"ClanInvite","profileID":"{}","message":"Come"}})", invited));
    game->Tick();
    EXPECT_EQ(Clan(founder)["invites"].Count(), 3) << "the invited players don't reply immediately";
    now += 10'000;
    game->Tick();
    // 110 has accepted after ten seconds. The invitation of 111 is gone without a new member, and
    // that of the real player 1002 waits for an answer.
    EXPECT_EQ(Told(founder, "ClanNewMember")["members"][0]["id"].AsString(), "110");
    EXPECT_EQ(Members(founder), "1001 LEADER, 110 NOOB");
    ASSERT_EQ(Clan(founder)["invites"].Count(), 1);
    EXPECT_EQ(Clan(founder)["invites"][0]["target"]["id"].AsString(), "1002");

    live(7);
    EXPECT_GT(Clan(founder)["members"][1]["stars"]["total"].AsInt(), 0);
    EXPECT_FALSE(Clan(founder)["members"][1]["offliner"].AsBool());

    EXPECT_EQ(Join(other), 0);
    EXPECT_EQ(founder.CodeOf(R"({"cmd":"ClanSetLeader","id":"110"})"), 0);
    // The command succeeded, but as soon as the founder logs in again, the lead goes back from
    // 110.
    game->Leave(founder);
    EXPECT_EQ(Members(founder), "1001 LEADER, 110 LEADER_VICE, 1002 NOOB")
        << "the server's own players don't lead other players";
    founder.Ask(R"({"cmd":"ClanLeave"})");
    // 110 has the higher rank but is passed over, because a real player is there.
    EXPECT_EQ(Clan(other)["members"][0]["id"].AsString(), "1002") << "a real player becomes the leader";
    game->Leave(other);
    now += 15 * aDay;
    // Nobody has logged in for more than two weeks, and the ticks give the server's own player the
    // chance to leave.
    live(3);
    EXPECT_EQ(Members(other), "1002 LEADER") << "the server's own players leave abandoned clans";
}

TEST_F(ClansTest, OfTheServerOutliveItsSleep) {
    Guest& player = Come();
    clan = player.Ask(R"({"cmd":"ClanGetOpen"})")["list"][0]["id"].AsString();
    ASSERT_EQ(Join(player), 0);
    // The experience of all members together. The guest earns none, so a change is the work of the
    // server's own players.
    const auto work = [&] {
        int64_t exp = 0;
        GetArray(Clan(player)["members"], [&](JsonValue member) { exp += member["exp"]["total"].AsLong(); });
        return exp;
    };
    const std::string members = Members(player);
    game->Leave(player);
    now += 15 * aDay;
    // After such a time a real leader would be replaced, but the leaders of these clans have just
    // slept with the server.
    EXPECT_EQ(Members(player), members) << "the first player to return doesn't become the leader";
    GetArray(Clan(player)["members"], [&](JsonValue member) {
        EXPECT_FALSE(member["offliner"].AsBool()) << member["name"].AsString();
    });
    game->Tick();
    EXPECT_GT(work(), 300);
    EXPECT_LT(work(), 3000) << "at most a day's work is made up";

    // If the clock was wrong and is set back, the server's own players and the boss go on immediately.
    now += 30 * aDay;
    game->Tick();
    now -= 30 * aDay;
    const int64_t before = work();
    for (int hour = 0; hour < 3; hour++) {
        game->Tick();
        now += aDay / 24;
    }
    EXPECT_GT(work(), before);
    // A time left over from the wrong clock would be about 30 days away.
    EXPECT_LE(Boss(player)["rollEndTime"].AsLong(), now + 2 * aDay);
}

}  // namespace
}  // namespace server
