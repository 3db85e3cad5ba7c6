/*
 * Runs a game server and a shop's payment journal side by side in one process and checks what a
 * payment does to an account. A test writes payments into the journal file, calls Tick so that the
 * server reads them, and then looks at the replies, the pushes and the captured log. The two sides
 * meet only in that file, so a test can damage, delete or replace it. Start puts a new server on
 * the same database, which shows what survives a restart and brings changed rules into use. Time
 * stands still unless a test moves it.
 */
#include <fmt/format.h>

#include <cmath>
#include <filesystem>
#include <fstream>

#include "Journal.h"
#include "base/diagnostics/Log.h"
#include "server/Payments.h"
#include "server/Player.h"

namespace server {
namespace {

constexpr const char* gems100 = "com.velmora.zelvan.gems100";
constexpr const char* gems500 = "com.velmora.zelvan.gems500";

// A family that can fail after a payment has already changed the account. Like a full disk, it can also make
// SQLite roll back the whole transaction.
bool isBroken = false, isDiskFull = false;
// The two switches are globals that outlive a test, so a test that sets one has to clear it before
// it ends. Only ExpWon fails, so a product has to contain experience to be hit: one with gems
// alone still goes through.
const Family breaking{.name = "breaking", .count = [](Call& call, Deed deed, int64_t) {
                          if (deed != Deed::ExpWon) return;
                          // The transaction is already gone when the exception below reaches the
                          // caller, so the caller can't count on being able to roll back or commit
                          // it.
                          if (isDiskFull) call.db.Run("ROLLBACK");
                          if (isBroken || isDiskFull) throw std::runtime_error("It is broken");
                      }};

// Works on a copy, so the list that Families returns stays as it is. The pointer to breaking stays
// valid, since that object lives as long as the process.
std::vector<const Family*> WithBreaking() {
    std::vector<const Family*> all(Families().begin(), Families().end());
    all.push_back(&breaking);
    return all;
}

// A player with the first 100 gems, and a shop beside the server.
struct StoreTest : testing::Test {
    // The process id keeps test processes that run at the same time out of each other's folders.
    // Tests within one process share the name, which is why the destructor has to remove the
    // folder.
    StoreTest()
        : folder(std::filesystem::temp_directory_path() / fmt::format("store{}", ::getpid())),
          rules(ReadRules()) {
        create_directories(folder);
        // The same file that the member shop writes to. This is the only link between the payments
        // of a test and the server.
        rules.payments = folder / "shop.db";
        // The lambda holds a pointer to this fixture, so the previous sink has to be put back
        // before the fixture is gone.
        before = base::SetLogSink([this](base::LogLevel, std::string_view text) { log.emplace_back(text); });
        Start();
    }
    ~StoreTest() override {
        // The player was made with a reference to the game and goes first. The log sink is put
        // back only after both, so whatever they log while they end still lands in this fixture's
        // log.
        player.reset();
        game.reset();
        base::SetLogSink(before);
        remove_all(folder);
    }

    // The old server is destroyed before the new one opens the same database. Tests that change
    // rules call this afterwards. It also drops pushes that nobody has looked at yet, so
    // completions have to be taken before a restart.
    void Start() {
        player.reset();
        game.reset();
        game = std::make_unique<GameServer>(folder / "server.db", rules, families);
        // Reads the member at each call, so a test moves the server's time just by changing now.
        game->clock = [this] { return now; };
        player = std::make_unique<Player>(*game);
        player->LogIn("buyer");
        game->Order("role 1001 1");
        player->pushes.clear();
    }
    // Works only if the account has no unconfirmed payment for the same product, because the
    // journal refuses a second one. A test that pays twice has to call Confirm in between. The
    // assertion ends only this helper and not the test, though the test is still marked as failed.
    void Pay(const char* product, const char* account = "1001") {
        ASSERT_TRUE(shop.Pay({.account = account, .product = product, .cents = 99, .currency = "EUR"}));
    }
    // Asks for nothing of each currency, so the profile in the reply shows the balance without
    // changing it. The tests count from the 100 gems that a new player has.
    int64_t Gems() {
        return player->Ask(R"({"cmd":"PLZGiveMeTheMoney","gold":0,"gems":0,"stars":0})")["profile"]["gems"]
            .AsLong();
    }
    // How many lines of the log contain this text.
    int64_t CountLogged(std::string_view text) const {
        return std::ranges::count_if(log,
                                     [&](const std::string& line) { return line.find(text) != line.npos; });
    }
    // The purchases that were reported as complete since the last call.
    std::string TakeCompletions() {
        std::string text;
        // The exchange leaves the list empty, so a purchase is seen by one call only. Pushes of
        // other kinds are thrown away along with it.
        for (const std::string& push : std::exchange(player->pushes, {})) {
            const base::JsonDocument document(push);
            GetArray(document.Root(), "CompletePurchases", [&](base::JsonValue entry) {
                text += fmt::format("{} by {}; ", entry["id"].AsString(), entry["store"].AsString());
            });
        }
        return text;
    }
    // The ids on a shelf without their common prefix. Limited products show how many can still be bought.
    static std::string Describe(base::JsonValue store, const char* shelf) {
        std::string text;
        GetArray(store["inapp"][shelf], [&](base::JsonValue ware) {
            const std::string_view id = ware["id"].AsString();
            // "com.velmora.zelvan.frost1" becomes "frost1". For an id without a dot, such as
            // "LegendChestX5", rfind returns npos, and npos + 1 wraps around to 0, so the whole id
            // is kept. Each entry ends with a space, which the expected texts have to include.
            text += fmt::format("{} ", id.substr(id.rfind('.') + 1));
            GetIntValue(ware, "availableCount", [&](int32_t left) { text += fmt::format("({}) ", left); });
        });
        return text;
    }
    // This reply isn't narrowed to what the player still lacks, unlike the profile after a login:
    // ABoughtPetJoinsTheHeroes finds companion1 here but not in the result of Return.
    std::string OnSale(const char* shelf) {
        return Describe(player->Ask(R"({"cmd":"ClearOffers"})")["profile"]["store"], shelf);
    }
    // Logs the player in again after this time, and returns the profile.
    base::JsonValue Return(int64_t hours = 0) {
        game->Leave(*player);
        // The time moves while the player is away, so the login already happens at the new time.
        // Negative hours turn the clock back.
        now += hours * 3'600'000;
        player->LogIn("buyer");
        // Kept in a member so that the document outlives this call. The next call replaces it, so
        // a profile has to be read before Return is called again.
        document = std::make_unique<base::JsonDocument>(player->reply);
        return document->Root()["profile"];
    }
    // Returns whether the player gets the address of a payment page.
    bool CanPay(const std::string& product) {
        // A code of 0 means success. The tests that expect it give the shop an address first.
        return player->CodeOf(R"({"cmd":"UMoneyInitPayment","desc":"","item":")" + product + "\"}") == 0;
    }

