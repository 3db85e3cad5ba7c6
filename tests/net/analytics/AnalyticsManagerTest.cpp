/*
 * Checks which analytics calls the game's events turn into. HeardReports takes the place of both
 * services and appends each call to one shared string, so the order across the services is checked
 * as well; calls of the second one start with "@". The fixtures own that string and remove the
 * services before it is destroyed. Further tests follow a tapped notification through OpenedPush,
 * and check the service that writes to a file, using real files in the temporary folder.
 */
#include "net/analytics/AnalyticsManager.h"

#include <fmt/format.h>
#include <signal.h>
#include <sys/resource.h>

#include <filesystem>
#include <functional>

#include "base/files/Files.h"
#include "net/AccountFixture.h"
#include "net/CommandFixture.h"
#include "net/analytics/AnalyticsPushListener.h"
#include "net/campaign/Quest.h"
#include "net/chests/Chest.h"
#include "net/services/AnalyticsFile.h"
#include "net/services/ScriptedPushes.h"
#include "net/shell/IRewardedAds.h"
#include "net/shell/OpenedPush.h"
#include "net/store/ExchangeOffers.h"

namespace net {
namespace {

using Currency = foundation::PriceInfo::CurrencyType;

// Writes the calls into one text: "event Auth; event AdView type=Piggy; ".
struct HeardReports : IAnalyticsService {
    // Keeps only a reference to the text, so the string has to outlive the service.
    HeardReports(std::string& heard, std::string mark) : heard(heard), mark(std::move(mark)) {}

    void Start(std::string_view key, std::string_view) override {
        heard += fmt::format("{}start {}; ", mark, key);
    }
    void SetDebug(bool) override {}
    void Call(std::string_view function, std::string_view name, ReportParameters parameters) override {
        heard += mark + std::string(function);
        // The name is left out when empty, as in "tutorial step=5; ", where the parameters
        // directly follow the function.
        if (!name.empty()) heard += fmt::format(" {}", name);
        for (const auto& [key, value] : parameters) heard += fmt::format(" {}={}", key, TextOf(value));
        heard += "; ";
    }

    // Amounts are joined without separators, so Restart 0 and SpellCast 5 become
    // "{Restart0SpellCast5}".
    static std::string TextOf(const ReportValue& value) {
        if (const auto* amounts = std::get_if<const Amounts*>(&value)) {
            std::string text = "{";
            for (const auto& [name, amount] : **amounts) text += fmt::format("{}{}", name, amount);
            return text + "}";
        }
        // The visitor has to compile for each type a value can hold. The pointer to amounts was
        // handled above and never gets here, but fmt rejects such a pointer at compile time, so it
        // needs a branch of its own.
        return std::visit(
            []<class T>(const T& one) {
                if constexpr (std::is_same_v<T, const Amounts*>)
                    return std::string();
                else
                    return fmt::format("{}", one);
            },
            value);
    }

    std::string& heard;
    std::string mark;
};

void Hear(std::string& heard) {
    AnalyticsManager::UseServices(std::make_unique<HeardReports>(heard, ""),
                                  std::make_unique<HeardReports>(heard, "@"));
}

struct AnalyticsManagerTest : AccountFixture {
    AnalyticsManagerTest() { Hear(heard); }
    // The body of the destructor runs before the members are destroyed, so the services are gone
    // while the string they refer to still exists.
    ~AnalyticsManagerTest() override { AnalyticsManager::UseServices(nullptr, nullptr); }

    // Clears the text first, so that only the calls made by this report are returned.
    std::string Listen(const std::function<void()>& report) {
        heard.clear();
        report();
        return heard;
    }

