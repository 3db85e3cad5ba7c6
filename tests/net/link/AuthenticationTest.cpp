/*
 * Follows a log-in from the request that the client sends to the screen that the player sees. Each
 * test talks to a peer that plays the server: it reads the request, answers and lets frames run
 * until the client has reacted. The screens are collected in order in seen, which is why tests
 * clear it between attempts. Login and password belong to a server preset and have to outlive
 * refusals and lost preferences.
 */
#include "base/json/JsonDocument.h"
#include "engine/storage/SealedTexts.h"
#include "net/LinkFixture.h"
#include "net/link/ServerPresets.h"

namespace net {
namespace {

using AuthenticationTest = LinkFixture;

// Returns a copy, because the document that holds the text ends with the function.
std::string TextOf(const std::string& request, const char* key) {
    const base::JsonDocument document(request);
    return std::string(document.Root()[key].AsString());
}

TEST_F(AuthenticationTest, MakesAPairForEachPresetAndKeepsIt) {
    engine.version = "1.2";
    // Five hours west of UTC, -5 * 3600 = -18000 seconds, is the "gmt" expected in the request.
    engine.time.utcOffset = [](int64_t) { return -5 * 3600 * engine::ticksPerSecond; };
    Connect();
    Link().Auth();
    const std::string first = peer.ReadRequest();
    const std::string start = R"({"cmd":"Auth","version":"1.2","name":")" + Link().GetLogin() +
                              R"(","pass":")" + Link().GetPass() +
                              R"(","gmt":-18000.0,"locale":"","system":{)";
    // Only the beginning is compared, up to the opening of "system". The details of the system are
    // left open.
    EXPECT_EQ(first.substr(0, start.size()), start);
    EXPECT_EQ(Link().GetLogin().size(), 36u);
    EXPECT_NE(Link().GetLogin(), Link().GetPass());

    Link().Auth();
    EXPECT_EQ(peer.ReadRequest(), first);
    // The name of the preset selects the pair, so another name brings another login.
    Link().Settings.name = "Other";
    Link().Auth();
    EXPECT_NE(TextOf(peer.ReadRequest(), "name"), TextOf(first, "name"));