    // Pays on the web, where no confirmation is needed.
    void PayOnTheWeb(const std::string& product) {
        // A new order number each time makes every call a payment of its own, since the journal
        // refuses an order that it already has. That is why the same product can be paid for
        // repeatedly here without Confirm.
        ASSERT_TRUE(
            shop.PayOrder({.account = "1001", .product = product, .cents = 99}, std::to_string(++orders)));
        game->Tick();
    }

    // Noon on the first day of a piggy bank.
    int64_t now = (2950 * 7 * 24 + 12) * int64_t{3'600'000};
    int32_t orders = 0;
    const std::filesystem::path folder;
    Tables rules;
    // The server is given this list in Start, so it is declared before game and outlives it.
    const std::vector<const Family*> families = WithBreaking();
    std::vector<std::string> log;
    base::LogSink before;
    // Members are initialized before the constructor's body runs, so the comma expression has to
    // create the folder before the journal opens its file there.
    Journal shop{(create_directories(folder), folder / "shop.db")};
    std::unique_ptr<GameServer> game;
    std::unique_ptr<Player> player;
    std::unique_ptr<base::JsonDocument> document;
};

TEST_F(StoreTest, SellsPetsInWinterAlone) {
    game->Order("give 1001 tutorial done");
    for (int tower = 1; tower <= 6; tower++) player->Claim(std::to_string(tower), 3);
    const auto hasSanta = [&] { return OnSale("daily").find("santa1") != std::string::npos; };
    const std::string santa = "com.velmora.zelvan.santa1";
    EXPECT_FALSE(hasSanta() || CanPay(santa));
    // After this, the last push can only come from the order of the event. The assertion below
    // guards back(), which must not be called on an empty list.
    player->pushes.clear();
    game->Order("event ny 2");
    ASSERT_FALSE(player->pushes.empty());
    EXPECT_NE(player->pushes.back().find("santa1"), std::string::npos) << "the open shop shows it at once";
    EXPECT_TRUE(hasSanta());
    Pay(santa.c_str());
    game->Tick();
    EXPECT_FALSE(Return()["store"]["inapp"]["daily"].Count() == 0);
    const base::JsonValue chest = player->Ask(R"({"cmd":"OfferProcess"})")["chest"];
    EXPECT_EQ(chest["heroes"][0]["type"].AsString(), "Santa");
    EXPECT_TRUE(chest["heroes"][0]["unlock"].AsBool());
}

TEST_F(StoreTest, NothingIsPaidBeforeTheShopHasWrittenItsFirstTable) {
    const std::filesystem::path begun = folder / "begun.db";
    // Leaves a file of zero bytes, which SQLite opens as a valid database without tables. Reading
    // it has to give no payments and no address instead of an error.
    std::ofstream{begun};
    EXPECT_TRUE(Payments(begun).After({}).empty());
    EXPECT_EQ(Payments(begun).ShopAddress(), "");
}

TEST_F(StoreTest, WhatIsPaidIsGivenOnce) {
    Pay(gems100);
    game->Tick();
    // The 100 gems at the start and the 100 that were paid for. The second Tick and the restart
    // below must leave it at that.
    EXPECT_EQ(Gems(), 200);
    EXPECT_EQ(TakeCompletions(), "com.velmora.zelvan.gems100 by legal; ");
    game->Tick();
    EXPECT_EQ(TakeCompletions(), "");
    // A client that missed the report of a purchase can ask again, even after a restart of the server.
    Start();
    game->Tick();
    EXPECT_EQ(Gems(), 200);
    // Until the purchase is confirmed, asking for the store reports it again. This repeats the
    // report only, not the gems.
    EXPECT_EQ(player->CodeOf(R"({"cmd":"GetStore","ISO":"EUR"})"), 0);
    EXPECT_EQ(TakeCompletions(), "com.velmora.zelvan.gems100 by legal; ");
    // The player can't pay for the same product again before the confirmation.
    EXPECT_FALSE(shop.Pay({.account = "1001", .product = gems100}));
    // Confirming ends the repeated reports and also allows the next payment for this product.
    EXPECT_EQ(shop.Confirm("1001", gems100).size(), 1u);
    player->Ask(R"({"cmd":"GetStore","ISO":"EUR"})");
    EXPECT_EQ(TakeCompletions(), "");
    Pay(gems100);
    game->Tick();
    EXPECT_EQ(Gems(), 300);
}

TEST_F(StoreTest, AWebPaymentIsReportedOnceToSomebodyWhoWasAway) {
    const auto askForStore = [this] {
        player->Ask(R"({"cmd":"GetStore","ISO":"EUR"})");
        return TakeCompletions();
    };
    // A web purchase is reported by a push if the player is there, and asking for the store
    // doesn't repeat it. If he is away, the report waits for him and is then given once.
    PayOnTheWeb(gems100);
    EXPECT_EQ(TakeCompletions(), "com.velmora.zelvan.gems100 by ukassa; ");
    EXPECT_EQ(askForStore(), "");
    game->Leave(*player);
    PayOnTheWeb(gems100);
    player->LogIn("buyer");
    EXPECT_EQ(askForStore(), "com.velmora.zelvan.gems100 by ukassa; ");
    EXPECT_EQ(askForStore(), "");
}

TEST_F(StoreTest, ALostJournalTakesNoPaymentAlong) {
    const std::filesystem::path file = folder / "shop.db", copy = folder / "copy.db";
    // Opens a journal of its own for each payment, because this test deletes and replaces the file
    // under the fixture's shop.
    const auto pay = [&] {
        Journal(file).PayOrder({.account = "1001", .product = gems100}, std::to_string(++orders));
        game->Tick();
        return Gems();
    };
    const auto lose = [&] {
        // In its write-ahead mode SQLite keeps two more files beside the database. They have to go
        // as well, or they would be left lying next to a different main file. The operator +=
        // appends without a separator, which gives "shop.db-wal".
        for (const char* end : {"", "-wal", "-shm"}) remove(std::filesystem::path(file) += end);
    };
    // In the journal of an older shop, payments have no names.
    lose();
    {
        // The block closes this connection before the server looks at the file.
        Database old(file, Database::Access::Writer);
        old.Run(
            "CREATE TABLE payment (number INTEGER PRIMARY KEY AUTOINCREMENT, account TEXT, product TEXT, "
            "cents INTEGER, currency TEXT, store TEXT, webOrder TEXT UNIQUE, isConfirmed INTEGER)");
        old.Run("INSERT INTO payment (account, product, store) VALUES ('1001', ?1, 'ukassa')", gems100);
    }
    game->Tick();
    EXPECT_EQ(Gems(), 200);
    EXPECT_EQ(pay(), 300);
    // The copy knows the first two payments. The third, made next, is given to the player but
    // missing from the copy.
    copy_file(file, copy);
    EXPECT_EQ(pay(), 400);
    // The shop continues from a copy that lacks the last payment, and then from an empty journal.
    lose();
    copy_file(copy, file);
    game->Tick();
    // The payments that the copy still contains were given before and must not be given again.
    EXPECT_EQ(Gems(), 400);
    // Numbering continues from the copy, so this payment can get the number of the lost one, and
    // in an empty journal the numbers begin anew. It still has to be given, so a number alone
    // can't decide what is already done.
    EXPECT_EQ(pay(), 500);
    lose();
    EXPECT_EQ(pay(), 600);
    // The new server has to know from its own database what was given.
    Start();
    game->Tick();
    EXPECT_EQ(Gems(), 600);
}

TEST_F(StoreTest, WhatIsSoldOnceIsntOfferedAgain) {
    const auto daily =
        std::ranges::find(rules.shop.shelves, "daily", [](const auto& shelf) { return shelf.first; });
    // This pack isn't on the shelf otherwise. With a limit it shows the other way to run out: its
    // count falls to 0 for the day and is back at 1 tomorrow, while companion1 disappears for
    // good.
    daily->second.push_back({.id = "com.velmora.zelvan.succub1", .limit = 1, .more = "{}"});
    Start();
    shop.SetAddress("http://shop");
    for (int tower = 1; tower <= 19; tower++) player->Claim(std::to_string(tower), 3);
    const struct {
        // The shelf before the purchase, right after it, and on the next day. The rows build on
        // each other: succub1 starts from a shelf without companion1, because the row above has
        // bought it.
        const char *shelf, *ware, *before, *after, *tomorrow;
    } cases[] = {
        {"starter", "frost1", "frost1 knight195 ", "knight195 ", "knight195 "},
        {"campaign", "archer2", "archer1 archer2 arbalester1 ", "archer1 arbalester1 ",
         "archer1 arbalester1 "},
        {"daily", "companion1", "LegendChestX5 (1) companion1 dailygold (1) succub1 (1) ",
         "LegendChestX5 (1) dailygold (1) succub1 (1) ", "LegendChestX5 (1) dailygold (1) succub1 (1) "},
        {"daily", "succub1", "LegendChestX5 (1) dailygold (1) succub1 (1) ",
         "LegendChestX5 (1) dailygold (1) succub1 (0) ", "LegendChestX5 (1) dailygold (1) succub1 (1) "},
        {"ads", "adsfree1", "adsfree1 ", "", ""},
        {"prices", "vipweek", "vipweek ", "vipweek ", "vipweek "},
    };
    for (const auto& [shelf, ware, before, after, tomorrow] : cases) {
        SCOPED_TRACE(ware);
        const std::string id = std::string("com.velmora.zelvan.") + ware;
        EXPECT_EQ(Describe(Return()["store"], shelf), before);
        EXPECT_TRUE(CanPay(id));
        PayOnTheWeb(id);
        EXPECT_EQ(Describe(Return()["store"], shelf), after);
        // Only the week as a VIP can be bought again at once. The comparison needs a std::string,
        // since two char pointers would compare addresses.
        EXPECT_EQ(CanPay(id), shelf == std::string("prices"));
    }
    // A pack that isn't offered any more is still delivered if somebody has paid for it.
    const auto takeChests = [&] {
        int32_t count = 0;
        while (player->CodeOf(R"({"cmd":"OfferProcess"})") == 0) count++;
        return count;
    };
    EXPECT_EQ(takeChests(), 5);
    PayOnTheWeb("com.velmora.zelvan.frost1");
    EXPECT_EQ(takeChests(), 1);
    // From noon, 13 hours lead to one o'clock of the next day, so daily limits start again.
    const base::JsonValue store = Return(13)["store"];
    for (const auto& one : cases) EXPECT_EQ(Describe(store, one.shelf), one.tomorrow);
}

TEST_F(StoreTest, AnEventSellsItsWareOnce) {
    const std::string ware = "com.velmora.zelvan.eventchests";
    shop.SetAddress("http://shop");
    const auto state = [&] {
        const base::JsonValue wares = Return()["event"]["shop"];
        // Looks at the last ware in the event's shop: 0 while it can be bought, 1 once it is sold.
        return wares[wares.Count() - 1]["state"].AsInt();
    };
    // The second round shows that the sale counts for one event only, and that a new event offers
    // the ware again.
    for (int event = 0; event < 2; event++) {
        game->Order("event ny 2");
        EXPECT_EQ(state(), 0);
        EXPECT_TRUE(CanPay(ware));
        PayOnTheWeb(ware);
        EXPECT_EQ(state(), 1);
        EXPECT_FALSE(CanPay(ware));
        game->Order("event ny 0");
    }
}

TEST_F(StoreTest, AnOfferEndsWhenItsTimeIsOver) {
    for (int tower = 1; tower <= 12; tower++) player->Claim(std::to_string(tower), 3);
    const auto end = [&](int64_t hours) {
        const base::JsonValue packs = Return(hours)["store"]["inapp"]["starter"];
        // The whole hours until the offer ends, or 0 without an offer. The division cuts towards
        // zero, so less than an hour on either side would look like no offer. The test therefore
        // moves in full hours.
        return packs.Count() == 0 ? 0 : (packs[0]["et"].AsLong() - now) / 3'600'000;
    };
    EXPECT_EQ(end(0), 24);
    EXPECT_EQ(end(20), 4);
    // The clock may be wrong for a while.
    for (const int64_t hours : {700, 0}) end(hours);
    // Two logins far in the future neither ended the offer nor gave it a new end: 24 - 20 = 4
    // hours are still left.
    EXPECT_EQ(end(-700), 4);
    Start();
    EXPECT_EQ(end(0), 4);
    // A player who was away when the offer ended has a last chance.
    EXPECT_EQ(end(5), -1);
    EXPECT_EQ(end(0), 0);
}

TEST_F(StoreTest, ExperienceIsSoldToWhomItHelps) {
    const auto offers = [](base::JsonValue profile) {
        return std::pair(static_cast<int32_t>(profile["store"]["exp"].Count()),
                         profile["adsBonuses"]["freeExp"]["count"].AsInt());
    };
    const char* const buy = R"({"cmd":"ExchangeCurrency","exp":25})";
    const auto all = offers(Return());
    // Both ways to get experience have to be there at first, or the comparison with zero below
    // would prove nothing.
    EXPECT_GT(std::min(all.first, all.second), 0);
    // The experience that the player buys brings the last level.
    game->Order("give 1001 gems 1000");
    game->Order("give 1001 gold 100000");
    game->Order(fmt::format("give 1001 level {}", rules.levels.size() - 1));
    // One short of the last level's value, so the 25 that are bought next reach it.
    game->Order(fmt::format("give 1001 exp {}", rules.levels.back().exp - 1));
    EXPECT_EQ(offers(player->Ask(buy)["profile"]), std::pair(0, 0));
    // The offers aren't just hidden: the server also refuses the commands.
    EXPECT_NE(player->CodeOf(buy), 0);
    EXPECT_NE(player->CodeOf(R"({"cmd":"GetFreeExp"})"), 0);
    // Doubled braces stand for literal ones in fmt, so "{{{}}}" puts foundClan between a pair of
    // braces. Afterwards experience is of use again, and both offers are back.
    EXPECT_EQ(offers(player->Ask(fmt::format("{{{}}}", foundClan))["profile"]), all);
    EXPECT_EQ(player->CodeOf(buy), 0);
}

// The pet comes in a pack that isn't sold any more.
TEST_F(StoreTest, ABoughtPetJoinsTheHeroes) {
    Pay("com.velmora.zelvan.succub1");
    game->Tick();
    const std::string chest(player->Ask(R"({"cmd":"OfferProcess"})")["chest"]["id"].AsString());
    player->Ask(fmt::format(R"({{"cmd":"CompleteChest","id":"{}"}})", chest));
    player->LogIn("buyer");
    const base::JsonDocument account(player->reply);
    // Stays -1 if the hero isn't in the list, so a 0 below proves that he is there.
    int32_t level = -1;
    GetArray(account.Root()["profile"]["heroes"], [&](base::JsonValue hero) {
        if (hero["id"].AsString() == "SuccubChan") level = hero["level"].AsInt();
    });
    EXPECT_EQ(level, 0);

    // The pack that is sold instead isn't offered to players who already have the pet.
    for (int tower = 1; tower <= 7; tower++) player->Claim(std::to_string(tower), 3);
    EXPECT_EQ(Describe(Return()["store"], "daily"), "LegendChestX5 (1) dailygold (1) ");
    EXPECT_NE(OnSale("daily").find("companion1"), std::string::npos) << "other players are offered the pack";
}

TEST_F(StoreTest, AWeekAsAVipBringsSevenGifts) {
    constexpr int64_t day = Call::millisecondsADay;
    // Moves to noon of the next day. The fixture starts 20650.5 days into the clock, which gives
    // 20651.5. From noon, the extra second of each gift never pushes one across midnight.
    now = (game->clock() / day + 1) * day + day / 2;
    int gift = 0;
    const auto buyWeek = [&] {
        constexpr const char* week = "com.velmora.zelvan.vipweek";
        Pay(week);
        game->Tick();
        // Without this, the journal would refuse the next week.
        shop.Confirm("1001", week);
    };
    // Takes the daily gift, and returns x if it contains a VIP's gems.
    const auto takeGift = [&] {
        const base::JsonValue reward = player->Ask(
            fmt::format(R"({{"cmd":"DailyRewardGet","index":{}}})", gift++ % rules.gifts.size()))["reward"];
        // The gems of a gift are either in the reward itself or in a chest within it.
        const auto chest = reward.Find("chest");
        return GetInt(chest ? *chest : reward, "gems", 0) >= rules.shop.vipGems ? 'x' : '-';
    };
    // Takes a gift on each of these days, a little later each time.
    const auto comeOn = [&](int days) {
        std::string seen;
        for (; days > 0; days--, now += day + 1000) seen += takeGift();
        return seen;
    };
    const int64_t before = Gems();
    EXPECT_EQ(takeGift(), '-');
    buyWeek();
    now += day + 1000;
    // The week was bought after that day's gift had been taken, so it covers the next seven. The
    // last of them is taken seven days and seven seconds after the purchase, so the week must not
    // be measured in milliseconds from the payment.
    EXPECT_EQ(comeOn(8), "xxxxxxx-");
    EXPECT_GE(Gems(), before + 6 * rules.shop.vipGems) << "the gems of one gift are still in a chest";
    buyWeek();
    EXPECT_EQ(comeOn(3), "xxx");
    buyWeek();
    // Of the second week, bought before that day's gift, three are used and four are left. With
    // seven more that makes eleven gifts, and the twelfth is an ordinary one.
    EXPECT_EQ(comeOn(12), "xxxxxxxxxxx-") << "a second week is added to the first";
}

TEST_F(StoreTest, APaymentThatCantBeGivenHoldsNobodyUp) {
    // Neither this account nor the product below can be served. Both come first in the journal, so
    // they would block the payments behind them if the server stopped at a failure.
    Pay(gems100, "4711");
    Pay("com.velmora.zelvan.nothing");
    Pay(gems500);
    // On the web an order is paid once, however often its page is loaded.
    const Journal::Entry entry{.account = "1001", .product = gems100};
    EXPECT_TRUE(shop.PayOrder(entry, "order"));
    EXPECT_FALSE(shop.PayOrder(entry, "order"));
    game->Tick();
    // The first purchase of 500 gems brings twice as many.
    EXPECT_EQ(Gems(), 100 + 1000 + 100);
    EXPECT_EQ(TakeCompletions(),
              "com.velmora.zelvan.gems500 by legal; com.velmora.zelvan.gems100 by ukassa; ");
    shop.Confirm("1001", gems500);
    Pay(gems500);
    game->Tick();
    // The doubling is used up, so the same product now brings 500.
    EXPECT_EQ(Gems(), 1200 + 500);
}

TEST_F(StoreTest, APaymentThatFailsIsTriedAgain) {
    // At first the server doesn't know the product "unknown", and fails to deliver the product "broken".
    const Product unknown{.id = "unknown", .money = {.gems = 7}};
    const Product broken{.id = "broken", .money = {.gems = 50, .exp = 1}};
    // The point of experience in it sets off the family breaking. The other product stays out of
    // the rules until later.
    rules.shop.wares.push_back(broken);
    isBroken = true;
    for (const char* product : {"broken", "unknown", gems100}) Pay(product);
    const auto expect = [&](int64_t gems) {
        // Several ticks show that a failing payment isn't given in part, that a successful one
        // isn't given twice, and that the log isn't filled with repeated messages.
        for (int i = 0; i < 3; i++) game->Tick();
        EXPECT_EQ(Gems(), gems);
    };
    for (int start = 0; start < 2; start++) {
        log.clear();
        Start();
        // Only payment 3 succeeds, 100 + 100, though two failing ones come before it. The second
        // start must not give it again, but reports the two failures anew.
        expect(200);
        EXPECT_EQ(
            CountLogged("payment 1, broken for 1001 fails, and is tried again each second: It is broken"), 1);
        EXPECT_EQ(CountLogged("payment 2, unknown for 1001 fails"), 1);
        EXPECT_EQ(CountLogged("50 gems"), 0);
    }
    isBroken = false;
    // Once the fault is gone, the payment goes through without a restart. The unknown product
    // needs new rules and therefore a new server: 250 + 7 = 257.
    expect(250);
    EXPECT_EQ(CountLogged("1001 gets 50 gems, 1 exp: payment 1, broken"), 1);
    rules.shop.wares.push_back(unknown);
    Start();
    expect(257);
    Pay(gems500);
    expect(1257);
}

TEST_F(StoreTest, AFullDiskTakesNoPaymentAlong) {
    rules.shop.wares.push_back({.id = "broken", .money = {.gems = 50, .exp = 1}});
    Start();
    for (const char* product : {gems100, "broken", gems500}) Pay(product);
    isDiskFull = true;
    for (int i = 0; i < 3; i++) game->Tick();
    // Payment 1 would succeed on its own, but the rollback that payment 2 sets off takes its gems
    // back as well. The server must not regard it as given.
    EXPECT_EQ(Gems(), 100);
    isDiskFull = false;
    for (int i = 0; i < 3; i++) game->Tick();
    // All three are given once the disk has room: 100 at the start, then 100, 50 and the doubled
    // 500.
    EXPECT_EQ(Gems(), 100 + 100 + 50 + 1000);
    EXPECT_EQ(CountLogged("gets 100 gems: payment 1"), 1);
}

TEST_F(StoreTest, AMissingWareKeepsNoOtherChestClosed) {
    const std::string missing = "com.velmora.zelvan.succub1";
    for (const std::string& ware : {missing, std::string("com.velmora.zelvan.frost1")}) Pay(ware.c_str());
    game->Tick();
    const auto canOpen = [&] { return player->CodeOf(R"({"cmd":"OfferProcess"})") == 0; };
    const auto hasOffer = [&] { return Return()["storage"].Find("offer").has_value(); };
    // The complete rules are kept, so that the missing ware can come back in the second half.
    Tables known = rules;
    std::erase_if(rules.shop.wares, [&](const Product& ware) { return ware.id == missing; });
    Start();
    EXPECT_TRUE(hasOffer());
    EXPECT_TRUE(canOpen());
    // The chest of frost1 has been opened. That of the missing ware still waits, but it must not
    // be announced while it can't be opened.
    EXPECT_FALSE(hasOffer()) << "the client would ask for it in vain";
    EXPECT_FALSE(canOpen());
    EXPECT_EQ(CountLogged("1001 can't open the paid chest " + missing + ", payment 1"), 1);
    rules = std::move(known);
    Start();
    EXPECT_TRUE(hasOffer());
    // The paid chest wasn't lost while its ware was missing, and it opens exactly once.
    EXPECT_TRUE(canOpen());
    EXPECT_FALSE(canOpen());
}

TEST_F(StoreTest, ADamagedJournalIsReportedOnce) {
    rules.payments = folder / "damaged.db";
    // A full page of text has no SQLite header, so each attempt to read it fails. The temporary
    // stream closes the file at the end of the statement.
    std::ofstream{rules.payments} << std::string(4096, 'x');
    Start();
    log.clear();
    for (int i = 0; i < 3; i++) game->Tick();
    EXPECT_EQ(
        CountLogged("The task \"store\" fails: file is not a database (" + rules.payments.string() + ")"), 1);
    // No other task may fail along with the store.
    EXPECT_EQ(CountLogged("The task"), 1);
    // A journal that doesn't exist counts as one without payments, so the task recovers.
    remove(rules.payments);
    for (int i = 0; i < 3; i++) game->Tick();
    EXPECT_EQ(CountLogged("The task \"store\" works again"), 1);
    EXPECT_EQ(CountLogged("The task"), 2);
}

TEST_F(StoreTest, GemsBuyOnlyWhatIsSoldForGems) {
    game->Order("give 1001 gems 1000");
    const auto buy = [&](const char* id) {
        return player->CodeOf(fmt::format(R"({{"cmd":"GemPayment","id":"{}"}})", id));
    };
    EXPECT_NE(buy(gems100), 0);
    EXPECT_NE(buy("com.velmora.zelvan.archer1"), 0);
    EXPECT_NE(buy("LegendChestX5"), 0);  // isn't offered yet
    player->pushes.clear();
    EXPECT_EQ(buy("com.velmora.zelvan.dailygold"), 0);
    EXPECT_EQ(TakeCompletions(), "com.velmora.zelvan.dailygold by gems; ");
    EXPECT_NE(buy("com.velmora.zelvan.dailygold"), 0);  // once a day
    const int32_t price = rules.shop.Find("com.velmora.zelvan.dailygold")->gems;
    // 100 gems at the start and 1000 from the order. The refused attempts cost nothing.
    EXPECT_EQ(Gems(), 1100 - price);

    EXPECT_EQ(player->CodeOf(R"({"cmd":"ExchangeCurrency","gold":1000})"), 0);
    // Only the listed amounts can be bought.
    EXPECT_NE(player->CodeOf(R"({"cmd":"ExchangeCurrency","gold":1001})"), 0);
    EXPECT_TRUE(player->Ask(R"({"cmd":"ExchangeCurrency","exp":100})").Find("NewLevel"));
    // 1000 gold cost 50 gems at 20 for a gem, and 100 experience cost 20 at 5 for a gem.
    EXPECT_EQ(Gems(), 1100 - price - 50 - 20);
}

TEST_F(StoreTest, ChestsOfOnePackAreCounted) {
    game->Order("give 1001 gems 900");
    for (int tower = 1; tower <= 7; tower++) player->Claim(std::to_string(tower), 3);
    ASSERT_EQ(player->CodeOf(R"({"cmd":"GemPayment","id":"LegendChestX5"})"), 0);
    std::string groups;
    for (int i = 0; i < 5; i++) {
        const base::JsonValue group = player->Ask(R"({"cmd":"OfferProcess"})")["chest"]["group"];
        groups += fmt::format("{}/{} ", group["current"].AsInt(), group["total"].AsInt());
    }
    EXPECT_EQ(groups, "1/5 2/5 3/5 4/5 5/5 ");
}

// A hero who was bought isn't locked in a tower any more. Pets never are.
TEST_F(StoreTest, AHeroComesWithHisPack) {
    // One of the packs brings no money, which the log then has to leave out.
    const auto pack = std::ranges::find(rules.shop.wares, "com.velmora.zelvan.frost1", &Product::id);
    pack->content = R"({"heroes":[{"type":"Frost_Mage","value":60,"unlock":true}]})";
    Start();
    for (const char* const hero : {"Frost_Mage", "SuccubChan"}) {
        SCOPED_TRACE(hero);
        Pay(hero == std::string("SuccubChan") ? "com.velmora.zelvan.companion1"
                                              : "com.velmora.zelvan.frost1");
        game->Tick();
        const std::string chest(player->Ask(R"({"cmd":"OfferProcess"})")["chest"]["id"].AsString());
        // The pack brings one chest, and taking it leaves no other.
        EXPECT_NE(player->CodeOf(R"({"cmd":"OfferProcess"})"), 0);
        const base::JsonValue reply = player->Ask(R"({"cmd":"CompleteChest","id":")" + chest + "\"}");
        int32_t level = -1;
        std::string lock;
        GetArray(reply["profile"], "heroes", [&](base::JsonValue entry) {
            if (entry["id"].AsString() != hero) return;
            level = entry["level"].AsInt();
            // Keeps the name of whatever still locks the hero. It stays empty if there is no lock.
            for (const auto [name, value] : entry["locked"].Members()) lock = name;
        });
        EXPECT_EQ(level, 0);
        EXPECT_EQ(lock, "");
    }
    // Two chests were opened, but the one without money adds no such line.
    EXPECT_EQ(CountLogged("chest from Offer"), 1);
}

