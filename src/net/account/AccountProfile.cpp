/*
 * Spreads the player's profile over the account, its managers and its events. UpdateProfile runs
 * the data through the profileMembers table, then copies fresh values into the player's own clan
 * entry, derives HasRUStore and reports the balances. These later steps read what the table has
 * stored, so they must follow it. The "clan" member leads to UpdateClan, which creates, updates or
 * drops the clan and keeps the chat's unread counter in step. Several optional objects, such as
 * the events, the piggy bank and the clan, exist only while the server sends them: a null removes
 * them.
 */
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/account/Members.h"
#include "net/ads/AdsBonuses.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/battles/GameData.h"
#include "net/boosters/BoostersManager.h"
#include "net/campaign/AdventureManager.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/chat/ChatManager.h"
#include "net/chests/Chest.h"
#include "net/chests/ChestKeysManager.h"
#include "net/chests/ChestsManager.h"
#include "net/clans/Clan.h"
#include "net/cups/CupManager.h"
#include "net/daily/DailyRewardInfo.h"
#include "net/daily/DailyTasksManager.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/events/NYEvent.h"
#include "net/events/SVEvent.h"
#include "net/events/Tournament.h"
#include "net/heroes/HeroManager.h"
#include "net/news/NewsChannel.h"
#include "net/shell/IRewardScreens.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/store/PiggyBankManager.h"
#include "net/store/StoreManager.h"
#include "net/survival/SurvivalManager.h"
#include "net/talents/TalentManager.h"

