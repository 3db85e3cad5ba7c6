/*
 * Checks how an account takes in what the server sends. Whole documents, updates of the profile
 * and named events go in through the fixture, and the tests then read the account, its managers
 * and some static settings. Within a test the steps build on each other, since a message changes
 * what the earlier ones left behind.
 */
#include "net/account/Account.h"

#include "base/json/JsonError.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/AccountFixture.h"
#include "net/account/Activities.h"
#include "net/account/AppEvents.h"
#include "net/chests/ChestKeysManager.h"
#include "net/clans/Clan.h"
#include "net/clans/ClanInfo.h"
#include "net/daily/DailyRewardInfo.h"
#include "net/daily/DailyTasksManager.h"
#include "net/link/TCPConnection.h"

namespace net {
namespace {

using namespace std::chrono_literals;
using AccountTest = AccountFixture;

TEST_F(AccountTest, TakesTheServersSettings) {
    // Numbers come as text here: "20" gives 20, while "many", "x" and the bare number 7 all end as
    // 0. The switches differ among themselves: "0" turns UseClanInvite off but leaves
    // Multithreading on, and "yes" turns DefaultDTS on.
    Document(R"({"shared":{"multithreading":"0","zipLimit":"many","starterOffer":"x","selfAdDuration":"20",
        "useClanInvite":"0","defaultDTS":"yes","hintUpgrade":7,"useRUStore":"3"}})");
    EXPECT_TRUE(Mine().Multithreading);
    EXPECT_EQ(Mine().ZipLimit, 0);
    EXPECT_EQ(Mine().StarterOffer, 0);
    EXPECT_EQ(Mine().SelfAdDuration, 20);
    EXPECT_FALSE(Mine().UseClanInvite);
    EXPECT_TRUE(Mine().DefaultDTS);
    EXPECT_TRUE(foundation::ApplicationSettings::IsDamageTextActive.Value());
    EXPECT_EQ(Mine().hintUpgrade, 0);
    EXPECT_EQ(Mine().RUStoreOpenLevel, 3);
    EXPECT_EQ(updates, 0);
    // The switch for damage texts must follow the server in both directions, so the second
    // document turns it off again.
    Document(R"({"shared":{"defaultDTS":"0"}})");
    EXPECT_FALSE(foundation::ApplicationSettings::IsDamageTextActive.Value());
}

TEST_F(AccountTest, TellsTimesByTheDevicesClock) {
    const auto now = foundation::Now();
    const int64_t unix =
        std::chrono::duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count();
    // The server's clock is an hour ahead. The tower's reward is due in ten minutes.
    const std::string document = R"({"serverTime":)" + std::to_string(unix + 3'600'000) +
                                 R"(,"profile":{"towerRewardTime":)" + std::to_string(unix + 4'200'000) +
                                 R"(,"deleteTime":-5}})";
    Document(document.c_str());
    // 4,200,000 - 3,600,000 = 600,000 ms, which is ten minutes from now on the device. The 2 ms
    // allow for the cut to whole milliseconds and for rounding.
    EXPECT_LT(std::chrono::abs(Mine().towerRewardTime - now - 10min), 2ms);
    EXPECT_EQ(Mine().DeletionTime(), base::MinDateTime);
    // This document has no serverTime, which puts the correction back to zero. A deleteTime of
    // null means that no deletion is planned, whereas the negative one above became the earliest
    // date.
    Document(R"({"profile":{"deleteTime":null}})");
    EXPECT_FALSE(Mine().IsAccountMarkForDeletion());
    EXPECT_EQ(Mine().correctSpan.count(), 0);
    // Documents that had to wait while the app was paused contain an old server time, which isn't used.
    TCPConnection::Create();
    engine.SetPaused(true);
    Document(document.c_str());
    EXPECT_EQ(Mine().correctSpan.count(), 0);
}

TEST_F(AccountTest, CountsMoneyUpLater) {
    // Real() is what the player owns and Visual() what the screen shows. Of the 650 gold the
    // level's 50 are held back, so 600 are shown. Return(80) gives back more than was held, and
    // the shown amount stops at 650. The second event has no level and holds nothing back.
    Update(R"({"gold":500,"gems":10})", true);
    EXPECT_EQ(Mine().goldController.Visual(), 500);
    Update(R"({"gold":650,"gems":10})");
    Push("NewLevel", R"({"level":1,"gold":50,"gems":0})");
    EXPECT_EQ(Mine().goldController.Real(), 650);
    EXPECT_EQ(Mine().goldController.Visual(), 600);
    Mine().goldController.Return(80);
    EXPECT_EQ(Mine().goldController.Visual(), 650);
    Push("NewLevel", R"({"gold":50})");
    EXPECT_EQ(Mine().goldController.Visual(), 650);

    using Currency = foundation::PriceInfo::CurrencyType;
    // A price equal to the amount can be paid, 11 gems with 10 owned can't, and a price in stars
    // is refused even at 0.
    EXPECT_TRUE(Mine().CheckPrice({Currency::Gold, 650}));
    EXPECT_FALSE(Mine().CheckPrice({Currency::Gems, 11}));
    EXPECT_FALSE(Mine().CheckPrice({Currency::Stars, 0}));
}

