#include "server/commands/Chests.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/json/JsonDocument.h"
#include "server/commands/Accounts.h"
#include "server/commands/Ads.h"
#include "server/commands/Battles.h"
#include "server/commands/Campaign.h"
#include "server/commands/Families.h"
#include "server/commands/Heroes.h"
#include "server/commands/Store.h"
#include "server/commands/Supplies.h"

namespace server {

using base::JsonValue;
using base::JsonWriter;

namespace {

// Players can buy keys until they have this many. By themselves, keys only refill up to Supply::most.
constexpr int64_t maxKeys = 1000;
// The client's numbers for currencies.
constexpr int32_t goldCurrency = 0, gemCurrency = 1, starCurrency = 2;

void BuyChestKeys(Call& call) {
    const int64_t count = call.Number("count");
    const Supply& supply = call.tables.keys.supply;
    Stock keys = ReadStock(call, Good::keys);
    if (count < 1 || count > maxKeys - keys.count)
        Call::Refuse("The count of keys is below 1, or the player would have too many");
    Charge(call, {supply.price.currency, static_cast<int32_t>(supply.price.value * count)});
    keys.count += count;
    StoreStock(call, Good::keys, keys);
    call.Changed("chestKeys");
}

int32_t Draw(Call& call, Range range) { return static_cast<int32_t>(call.Draw(range.min, range.max)); }

const std::string& DrawHero(Call& call, const std::vector<OwnedHero>& heroes) {
    return heroes[static_cast<size_t>(call.Draw(0, std::ssize(heroes) - 1))].id;
}

// Draws the hero cards. A new hero gets just those needed to join, and the others share the rest.
std::vector<ChestContent::Cards> DrawCards(Call& call, const ChestKind& kind,
                                           std::vector<OwnedHero> fighters) {
    std::vector<ChestContent::Cards> cards;
    int32_t left = kind.heroes;
    const std::string next = kind.price.currency == starCurrency ? NextHero(call) : "";
    if (!next.empty()) {
        const int32_t count = call.tables.heroExp[0];
        cards.push_back({next, count});
        left -= count;
    }
    // Heroes who only lack gold to grow count as grown, otherwise all further cards could go to them.
    const std::vector<int32_t>& needed = call.tables.heroExp;
    for (OwnedHero& hero : fighters)
        while (hero.level + 1 < std::ssize(needed) && hero.exp >= needed[static_cast<size_t>(hero.level) + 1])
            hero.exp -= needed[static_cast<size_t>(++hero.level)];
    // After the campaign, players may use other heroes than those of the last tower.
    const bool hasTowers = CountWonTowers(call) < std::ssize(call.tables.campaign.towers);
    const auto mode = hasTowers ? std::optional(battle::GameType::campaign) : std::nullopt;
    std::ranges::move(ShareCards(left, fighters, LastSquad(call, mode)), std::back_inserter(cards));
    return cards;
}

// The power of an ability card by its quality, and the gold for it if the hero already has that power.
constexpr struct {
    Range power;
    int32_t gold;
} qualities[] = {{{100, 100}, 10},  {{101, 109}, 20},  {{110, 124}, 50},
                 {{125, 149}, 100}, {{150, 189}, 200}, {{190, 200}, 400}};

int32_t GoldFor(int32_t power) {
    const auto quality =
        std::ranges::find_if(qualities, [&](const auto& row) { return power <= row.power.max; });
    return quality == std::end(qualities) ? std::rbegin(qualities)->gold : quality->gold;
}

ChestContent DrawContent(Call& call, const ChestKind& kind) {
    const std::vector<OwnedHero> fighters = ReadSquad(call);
    ChestContent content{.heroes = DrawCards(call, kind, fighters),
                         .gold = Draw(call, kind.gold),
                         .exp = Draw(call, kind.exp)};
    for (const ChestKind::Ability& ability : kind.abilities)
        if (!fighters.empty() && call.Draw(1, 100) <= ability.chance)
            content.abilities.push_back(
                {DrawHero(call, fighters), Draw(call, qualities[ability.quality].power)});
    return content;
}

void WriteCards(Call& call, JsonWriter& writer, const ChestContent::Cards& cards) {
    const bool isNew = std::ranges::count(ReadOwned(call), cards.hero, &OwnedHero::id) == 0;
    if (isNew) AnnounceHero(call, cards.hero);
    WriteObject(writer, [&] {
        WriteProperty(writer, "type", cards.hero);
        WriteProperty(writer, "count", cards.count);
        WriteProperty(writer, "unlock", isNew);
    });
}

// Writes a card, and updates the hero's power in "heroes", because the chest's next card has to be better.
void WriteAbility(JsonWriter& writer, const ChestContent::Ability& card, std::vector<OwnedHero>& heroes) {
    const auto hero = std::ranges::find(heroes, card.hero, &OwnedHero::id);
    const bool isGain = hero != heroes.end() && card.power > hero->abilityPower;
    const int32_t before = isGain ? PowerOf(*hero) : 0;
    if (isGain) hero->abilityPower = card.power;
    WriteObject(writer, [&] {
        WriteProperty(writer, "type", card.hero);
        WriteProperty(writer, "power", card.power);
        WriteProperty(writer, "gold", isGain ? 0 : GoldFor(card.power));
        WriteProperty(writer, "deltaPower", isGain ? PowerOf(*hero) - before : 0);
    });
}

std::string WriteContent(Call& call, int32_t type, std::string_view from, const ChestContent& content) {
    JsonWriter writer;
    WriteObject(writer, [&] {
        WriteProperty(writer, "type", type);
        WriteProperty(writer, "from", from);
        WriteProperty(writer, "gold", content.gold);
        WriteProperty(writer, "gems", content.gems);
        WriteProperty(writer, "exp", content.exp);
        // Without this price of 0, the client's analytics would report the usual price of the chest as spent.
        // The currency shows whether the content was bought (gems) or earned (gold).
        if (from != "Shop" && from != "Stars")
            WritePrice(writer, "price", {from == "Offer" ? gemCurrency : goldCurrency, 0});
        if (!content.avatar.empty()) WriteProperty(writer, "avatar", content.avatar);
        if (content.group.total > 0)
            WriteObject(writer, "group", [&] {
                WriteProperty(writer, "current", content.group.current);
                WriteProperty(writer, "total", content.group.total);
            });
        WriteArray(writer, "heroes", [&] {
            for (const ChestContent::Cards& cards : content.heroes) WriteCards(call, writer, cards);
        });
        std::vector<OwnedHero> heroes = ReadOwned(call);
        WriteArray(writer, "heroAbilityPowers", [&] {
            for (ChestContent::Ability card : content.abilities) {
                if (card.hero.empty()) card.hero = DrawHero(call, ReadSquad(call));
                WriteAbility(writer, card, heroes);
            }
        });
    });
    return writer.ToString();
}

const ChestKind& FindKind(Call& call, int32_t type) {
    const auto kind = std::ranges::find(call.tables.chests, type, &ChestKind::type);
    if (kind == call.tables.chests.end())
        Call::Refuse("There is no chest of the kind " + std::to_string(type));
    return *kind;
}

std::string StoreChest(Call& call, int32_t type, std::string_view from, const ChestContent& given,
                       bool isOpen) {
    const ChestKind& kind = FindKind(call, type);
    const bool isDrawn =
        given == ChestContent{.avatar = given.avatar, .moreGems = given.moreGems, .group = given.group};
    ChestContent whole = isDrawn ? DrawContent(call, kind) : given;
    whole.avatar = given.avatar;
    whole.gems += given.moreGems;
    whole.group = given.group;
    std::string content = WriteContent(call, type, from, whole);
    call.db.Run("INSERT INTO openedChest (player, content, isOpen) VALUES (?1, ?2, ?3)", call.player, content,
                isOpen);
    return content;
}

void WriteChest(JsonWriter& writer, std::string_view key, int64_t id, std::string_view content) {
    WriteObject(writer, key, [&] {
        WriteProperty(writer, "id", std::to_string(id));
        WriteMembers(writer, content);
    });
}

int32_t NextStarChest(Call& call) {
    const auto& kinds = call.tables.starChests;
    return kinds[std::min(static_cast<size_t>(CountStarChests(call)), kinds.size() - 1)];
}

// Opens a chest for stars and a key, or for an advertisement if the player lacks the stars.
void OpenStarsChest(Call& call) {
    const int32_t type = NextStarChest(call);
    const Price& price = FindKind(call, type).price;
    const int64_t stars = call.db.Find("SELECT stars FROM player WHERE id = ?1", call.player).value_or(0);
    if (stars < price.value && HasChestAd(call)) {
        TakeChestAd(call);
    } else {
        if (ReadStock(call, Good::keys).count < 1) Call::Refuse("The player has no key");
        Charge(call, price);
        TakeOne(call, Good::keys);
    }
    call.db.Run(
        "INSERT INTO starChest (player, count) VALUES (?1, 1) "
        "ON CONFLICT (player) DO UPDATE SET count = count + 1",
        call.player);
    OpenChest(call, type, "Stars");
    call.Changed("cups");
    // The client reports these tutorial steps before it opens the chest. The server only stores them now, so
    // that a client restarted in between returns to the chest.
    const int64_t count = CountStarChests(call);
    if (count <= 2) StoreTutorialStep(call, count == 1 ? TutorialStep::Chest : TutorialStep::Chest2);
    call.Changed("chestKeys");
    call.Changed("nextStarsChest");
    call.Changed("hasChestAD");
}

void BuyChest(Call& call) {
    const int32_t type = static_cast<int32_t>(call.Number("type"));
    if (!std::ranges::count(call.tables.shopChests, type)) Call::Refuse("The shop has no such chest");
    const Price price = FindKind(call, type).price;
    Charge(call, price);
    LogReward(call, fmt::format("chest {}", type), fmt::format("the shop, for {}", price.value));
    OpenChest(call, type, "Shop");
}

void AnnounceAbility(Call& call, const JsonValue& chest, const JsonValue& card, int32_t gain) {
    JsonWriter members;
    WriteObject(members, [&] {
        WriteProperty(members, "heroName", card["type"].AsString());
        WriteProperty(members, "abilityPower", card["power"].AsInt());
        WriteProperty(members, "delta", gain);
    });
    const bool isPrize = chest["from"].AsString() == bossChest;
    call.Announce({.type = isPrize ? "CBossNewAbility" : "CNewAbility", .members = members.ToString()});
}

Money PayContent(Call& call, const JsonValue& chest) {
    GetArray(chest, "heroes", [&](JsonValue cards) {
        GiveCards(call, std::string(cards["type"].AsString()), cards["count"].AsInt());
    });
    GetStringValue(chest, "avatar", [&](std::string_view avatar) { StoreAvatar(call, avatar); });
    Money money{.gold = chest["gold"].AsInt(), .exp = chest["exp"].AsInt()};
    GetInt(chest, "gems", money.gems);
    GetArray(chest, "heroAbilityPowers", [&](JsonValue card) {
        const int32_t power = card["power"].AsInt();
        const int32_t gain = GiveAbilityPower(call, std::string(card["type"].AsString()), power);
        // Without a gain, pay gold: another chest may have brought a better card since this one was opened.
        if (gain == 0) money.gold += GoldFor(power);
        if (gain > 0) AnnounceAbility(call, chest, card, gain);
    });
    return money;
}

void CompleteChest(Call& call) {
    const auto content =
        call.db.Find<std::string>("DELETE FROM openedChest WHERE player = ?1 AND id = ?2 RETURNING content",
                                  call.player, ToId(call.Text("id")));
    if (!content) Call::Refuse("There is no such chest to complete");
    const base::JsonDocument chest(*content);
    // The client expects the player's level-up in this reply, not in an event.
    std::string from = "an older server";
    GetString(chest.Root(), "from", from);
    if (const auto up = Grant(call, PayContent(call, chest.Root()), "chest from " + from))
        WriteObject(call.reply, "NewLevel", [&] { up->Write(call.reply); });
    TakeTutorialStep(call);
    call.Did(Deed::ChestOpened, 1);
    // Sends the next chest to show, if there is one.
    call.Changed("storage");
}

// Writes the newest chest that still has to be shown. After a log-in, the client shows none yet.
void WriteStorage(Call& call, JsonWriter& writer) {
    if (call.isLogIn) call.db.Run("UPDATE openedChest SET isOpen = 0 WHERE player = ?1", call.player);
    WriteObject(writer, [&] {
        call.db.Each(
            "SELECT id, content FROM openedChest WHERE player = ?1 AND isOpen = 0 ORDER BY id DESC LIMIT 1",
            [&](const Row& row) { WriteChest(writer, "opened_chest", row.Number(0), row.Text(1)); },
            call.player);
        // "offer" makes the client request the paid chests one by one.
        if (HasPaidChest(call)) WriteObject(writer, "offer", [] {});
    });
}

void WriteKeys(Call& call, JsonWriter& writer) {
    const Keys& rules = call.tables.keys;
    const Stock keys = ReadStock(call, Good::keys);
    WriteObject(writer, [&] {
        WriteProperty(writer, "keys", keys.count);
        WriteProperty(writer, "maxKeys", rules.supply.most);
        WriteProperty(writer, "recommendedKeys", rules.recommended);
        WritePrice(writer, "keysPrice", rules.supply.price);
        // If no key is being refilled, write when a key that is used now would be back.
        const int64_t period = rules.supply.returnSeconds * 1000;
        call.WriteTime(writer, "nextKeyReturnTime",
                       keys.count < rules.supply.most && keys.nextReturn != never ? keys.nextReturn
                                                                                  : call.Now() + period);
    });
}

void WriteRange(JsonWriter& writer, std::string_view key, Range range) {
    WriteObject(writer, key, [&] {
        WriteProperty(writer, "min", range.min);
        WriteProperty(writer, "max", range.max);
    });
}

void WriteCatalogue(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const ChestKind& chest : call.tables.chests) {
        WriteObject(writer, [&] {
            WriteProperty(writer, "type", chest.type);
            WriteProperty(writer, "heroes", chest.heroes);
            WritePrice(writer, "price", chest.price);
            WriteRange(writer, "gold", chest.gold);
            WriteRange(writer, "exp", chest.exp);
            WriteArray(writer, "abilities", [&] {
                for (const ChestKind::Ability& ability : chest.abilities) {
                    WriteObject(writer, [&] {
                        WriteProperty(writer, "chance", ability.chance);
                        WriteProperty(writer, "quality", ability.quality);
                    });
                }
            });
        });
    }
    writer.EndArray();
}

// New players have no keys. None refill until the player has had the full number once.
void Join(Call& call) { StoreStock(call, Good::keys, {0, never}); }

}  // namespace

