#include "server/commands/Store.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "server/LogText.h"
#include "server/Payments.h"
#include "server/Secrets.h"
#include "server/commands/Accounts.h"
#include "server/commands/Campaign.h"
#include "server/commands/Chests.h"
#include "server/commands/Clans.h"
#include "server/commands/Events.h"
#include "server/commands/Families.h"
#include "server/commands/Gifts.h"
#include "server/commands/PiggyBank.h"

// Everything that is sold. Payments in real money are only read from the shop's journal. Each is delivered in
// the same transaction that stores its number and name, and so never twice.

namespace server {

using base::JsonValue;
using base::JsonWriter;

namespace {

constexpr int32_t gold = 0, gems = 1;
constexpr std::string_view gemShelf = "gems";

// Counts the player's purchases of a ware since the winter event "winter", either all or only today's.
int64_t CountBought(Call& call, std::string_view ware, bool today = false, int64_t winter = 0) {
    int64_t count = 0;
    call.db.Each(
        "SELECT day FROM boughtWare WHERE player = ?1 AND ware = ?2 AND winter >= ?3",
        [&](const Row& row) { count += !today || call.IsToday(row.Number(0)); }, call.player, ware, winter);
    return count;
}

// Returns how many more of a limited ware the player can buy.
int64_t CountLeft(Call& call, const WareOnSale& sold) {
    const int64_t winter = sold.restock == Restock::Event ? WinterRound(call) : 0;
    int64_t bought = 0;
    for (const std::string& ware : {sold.id, sold.former})
        bought += CountBought(call, ware, sold.restock == Restock::Day, winter);
    return std::max<int64_t>(sold.limit - bought, 0);
}

bool IsSoldOut(Call& call, const WareOnSale& sold) { return sold.limit > 0 && CountLeft(call, sold) == 0; }

// Returns when an offer ends. The time starts when the player first gets the offer.
int64_t EndOfOffer(Call& call, const WareOnSale& sold) {
    constexpr int64_t aMinute = 60'000;
    call.db.Run("INSERT INTO offeredWare (player, ware, until) VALUES (?1, ?2, ?3) ON CONFLICT DO NOTHING",
                call.player, sold.id, call.Now() + sold.minutes * aMinute);
    return call.db.Find("SELECT until FROM offeredWare WHERE player = ?1 AND ware = ?2", call.player, sold.id)
        .value();
}

bool IsOver(Call& call, const WareOnSale& sold) {
    constexpr std::string_view visits = "SELECT visits FROM offeredWare WHERE player = ?1 AND ware = ?2";
    return sold.minutes > 0 && call.db.Find(visits, call.player, sold.id) > 1;
}

// Counts log-ins and log-outs after an offer has ended. The offer disappears at the second, so players who
// were away can still buy until they log out. The count restarts if only a wrong clock had ended the offer.
void CountVisit(Call& call) {
    call.db.Run("UPDATE offeredWare SET visits = iif(until <= ?2, visits + 1, 0) WHERE player = ?1",
                call.player, call.Now());
}

// Whether a ware is on its shelf. Wares that will be restocked stay there when they are sold out.
bool IsOnSale(Call& call, const WareOnSale& sold) {
    if (sold.isWinterly && !IsWinter(call)) return false;
    if (sold.fromTower > 0 && !IsTowerOpen(call, sold.fromTower)) return false;
    return !(sold.restock == Restock::Never && IsSoldOut(call, sold)) && !IsOver(call, sold);
}

// Returns null if no shelf has the product.
const WareOnSale* FindSold(const Shop& shop, std::string_view id) {
    for (const auto& [name, shelf] : shop.shelves)
        for (const WareOnSale& ware : shelf)
            if (ware.id == id) return &ware;
    return nullptr;
}

// Returns a product. Refuses one that this player can't buy now.
const Product& FindForSale(Call& call, std::string_view id, int32_t Product::*price) {
    const WareOnSale* const sold = FindSold(call.tables.shop, id);
    const Product* const ware = call.tables.shop.Find(id);
    if (!sold || !IsOnSale(call, *sold) || ware->*price == 0)
        Call::Refuse("The product isn't on sale now, or not in this currency");
    if (IsSoldOut(call, *sold)) Call::Refuse("There is none left");
    return *ware;
}

bool IsDoubled(Call& call, const Product& ware) {
    const WareOnSale* const sold = FindSold(call.tables.shop, ware.id);
    return sold && sold->isDouble && CountBought(call, ware.id) == 0;
}

void WriteGems(Call& call, JsonWriter& writer, const WareOnSale& sold) {
    const Product& ware = *call.tables.shop.Find(sold.id);
    WriteProperty(writer, "id", ware.id);
    WriteProperty(writer, "gems", ware.money.gems);
    WriteProperty(writer, "double", IsDoubled(call, ware));
    WriteProperty(writer, "price", fmt::format("{} ₽", ware.cents));
}

void WriteWare(Call& call, JsonWriter& writer, const WareOnSale& sold) {
    const Product& ware = *call.tables.shop.Find(sold.id);
    WriteProperty(writer, "id", ware.id);
    if (ware.gems > 0)
        WriteProperty(writer, "gemPrice", ware.gems);
    else
        WriteProperty(writer, "price", fmt::format("{} ₽", ware.cents));
    if (sold.minutes > 0) call.WriteTime(writer, "et", EndOfOffer(call, sold));
    if (sold.limit > 0 && sold.restock == Restock::Day) {
        WriteProperty(writer, "availableCount", CountLeft(call, sold));
        WriteProperty(writer, "maxCount", sold.limit);
        WriteProperty(writer, "resetMode", "DAY");
        call.WriteTime(writer, "et", (call.Today() + 1) * Call::millisecondsADay);
    }
    if (ware.chests > 0 || !ware.content.empty())
        WriteArray(writer, "chests", [&] {
            WriteObject(writer, [&] {
                if (ware.chests > 0) {
                    WriteProperty(writer, "total", ware.chests);
                    WriteProperty(writer, "type", ware.chestType);
                } else {
                    WriteObject(writer, "chest", [&] { WriteMembers(writer, ware.content); });
                }
            });
        });
    WriteMembers(writer, sold.more);
}

template <void (*Write)(Call&, JsonWriter&, const WareOnSale&)>
void WriteShelf(Call& call, JsonWriter& writer, const std::vector<WareOnSale>& shelf) {
    for (const WareOnSale& ware : shelf)
        if (IsOnSale(call, ware)) WriteObject(writer, [&] { Write(call, writer, ware); });
}

void WriteExchanges(JsonWriter& writer, std::string_view currency, const std::vector<Exchange>& offers) {
    WriteArray(writer, currency, [&] {
        for (const Exchange& offer : offers)
            WriteObject(writer, [&] {
                WriteProperty(writer, currency, offer.amount);
                WriteProperty(writer, "gems", offer.gems);
            });
    });
}

void WriteStore(Call& call, JsonWriter& writer) {
    const Shop& shop = call.tables.shop;
    WriteObject(writer, [&] {
        WriteExchanges(writer, "gold", shop.gold);
        WriteExchanges(writer, "exp", HasUseForExp(call) ? shop.exp : std::vector<Exchange>());
        WriteObject(writer, "inapp", [&] {
            for (const auto& [name, shelf] : shop.shelves)
                WriteArray(writer, name, [&] {
                    name == gemShelf ? WriteShelf<WriteGems>(call, writer, shelf)
                                     : WriteShelf<WriteWare>(call, writer, shelf);
                });
        });
    });
}

// Lists all offers, except gems and the piggy bank, which the client shows elsewhere.
void GetAllOffers(Call& call) {
    WriteArray(call.reply, "list", [&] {
        for (const auto& [name, shelf] : call.tables.shop.shelves)
            if (name != gemShelf && name != "piggy") WriteShelf<WriteWare>(call, call.reply, shelf);
    });
}

// Tells the client that a purchase is complete. The event has to be a list.
void TellCompleted(Call& call, int64_t player, std::string_view ware, std::string_view store,
                   int32_t price = 0) {
    JsonWriter event;
    WriteObject(event, [&] {
        WriteArray(event, "CompletePurchases", [&] {
            WriteObject(event, [&] {
                WriteProperty(event, "id", ware);
                WriteProperty(event, "store", store);
                if (price > 0) WriteProperty(event, "gems", price);
            });
        });
    });
    call.pushes.push_back({player, event.ToString()});
}

// Returns the end of the player's time as a VIP, in whole days, because each day brings a gift.
int64_t EndOfVip(Call& call) {
    constexpr int64_t day = Call::millisecondsADay;
    const int64_t expires =
        call.db.Find("SELECT expires FROM vip WHERE player = ?1", call.player).value_or(0);
    return (expires + day - 1) / day * day;
}

void GiveVipDays(Call& call, int32_t days) {
    // If the player has taken today's gift, the time begins tomorrow.
    const int64_t next = (call.Today() + IsGiftTaken(call)) * Call::millisecondsADay;
    const int64_t begin = std::max(next, EndOfVip(call));
    call.db.Run("INSERT OR REPLACE INTO vip (player, expires) VALUES (?1, ?2)", call.player,
                begin + days * Call::millisecondsADay);
    call.Changed("vipStatus");
}

// Describes chests or VIP days for the log.
std::string Describe(const Product& ware) {
    if (ware.chests > 1) return fmt::format("{} chests", ware.chests);
    return ware.vipDays > 0 ? fmt::format("{} days as a VIP", ware.vipDays) : "a chest";
}

// Returns the most gems that this price buys on the shelf for gems.
int32_t GemsFor(const Shop& shop, int32_t cents) {
    int32_t most = 0;
    for (const auto& [name, shelf] : shop.shelves)
        for (const WareOnSale& sold : shelf)
            if (const Product& ware = *shop.Find(sold.id); name == gemShelf && ware.cents <= cents)
                most = std::max(most, ware.money.gems);
    return most;
}

// Gives the player what they have paid for, even if it is no longer sold. The log names the payment.
void Give(Call& call, const Product& ware, std::string_view payment) {
    const Shop& shop = call.tables.shop;
    Money money = ware.money;
    if (IsDoubled(call, ware)) money.gems *= 2;
    if (ware.id == shop.piggy.ware) money.gems = PayOutPiggyBank(call, GemsFor(shop, ware.cents));
    const bool isMoney = money.gold + money.gems + money.stars + money.exp > 0;
    isMoney ? Pay(call, money, payment) : LogReward(call, Describe(ware), payment);
    if (ware.cents > 0 && money.gems > 0) call.Did(Deed::GemsBought, money.gems);
    if (ware.vipDays > 0) GiveVipDays(call, ware.vipDays);
    if (ware.isAdsFree) {
        call.db.Run("UPDATE player SET adsFree = 1 WHERE id = ?1", call.player);
        call.Changed("adsFree");
    }
    // The client opens these chests one after another.
    for (int32_t i = 0; i < std::max(ware.chests, ware.content.empty() ? 0 : 1); i++)
        call.db.Run("INSERT INTO paidChest (player, ware) VALUES (?1, ?2)", call.player, ware.id);
    if (HasPaidChest(call)) call.Changed("storage");
    call.db.Run("INSERT INTO boughtWare (player, ware, day, winter) VALUES (?1, ?2, ?3, ?4)", call.player,
                ware.id, call.Today(), WinterRound(call));
    call.Changed("store");
    const WareOnSale* const sold = FindSold(shop, ware.id);
    if (sold && sold->restock == Restock::Event) call.Changed("event");
}

void GemPayment(Call& call) {
    const Product& ware = FindForSale(call, call.Text("id"), &Product::gems);
    Charge(call, {gems, ware.gems});
    Give(call, ware, fmt::format("{} for {} gems", ware.id, ware.gems));
    TellCompleted(call, call.player, ware.id, "gems", ware.gems);
}

void ExchangeCurrency(Call& call) {
    const bool isGold = call.request.Find("gold").has_value();
    const int64_t amount = call.Number(isGold ? "gold" : "exp");
    if (!isGold && !HasUseForExp(call)) Call::Refuse("The player has no use for more experience");
    const auto& offers = isGold ? call.tables.shop.gold : call.tables.shop.exp;
    const auto offer = std::ranges::find(offers, amount, &Exchange::amount);
    if (offer == offers.end()) Call::Refuse("There is no offer for this amount");
    Charge(call, {gems, offer->gems});
    const Money bought = isGold ? Money{.gold = offer->amount} : Money{.exp = offer->amount};
    if (const auto up = Grant(call, bought))
        WriteObject(call.reply, "NewLevel", [&] { up->Write(call.reply); });
}

// Delivers a payment. One for an unknown player only counts as taken, because trying again wouldn't help.
void TakePayment(Call& call, const Payment& payment) {
    call.db.Run("INSERT INTO takenPayment (number, name) VALUES (?1, ?2)", payment.number, payment.name);
    const auto player = FindPlayer(call, payment.account);
    if (!player)
        return base::LogError(fmt::format("payment {}, {}: there is no player {}", payment.number,
                                          payment.product, LogWord(payment.account)));
    const Product* const ware = call.tables.shop.Find(payment.product);
    if (!ware) Call::Refuse("the shop's table has no such ware");
    TellCompleted(call, *player, payment.product, payment.store);
    // The client doesn't confirm web payments, so remember those that arrive while the player is away.
    if (payment.store == "ukassa" && !call.world.isOnline(*player))
        call.db.Run("INSERT INTO untoldPayment (player, ware) VALUES (?1, ?2)", *player, payment.product);
    call.Tell(*player, "UpdateAccount", [&](Call& theirs) {
        WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
        Give(theirs, *ware, fmt::format("payment {}, {}", payment.number, payment.product));
    });
}

bool IsTaken(Call& call, const Payment& payment) {
    return call.db
        .Find("SELECT number FROM takenPayment WHERE number = ?1 AND name = ?2", payment.number, payment.name)
        .has_value();
}

// Delivers a payment unless that was done before. Returns false if it fails: then nothing has changed.
bool TryPayment(Call& call, const Payment& payment) {
    if (IsTaken(call, payment)) return true;
    Call part(call.world, 0);
    const auto deliver = [&] {
        Database::Transaction transaction(call.db);
        TakePayment(part, payment);
        transaction.Commit();
    };
    const auto report = [&](std::string_view reason) {
        const std::string what =
            fmt::format("payment {}, {} for {}", payment.number, payment.product, LogWord(payment.account));
        if (call.world.failures.Begin(what, reason))
            base::LogError(fmt::format("{} fails, and is tried again each second: {}", what, reason));
    };
    if (!base::Guard(deliver, report)) {
        // SQLite has then rolled back the payments before this one, too. The next tick delivers them again.
        if (!call.db.IsInTransaction()) throw std::runtime_error("the whole transaction was rolled back");
        return false;
    }
    std::ranges::move(part.pushes, std::back_inserter(call.pushes));
    return true;
}

// Tries the payments again that have failed before.
void RetryPayments(Call& call, const Payments& journal) {
    std::vector<int64_t> failed;
    call.db.Each("SELECT number FROM lastPayment WHERE id > 1",
                 [&](const Row& row) { failed.push_back(row.Number(0)); });
    for (const Payment& payment : journal.Find(failed))
        if (TryPayment(call, payment))
            call.db.Run("DELETE FROM lastPayment WHERE id > 1 AND number = ?1 AND name = ?2", payment.number,
                        payment.name);
}

void TakePayments(Call& call) {
    const Payments journal(call.tables.payments);
    RetryPayments(call, journal);
    Payment last;
    call.db.Load(std::tie(last.number, last.name), "SELECT number, name FROM lastPayment WHERE id = 1");
    const std::vector<Payment> payments = journal.After(last);
    if (payments.empty()) return;
    call.db.Run("INSERT OR REPLACE INTO lastPayment (id, number, name) VALUES (1, ?1, ?2)",
                payments.back().number, payments.back().name);
    for (const Payment& payment : payments)
        if (!TryPayment(call, payment))
            call.db.Run("INSERT INTO lastPayment (number, name) VALUES (?1, ?2)", payment.number,
                        payment.name);
}

// Called once the client's store is ready. Before, it ignores completed purchases, so report them again.
void GetStore(Call& call) {
    for (const Payment& payment : Payments(call.tables.payments).Unconfirmed(std::to_string(call.player)))
        if (IsTaken(call, payment)) TellCompleted(call, call.player, payment.product, payment.store);
    call.db.Each(
        "DELETE FROM untoldPayment WHERE player = ?1 RETURNING ware",
        [&](const Row& row) { TellCompleted(call, call.player, row.Text(0), "ukassa"); }, call.player);
}

void UMoneyInitPayment(Call& call) {
    const Product& ware = FindForSale(call, call.Text("item"), &Product::cents);
    if (ware.id == call.tables.shop.piggy.ware && !IsPiggyBankFull(call))
        Call::Refuse("The piggy bank isn't full");
    const std::string shop = Payments(call.tables.payments).ShopAddress();
    if (shop.empty()) Call::Refuse("There is no shop");
    std::string address =
        fmt::format("{}/page?account={}&product={}&order={}", shop, call.player, ware.id, MakeSecret());
    // A placeholder. The client replaces it by the bank that the player has chosen.
    constexpr std::string_view anyBank = "bank100000000004";
    if (call.request.Find("bank")) address += fmt::format("&bank={}", anyBank);
    WriteProperty(call.reply, "purl", address);
}

ChestContent ReadContent(const std::string& text) {
    const base::JsonDocument document(text);
    const JsonValue data = document.Root();
    ChestContent content;
    GetArray(data, "heroes", [&](JsonValue cards) {
        content.heroes.push_back({std::string(cards["type"].AsString()), cards["value"].AsInt()});
    });
    GetArray(data, "abilities", [&](JsonValue card) {
        content.abilities.push_back({std::string(card["hero"].AsString()), card["power"].AsInt()});
    });
    GetInt(data, "gold", content.gold);
    GetInt(data, "gems", content.gems);
    GetInt(data, "exp", content.exp);
    return content;
}

struct PaidChest {
    int64_t row = 0;
    const Product* ware = nullptr;
};

// Logs a paid chest that can't be opened, with the payments that may have bought it.
void LogMissingWare(Call& call, const std::string& ware) {
    const std::string what = fmt::format("{} can't open the paid chest {}", call.player, ware);
    if (!call.world.failures.Begin(what, "")) return;
    std::vector<int64_t> numbers;
    const auto find = [&] {
        for (const Payment& payment : Payments(call.tables.payments).For(std::to_string(call.player), ware))
            numbers.push_back(payment.number);
    };
    base::Guard(find, [](std::string_view) {});
    base::LogError(fmt::format("{}, payment {}: the shop's table has no such chest", what,
                               numbers.empty() ? "unknown" : fmt::format("{}", fmt::join(numbers, " or "))));
}

// Returns the oldest paid chest that can be opened. If a ware has been renamed or removed, its chests stay in
// the database until it is back.
std::optional<PaidChest> FindPaidChest(Call& call) {
    std::optional<PaidChest> found;
    std::vector<std::string> missing;
    call.db.Each(
        "SELECT rowid, ware FROM paidChest WHERE player = ?1 ORDER BY rowid",
        [&](const Row& row) {
            if (found) return;
            const Product* const ware = call.tables.shop.Find(row.Text(1));
            if (ware && (ware->chests > 0 || !ware->content.empty()))
                found = {row.Number(0), ware};
            else
                missing.push_back(row.Text(1));
        },
        call.player);
    for (const std::string& ware : missing) LogMissingWare(call, ware);
    return found;
}

void OfferProcess(Call& call) {
    const auto chest = FindPaidChest(call);
    if (!chest) Call::Refuse("There is no paid chest to open");
    call.db.Run("DELETE FROM paidChest WHERE rowid = ?1", chest->row);
    const Product* const ware = chest->ware;
    constexpr int32_t giftBox = 13;
    if (ware->chests == 0) {
        OpenChest(call, giftBox, "Offer", ReadContent(ware->content));
    } else {
        const int64_t left =
            call.db
                .Find("SELECT count(*) FROM paidChest WHERE player = ?1 AND ware = ?2", call.player, ware->id)
                .value_or(0);
        const int32_t current = ware->chests - static_cast<int32_t>(left % ware->chests);
        OpenChest(call, ware->chestType, "Offer", {.group = {current, ware->chests}});
    }
    call.Changed("storage");
}

// Forgets all purchases, so that a tester can buy everything again.
void ClearOffers(Call& call) {
    call.db.Run("DELETE FROM boughtWare WHERE player = ?1", call.player);
    call.db.Run("DELETE FROM offeredWare WHERE player = ?1", call.player);
    call.db.Run("DELETE FROM keyValue WHERE player = ?1 AND key = 'CampaignOffer'", call.player);
    call.Changed("store");
    call.Changed("keyValue");
}

void WriteVip(Call& call, JsonWriter& writer) {
    WriteObject(writer, [&] {
        WriteProperty(writer, "isVip", IsVip(call));
        call.WriteTime(writer, "expires", EndOfVip(call));
    });
}

// New stars may open a tower, and so bring new wares.
void CountDeed(Call& call, Deed deed, int64_t) {
    if (deed == Deed::StarsWon) call.Changed("store");
}

}  // namespace

bool HasPaidChest(Call& call) { return FindPaidChest(call).has_value(); }

void WriteEventWares(Call& call, JsonWriter& writer) {
    const auto& shelves = call.tables.shop.shelves;
    const auto shelf = std::ranges::find(shelves, "event", [](const auto& one) { return one.first; });
    if (shelf == shelves.end()) return;
    for (const WareOnSale& sold : shelf->second)
        WriteObject(writer, [&] {
            WriteProperty(writer, "id", sold.id);
            WriteProperty(writer, "inapp", sold.id);
            WriteProperty(writer, "state", IsSoldOut(call, sold) ? 1 : 0);
            WriteObject(writer, "drop",
                        [&] { WriteMembers(writer, call.tables.shop.Find(sold.id)->content); });
        });
}

bool IsVip(Call& call) { return EndOfVip(call) > call.Now(); }

const Family store{
    .name = "store",
    .schema =
        {"CREATE TABLE payment (number INTEGER PRIMARY KEY)",
         "CREATE TABLE boughtWare (player INTEGER NOT NULL, ware TEXT NOT NULL, day INTEGER NOT NULL)",
         "CREATE INDEX boughtWareOfPlayer ON boughtWare (player, ware, day)",
         "CREATE TABLE paidChest (player INTEGER NOT NULL, ware TEXT NOT NULL)",
         "CREATE INDEX paidChestOfPlayer ON paidChest (player)",
         "CREATE TABLE vip (player INTEGER PRIMARY KEY, expires INTEGER NOT NULL)",
         // Numbers and names are those of the shop's journal.
         "CREATE TABLE takenPayment (number INTEGER NOT NULL, name TEXT NOT NULL, "
         "PRIMARY KEY (number, name))",
         "INSERT INTO takenPayment (number, name) SELECT number, '' FROM payment", "DROP TABLE payment",
         // Row 1 is the newest payment that was read. The other rows are payments that failed and are tried
         // again.
         "CREATE TABLE lastPayment (id INTEGER PRIMARY KEY, number INTEGER NOT NULL, name TEXT NOT NULL)",
         // The number of the last winter event before the purchase.
         "ALTER TABLE boughtWare ADD COLUMN winter INTEGER NOT NULL DEFAULT 0",
         "CREATE TABLE offeredWare (player INTEGER NOT NULL, ware TEXT NOT NULL, until INTEGER NOT NULL, "
         "visits INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (player, ware))",
         // Web payments that the client hasn't been told about, and so hasn't reported to the analytics.
         "CREATE TABLE untoldPayment (player INTEGER NOT NULL, ware TEXT NOT NULL)",
         "CREATE INDEX untoldPaymentOfPlayer ON untoldPayment (player)"},
    .members = {{"store", WriteStore}, {"vipStatus", WriteVip}},
    .commands = {{"GetStore", GetStore},
                 {"GetAllOffers", GetAllOffers},
                 {"GemPayment", GemPayment},
                 {"UMoneyInitPayment", UMoneyInitPayment},
                 {"ExchangeCurrency", ExchangeCurrency},
                 {"OfferProcess", OfferProcess},
                 {"ClearOffers", ClearOffers, Role::Administrator}},
    .enter = CountVisit,
    .leave = CountVisit,
    .tick = TakePayments,
    .count = CountDeed,
};

}  // namespace server