    std::string heard;
};

// The braces are doubled because fmt would take single ones for placeholders. The stars are set on
// the finished quest instead of being read from the JSON.
Quest MakeQuest(const char* name, int32_t bestStars) {
    const base::JsonDocument data(fmt::format(R"({{"id":"q","name":"{}"}})", name));
    Quest quest(data.Root());
    quest.completionStatus = bestStars;
    return quest;
}

TEST_F(AnalyticsManagerTest, TellsBothServicesInTheirWords) {
    using namespace AnalyticsManager;
    const base::JsonDocument exp(R"({"exp":25,"gems":5})");
    // Gold occurs twice: 7 from the chest itself and 3 from the ability. They have to be reported
    // as separate accruals, with the sources Chests and Chests_Ability.
    const base::JsonDocument chest(
        R"({"type":0,"from":"Task","gold":7,"heroAbilityPowers":[{"type":"Archer","power":150,"gold":3}]})");
    SimpleReward reward;
    reward.Gold = 4;
    reward.Exp = 9;
    // Each row pairs a report with the whole text that both services together have to hear, so an
    // additional call fails the test too. Tutorial(5), for example, tells only the first service
    // about a step, while Tutorial(-2) also tells the second one that the tutorial is completed.
    const std::pair<std::function<void()>, std::string> rows[] = {
        {[] {
             InAppPurchase("Key", InAppPurchaseType::Accelerator, 2, {Currency::Gems, 30});
         },
         "purchase Key type=Accelerator amount=2 price={Gems30}; "},
        {[] {
             // The same purchase as above, but paid in Stars: neither service may hear of it.
             InAppPurchase("Key", InAppPurchaseType::Accelerator, 2, {Currency::Stars, 30});
         },
         ""},
        // Bought experience is reported as an event, but not as an accrual.
        {[&] { BuyExp(StoreItemExp(exp.Root())); },
         "purchase Exp_25 type=Exp amount=25 price={Gems5}; event CurrencyEarned from=Shop currency=Exp "
         "value=25; "},
        {[&] { GatherQuest(reward); },
         "accrual Gold amount=4 source=GatherQuest type=Earned; event CurrencyEarned from=GatherQuest "
         "currency=Gold value=4; "},
        {[] { AdView(AdType::Piggy, "Mediation", AdShowResult::Finished); },
         "event AdView type=Piggy source=Mediation result=Finished; @event adView adType=Piggy "
         "source=Mediation result=Finished; "},
        {[] { Payment("7", 0.99, "gems100", "EUR"); },
         "payment 7 price=0.99 product=gems100 currency=EUR; @event purchase revenue=0.99 content=7 "
         "currency=EUR quantity=1; "},
        {[] { Tutorial(5); }, "tutorial step=5; "},
        {[] { Tutorial(-2); }, "tutorial step=-2; @event tutorialCompletion success=true; "},
        {[] { BeginDuel(battle::LeagueType::GREEN_III); }, "start Arena_3; "},
        {[&] { OpenChest(Chest(chest.Root())); },
         "accrual Gold amount=7 source=Chests type=Earned; event CurrencyEarned from=Chests currency=Gold "
         "value=7; accrual Gold amount=3 source=Chests_Ability type=Earned; event CurrencyEarned "
         "from=Chests_Ability currency=Gold value=3; event OpenChest from=Task type=StarGray; event "
         "HeroAbility chestFrom=Task chestType=StarGray type=Archer power=150 quality=Legendary gold=3; "},
    };
    for (const auto& [report, told] : rows) EXPECT_EQ(Listen(report), told);
}

TEST_F(AnalyticsManagerTest, JudgesABattleByTheStarsFromBefore) {
    struct Row {
        int32_t best, stars;
        bool isRestart;
        const char* told;
    };
    // A battle succeeds only if it brings more stars than the earlier best. 2 stars after a best
    // of 1 give success and Stars2. 2 stars after a best of 3 give no success, and Stars3 names
    // the earlier best.
    const Row rows[] = {
        {0, 0, true, "success=false duration=2 spent={Restart0SpellCast5} earned={}; "},
        {1, 2, false, "success=true duration=2 spent={SpellCast5Stars2} earned={}; "},
        {3, 2, false, "success=false duration=2 spent={SpellCast5Stars3} earned={}; "},
        {3, 0, false, "success=false duration=2 spent={Death0SpellCast5} earned={}; "},
    };
    for (const Row& row : rows) {
        const std::string told = Listen([&] {
            // Duration 2 and SpellCast5 come from PlayedBattle{2, 5}. The five click counts all
            // differ, so that two swapped fields would show up in the text.
            REPORT(CompleteQuest, MakeQuest("4", row.best), PlayedBattle{2, 5}, {}, row.stars, row.isRestart,
                   SpellClicks{1, 2, 3, 4, 5});
        });
        EXPECT_EQ(told, std::string("finish Quest_4 ") + row.told +
                            "event ClickInfo id=Quest_4 Success=1 NoMana=2 Cooldown=3 Miss=4 Stunned=5; ");
    }
}

TEST_F(AnalyticsManagerTest, TheServerChangesThePlayersCard) {
    heard.clear();
    // The calls come in a fixed order, whatever the order of the keys: set, send, unset,
    // increment, clear. Values of an unsuitable type are skipped one by one: the text "no" for an
    // increment, the number 2 among the names, and the null for "e".
    Push("Devtodev", R"({"ClearUserData":1,"Increment":{"n":2,"x":"no"},"UnsetUserData":["a",2,"b"],
                         "SetUserData":{"a":1,"b":"x","c":1.5,"d":true,"e":null}})");
    EXPECT_EQ(heard,
              "property a value=1; property b value=x; property c value=1.5; property d value=true; send; "
              "unset name=a name=b; increment n value=2; clear; ");
}

struct PushTest : CommandFixture {
    PushTest() { Hear(heard); }
    ~PushTest() override {
        AnalyticsManager::UseServices(nullptr, nullptr);
        // These flags are static and would otherwise carry over into the next test.
        OpenedPush::isReceived = false;
        OpenedPush::Clean();
    }
    std::string heard;
};

TEST_F(PushTest, WhatWasTappedBeforeTheLogInLeadsThereAfterIt) {
    // The tap comes before the services are started, so it is only remembered here. Create picks
    // it up later, reports it and sets isAboutClanBoss.
    ScriptedPushes::Get().Push("clanBossRoll", true);
    EXPECT_FALSE(OpenedPush::IsKnown());
    // Only the first service gets a key, so the second one is started with an empty one.
    const base::JsonDocument settings(R"({"devtodev":{"androidApp":"key"}})");
    Account::Instance->UpdateData(settings.Root());
    heard.clear();
    AnalyticsManager::Create();
    EXPECT_EQ(heard, "@start ; start key; event StartedFromNotification id=push_notification; ");
    EXPECT_TRUE(OpenedPush::isAboutClanBoss);
    // Only the beginning is compared, because the token itself follows. Reading the request also
    // takes it off the connection, so the next read gets the one sent at log-in.
    EXPECT_TRUE(peer.ReadRequest().starts_with(R"({"cmd":"LinkPushToken","googleToken":")"));
    // The notification is reported once per process, and the token is sent at each log-in.
    heard.clear();
    // A second Create starts nothing again: the text heard begins with the calls of Auth.
    AnalyticsManager::Create();
    AnalyticsManager::Auth(true);
    EXPECT_EQ(heard, "@user 7; user 7 level=1; event Auth; property NotificationsEnabled value=true; ");
    EXPECT_TRUE(peer.ReadRequest().starts_with(R"({"cmd":"LinkPushToken")"));

    int opened = 0;
    const auto subscription = OpenedPush::eventOpened.Add(nullptr, [&] { opened++; });
    // A tapped notification with an unknown text doesn't raise the event.
    ScriptedPushes::Get().Push("nothing known", true);
    EXPECT_EQ(opened, 0);
    ScriptedPushes::Get().Push("supportReply", true);
    EXPECT_EQ(opened, 1);
    EXPECT_FALSE(OpenedPush::isAboutClanBoss) << "the last one counts";
    EXPECT_FALSE(OpenedPush::isReceived);
    // Without a tap the notification only sets isReceived, and its subject isn't taken over.
    ScriptedPushes::Get().Push("newPrivateMessage", false);
    EXPECT_TRUE(OpenedPush::isReceived);
    EXPECT_FALSE(OpenedPush::isAboutChat);
    // The event outlives the test, while the callback refers to a local counter.
    OpenedPush::eventOpened.Remove(subscription);
}

TEST(AnalyticsFileTest, KeepsALineForEachCallUntilItIsFull) {
    const engine::Engine engine;
    // The process id keeps test runs that go on at the same time from sharing a file.
    const std::string path = std::filesystem::temp_directory_path() / fmt::format("reports{}", ::getpid());
    AnalyticsFile file(path, "analytics");
    // A call before Start is dropped and doesn't even create the file.
    file.Call("event", "Early", {});
    EXPECT_FALSE(std::filesystem::exists(path));
    file.Start("key", "");
    // The parameter holds only a pointer to the amounts, so they need a variable that lives
    // through the call.
    const Amounts spent{{"Stars", 2}};
    const std::pair<std::string_view, ReportValue> parameters[] = {{"success", true}, {"spent", &spent}};
    file.Call("finish", "Quest \"4\"", parameters);
    const std::string text = base::ReadFile(path);
    // Skips the line that Start wrote and parses the rest. This only works if the quotes in the
    // name were escaped.
    const base::JsonDocument line(text.substr(text.find('\n') + 1));
    EXPECT_EQ(line.Root()["name"].AsString(), "Quest \"4\"");
    EXPECT_EQ(line.Root()["parameters"]["spent"]["Stars"].AsInt(), 2);
    // One byte above the limit is enough: the next call starts the file over instead of appending,
    // which leaves it below 200 bytes.
    std::filesystem::resize_file(path, AnalyticsFile::mostBytes + 1);
    file.Call("event", "Late", {});
    EXPECT_LT(std::filesystem::file_size(path), 200u);
    std::filesystem::remove(path);
}

TEST(AnalyticsFileTest, LeavesNoHalfLineOnAFullDisk) {
    const engine::Engine engine;
    const std::string path = std::filesystem::temp_directory_path() / fmt::format("full{}", ::getpid());
    AnalyticsFile file(path, "analytics");
    file.Start("key", "");
    const std::string before = base::ReadFile(path);
    // By default this signal ends the process when a file grows past the limit. Once it is
    // ignored, the write fails with an error instead.
    signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    // Leaves room for 20 more bytes, which is less than a line needs, so the write breaks off in
    // the middle. The hard limit is kept, because an ordinary process couldn't raise it again.
    const rlimit full{before.size() + 20, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    file.Call("event", "Lost", {});
    // The limit applies to all files the process writes, so it is lifted before anything else is
    // done.
    setrlimit(RLIMIT_FSIZE, &usual);
    // The part of the line that still fitted has to be removed again.
    EXPECT_EQ(base::ReadFile(path), before);
    std::filesystem::remove(path);
}

}  // namespace
}  // namespace net