std::vector<ChestContent::Cards> ShareCards(int32_t count, std::vector<OwnedHero> fighters,
                                            const std::vector<std::string>& squad) {
    constexpr int32_t mostShares = 3;
    constexpr int32_t leastShare = 5;
    const auto isAway = [&](const OwnedHero& hero) { return !std::ranges::count(squad, hero.id); };
    if (!std::ranges::all_of(fighters, isAway)) std::erase_if(fighters, isAway);
    // High levels cost many cards, so there the hero nearest to the next one comes first.
    constexpr int32_t highLevel = 8;
    std::ranges::stable_sort(fighters, {}, [](const OwnedHero& hero) {
        return std::pair(hero.level, hero.level < highLevel ? hero.exp : -hero.exp);
    });
    const int32_t shares =
        std::min(std::clamp(count / leastShare, 1, mostShares), static_cast<int32_t>(std::ssize(fighters)));
    std::vector<ChestContent::Cards> cards;
    for (int32_t i = 0; i < shares && count > 0; i++) {
        // The weakest hero also gets the remainder.
        const int32_t share = count / shares + (i == 0 ? count % shares : 0);
        cards.push_back({fighters[static_cast<size_t>(i)].id, share});
    }
    return cards;
}

void OpenChest(Call& call, int32_t type, std::string_view from, const ChestContent& given) {
    const std::string content = StoreChest(call, type, from, given, true);
    WriteChest(call.reply, "chest", call.db.LastRow(), content);
}

