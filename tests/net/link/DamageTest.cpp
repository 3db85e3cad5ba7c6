/*
 * Damages a valid server document at random and feeds it to the client in two ways: straight into
 * an account, and as packets over a real connection. There is hardly an expectation on the
 * results. The tests pass when the process survives, no exception escapes and the link comes to
 * its end.
 */
#include <random>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "net/LinkFixture.h"

namespace net {
namespace {

// Data that a broken or hostile server could send. It may end the connection, but do nothing worse.
struct DamageTest : LinkFixture {
    // Silences the log while damaged data is handled. The former sink is kept, because the
    // destructor has to put it back.
    DamageTest() : before(base::SetLogSink([](base::LogLevel, std::string_view) {})) {}
    ~DamageTest() override { base::SetLogSink(before); }

    // Makes zero to three changes, so about a quarter of the texts stay whole and reach the code
    // behind the parser. A change either cuts out one to six characters or replaces one, mostly by
    // a character that has a meaning in JSON, since arbitrary bytes would seldom get past the
    // parser.
    std::string Damage(std::string text) {
        for (auto changes = random() % 4; changes > 0 && !text.empty(); changes--) {
            const size_t at = random() % text.size();
            if (random() % 3 == 0) {
                text.erase(at, 1 + random() % 6);
            } else {
                // The 14 is the number of characters in the literal and has to change along with
                // it.
                text[at] = random() % 5 == 0 ? static_cast<char>(random()) : "0129-.\"{}[],:e"[random() % 14];
            }
        }
        return text;
    }

    // The fixed seed repeats the same sequence in each run, so a failure can be reproduced.
    std::mt19937 random{1};
    base::LogSink before;
};

// Only what appears here is ever damaged, so data that the account learns to read needs an entry
// here to be covered.
const char* const document =
    R"({"serverTime":1735000000000,"maxLevel":50,"heroLevelsExpDelta":[1,2],"heroLevelsUpgradePrice":[{"t":0,"v":5}],)"
    R"("chests":[{"type":0,"heroes":3,"price":{"t":2,"v":10},"abilities":[{"chance":60,"quality":2}]}],)"
    R"("clanInfo":{"rankRules":{"NOOB":{"canRankUp":["NOOB"]}}},"shared":{"zipLimit":"10240"},)"
    R"("campaignBosses":[{"name":"a","quest":7,"chest":1}],"otherProfiles":[{"id":"2","banTime":5}],)"
    R"("duelsPass":[{"id":"p","rating":5,"count":1}],"duels":[{"league":"GRAY_I","rating":{"min":0,"max":9}}],)"
    R"("survival":{"checkpoints":[{"cp":0},{"cp":2,"gold":5,"rollback":true}],"resurrectPrice":{"t":1,"v":10}},)"
    R"("profile":{"id":"1","level":3,"gold":5,"gems":6,"nextStarsChest":0,"keyValue":{"Hints":2},"tooltips":11,)"
    R"("storage":{"opened_chest":{"type":1,"heroes":[{"type":"Knight","count":1}]}},)"
    R"("quests":[{"id":"1","name":"1","state":"OPEN","public":{"requiredHeroes":["Knight"]}}],)"
    R"("heroes":[{"id":"a","agent":"Knight","locked":{"quest":"7"}}],"gameData":{"HeroesDPS":1.5},)"
    R"("tasks":[{"id":"S","bonus":2,"reward":{"gold":50}}],"dailyRewards":{"baseList":[{"type":"CHEST","chest":1}]},)"
    R"("survival":{"uuid":"r","distance":12.5,"ticketTime":5,"stage":2,"boosters":{"Heal":{"power":100}}},)"
    R"("duels":{"league":"GRAY_I","rating":3,"resetDuration":86400000,"resetPrice":{"t":1,"v":20},"enemies":[)"
    R"({"id":"d","profile":{"id":"2"},"heroes":[{"type":"Knight","level":0,"abilityPower":100,"x":0,"y":1}]}]},)"
    R"("clanBossEvent":{"state":"ROLL","targetDamage":9,"currentDamage":4,"members":[{"profile":{"id":"1"},"dmg":1}],)"
    R"("rewards":[{"gold":1}],"heroes":[{"id":"a","x":0,"y":1}],"mUpdate":[{"profile":"1","roll":5}]},)"
    R"("newsChannel":{"list":[{"id":"1","date":5,"reward":{"gold":1}}]},)"
    R"("clan":{"members":[{"id":"1","ct":5,"exp":{"d1":3}}],"notice":{"time":5}}}})";

TEST_F(DamageTest, LeavesTheAccountWhole) {
    Connect();
    for (int i = 0; i < 40'000; i++) {
        // Within 500 rounds the damage piles up in one account, so later texts also meet the odd
        // state that earlier ones left behind. Then a new account starts.
        if (i % 500 == 0) Account::Instance = std::make_shared<Account>();
        const std::string text = Damage(document);
        // A text that fails to parse or to apply throws, which is allowed here. The empty handler
        // ignores it.
        base::Guard(
            [&] {
                const base::JsonDocument damaged(text);
                Account::Instance->UpdateData(damaged.Root(), i % 2 == 0);
                // Hands every event the profile, whether or not that is the data it expects.
                for (const char* event :
                     {"NewLevel", "ClanKick", "ClanNewMember", "QuestsUpdate", "RateUs", "NewLeague"})
                    Account::Instance->HandleEvent(event, damaged.Root()["profile"]);
            },
            [](const char*) {});
        if (i % 500 == 0) {
            Link().Close();
            Connect();
        }
    }
}

TEST_F(DamageTest, EndsTheLinkAtMost) {
    for (int i = 0; i < 300; i++) {
        if (!Link().IsConnected()) Connect();
        Link().Auth();
        std::string packets;
        for (int packet = 0; packet < 5; packet++) {
            const std::string body = Damage(document);
            // Three of four packets have type 1 or 2, the others any from 0 to 11, so that unknown
            // types occur as well.
            packets += static_cast<char>(random() % 4 == 0 ? random() % 12 : 1 + random() % 2);
            // Writes the length as four bytes, the lowest first, and sometimes raises it by one
            // for a single byte. With a body of 0x0FFF bytes, a raise at shift 8 sends 0x10FF,
            // which is 256 too many. The client then takes the following packets for a part of
            // this body.
            for (int shift = 0; shift < 32; shift += 8)
                packets += static_cast<char>((body.size() + (random() % 8 == 0 ? 1 : 0)) >> shift);
            packets += body;
        }
        try {
            peer.SendBytes(packets);
            // Closing makes sure that the link ends even if all five packets were valid. Otherwise
            // the wait below might not finish.
            peer.Close();
        } catch (const std::exception&) {
            // The client may disconnect before it has received everything.
        }
        Wait([&] { return !Link().IsConnected(); });
    }
}

}  // namespace
}  // namespace net