// The client reports the chest's price as spent, or the usual price of its type if the chest has none.
TEST_F(StoreTest, OnlyBoughtChestsCostWhatTheirKindDoes) {
    game->Order("give 1001 level 5");
    Pay("com.velmora.zelvan.frost1");
    game->Tick();
    const auto priceOf = [&](const char* command) {
        // The command is inserted as raw JSON with its own quotes, so a caller can add further
        // fields, as BuyChest does with its type.
        const base::JsonValue chest = player->Ask(fmt::format(R"({{"cmd":{}}})", command))["chest"];
        EXPECT_TRUE(chest.Find("id")) << command;
        const auto price = chest.Find("price");
        constexpr const char* currencies[] = {"gold", "gems"};
        return price ? fmt::format("{} {}", (*price)["v"].AsInt(), currencies[(*price)["t"].AsInt()])
                     : "its kind's";
    };
    EXPECT_EQ(priceOf(R"("OfferProcess")"), "0 gems");
    EXPECT_EQ(priceOf(R"("GetFreeChest")"), "0 gold");
    EXPECT_EQ(priceOf(R"("BuyChest","type":2)"), "its kind's");
}

// The packs that the client offers by itself, by the tower that has to be won before. For the starter pack
// the client waits until one more tower is won.
TEST_F(StoreTest, TheShopWaitsToBeAsked) {
    std::string known, road;
    for (int tower = 1; tower <= 19; tower++) {
        player->Claim(std::to_string(tower), 3);
        const std::string offers = OnSale("campaign") + OnSale("starter");
        // The exchange stores the new offers and returns the old ones, so a line is added only
        // when a tower changes something.
        if (std::exchange(known, offers) != offers) road += fmt::format("{}: {}\n", tower, offers);
    }
    EXPECT_EQ(road,
              "6: archer1 archer2 \n"
              "12: archer1 archer2 frost1 \n"
              "18: archer1 archer2 arbalester1 frost1 \n"
              "19: archer1 archer2 arbalester1 frost1 knight195 \n");
    // The starter pack appears after tower 12, and one more makes 13.
    EXPECT_TRUE(std::ranges::count(rules.shared, std::pair<std::string, std::string>("starterOffer", "13")));
}