void SendChest(Call& call, int32_t type, std::string_view from, const ChestContent& given) {
    StoreChest(call, type, from, given, false);
    call.Changed("storage");
}

int64_t CountStarChests(Call& call) {
    return call.db.Find("SELECT count FROM starChest WHERE player = ?1", call.player).value_or(0);
}

const Family chests{
    .name = "chests",
    .schema = {"CREATE TABLE chestKey (player INTEGER PRIMARY KEY, count INTEGER NOT NULL, "
               "nextReturn INTEGER NOT NULL)",
               "CREATE TABLE openedChest (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, "
               "content TEXT NOT NULL)",
               "CREATE INDEX openedChestOfPlayer ON openedChest (player)",
               "CREATE TABLE starChest (player INTEGER PRIMARY KEY, count INTEGER NOT NULL)",
               // Whether the client got the chest in a reply, and is showing it.
               "ALTER TABLE openedChest ADD COLUMN isOpen INTEGER NOT NULL DEFAULT 0"},
    // Not sent with every reply, because the client would open a second chest on top of the first.
    .members = {{"storage", WriteStorage, [](Call& call) { return call.isLogIn || call.IsNamed("storage"); }},
                {"nextStarsChest", [](Call& call, JsonWriter& writer) { writer.Value(NextStarChest(call)); }},
                {"chestKeys", WriteKeys}},
    .document = {{"chests", WriteCatalogue}},
    .commands = {{"BuyChestKeys", BuyChestKeys},
                 {"OpenStarsChest", OpenStarsChest},
                 {"BuyChest", BuyChest},
                 {"CompleteChest", CompleteChest}},
    .join = Join,
};

}  // namespace server