TEST_F(AccountTest, StopsAtMoneyThatIsNone) {
    // The gold is taken before the bad gems throw, and the name isn't reached, although it comes
    // first in the document. So the account's own reading order decides what is kept, not the
    // order of the text.
    EXPECT_THROW(Update(R"({"name":"late","gems":"x","gold":5})"), base::JsonError);
    EXPECT_EQ(Mine().goldController.Real(), 5);
    EXPECT_EQ(Mine().profile->name, "");
}

TEST_F(AccountTest, KeepsTheTypesOfItsValues) {
    // A value keeps its JSON type: 5 and "5" are different, and asking for "b" as a number throws
    // instead of converting. Hints is a set of bits; 2048 is 1 << 11, the bit for Tips.
    Update(R"({"keyValue":{"a":5,"b":"5","c":true,"Hints":2048}})");
    EXPECT_EQ(Mine().GetCachedInt("a", 0), 5);
    EXPECT_EQ(Mine().GetCachedString("b", ""), "5");
    EXPECT_TRUE(Mine().GetCachedBool("c", false));
    EXPECT_EQ(Mine().GetCachedInt("none", 7), 7);
    EXPECT_THROW(Mine().GetCachedInt("b", 0), base::JsonError);
    EXPECT_TRUE(Mine().IsHint(Account::Hint::Tips));
    EXPECT_FALSE(Mine().IsHint(Account::Hint::Duel));
    // A null in place of the whole object empties the cache.
    Update(R"({"keyValue":null})");
    EXPECT_FALSE(Mine().ContainsCached("a"));
}

TEST_F(AccountTest, OpensPartsOfTheGameByLevel) {
    // At level 4, a limit of 5 locks the duels, and a limit of 4 already opens the shop. The text
    // "5" doesn't lock the clans.
    Update(R"({"level":4,"activities":{"OPEN_ARENA":5,"OPEN_CLANS":"5","LOCK_SHOP":4}})");
    EXPECT_TRUE(Activities::IsDuelsLocked());
    EXPECT_FALSE(Activities::IsClanLocked());
    EXPECT_FALSE(Activities::IsShopLocked());
    // Without an account the clans count as locked, though this player had them open. The account
    // has to be back before the next update.
    const auto account = std::exchange(Account::Instance, nullptr);
    EXPECT_TRUE(Activities::IsClanLocked());
    Account::Instance = account;
    // The limits are static and would outlive this test, so they are set back to 0.
    Update(R"({"activities":{"OPEN_ARENA":0,"LOCK_SHOP":0}})");
}

TEST_F(AccountTest, OpensChestsWithKeys) {
    // The updates go to one account in this order, so a case may depend on those before it.
    // Reordering them can change the expected answers.
    const std::pair<const char*, bool> cases[] = {{R"({"chestKeys":{"keys":0}})", true},
                                                  {R"({"chestKeys":{"maxKeys":5}})", false},
                                                  {R"({"chestKeys":{"keys":1}})", true},
                                                  {R"({"chestKeys":{"maxKeys":0}})", false}};
    for (const auto& [update, canOpen] : cases) {
        Update(update);
        EXPECT_EQ(Mine().chestKeysManager->CanOpenChest(), canOpen) << update;
    }
}

TEST_F(AccountTest, SortsTheTasksOfTheDay) {
    // D and B are done but not yet claimed and come first, C is unfinished, and the claimed A goes
    // last. The count of 2 is D and B.
    Update(R"({"tasks":[
        {"id":"A","name":"STARS","progress":1,"required":1,"rewarded":true},
        {"id":"B","name":"DUELS_WIN","progress":1,"required":1,"bonus":3,"reward":{"gold":100,"exp":10}},
        {"id":"C","name":"STARS","progress":0,"required":1,"bonus":0},
        {"id":"D","name":"STARS","progress":1,"required":1}]})");
    std::string order;
    for (const auto& task : Mine().tasksManager->tasks) order += task->Id;
    EXPECT_EQ(order, "DBCA");
    EXPECT_EQ(Mine().tasksManager->CompletedNotRewardedCount(), 2);
    // Index 1 is B after the sorting. Its bonus multiplies the gold, 100 * 3 = 300, but not the
    // experience. C's bonus of 0 is read as 1.
    const DailyTask& task = *Mine().tasksManager->tasks[1];
    EXPECT_EQ(task.Reward()->Gold, 300);
    EXPECT_EQ(task.Reward()->Exp, 10);
    EXPECT_EQ(Mine().tasksManager->tasks[2]->Bonus(), 1);

    // The base gift for day 0 is already taken, and the open one in the VIP list doesn't count for
    // this player, who isn't given VIP status.
    Update(R"({"dailyRewards":{"baseList":[{"type":"GOLD","days":0,"done":true},{"type":"GOLD"}],
        "vipList":[{"type":"GOLD","days":0}]}})");
    EXPECT_FALSE(Mine().HasDailyGift());
}

