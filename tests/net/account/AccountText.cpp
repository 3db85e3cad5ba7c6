/*
 * Turns an account into text, split into families such as campaign, duels and shop. WriteAccount
 * gives each family its own MemberLines, and PUT and Add lead from there through the Write
 * overloads, so that a nested object is written by the function for its own type. Each family also
 * reports which members it wrote and whether they had a value, and WriteAccount merges these
 * reports. Some values are static and belong to no single account; they are written as they stand
 * at that moment. A member that its type's function doesn't list stays out of the text.
 */
#include "net/account/AccountText.h"

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/account/MemberLines.h"
#include "net/account/Profile.h"
#include "net/ads/AdsBonuses.h"
#include "net/analytics/AnalyticsServiceSettings.h"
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
#include "net/clans/ClanInfo.h"
#include "net/cups/CupManager.h"
#include "net/daily/DailyRewardInfo.h"
#include "net/daily/DailyTasksManager.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/events/MedalReward.h"
#include "net/events/NYEvent.h"
#include "net/events/SVEvent.h"
#include "net/events/Tournament.h"
#include "net/heroes/HeroManager.h"
#include "net/news/NewsChannel.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/store/PiggyBankManager.h"
#include "net/store/StoreManager.h"
#include "net/survival/SurvivalManager.h"
#include "net/talents/TalentManager.h"

