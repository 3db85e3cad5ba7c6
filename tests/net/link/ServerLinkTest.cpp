/*
 * Checks the connection itself: how replies find their requests, how packets are framed and
 * packed, when silence ends a link and which screen follows each end. A peer on a local socket
 * plays the server, while the client handles what has arrived when the engine runs a frame. The
 * fixture gathers replies, errors and other log lines as texts divided by bars, so that order and
 * count can be compared at once. Event lists and time limits are static, so handlers that refer to
 * a test have to be removed before it ends.
 */
#include "base/diagnostics/Log.h"
#include "base/serialization/Compressor.h"
#include "engine/canvas/Canvas.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/LinkFixture.h"

namespace net {
namespace {

using namespace std::literals;

// Sends a request at the moment when its scene object is destroyed.
struct Farewell : engine::Component {
    void OnDestroyed() override { TCPConnection::Instance->Send("farewell"); }
    ENGINE_CLASS(Farewell, (engine::Component))
};
ENGINE_TYPE(Farewell);

// A view whose template lacks its text.
struct BrokenCard : engine::Component {
    engine::Ref<engine::Canvas> text;
    // Nothing ever sets the reference, so each refresh fails with an error.
    void Refresh() { text->SetEnabled(true); }
    ENGINE_CLASS(BrokenCard, (engine::Component))
};
ENGINE_TYPE(BrokenCard);

struct ServerLinkTest : LinkFixture {
    ServerLinkTest() {
        // Errors go to a text of their own, so a test can demand that there are none. The sink
        // refers to this fixture and has to be replaced before the fixture is gone.
        before = base::SetLogSink([this](base::LogLevel level, std::string_view text) {
            (level == base::LogLevel::Error ? errors : log) += std::string(text) + "|";
        });
    }
    ~ServerLinkTest() override { base::SetLogSink(before); }

    // Ends each reply with a bar, so that even an empty reply leaves a trace.
    TCPConnection::Response Note() {
        return [this](std::string_view reply) { replies += std::string(reply) + "|"; };
    }

