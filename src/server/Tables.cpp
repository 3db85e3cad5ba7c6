/*
 * Turns the server's JSON tables into one Tables object and refuses tables that break its rules.
 * ReadTables goes through the files in order; for each struct the reader calls the Fields function
 * of that type, which reads nested structs in the same way. Rules about one value or one list are
 * checked while reading. References between tables, such as the tower of a boss, are queued in a
 * shared context and run after the last table, so a file may refer to one that is read later.
 * Levels are kept compressed, and several parts stay JSON text that is checked here but passed on
 * as written.
 */
#include "server/Tables.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <functional>
#include <stdexcept>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/serialization/Compressor.h"
#include "base/text/ParseNumber.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/characters/EntityConfig.h"
#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle/levels/HeroesLocation.h"
#include "battle/playing/BattleRecord.h"
#include "server/Family.h"
#include "server/TableReader.h"

namespace server {

using battle::GameType;
using battle::GlobalAbilityEnum;
using battle::HeroEnum;
namespace HeroUtils = battle::HeroUtils;

namespace {

// Names that the tables may use. Their meaning is defined by the client or by commands.
BOOST_DEFINE_ENUM_CLASS(Activity, OPEN_ARENA, OPEN_SURVIVAL, OPEN_BALOON, OPEN_TOWER_COINS, OPEN_CLANS,
                        LOCK_SHOP, OPEN_TALENTS)
BOOST_DEFINE_ENUM_CLASS(AdName, freeExp, freeGold, freeChest, starChest, freeClanStar, freeSurvivalLife,
                        freeClanBossFight)
BOOST_DEFINE_ENUM_CLASS(PassReward, GOLD, GEMS, STARS, EXP, CHEST, ABILITY)
BOOST_DEFINE_ENUM_CLASS(Setting, useRUStore, dataCenter, locFile, inventorySkins, useClanInvite,
                        useNameValidation, socialLinksEnabled, useTranslator, updateVersion, updateMessage,
                        url_iOS, url_Android, zendeskURL, zendeskAppID, zendeskClientID, zendeskIdField,
                        appsFlyerHost, discountName, zipLimit, multithreading, starterOffer, selfAdDuration,
                        speedAutoMinLevel, selfAdPeriod, hintUpgrade, hintBaloon, defaultDTS, showBossEvent)
BOOST_DEFINE_ENUM_CLASS(Shelf, gems, campaign, daily, starter, banner, ads, prices, piggy, event)
BOOST_DEFINE_ENUM_CLASS(ShelfView, currency, starter, vip, upgrade, upgrade_195, chest, chests)

struct Level {
    std::string packed;
    // Only the reader of QuestLevel needs this, to derive the public part. Bonus, survival and
    // clan boss levels take just the compressed text.
    std::shared_ptr<battle::QuestInfo> info;
};

// ---- Checks of single values, for TableReader.

constexpr auto AnyNumber = [](const TableReader&, int32_t) {};

// In percent. All heroes have 100 from the start, so a card has to bring more.
constexpr auto AbilityPower = AtLeast<101>;

// Looks at the amount alone, so a price of 0 is refused in whichever currency it is given.
constexpr auto NotFree = [](const TableReader& in, const Price& price) {
    if (price.value == 0) in.Refuse("the price is 0");
};

// For fields that stay strings, such as the name of a task. The converted value is dropped, since
// only the success of the conversion matters.
template <class E>
constexpr auto NameOf = [](const TableReader& in, const std::string& name) { in.ToEnum<E>(name); };

// Returns a check that the tables contain what a value refers to, such as a tower or a product.
template <class Find>
constexpr auto Known(const char* kind, Find find) {
    // The value is captured by copy and the message is built at once, because the check runs long
    // after the reader has moved on to other values. The kind is kept as a plain pointer, so it
    // has to be a string literal.
    return [=](const TableReader& in, const auto& value) {
        in.CheckLater(fmt::format("{} is no {}", in.Text(), kind),
                      [=](const Tables& tables) { return find(tables, value); });
    };
}

// Towers are numbered from 1 by their position in the campaign. With 20 towers, 1 to 20 are
// accepted, while 0 and 21 are refused.
constexpr auto KnownTower = Known("tower", [](const Tables& tables, int32_t tower) {
    return tower > 0 && tower <= std::ssize(tables.campaign.towers);
});
// For offers, which may also begin at once (0) or after the campaign (the number after the last tower).
constexpr auto KnownTowerOrEnd = Known("tower", [](const Tables& tables, int32_t tower) {
    // With 20 towers, this accepts 0 to 21.
    return tower >= 0 && tower <= std::ssize(tables.campaign.towers) + 1;
});
// Challenges have their own numbers, which also start at 1 and follow the order of the list.
constexpr auto KnownChallenge = Known("challenge", [](const Tables& tables, int32_t challenge) {
    return challenge > 0 && challenge <= std::ssize(tables.campaign.challenges);
});
// Chests are found by their type and not by their position, so their order in the table is free.
constexpr auto KnownChest = Known("kind of chest", [](const Tables& tables, int32_t type) {
    return std::ranges::count(tables.chests, type, &ChestKind::type) > 0;
});
constexpr auto KnownProduct = Known(
    "product", [](const Tables& tables, const std::string& id) { return tables.shop.Find(id) != nullptr; });
// Accepts only pets and heroes of account.json. Players would never see their cards for any other hero.
constexpr auto KnownHero = Known("pet, nor a hero of account.json", [](const Tables& tables, HeroEnum hero) {
    // Pets pass by their class alone and need no row in account.json.
    return HeroUtils::GetHeroClass(hero) == battle::HeroClassEnum::Pet ||
           std::ranges::count(tables.heroes, hero, &HeroRow::type) > 0;
});
// Runs at once instead of being queued, because the list of heroes comes from the code and not
// from a table.
constexpr auto Fighter = [](const TableReader& in, HeroEnum hero) {
    if (!std::ranges::count(HeroUtils::InventoryHeroes(), hero)) in.Refuse(in.Text() + " is no hero");
};

// ---- Checks of lists.

template <class T>
void CheckFilled(std::string_view name, const std::vector<T>& list) {
    if (list.empty()) throw std::runtime_error(fmt::format("\"{}\" is empty", name));
}

// Refuses two entries of the same name or number, because only the first one would ever be found.
template <class T, class Id>
void CheckIds(std::string_view name, const std::vector<T>& list, Id id) {
    // The count includes the entry itself, so a unique name gives 1 and a repeated one at least 2.
    // The id may be a pointer to a member, a lambda or std::identity, because both std::invoke and
    // the projection accept these.
    for (const T& entry : list)
        if (std::ranges::count(list, std::invoke(id, entry), id) > 1)
            throw std::runtime_error(fmt::format("\"{}\" has {} twice", name, std::invoke(id, entry)));
}

}  // namespace

// ---- The members of each struct. TableReader finds these functions by the type.

static void Fields(TableReader& in, Money& money) {
    // Each amount is optional, so a table names just the currencies that it gives.
    in.Maybe("gold", money.gold)
        .Maybe("gems", money.gems)
        .Maybe("stars", money.stars)
        .Maybe("exp", money.exp);
}

static void Fields(TableReader& in, Price& price) {
    // The currency is a number from 0 to 2. ReadChests relies on 2 being stars.
    in("t", price.currency, Between<0, 2>)("v", price.value);
}

static void Fields(TableReader& in, Range& range) {
    // Written as a pair. [5, 5] is a valid range of a single value, while [5, 4] is refused.
    in(0, range.min)(1, range.max);
    if (range.max < range.min) throw std::runtime_error("a range goes from low to high");
}

static void Fields(TableReader& in, MedalRow& row) {
    // Places count from 1, and both ends belong to the row: [4, 10, 50] gives 50 medals for the
    // places 4 to 10.
    in(0, row.from, AtLeast<1>)(1, row.to)(2, row.medals);
    if (row.to < row.from) throw std::runtime_error("the last place comes before the first");
}

static void Fields(TableReader& in, Supply& supply) {
    // Reads no price. A supply that players can buy has to be read by ReadSoldSupply, which the
    // caller names explicitly, because the choice by type always ends here.
    in("most", supply.most)("returnSeconds", supply.returnSeconds, AtLeast<1>);
}

// A supply of which players can buy more.
static void ReadSoldSupply(TableReader& in, Supply& supply) {
    // Uses the same reader, so the price stands in the same object as the members of the supply.
    Fields(in, supply);
    in("price", supply.price, NotFree);
}

static void Fields(TableReader& in, HeroRow& hero) {
    // Uses Fighter and not KnownHero, because these rows are the very list that KnownHero
    // searches.
    in("hero", hero.type, Fighter).Maybe("level", hero.startLevel).Maybe("cards", hero.cards);
    in.Maybe("tower", hero.tower, KnownTower).Maybe("challenge", hero.challenge, KnownChallenge);
    in.Maybe("grown", hero.isGrown);
}

static void Fields(TableReader& in, PlayerLevel& level) {
    in("exp", level.exp, AtLeast<1>).Maybe("gold", level.gold).Maybe("gems", level.gems);
}

static void ReadAccount(TableReader& in, Tables& tables) {
    in("start", tables.start)("heroes", tables.heroes)("levels", tables.levels);
    in("heroExp", tables.heroExp)("heroPrices", tables.heroPrices);
    // A skin belongs to a whole people, and its knight stands for the rest: "Elf" is accepted if
    // HeroEnum has an "ElfKnight".
    in("heroSkins", tables.heroSkins, [](const TableReader& in, const std::string& people) {
        if (!base::EnumFromName<HeroEnum>(people + "Knight")) in.Refuse("there are no heroes " + people);
    });
    // The enum only limits which names are allowed. Each setting is stored as a pair of name and
    // text, in the order of the table, and the text is read straight into the new pair before
    // another one is added.
    in("shared", [&](TableReader& in) {
        in.Members<Setting>([&](Setting setting, TableReader& in) {
            in.Read(tables.shared.emplace_back(base::EnumName(setting), "").second);
        });
    });
    // Works like the settings above, but with a number for each name.
    in("activities", [&](TableReader& in) {
        in.Members<Activity>([&](Activity activity, TableReader& in) {
            in.Read(tables.activities.emplace_back(base::EnumName(activity), 0).second);
        });
    });
    in("leastVersion", tables.leastVersion)("newestVersion", tables.newestVersion);
    in("updateAddress", tables.updateAddress)("newVersionGems", tables.newVersionGems);
    in("gemsToGold", tables.gemsToGold, AtLeast<1>)("energyX3", tables.energyX3, NotFree);
    // The towers aren't read yet at this point, as account.json comes first. The check is queued
    // until they are.
    in("growthTower", tables.growthTower, KnownTower);
    CheckFilled("heroes", tables.heroes);
    CheckIds("heroes", tables.heroes, [](const HeroRow& hero) { return base::EnumName(hero.type); });
    CheckFilled("heroExp", tables.heroExp);
    // The two lists belong together by index, so a level added to one needs an entry in the other.
    if (tables.heroPrices.size() != tables.heroExp.size())
        throw std::runtime_error("each level of a hero has its cards and its price");
    // Equal versions are fine; then only the newest version may play.
    if (IsOlder(tables.newestVersion, tables.leastVersion))
        throw std::runtime_error("leastVersion is above newestVersion, so nobody could play");
}

// Reads and compresses the level that the table names. If its file contains a whole battle record, only the
// level is used.
static Level ReadLevel(TableReader& in, GameType mode) {
    // The path is built from the name in the table, to which ".json" is added. Callers pass the
    // reader of the whole object, in which "level" stands beside members such as "gold".
    Level level;
    in("level", [&](TableReader& in) {
        std::string name;
        in.Read(name);
        std::string text = base::ReadFile((in.Levels() / (name + ".json")).string());
        // Parses the file as a battle would, so a broken level is noticed when the tables are read
        // and not when somebody plays it.
        const auto record = battle::ReadBattleRecord(text, name);
        // Each mode has its own levels. Without this check, a bonus level could be named in the
        // campaign by mistake.
        if (record->questType != mode)
            throw std::runtime_error(
                fmt::format("{} is no level of the mode {}", name, base::EnumName(mode)));
        const base::JsonDocument document(text);
        // A record holds the level under this key, and then only that part is kept. Without the
        // key, the file is the level itself and is packed as it stands.
        if (const auto found = document.Root().Find(battle::ReplayInfo::QuestInfoKey)) text = ToText(*found);
        level = {base::Compressor::CompressToString(text), record->questInfo};
    });
    return level;
}

// Returns the level's public part. It is generated anew, because hand-written levels may lack it.
static std::string ReadPublicPart(battle::QuestInfo& level) {
    // Writes the whole level, parses the result and cuts out its "public" member, so this part
    // always agrees with what Serialize writes.
    base::JsonWriter writer;
    WriteObject(writer, [&] { level.Serialize(writer); });
    const base::JsonDocument document(writer.ToString());
    return ToText(document.Root()["public"]);
}

static void Fields(TableReader& in, QuestLevel& quest) {
    // Uses both results of ReadLevel: the packed text for the level itself, and the parsed info
    // for the public part.
    const Level level = ReadLevel(in, GameType::campaign);
    quest.level = level.packed;
    quest.publicPart = ReadPublicPart(*level.info);
    in("gold", quest.gold)("exp", quest.exp);
}

static void Fields(TableReader& in, Tower& tower) {
    // The members of the quest stand directly in the tower's object, not in a nested one, so the
    // same reader is passed on.
    Fields(in, tower.quest);
    in.Maybe("starsForOpen", tower.starsForOpen).Maybe("keys", tower.keys).Maybe("coins", tower.coins);
    in.Maybe("rateUs", tower.rateUs);
}

static void Fields(TableReader& in, Challenge& challenge) {
    Fields(in, challenge.quest);
    in("tower", challenge.tower, KnownTower);
}

static void Fields(TableReader& in, Gate& gate) { in("id", gate.id)("starsForOpen", gate.starsForOpen); }

static void Fields(TableReader& in, Boss& boss) {
    // The name is looked up in the characters' settings at once, as these don't depend on the
    // tables.
    in("name", boss.name, [](const TableReader& in, const std::string& name) {
        if (!battle::CharactersSettings::GetLocalCharacterSettings(name)) in.Refuse("there is no " + name);
    });
    in("tower", boss.tower, KnownTower)("chest", boss.chest, KnownChest);
}

static void Fields(TableReader& in, Campaign& campaign) {
    // The order of towers and challenges matters, because other tables and the battle records name
    // them by position. Inserting one in the middle shifts the numbers of those behind it.
    in("towers", campaign.towers)("challenges", campaign.challenges)("gates", campaign.gates);
    in("bosses", campaign.bosses)("coinSeconds", campaign.coinSeconds, AtLeast<1>);
    CheckFilled("towers", campaign.towers);
    CheckIds("gates", campaign.gates, &Gate::id);
}

static void Fields(TableReader& in, Adventure::Chest& chest) {
    in("stars", chest.stars, AtLeast<1>)("type", chest.type, KnownChest);
}

static void Fields(TableReader& in, Adventure& adventure) {
    in("difficulty", adventure.difficulty, AnyNumber)("levels", adventure.levels)("chests", adventure.chests);
}

static void Fields(TableReader& in, TaskKind& task) {
    // The name stays a string, but it has to be one of TaskName. A bonus may be left out, but it
    // can't be 0.
    in("name", task.name, NameOf<TaskName>)("required", task.required, AtLeast<1>)("reward", task.reward);
    in.Maybe("bonus", task.bonus, AtLeast<1>).Maybe("fromTower", task.fromTower, KnownTower);
}

static void Fields(TableReader& in, Gift::Late& late) {
    in("type", late.type)("value", late.value, AtLeast<1>);
    // A later gift has just a type and a value, with no member that could say which kind of chest
    // it is.
    if (late.type == GiftType::CHEST) throw std::runtime_error("a later gift is no chest");
}

static void Fields(TableReader& in, Gift& gift) {
    in("type", gift.type)("value", gift.value, AtLeast<1>);
    // The type has to be read before this choice. A chest needs its kind, and only the other gifts
    // may have a later gift.
    if (gift.type == GiftType::CHEST)
        in("chest", gift.chest, KnownChest);
    else
        in.Maybe("late", gift.late);
}

static void Fields(TableReader& in, ChestKind::Ability& ability) {
    // The chance is in percent. As 0 is refused, a chest without abilities leaves out the list
    // "abilities" instead.
    in("chance", ability.chance, Between<1, 100>)("quality", ability.quality, Between<0, 5>);
}

static void Fields(TableReader& in, ChestKind& chest) {
    in("type", chest.type)("heroes", chest.heroes)("price", chest.price);
    in("gold", chest.gold)("exp", chest.exp).Maybe("abilities", chest.abilities);
}

static void ReadChests(TableReader& in, Tables& tables) {
    // Chests that players only win have the price 0.
    const auto isSold = [&](const TableReader& in, int32_t type) {
        // The loop below finds nothing for an unknown type and so raises no objection. The queued
        // check of KnownChest is what reports it.
        KnownChest(in, type);
        for (const ChestKind& chest : tables.chests)
            if (chest.type == type && chest.price.value == 0)
                in.Refuse(fmt::format("players can buy chest {}, but its price is 0", type));
    };
    const auto isSoldForStars = [&](const TableReader& in, int32_t type) {
        // The number of the currency, as in Price.
        constexpr int32_t stars = 2;
        // Includes the check for a price of 0, so a chest for stars has to exist, cost something
        // and cost stars.
        isSold(in, type);
        for (const ChestKind& chest : tables.chests)
            if (chest.type == type && chest.price.currency != stars)
                in.Refuse(fmt::format("chest {} doesn't cost stars", type));
    };
    // Has to come before the two lists below, whose checks search tables.chests while reading. In
    // the other order, they would find no chest and let a free one pass.
    in("chests", tables.chests);
    in("starChests", tables.starChests, isSoldForStars)("shopChests", tables.shopChests, isSold);
    in("keys", [&](TableReader& in) {
        ReadSoldSupply(in, tables.keys.supply);
        in("recommended", tables.keys.recommended);
    });
    CheckIds("chests", tables.chests, &ChestKind::type);
    CheckFilled("starChests", tables.starChests);
}

static void Fields(TableReader& in, BonusLevel& bonus) {
    bonus.level = ReadLevel(in, GameType::bonus).packed;
    in("difficulty", bonus.difficulty)("gold", bonus.gold);
}

static void Fields(TableReader& in, Bonuses& bonuses) {
    in("slots", bonuses.slots)("levels", bonuses.levels);
    // The chest is optional as a whole, but if it is given, both its period and its type are
    // needed.
    in.Maybe("chest", [&](TableReader& in) {
        in("period", bonuses.chestPeriod, AtLeast<1>)("type", bonuses.chest, KnownChest);
    });
    CheckFilled("levels", bonuses.levels);
}

// Writes a stage's checkpoints. All bring gold. Rollback points bring more, and the last one ends the stage.
static Survival::Stage ReadStage(TableReader& in, int32_t gold) {
    // The result is JSON text with one object for each checkpoint, although the table lists only
    // the rollback points. What lies between them is filled in here.
    base::JsonWriter writer;
    int32_t last = 0;
    WriteObject(writer, [&] {
        WriteArray(writer, "checkpoints", [&] {
            // The start of the stage, which is the only checkpoint without gold.
            WriteObject(writer, [&] { WriteProperty(writer, "cp", 0); });
            in.Each([&](TableReader& in) {
                // Apart from the checkpoint's number, these values are read only to check them.
                // The output copies the entry's own text.
                int32_t checkpoint = 0, stars = 0, gems = 0;
                std::optional<int32_t> chest;
                in("cp", checkpoint).Maybe("stars", stars).Maybe("gems", gems);
                in.Maybe("chest", chest, KnownChest);
                // The first rollback has to be at least 1, as last starts at 0. Repeated or
                // falling numbers are refused, since the gap before them couldn't be filled.
                if (checkpoint <= last) throw std::runtime_error("the rollbacks have to rise");
                // Fills the gap and leaves last equal to checkpoint. If the first rollback is 3,
                // last becomes 1 and 2, which are written with gold, and then 3, which ends the
                // loop. If the next one is 4, nothing is filled in.
                while (++last < checkpoint) {
                    WriteObject(writer, [&] {
                        WriteProperty(writer, "cp", last);
                        WriteProperty(writer, "gold", gold);
                    });
                }
                WriteObject(writer, [&] {
                    // Copies the members of the entry, including "cp", so the number isn't written
                    // again. The gold is added here, so the table doesn't give it for single
                    // rollbacks.
                    WriteMembers(writer, in.Text());
                    WriteProperty(writer, "gold", gold);
                    WriteProperty(writer, "rollback", true);
                });
            });
        });
    });
    // Each accepted entry raises last above 0, so 0 means that the list was empty.
    if (last == 0) throw std::runtime_error("a stage has no end");
    const base::JsonDocument document(writer.ToString());
    // Keeps the stage both as text and parsed, and both come from the same output.
    return {writer.ToString(), battle::SurvivalInfo(document.Root())};
}

static void Fields(TableReader& in, Survival& survival) {
    int32_t gold = 0;
    survival.level = ReadLevel(in, GameType::survival).packed;
    in("lives", [&](TableReader& in) { ReadSoldSupply(in, survival.lives); });
    // The gold has to be read before the stages, because ReadStage writes it into their
    // checkpoints. Read later, it would still be 0 there.
    in("continues", survival.continues)("continuePrice", survival.continuePrice, NotFree)("gold", gold);
    in("stages", [&](TableReader& in) {
        in.Each([&](TableReader& in) { survival.stages.push_back(ReadStage(in, gold)); });
    });
    // The seventh entry of the list is the one for the seasons, so the order and the number of
    // entries are fixed.
    if (survival.stages.size() != 7) throw std::runtime_error("there are six stages, and the seasons");
}

static void Fields(TableReader& in, Prize& prize) {
    in.Maybe("chest", [&](TableReader& in) {
        // The amount of chests is only checked here. It stays available in the text that is kept
        // below.
        int32_t shown = 0;
        in("type", prize.chest, KnownChest)("value", shown, AtLeast<1>);
    });
    // A prize is either a chest or money. The amounts are read only if there is no chest.
    if (!prize.chest) Fields(in, prize.money);
    prize.shown = in.Text();
}

static void Fields(TableReader& in, Tournament& tournament) {
    in.Maybe("level", tournament.level)("rewards", tournament.prizes).Maybe("medals", tournament.medals);
}

// Reads heroes of the same level, written as [name, x, y] or [name, x, y, ability power].
static void Fields(TableReader& in, battle::Configs& squad) {
    int32_t level = 0;
    // The level has to be read first, because each hero is created with it.
    in("level", level)("heroes", [&](TableReader& in) {
        in.Each([&](TableReader& in) {
            HeroEnum type{};
            int32_t x = 0, y = 0;
            in(0, type, Fighter)(1, x, AnyNumber)(2, y, AnyNumber);
            // A separate id, because the ids of the player's own heroes are their names.
            auto hero = std::make_shared<battle::EntityConfig>(base::EnumName(type), level,
                                                               fmt::format("rival{}", squad.Count()));
            // The position has to be set, and the hero checked, before it joins the squad. It is
            // compared with the heroes placed so far, so the order in the table decides which of
            // two colliding heroes is reported. The ids follow the same count: rival0, rival1 and
            // so on.
            hero->position = {x, y};
            in.Maybe(3, hero->AbilityPower);
            const auto& area = battle::HeroesLocation::startArea1;
            if (!battle::HeroesLocation::CanLocateCharacter(area, *hero, hero->position, squad))
                throw std::runtime_error("there is no room for this hero");
            squad.Add(std::move(hero));
        });
    });
}

static void Fields(TableReader& in, League& league) {
    // The two limits are read from a pair. The reader of Duels checks that they fit those of the
    // neighbouring leagues.
    in("league", league.type)("rating",
                              [&](TableReader& in) { in(0, league.minRating)(1, league.maxRating); });
    in("chest", league.chest, KnownChest)("battles", league.battles, AtLeast<1>);
    in("reward", league.reward)("squads", league.squads);
    CheckFilled("squads", league.squads);
}

static void Fields(TableReader& in, PassStep& step) {
    // Has the same order as the first four names of PassReward, which serve as its index: STARS is
    // 2 and leads to Money::stars. CHEST and ABILITY have no entry and must be handled before the
    // last branch. A new currency has to be added in the same place in both.
    constexpr int32_t Money::*amounts[] = {&Money::gold, &Money::gems, &Money::stars, &Money::exp};
    battle::LeagueType league{};
    PassReward reward{};
    // The league is only checked to be a real one. The rating is what places the step.
    in("league", league)("rating", step.rating)("rewardType", reward);
    if (reward == PassReward::CHEST)
        in("chestType", step.chest, KnownChest);
    else if (reward == PassReward::ABILITY)
        in("abilityQuality", step.abilityPower, AbilityPower);
    else
        in("count", step.money.*amounts[static_cast<size_t>(reward)], AtLeast<1>);
    // The whole entry is kept as text too, so it still has the league and the type of the reward,
    // which aren't stored separately.
    step.shown = in.Text();
}

static void Fields(TableReader& in, Duels& duels) {
    in("reset",
       [&](TableReader& in) { in("price", duels.resetPrice)("seconds", duels.resetSeconds, AtLeast<1>); });
    in("chestPrice", duels.chestPrice, AtLeast<1>)("rating", duels.rating, AnyNumber);
    in("gold", [&](TableReader& in) { in("star", duels.starGold)("league", duels.leagueGold); });
    in("master",
       [&](TableReader& in) { in("rating", duels.masterRating, AtLeast<1>)("gems", duels.masterGems); });
    in("medals", duels.medals)("pass", duels.pass)("leagues", duels.leagues);
    // The leagues have to stand in the order of the enum, so that the position in the list equals
    // the number of the league.
    for (size_t i = 0; i < duels.leagues.size(); i++)
        if (static_cast<size_t>(duels.leagues[i].type) != i) throw std::runtime_error("a league is missing");
    // The rating has one entry for each result, so the number of stars serves as its index.
    // Negative changes are possible, hence AnyNumber above.
    if (duels.leagues.size() != base::EnumEntries<battle::LeagueType>.size() || duels.rating.size() != 4)
        throw std::runtime_error("there are 18 leagues, and a rating for 0 to 3 stars");
    // Leaves neither gaps nor overlaps: if one league goes up to 400, the next one has to start at
    // 400.
    for (size_t i = 1; i < duels.leagues.size(); i++)
        if (duels.leagues[i].minRating != duels.leagues[i - 1].maxRating)
            throw std::runtime_error("each league has to begin where the one before it ends");
    // The client divides by the difference of two steps, so it mustn't be 0.
    const auto isHigher = [](const PassStep& step, const PassStep& next) {
        // True for two neighbours in the wrong order, so finding such a pair is the mistake. With
        // the ratings 100, 200, 200, the second and third step are found. Lists with fewer than
        // two steps pass.
        return next.rating <= step.rating;
    };
    if (std::ranges::adjacent_find(duels.pass, isHigher) != duels.pass.end())
        throw std::runtime_error("the steps of the pass have to rise");
}

static void Fields(TableReader& in, TalentKind& talent) {
    in("id", talent.id, [](const TableReader& in, const std::string& id) {
        // Asks the battle code itself whether it knows the talent. An object with this id and the
        // value 1 is read as a player's talents; if the snapshot still equals an empty one, the id
        // had no effect. So a new talent needs no second list of names here.
        base::JsonWriter writer;
        WriteObject(writer, [&] { WriteProperty(writer, id, 1); });
        const base::JsonDocument document(writer.ToString());
        if (battle::ReplayInfo::DeserializeTalents(document.Root()).snapshot == battle::GameDataSnapshot())
            in.Refuse("battles have no talent " + id);
    });
    in("delta", talent.delta).Maybe("base", talent.base);
    in.Maybe("lockLevel", talent.lockLevel).Maybe("seconds", talent.seconds);
    if (talent.delta == 0) throw std::runtime_error("points add nothing");
}

static void Fields(TableReader& in, Talents& talents) {
    in("steps", talents.steps, AtLeast<1>)("power", talents.power)("talents", talents.kinds);
    in("price", talents.price, NotFree)("priceStep", talents.priceStep);
    CheckIds("talents", talents.kinds, &TalentKind::id);
    // The steps are found by quality, so there has to be exactly one for each.
    if (talents.steps.size() != 5) throw std::runtime_error("there are five qualities");
}

static void Fields(TableReader& in, CupKind& cup) {
    // Makes a reader for either list of conditions, as both have the same format. The reader
    // refers to the list of the cup instead of copying it, so it must not outlive the cup. Here it
    // is used at once.
    const auto readInto = [](std::vector<CupKind::Condition>& conditions) {
        return [&](TableReader& in) {
            in.Members<CupCondition>([&](CupCondition condition, TableReader& in) {
                // The name is stored first, and its number is then read into the same entry.
                conditions.push_back({std::string(base::EnumName(condition))});
                in.Read(conditions.back().required);
            });
        };
    };
    in("name", cup.name)("conditions", readInto(cup.conditions)).Maybe("former", readInto(cup.former));
    in.Maybe("chest", cup.chest, KnownChest).Maybe("isAvatarInside", cup.isAvatarInside);
}

static void Fields(TableReader& in, Ware& ware) {
    in("chest", ware.chest, KnownChest)("price", ware.price, AtLeast<1>);
    in.Maybe("count", ware.count, AtLeast<1>).Maybe("drop", ware.drop);
    // The drop is read as Money, which would also allow stars, so they are excluded here.
    if (ware.drop.stars > 0) throw std::runtime_error("chests contain no stars");
}

static void Fields(TableReader& in, EventShop& event) { in("points", event.points)("shop", event.shop); }

static void Fields(TableReader& in, ClanBoss::Card& card) {
    in("power", card.power, AbilityPower)("chest", card.chest, KnownChest);
}

static void Fields(TableReader& in, ClanBoss& boss) {
    // Tickets are a sold supply, so the price is required and can't be 0.
    in("tickets", [&](TableReader& in) { ReadSoldSupply(in, boss.tickets); });
    in("fightSeconds", boss.fightSeconds, AtLeast<1>)("cooldownSeconds", boss.cooldownSeconds);
    in("levels", [&](TableReader& in) {
        // The levels are a plain list of objects, each of which names its file under "level".
        in.Each([&](TableReader& in) { boss.levels.push_back(ReadLevel(in, GameType::clanBoss).packed); });
    });
    in("health", boss.health, AtLeast<1>)("growth", boss.growth)("cards", boss.cards)("prizes", boss.prizes);
    in("power", [&](TableReader& in) { in("from", boss.powerFrom)("health", boss.powerHealth); });
    CheckFilled("levels", boss.levels);
    CheckFilled("cards", boss.cards);
    CheckFilled("prizes", boss.prizes);
}

static void Fields(TableReader& in, Clans::Rights& rights) {
    in("canInvite", rights.canInvite)("canUpdateSettings", rights.canUpdateSettings);
    in("canRankKick", rights.canRankKick)("canRankUp", rights.canRankUp)("canRankDown", rights.canRankDown);
}

static void Fields(TableReader& in, Clans::Own& clan) {
    in("name", clan.name)("emblem", clan.emblem)("title", clan.title)("level", clan.level);
}

// Writes to the rank's own index, so the list must already have one entry for each ClanRank. Ranks
// may be named in any order, and unnamed ones keep what the list held before.
template <class T>
static void ReadRanks(TableReader& in, std::vector<T>& ranks) {
    in.Members<ClanRank>([&](ClanRank rank, TableReader& in) { in.Read(ranks[static_cast<size_t>(rank)]); });
}

static void Fields(TableReader& in, Clans& clans) {
    in("price", clans.price)("levels", clans.levels, AtLeast<1>)("places", clans.places);
    in("task", [&](TableReader& in) {
        in("exp", clans.starExp, AtLeast<1>)("stars", clans.stars, AtLeast<1>)("reward", clans.taskReward);
    });
    in("tournament", clans.tournament)("own", clans.own);
    // Ranks that the table doesn't name have no rights, and aren't earned by stars.
    clans.rights.resize(base::EnumEntries<ClanRank>.size());
    // The same size as the rights, which ReadRanks needs below.
    clans.rankStars.resize(clans.rights.size());
    in("rankRules", [&](TableReader& in) {
        ReadRanks(in, clans.rights);
        // The rules are kept twice: parsed for use by rank, and as the text of the table.
        clans.rankRules = in.Text();
    });
    in("rankStars", [&](TableReader& in) { ReadRanks(in, clans.rankStars); });
    CheckFilled("levels", clans.levels);
}

static void Fields(TableReader& in, Boosters& boosters) {
    in("energyX3", [&](TableReader& in) { ReadSoldSupply(in, boosters.energyX3); });
    in("survival", [&](TableReader& in) {
        in.Members<GlobalAbilityEnum>([](GlobalAbilityEnum kind, TableReader& in) {
            // The survival boosters start at Resurrection in the enum, so the order of
            // GlobalAbilityEnum matters here.
            if (kind < GlobalAbilityEnum::Resurrection) in.Refuse("runs have no such booster");
            // A temporary object that gives the members their types for checking. It is dropped
            // afterwards, and the text of the whole table is what stays.
            battle::BoosterConfig booster;
            in("type", booster.Type, Between<0, 1>)("power", booster.PowerValue);
            in("duration", booster.durationRaw)("preparationTime", booster.preparationTimeRaw);
            in("available", booster.IsAvailable)("enabled", booster.Enabled);
        });
        boosters.survival = in.Text();
    });
}

static void Fields(TableReader& in, AdBonus& bonus) {
    // The name has to be read before "more", because it decides which members are required there.
    // "freeGold", for example, needs an amount of gold of at least 1. Bonuses without a rule here
    // keep their text as it is.
    in("name", bonus.name, NameOf<AdName>)("count", bonus.count)("more", [&](TableReader& in) {
        int32_t amount = 0;
        bool hasAd = false;
        if (bonus.name == "freeExp") in("exp", amount, AtLeast<1>);
        if (bonus.name == "freeGold") in("gold", amount, AtLeast<1>);
        if (bonus.name == "freeChest") in("chest", amount, KnownChest).Maybe("hasAd", hasAd);
        bonus.more = in.Text();
    });
}

// Checks the chest of a product, and returns it in the client's format.
static std::string ReadContent(TableReader& in) {
    // These variables are shared by the readers below and overwritten by each entry. Only the
    // checks and the final test of the amount use them.
    HeroEnum hero{};
    int32_t amount = 0;
    bool isNew = false;
    const auto readCards = [&](TableReader& in) {
        in("type", hero, KnownHero)("value", amount, AtLeast<1>).Maybe("unlock", isNew);
    };
    const auto readAbility = [&](TableReader& in) {
        in("hero", hero, KnownHero)("power", amount, AbilityPower);
    };
    in.Maybe("heroes", [&](TableReader& in) { in.Each(readCards); });
    in.Maybe("abilities", [&](TableReader& in) { in.Each(readAbility); });
    for (const char* currency : {"gold", "gems", "exp"}) in.Maybe(currency, amount, AtLeast<1>);
    // Each amount above is at least 1 once it is read, so 0 means that nothing was read. {"gems":
    // 50} leaves 50 and passes, while an empty object or an empty list of heroes leaves 0.
    if (amount == 0) throw std::runtime_error("the chest is empty");
    return in.Text();
}

static void Fields(TableReader& in, Product& ware) {
    in("id", ware.id)("title", [&](TableReader& in) {
        // The English title is used for languages that have none.
        in("en", ware.titles["en"]);
        // Reads "en" once more along with the other languages. The separate read above is what
        // makes it mandatory.
        in.Members(
            [&](std::string_view language, TableReader& in) { in.Read(ware.titles[std::string(language)]); });
    });
    in.Maybe("cents", ware.cents, AtLeast<1>).Maybe("gems", ware.gems, AtLeast<1>);
    // Exactly one of the two prices has to be given. The comparison is true both if neither is
    // above 0 and if both are.
    if ((ware.cents > 0) == (ware.gems > 0)) throw std::runtime_error("there is no price, or two");
    in("gives", [&](TableReader& in) {
        Fields(in, ware.money);
        in.Maybe("vipDays", ware.vipDays, AtLeast<1>).Maybe("adsFree", ware.isAdsFree);
        in.Maybe("chest", [&](TableReader& in) { ware.content = ReadContent(in); });
        in.Maybe("chests", [&](TableReader& in) {
            in("total", ware.chests, AtLeast<1>)("type", ware.chestType, KnownChest);
        });
        // Names each member of Money, so adding a currency there stops the build here until the
        // sum below takes it into account.
        const auto& [gold, gems, stars, exp] = ware.money;
        const bool hasChest = !ware.content.empty() || ware.chests > 0;
        if (gold + gems + stars + exp + ware.vipDays == 0 && !ware.isAdsFree && !hasChest)
            throw std::runtime_error("this is nothing");
        // A product has either a chest with fixed content or a number of chests of one kind.
        if (!ware.content.empty() && ware.chests > 0)
            throw std::runtime_error("only one of \"chest\" and \"chests\" would be given");
    });
}

static void Fields(TableReader& in, WareOnSale& ware) {
    in("id", ware.id, KnownProduct).Maybe("former", ware.former, KnownProduct);
    in.Maybe("fromTower", ware.fromTower, KnownTowerOrEnd).Maybe("minutes", ware.minutes);
    in.Maybe("limit", ware.limit).Maybe("restock", ware.restock).Maybe("double", ware.isDouble);
    in.Maybe("winter", ware.isWinterly);
    // Keeps the text valid JSON if the table has no "more".
    ware.more = "{}";
    in.Maybe("more", [&](TableReader& in) {
        // These are read only to check them, as the text of the object is kept as a whole.
        ShelfView view{};
        int32_t minutes = 0;
        std::string text;
        in.Maybe("viewType", view).Maybe("time", minutes, AtLeast<1>).Maybe("profit", text);
        // The crossed-out price is that of another product, or a number of gems.
        in.Maybe("oldPrice", text, [](const TableReader& in, const std::string& price) {
            // Text that is a number counts as gems, so a product whose id is a number couldn't be
            // named here. Anything else is queued as a product.
            if (!base::ParseNumber<int32_t>(price)) KnownProduct(in, price);
        });
        ware.more = in.Text();
    });
}

static void Fields(TableReader& in, Exchange& offer) {
    in("amount", offer.amount, AtLeast<1>)("gems", offer.gems, AtLeast<1>);
}

static void Fields(TableReader& in, PiggyBank& piggy) {
    in("required", piggy.required, AtLeast<1>)("gemsAWin", piggy.gemsAWin)("gemsAnAd", piggy.gemsAnAd);
    in("ads", piggy.ads)("ware", piggy.ware, KnownProduct)("fromTower", piggy.fromTower, KnownTowerOrEnd);
    in("periodDays", piggy.periodDays, AtLeast<1>);
}

static void Fields(TableReader& in, Shop& shop) {
    std::vector<std::string> sold;
    in("gold", shop.gold)("exp", shop.exp)("vipGems", shop.vipGems)("wares", shop.wares)("piggy", shop.piggy);
    in("shelves", [&](TableReader& in) {
        in.Members<Shelf>([&](Shelf name, TableReader& in) {
            // The references stay valid while the shelf is filled, because the next shelf is added
            // only after this one is complete.
            auto& [key, shelf] = shop.shelves.emplace_back(base::EnumName(name), std::vector<WareOnSale>());
            in.Read(shelf);
            // Collects the ids across shelves. The check for duplicates has to wait until the last
            // shelf is read.
            for (const WareOnSale& ware : shelf) sold.push_back(ware.id);
        });
        // Refuse a product on two shelves: its purchases would only follow the limit of the first entry.
        CheckIds("shelves", sold, std::identity());
    });
    CheckIds("wares", shop.wares, &Product::id);
}

static void Fields(TableReader& in, Resident& resident) {
    // The league is only for people who read the file, because it follows from the rating.
    battle::LeagueType league{};
    in("name", resident.name)("avatar", resident.avatar)("locale", resident.locale)("level", resident.level);
    in("squad", resident.squad)("rating", resident.rating)("record", resident.survivalRecord);
    // A resident without a clan is allowed.
    in.Maybe("league", league).Maybe("clan", resident.clan);
}

// Reads records of won battles, which the program "campaign" writes. New towers have none yet.
static void ReadRecords(const std::filesystem::path& file, Campaign& campaign) {
    // Needs the towers and challenges to be in place already, as the records are written into
    // them.
    const base::JsonDocument document(base::ReadFile(file));
    const auto read = [&](auto& quests, const char* name) {
        // The keys count from 1, like the numbers in the tables: the first tower's record is
        // "tower1".
        for (size_t i = 0; i < quests.size(); i++)
            GetString(document.Root(), fmt::format("{}{}", name, i + 1), quests[i].quest.record);
    };
    read(campaign.towers, "tower");
    read(campaign.challenges, "challenge");
}

// Compares up to four parts as numbers, from left to right. "1.9" is older than "1.10", because 9
// is less than 10, although as text it would come later. Parts that a version lacks count as 0, so
// "1.2" and "1.2.0" are equal and neither is older. A fifth part is ignored.
bool IsOlder(std::string_view version, std::string_view than) {
    const auto next = [](std::string_view& text) {
        int64_t number = 0;
        // If there is no number, the end stays at the start of the text, so the rest of a part
        // such as "2b" blocks the parts behind it, which then count as 0. A number too large for
        // 64 bits is skipped and counts as 0 as well.
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        text.remove_prefix(static_cast<size_t>(end - text.data()));
        if (text.starts_with('.')) text.remove_prefix(1);
        return error == std::errc() ? number : 0;
    };
    for (int part = 0; part < 4; part++) {
        const int64_t a = next(version);
        const int64_t b = next(than);
        if (a != b) return a < b;
    }
    return false;
}

// The pointer leads into the list of wares, so it becomes invalid when the list changes or the
// shop is moved away or destroyed. An unknown id gives a null pointer.
const Product* Shop::Find(std::string_view id) const {
    const auto found = std::ranges::find(wares, id, &Product::id);
    return found == wares.end() ? nullptr : &*found;
}

// Reads the shop without the other tables. Rules about single values and duplicates apply, but the
// queued references to towers, chests, heroes and products aren't run, as that needs complete
// tables. Use ReadTables to have them checked.
Shop ReadShop(const std::filesystem::path& folder) {
    Shop shop;
    TableReader::Context context;
    TableReader::ReadFile(folder / "store.json", context, [&](TableReader& in) { Fields(in, shop); });
    return shop;
}

Tables ReadTables(const std::filesystem::path& folder, const std::filesystem::path& made) {
    Tables tables;
    // One context serves all the files, so that it gathers their queued checks. The levels come
    // from the folder of made files, even if the table that names them doesn't.
    TableReader::Context context{.levels = made / "levels"};
    const auto read = [&](const char* file, auto&& table) {
        // Decided for each file on its own: a table in the folder of made files replaces the one
        // of the same name.
        TableReader::ReadFile((exists(made / file) ? made : folder) / file, context,
                              [&](TableReader& in) { in.Read(table); });
    };
    read("account.json", [&](TableReader& in) { ReadAccount(in, tables); });
    read("campaign.json", tables.campaign);
    read("adventure.json", tables.adventure);
    read("tasks.json", [&](TableReader& in) {
        in("tasks", tables.tasks);
        CheckIds("tasks", tables.tasks, &TaskKind::name);
    });
    read("gifts.json", [&](TableReader& in) {
        in("gifts", tables.gifts);
        CheckFilled("gifts", tables.gifts);
    });
    read("chests.json", [&](TableReader& in) { ReadChests(in, tables); });
    read("bonuses.json", tables.bonuses);
    read("survival.json", tables.survival);
    read("duels.json", tables.duels);
    read("talents.json", tables.talents);
    read("cups.json", [&](TableReader& in) {
        in("cups", tables.cups);
        CheckIds("cups", tables.cups, &CupKind::name);
    });
    read("tournaments.json", [&](TableReader& in) {
        // Both tournaments have the same format, so one reader serves them.
        in("stars", tables.starsTournament)("survival", tables.survivalTournament);
    });
    read("events.json", [&](TableReader& in) { in("ny", tables.winterEvent)("sv", tables.survivorsEvent); });
    read("clan_boss.json", tables.clanBoss);
    read("clans.json", tables.clans);
    read("boosters.json", tables.boosters);
    read("ads.json", [&](TableReader& in) {
        in("bonuses", tables.adBonuses);
        CheckIds("bonuses", tables.adBonuses, &AdBonus::name);
        // Without this bonus, nobody could log in.
        if (!std::ranges::count(tables.adBonuses, "starChest", &AdBonus::name))
            throw std::runtime_error("\"starChest\" is missing; \"count\": 0 turns it off");
    });
    read("store.json", tables.shop);
    read("players.json", [&](TableReader& in) { in("players", tables.residents); });
    // Runs only now because the checks look into finished tables. The first one that fails ends
    // the reading, so later mistakes show up only after it is corrected.
    for (const auto& [mistake, isRight] : context.checks)
        if (!isRight(tables)) throw std::runtime_error(mistake);
    // The records always come from the main folder, and they have to be read after campaign.json.
    ReadRecords(folder / "records.json", tables.campaign);
    return tables;
}

}  // namespace server