namespace net {

// ---- Types that several parts use.

static void Write(MemberLines& lines, const foundation::PriceInfo& price) {
    // PUT isn't told which writer to use: it relies on a variable called lines. The functions and
    // lambdas that use it name their parameter so, and a new one must do the same.
    PUT(price.Currency(), price.Value);
}

static void Write(MemberLines& lines, const CurrencyController& amount) {
    // Both amounts are needed, because they differ while money is still being counted up: with 650
    // owned and 50 held back, Real() is 650 and Visual() is 600.
    PUT(amount.Real(), amount.Visual());
}

static void Write(MemberLines& lines, const SimpleReward& reward) {
    PUT(reward.Gems, reward.Exp, reward.Gold, reward.Stars, reward.Rating, reward.Crown, reward.ChestKey,
        reward.NY, reward.SV);
}

// Reward is the name of a type in several classes, here in EventRewards and further down in
// DuelsPassInfo, with different members. The full type selects the overload, so the equal short
// names don't clash.
static void Write(MemberLines& lines, const EventRewards::Reward& reward) {
    PUT(reward.kind, reward.Count, reward.ChestType, reward.HeroName);
}

static void Write(MemberLines& lines, const Profile& profile) {
    // The clan appears by its name alone; its content belongs to the clan family. The player's own
    // profile and those of the clan's members both come through here, so a change alters more than
    // one family.
    PUT(profile.id, profile.avatarFB, profile.level, profile.name, profile.lastActionTime, profile.banTime,
        profile.online, profile.avatar, profile.power, profile.nameColorIndex, profile.role,
        profile.clanName);
}

static void Write(MemberLines& lines, const GameData& gameData) {
    // The talents come from the snapshot that GetTalentData() returns, not from stored fields of
    // the game data. A value added to the snapshot has to be listed here as well.
    const battle::GameDataSnapshot talents = gameData.GetTalentData().snapshot;
    PUT(talents.heroesDps, talents.heroesHealth, talents.heroesArmor, talents.passiveCritChance,
        talents.passiveResurrectionChance, talents.passiveFreeAbilityChance, talents.resettableAbilitiesPower,
        talents.resettableCritPower, talents.boosterHealPower, talents.boosterDamagePower,
        talents.boosterStrikePower, talents.boosterShieldPower, talents.boosterResurrectionPower);
}

static void Write(MemberLines& lines, const battle::FPVector2& place) {
    // The raw numbers are written, so two places that differ by the smallest step also differ in
    // the text.
    lines.Add("X", place.X.RawValue);
    lines.Add("Y", place.Y.RawValue);
}

// ---- The account itself.

static void WriteSettings(MemberLines& lines, const Account& account) {
    PUT(account.HasRUStore, account.RUStoreOpenLevel, account.DataCenter, account.LocalizationFile,
        account.InventorySkins, account.UseClanInvite, account.UseNameValidation, account.SocialLinksEnabled,
        account.UseTranslator, account.AvailableUpdateVersion, account.AvailableUpdateMessage,
        account.Url_iOS, account.Url_Android, account.SupportDeskURL, account.SupportDeskAppID,
        account.SupportDeskClientID, account.SupportDeskIdField, account.AttributionHost,
        account.DiscountName, account.ZipLimit, account.Multithreading, account.StarterOffer,
        account.SelfAdDuration, account.SpeedAutoMinLevel, account.SelfAdPeriod, account.hintUpgrade,
        account.hintBaloon, account.DefaultDTS, account.ShowBossEvent);
    // This switch lives in the application's settings and not in the account. The server's
    // defaultDTS sets it, so having it beside DefaultDTS shows whether the value got through.
    lines.Add("IsDamageTextActive", foundation::ApplicationSettings::IsDamageTextActive.Value());
}

static void WriteOwn(MemberLines& lines, const Account& account) {
    // Role() and LastAccountId() are static and don't get the account, so their values don't
    // depend on which account is passed in.
    PUT(account.id, account.exp, account.nextLevelExp, account.maxLevel, account.tutorialStep,
        account.duelsMedal, account.survivalMedal, account.lastRate, account.clanWant, account.showArenaHint,
        account.hasChestAD, account.hasHintAD, account.isVip, account.vipExpires, account.gameCenterId,
        account.huaweiId, account.googlePlayId, account.googleId, account.facebookId, account.appleId,
        account.towerRewardTime, account.nextQuestBonusTime, account.deleteTime, account.newVersionGems,
        account.gemsToGold, account.correctSpan, account.goldController, account.gemsController,
        account.starsController, account.AdsFree, account.PushEnabled, account.profile, account.gameData,
        Account::Role(), Account::LastAccountId());
    // The lock levels are static too. An update changes them for the whole process, and they stay
    // until something sets them again, even if the account is replaced meanwhile.
    PUT(Activities::DuelsLockValue, Activities::SurvivalLockValue, Activities::BaloonLockValue,
        Activities::TowerCoinsLockValue, Activities::ClansLockValue, Activities::ShopLockValue,
        Activities::TalentsLockValue);
    // Three sample keys stand for the cache, one for each type of getter. A missing key is written
    // as its default, so a stored 0 and no number at all look alike. The getters don't convert: if
    // the value under number is text, GetCachedInt throws a JsonError and the writing ends there.
    lines.Add("cachedValues[number]", account.GetCachedInt("number", 0));
    lines.Add("cachedValues[text]", account.GetCachedString("text", ""));
    lines.Add("cachedValues[switch]", account.GetCachedBool("switch", false));
    WriteSettings(lines, account);
}

// ---- Campaign.

static void Write(MemberLines& lines, const Quest& quest) {
    PUT(quest.id, quest.name, quest.type, quest.state, quest.questMode, quest.completionStatus,
        quest.starsForOpen, quest.reward, quest.heroesLimit, quest.requiredHeroes, quest.showCoinOrderIndex);
}

static void Write(MemberLines& lines, const CampaignLock& lock) { PUT(lock.id, lock.starsForOpen); }

static void Write(MemberLines& lines, const CampaignBoss& boss) {
    PUT(boss.name, boss.towerIndex, boss.chest);
}

static void Write(MemberLines& lines, const BonusesManager::Bonus& bonus) { PUT(bonus.level); }

static void Write(MemberLines& lines, const BonusesManager::BonusQuest& level) {
    PUT(level.difficulty, level.id, level.gold, level.quest);
}

static void Write(MemberLines& lines, const Campaign::Tower& tower) {
    PUT(tower.IsLocked, tower.quest, tower.Boss);
    // LockedHero may be followed only after HasHero() has confirmed it; a tower without a hero
    // gives an empty text. The id is enough to tell which hero it is, as the hero's values are
    // written by the Hero overload.
    lines.Add("LockedHero", tower.HasHero() ? tower.LockedHero->id : "");
}

// The towers that are open or have a hero or a boss, by their index.
static std::map<int32_t, const Campaign::Tower*> InUse(
    const std::vector<std::unique_ptr<Campaign::Tower>>& towers) {
    // The map puts the towers in the order of Index, whatever their order in the list. Of two
    // towers with the same Index just the later one would remain. The pointers are borrowed from
    // the list's unique_ptrs, so the map must not outlive the campaign.
    std::map<int32_t, const Campaign::Tower*> used;
    for (const auto& tower : towers)
        if (tower->IsOpen() || tower->HasHero() || tower->HasBoss()) used[tower->Index] = tower.get();
    return used;
}

static void Write(MemberLines& lines, const Campaign& campaign) {
    PUT(campaign.OpenTowerCounts, campaign.RewardedStarsCount, campaign.PicksCount, campaign.CoinsCount,
        campaign.NextBossRewardReady, campaign.listLocks, campaign.listBosses, campaign.TowersCount);
    // A tower is named by its Index, with 0 for none. A tower whose Index is 0 would therefore
    // read the same as no tower.
    lines.Add("LastTower", campaign.LastTower ? campaign.LastTower->Index : 0);
    lines.Add("NextBossTower", campaign.NextBossTower ? campaign.NextBossTower->Index : 0);
    // Both lists go through InUse, so a tower that isn't open and has neither hero nor boss is
    // left out. When a tower falls out of use, it disappears from the text instead of showing
    // changed values.
    lines.Add("listTowers", InUse(campaign.listTowers));
    lines.Add("listChallengesTowers", InUse(campaign.listChallengesTowers));
}

static void Write(MemberLines& lines, const BonusesManager& bonuses) {
    PUT(bonuses.Bonuses, bonuses.NextSlotTime);
}

static void Write(MemberLines& lines, const AdventureManager::ChestReward& reward) {
    PUT(reward.chestPrice, reward.chestType, reward.openStatus);
}

static void Write(MemberLines& lines, const AdventureManager& adventure) {
    PUT(adventure.resetTime, adventure.difficulty, adventure.maxStars, adventure.currentStars,
        adventure.GetQuests(), adventure.GetRewards());
}

// ---- Heroes.

static void Write(MemberLines& lines, const battle::Hero& hero) {
    PUT(hero.id, hero.heroType, hero.level, hero.exp, hero.abilityPower, hero.skin, hero.power,
        hero.nextPower, hero.IsLockOnQuest, hero.IsLockOnChallenge, hero.IsLockedNotReceived,
        hero.TowerIndex);
}

static void Write(MemberLines& lines, const HeroManager& heroes) {
    PUT(heroes.Heroes, heroes.heroLevelsExpDelta, heroes.heroLevelsUpgradePrice, heroes.MaxLevel,
        heroes.HasDiscount, heroes.heroUpgradeDiscount, heroes.heroUpgradeDiscountTime);
}

static void Write(MemberLines& lines, const Talent& talent) {
    // A talent is read through its getters, so the text holds what the callers get, not how the
    // talent stores it.
    PUT(talent.Id(), talent.Current(), talent.Required(), talent.Quality(), talent.LockLevel(),
        talent.Value(), talent.Max(), talent.Delta(), talent.HasActiveTime(), talent.ActiveTime());
}

static void Write(MemberLines& lines, const TalentManager& talents) {
    // The prices and times are written whether or not HasDiscount is set, so a value left over
    // from a discount that has ended shows as well.
    PUT(talents.Power(), talents.TotalTalents, talents.Discount, talents.HasDiscount, talents.DiscountTime(),
        talents.NextPrice, talents.DiscountPrice, talents.ResetTime(), talents.HasAdReset, talents.Talents());
}

static void Write(MemberLines& lines, const CupCondition& condition) {
    PUT(condition.cup, condition.name, condition.progress, condition.required);
}

// ---- Chests.

static void Write(MemberLines& lines, const HeroReward& card) {
    PUT(card.type, card.count, card.shouldBeUnlocked);
}

static void Write(MemberLines& lines, const AbilityPowerReward& card) {
    PUT(card.type, card.power, card.gold, card.heroDeltaPower);
}

static void Write(MemberLines& lines, const ChestGroup& group) { PUT(group.current, group.total); }

static void Write(MemberLines& lines, const Chest& chest) {
    PUT(chest.price, chest.from, chest.heroes, chest.abilityPowers, chest.gold, chest.gems, chest.exp,
        chest.adsFree, chest.type, chest.id, chest.group, chest.avatar);
}

static void Write(MemberLines& lines, const ChestInfo::AbilityInfo& ability) {
    PUT(ability.Chance, ability.Quality);
}

static void Write(MemberLines& lines, const ChestInfo& info) {
    PUT(info.ChestType, info.HeroesCardsCount, info.Price, info.GoldMin, info.GoldMax, info.ExpMin,
        info.ExpMax, info.abilities);
}

static void Write(MemberLines& lines, const ChestKeysManager& keys) {
    PUT(keys.keys, keys.maxKeys, keys.recomendedKeys, keys.keysPrice, keys.nextKeyReturnTime);
}

static void Write(MemberLines& lines, const ChestsManager& chests) {
    PUT(chests.nextStarsChestType);
    // One entry, ShopBlue, stands as a sample for the whole map. A change that touches just the
    // other chest types leaves this text as it is.
    lines.Add("chestsMap", chests.GetInfo(foundation::ChestTypeEnum::ShopBlue));
}

// ---- Duels.

static void Write(MemberLines& lines, const battle::EntityConfig& hero) {
    PUT(hero.GetName(), hero.level, hero.AbilityPower, hero.position);
}

static void Write(MemberLines& lines, const DuelData& duel) {
    PUT(duel.id, duel.profile, duel.league, duel.rating, duel.heroes, duel.stars, duel.lastRating,
        duel.result, duel.withAD, duel.EnergyX3, duel.ny, duel.HeroesPositions, duel.gameData);
}

static void Write(MemberLines& lines, const DuelsPassInfo::Reward& reward) {
    PUT(reward.rewardType, reward.count, reward.abilityPower, reward.chestType);
}

static void Write(MemberLines& lines, const DuelsPassInfo& step) {
    PUT(step.id, step.league, step.goldHero, step.rating, step.done, step.reward);
}

static void Write(MemberLines& lines, const DuelsManager::MasterReward& master) {
    PUT(master.required, master.progress, master.reward);
}

static void Write(MemberLines& lines, const LeagueInfo& league) {
    PUT(league.leagueType, league.exitMinRating, league.exitMaxRating, league.chestType, league.battles,
        league.enterMinRating, league.enterMaxRating);
}

static void Write(MemberLines& lines, const DuelsManager& duels) {
    PUT(duels.masterReward, duels.duelsPass, duels.deltaMedal, duels.newEnemyCount, duels.League(),
        duels.rating, duels.chestType, duels.resetReady, duels.nextResetTime, duels.seasonTime,
        duels.resetBonusAD, duels.canUseEnergyX3, duels.enemiesList, duels.chestCrownProgress,
        duels.chestsPrice, duels.resetPrice, duels.resetDuration, duels.positions, duels.leaguesInfo);
}

// ---- Survival and boosters.

static void Write(MemberLines& lines, const battle::CheckpointInfo& info) {
    PUT(info.gold, info.stars, info.gems, info.rollback, info.index, info.chest);
}

static void Write(MemberLines& lines, const SurvivalManager& survival) {
    // Of survivalInfo just the list of checkpoints is written, each by the CheckpointInfo overload
    // above. Other content of survivalInfo has to be added here to appear.
    PUT(survival.maxTickets, survival.tickets, survival.place, survival.distance, survival.record,
        survival.checkpoint, survival.deltaMedal, survival.gemResurrection, survival.stage, survival.uuid,
        survival.ticketPrice, survival.resurrectPrice, survival.ticketTime, survival.seasonTime,
        survival.boostersUpdateTime, survival.chestType, survival.chestCheckpoint, survival.chestState,
        survival.battleSeed, survival.boostersCount, survival.maxBoostersCount, survival.ticketId,
        survival.NoAdEnergyX3, survival.EnergyX3, survival.QuestId, survival.name,
        survival.survivalInfo.checkpointsInfo);
}

static void Write(MemberLines& lines, const battle::BoosterConfig& booster) {
    // The raw durations are written, so the text doesn't depend on any conversion of them.
    PUT(booster.durationRaw, booster.preparationTimeRaw, booster.PowerValue, booster.IsAvailable,
        booster.Enabled, booster.Type);
}

static void Write(MemberLines& lines, const BoostersManager& boosters) {
    PUT(boosters.FreeEnergyX3, boosters.AvailableEnergyX3, boosters.EnergyX3Price, boosters.Configs);
}

// ---- Clans and their bosses.

static void Write(MemberLines& lines, const Member& member) {
    // StarsAverage depends on the clock, as it divides the total by the days since ct. 14 stars
    // after four days give 3.5, which becomes 4; the same data read a day later gives 14 / 5 =
    // 2.8, which becomes 3. Texts can be compared only if the data was read at matching times.
    PUT(member.id, member.profile, member.rank, member.nextRank, member.ct, member.arenaLeague,
        member.arenaRating, member.campaignProgress, member.power, member.nameColorIndex, member.ExpTotal,
        member.ExpWeek, member.ExpAverage, member.StarsTotal, member.StarsWeek, member.StarsAverage,
        member.rankProgress, member.rankRequired, member.starsTime, member.DaysInClan, member.CanBeKicked,
        member.starsArray, member.expArray, member.dailyTask);
}

static void Write(MemberLines& lines, const InviteMemberInfo& invite) {
    PUT(invite.Target, invite.Actor, invite.ct);
}

static void Write(MemberLines& lines, const Clans::DailyTask::Condition& condition) {
    PUT(condition.id, condition.reward, condition.name, condition.required, condition.progress);
}

static void Write(MemberLines& lines, const Clans::DailyTask& task) {
    // This is the clan's DailyTask, which has a list of conditions. The player's tasks use another
    // type of the same name, directly in net, with its own overload further down. The namespace
    // alone tells the two apart.
    PUT(task.progress, task.required, task.rewardTime, task.reward, task.conditions);
}

static void Write(MemberLines& lines, const Clan& clan) {
    PUT(clan.name, clan.id, clan.emblem, clan.level, clan.place, clan.maxMembers, clan.membersCount,
        clan.title, clan.locale, clan.exp, clan.nextLevelExp, clan.joinLevel, clan.unreadCount,
        clan.bossLevel, clan.noticeTime, clan.noticeTimeString, clan.noticeText, clan.nameColorIndex,
        clan.dailyTask, clan.members, clan.invites);
    // Me() is null when the player isn't among the members, which gives an empty text. Otherwise
    // the id is enough, since the list of members holds the full values.
    lines.Add("Me", clan.Me() ? clan.Me()->id : "");
}

static void Write(MemberLines& lines, const ClanInfo::ClanRoleRules& rules) {
    // A rule belongs to the rank of the one who acts, and canRankKick lists the ranks acted upon:
    // with NOOB in the officers' rule, an officer may kick a NOOB.
    PUT(rules.canRankKick, rules.canRankUp, rules.canRankDown, rules.canInvite, rules.canUpdateSettings);
}

static void Write(MemberLines& lines, const ClanInfo& info) {
    PUT(info.rules, info.createPrice, info.maxLevel);
}

static void Write(MemberLines& lines, const ClanBossPlayerData& player) {
    PUT(player.Profile, player.Place, player.RollResult, player.Damage, player.MaximumAttempts);
}

static void Write(MemberLines& lines, const ClanBossEvent& boss) {
    // HasReward is written from the event itself, before the copy below clears it. If it were
    // taken from the copy, a waiting reward would never show.
    PUT(boss.HasReward, boss.finishTime, boss.rewards, boss.FightDurationSeconds, boss.TargetDamage,
        boss.NumberOfAvailableHeroes, boss.BossLevel, boss.RandomSeed, boss.HeroAbilityCooldownSeconds,
        boss.Tickets, boss.MaxTickets, boss.bossMaxLevel, boss.QuestInfo, boss.EnergyX3, boss.CurrentAttempt,
        boss.MaximumAttempts, boss.LevelState, boss.myReward, boss.EventEndTime, boss.RollEndTime,
        boss.PlayerNextFightTime, boss.isInitialized, boss.ticketPrice, boss.DamageProgressModel,
        boss.members, boss.Positions, boss.AbilityLevelPerBossLevel);
    // MyData may be null, which gives an empty text.
    lines.Add("MyData", boss.MyData ? boss.MyData->GetID() : "");
    // While a reward is waiting, State() hides the stored state. A copy without the reward returns it.
    ClanBossEvent claimed = boss;
    // The flag is cleared on the copy because writing must leave the account unchanged. The copy
    // is used for State() alone; the other values come from the original.
    claimed.HasReward = false;
    PUT(claimed.State());
}

static void Write(MemberLines& lines, const MedalReward& reward) {
    PUT(reward.placeFrom, reward.placeTo, reward.count);
}

static void Write(MemberLines& lines, const NYEvent::ItemData& item) {
    PUT(item.price, item.id, item.inapp, item.state, item.gold, item.gems, item.exp);
}
static void Write(MemberLines& lines, const NYEvent& event) { PUT(event.points, event.items); }
// ItemData is a separate type in NYEvent and in SVEvent, with different members, so each has its
// own overload. A change to one doesn't reach the other.
static void Write(MemberLines& lines, const SVEvent::ItemData& item) {
    PUT(item.id, item.price, item.count, item.chest);
}
static void Write(MemberLines& lines, const SVEvent& event) { PUT(event.points, event.items); }

// The name differs from Write on purpose of overloading: inside Write for a StarsTournament, a
// call of Write with the same object would choose that very function again and never end. The
// kinds of tournament call this for what they share and then add their own values.
static void WriteTournament(MemberLines& lines, const Tournament& tournament) {
    PUT(tournament.HasReward, tournament.finishTime, tournament.rewards, tournament.State,
        tournament.serverState, tournament.place, tournament.points, tournament.started);
}
static void Write(MemberLines& lines, const StarsTournament& stars) { WriteTournament(lines, stars); }
static void Write(MemberLines& lines, const SurvivalTournament& survival) {
    WriteTournament(lines, survival);
    PUT(survival.top1Distance);
}
static void Write(MemberLines& lines, const ClanStarsTournament& clans) {
    WriteTournament(lines, clans);
    PUT(clans.ID);
}

// ---- Daily gifts and tasks, advertisements, news.

static void Write(MemberLines& lines, const AdsBonuses::FreeBase& bonus) {
    // The two overloads below write Count and ResetTime themselves and don't call this one. A new
    // value common to the bonuses has to be added to all three.
    PUT(bonus.Count, bonus.ResetTime);
}
static void Write(MemberLines& lines, const AdsBonuses::FreeCurrency& bonus) {
    // Price.Value gives the amount without its currency, unlike the PriceInfo overload, which
    // writes both.
    PUT(bonus.Count, bonus.ResetTime, bonus.Price.Value);
}
static void Write(MemberLines& lines, const AdsBonuses::FreeChest& bonus) {
    PUT(bonus.Count, bonus.ResetTime, bonus.Chest, bonus.HasAd);
}

static void Write(MemberLines& lines, const DailyRewardInfo& gift) {
    PUT(gift.index, gift.isVip, gift.type, gift.value, gift.done, gift.days, gift.chestType);
}

static void Write(MemberLines& lines, const DailyTask& task) {
    // Reward() already contains the bonus: 100 gold with a Bonus() of 3 is written as 300 gold,
    // while the experience stays as it is. SortOrder() shows a change of the sorting key even when
    // the tasks keep their places in the list.
    PUT(task.Id, task.Name(), task.Reward(), task.Rewarded(), task.Progress(), task.Required(), task.Bonus(),
        task.SortOrder());
}

static void Write(MemberLines& lines, const DailyTasksManager& tasks) {
    // The manager keeps its tasks sorted, with those done but unclaimed first, then the unfinished
    // and then the claimed. Claiming a reward can therefore move a task in this list as well as
    // change its values.
    PUT(tasks.tasks, tasks.TasksResetTime, tasks.TasksBonusNext);
}

static void Write(MemberLines& lines, const NewsChannel::News& news) {
    PUT(news.title, news.imageUrl, news.text, news.id, news.date, news.isRead, news.isClaimed, news.reward);
}

// ---- Shop.

static void Write(MemberLines& lines, const StoreItemGold& offer) { PUT(offer.Amount, offer.Price); }
static void Write(MemberLines& lines, const StoreItemExp& offer) { PUT(offer.Amount, offer.Price); }

static void Write(MemberLines& lines, const DropItemModel& drop) {
    PUT(drop.type, drop.heroType, drop.value, drop.shouldUnlock);
}

static void Write(MemberLines& lines, const DropInfoModel& content) {
    PUT(content.heroes, content.abilities, content.currency);
}

static void Write(MemberLines& lines, const StoreItem& item) {
    PUT(item.Id, item.State, item.ValidTime, item.AddMinutesToTimer, item.Count, item.MaxCount,
        item.ResetMode, item.Profit, item.ViewType, item.RuPrice, item.GemPrice, item.OldPriceProductID,
        item.DropInfo);
    // The parameter is the base class, so the cast finds out whether this is a gems item. For
    // other items it gives null, and no lines are added. A new kind of item with values of its own
    // needs a similar branch, or they won't appear.
    if (const auto* const gems = dynamic_cast<const GemsStoreItem*>(&item)) PUT(gems->Gems, gems->Bonus);
}

static void Write(MemberLines& lines, const PiggyBankManager& bank) {
    PUT(bank.required, bank.current, bank.adsCount, bank.adsGems, bank.level, bank.productId);
}

static void WriteShop(MemberLines& lines, const Account& account) {
    PUT(account.storeManager->GoldItems(), account.storeManager->ExpItems(), account.piggyBankManager);
    // The id becomes part of the name, which keeps the items apart: the item with the id a is
    // written under items[a].
    for (const auto& [id, item] : account.storeManager->GetStoreItems()) lines.Add("items[" + id + "]", item);
    // For the groups just the ids are written. All lines of a group carry the group's name and
    // follow its order, so an item that was added, lost or moved shows. A group other than these
    // two needs an entry in this list.
    for (const char* const group : {"campaign", "daily"})
        for (const auto& item : account.storeManager->GetGroup(group))
            lines.Add(std::string(group), item->Id);
    // Of an offer in progress the text tells just that there is one. Without it no line is
    // written, so its absence shows as a missing line and not as false. The analytics key below
    // works the same way when there are no settings.
    if (account.offerProcessingData) lines.Add("offer", true);
    if (account.analyticsSettings) lines.Add("analytics", account.analyticsSettings->AppKey);
}

// ---- Chat.

static void Write(MemberLines& lines, const BaseChannel& channel) {
    PUT(channel.ID, channel.TypeChannel, channel.DateTime, channel.LastReadMe, channel.UnreadCount,
        channel.HasMore);
    // These three values are written for private channels alone. For the others the lines are
    // missing, not empty.
    if (channel.IsPrivate()) PUT(channel.IDProfile, channel.LastDeliveredOpponent, channel.LastReadOpponent);
}

static void Write(MemberLines& lines, const UsersItemModel& user) {
    PUT(user.idProfile, user.dateTime, user.unreadCount, user.channel);
}

static void Write(MemberLines& lines, const ChatManager& chat) {
    PUT(chat.GetReadyGlobalChannel(), chat.GetOwnClanChannel(), chat.PrivateUsers(), chat.UnreadPrivateCount,
        chat.UnreadClanCount, chat.HasMorePrivateChannels);
    // The blocked users arrive through a callback that holds lines by reference, so it has to run
    // before this function returns. The callback's second argument isn't used, and each row gives
    // one line with the same name.
    chat.Blocklist([&](const ChatManager::Rows& rows, bool) {
        for (const auto& row : rows) lines.Add("blocked", row->idProfile);
    });
}

AccountText WriteAccount(const Account& account) {
    AccountText text;
    // Writes one family: it runs the given function on a fresh MemberLines, keeps the text under
    // the family's name and merges the members into the common map. Each name must be used once,
    // since a second family of the same name would replace the first one's text.
    const auto family = [&](const char* name, const auto& write) {
        // Each family reads the clock anew, so a later family can get a slightly later time than
        // an earlier one.
        MemberLines lines(foundation::Now());
        write(lines);
        text.families[name] = lines.Text();
        // The same member may turn up in several families, and it counts as having a value once
        // one of them had one: false from the first and true from the second give true, in either
        // order. A plain assignment would let the last family decide.
        for (const auto& [member, hasValue] : lines.Members()) text.members[member] |= hasValue;
    };
    family("account", [&](MemberLines& lines) { WriteOwn(lines, account); });
    family("campaign", [&](MemberLines& lines) {
        PUT(account.campaign, account.bonusesManager, account.adventureManager);
    });
    family("heroes", [&](MemberLines& lines) { PUT(account.heroManager); });
    family("talents", [&](MemberLines& lines) { PUT(account.talentManager); });
    family("cups", [&](MemberLines& lines) {
        // CUP2 alone stands for the cups. The cupManager is dereferenced without a check, as are
        // storeManager, newsChanel and sharedProfiles further down, so the account must have them
        // before it can be written.
        const Cup& cup = account.cupManager->GetCup(CupNameEnum::CUP2);
        PUT(cup.Count(), cup.IsActive(), cup.IsDone(), cup.HasReward(), cup.ActiveTime(), cup.Conditions());
    });
    family("chests", [&](MemberLines& lines) {
        PUT(account.chestsManager, account.chestKeysManager, account.processingChest);
    });
    // The price belongs to the account and not to the duels manager, so it has to be named here
    // separately.
    family("duels", [&](MemberLines& lines) { PUT(account.duelsManager, account.ArenaEnergyX3Price); });
    family("survival", [&](MemberLines& lines) { PUT(account.survivalManager); });
    family("boosters", [&](MemberLines& lines) { PUT(account.boostersManager); });
    // The clan pointer is null while the player has no clan, and PUT gets it as it is. The
    // clanInfo is separate: it holds the rules for the ranks, not the data of one clan.
    family("clan", [&](MemberLines& lines) { PUT(account.clan, account.clanInfo); });
    family("clanBoss", [&](MemberLines& lines) { PUT(account.clanBossEvent); });
    family("tournaments", [&](MemberLines& lines) {
        // The three tournaments have their own overloads, which share WriteTournament; the medal
        // rewards and the two events don't pass through it.
        PUT(account.starsTournament, account.survivalTournament, account.clanStarsTournament,
            account.survivalMedalRewards, account.duelsMedalRewards, account.nyEvent, account.svEvent);
    });
    family("ads", [&](MemberLines& lines) {
        // These bonuses are static and not part of the account passed in. The text shows what was
        // stored last, even if that happened under an earlier account.
        PUT(AdsBonuses::Gold, AdsBonuses::Exp, AdsBonuses::Chest, AdsBonuses::ClanStar,
            AdsBonuses::SurvivalLife, AdsBonuses::ClanBossFight, AdsBonuses::chestResetTime);
    });
    family("daily", [&](MemberLines& lines) {
        PUT(account.tasksManager, account.dailyRewards, account.dailyRewardsVip);
    });
    family("shop", [&](MemberLines& lines) { WriteShop(lines, account); });
    family("news", [&](MemberLines& lines) { PUT(account.newsChanel->newsList); });
    family("chat", [&](MemberLines& lines) { PUT(account.chatManager); });
    family("others", [&](MemberLines& lines) { PUT(account.sharedProfiles->ListProfiles()); });
    return text;
}

}  // namespace net
