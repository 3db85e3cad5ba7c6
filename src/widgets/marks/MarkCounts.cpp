/*
 * Works out how much waits for the player behind each notification badge. Each small function
 * turns the account and a few global states into a number and stores nothing: 0 means there is
 * nothing to show, a positive number is a count, and -1 makes the badge show "!". The table at the
 * end ties these functions to mark types and names the marks whose counts are added on top.
 * NotificationMarkManager runs through it from top to bottom and keeps the results.
 */
#include "widgets/marks/MarkCounts.h"

#include <algorithm>

#include "battle/characters/Hero.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/ads/AdsBonuses.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/chat/ChatManager.h"
#include "net/clans/Clan.h"
#include "net/cups/CupManager.h"
#include "net/daily/DailyRewardInfo.h"
#include "net/daily/DailyTasksManager.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/events/Tournament.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "net/store/PiggyBankManager.h"
#include "net/survival/SurvivalManager.h"
#include "net/talents/TalentManager.h"
#include "net/tutorial/TutorialManager.h"

using net::Account, net::Activities;
using ui::MarkType;

namespace widgets {

namespace {

// The predicate may be a lambda or a pointer to a member, because std::ranges::count_if calls it
// through std::invoke.
template <class List, class Predicate>
int32_t Count(const List& list, const Predicate& matches) {
    return static_cast<int32_t>(std::ranges::count_if(list, matches));
}

// Heroes on towers that aren't open yet don't count.
int32_t CountNewHero(const Account& account) {
    // Only the first locked tower is asked, so the result is at most 1. A null tower counts as 0.
    const net::Campaign::Tower* const tower = account.campaign->GetFirstLockedHeroTower();
    return tower && tower->IsOpen() ? 1 : 0;
}

int32_t CountCoins(const Account& account) { return account.campaign->ActionsCount(); }

int32_t CountBaloons(const Account& account) { return account.bonusesManager->BonusesCount(); }

// Calls both counters directly instead of naming Coins and Baloon as parts, so this sum doesn't
// depend on those marks being hidden or already recounted. With 2 actions and 3 bonuses it is 5,
// and the table adds NewHero to that.
int32_t CountMap(const Account& account) { return CountCoins(account) + CountBaloons(account); }

int32_t CountDuelsPass(const Account& account) {
    const net::DuelsManager& duels = *account.duelsManager;
    // A step counts from the moment its rating is reached until it is done. At a rating of 500,
    // open steps at 300 and 500 count, but one at 700 doesn't.
    return Activities::IsDuelsLocked() ? 0 : Count(duels.duelsPass, [&duels](const net::DuelsPassInfo& step) {
        return !step.done && duels.rating >= step.rating;
    });
}

int32_t CountDuels(const Account& account) {
    const net::DuelsManager& duels = *account.duelsManager;
    if (Activities::IsDuelsLocked()) return 0;
    // The chest adds 1 however far the progress exceeds the price. Steps of the pass are left out,
    // because the table adds DuelsPass as a part and they would count twice.
    return duels.newEnemyCount + (duels.chestCrownProgress.Real() >= duels.chestsPrice ? 1 : 0);
}

int32_t CountTasks(const Account& account) {
    return net::TutorialManager::IsTutorialActive() ? 0 : account.tasksManager->CompletedNotRewardedCount();
}

int32_t CountDailyRewards(const Account& account) {
    return Count(account.dailyRewards, &net::DailyRewardInfo::HasReward);
}

int32_t CountDailyRewardsVip(const Account& account) {
    return Count(account.dailyRewardsVip, &net::DailyRewardInfo::HasReward);
}

int32_t CountHeroes(const Account& account) {
    // Heroes count here even if the player can't pay for the upgrade, unlike in
    // CountHeroesAndCupAndMoney().
    return Count(account.heroManager->Heroes,
                 [](const auto& hero) { return net::HeroExtension::HasUpgrade(*hero); });
}

// Whether the current campaign cup can be claimed.
bool IsCupComplete(const Account& account) {
    const net::Cup& cup = account.cupManager->GetLastCampaignCup();
    // A cup that requires no conditions never counts, whatever IsConditionsCompleted() returns for
    // it.
    return cup.RequiredConditions() > 0 && cup.IsConditionsCompleted() && !cup.IsDone();
}

// As a part, -1 would add nothing to a total, so CountHeroesAndCupAndMoney() asks IsCupComplete()
// itself and adds 1.
int32_t CountCups(const Account& account) { return IsCupComplete(account) ? -1 : 0; }

// Returns 1 if the next talent point is free.
int32_t CountTalentsUpdate(const Account& account) {
    const net::TalentManager& talents = *account.talentManager;
    // A price of 0 means that the point is free. The maximum level is tested separately, so that a
    // price of 0 there doesn't count.
    return !Activities::IsTalentsLocked() && !talents.NextPrice && !talents.IsMaxLevel ? 1 : 0;
}

// A free talent point only counts with the setting IsShowRoomActive.
int32_t CountHeroesAndCupAndMoney(const Account& account) {
    const int32_t heroes = Count(account.heroManager->Heroes, [&account](const auto& hero) {
        // Each price is checked on its own and nothing is summed up, so two heroes can count
        // although the player can pay for only one of them.
        return net::HeroExtension::HasUpgrade(*hero) &&
               account.CheckPrice(account.heroManager->GetHeroUpgradePrice(hero->level));
    });
    const bool isShowRoom = foundation::ApplicationSettings::IsShowRoomActive.Value();
    // Two affordable upgrades, a complete cup and a free talent point give 4, or 3 if the setting
    // is off.
    return heroes + (IsCupComplete(account) ? 1 : 0) + (isShowRoom ? CountTalentsUpdate(account) : 0);
}

int32_t CountSurvival(const Account& account) {
    const net::SurvivalManager& survival = *account.survivalManager;
    return Activities::IsSurvivalLocked() ? 0 : survival.tickets + (survival.chestState == 1 ? 1 : 0);
}

int32_t CountStarsTournament(const Account& account) {
    return account.starsTournament && account.starsTournament->HasReward ? 1 : 0;
}

int32_t CountClan(const Account& account) {
    const auto& clan = account.clan;
    // Without a clan the badge shows "!" while clans are open to the player, and nothing while
    // they are locked.
    if (!clan) return Activities::IsClanLocked() ? 0 : -1;
    const auto& tournament = account.clanStarsTournament;
    // Three completed conditions, a waiting daily reward and a new notice give 5. The tournament
    // may be null and then adds nothing.
    return Count(clan->dailyTask.conditions, &net::Clans::DailyTask::Condition::completed) +
           (clan->dailyTask.HasReward() ? 1 : 0) + (net::IsClanNoticeNew() ? 1 : 0) +
           (tournament && tournament->HasReward ? 1 : 0);
}

int32_t CountClanBoss(const Account& account) {
    const auto& boss = account.clanBossEvent;
    // Also protects the switch below from a null boss. The -1 shows "!" on this badge, but adds
    // nothing to Play.
    if (!account.HasClan() || !boss) return -1;
    // There is no default case, so a state that isn't listed ends at the 0 below.
    switch (boss->State()) {
        case net::ClanBossEvent::EventState::ACTIVE:
            return boss->Tickets;
        case net::ClanBossEvent::EventState::ROLL:
            return boss->IsAvaibleAttempts() ? boss->CurrentAttempt : 0;
        case net::ClanBossEvent::EventState::HAS_REWARD:
            return 1;
        case net::ClanBossEvent::EventState::COOLDOWN:
            break;
    }
    return 0;
}

// Counts what the shop gives for free or for an advertisement.
template <auto& Bonus>
int32_t CountFree(const Account&) {
    // The bonus is a template argument, so each one gets a function of its own that fits the plain
    // function pointer in the table. Its Count is still read at every call.
    return Activities::IsShopLocked() ? 0 : Bonus.Count;
}

// Advertisements for the piggy bank only count once it is more than half full.
int32_t CountPiggy(const Account& account) {
    const auto& bank = account.piggyBankManager;
    // If 100 are required, 50 aren't enough but 51 are. The bank may be null, so it is tested
    // before its fields are read.
    return !Activities::IsShopLocked() && bank && bank->required / 2 < bank->current ? bank->adsCount : 0;
}

int32_t CountPrivateMessages(const Account& account) { return account.chatManager->UnreadPrivateCount; }
int32_t CountClanMessages(const Account& account) { return account.chatManager->UnreadClanCount; }

int32_t CountSettings(const Account& account) { return account.HasNewVersion() ? 1 : 0; }

}  // namespace

std::span<const MarkCount> GetMarkCounts() {
    using enum MarkType;
    // Built at the first call and kept until the program ends, so the returned span stays valid.
    // The order matters: if Play stood above Map, it would add the value that Map had before the
    // recount. Lines with a null function are pure sums of their parts. NewMessageSupportDesk has
    // no line, because the manager counts those messages itself and a recount would overwrite
    // them.
    static const std::vector<MarkCount> counts = {
        {NewHero, CountNewHero},
        {Cup, CountCups},
        {Map, CountMap, {NewHero}},
        {DuelsPass, CountDuelsPass},
        {Duels, CountDuels, {DuelsPass}},
        {Tasks, CountTasks},
        {DailyReward, CountDailyRewards},
        {DailyRewardVip, CountDailyRewardsVip},
        {DailyRewardAndTasks, nullptr, {DailyReward, Tasks}},
        {HeroesAndCupAndMoney, CountHeroesAndCupAndMoney},
        {Survival, CountSurvival},
        {Coins, CountCoins},
        {Baloon, CountBaloons},
        {StarsTournament, CountStarsTournament},
        {ClanBossEvent, CountClanBoss},
        {Clan, CountClan},
        {Heroes, CountHeroes},
        {Play, nullptr, {Map, Duels, Survival, StarsTournament, ClanBossEvent}},
        {FreeExp, CountFree<net::AdsBonuses::Exp>},
        {FreeGold, CountFree<net::AdsBonuses::Gold>},
        {FreeChests, CountFree<net::AdsBonuses::Chest>},
        {Piggy, CountPiggy},
        {GameStore, nullptr, {FreeExp, FreeGold, FreeChests, Piggy}},
        {TalentUpgrade, CountTalentsUpdate},
        {ChatNewMessagePrivate, CountPrivateMessages},
        {ChatNewMessageClan, CountClanMessages},
        {ChatNewMessageGlobal, nullptr, {ChatNewMessagePrivate, ChatNewMessageClan}},
        {Settings, CountSettings, {NewMessageSupportDesk}},
    };
    return counts;
}

}  // namespace widgets
