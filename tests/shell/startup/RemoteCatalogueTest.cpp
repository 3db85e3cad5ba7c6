/*
 * Checks which remote assets are reported as newer than those known so far. Update plays a data
 * center that sends one JSON reply, and returns what was logged. Replies build on each other: a
 * number counts as an update compared with the one from an earlier reply.
 */
#include "base/diagnostics/Log.h"
#include "net/CommandFixture.h"
#include "shell/startup/RemoteCatalogueSettings.h"

namespace shell {
namespace {

struct RemoteCatalogueTest : net::CommandFixture {
    RemoteCatalogueTest() {
        base::SetLogSink([this](base::LogLevel, std::string_view line) { log += std::string(line) + "|"; });
    }
    // The sink writes to a member of this fixture, so it must not outlive it.
    ~RemoteCatalogueTest() override { base::SetLogSink({}); }

    // Returns the log after this reply from the data center.
    std::string Update(const std::string& answer) {
        const auto web = std::make_unique<net::Peer>();
        net::Account::Instance->DataCenter = "http://127.0.0.1:" + std::to_string(web->Port());
        RemoteCatalogueSettings::AdjustURL();
        EXPECT_EQ(RemoteCatalogueSettings::RemoteBaseURL, net::Account::Instance->DataCenter);
        web->Accept();
        web->SendBytes("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(answer.size()) + "\r\n\r\n" +
                       answer);
        Wait([this] { return !log.empty(); });
        // Emptying the log here lets the next call wait for a new line.
        return std::exchange(log, {});
    }

    std::string log;
};

TEST_F(RemoteCatalogueTest, TakesWhatIsNewerAndForgetsItWithTheCache) {
    EXPECT_EQ(Update(R"({"content":1,"heroes":4})"), "Available Update:\ncontent\nheroes|");
    // Content rose from 1 to 2 while heroes stayed at 4, so one name is left.
    EXPECT_EQ(Update(R"({"content":2,"heroes":4})"), "Available Update:\ncontent|");
    EXPECT_EQ(Update(R"({"content":2,"heroes":4})"), "No Available Update|");
    RemoteCatalogueSettings::ClearCache();
    EXPECT_EQ(Update(R"({"content":2})"), "Available Update:\ncontent|");

    EXPECT_TRUE(Update("<p>Log in, please</p>").starts_with("The remote assets can't be used"));
    // The unusable reply has changed nothing: content 2 is still known.
    EXPECT_EQ(Update(R"({"content":2})"), "No Available Update|");

    net::Account::Instance->DataCenter.clear();
    RemoteCatalogueSettings::AdjustURL();
    EXPECT_EQ(std::exchange(log, {}), "No Available Update|");
    EXPECT_EQ(RemoteCatalogueSettings::RemoteBaseURL, "");
}

}  // namespace
}  // namespace shell