    Link().Settings.name = "Test";
    // Only the login is forgotten. The password is still the one from the first request.
    Link().ConnectWithNewAccount();
    EXPECT_EQ(seen, "main ");
    EXPECT_FALSE(Link().HasLogin());
    EXPECT_EQ(Link().GetPass(), TextOf(first, "pass"));
}

TEST_F(AuthenticationTest, TakesEachReply) {
    // Code 2 asks for another log-in and code 1 for a new version. The https address is passed on,
    // but the file address reaches the screen as an empty text. Other codes, an empty reply and a
    // reply that is no object all end in the error screen.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"error":{"code":2}})", "refused "},
        {R"({"error":{"code":1,"URL_Android":"https://a.example/new"}})",
         "loading version<https://a.example/new> "},
        {R"({"error":{"code":1,"URL_Android":"file:///etc/passwd"}})", "loading version<> "},
        {R"({"error":{"code":5}})", "loading error "},
        {"", "loading error "},
        {"[]", "loading error "},
    };
    for (const auto& [reply, screens] : cases) {
        SCOPED_TRACE(reply);
        seen.clear();
        // Each reply in the table ends the connection, so every round needs a new one.
        if (!Link().IsConnected()) Connect();
        Link().Auth();
        peer.ReadRequest();
        peer.Reply(reply);
        Wait([&] { return !Link().HasAnyRequests(); });
        engine.Step(0.016f);
        EXPECT_EQ(seen, screens);
        EXPECT_FALSE(Link().IsConnected());
        EXPECT_EQ(Account::Instance, nullptr);
    }
}

TEST_F(AuthenticationTest, TellsOfANewVersionWhenTheServerHangsUpBehindIt) {
    // Repeated, because the result may depend on the address at which the next link is allocated.
    for (int round = 0; round < 4; round++) {
        seen.clear();
        Connect();
        Link().Auth();
        peer.ReadRequest();
        peer.Reply(R"({"error":{"code":1,"URL_Android":"https://a.example/new"}})");
        // The reply and the end of the connection arrive in the same frame.
        HangUp();
        // Runs a fixed number of frames instead of waiting for the first screen, so that a second
        // screen, such as an error for the lost connection, would be noticed.
        for (int i = 0; i < 5; i++) engine.Step(0.016f);
        EXPECT_EQ(seen, "loading version<https://a.example/new> ");
    }
}

// A guest's login and password are stored nowhere else, so a refused log-in must not replace them.
TEST_F(AuthenticationTest, GoesBackToTheLogInBeforeOneThatIsRefused) {
    // Waits for either outcome, a screen or a successful log-in, so it serves both kinds of reply.
    const auto logIn = [&](const char* reply) {
        seen.clear();
        Connect();
        Link().Auth();
        peer.ReadRequest();
        peer.Reply(reply);
        Wait([&] { return !seen.empty() || Link().IsAuthenticated(); });
    };
    constexpr const char* refusal = R"({"error":{"code":2}})";
    Link().SetLoginPass("guest", "secret");
    // The success makes this pair the one to go back to.
    logIn(R"({"profile":{}})");
    // Tries both a different login and the guest's own login with a wrong password, since the
    // latter must not replace the right one either.
    for (const char* login : {"friend", "guest"}) {
        // The second attempt must not overwrite the guest's login and password.
        Link().ConnectWithAccount("other", "guess");
        Link().ConnectWithAccount(login, "typo");
        logIn(refusal);
        EXPECT_EQ(seen, "main ");
        EXPECT_EQ(Link().GetLogin() + " " + Link().GetPass(), "guest secret");
    }

    // If the login has worked before, the player sees a message and the log-in dialog.
    logIn(refusal);
    EXPECT_EQ(seen, "refused ");
    // Once the friend's log-in has succeeded, a later refusal keeps that login and no longer goes
    // back to the guest.
    Link().ConnectWithAccount("friend", "hidden");
    logIn(R"({"profile":{}})");
    Link().Disconnect();
    logIn(refusal);
    EXPECT_EQ(seen, "refused ");
    EXPECT_EQ(Link().GetLogin(), "friend");
}

// Damaged preferences are replaced by empty ones, but the login has to survive.
TEST_F(AuthenticationTest, KnowsAPlayerWhosePreferencesAreLost) {
    const auto lose = [] { foundation::OpenPreferences(":memory:"); };
    // This is how older versions have stored the login.
    foundation::GetPreferences().SetString(Link().LoginKey(), "guest");
    // Login and password lie in different stores, and only the preferences are lost below.
    foundation::GetSecrets().Set(Link().PassKey(), "secret");
    LogIn();
    EXPECT_EQ(foundation::GetPreferences().GetInt("PushPermission"), 1);
    lose();
    EXPECT_EQ(Link().GetLogin(), "guest");

    // Here no log-in follows, so setting the pair must be enough to make the login survive.
    Link().SetLoginPass("friend", "hidden");
    lose();
    EXPECT_EQ(Link().GetLogin(), "friend");
    Link().ConnectWithNewAccount();
    EXPECT_FALSE(Link().HasLogin());
}

TEST_F(AuthenticationTest, LeavesForAnotherServerOnlyWhenTheAddressIsRight) {
    LogIn();
    // The port is not a number, so the call changes nothing and the connection stays.
    Link().ConnectToDebuggerServer("10.0.0.1:port");
    EXPECT_TRUE(Link().IsConnected());
    Link().ConnectToDebuggerServer("10.0.0.1:9092");
    EXPECT_EQ(seen, "main ");
    EXPECT_EQ(Link().Settings.conHost, "10.0.0.1");
    EXPECT_EQ(Link().Settings.name, "debug");

    // An IPv6 address contains colons itself. The brackets separate it from the port and are not
    // part of the host.
    const auto bracketed = ParseServerAddress("[::1]:80");
    ASSERT_TRUE(bracketed);
    EXPECT_EQ(bracketed->conHost, "::1");
}

}  // namespace
}  // namespace net