TEST_F(AccountTest, FollowsItsClan) {
    Push("ClanLeave", R"({"target":"1"})");  // there is no clan yet
    EXPECT_EQ(updates, 0);
    EXPECT_EQ(Mine().ClanRank(), ClanRankEnum::NOOB);

    // When both joinLevel and j_l are present, j_l wins. The unknown rank "?" in the list must not
    // disturb the known one beside it.
    Document(R"({"clanInfo":{"rankRules":{"OFFICER":{"canInvite":true,"canRankKick":["NOOB","?"]},"KING":{}}},
        "profile":{"id":"1","clan":{"id":"c","joinLevel":10,"j_l":12,"maxMembers":9,
        "members":[{"id":"1","rank":"OFFICER"},{"id":"2","rank":"NOOB"},{"id":"17"},{"id":"4"}]}}})");
    Clan& clan = *Mine().clan;
    EXPECT_EQ(clan.joinLevel, 12);
    EXPECT_EQ(clan.Me()->id, "1");
    // The player is an officer, whose rules allow kicking a NOOB. They name no rank to promote, so
    // CanRankUp is false.
    EXPECT_TRUE(clan.GetMember("2")->CanKick());
    EXPECT_FALSE(clan.GetMember("1")->CanKick());
    EXPECT_FALSE(clan.GetMember("2")->CanRankUp());

    // The player's new values also appear in the clan's list of members.
    Push("UpdateAccount",
         R"({"profile":{"level":8,"power":970,"duels":{"league":"GREEN_II","rating":560}}})");
    EXPECT_EQ(clan.Me()->profile->level, 8);
    EXPECT_EQ(clan.Me()->power, 970);
    EXPECT_EQ(clan.Me()->arenaRating, 560);
    EXPECT_EQ(clan.Me()->arenaLeague, battle::LeagueType::GREEN_II);

    // An invitation needs level 4, even though the clan's joinLevel is 12.
    Profile stranger;
    stranger.id = "9";
    stranger.level = 3;
    EXPECT_FALSE(ClanInfo::CanInviteToMyClan(stranger).isPossible);
    stranger.level = 4;
    EXPECT_TRUE(ClanInfo::CanInviteToMyClan(stranger).isPossible);
    stranger.id = "2";
    EXPECT_TRUE(ClanInfo::CanInviteToMyClan(stranger).isMember);

    // Each row gives the event, its payload, the expected number of updates and the members left,
    // with -1 for no clan. The rows build on each other: 17 as a number still finds the id "17",
    // the list ["4","5"] removes just the 4, and a plain number for members sets the count alone.
    const std::tuple<const char*, const char*, int, int> events[] = {
        {"ClanOnline", R"({"id":"1"})", 0, 4},  // the id is the player's own
        {"ClanOnline", R"({"id":"99"})", 0, 4},
        {"ClanOnline", R"({"id":"2"})", 1, 4},
        {"ClanLeave", R"({"target":17})", 1, 3},
        {"ClanLeave", R"({"target":["4","5"]})", 1, 2},
        {"ClanNewMember", R"({"members":[{"id":"6"}]})", 1, 3},
        {"ClanUpdate", "{}", 0, 3},
        {"ClanUpdate", R"({"clan":{"members":17}})", 1, 17},
        {"ClanKick", R"({"target":"1","profile":{"clan":null}})", 1, -1},
        {"UpdateAccount", R"({"profile":{"clan":{"unreadCount":0}}})", 1, -1},  // the player has no clan
    };
    for (const auto& [name, payload, told, members] : events) {
        updates = 0;
        Push(name, payload);
        EXPECT_EQ(updates, told) << name << payload;
        EXPECT_EQ(Mine().clan ? Mine().clan->membersCount : -1, members) << name << payload;
    }
}

TEST_F(AccountTest, AveragesWhatMembersBring) {
    const auto ago = [](auto span) {
        const auto moment = foundation::Now() - span;
        return std::to_string(
            std::chrono::duration_cast<std::chrono::milliseconds>(moment.time_since_epoch()).count());
    };
    // A member counts as at least one day old: 3 stars in 12 hours average 3, not 6. After four
    // days, 10 / 4 = 2.5 gives 2 and 14 / 4 = 3.5 gives 4, so halves go to the even number. The
    // week is the sum of the days, 2 + 1 = 3.
    const std::tuple<std::string, int, int> cases[] = {
        {ago(12h), 3, 3}, {ago(96h), 10, 2}, {ago(96h), 14, 4}};
    for (const auto& [joined, stars, average] : cases) {
        const base::JsonDocument data(R"({"ct":)" + joined + R"(,"stars":{"d1":2,"d7":1,"total":)" +
                                      std::to_string(stars) + "}}");
        Member member("1");
        member.UpdateData(data.Root());
        EXPECT_EQ(member.StarsAverage, average);
        EXPECT_EQ(member.StarsWeek, 3);
    }
}

}  // namespace
}  // namespace net
