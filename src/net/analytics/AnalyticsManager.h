#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "base/json/JsonValue.h"
#include "battle/levels/LeagueType.h"
#include "foundation/account/PriceInfo.h"
#include "net/services/IAnalyticsService.h"

// Sends a report, such as REPORT(LevelUp, args).
#define REPORT(What, ...) ::net::AnalyticsManager::What(__VA_ARGS__)

namespace battle {
class Boosters;
class QuestGame;
struct Hero;
}  // namespace battle

namespace net {

class Chest;
class Clan;
class DailyTask;
enum class AdType;
enum class CupNameEnum;
struct DailyRewardInfo;
struct DuelData;
struct LeagueUpEvent;
struct LevelUpArgs;
struct Profile;
struct Quest;
struct RateUsEvent;
struct SimpleReward;
struct StoreItemExp;
struct StoreItemGold;

enum class InAppPurchaseType { Chests, Gold, Exp, Accelerator, UpgradeHero, ClanCreate, Store };
BOOST_DESCRIBE_ENUM(InAppPurchaseType, Chests, Gold, Exp, Accelerator, UpgradeHero, ClanCreate, Store)

// Where the player opened the chest shop.
enum class ViewChestShopEnum { Store, Campaign };
BOOST_DESCRIBE_ENUM(ViewChestShopEnum, Store, Campaign)

enum class AdShowResult { Failed, Skipped, Finished };
BOOST_DESCRIBE_ENUM(AdShowResult, Failed, Skipped, Finished)

enum class AccrualType { Earned, Bought };
BOOST_DESCRIBE_ENUM(AccrualType, Earned, Bought)

// The number of taps on spells during a battle, by their result.
struct SpellClicks {
    int32_t Success = 0, NoMana = 0, Cooldown = 0, Miss = 0, Stunned = 0;
};

// The reported data of a battle, copied because the battle may be destroyed before the server replies.
struct PlayedBattle {
    int32_t seconds = 0;
    int32_t spellCastCount = 0;
};
PlayedBattle Describe(const battle::QuestGame& game);

// Reports the player's actions to two external services: one for analytics, and one that finds out which
// advertisement brought the player. Reports return immediately, and their failure never affects the game.
namespace AnalyticsManager {

// Sets the two services. Until then, reports are only logged, and only in debug mode.
void UseServices(std::unique_ptr<IAnalyticsService> analytics,
                 std::unique_ptr<IAnalyticsService> attribution);

// Called at each log-in; starts the services at the first one. The analytics service is only started if the
// server sends settings for it.
void Create();
// Called after Create() to report who has logged in, and whether notifications are allowed.
void Auth(bool areNotificationsAllowed);
// Applies the server's changes to the player's properties in the analytics service.
void ProcessCustomProperties(const base::JsonValue& payload);

void Income(std::string_view source, foundation::PriceInfo::CurrencyType currency, int32_t amount,
            AccrualType type);
void Income(std::string_view source, const SimpleReward& reward);
// Only prices in gold or gems are reported.
void InAppPurchase(std::string_view purchaseId, InAppPurchaseType type, int32_t amount,
                   const foundation::PriceInfo& price);
void Payment(std::string_view paymentId, double price, std::string_view product, std::string_view currency);
void Subscribe(double price, std::string_view currency);

void BeginQuest(const Quest& quest);
// "quest" must be the state before the battle: a success is reported if "stars" exceeds its best result.
void CompleteQuest(const Quest& quest, const PlayedBattle& battle, const std::optional<SimpleReward>& reward,
                   int32_t stars, bool isRestart, const std::optional<SpellClicks>& clicks);
void BeginDuel(battle::LeagueType league);
void CompleteDuel(battle::LeagueType league, int32_t bestStars, const PlayedBattle& battle,
                  const std::optional<SimpleReward>& reward, int32_t stars, bool isRestart);
void BeginSurvival(int32_t stage, int32_t checkpoint);
void CompleteSurvival(int32_t stage, int32_t distance, const SimpleReward& reward,
                      const battle::Boosters& boosters, bool isRecord);
void CompleteBossFight(int32_t bossLevel, bool isWin, const SimpleReward& reward);
void ViewHintQuest(const Quest& quest);
void GatherQuest(const SimpleReward& reward);
void QuestAdReward(const SimpleReward& reward);
void SurvivalResurrect(const foundation::PriceInfo& price);

void LevelUp(const LevelUpArgs& args);
void LeagueUp(const LeagueUpEvent& event);
void CompleteTask(const DailyTask& task);
void DailyReward(const DailyRewardInfo& slot);
void CompleteCup(CupNameEnum cup);
void OpenChest(const Chest& chest);
void UpgradeHero(const battle::Hero& hero, const foundation::PriceInfo& price, int32_t additionalGold,
                 int32_t requiredGems);
void BuyGold(const StoreItemGold& item);
void BuyExp(const StoreItemExp& item);
void FreeCurrency(const foundation::PriceInfo& price);

void DuelPassOpen();
void DuelPassReward(const SimpleReward& reward);
void DuelPassGetReward(std::string_view type);
void DuelsClickFastFight();
void DuelsClickListFight();
void DuelsBeginAutoFight();
void ShowDuelsLeaderBoard();

void ClanGetReward(const Clan* clan, const SimpleReward& reward);
void ClanAddStar(const Clan* clan, bool byAd, int32_t count);
void ClanCreate();
void ClanUpdateSettings(const Clan* clan, std::optional<std::string_view> locale,
                        std::optional<std::string_view> emblem, std::optional<int32_t> joinLevel);
void ClanLeave(const Clan& clan);
void ClanKick(const Clan& clan, std::string_view memberId);
void ClanJoin(const Clan& clan);
// "from" is the page where the player was invited: "Profile" or "Search".
void ClanInvite(const Profile& target, std::string_view from);
// Reports that the player's search found no clan.
void ClanFindEmpty();
void ShowInviteDialog();

void ShowStarsTournamentDialog(int32_t place, int32_t points);
void ShowSurvivalTournamentDialog(int32_t place, int32_t points);
void GetRewardStarsTournament(int32_t place, int32_t points, const SimpleReward& reward);
void GetRewardSurvivalTournament(int32_t place, int32_t points, const SimpleReward& reward);
void GetRewardClanBossEvent(int32_t bossLevel, const SimpleReward& reward);

void AdView(AdType type, std::string_view source, AdShowResult result);
void ShowShop();
void ShowOffer(std::string_view type, bool isLastChance);
void ShowOfferAds(std::string_view type);
void ViewChestShop(ViewChestShopEnum from);
void UIClick(std::string_view type);
void UIShowView(std::string_view type);

void ShowDisconnect();
void SetName();
void RateUs(bool isSuccess, const RateUsEvent& event);
void LinkAccount(std::string_view service);
void ExitAccount();
// Reports that a notification brought the player back: the channel of a reminder, or "push_notification".
void StartedFromNotification(std::string_view id);
void Tutorial(int32_t value);

void PropertyCampaignQuest(int32_t towers);
void PropertyLanguage(std::string_view code);
void PropertyArenaRating(int32_t value);
void PropertyGems(int64_t value);
void PropertyGold(int64_t value);
void PropertyStars(int64_t value);
void PropertyPower(int64_t value);
void PropertyDamageText(bool value);
void PropertyTalents(int32_t value);
void NotificationsEnabled(bool value);

}  // namespace AnalyticsManager
}  // namespace net