// The worth of a product, in gems.
double WorthOf(const Product& ware, int32_t vipGems) {
    // One gem is worth 20 gold, 5 experience or one hero card. An ability counts by its power
    // above 100: 150 gives (150 - 100) / 5 = 10 gems.
    double worth = ware.money.gems + ware.money.gold / 20.0 + ware.money.exp / 5.0 + ware.vipDays * vipGems;
    // An empty content isn't JSON and must not reach the parser.
    if (ware.content.empty()) return worth;
    const base::JsonDocument content(ware.content);
    GetArray(content.Root(), "heroes", [&](base::JsonValue cards) { worth += cards["value"].AsInt(); });
    GetArray(content.Root(), "abilities",
             [&](base::JsonValue card) { worth += (card["power"].AsInt() - 100) / 5.0; });
    int32_t gold = 0, gems = 0;
    GetInt(content.Root(), "gold", gold);
    GetInt(content.Root(), "gems", gems);
    return worth + gold / 20.0 + gems;
}

TEST_F(StoreTest, AllWareIsWorthItsPriceByOneMeasure) {
    const Shop shop = ReadRealRules().shop;
    // The scale is the pack of 100 gems for 99 cents.
    constexpr double gemsACent = 100 / 99.0;
    for (const Exchange& offer : shop.gold) EXPECT_EQ(offer.amount, offer.gems * 20);
    for (const Exchange& offer : shop.exp) EXPECT_EQ(offer.amount, offer.gems * 5);
    for (const auto& [name, shelf] : shop.shelves) {
        for (const WareOnSale& sold : shelf) {
            const Product& ware = *shop.Find(sold.id);
            // WorthOf doesn't measure chests, so products made of them are left out.
            if (ware.chests > 0) continue;
            const double worth = WorthOf(ware, shop.vipGems);
            SCOPED_TRACE(ware.id);
            if (name == "gems") {
                // The largest pack of gems is a third cheaper.
                EXPECT_GE(worth, 0.99 * ware.cents * gemsACent);
                // A third off the price means 1.5 times the gems for the same money. The rest is
                // room for rounding.
                EXPECT_LE(worth, 1.51 * ware.cents * gemsACent);
            } else {
                const double price = ware.gems > 0 ? ware.gems : ware.cents * gemsACent;
                // Packs bring twice what they cost. For 495 cents, which is 500 gems, the content
                // has to be worth 990 to 1010.
                EXPECT_NEAR(worth / price, 2, 0.02);
            }
            // The crossed-out price is that of the single items.
            const base::JsonDocument more(sold.more);
            std::string old;
            GetString(more.Root(), "oldPrice", old);
            // Nothing is found if the ware has no old price, and then there is nothing to compare.
            if (const Product* const singly = shop.Find(old)) {
                EXPECT_NEAR(singly->cents * gemsACent / worth, 1, 0.01);
            }
        }
    }
}