    std::string log;
    std::string errors;
    std::string replies;
    base::LogSink before;
};

TEST_F(ServerLinkTest, MatchesRepliesByTheirOrder) {
    Link().Send("first", Note());  // waits for the connection
    Connect();
    // A request without a callback still takes its place in the queue. Otherwise its reply "2"
    // would go to the third request.
    Link().Send("unheard");
    Link().Send("third", Note());
    EXPECT_TRUE(Link().HasAnyRequests());
    for (const char* request : {"first", "unheard", "third"}) EXPECT_EQ(peer.ReadRequest(), request);

    peer.Reply("1");
    // A pong answers no request and must not use up a place in the queue.
    peer.Send(PacketsType::PONG);
    peer.Reply("2");
    const auto packed = base::Compressor::CompressToByteArray(std::string_view("3"));
    peer.Send(PacketsType::ZIP_COMMAND, {reinterpret_cast<const char*>(packed.data()), packed.size()});
    // "1|3|" has four characters, so the wait ends when the third reply has been unpacked and
    // delivered.
    Wait([&] { return replies.size() > 3; });
    EXPECT_EQ(replies, "1|3|");
    EXPECT_FALSE(Link().HasAnyRequests());

    Link().Send("fourth", Note());
    peer.ReadRequest();
    peer.Reply("");
    Wait([&] { return replies.size() > 4; });
    EXPECT_EQ(replies, "1|3||");
}

// Requests that the old scene sends while it is destroyed must not reach the next server.
TEST_F(ServerLinkTest, DropsWhatASceneSaysAtItsEnd) {
    LogIn();
    // Needs a scene object that lives until the reconnect destroys the scene.
    engine::SceneObject::Create("Dialog").AddComponent<Farewell>();
    Link().Reconnect();
    Connect();
    Link().Auth();
    // The first thing that the new connection carries is the log-in and not "farewell".
    EXPECT_NE(peer.ReadRequest().find("Auth"), std::string::npos);
}

TEST_F(ServerLinkTest, PacksWhatIsLongerThanTheLimit) {
    // The limit arrives as a text. Exactly 20 characters still go out plain, and only 21 are
    // packed.
    LogIn(R"("shared":{"zipLimit":"20"})");
    Link().Send(std::string(20, 'a'));
    Link().Send(std::string(21, 'b'));
    EXPECT_EQ(peer.ReadRequest(), std::string(20, 'a'));
    EXPECT_EQ(peer.lastType, PacketsType::COMMAND);
    EXPECT_EQ(peer.ReadRequest(), std::string(21, 'b'));
    EXPECT_EQ(peer.lastType, PacketsType::ZIP_COMMAND);
}

TEST_F(ServerLinkTest, KeepsEventsUntilTheLogIn) {
    Connect();
    // The event comes before there is an account. It has to be applied after the reply, or the
    // reply's 5 would overwrite its 7.
    peer.Send(PacketsType::EVENT, R"({"UpdateAccount":{"maxLevel":7},"Unknown":1})");
    Link().Auth();
    peer.ReadRequest();
    peer.Reply(R"({"maxLevel":5})");
    Wait([&] { return Account::Instance && Account::Instance->maxLevel == 7; });
}

// An older event that is handled late would undo the changes of a newer reply.
TEST_F(ServerLinkTest, HandlesAllInTheOrderInWhichItCame) {
    const auto noted =
        TCPConnection::eventPushed.Add(nullptr, [this](std::string_view name, const base::JsonValue&) {
            replies += std::string(name) + "|";
            if (name == "close") Link().Close();
        });
    // Sends all packets in one piece, hangs up and then runs a single frame, so the whole order
    // has to be right within that frame.
    const auto together = [this](std::initializer_list<std::pair<PacketsType, std::string>> packets) {
        replies.clear();
        std::string bytes;
        for (const auto& [type, body] : packets) {
            bytes += static_cast<char>(type);
            // Only the lowest byte of the length is filled in, so a body may have at most 255
            // bytes. The suffix s keeps the zeros, at which a plain literal would end.
            bytes += static_cast<char>(body.size()) + "\0\0\0"s + body;
        }
        LogIn();
        // Two requests have to be waiting, because a reply without one would count as an error.
        for (const char* request : {"one", "two"}) {
            Link().Send(request, Note());
            peer.ReadRequest();
        }
        peer.SendBytes(bytes);
        HangUp();
        engine.Step(0.016f);
        return replies;
    };
    using enum PacketsType;
    // The names within one event keep their order too, and what arrived before the hang-up is
    // still handled.
    EXPECT_EQ(together({{EVENT, R"({"a":1,"b":1})"},
                        {EVENT, R"({"c":1})"},
                        {COMMAND, "1"},
                        {EVENT, R"({"d":1})"},
                        {COMMAND, "2"},
                        {EVENT, R"({"e":1})"}}),
              "a|b|c|1|d|2|e|");
    Link().Close();
    // The handler closes the link in the middle of the frame. The second reply and the last event
    // have already arrived but are dropped.
    EXPECT_EQ(together({{COMMAND, "1"}, {EVENT, R"({"close":1})"}, {COMMAND, "2"}, {EVENT, R"({"f":1})"}}),
              "1|close|");
    EXPECT_EQ(together({{EVENT, R"({"g":1})"}, {COMMAND, "1"}}), "g|1|")
        << "data of the last connection is dropped";
    TCPConnection::eventPushed.Remove(noted);
}

// The packets that end a connection, and the screens and errors that follow.
TEST_F(ServerLinkTest, LeadsEachEndToItsScreen) {
    const auto packet = [](char type, std::string_view length) { return type + std::string(length); };
    // The explicit size is needed, because a string made from the bare literal would end at its
    // first zero.
    const std::string nothing("\0\0\0\0", 4);
    // Lengths have their lowest byte first: 01 00 20 00 stands for 2097153 bytes, which is refused
    // before any body arrives. The last row announces five bytes but brings only two before the
    // connection closes. The password in a reply must reach the log only as asterisks.
    const std::tuple<std::string, const char*, const char*> cases[] = {
        {packet(5, nothing), "loading error ", ""},
        {packet(6, nothing), "loading double ", ""},
        {packet(7, nothing), "loading error ", "has ended the connection"},
        {packet(8, nothing), "loading error ", "has ended the connection"},
        {packet(3, nothing), "loading error ", "Unknown packet [PING]"},
        {packet(10, nothing), "loading error ", "Unknown packet [10]"},
        {packet('\xFF', "\xFF\xFF\xFF\xFF"), "loading error ", "Protocol error [4294967295]"},
        {packet(1, "\x01\0\x20\0"s), "loading error ", "A packet is too long"},
        {packet(9, "\x03\0\0\0abc"s), "loading error ", "The connection has failed"},
        {packet(1, "\x0c\0\0\0{\"pass\":\"x\"}"s), "loading error ",
         "Unknown command response. \n{\"pass\":\"***\"}"},
        {packet(1, "\x05\0\0\0ab"s), "loading error ", "Connection closed by remote"},
    };
    int closed = 0;
    Events::EventAccountClosed.Add(nullptr, [&] { closed++; });
    for (const auto& [bytes, screens, error] : cases) {
        SCOPED_TRACE(error);
        seen.clear();
        errors.clear();
        Connect();
        // Counts from here, so that only the end caused by the packet matters and not what
        // connecting may do.
        closed = 0;
        peer.SendBytes(bytes);
        peer.Close();
        Wait([&] { return !seen.empty(); });
        EXPECT_EQ(seen, screens);
        // An empty text in the table demands that no error is logged at all. The search below
        // finds an empty text anywhere, so it cannot tell.
        EXPECT_EQ(errors.empty(), std::string_view(error).empty());
        EXPECT_NE(errors.find(error), std::string::npos) << errors;
        EXPECT_FALSE(Link().IsConnected());
        EXPECT_EQ(closed, 1);
    }
    // The handler refers to a local variable and must not outlive the test.
    Events::EventAccountClosed.Clear();
}

TEST_F(ServerLinkTest, TellsADeletedAccountFromOneThatPlaysElsewhere) {
    // The same packet leads to two screens. Only a delete time that has already passed counts as
    // deleted, while one far in the future or none at all means a second log-in.
    for (const auto& [account, screens] :
         {std::pair(R"("profile":{"deleteTime":1000})", "loading deleted "),
          std::pair(R"("profile":{"deleteTime":9999999999999})", "loading double "),
          std::pair(R"("profile":{})", "loading double ")}) {
        seen.clear();
        LogIn(account);
        peer.Send(PacketsType::DOUBLE_LOGIN);
        Wait([&] { return !seen.empty(); });
        EXPECT_EQ(seen, screens) << account;
    }
}

TEST_F(ServerLinkTest, StartsAgainQuietlyAfterAPause) {
    LogIn();
    HangUp();
    // No frame runs between the hang-up and the pause, so the client learns of the loss only after
    // it resumes. It then goes back to the start without an error screen.
    engine.SetPaused(true);
    engine.SetPaused(false);
    engine.Step(0.016f);
    EXPECT_EQ(seen, "loading main ");
    EXPECT_EQ(Account::Instance, nullptr);
}

TEST_F(ServerLinkTest, DropsWhatWaitsWhenItCloses) {
    Connect();
    // The callback closes the link that is just delivering its reply.
    Link().Send("one", [&](std::string_view) {
        Link().Close();
        replies += "closed|";
    });
    Link().Send("two", Note());
    peer.ReadRequest();
    peer.ReadRequest();
    // Both replies come together, so the second one is already there when the first closes the
    // link. The literals are split because "\0" followed by a digit would be read as one octal
    // escape.
    peer.SendBytes(
        "\x01\x01\0\0\0"
        "1"
        "\x01\x01\0\0\0"
        "2"s);
    Wait([&] { return !replies.empty(); });
    // Gives the second reply time to appear by mistake before the result is compared.
    for (int i = 0; i < 20; i++) engine.Step(0.016f);
    EXPECT_EQ(replies, "closed|");
    EXPECT_FALSE(Link().HasAnyRequests());

    Connect();  // nothing of the old connection reaches the new one
    Link().Send("three", Note());
    EXPECT_EQ(peer.ReadRequest(), "three");
}

TEST_F(ServerLinkTest, WatchesASilentServer) {
    // The limits are shortened before a new connection is made, so that the test takes only
    // moments.
    TCPConnection::times = {.pingInterval = 50ms, .warningTimeout = 150ms};
    Link().Close();
    Connect();
    // The client pings by itself. Without an answer the warning follows, but the connection stays.
    peer.ReadPing();
    Wait([&] { return !seen.empty(); });
    EXPECT_EQ(seen, "silent ");
    // Repeats the reply, because on a busy machine a single one may be too old when the next frame runs.
    Wait([&] {
        peer.Send(PacketsType::PONG);
        return seen == "silent ok ";
    });

    TCPConnection::times.pingTimeout = 400ms;
    Link().Close();
    Link().Connect();
    // Accepts but never answers a ping, so this time the silence ends the link. The warning may
    // come first, hence the look at the last screen only.
    peer.Accept();
    Wait([&] { return seen.ends_with("error "); });
    EXPECT_NE(errors.find("Ping time out"), std::string::npos);
}

TEST_F(ServerLinkTest, GivesUpADeadServerWhateverThePlayerDoes) {
    TCPConnection::times = {.pingTimeout = 1s};
    Link().Close();
    Connect();
    Wait([&] {
        // The player's own requests must not count as signs of life from the server.
        if (Link().IsConnected()) Link().Send("tap");
        return seen.ends_with("error ");
    });

    // Sends more data than the network buffers, so that the writer has to wait. On a busy machine the ping
    // may time out before the buffers are full. Then the test tries again.
    const auto isWriteEnded = [&] { return errors.find("Write time out") != std::string::npos; };
    for (int i = 0; i < 10 && !isWriteEnded(); i++) {
        Connect();
        seen.clear();
        // Sends 40 MiB that the peer never reads.
        for (int j = 0; j < 40; j++) Link().Send(std::string(1 << 20, 'a'));
        Wait([&] { return seen.ends_with("error "); });
    }
    EXPECT_TRUE(isWriteEnded()) << errors;
}

TEST_F(ServerLinkTest, LeadsBackWhateverFailsWhenItCloses) {
    LogIn();
    int told = 0;
    // The first handler throws. The second must still be told, and the player must still reach the
    // error screen.
    const auto broken =
        TCPConnection::eventDisconnected.Add(nullptr, [] { throw std::runtime_error("The disk is full"); });
    const auto next = TCPConnection::eventDisconnected.Add(nullptr, [&] { told++; });
    peer.Close();
    Wait([&] { return seen == "loading error "; });
    EXPECT_EQ(told, 1);
    TCPConnection::eventDisconnected.Remove(broken);
    TCPConnection::eventDisconnected.Remove(next);
}

TEST_F(ServerLinkTest, StandsWhenAViewFailsButNotWhenAReplyDoes) {
    LogIn();
    int refreshed = 0;
    auto& card = engine::SceneObject::Create("Duels").AddComponent<BrokenCard>();
    // The card refreshes inside the event that the reply to "gift" raises. Its failure must stop
    // neither the next listener nor the rest of that callback.
    Events::EventAccountUpdated.Add<&BrokenCard::Refresh>(&card);
    const auto counting = Events::EventAccountUpdated.Add(nullptr, [&] { refreshed++; });
    Link().Send("gift", [this](std::string_view) {
        Events::EventAccountUpdated();
        replies += "whole";
    });
    Link().Send("next", Note());
    for (const char* answer : {"1", "2"}) {
        peer.ReadRequest();
        peer.Reply(answer);
    }
    // Also ends on any screen, so that a lost link fails the checks below instead of prolonging
    // the wait.
    Wait([&] { return replies == "whole2|" || !seen.empty(); });
    EXPECT_EQ(refreshed, 1);
    EXPECT_EQ(errors, "Duels, BrokenCard: A Ref to a Canvas is null|");
    EXPECT_TRUE(Link().IsConnected());

    // A failure in the callback of a reply is different from one in a view: it ends the
    // connection.
    Link().Send("broken", [](std::string_view) { throw std::runtime_error("no"); });
    peer.ReadRequest();
    peer.Reply("3");
    Wait([&] { return seen == "loading error "; });
    Events::EventAccountUpdated.Remove(counting);
}

TEST_F(ServerLinkTest, FindsAServerOnEitherProtocol) {
    // The loopback addresses of IPv4 and IPv6. Each round has a peer with a port of its own.
    for (const char* address : {"127.0.0.1", "::1"}) {
        Peer other(address);
        Link().Close();
        Link().Settings = {address, other.Port(), "Test"};
        Link().Connect();
        other.Accept();
        Wait([&] { return Link().IsConnected(); });
    }
}

TEST_F(ServerLinkTest, LogsNoSecrets) {
    // Requests and replies are logged in full only while this is active, so it covers the log-in
    // and is then switched off again.
    foundation::ApplicationSettings::IsDebugActive.SetValue(true);
    LogIn(R"("profile":{"id":"7","password":"treasure"})");
    foundation::ApplicationSettings::IsDebugActive.SetValue(false);
    EXPECT_NE(log.find(R"(REQUEST: {"cmd":"Auth")"), std::string::npos);
    EXPECT_NE(log.find(R"("pass":"***")"), std::string::npos);
    // Looks for the values themselves, so a secret would also be found under another key or in
    // another line.
    EXPECT_EQ(log.find(Link().GetPass()), std::string::npos);
    EXPECT_EQ(log.find("treasure"), std::string::npos);
}

}  // namespace
}  // namespace net
