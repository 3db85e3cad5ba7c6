#include "server/commands/Store.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "server/Payments.h"
#include "server/Secrets.h"
#include "server/commands/Accounts.h"
#include "server/commands/Campaign.h"
#include "server/commands/Chests.h"
#include "server/commands/Families.h"
#include "server/commands/Gifts.h"
#include "server/commands/PiggyBank.h"

// What is sold. Payments in money are told by the shop's journal alone; each is given in one transaction with
// its number, so never twice.

namespace server {

using base::JsonValue;
using base::JsonWriter;

namespace {

constexpr int32_t gold = 0, gems = 1;
constexpr std::string_view gemShelf = "gems";

bool IsOnSale(Call& call, const WareOnSale& ware) {
    return ware.fromTower == 0 || IsTowerOpen(call, ware.fromTower);
}

// Today, or ever.
int64_t CountBought(Call& call, std::string_view ware, bool today) {
    int64_t count = 0;
    call.db.Each(
        "SELECT day FROM boughtWare WHERE player = ?1 AND ware = ?2",
        [&](const Row& row) { count += !today || call.IsToday(row.Number(0)); }, call.player, ware);
    return count;
}

const WareOnSale* FindOnSale(Call& call, std::string_view id) {
    for (const auto& [name, shelf] : call.tables.shop.shelves)
        for (const WareOnSale& ware : shelf)
            if (ware.id == id && IsOnSale(call, ware)) return &ware;
    return nullptr;
}

bool IsDoubled(Call& call, const Product& ware) {
    const WareOnSale* const sold = FindOnSale(call, ware.id);
    return sold && sold->isDouble && CountBought(call, ware.id, false) == 0;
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
    if (sold.limit > 0) {
        const int64_t bought = CountBought(call, ware.id, true);
        WriteProperty(writer, "availableCount", std::max<int64_t>(sold.limit - bought, 0));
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
        WriteExchanges(writer, "exp", shop.exp);
        WriteObject(writer, "inapp", [&] {
            for (const auto& [name, shelf] : shop.shelves)
                WriteArray(writer, name, [&] {
                    name == gemShelf ? WriteShelf<WriteGems>(call, writer, shelf)
                                     : WriteShelf<WriteWare>(call, writer, shelf);
                });
        });
    });
}

// The client has other places for gems and the piggy bank.
void GetAllOffers(Call& call) {
    WriteArray(call.reply, "list", [&] {
        for (const auto& [name, shelf] : call.tables.shop.shelves)
            if (name != gemShelf && name != "piggy") WriteShelf<WriteWare>(call, call.reply, shelf);
    });
}

// The client ends the purchase by it. It has to be a list.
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

// With a whole day, since each brings a gift.
int64_t EndOfVip(Call& call) {
    constexpr int64_t day = Call::millisecondsADay;
    const int64_t expires =
        call.db.Find("SELECT expires FROM vip WHERE player = ?1", call.player).value_or(0);
    return (expires + day - 1) / day * day;
}

void GiveVipDays(Call& call, int32_t days) {
    // Who has had today's gift begins tomorrow.
    const int64_t next = (call.Today() + IsGiftTaken(call)) * Call::millisecondsADay;
    const int64_t begin = std::max(next, EndOfVip(call));
    call.db.Run("INSERT OR REPLACE INTO vip (player, expires) VALUES (?1, ?2)", call.player,
                begin + days * Call::millisecondsADay);
    call.Changed("vipStatus");
}

std::string Describe(const Product& ware) {
    if (ware.money.gems > 0) return fmt::format("{} gems", ware.money.gems);
    if (ware.chests > 0) return fmt::format("{} chests", ware.chests);
    return ware.vipDays > 0 ? fmt::format("{} days as a VIP", ware.vipDays) : "a chest";
}

void Give(Call& call, const Product& ware) {
    Money money = ware.money;
    if (IsDoubled(call, ware)) money.gems *= 2;
    if (money.gold + money.gems + money.stars + money.exp > 0) Pay(call, money);
    if (ware.vipDays > 0) GiveVipDays(call, ware.vipDays);
    if (ware.isAdsFree) {
        call.db.Run("UPDATE player SET adsFree = 1 WHERE id = ?1", call.player);
        call.Changed("adsFree");
    }
    // The client opens them one after the other.
    for (int32_t i = 0; i < std::max(ware.chests, ware.content.empty() ? 0 : 1); i++)
        call.db.Run("INSERT INTO paidChest (player, ware) VALUES (?1, ?2)", call.player, ware.id);
    if (HasPaidChest(call)) call.Changed("storage");
    if (ware.id == call.tables.shop.piggy.ware) EmptyPiggyBank(call);
    call.db.Run("INSERT INTO boughtWare (player, ware, day) VALUES (?1, ?2, ?3)", call.player, ware.id,
                call.Today());
    call.Changed("store");
}

void GemPayment(Call& call) {
    const std::string id = call.Text("id");
    const WareOnSale* const sold = FindOnSale(call, id);
    const Product* const ware = call.tables.shop.Find(id);
    if (!sold || ware->gems == 0) Call::Refuse("That isn't sold for gems");
    if (sold->limit > 0 && CountBought(call, id, true) >= sold->limit)
        Call::Refuse("There is none left today");
    Charge(call, {gems, ware->gems});
    Give(call, *ware);
    TellCompleted(call, call.player, id, "gems", ware->gems);
}

void ExchangeCurrency(Call& call) {
    const bool isGold = call.request.Find("gold").has_value();
    const int64_t amount = call.Number(isGold ? "gold" : "exp");
    const auto& offers = isGold ? call.tables.shop.gold : call.tables.shop.exp;
    const auto offer = std::ranges::find(offers, amount, &Exchange::amount);
    if (offer == offers.end()) Call::Refuse("So much isn't exchanged");
    Charge(call, {gems, offer->gems});
    const Money bought = isGold ? Money{.gold = offer->amount} : Money{.exp = offer->amount};
    if (const auto up = Grant(call, bought))
        WriteObject(call.reply, "NewLevel", [&] { up->Write(call.reply); });
}

// Its player may be gone, or nobody knows what was sold. It is noted all the same: the others go on.
void TakePayment(Call& call, const Payment& payment) {
    call.db.Run("INSERT INTO payment (number) VALUES (?1)", payment.number);
    const auto player = FindPlayer(call, payment.account);
    const Product* const ware = call.tables.shop.Find(payment.product);
    if (!player || !ware) {
        base::LogError(fmt::format("payment {} can't be given: {} to {}", payment.number, payment.product,
                                   payment.account));
        return;
    }
    base::LogInfo(fmt::format("{} payment {}: {}", payment.account, payment.number, Describe(*ware)));
    TellCompleted(call, *player, payment.product, payment.store);
    call.Tell(*player, "UpdateAccount", [&](Call& theirs) {
        WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
        Give(theirs, *ware);
    });
}

void TakePayments(Call& call) {
    const int64_t last = call.db.Find("SELECT max(number) FROM payment").value_or(0);
    for (const Payment& payment : Payments(call.tables.payments).After(last)) TakePayment(call, payment);
}

// The client's store is ready. What it was told before that is lost to it.
void GetStore(Call& call) {
    for (const Payment& payment : Payments(call.tables.payments).Unconfirmed(std::to_string(call.player)))
        if (call.db.Find("SELECT number FROM payment WHERE number = ?1", payment.number))
            TellCompleted(call, call.player, payment.product, payment.store);
}

void UMoneyInitPayment(Call& call) {
    const std::string id = call.Text("item");
    const std::string shop = Payments(call.tables.payments).ShopAddress();
    const Product* const ware = call.tables.shop.Find(id);
    if (!FindOnSale(call, id) || ware->cents == 0) Call::Refuse("That isn't sold for money");
    if (shop.empty()) Call::Refuse("There is no shop");
    std::string address =
        fmt::format("{}/page?account={}&product={}&order={}", shop, call.player, id, MakeSecret());
    // The client puts the bank that the player chooses in its place.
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

void OfferProcess(Call& call) {
    const auto id = call.db.Find<std::string>(
        "DELETE FROM paidChest WHERE rowid = (SELECT min(rowid) FROM paidChest WHERE player = ?1) RETURNING "
        "ware",
        call.player);
    if (!id) Call::Refuse("No paid chest waits");
    const Product* const ware = call.tables.shop.Find(*id);
    if (!ware) Call::Refuse("Nobody knows any more what was in the chest");
    constexpr int32_t giftBox = 13;
    if (ware->chests > 0)
        OpenChest(call, ware->chestType, "Offer");
    else
        OpenChest(call, giftBox, "Offer", ReadContent(ware->content));
    call.Changed("storage");
}

// So that a tester can buy all of it again.
void ClearOffers(Call& call) {
    call.db.Run("DELETE FROM boughtWare WHERE player = ?1", call.player);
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

// A tower that opens may bring ware.
void CountDeed(Call& call, Deed deed, int64_t) {
    if (deed == Deed::StarsWon) call.Changed("store");
}

}  // namespace

bool HasPaidChest(Call& call) {
    return call.db.Find("SELECT rowid FROM paidChest WHERE player = ?1 LIMIT 1", call.player).has_value();
}

void WriteEventWares(Call& call, JsonWriter& writer) {
    const auto& shelves = call.tables.shop.shelves;
    const auto shelf = std::ranges::find(shelves, "event", [](const auto& one) { return one.first; });
    if (shelf == shelves.end()) return;
    for (const WareOnSale& sold : shelf->second)
        WriteObject(writer, [&] {
            WriteProperty(writer, "id", sold.id);
            WriteProperty(writer, "inapp", sold.id);
            WriteProperty(writer, "state", 0);
            WriteObject(writer, "drop",
                        [&] { WriteMembers(writer, call.tables.shop.Find(sold.id)->content); });
        });
}

bool IsVip(Call& call) { return EndOfVip(call) > call.Now(); }

const Family store{
    .name = "store",
    // The numbers are the shop's.
    .schema = {"CREATE TABLE payment (number INTEGER PRIMARY KEY)",
               "CREATE TABLE boughtWare (player INTEGER NOT NULL, ware TEXT NOT NULL, day INTEGER NOT NULL)",
               "CREATE INDEX boughtWareOfPlayer ON boughtWare (player, ware, day)",
               "CREATE TABLE paidChest (player INTEGER NOT NULL, ware TEXT NOT NULL)",
               "CREATE INDEX paidChestOfPlayer ON paidChest (player)",
               "CREATE TABLE vip (player INTEGER PRIMARY KEY, expires INTEGER NOT NULL)"},
    .members = {{"store", WriteStore}, {"vipStatus", WriteVip}},
    .commands = {{"GetStore", GetStore},
                 {"GetAllOffers", GetAllOffers},
                 {"GemPayment", GemPayment},
                 {"UMoneyInitPayment", UMoneyInitPayment},
                 {"ExchangeCurrency", ExchangeCurrency},
                 {"OfferProcess", OfferProcess},
                 {"ClearOffers", ClearOffers, Role::Administrator}},
    .tick = TakePayments,
    .count = CountDeed,
};

}  // namespace server