TEST_F(StoreTest, ThePiggyBankFillsWithWins) {
    PiggyBank& piggy = rules.shop.piggy;
    piggy.fromTower = 1;
    piggy.required = 200;
    piggy.gemsAWin = piggy.gemsAnAd = 5;
    Start();
    const auto bank = [&] { return player->Ask(R"({"cmd":"PiggyGetAd"})"); };
    player->Claim("1", 1);
    // Five from the win and five from the ad.
    EXPECT_EQ(bank()["profile"]["piggyBank"]["current"].AsInt(), 10);
    bank();
    bank();
    EXPECT_TRUE(bank().Find("error"));  // three in each period

    // A bank that isn't full can't be bought. If it is paid anyway, the player gets what the money is worth.
    const std::string ware = "com.velmora.zelvan.piggy1";
    shop.SetAddress("http://shop");
    const auto pay = [&] {
        const int64_t before = Gems();
        PayOnTheWeb(ware);
        return Gems() - before;
    };
    const auto fill = [&](int32_t gems) {
        // Wins at least once, even if the bank already holds enough, and goes on until a reply
        // shows the amount.
        while (player->Claim("1", 1)["profile"]["piggyBank"]["current"].AsInt() < gems) {
        }
    };
    EXPECT_FALSE(CanPay(ware));
    // The bank holds only 20, so the 99 cents bring 100 gems instead. With 150 in it, the next
    // payment brings the larger content.
    EXPECT_EQ(pay(), 100);
    fill(150);
    EXPECT_EQ(pay(), 150);
    fill(200);
    EXPECT_TRUE(CanPay(ware));
    EXPECT_EQ(pay(), 200);
    // The purchase emptied the bank, so this win is all it holds.
    EXPECT_EQ(player->Claim("1", 2)["profile"]["piggyBank"]["current"].AsInt(), 5);

    // A payment that arrives after the end of the period still buys the full bank, but only once.
    fill(200);
    now += 7 * Call::millisecondsADay;
    // Wins in the new period go into a new bank, while the full one from before can still be paid
    // for.
    fill(10);
    EXPECT_FALSE(CanPay(ware));
    EXPECT_EQ(pay(), 200);
    EXPECT_EQ(pay(), 100);
    // The ten gems of the new bank are still there, plus five for this win: neither late payment
    // took anything out of it.
    EXPECT_EQ(player->Claim("1", 1)["profile"]["piggyBank"]["current"].AsInt(), 15);
}

}  // namespace
}  // namespace server
