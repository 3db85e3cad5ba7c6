#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/diagnostics/Log.h"
#include "foundation/account/PriceInfo.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"

namespace battle {
struct Hero;
}

namespace net {

class Chest;
class Clan;
class DailyTask;
enum class CupNameEnum;
struct DailyRewardInfo;
struct LeagueUpEvent;
struct LevelUpArgs;
struct Profile;
struct Quest;
struct RateUsEvent;
struct SimpleReward;

enum class InAppPurchaseType { Chests, Gold, Exp, Accelerator, UpgradeHero, ClanCreate, Store };

// From where the shop of chests was opened.
enum class ViewChestShopEnum { Store, Campaign };

// Where the game's statistics go.
class IAnalytics {
public:
    virtual ~IAnalytics() = default;

    virtual void ShowDisconnect() = 0;
    virtual void LevelUp(const LevelUpArgs& args) = 0;
    virtual void LeagueUp(const LeagueUpEvent& event) = 0;
    virtual void PropertyGems(int64_t value) = 0;
    virtual void PropertyGold(int64_t value) = 0;
    virtual void PropertyStars(int64_t value) = 0;
    virtual void PropertyPower(int64_t value) = 0;
    virtual void PropertyArenaRating(int64_t value) = 0;
    virtual void PropertyLanguage(std::string_view code) = 0;
    virtual void NotificationsEnabled(bool value) = 0;
    // The player came back by a reminder on that channel.
    virtual void StartedFromNotification(std::string_view channel) = 0;
    virtual void RateUs(bool isSuccess, const RateUsEvent& event) = 0;
    virtual void ExitAccount() = 0;
    virtual void LinkAccount(std::string_view service) = 0;
    virtual void Tutorial(int32_t value) = 0;
    // The number of the tower that was gathered, from 0.
    virtual void GatherQuest(int32_t towerIndex) = 0;
    virtual void InAppPurchase(std::string_view purchase, InAppPurchaseType type, int32_t amount,
                               const foundation::PriceInfo& price) = 0;
    virtual void UpgradeHero(const battle::Hero& hero, const foundation::PriceInfo& price,
                             int32_t additionalGold, int32_t requiredGems) = 0;
    virtual void OpenChest(const Chest& chest) = 0;
    virtual void CompleteCup(CupNameEnum cup) = 0;
    virtual void ClanGetReward(const Clan* clan, const SimpleReward& reward) = 0;
    virtual void ClanAddStar(const Clan* clan, bool byAd, int32_t count) = 0;
    virtual void ClanCreate() = 0;
    virtual void ClanUpdateSettings(const Clan* clan, std::optional<std::string_view> locale,
                                    std::optional<std::string_view> emblem,
                                    std::optional<int32_t> joinLevel) = 0;
    virtual void ClanLeave(const Clan& clan) = 0;
    virtual void ClanKick(const Clan& clan, std::string_view memberId) = 0;
    virtual void CompleteBossFight(int32_t bossLevel, bool isWin, const SimpleReward& reward) = 0;
    virtual void GetRewardClanBossEvent(int32_t bossLevel, const SimpleReward& reward) = 0;
    virtual void BeginQuest(const Quest& quest) = 0;
    virtual void ViewHintQuest(const Quest& quest) = 0;
    virtual void PropertyDamageText(bool value) = 0;
    virtual void BeginSurvival(int32_t stage, int32_t checkpoint) = 0;
    virtual void SurvivalResurrect(const foundation::PriceInfo& price) = 0;
    virtual void ClanJoin(const Clan& clan) = 0;
    // Where the player was invited from: "Profile", "Search".
    virtual void ClanInvite(const Profile& target, std::string_view from) = 0;
    // No clan was found.
    virtual void ClanFindEmpty() = 0;
    virtual void ShowInviteDialog() = 0;
    virtual void SetName() = 0;
    virtual void PropertyTalents(int32_t value) = 0;
    virtual void CompleteTask(const DailyTask& task) = 0;
    virtual void DailyReward(const DailyRewardInfo& slot) = 0;
    virtual void QuestAdReward(const SimpleReward& reward) = 0;
    virtual void ViewChestShop(ViewChestShopEnum from) = 0;
    virtual void DuelPassOpen() = 0;
    virtual void DuelPassReward(const SimpleReward& reward) = 0;
    // By the kind of the reward.
    virtual void DuelPassGetReward(std::string_view type) = 0;
    virtual void DuelsClickFastFight() = 0;
    virtual void DuelsClickListFight() = 0;
    virtual void DuelsBeginAutoFight() = 0;
    virtual void ShowDuelsLeaderBoard() = 0;
    // With the player's place and points.
    virtual void ShowStarsTournamentDialog(int32_t place, int32_t points) = 0;
    virtual void ShowSurvivalTournamentDialog(int32_t place, int32_t points) = 0;
    virtual void GetRewardStarsTournament(int32_t place, int32_t points, const SimpleReward& reward) = 0;
    virtual void GetRewardSurvivalTournament(int32_t place, int32_t points, const SimpleReward& reward) = 0;
    virtual void UIClick(std::string_view type) = 0;
    virtual void UIShowView(std::string_view type) = 0;
};

// Without anybody who collects statistics, a line in the log of developers.
template <class... Parameters, class... Arguments>
void Report(const char* name, void (IAnalytics::*what)(Parameters...), Arguments&&... arguments) {
    if (const auto analytics = foundation::ObjectExtensions::Find<IAnalytics>()) {
        (analytics.get()->*what)(std::forward<Arguments>(arguments)...);
    } else if (foundation::ApplicationSettings::IsDebugActive.Value()) {
        base::LogInfo(std::string("Analytics: ") + name);
    }
}

// REPORT(LevelUp, args);
#define REPORT(What, ...) ::net::Report(#What, &::net::IAnalytics::What __VA_OPT__(, ) __VA_ARGS__)

}  // namespace net