namespace net {
namespace {

void TakeId(Account& account, const Part& part) {
    GetString(part.data, part.key, account.id);
    // The id is kept in the account, in its profile and as the last account's id, and all three
    // are set together so that they agree. UpdateOwnMember later finds the player in the clan by
    // account.id.
    account.profile->id = account.id;
    Account::SetLastAccountId(account.id);
}

void TakeDeleteTime(Account& account, const Part& part) {
    // Null empties the optional, meaning that no deletion time is set. A value that can't be read
    // as a time still fills it, with MinDateTime.
    if (part.value.Type() == base::JsonType::Null) {
        account.deleteTime.reset();
    } else {
        account.deleteTime = AccountHelper::GetLocalTime(part.data, part.key);
    }
}

void TakeStorage(Account& account, const Part& part) {
    const auto chest = part.value.Find("opened_chest");
    // The storage describes the whole current state: without "opened_chest" or "offer", the
    // matching object is dropped, even if an earlier update created it.
    account.processingChest = chest ? std::make_unique<Chest>(*chest) : nullptr;
    // An offer the player has refused isn't brought back by a later update that still contains it.
    const bool hasOffer = part.value.Find("offer") && !account.isOfferRefused;
    account.offerProcessingData = hasOffer ? std::make_unique<OfferProcessingData>() : nullptr;
}

// A chest that arrives while the chest shop is open counts as seen.
void TakeChestAD(Account& account, const Part& part) {
    // Remembered before GetBool overwrites the field, because the rules below depend on whether
    // the chest is new.
    const bool before = account.hasChestAD;
    GetBool(part.data, part.key, account.hasChestAD);
    // If no reward screens are found, the shop counts as closed.
    const auto screens = foundation::ObjectExtensions::Find<IRewardScreens>();
    const bool isShopOpen = screens && screens->IsChestShopOpen();
    // With the shop closed, a chest that has just arrived becomes unseen, while one that was
    // already there keeps its flag, so repeated updates don't mark it as new again. If the chest
    // goes away while the shop is open, the flag stays for now; the next update that still has no
    // chest clears it.
    if (account.hasChestAD && isShopOpen) {
        account.isChestADViewed = true;
    } else if (before != account.hasChestAD ? !isShopOpen : !before) {
        account.isChestADViewed = false;
    }
}

// Called for the profile's own "boosters" and for those inside its survival data.
void TakeBoosters(Account& account, const base::JsonValue& boosters) {
    // Both sources share this one time, so the source taken last decides it. Without "updateTime"
    // the earlier time stays.
    AccountHelper::GetLocalTime(boosters, "updateTime", account.survivalManager->boostersUpdateTime);
    account.boostersManager->UpdateData(boosters);
}

void TakeSurvival(Account& account, const Part& part) {
    // The survival manager takes its whole object first; the boosters inside it are then passed to
    // the boosters manager as well.
    account.survivalManager->UpdateData(part.value);
    GetObject(part.value, "boosters", [&](base::JsonValue boosters) { TakeBoosters(account, boosters); });
}

// Creates or updates one of the account's events, or removes it if the value is null.
template <auto Event>
void TakeEvent(Account& account, const Part& part) {
    // A reference, so that the assignments below change the account's pointer and not a copy.
    auto& event = account.*Event;
    if (part.value.Type() == base::JsonType::Null) {
        event = nullptr;
        return;
    }
    // An existing object is updated in place, so whoever shares the pointer sees the new data. The
    // class to create comes from the field's own type, which lets one template serve all the
    // events.
    if (!event) event = std::make_shared<typename std::remove_reference_t<decltype(event)>::element_type>();
    event->UpdateData(part.value);
}

// Throws if the value isn't an integer, which aborts the update.
template <auto Counter>
void TakeMoney(Account& account, const Part& part) {
    const int64_t value = part.value.AsLong();
    // Gold and gems separate the starting balance from a later change. The stars entry in the
    // table doesn't, and uses UpdateValue in both cases.
    if (part.initialize) {
        (account.*Counter).Initialize(value);
    } else {
        (account.*Counter).UpdateValue(value);
    }
}

void TakeStore(Account& account, const Part& part) {
    account.storeManager->UpdateData(part.value);
    // The offers are updated after the store has its data, and only until they count as
    // initialized; later store updates leave them alone.
    if (!account.offerManager->IsInit) account.offerManager->UpdateData();
}

// Follows the same rules as TakeEvent, but is written out because this UpdateData also needs the
// initialize flag.
void TakePiggyBank(Account& account, const Part& part) {
    auto& bank = account.piggyBankManager;
    if (part.value.Type() == base::JsonType::Null) {
        bank = nullptr;
        return;
    }
    if (!bank) bank = std::make_shared<PiggyBankManager>();
    bank->UpdateData(part.value, part.initialize);
}

void TakeDailyRewards(Account& account, const Part& part) {
    // Both lists are rebuilt from scratch, so a list missing from the data ends up empty, and
    // references to earlier entries become invalid.
    account.dailyRewards.clear();
    account.dailyRewardsVip.clear();
    GetArray(part.value, "baseList", [&](base::JsonValue slot, int32_t index) {
        account.dailyRewards.emplace_back(index, slot, false);
    });
    GetArray(part.value, "vipList", [&](base::JsonValue slot, int32_t index) {
        account.dailyRewardsVip.emplace_back(index, slot, true);
    });
}

// Several entries dereference managers such as chestsManager, chatManager and heroManager without
// a check, so these must exist before the first profile arrives. "heroes" and "heroesForce" reach
// the same method and differ only in its last argument.
constexpr Taker profileMembers[] = {
    {"id", TakeId},
    {"deleteTime", TakeDeleteTime},
    {"adsFree", Into<&Account::AdsFree>},
    {"pushEnabled", Into<&Account::PushEnabled>},
    {"activities", [](Account&, const Part& part) { Activities::UpdateData(part.value); }},
    {"survival", TakeSurvival},
    {"adventure", To<&Account::adventureManager, &AdventureManager::UpdateData>},
    {"campaign", To<&Account::campaign, &Campaign::UpdateData>},
    {"keyValue", [](Account& account, const Part& part) { account.UpdateCachedValues(part.value); }},
    {"showArenaHint", Into<&Account::showArenaHint>},
    {"nextQuestBonusTime", Into<&Account::nextQuestBonusTime>},
    {"towerRewardTime", Into<&Account::towerRewardTime>},
    {"storage", TakeStorage},
    {"hasChestAD", TakeChestAD},
    {"hasHintAD", Into<&Account::hasHintAD>},
    {"store", TakeStore},
    {"adsBonuses", [](Account&, const Part& part) { AdsBonuses::UpdateData(part.value); }},
    {"vipStatus",
     [](Account& account, const Part& part) {
         // The two members are read separately: if "expires" is missing, the earlier time stays
         // while isVip can still change.
         AccountHelper::GetLocalTime(part.value, "expires", account.vipExpires);
         GetBool(part.value, "isVip", account.isVip);
     }},
    {"clanWant", Into<&Account::clanWant>},
    {"gold", TakeMoney<&Account::goldController>},
    {"gems", TakeMoney<&Account::gemsController>},
    {"exp", [](Account& account, const Part& part) { account.exp = part.value.AsLong(); }},
    {"stars",
     [](Account& account, const Part& part) { account.starsController.UpdateValue(part.value.AsLong()); }},
    {"nextLevelExp", Into<&Account::nextLevelExp>},
    {"tooltips", Into<&Account::tutorialStep>},
    {"gameCenterId", Into<&Account::gameCenterId>},
    {"huaweiId", Into<&Account::huaweiId>},
    {"googlePlayId", Into<&Account::googlePlayId>},
    {"googleId", Into<&Account::googleId>},
    {"facebookId", Into<&Account::facebookId>},
    {"name", Into<&Profile::name>},
    {"level", Into<&Profile::level>},
    {"power", Into<&Profile::power>},
    {"color", Into<&Profile::nameColorIndex>},
    {"avatar", Into<&Profile::avatar>},
    {"banTime", Into<&Profile::banTime>},
    {"appleId", Into<&Account::appleId>},
    {"nextStarsChest",
     [](Account& account, const Part& part) {
         account.chestsManager->nextStarsChestType =
             static_cast<foundation::ChestTypeEnum>(part.value.AsInt());
     }},
    {"chestKeys", To<&Account::chestKeysManager, &ChestKeysManager::UpdateData>},
    {"", To<&Account::campaign, &Campaign::UpdateFromProfile>},
    {"bonuses", To<&Account::bonusesManager, &BonusesManager::UpdateData>},
    {"boosters", [](Account& account, const Part& part) { TakeBoosters(account, part.value); }},
    {"newsChannel", To<&Account::newsChanel, &NewsChannel::UpdateData>},
    {"starsTournament", TakeEvent<&Account::starsTournament>},
    {"survivalTournament", TakeEvent<&Account::survivalTournament>},
    {"clanStarsTournament", TakeEvent<&Account::clanStarsTournament>},
    {"piggyBank", TakePiggyBank},
    {"event", TakeEvent<&Account::nyEvent>},
    {"svevent", TakeEvent<&Account::svEvent>},
    {"clanBossEvent", TakeEvent<&Account::clanBossEvent>},
    {"dailyRewards", TakeDailyRewards},
    {"clan", [](Account& account, const Part& part) { account.UpdateClan(part.value); }},
    {"duels", To<&Account::duelsManager, &DuelsManager::UpdateData>},
    {"review", [](Account& account, const Part& part) { GetInt(part.value, "v", account.lastRate); }},
    {"channels", To<&Account::chatManager, &ChatManager::UpdateDataMainAndClan>},
    {"updateChannels", To<&Account::chatManager, &ChatManager::UpdateChannels>},
    {"banlist", To<&Account::chatManager, &ChatManager::UpdateDataBanlist>},
    {"hasMorePrivateChannels",
     [](Account& account, const Part& part) {
         GetBool(part.data, part.key, account.chatManager->HasMorePrivateChannels);
     }},
    {"unreadPrivateChannels",
     [](Account& account, const Part& part) {
         GetInt(part.data, part.key, account.chatManager->UnreadPrivateCount);
     }},
    {"privateChannels", To<&Account::chatManager, &ChatManager::UpdateDataPrivate>},
    {"", To<&Account::tasksManager, &DailyTasksManager::UpdateData>},
    {"duelsPassDone", To<&Account::duelsManager, &DuelsManager::UpdatePassDone>},
    {"heroes",
     [](Account& account, const Part& part) { account.heroManager->UpdateData(part.value, false); }},
    {"heroesForce",
     [](Account& account, const Part& part) { account.heroManager->UpdateData(part.value, true); }},
    {"roles", [](Account&, const Part& part) { Account::SetRole(part.value.AsInt()); }},
    {"duelsMedal", Into<&Account::duelsMedal>},
    {"survivalMedal", Into<&Account::survivalMedal>},
    {"avatarFB",
     [](Account& account, const Part& part) {
         // Null clears the earlier avatar before the read, so it can't survive its removal on the
         // server.
         if (part.value.Type() == base::JsonType::Null) account.profile->avatarFB.clear();
         GetString(part.data, part.key, account.profile->avatarFB);
     }},
    {"talents", To<&Account::talentManager, &TalentManager::UpdateData>},
    {"cups", To<&Account::cupManager, &CupManager::UpdateData>},
    {"gameData", To<&Account::gameData, &GameData::UpdateData>},
};

// The clan's member list may be as old as the log-in, so the player's own entry is updated from the profile.
void UpdateOwnMember(const Account& account, const base::JsonValue& data) {
    // Looked up after the table has run, because the same update may have replaced the clan or
    // changed the id. The result is null without a clan or if the list doesn't contain the player.
    Member* const me = account.clan ? account.clan->GetMember(account.id) : nullptr;
    if (!me) return;
    const Profile& profile = *account.profile;
    // The data only tells which members arrived; the values come from the profile, where the table
    // has already converted them. Members that didn't arrive leave the clan's entry as it is.
    if (data.Find("level")) me->profile->level = profile.level;
    if (data.Find("name")) me->profile->name = profile.name;
    if (data.Find("avatar")) me->profile->avatar = profile.avatar;
    if (data.Find("power")) me->power = profile.power;
    if (data.Find("duels")) {
        // Taken from the duels manager, which has processed "duels" by now, so the clan list shows
        // the same rating and league as the duels.
        me->arenaRating = account.duelsManager->rating;
        me->arenaLeague = account.duelsManager->League();
    }
}

}  // namespace

void Account::UpdateProfile(const base::JsonValue& data, bool initialize) {
    TakeMembers(*this, data, initialize, profileMembers);
    // Skipped on initialization, so the clan entry then stays as the clan's own data delivered it.
    if (!initialize) UpdateOwnMember(*this, data);
    // Recalculated here because the level may have changed. The limit itself counts: with a limit
    // of 10, level 9 gives false and level 10 true; a limit of 0 admits level 0 too.
    HasRUStore = profile->level >= RUStoreOpenLevel;
    // The values are reported after each profile update, even if the data contained none of them.
    REPORT(PropertyGems, gemsController.Real());
    REPORT(PropertyGold, goldController.Real());
    REPORT(PropertyStars, starsController.Real());
    REPORT(PropertyPower, int64_t{profile->power});
}

void Account::UpdateClan(const base::JsonValue& data) {
    if (data.Type() != base::JsonType::Null) {
        // The id stays empty if the data has none, which means an update of the current clan. With
        // clan "5", data with id "5" or without an id updates the same object, while id "7"
        // replaces it. Without a clan, only data with an id creates one.
        std::string id;
        GetString(data, "id", id);
        // A late update of a clan that the player has left must not create it again.
        if (!clan && id.empty()) return;
        // Another clan gets a new object, so that no data of the previous one remains.
        if (!clan || (!id.empty() && id != clan->id)) clan = std::make_shared<Clan>();
        clan->UpdateData(data);
        // The unread count may have come with this data, so it is passed to the chat only after
        // the update.
        chatManager->SetCounterClan(clan->unreadCount);
        return;
    }
    // Null means that the player is in no clan. From here on, WithClan drops clan events, and the
    // chat counter is set to 0 because no clan remains to supply a count.
    clan = nullptr;
    chatManager->SetCounterClan(0);
    constexpr const char* readTime = "readenClanNoticeTime";
    if (!GetCachedString(readTime, "").empty()) SetCached(readTime, "");
}

}  // namespace net
